import { annuityFactor, brentRoot, discountFactor } from "../../numeric/index.ts";
import { hpFail } from "../rpn/errors.ts";
import { errorCodes } from "./errors.ts";
import type { FinancialKey } from "./keys.ts";

/** The five financial registers; `i` is in percent per period. */
export type TimeValueRegisters = Readonly<Record<FinancialKey, number>>;

const noSolution = (): never => hpFail(errorCodes.finance);

/** The factors of the balance PV·oddPeriod + PMT·annuity + FV·discount = 0 at a rate per period. */
function factorsAt(rate: number, n: number, begin: boolean, compound: boolean) {
  const whole = Math.trunc(n);
  const part = n - whole;
  return {
    oddPeriod: compound ? (1 + rate) ** part : 1 + rate * part,
    annuity: annuityFactor(rate, whole) * (begin ? 1 + rate : 1),
    discount: discountFactor(rate, whole),
  };
}

/** Close together near 0, where interest rates live. */
const RATES: readonly number[] = Array.from(
  { length: 1201 },
  (_, index) => 0.05 * Math.sinh((index - 600) / 100),
).filter((rate) => rate > -0.9999 && rate < 100);

/** Rates from 0 up come first, then the negative ones from 0 down. */
const preference = (rate: number): number => (rate >= -1e-15 ? rate : 1e6 - rate);

/** The smallest rate per period from 0 up that balances the registers, or else the negative one nearest to 0. */
function solveTvmRate({ n, pv, pmt, fv }: TimeValueRegisters, begin: boolean, compound: boolean): number {
  if (n <= 0) return noSolution();
  const balance = (rate: number) => {
    const { oddPeriod, annuity, discount } = factorsAt(rate, n, begin, compound);
    return pv * oddPeriod + pmt * annuity + fv * discount;
  };
  const found: number[] = [];
  let [left, leftBalance] = [0, Number.NaN];
  for (const right of RATES) {
    const rightBalance = balance(right);
    const areFinite = Number.isFinite(leftBalance) && Number.isFinite(rightBalance);
    if (areFinite && leftBalance === 0) found.push(left);
    else if (areFinite && leftBalance * rightBalance < 0) {
      found.push(brentRoot(balance, left, right, leftBalance, rightBalance));
    }
    [left, leftBalance] = [right, rightBalance];
  }
  if (found.length === 0) return noSolution();
  return found.reduce((best, rate) => (preference(rate) < preference(best) ? rate : best));
}

/** The number of whole periods: the last payment, a smaller one, counts as a period too. */
function solvePeriods({ i, pv, pmt, fv }: TimeValueRegisters, begin: boolean): number {
  const rate = i / 100;
  const payment = begin ? pmt * (1 + rate) : pmt;
  const periods =
    Math.abs(rate) < 1e-15
      ? -(pv + fv) / pmt
      : Math.log((payment - fv * rate) / (payment + pv * rate)) / Math.log1p(rate);
  if (!Number.isFinite(periods) || periods <= 0) return noSolution();
  const whole = Math.floor(periods + 1e-9);
  return periods - whole < 0.005 ? whole : Math.ceil(periods - 1e-9);
}

/**
 * One financial register from the other four. The part of a period that a fractional `n` begins with bears
 * simple interest, or compound interest with the C switch.
 */
export function solveTvm12c(
  which: FinancialKey,
  registers: TimeValueRegisters,
  begin: boolean,
  compound: boolean,
): number {
  if (which === "i") return 100 * solveTvmRate(registers, begin, compound);
  const { n, i, pv, pmt, fv } = registers;
  if (!(i > -100)) return noSolution();
  if (which === "n") return solvePeriods(registers, begin);
  const { oddPeriod, annuity, discount } = factorsAt(i / 100, n, begin, compound);
  const solutions = {
    pv: () => -(pmt * annuity + fv * discount) / oddPeriod,
    pmt: () => -(pv * oddPeriod + fv * discount) / annuity,
    fv: () => -(pv * oddPeriod + pmt * annuity) / discount,
  };
  const isEmptyPlan = which === "fv" && n === 0 && pmt !== 0 && pv === 0;
  const solution = isEmptyPlan ? Number.NaN : solutions[which]();
  return Number.isFinite(solution) ? solution : noSolution();
}
