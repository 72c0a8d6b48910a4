import { ratIsZero, ratNeg } from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import { polyDegree, polySub } from "../../polynomials/rationalPoly.ts";
import { mul } from "../../simplify/product.ts";
import { type Expr, exactNum, isExactOne, numOf, powOf, productOf, sym, trueExpr } from "../../tree/expr.ts";
import { containsSymbol, freeVars } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { isExactInput } from "../engine.ts";
import { explainQuadratic } from "../quadratics/explainQuadratic.ts";
import type { ExplainOptions, Explanation } from "../records.ts";
import { addToBoth } from "./bothSides.ts";
import { isolateLinear } from "./isolateLinear.ts";
import { coefAt, equationOf, polyOfSide, sidesOf, splitFraction, writtenFactors } from "./sides.ts";
import { clearFractions, isSolved, type PolySides, simplifySides } from "./tidySides.ts";

/** Multiplies crosswise when both sides are fractions. */
function crossMultiply(board: Derivation): boolean {
  const [left, right] = sidesOf(board.state).map(splitFraction);
  if (!left || !right) return false;
  const cross = (a: Expr, b: Expr): Expr =>
    productOf([a, b].flatMap(writtenFactors).filter((factor) => !isExactOne(factor)));
  board.step("crossMultiply", equationOf(cross(left[0], right[1]), cross(right[0], left[1])));
  return true;
}

function dividesBy(side: Expr, x: string): boolean {
  const fraction = splitFraction(side);
  return fraction !== null && containsSymbol(fraction[1], x);
}

/** Takes away the higher powers that both sides share. */
function dropHigherPowers(board: Derivation, [left, right]: PolySides, x: string): void {
  for (let k = polyDegree(right); k > 1; k--) {
    const shared = coefAt(right, k);
    if (ratIsZero(shared)) continue;
    const after = equationOf(fromQPoly(left.slice(0, k), x), fromQPoly(right.slice(0, k), x));
    addToBoth(board, mul(numOf(ratNeg(shared)), powOf(sym(x), exactNum(k))), after, after);
  }
}

function solveLinear(board: Derivation, given: PolySides, x: string): void {
  const cleared = isSolved(given) ? given : clearFractions(board, given);
  simplifySides(board, cleared, x);
  // Multiplying out brackets can bring up fractions that stood inside.
  const sides = isSolved(cleared) ? cleared : clearFractions(board, cleared);
  dropHigherPowers(board, sides, x);
  isolateLinear(board, sides, sym(x));
}

/** Linear equations and proportions; a quadratic one is handed on. */
export function explainEquation(equation: Expr, x: string, options: ExplainOptions): Explanation | null {
  if (equation.k !== "rel" || equation.op !== "=" || !isExactInput(equation)) return null;
  if (!containsSymbol(equation, x) || freeVars(equation).length !== 1) return null;
  const board = new Derivation(equation);
  const isProportion = crossMultiply(board);
  const isBelow = sidesOf(equation).some((side) => dividesBy(side, x));
  if (isBelow && !isProportion) return null;
  const [a, b] = sidesOf(board.state);
  const left = polyOfSide(a, x);
  const right = polyOfSide(b, x);
  if (!left || !right || Math.max(polyDegree(left), polyDegree(right)) < 1) return null;
  const degree = polyDegree(polySub(left, right));
  if (degree > 2) return null;
  if (degree === 2) {
    const category = isProportion ? "proportion" : "quadratic";
    return { category, problem: equation, ...explainQuadratic(board, [left, right], x, options) };
  }
  solveLinear(board, [left, right], x);
  // Not every number solves 3/(x−1) = 6/(2x−2): at 1 it has no value.
  if (isBelow && board.state === trueExpr) return null;
  const category = isProportion ? "proportion" : "linear";
  return { category, problem: equation, steps: board.steps, result: board.state };
}
