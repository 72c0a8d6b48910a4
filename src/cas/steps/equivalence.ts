import { type Expr, isZero, minusOneExpr, productOf, sumOf } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { containsKind, freeVars } from "../tree/traversal.ts";
import { stripMarkers } from "./display/displayTree.ts";
import { engineValue } from "./engine.ts";
import { realValue } from "./realValue.ts";
import { sameSolutions } from "./solutions.ts";

const SAMPLES = [0.37, 1.31, 2.17, -0.73, 3.07, 0.61, -1.9, 4.41] as const;
/** Where the domain leaves too few of them: √(x²−7) has no real value near 0, asin(9x) only there. */
const SCALES = [1, 10, 0.1, 100] as const;
const LEAST_ROUNDS = 3;

/** How many points of one scale are in both domains; null when the expressions differ at one of them. */
function agreeingPoints(a: Expr, b: Expr, names: readonly string[], scale: number): number | null {
  let count = 0;
  for (let round = 0; round < SAMPLES.length; round++) {
    const point = new Map(
      names.map((name, k) => [name, scale * (SAMPLES[(round + 3 * k) % SAMPLES.length]! + 0.11 * k)]),
    );
    const left = realValue(a, point);
    const right = left === null ? null : realValue(b, point);
    if (left === null || right === null) continue;
    if (Math.abs(left - right) > 1e-7 * Math.max(1, Math.abs(left), Math.abs(right))) return null;
    count++;
  }
  return count;
}

/** Whether two expressions agree at sample points, at least three of which must be in both domains. */
export function sameValues(a: Expr, b: Expr): boolean {
  const names = [...new Set([...freeVars(a), ...freeVars(b)])];
  let found = 0;
  for (const scale of SCALES) {
    const count = agreeingPoints(a, b, names, scale);
    if (count === null) return false;
    found += count;
    if (found >= LEAST_ROUNDS) return true;
  }
  return false;
}

const isStatement = (e: Expr): boolean =>
  containsKind(e, "rel") || containsKind(e, "logic") || containsKind(e, "bool");

/** Whether two states mean the same: the same value, or the same solutions. */
export function equivalent(first: Expr, second: Expr): boolean {
  const a = stripMarkers(first);
  const b = stripMarkers(second);
  if (sameExpr(a, b)) return true;
  if (isStatement(a) || isStatement(b)) return sameSolutions(a, b);
  const difference = engineValue("expand", sumOf([a, productOf([minusOneExpr, b])]));
  return (difference !== null && isZero(difference)) || sameValues(a, b);
}
