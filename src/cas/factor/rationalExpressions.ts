import { bigGcd, bigLcm } from "../numbers/integers.ts";
import { rat, ratSign } from "../numbers/rational.ts";
import { fromQPoly, toQPoly } from "../polynomials/coefficients.ts";
import {
  polyDegree,
  polyDivMod,
  polyGcd,
  polyLead,
  polyScale,
  type QPoly,
} from "../polynomials/rationalPoly.ts";
import { simplifyPower } from "../simplify/power.ts";
import { divide, mul, simplifyProduct } from "../simplify/product.ts";
import {
  type Expr,
  isExactOne,
  isNumberNode,
  isZero,
  minusOneExpr,
  oneExpr,
  productOf,
  zeroExpr,
} from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { children, containsSymbol, freeVars, mapChildren, symbolSet } from "../tree/traversal.ts";
import { expandExpr } from "./expand.ts";
import { numDen } from "./numDen.ts";

type Fraction = readonly [numerator: Expr, denominator: Expr];

const MOST_STOREYS = 6;

/** Lists, matrices and relations take an algebra command item by item and side by side. */
export function eachSide(e: Expr, command: (side: Expr) => Expr): Expr | null {
  return e.k === "rel" || e.k === "list" || e.k === "mat" ? mapChildren(e, command) : null;
}

/** Numerator and denominator, both expanded and free of fractions of their own: 1/(1+1/x) is x over x+1. */
function expandedFraction(e: Expr): Fraction {
  const [n, d] = numDen(e);
  let numerator = expandExpr(n);
  let denominator = expandExpr(d);
  for (let storey = 1; storey < MOST_STOREYS; storey++) {
    const [above, aboveDen] = numDen(numerator);
    const [below, belowDen] = numDen(denominator);
    if (aboveDen === oneExpr && belowDen === oneExpr) break;
    numerator = expandExpr(mul(above, belowDen));
    denominator = expandExpr(mul(below, aboveDen));
  }
  return [numerator, denominator];
}

/** A quotient of exact polynomials in the one variable x. */
interface RationalFunction {
  readonly x: string;
  readonly N: QPoly;
  readonly D: QPoly;
  readonly common: QPoly;
}

function rationalFunction([n, d]: Fraction): RationalFunction | null {
  const [x, ...others] = symbolSet(d, symbolSet(n));
  if (x === undefined || others.length > 0) return null;
  const D = toQPoly(d, x);
  const N = D === null || D.length === 0 ? null : toQPoly(n, x);
  return N === null || D === null ? null : { x, N, D, common: polyGcd(N, D) };
}

/** Coprime polynomials with coprime integer coefficients, the denominator with a positive leading one. */
function lowestTerms({ x, N, D, common }: RationalFunction): [numerator: Expr, denominator: Expr] {
  const isReduced = polyDegree(common) < 1;
  const top = isReduced ? N : polyDivMod(N, common)[0];
  const bottom = isReduced ? D : polyDivMod(D, common)[0];
  const all = [...top, ...bottom];
  const multiple = all.reduce((l, c) => bigLcm(l, c.d), 1n);
  const divisor = all.reduce((g, c) => bigGcd(g, c.n * (multiple / c.d)), 0n);
  const scale = rat(ratSign(polyLead(bottom)) < 0 ? -multiple : multiple, divisor);
  return [fromQPoly(polyScale(top, scale), x), fromQPoly(polyScale(bottom, scale), x)];
}

/** Numerator and denominator; polynomials of one variable are reduced to lowest terms. */
export function togetherCancel(e: Expr): [numerator: Expr, denominator: Expr] {
  const fraction = expandedFraction(e);
  const known = rationalFunction(fraction);
  return known === null ? [...fraction] : lowestTerms(known);
}

/** A quotient that prints as one fraction, its factors in the given order. */
export function rawFraction(num: Expr, den: Expr): Expr {
  if (isExactOne(den)) return num;
  if (isZero(num)) return zeroExpr;
  const reciprocal = simplifyPower(den, minusOneExpr);
  const factors = [num, reciprocal].flatMap((part) => (part.k === "mul" ? part.a : [part]));
  const number = simplifyProduct(factors.filter(isNumberNode));
  const others = factors.filter((factor) => !isNumberNode(factor));
  return productOf(isExactOne(number) ? others : [number, ...others]);
}

/** The `comdenom` command. */
export function commonDenominator(e: Expr): Expr {
  return eachSide(e, commonDenominator) ?? rawFraction(...togetherCancel(e));
}

/** Some power with a negative exponent has x in its base. */
export function hasNegativePower(e: Expr, x: string): boolean {
  if (!containsSymbol(e, x)) return false;
  if (e.k === "pow" && e.e.k === "num" && ratSign(e.e.q) < 0 && containsSymbol(e.b, x)) return true;
  return children(e).some((child) => hasNegativePower(child, x));
}

/** A fraction within a denominator, which cancelling alone would leave there. */
function hasStoreys(e: Expr, x: string): boolean {
  if (e.k === "pow") return e.e.k === "num" && ratSign(e.e.q) < 0 && hasNegativePower(e.b, x);
  return (e.k === "add" || e.k === "mul") && e.a.some((part) => hasStoreys(part, x));
}

/** The expression in lowest terms when it is a rational function of one variable that can be reduced. */
export function cancelCommonFactor(e: Expr): Expr {
  const [x, ...others] = freeVars(e);
  if (x === undefined || others.length > 0 || !hasNegativePower(e, x)) return e;
  const known = rationalFunction(expandedFraction(e));
  if (known === null || polyDegree(known.D) < 1) return e;
  if (polyDegree(known.common) < 1 && !hasStoreys(e, x)) return e;
  const [n, d] = lowestTerms(known);
  return isNumberNode(d) ? divide(n, d) : rawFraction(n, d);
}

/** Joins the terms of a sum that already stand over one and the same denominator. */
export function combineSameDenominator(e: Expr): Expr {
  if (e.k !== "add") return e;
  let common: Expr | null = null;
  for (const term of e.a) {
    const denominator = numDen(term)[1];
    if (isExactOne(denominator) || (common !== null && !sameExpr(denominator, common))) return e;
    common = denominator;
  }
  return rawFraction(...numDen(e));
}
