import { expandExpr } from "../../factor/expand.ts";
import { bigAbs, bigLcm } from "../../numbers/integers.ts";
import { type Rational, rat, ratInv, ratMul, ratOne } from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import { polyDegree, polyScale, type QPoly } from "../../polynomials/rationalPoly.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, isExactOne, isInteger, minusOneExpr, numOf, productOf, sumOf } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { multiplyBoth } from "./bothSides.ts";
import { equationOf, needsDistribution, sidesOf, termTexts, writtenFactors, writtenTerms } from "./sides.ts";

/** Both sides of the equation on the board as polynomials. */
export type PolySides = readonly [left: QPoly, right: QPoly];

/** The least number that clears the denominators of the coefficients. */
export const lcmOfDenominators = (coefficients: readonly Rational[]): bigint =>
  coefficients.reduce((multiple, { d }) => bigLcm(multiple, d), 1n);

/** The number that a factor contributes: 3, or 1/3 for a division by 3. */
function numberOf(factor: Expr): Rational | null {
  if (factor.k === "num") return factor.q;
  if (factor.k !== "pow" || factor.e !== minusOneExpr || factor.b.k !== "num") return null;
  return isInteger(factor.b) ? ratInv(factor.b.q) : null;
}

const writtenDenominator = (term: Expr): bigint =>
  bigAbs(writtenFactors(term).reduce((product, factor) => product * (numberOf(factor)?.d ?? 1n), 1n));

/** A term times a number that clears its denominator; brackets stay closed. */
function clearedTerm(term: Expr, multiple: Rational): Expr {
  const factors = writtenFactors(term);
  const number = numOf(
    factors.reduce((product, factor) => ratMul(product, numberOf(factor) ?? ratOne), multiple),
  );
  const others = factors.filter((factor) => numberOf(factor) === null);
  return productOf(isExactOne(number) && others.length > 0 ? others : [number, ...others]);
}

/** Multiplies every term by the common denominator. */
export function clearFractions(board: Derivation, [left, right]: PolySides): PolySides {
  const sides = sidesOf(board.state);
  const denominators = sides.flatMap(writtenTerms).map(writtenDenominator);
  const multiple = rat(denominators.reduce(bigLcm));
  if (multiple.n === 1n) return [left, right];
  const [a, b] = sides.map((side) => sumOf(writtenTerms(side).map((term) => clearedTerm(term, multiple))));
  multiplyBoth(board, multiple, equationOf(a!, b!));
  return [polyScale(left, multiple), polyScale(right, multiple)];
}

/** Each term multiplied out, like terms still apart. */
const distributed = (side: Expr): Expr =>
  sumOf(writtenTerms(side).flatMap((term) => writtenTerms(expandExpr(term))));

/** Multiplies out and collects like terms. Sides in another order, such as 3 − x, are left as they are. */
export function simplifySides(board: Derivation, polys: PolySides, x: string): void {
  const shown = sidesOf(board.state);
  const simple = polys.map((p, i) => {
    const side = fromQPoly(p, x);
    return termTexts(side) === termTexts(shown[i]!) ? shown[i]! : side;
  });
  if (simple.every((side, i) => side === shown[i])) return;
  const after = equationOf(simple[0]!, simple[1]!);
  if (needsDistribution(board.state))
    board.step("distribute", after, { work: equationOf(distributed(shown[0]), distributed(shown[1])) });
  else board.step("simplifySides", after);
}

const isVariable = (p: QPoly): boolean => toDisplayText(fromQPoly(p, "x")) === "x";

/** The variable stands alone on one side and a number on the other: nothing has to be cleared. */
export const isSolved = ([left, right]: PolySides): boolean =>
  (isVariable(left) && polyDegree(right) < 1) || (isVariable(right) && polyDegree(left) < 1);
