import type { Expr } from "../tree/expr.ts";
import { compileReal, evalReal, numericSign } from "../values/evaluate.ts";
import { testPoint } from "./signChart.ts";

const SAMPLES = Array.from({ length: 60 }, (_, k) => (k + 0.37) / 60);

/** Places all over an open interval, which may have no end. */
export function placesWithin(left: number, right: number): readonly number[] {
  const [lo, hi] = [Math.atan(left), Math.atan(right)];
  return SAMPLES.map((part) => Math.tan(lo + part * (hi - lo)));
}

/** Whether values of both signs show in an open interval: then a zero or a pole was missed there. */
export function changesSign(e: Expr, x: string, left: number, right: number): boolean {
  const f = compileReal(e, x);
  let known = 0;
  if (!(left < right)) return false;
  // The place that stands for the whole interval later may be a missed zero itself.
  for (const t of [evalReal(testPoint(left, right)), ...placesWithin(left, right)]) {
    const value = t > left && t < right ? f(t) : Number.NaN;
    if (!Number.isFinite(value) || value === 0 || Math.sign(value) === known) continue;
    // The other sign may be rounding.
    const sign = numericSign(e, new Map([[x, t]])) ?? 0;
    if (sign * known < 0) return true;
    known ||= sign;
  }
  return false;
}
