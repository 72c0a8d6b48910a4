import type { Expr } from "../../tree/expr.ts";
import { symbolSet } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";

const PLACES = [0.37, 0.83, 1.41, 2.23, -0.59, -1.37];
const FEWEST = 2;

/** Whether two expressions have the same values, to nine digits, at several places near 0. */
export function haveSameValues(a: Expr, b: Expr): boolean {
  const names = [...symbolSet(a, symbolSet(b))];
  let known = 0;
  for (const place of PLACES) {
    const at = new Map(names.map((name, i) => [name, place + 0.193 * i]));
    const [p, q] = [evalReal(a, at), evalReal(b, at)];
    // Where both have died out to 0, they may be anything.
    if (!Number.isFinite(p) || !Number.isFinite(q) || (p === 0 && q === 0)) continue;
    if (Math.abs(p - q) > 1e-9 * (Math.abs(p) + Math.abs(q))) return false;
    known++;
  }
  return known >= FEWEST;
}
