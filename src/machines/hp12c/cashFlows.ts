/*
 * Enters a series of cash flows and computes its net present value and rate of return. The flows
 * stand in the registers from 0 on, `nj` holds their repeats at the same index, and the financial
 * value `n` is the index of the last flow. Storing the first flow therefore starts a new series,
 * and both computations use whatever `n` covers at that moment.
 */
import { DEC_ZERO, irr, npv } from "../../numeric/index.ts";
import { hpFromNumber } from "../rpn/arithmetic.ts";
import { hpFail } from "../rpn/errors.ts";
import { errorCodes, failingAs } from "./errors.ts";
import type { Hp12c } from "./machine.ts";
import { REGISTERS, withItem } from "./registers.ts";

export const MOST_REPEATS = 99;

/** The flow entered last: `n` counts them. */
function lastFlow({ fin }: Hp12c): number {
  const index = fin.n.trunc().toNumber();
  return index >= 0 && index < REGISTERS ? index : hpFail(errorCodes.cashFlows);
}

export function storeFirstFlow(calculator: Hp12c): void {
  calculator.setRegister(0, calculator.st.x);
  calculator.setFinancial("n", DEC_ZERO);
  calculator.nj = calculator.nj.map(() => 1);
  calculator.st.lift = true;
}

export function storeNextFlow(calculator: Hp12c): void {
  const index = lastFlow(calculator) + 1;
  if (index >= REGISTERS) hpFail(errorCodes.cashFlows);
  calculator.setRegister(index, calculator.st.x);
  calculator.nj = withItem(calculator.nj, index, 1);
  calculator.setFinancial("n", hpFromNumber(index));
  calculator.st.lift = true;
}

/** How often the last flow comes in a row. */
export function repeatFlow(calculator: Hp12c): void {
  const index = lastFlow(calculator);
  const { st } = calculator;
  const isCount = st.x.isInteger() && st.x.gte(1) && st.x.lte(MOST_REPEATS);
  // The first flow can't be repeated: `storedFlows` passes no count for index 0.
  if (!isCount || index === 0) hpFail(errorCodes.cashFlows);
  calculator.nj = withItem(calculator.nj, index, st.x.toNumber());
  st.lift = true;
}

function storedFlows(calculator: Hp12c) {
  const last = lastFlow(calculator);
  // With `n` at 2, `first` is register 0, `flows` are registers 1 and 2, and the counts come from
  // the same two places.
  const [first = 0, ...flows] = calculator.regs.slice(0, last + 1).map((flow) => flow.toNumber());
  return { first, flows, counts: calculator.nj.slice(1, last + 1) };
}

export function netPresentValue(calculator: Hp12c): void {
  const { first, flows, counts } = storedFlows(calculator);
  const rate = calculator.fin.i.toNumber();
  // Computed before anything is stored, so an error thrown here leaves `pv` and the stack alone.
  const value = hpFromNumber(failingAs(errorCodes.finance, () => npv(rate, first, flows, counts)));
  calculator.setFinancial("pv", value);
  calculator.st.push(value);
}

const USUAL_RETURN = 10;

/** The rate of return per period, into `i`. Where there are several, the one nearest to the guess. */
export function internalRate(calculator: Hp12c, hasGuess: boolean): void {
  const { st } = calculator;
  const { first, flows, counts } = storedFlows(calculator);
  const all = [first, ...flows];
  // Flows of one sign can't reach a present value of zero at any rate above -100 %.
  if (!all.some((flow) => flow > 0) || !all.some((flow) => flow < 0)) hpFail(errorCodes.noSignChange);
  const guess = hasGuess ? st.x.toNumber() : USUAL_RETURN;
  const rate = hpFromNumber(failingAs(errorCodes.register, () => irr(first, flows, counts, guess)));
  calculator.setFinancial("i", rate);
  // A guess stands in X and gives way to the rate; without one, the rate is pushed.
  if (!hasGuess) st.push(rate);
  else {
    st.x = rate;
    st.lift = true;
  }
}
