import { computeLimit } from "../../limits/computeLimit.ts";
import { infinitySign } from "../../simplify/infinitySign.ts";
import type { Expr } from "../../tree/expr.ts";
import { evalReal } from "../../values/evaluate.ts";
import type { PoleCandidate } from "./poleCandidates.ts";

/** The area between a point and its surroundings: finite (0), infinite with a sign, or undecided (null). */
export type AreaSign = -1 | 0 | 1 | null;

const signOf = (v: number): -1 | 1 => (v < 0 ? -1 : 1);

const DISTANCES = [1e-3, 1e-4, 1e-5, 1e-6];
/** From one distance to the next, 1/x grows ten times. */
const GROWTH_OF_RECIPROCAL = 10;

/**
 * The area beside a singular point, from how fast the integrand grows at distances that are parts of the room
 * there. Taking differences leaves out the part of the integrand that stays finite.
 */
function areaByGrowth(
  f: (t: number) => number,
  { value, isPole }: PoleCandidate,
  side: -1 | 1,
  room: number,
  exact: () => AreaSign,
): AreaSign {
  const heights = DISTANCES.map((part) => f(value + side * part * room));
  if (heights.some(Number.isNaN)) return null;
  const nearest = heights.at(-1)!;
  if (!Number.isFinite(nearest)) return signOf(nearest);
  const changes = heights.slice(1).map((height, i) => height - heights[i]!);
  const last = changes.at(-1)!;
  if (isPole) return signOf(last);
  if (last === 0) return 0;
  const sizes = heights.map(Math.abs);
  const [growth, before] = [1, 0].map((i) => Math.abs(changes[i + 1]! / changes[i]!)) as [number, number];
  if (!Number.isFinite(growth / before)) return null;
  const isSteep = Math.min(growth, before) >= GROWTH_OF_RECIPROCAL;
  if (isSteep && sizes.at(-1)! > GROWTH_OF_RECIPROCAL * Math.max(...sizes.slice(0, 2)) * 1.1)
    return signOf(last);
  // Waves that get faster and faster, as sin(1/x) does: bounded ones leave a finite area.
  if (Math.abs(growth / before - 1) > 0.2)
    return Math.max(...sizes.slice(2)) < GROWTH_OF_RECIPROCAL * Math.max(...sizes.slice(0, 2)) ? 0 : null;
  // Between 1/x and clear powers below it stand 1/(x·ln(x)) and its like, whose growth changes.
  const isPowerOfX = Math.abs(growth / before - 1) < 1e-3;
  if (growth < (isPowerOfX ? 0.99 : 0.6) * GROWTH_OF_RECIPROCAL) return 0;
  if (Math.abs(last) < 0.01 * sizes.at(-1)!) return null;
  if (growth > 1.00001 * GROWTH_OF_RECIPROCAL) return signOf(last);
  // Below x^(−0.999) the area is finite, below 1/x it isn't: only the antiderivative tells them apart for sure.
  return exact() ?? (growth > 0.99999 * GROWTH_OF_RECIPROCAL ? signOf(last) : null);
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
  exact: () => AreaSign,
): AreaSign {
  const sign = areaByGrowth(compiled, singular, side, room, exact);
  if (sign === 0 || singular.isPole || singular.point.k === "flt") return sign;
  // Where terms cancel, what looks like growth may be nothing but rounding errors.
  return Number.isFinite(evalReal(computeLimit(f, x, singular.point, side))) ? 0 : sign;
}
