import { computeLimit } from "../limits/computeLimit.ts";
import type { Expr } from "../tree/expr.ts";
import { evalReal } from "../values/evaluate.ts";
import { infinitySign } from "./infinitySign.ts";
import type { PoleCandidate } from "./poleCandidates.ts";

/** The area between a point and its surroundings: finite (0), infinite with a sign, or undecided (null). */
export type AreaSign = -1 | 0 | 1 | null;

const signOf = (v: number): -1 | 1 => (v < 0 ? -1 : 1);

/**
 * The area beside a singular point, from how fast the integrand grows at distances of 1/10⁴, 1/10⁵ and 1/10⁶
 * of the room there. Taking differences leaves out the part of the integrand that stays finite.
 */
function areaByGrowth(
  f: (t: number) => number,
  { value, isPole }: PoleCandidate,
  side: -1 | 1,
  room: number,
): AreaSign {
  const [far, near, nearest] = [1e-4, 1e-5, 1e-6].map((part) => f(value + side * part * room)) as [
    number,
    number,
    number,
  ];
  if (Number.isNaN(far) || Number.isNaN(near) || Number.isNaN(nearest)) return null;
  if (!Number.isFinite(nearest)) return signOf(nearest);
  const change = nearest - near;
  if (isPole) return signOf(change);
  if (change === 0) return 0;
  const order = Math.log10(Math.abs(change / (near - far)));
  if (order < 0.75) return 0;
  return order > 0.99 && Math.abs(change) > 0.01 * Math.abs(nearest) ? signOf(change) : null;
}

/** The same from the antiderivative, which stays finite exactly where the area does. */
export function areaByAntiderivative(F: Expr, x: string, point: Expr, side: -1 | 0 | 1): AreaSign {
  if (point.k === "flt") return null;
  const limit = computeLimit(F, x, point, side);
  const sign = infinitySign(limit);
  if (sign !== 0) return side > 0 || infinitySign(point) < 0 ? (sign < 0 ? 1 : -1) : sign;
  return Number.isFinite(evalReal(limit)) ? 0 : null;
}

export function areaBeside(
  f: Expr,
  compiled: (t: number) => number,
  x: string,
  singular: PoleCandidate,
  side: -1 | 1,
  room: number,
): AreaSign {
  const sign = areaByGrowth(compiled, singular, side, room);
  if (sign === 0 || singular.isPole || singular.point.k === "flt") return sign;
  // Where terms cancel, what looks like growth may be nothing but rounding errors.
  return Number.isFinite(evalReal(computeLimit(f, x, singular.point, side))) ? 0 : sign;
}
