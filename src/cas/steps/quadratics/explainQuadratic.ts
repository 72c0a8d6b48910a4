/*
 * Explains how an equation of degree 2 is solved by square roots, factoring, the formula or
 * completing the square. explainQuadratic puts the unknown on the left, derives a form with
 * positive lead and whole coefficients, and reads from it which methods to offer. Equations
 * already written as a square or a product can be solved as they stand; the others are first
 * written in standard form and handed to a solver. The board is shared state: helpers read its
 * current line and add steps, so the polynomials passed beside it must describe that same line.
 */
import {
  type Rational,
  rat,
  ratDiv,
  ratEq,
  ratIsInt,
  ratIsZero,
  ratMul,
  ratNeg,
  ratOne,
  ratSign,
  ratSub,
} from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import { polyDegree, polyLead, polyScale, polySub, type QPoly } from "../../polynomials/rationalPoly.ts";
import { ratSqrt } from "../../simplify/denest.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  isZero,
  numOf,
  type PowNode,
  productOf,
  type SymNode,
  sumOf,
  sym,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { containsKind, containsSymbol } from "../../tree/traversal.ts";
import type { Derivation } from "../derivation.ts";
import { tryExactValue } from "../engine.ts";
import { addToBoth, divideBoth, multiplyBoth } from "../equations/bothSides.ts";
import {
  coefAt,
  equationOf,
  needsDistribution,
  polyOfSide,
  sidesOf,
  writtenFactors,
  writtenTerms,
} from "../equations/sides.ts";
import { lcmOfDenominators, type PolySides } from "../equations/tidySides.ts";
import type { ExplainOptions, Explanation, SolvingMethod } from "../records.ts";
import { quadraticByCompletingSquare } from "./byCompletingSquare.ts";
import { quadraticByFactoring, solveFactors } from "./byFactoring.ts";
import { quadraticByFormula } from "./byFormula.ts";
import { quadraticBySquareRoots, solveSquare } from "./bySquareRoots.ts";
import { type Coefficients, discriminantOf } from "./coefficients.ts";

type Solver = (board: Derivation, m: Coefficients, x: SymNode) => void;

const solvers: Readonly<Record<SolvingMethod, Solver>> = {
  // Reached from standard form, where the right side is 0. The coefficient of x is dropped, so it
  // must be zero here, as methodsFor ensures by its test of b.
  sqrt: (board, [c, , a], x) => quadraticBySquareRoots(board, [c, a], rat(0), x),
  factor: quadraticByFactoring,
  formula: quadraticByFormula,
  square: quadraticByCompletingSquare,
};

/** The ways to solve the equation, the one that a teacher would take first. */
function methodsFor(m: Coefficients): readonly SolvingMethod[] {
  const [, b] = m;
  const discriminant = discriminantOf(m);
  // A rational root of the discriminant means rational solutions and hence factors: x² − 5x + 6
  // has 1 and splits, x² − 8 has 32 and doesn't. Testing the sign first keeps negative numbers
  // away from ratSqrt.
  const splits = ratSign(discriminant) >= 0 && ratSqrt(discriminant) !== null;
  const factoring = splits ? (["factor"] as const) : [];
  return ratIsZero(b) ? ["sqrt", ...factoring, "formula"] : [...factoring, "formula", "square"];
}

/**
 * Compares printed text and not trees, so a side counts as written this way if it reads the same,
 * however its nodes are nested.
 */
const isWrittenAs = (side: Expr, p: QPoly, x: Expr): boolean =>
  toDisplayText(side) === toDisplayText(fromQPoly(p, x));

/** a·x² + k = r is ready for square roots. */
function isBareSquare(board: Derivation, [left, right]: PolySides, x: Expr): boolean {
  const [a, b] = sidesOf(board.state);
  const lead = polyLead(left);
  const hasForm = polyDegree(left) === 2 && ratIsZero(coefAt(left, 1)) && polyDegree(right) < 1;
  // A fractional lead, as in x²/2 = 3, goes through standard form instead, where the denominators
  // are cleared.
  return hasForm && ratIsInt(lead) && isWrittenAs(a, left, x) && isWrittenAs(b, right, x);
}

/** k·(a·x + b)² + m = value */
interface WrittenSquare {
  /**
   * For 3·(x + 1)² − 5 = 7 the line is [1, 1], factor is 3, added is −5 and value is 7.
   */
  readonly square: PowNode;
  readonly line: readonly [constant: Rational, slope: Rational];
  readonly factor: Rational;
  readonly added: Rational;
  readonly value: Rational;
}

const numberOf = (e: Expr): Rational | null => {
  // Null for anything that holds a symbol or has no exact rational value, such as √2.
  const value = containsKind(e, "sym") ? null : tryExactValue(e);
  return value?.k === "num" ? value.q : null;
};

const isSquareOfSum = (e: Expr): e is PowNode => e.k === "pow" && e.b.k === "add" && sameExpr(e.e, twoExpr);

/** 3·(x + 1)² − 5 = 7, which square roots solve without expanding it. */
function writtenSquare(board: Derivation, [, right]: PolySides, x: SymNode): WrittenSquare | null {
  const [a, b] = sidesOf(board.state);
  const terms = writtenTerms(a);
  // Takes the first term that holds the square of a sum. If x occurs in the other terms too, as in
  // (x + 1)² + x = 3, added comes out null and the form is refused below.
  const place = terms.findIndex((term) => writtenFactors(term).some(isSquareOfSum));
  if (place < 0) return null;
  const factors = writtenFactors(terms[place]!);
  const square = factors.find(isSquareOfSum)!;
  const factor = numberOf(productOf(factors.filter((other) => other !== square)));
  const added = numberOf(sumOf(terms.filter((_, i) => i !== place)));
  const line = polyOfSide(square.b, x.s);
  const value = coefAt(right, 0);
  if (!factor || !added || ratIsZero(factor) || !line || polyDegree(line) !== 1) return null;
  // value = added would leave the square equal to 0, a case that is passed on to the other ways of
  // solving. The right side must already read as its plain constant, because no step here tidies
  // it.
  if (ratIsZero(ratSub(value, added)) || !isWrittenAs(b, [value], x)) return null;
  return { square, line: [coefAt(line, 0), coefAt(line, 1)], factor, added, value };
}

/** Leaves the square alone on its side, then takes the roots. */
function bySquare(board: Derivation, { square, line, factor, added, value }: WrittenSquare, x: Expr): void {
  const moved = ratSub(value, added);
  const multiple = (k: Rational): Expr => (ratEq(k, ratOne) ? square : productOf([numOf(k), square]));
  if (!ratIsZero(added))
    addToBoth(board, numOf(ratNeg(added)), equationOf(multiple(factor), numOf(moved)), numOf(moved));
  // A fractional factor is undone in two steps, denominator first: 3·(x − 1)²/2 = 6 becomes 3·(x −
  // 1)² = 12 and then (x − 1)² = 4.
  const below = rat(factor.d);
  const cleared = ratMul(moved, below);
  if (!ratEq(below, ratOne)) multiplyBoth(board, below, equationOf(multiple(rat(factor.n)), numOf(cleared)));
  const result = ratDiv(moved, factor);
  if (!ratEq(rat(factor.n), ratOne))
    divideBoth(board, rat(factor.n), equationOf(square, numOf(result)), numOf(result));
  solveSquare(board, square.b, line, result, x);
}

/** 4 = x² as x² = 4. */
function swapSides(board: Derivation, [left, right]: PolySides, x: string): PolySides {
  const [a, b] = sidesOf(board.state);
  if (containsSymbol(a, x) || polyDegree(right) !== 2) return [left, right];
  board.step("swapSides", equationOf(b, a));
  // The pair is turned together with the board, which keeps the polynomials matched to the written
  // sides.
  return [right, left];
}

/** The linear factors of a side that is written as their product, each once; null for any other side. */
function linearFactors(side: Expr, x: string): readonly QPoly[] | null {
  const factors: QPoly[] = [];
  for (const factor of writtenFactors(side)) {
    if (!containsSymbol(factor, x)) continue;
    // The exponent is dropped because a positive power is zero just where its base is: x² = 0
    // gives the factor x once.
    const p = polyOfSide(factor.k === "pow" ? factor.b : factor, x);
    if (!p || polyDegree(p) !== 1) return null;
    if (!factors.some((other) => isWrittenAs(fromQPoly(other, x), p, sym(x)))) factors.push(p);
  }
  return factors;
}

function writeStandardForm(board: Derivation, m: QPoly, x: Expr): void {
  const [left, right] = sidesOf(board.state);
  if (isZero(right) && isWrittenAs(left, m, x)) return;
  // In −x² + 4 = 0 nothing has to move, so the step is explained as a change of signs.
  const hasOtherSigns = isZero(right) && isWrittenAs(left, m.map(ratNeg), x);
  const movingRule = needsDistribution(board.state) ? "expandStandardForm" : "standardForm";
  board.step(hasOtherSigns ? "changeSigns" : movingRule, equationOf(fromQPoly(m, x), zeroExpr));
}

/** Solves an equation of degree 2 by the chosen method, or by the first that it offers. */
export function explainQuadratic(
  board: Derivation,
  given: PolySides,
  name: string,
  options: ExplainOptions,
): Pick<Explanation, "steps" | "result" | "methods" | "method"> {
  const x = sym(name);
  const sides = swapSides(board, given, name);
  const difference = polySub(...sides);
  // From here on the lead is positive, which lets the formula list its smaller root first when it
  // takes −root before +root.
  const m = ratSign(polyLead(difference)) < 0 ? difference.map(ratNeg) : difference;
  // x²/2 + x = 3 gives m = x²/2 + x − 3, multiple = 2 and cleared = x² + 2x − 6.
  const multiple = rat(lcmOfDenominators(m));
  const cleared = polyScale(m, multiple);
  const whole: Coefficients = [coefAt(cleared, 0), coefAt(cleared, 1), coefAt(cleared, 2)];
  const square = writtenSquare(board, sides, x);
  const methods: readonly SolvingMethod[] = square ? ["sqrt", ...methodsFor(whole)] : methodsFor(whole);
  const method = methods.find((offered) => offered === options.method) ?? methods[0]!;
  const [left, right] = sidesOf(board.state);
  // A product can be split into its factors only when it equals 0; (x + 1)·(x − 2) = 4 has to be
  // expanded first. This and the two square forms are tried before standard form, since expanding
  // would lose what is written.
  const written = method === "factor" && isZero(right) ? linearFactors(left, name) : null;
  if (method === "sqrt" && square) bySquare(board, square, x);
  else if (method === "sqrt" && isBareSquare(board, sides, x))
    quadraticBySquareRoots(board, [coefAt(sides[0], 0), polyLead(sides[0])], coefAt(sides[1], 0), x);
  else if (written) solveFactors(board, written, x);
  else {
    writeStandardForm(board, m, x);
    // The line with fractions is written first, so that clearing them appears as a step of its own
    // before the solver gets the whole coefficients.
    if (multiple.n !== 1n) multiplyBoth(board, multiple, equationOf(fromQPoly(whole, x), zeroExpr));
    solvers[method](board, whole, x);
  }
  return { steps: board.steps, result: board.state, methods, method };
}
