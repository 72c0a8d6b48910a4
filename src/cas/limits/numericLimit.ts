/*
 * Estimates a limit from plain floating-point values when given a function and a place to
 * approach. Each road leads to the point from one side, or far out, and supplies samples for a
 * rough check and steps for the extrapolation. A number comes back only if both stages agree on
 * all roads.
 */
import { infinitySign } from "../simplify/infinitySign.ts";
import { type Expr, flt } from "../tree/expr.ts";
import { containsCall } from "../tree/traversal.ts";
import { compileReal, evalReal } from "../values/evaluate.ts";
import { jumpingFunctions } from "../values/functionTable.ts";
import { extrapolate } from "./extrapolate.ts";
import type { LimitContext } from "./limitRules.ts";

const DISTANCES = [1e-4, 1e-5, 1e-6];
const FAR_PLACES = [1e6, 1e7, 1e8];
const AGREEMENT = 1e-9;
/** Smaller values may as well be 0. */
const SMALLEST = 1e-3;

/**
 * halvings(12) runs from 1/8 down to 2^−14; far out, the reciprocals of halvings(20) run from 8 up
 * to 2^22.
 */
const halvings = (count: number): number[] => Array.from({ length: count }, (_, i) => 2 ** -(i + 3));

/** The number on which the values beside the point have settled, for functions that no rule covers. */
export function numericLimit(f: Expr, { variable, point, side }: LimitContext): Expr | null {
  if ([...jumpingFunctions].some((name) => containsCall(f, name))) return null;
  const value = compileReal(f, variable);
  const direction = infinitySign(point);
  const a = evalReal(point);
  // Distances grow with the point: at 1000 the first sample lies 0.1 away.
  const scale = Math.max(1, Math.abs(a));
  const roads =
    direction !== 0
      ? [
          {
            samples: FAR_PLACES,
            at: (place: number) => direction * place,
            steps: halvings(20).map((h) => 1 / h),
          },
        ]
      : (side === 0 ? [1, -1] : [side]).map((s) => ({
          samples: DISTANCES,
          at: (h: number) => a + s * h * scale,
          steps: halvings(12),
        }));
  const samples = roads.flatMap((road) => road.samples.map((place) => value(road.at(place))));
  const last = samples.at(-1)!;
  // A pole can be extrapolated to a number, too, so the plain values come first.
  if (!samples.every((v) => Math.abs(v - last) < 1e-4 * Math.max(1, Math.abs(last)))) return null;
  const limits = roads.map((road) =>
    extrapolate(
      road.steps.map((step) => value(road.at(step))),
      AGREEMENT,
    ),
  );
  const [first] = limits;
  const agree = limits.every((limit) => limit !== null && Math.abs(limit - first!) <= 10 * AGREEMENT * scale);
  return agree && Math.abs(first!) >= SMALLEST ? flt(first!) : null;
}
