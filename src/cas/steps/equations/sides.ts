import { expandExpr } from "../../factor/expand.ts";
import { type Rational, ratZero } from "../../numbers/rational.ts";
import { toQPoly } from "../../polynomials/coefficients.ts";
import type { QPoly } from "../../polynomials/rationalPoly.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, minusOneExpr, productOf, relOf, zeroExpr } from "../../tree/expr.ts";
import { containsKind } from "../../tree/traversal.ts";
import { tryExactValue } from "../engine.ts";

export const equationOf = (left: Expr, right: Expr): Expr => relOf("=", left, right);

export const sidesOf = (e: Expr): readonly [left: Expr, right: Expr] =>
  e.k === "rel" ? [e.a, e.b] : [e, zeroExpr];

export const coefAt = (p: QPoly, k: number): Rational => p[k] ?? ratZero;

/** The terms and factors that are written down, whatever the parser grouped them in. */
export const writtenTerms = (e: Expr): readonly Expr[] => (e.k === "add" ? e.a.flatMap(writtenTerms) : [e]);
export const writtenFactors = (e: Expr): readonly Expr[] =>
  e.k === "mul" ? e.a.flatMap(writtenFactors) : [e];

/** Tells sides apart that differ in more than the order of their terms. */
export const termTexts = (side: Expr): string =>
  writtenTerms(side)
    .map((term) => toDisplayText(productOf(writtenFactors(term))))
    .sort()
    .join();

/** A side as a polynomial with rational coefficients, or null. A command in it would only cost time. */
export function polyOfSide(side: Expr, x: string): QPoly | null {
  const value = containsKind(side, "fn") ? null : tryExactValue(side);
  return value && toQPoly(expandExpr(value), x);
}

const isDivisor = (factor: Expr): boolean => factor.k === "pow" && factor.e === minusOneExpr;

/** Numerator and denominator of a side that is one fraction, or null. */
export function splitFraction(e: Expr): readonly [numerator: Expr, denominator: Expr] | null {
  const factors = writtenFactors(e);
  const below = factors.flatMap((factor) => (factor.k === "pow" && isDivisor(factor) ? [factor.b] : []));
  if (below.length === 0) return null;
  return [productOf(factors.filter((factor) => !isDivisor(factor))), productOf(below)];
}

/** Brackets stand somewhere that have to be multiplied out. */
export function needsDistribution(e: Expr): boolean {
  if (e.k === "rel") return needsDistribution(e.a) || needsDistribution(e.b);
  if (e.k === "add") return e.a.some(needsDistribution);
  if (e.k === "pow") return e.b.k === "add";
  return e.k === "mul" && writtenFactors(e).some((factor) => factor.k === "add" || needsDistribution(factor));
}
