import { DecNum, extrapolateDerivative, isCalcError, raiseCalcError } from "../../../numeric/index.ts";
import type { FunctionOfX } from "./functionOfX.ts";

/** Fails where the function itself has no value: the slopes beside the pole of 1/x² would cancel to 0. */
function expectValueAt(f: FunctionOfX, x: DecNum): void {
  try {
    if (Number.isFinite(f(x))) return;
  } catch (thrown) {
    const isPole = isCalcError(thrown) && ["DIVIDE BY 0", "OVERFLOW"].includes(thrown.kind);
    if (!isPole) throw thrown;
  }
  raiseCalcError("DOMAIN");
}

/** The derivative of f at x. Steps shrink towards 0 until none reaches past an end of the domain. */
export function nsDerivative(f: FunctionOfX, point: DecNum): number {
  expectValueAt(f, point);
  const x = point.toNumber();
  const steps = [0.1 * Math.max(1, Math.abs(x))];
  if (x !== 0) steps.push(...[2, 4, 8, 16, 32, 64].map((part) => Math.abs(x) / part));
  let failure: unknown;
  for (const step of steps) {
    failure = undefined;
    try {
      const { value, error } = extrapolateDerivative((at) => f(new DecNum(at)), x, step);
      if (Number.isFinite(value) && error <= 1e-5 * Math.max(1, Math.abs(value))) return value;
    } catch (thrown) {
      failure = thrown;
    }
  }
  throw failure ?? raiseCalcError("DOMAIN");
}
