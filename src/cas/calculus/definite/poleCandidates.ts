import { togetherCancel } from "../../factor/rationalExpressions.ts";
import { toQPoly } from "../../polynomials/coefficients.ts";
import { callFunction } from "../../simplify/functions.ts";
import { type Expr, isNegativeNumber } from "../../tree/expr.ts";
import { ExprIndex } from "../../tree/exprMap.ts";
import { children, freeOf } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";
import { zerosBetween } from "./zerosBetween.ts";

/** A place where the integrand may grow beyond all bounds. */
export interface PoleCandidate {
  /** Exact where it is known exactly. */
  readonly point: Expr;
  readonly value: number;
  /** The root of a denominator in lowest terms: nothing can cancel it. */
  readonly isPole: boolean;
}

/** The functions whose zeros make f infinite. */
export function denominators(f: Expr, x: string): readonly Expr[] {
  const found = new ExprIndex();
  const offer = (e: Expr): void => {
    if (found.indexOf(e) < 0) found.push(e);
  };
  const walk = (e: Expr): void => {
    if (freeOf(e, x)) return;
    if (e.k === "pow" && isNegativeNumber(e.e)) offer(e.b);
    if (e.k === "fn" && e.a.length === 1) {
      if (e.f === "tan" || e.f === "sec") offer(callFunction("cos", e.a[0]!));
      if (e.f === "cot" || e.f === "csc") offer(callFunction("sin", e.a[0]!));
    }
    children(e).forEach(walk);
  };
  walk(f);
  return found.items;
}

/** Where f may be infinite between lo and hi, the ends included, in ascending order. */
export function poleCandidates(f: Expr, x: string, lo: number, hi: number): PoleCandidate[] {
  const sources = denominators(f, x);
  if (sources.length === 0 || !(lo < hi)) return [];
  const [above, below] = togetherCancel(f);
  const isRational = toQPoly(above, x) !== null && toQPoly(below, x) !== null;
  const zeros = (isRational ? [below] : sources).flatMap((g) => zerosBetween(g, x, lo, hi));
  const points: PoleCandidate[] = [];
  for (const point of zeros) {
    const value = evalReal(point);
    const near = 1e-12 * Math.max(1, Math.abs(value));
    if (!(value >= lo - near && value <= hi + near)) continue;
    const twin = points.findIndex(
      (other) => Math.abs(other.value - value) <= 1e-9 * Math.max(1, Math.abs(value)),
    );
    if (twin < 0) points.push({ point, value, isPole: isRational });
    else if (points[twin]!.point.k === "flt") points[twin] = { point, value, isPole: isRational };
  }
  return points.sort((p, q) => p.value - q.value);
}
