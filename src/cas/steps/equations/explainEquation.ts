/*
 * Explains an equation in one unknown step by step, or returns null when it doesn't fit. A
 * proportion first loses its denominators, then both sides are read as polynomials, and the degree
 * of their difference decides between the linear steps here and explainQuadratic. All of them
 * write to one Derivation, whose state is the current equation and in the end the result.
 * Solutions that make an original denominator 0 are struck out last, because they have to be known
 * by then.
 */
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
import {
  commonDenominatorOf,
  factoredDenominator,
  fractionOfTerm,
  widened,
} from "../laws/commonDenominator.ts";
import { explainQuadratic } from "../quadratics/explainQuadratic.ts";
import type { ExplainOptions, Explanation } from "../records.ts";
import { addToBoth } from "./bothSides.ts";
import { isolateLinear } from "./isolateLinear.ts";
import {
  coefAt,
  equationOf,
  polyOfSide,
  sidesOf,
  splitFraction,
  writtenFactors,
  writtenTerms,
} from "./sides.ts";
import { clearFractions, isSolved, type PolySides, simplifySides } from "./tidySides.ts";

/** Multiplies crosswise when both sides are fractions. */
function crossMultiply(board: Derivation): void {
  // Without a fraction on each side no step is recorded. Otherwise each numerator goes to the
  // other side's denominator: x/3=4/6 becomes x·6=4·3, with factors of 1 left out.
  const [left, right] = sidesOf(board.state).map(splitFraction);
  if (!left || !right) return;
  const cross = (a: Expr, b: Expr): Expr =>
    productOf([a, b].flatMap(writtenFactors).filter((factor) => !isExactOne(factor)));
  board.step("crossMultiply", equationOf(cross(left[0], right[1]), cross(right[0], left[1])));
}

/** What stands under the fraction bars of an equation's terms and holds the unknown. */
function denominatorsWith(x: string, equation: Expr): readonly Expr[] {
  // Terms without a fraction bar drop out through the empty list. The caller has to collect these
  // before the first step, while the bars still stand.
  return sidesOf(equation)
    .flatMap(writtenTerms)
    .flatMap((term) => splitFraction(term)?.[1] ?? [])
    .filter((below) => containsSymbol(below, x));
}

/** Multiplies both fractions by their least common denominator: x/(x−1) = 2/(x²−1) becomes x·(x+1) = 2. */
function clearDenominators(board: Derivation): void {
  const fractions = sidesOf(board.state).map(fractionOfTerm);
  const common = commonDenominatorOf(fractions.map(([, below]) => below));
  const [left, right] = fractions.map(([above, below]) => widened(above, below, common));
  const vars = { value: toDisplayText(factoredDenominator(common)) };
  board.step("multiplyBoth", equationOf(left!, right!), { vars });
}

/** Leaves out what makes a denominator 0: multiplying by it can bring such numbers in. */
function checkDenominators(board: Derivation, denominators: readonly Expr[], x: string): void {
  // The state is a list of alternatives after a quadratic equation with two solutions, else a
  // single solution, true or false.
  const solutions = board.state.k === "logic" ? board.state.a : [board.state];
  const isExcluded = (solution: Expr): boolean =>
    denominators.some((below) => {
      // The solution's right side is put in for x. If the engine can't evaluate the denominator
      // there, the solution stays.
      const value = tryExactValue(substitute(below, new Map([[x, sidesOf(solution)[1]]])));
      return value !== null && isZero(value);
    });
  // The loop runs over the solutions found at the start, while the remaining ones are read from
  // the board each time, since every exclusion is a step of its own. Checking for a relation first
  // keeps sidesOf away from true and false. Once nothing remains, the state becomes false.
  for (const excluded of solutions.filter((solution) => solution.k === "rel" && isExcluded(solution))) {
    const left = (board.state.k === "logic" ? board.state.a : [board.state]).filter((e) => e !== excluded);
    const after = left.length > 1 ? logicOf("or", left) : (left[0] ?? falseExpr);
    board.step("denominatorZero", after, { vars: { value: toDisplayText(sidesOf(excluded)[1]) } });
  }
}

/** Takes away the higher powers that both sides share. */
function dropHigherPowers(board: Derivation, [left, right]: PolySides, x: string): void {
  // This relies on both sides having equal coefficients above degree 1, which holds because the
  // difference has a degree below 2. For x^2+2x+1=x^2+5 the term is -x^2, and cutting both lists
  // at index 2 leaves 2x+1=5.
  for (let k = polyDegree(right); k > 1; k--) {
    const shared = coefAt(right, k);
    if (ratIsZero(shared)) continue;
    const after = equationOf(fromQPoly(left.slice(0, k), x), fromQPoly(right.slice(0, k), x));
    addToBoth(board, mul(numOf(ratNeg(shared)), powOf(sym(x), exactNum(k))), after, after);
  }
}

function solveLinear(board: Derivation, given: PolySides, x: string): void {
  // A solved equation keeps its fraction, so x=3/4 needs no step.
  const cleared = isSolved(given) ? given : clearFractions(board, given);
  simplifySides(board, cleared, x);
  // Multiplying out brackets can bring up fractions that stood inside.
  const sides = isSolved(cleared) ? cleared : clearFractions(board, cleared);
  // The lists in sides still hold the shared higher powers afterwards; isolateLinear reads just
  // the constant and the coefficient of x.
  dropHigherPowers(board, sides, x);
  isolateLinear(board, sides, sym(x));
}

function polysOf(equation: Expr, x: string): PolySides | null {
  const [left, right] = sidesOf(equation).map((side) => polyOfSide(side, x));
  return left && right ? [left, right] : null;
}

interface Polynomials {
  readonly board: Derivation;
  readonly polys: PolySides;
}

/** The equation after the first step that leaves polynomials whose difference a student can bring to 0. */
function withoutDenominators(equation: Expr, x: string, isProportion: boolean): Polynomials | null {
  // Crosswise multiplication is tried first and the common denominator second: x/(x-1)=2/(x^2-1)
  // would have degree 3 after the first, but has degree 2 after the second. Each attempt gets a
  // new board, so a rejected step leaves no trace.
  for (const road of isProportion ? [crossMultiply, clearDenominators] : [null]) {
    const board = new Derivation(equation);
    road?.(board);
    const polys = polysOf(board.state, x);
    // The difference counts and not the sides, so equal higher powers on both sides are allowed.
    if (polys && polyDegree(polySub(...polys)) <= 2) return { board, polys };
  }
  return null;
}

/** Linear equations and proportions; a quadratic one is handed on. */
export function explainEquation(equation: Expr, x: string, options: ExplainOptions): Explanation | null {
  if (equation.k !== "rel" || equation.op !== "=" || !isExactInput(equation)) return null;
  // The unknown must be the sole free variable.
  if (!containsSymbol(equation, x) || freeVars(equation).length !== 1) return null;
  const isProportion = sidesOf(equation).every((side) => splitFraction(side) !== null);
  const denominators = denominatorsWith(x, equation);
  const isBelow = denominators.length > 0;
  // With x under a bar, both sides have to be single fractions; 1/x=2 is refused.
  if (isBelow && !isProportion) return null;
  const start = withoutDenominators(equation, x, isProportion);
  // At least one side must still contain x.
  if (!start || Math.max(...start.polys.map(polyDegree)) < 1) return null;
  const { board, polys } = start;
  // (x+1)^2=x^2+5 counts as linear, because the squares cancel in the difference.
  const degree = polyDegree(polySub(...polys));
  const category = isProportion ? "proportion" : degree === 2 ? "quadratic" : "linear";
  const quadratic = degree === 2 ? explainQuadratic(board, polys, x, options) : {};
  if (degree < 2) solveLinear(board, polys, x);
  // Not every number solves 3/(x−1) = 6/(2x−2): at 1 it has no value.
  if (isBelow && board.state === trueExpr) return null;
  checkDenominators(board, denominators, x);
  const note = isBelow && board.state !== falseExpr ? { noteKey: "steps.note.denominators" } : {};
  return { category, problem: equation, ...quadratic, steps: board.steps, result: board.state, ...note };
}
