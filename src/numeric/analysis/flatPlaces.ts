import { clamp } from "../../base/clamp.ts";
import { RootFinder, signsDiffer } from "./rootFinder.ts";
import type { RealFunction } from "./safeEval.ts";
import { snapDecimal } from "./shortDecimal.ts";
import { roundingAt } from "./touchingRoot.ts";

/*
 * Places where a curve is so flat that its own values can't tell them to more than half the digits. The search in a
 * window uses this, and `solve(`, which the first calculator starts with.
 */

/** What rounding at x is measured by: at least 1, but less in a small window, or 10⁻⁷ would lose digits there. */
export const sizeOf = (x: number, cell: number): number => Math.max(Math.abs(x), Math.min(1, 100 * cell));

/**
 * At 1 the terms of x³−3x²+3x−1 are as large as its values at 0 and 2, and leave their rounding where they cancel;
 * so it is no less than the last digits of these.
 */
export function roundingNear(f: RealFunction, x: number, cell: number): number {
  const size = sizeOf(x, cell);
  const beside = [f(x - size), f(x + size)].map(Math.abs).filter(Number.isFinite);
  return Math.max(roundingAt(f, x, size), ...beside.map((height) => 4 * Number.EPSILON * height));
}

/** The root found near x where the curve is so flat that its values are 0 in doubles for a while: 1 for (x−1)³. */
export function flatRoot(f: RealFunction, x: number, cell: number): number | undefined {
  const size = sizeOf(x, cell);
  const rounding = roundingNear(f, x, cell);
  const isFlat = [-1e-10, 1e-10].every((step) => Math.abs(f(x + step * size)) <= rounding);
  if (!isFlat) return undefined;
  // Where a curve only touches the axis, rounding alone may have changed the sign.
  const crosses = signsDiffer(f(x - cell), f(x + cell));
  const centre = centreNear(f, x, REACH * cell, crosses ? "odd" : "even");
  return centre && Math.abs(f(centre.x)) <= rounding ? tidyCentre(centre, cell) : undefined;
}

interface Centre {
  readonly x: number;
  readonly error: number;
}

export const tidyCentre = ({ x, error }: Centre, cell: number): number => {
  const size = sizeOf(x, cell);
  return snapDecimal(x, clamp(10 * error, 4e-15 * size, 1e-8 * size));
};

/** From how many cells away a flat place is looked at: x⁶ rises above rounding only there. */
export const REACH = 16;
const MOST_HALVINGS = 12;

/**
 * The place around which f is even, as at a minimum, or odd, as at a root. Values at some distance on both sides
 * tell it to nearly all digits where f itself is flat. Halving the distance h leaves an error in h², h⁴ and so on,
 * which is extrapolated to 0.
 */
export function centreNear(
  f: RealFunction,
  near: number,
  reach: number,
  parity: "even" | "odd",
): Centre | undefined {
  const sign = parity === "even" ? -1 : 1;
  let best: Centre | undefined;
  let above: number[] = [];
  for (let halvings = 0; halvings < MOST_HALVINGS; halvings++) {
    const h = reach / 2 ** halvings;
    const balance = (x: number) => f(x + h) + sign * f(x - h);
    const balanced = new RootFinder(balance);
    const [left, right] = [near - h / 2, near + h / 2];
    const [atLeft, atRight] = [balance(left), balance(right)];
    const isBetween = signsDiffer(atLeft, atRight);
    const place = isBetween && balanced.between({ x: left, y: atLeft }, { x: right, y: atRight });
    if (!place) {
      above = [];
      continue;
    }
    const row = [place.x];
    above.forEach((previous, order) => {
      const x = row[order]! + (row[order]! - previous) / (4 ** (order + 1) - 1);
      const error = Math.max(Math.abs(x - row[order]!), Math.abs(x - previous));
      if (!best || error < best.error) best = { x, error };
      row.push(x);
    });
    // From here on rounding decides, and may agree with itself by chance.
    if (best && Math.abs(row.at(-1)! - (above.at(-1) ?? row.at(-1)!)) > 4 * best.error) break;
    above = row;
  }
  return best;
}
