import { polyRoots } from "../../../numeric/analysis/index.ts";
import { expandExpr } from "../../factor/expand.ts";
import { factorQPoly } from "../../factor/factorQPoly.ts";
import { coeffList, fromQPoly, toQPoly } from "../../polynomials/coefficients.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, flt, piExpr, twoExpr } from "../../tree/expr.ts";
import { freeVars, isConstant } from "../../tree/traversal.ts";
import { compileReal, evalReal } from "../../values/evaluate.ts";
import { nearFraction } from "../snapToExact.ts";
import { zeroScan } from "./zeroScan.ts";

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

/** The real zeros of g: all those of a polynomial, else the ones between the bounds. */
export function zerosBetween(g: Expr, x: string, lo: number, hi: number): Expr[] {
  return polynomialRoots(g, x) ?? scannedZeros(g, x, lo, hi);
}
