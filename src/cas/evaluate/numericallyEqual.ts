/*
 * Compares two expressions by evaluating both at up to eight fixed points, the same on each run.
 */
import type { Expr } from "../tree/expr.ts";
import { symbolSet } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";

const TRIALS = 8;
const LEAST_COUNTED = 3;
const TOLERANCE = 1e-8;

/** Whether two forms agree at sample points, all of them positive. */
export function numericallyEqual(a: Expr, b: Expr): boolean {
  const names = [...symbolSet(b, symbolSet(a))].sort();
  let counted = 0;
  for (let trial = 0; trial < TRIALS; trial++) {
    const sample = names.map(
      (name, t) => [name, 0.37 + (0.61 * ((7 * trial + 3 * t) % 11)) / 3 + 0.05 * trial] as const,
    );
    const values = new Map(sample);
    const [left, right] = [evalReal(a, values), evalReal(b, values)];
    // A point without a finite value on both sides decides nothing; with fewer than three usable
    // points the answer is false.
    if (!Number.isFinite(left) || !Number.isFinite(right)) continue;
    // Relative above 1: right = 500 allows a gap of 5e-6.
    if (Math.abs(left - right) > TOLERANCE * Math.max(1, Math.abs(right))) return false;
    counted++;
  }
  return counted >= LEAST_COUNTED;
}
