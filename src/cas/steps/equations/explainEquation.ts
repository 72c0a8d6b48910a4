import { ratIsZero, ratNeg } from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import { polyDegree, polySub } from "../../polynomials/rationalPoly.ts";
import { mul } from "../../simplify/product.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  exactNum,
  falseExpr,
  isExactOne,
  isZero,
  logicOf,
  numOf,
  powOf,
  productOf,
  sym,
  trueExpr,
} from "../../tree/expr.ts";
import { containsSymbol, freeVars, substitute } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { isExactInput, tryExactValue } from "../engine.ts";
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

/** Leaves out what makes a denominator 0: cross-multiplying can bring such numbers in. */
function checkDenominators(board: Derivation, equation: Expr, x: string): void {
  const solutions = board.state.k === "logic" ? board.state.a : [board.state];
  const isExcluded = (solution: Expr): boolean =>
    sidesOf(equation).some((side) => {
      const below = splitFraction(side)?.[1];
      const value = below && tryExactValue(substitute(below, new Map([[x, sidesOf(solution)[1]]])));
      return value ? isZero(value) : false;
    });
  for (const excluded of solutions.filter((solution) => solution.k === "rel" && isExcluded(solution))) {
    const left = (board.state.k === "logic" ? board.state.a : [board.state]).filter((e) => e !== excluded);
    const after = left.length > 1 ? logicOf("or", left) : (left[0] ?? falseExpr);
    board.step("denominatorZero", after, { vars: { value: toDisplayText(sidesOf(excluded)[1]) } });
  }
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
  const category = isProportion ? "proportion" : degree === 2 ? "quadratic" : "linear";
  const quadratic = degree === 2 ? explainQuadratic(board, [left, right], x, options) : {};
  if (degree < 2) solveLinear(board, [left, right], x);
  // Not every number solves 3/(x−1) = 6/(2x−2): at 1 it has no value.
  if (isBelow && board.state === trueExpr) return null;
  if (isBelow) checkDenominators(board, equation, x);
  const note = isBelow && board.state !== falseExpr ? { noteKey: "steps.note.denominators" } : {};
  return { category, problem: equation, ...quadratic, steps: board.steps, result: board.state, ...note };
}
