import { expandExpr } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { ratAbs, ratLcm } from "../../numbers/rational.ts";
import { fromQPoly, toQPoly } from "../../polynomials/coefficients.ts";
import {
  polyContent,
  polyDivMod,
  polyGcd,
  polyMul,
  polyPrimitive,
  polyScale,
  type QPoly,
} from "../../polynomials/rationalPoly.ts";
import {
  type Expr,
  isExactOne,
  isNum,
  minusOneExpr,
  oneExpr,
  powOf,
  productOf,
  sumOf,
} from "../../tree/expr.ts";
import { freeVars } from "../../tree/traversal.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import { exactValue } from "../engine.ts";
import { splitFraction, writtenFactors } from "../equations/sides.ts";
import { factored } from "./explainRationalCancel.ts";

function polyLcm(a: QPoly, b: QPoly): QPoly {
  const [p, q] = [polyPrimitive(a), polyPrimitive(b)];
  const content = ratLcm(ratAbs(polyContent(a)), ratAbs(polyContent(b)));
  return polyScale(polyDivMod(polyMul(p, q), polyGcd(p, q))[0], content);
}

/** The least one in a single variable, else the product of all bases that occur. */
export function commonDenominatorOf(denominators: readonly Expr[]): Expr {
  const [x = "x", ...others] = freeVars(sumOf(denominators));
  const polys = denominators.map((d) => toQPoly(expandExpr(d), x));
  return others.length > 0 || polys.includes(null)
    ? numDen(exactValue(sumOf(denominators.map((d) => powOf(d, minusOneExpr)))))[1]
    : fromQPoly((polys as QPoly[]).reduce(polyLcm), x);
}

export type Fraction = readonly [numerator: Expr, denominator: Expr];

/** A term as it is written, its brackets closed; in the engine's form when a fraction hides inside. */
export function fractionOfTerm(term: Expr): Fraction {
  const written = splitFraction(term) ?? [term, oneExpr];
  return isExactOne(numDen(exactValue(written[0]))[1]) ? written : numDen(exactValue(term));
}

export const quotientOf = (numerator: Expr, denominator: Expr): Expr =>
  productOf([...writtenFactors(numerator), powOf(denominator, minusOneExpr)]);

/** What a numerator becomes when its fraction is widened. */
export function widened(numerator: Expr, denominator: Expr, common: Expr): Expr {
  const multiplier = factored(exactValue(quotientOf(common, denominator)));
  return cleanDisplayTree(productOf([numerator, multiplier]));
}

/** The common denominator as it is shown: in factors. */
export const factoredDenominator = (common: Expr): Expr => (isNum(common) ? common : factored(common));
