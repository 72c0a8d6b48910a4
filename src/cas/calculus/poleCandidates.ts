import { polyRoots } from "../../numeric/analysis/index.ts";
import { expandExpr } from "../factor/expand.ts";
import { factorQPoly } from "../factor/factorQPoly.ts";
import { togetherCancel } from "../factor/rationalExpressions.ts";
import { coeffList, fromQPoly, toQPoly } from "../polynomials/coefficients.ts";
import { callFunction } from "../simplify/functions.ts";
import { power, squareRoot } from "../simplify/power.ts";
import { divide, mul, negate } from "../simplify/product.ts";
import { subtract } from "../simplify/sum.ts";
import { type Expr, exactNum, flt, isNegativeNumber, piExpr, twoExpr } from "../tree/expr.ts";
import { ExprIndex } from "../tree/exprMap.ts";
import { children, freeOf, freeVars, isConstant } from "../tree/traversal.ts";
import { compileReal, evalReal } from "../values/evaluate.ts";
import { nearFraction } from "./snapToExact.ts";
import { zeroScan } from "./zeroScan.ts";

/** A place where the integrand may grow beyond all bounds. */
export interface PoleCandidate {
  /** Exact where it is known exactly. */
  readonly point: Expr;
  readonly value: number;
  /** The root of a denominator in lowest terms: nothing can cancel it. */
  readonly isPole: boolean;
}

/** An open end is searched this far. */
const REACH = 100;

function realRoots(p: readonly Expr[]): Expr[] {
  try {
    return polyRoots([...p].reverse().map((c) => evalReal(c)))
      .filter(({ re, im }) => Math.abs(im) < 1e-9 * Math.max(1, Math.abs(re)))
      .map(({ re }) => flt(re));
  } catch {
    return [];
  }
}

function rootsOfList(list: readonly Expr[]): Expr[] {
  const [c, b, a] = list as [Expr, Expr, Expr];
  if (list.length === 2) return [divide(negate(c), b)];
  if (list.length > 3) return realRoots(list);
  const D = subtract(power(b, twoExpr), mul(exactNum(4), a, c));
  if (!(evalReal(D) >= 0)) return [];
  return [squareRoot(D), negate(squareRoot(D))].map((root) => divide(subtract(root, b), mul(twoExpr, a)));
}

/** The real roots of a polynomial with constant coefficients; null when it is none. */
function polynomialRoots(e: Expr, x: string): Expr[] | null {
  const expanded = expandExpr(e);
  const p = toQPoly(expanded, x);
  if (p) return factorQPoly(p).fs.flatMap(([factor]) => rootsOfList(coeffList(fromQPoly(factor, x), x)!));
  const list = coeffList(expanded, x);
  return list?.every(isConstant) ? rootsOfList(list) : null;
}

/** The functions whose zeros make f infinite. */
function denominators(f: Expr, x: string): readonly Expr[] {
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

/** A zero of g as a simple fraction or a simple multiple of π when g vanishes there. */
function snapZero(z: number, g: (t: number) => number): Expr {
  const turns = nearFraction(z / Math.PI, 1e-5);
  for (const exact of [turns && mul(turns, piExpr), nearFraction(z, 1e-5)])
    if (exact && Math.abs(g(evalReal(exact))) < 1e-14) return exact;
  return flt(z);
}

function scannedZeros(g: Expr, x: string, lo: number, hi: number): Expr[] {
  if (freeVars(g).length > 1) return [];
  const from = Number.isFinite(lo) ? lo : Math.min(-REACH, hi - REACH);
  const to = Number.isFinite(hi) ? hi : Math.max(REACH, lo + REACH);
  const value = compileReal(g, x);
  return zeroScan(value, from, to).map((z) => snapZero(z, value));
}

/** Where f may be infinite between lo and hi, the ends included, in ascending order. */
export function poleCandidates(f: Expr, x: string, lo: number, hi: number): PoleCandidate[] {
  const sources = denominators(f, x);
  if (sources.length === 0 || !(lo < hi)) return [];
  const [above, below] = togetherCancel(f);
  const isRational = toQPoly(above, x) !== null && toQPoly(below, x) !== null;
  const zeros = (isRational ? [below] : sources).flatMap(
    (g) => polynomialRoots(g, x) ?? scannedZeros(g, x, lo, hi),
  );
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
