import { DEC_ZERO, DecNum, integrate } from "../../numeric/index.ts";
import { hpFromNumber } from "../rpn/arithmetic.ts";
import { HpError, hpFail } from "../rpn/errors.ts";
import { rpnSolve } from "../rpn/solve.ts";
import { errorCodes } from "./errors.ts";
import type { Hp15c } from "./machine.ts";
import { callFunction, target } from "./run.ts";

/** Values with 13 digits carry this much rounding, which no finer division removes. */
const VALUE_NOISE = 1e-12;

/** SOLVE: finds where the function is 0, from the guesses in Y and X. Returns whether there is a root. */
export function solve(machine: Hp15c, label: string | undefined): boolean {
  if (machine.solving) hpFail(errorCodes.nested);
  const line = target(machine, label);
  const { st, budget } = machine;
  const { t } = st;
  const guess1 = st.y.toNumber();
  const typed = st.x.toNumber();
  const guess2 = typed === guess1 ? guess1 + 0.001 * Math.max(1, Math.abs(guess1)) : typed;
  let isNested = false;
  const value = (x: DecNum): DecNum => {
    try {
      // The solver takes any failure for a gap and would go on searching.
      return isNested ? hpFail(errorCodes.nested) : callFunction(machine, line, x);
    } catch (thrown) {
      isNested = thrown instanceof HpError && thrown.code === errorCodes.nested;
      throw thrown;
    }
  };
  machine.solving = true;
  const { x, prev, fx, found } = rpnSolve(value, guess1, guess2);
  machine.solving = false;
  if (isNested) hpFail(errorCodes.nested);
  if (budget.spent) hpFail(errorCodes.noRoot);
  st.x = hpFromNumber(x);
  st.y = hpFromNumber(prev);
  st.z = Number.isFinite(fx) ? hpFromNumber(fx) : DEC_ZERO;
  st.t = t;
  st.lift = true;
  machine.clearImaginary();
  return found;
}

/** ∫xy: integrates the function from Y to X, as exactly as the display shows. */
export function integrateFunction(machine: Hp15c, label: string | undefined): void {
  if (machine.integrating) hpFail(errorCodes.nested);
  const line = target(machine, label);
  const { st, disp } = machine;
  const { x: upper, y: lower } = st;
  const { value, error } = integral(machine, line, lower.toNumber(), upper.toNumber(), 0.5 * 10 ** -disp.n);
  [st.x, st.y, st.z, st.t] = [hpFromNumber(value), hpFromNumber(error), upper, lower];
  st.lift = true;
  machine.clearImaginary();
}

function integral(machine: Hp15c, line: number, from: number, to: number, tolerance: number) {
  machine.integrating = true;
  try {
    return integrate(
      (x) => callFunction(machine, line, new DecNum(x)).toNumber(),
      from,
      to,
      tolerance,
      VALUE_NOISE,
    );
  } catch (thrown) {
    // A function that never ends, too, leaves no integral.
    return thrown instanceof HpError ? hpFail(thrown.code) : hpFail(0);
  } finally {
    machine.integrating = false;
  }
}
