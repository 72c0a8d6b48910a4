/*
 * Explains a system of two linear equations in two variables. Both are read as rows, brought to
 * standard form and cleared of fractions. Then either an equation with a single variable is solved
 * and its value substituted, or the rows are scaled and combined so that one variable cancels, and
 * the value found goes back into the first row. The board collects the steps while the rows carry
 * the numbers, so each change to the rows has to be recorded along with it. Null means that no
 * explanation is given, even if steps were already recorded.
 */
import { bigLcm } from "../../numbers/integers.ts";
import {
  type Rational,
  rat,
  ratAbs,
  ratAdd,
  ratDiv,
  ratEq,
  ratIsZero,
  ratMul,
  ratOne,
  ratSign,
  ratSub,
} from "../../numbers/rational.ts";
import { mul } from "../../simplify/product.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, isZero, logicOf, minusOneExpr, numOf, productOf, sumOf, sym } from "../../tree/expr.ts";
import { freeVars } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { groupOf, minusOf, parenIfNegative, timesOf } from "../display/markers.ts";
import { isExactInput } from "../engine.ts";
import type { Explanation, StepVars } from "../records.ts";
import { divideBoth } from "./bothSides.ts";
import {
  clearingFactor,
  type EquationRow,
  leftSide,
  rowEquation,
  rowOf,
  scaledRow,
  type TwoNames,
} from "./equationRow.ts";
import { isolateLinear } from "./isolateLinear.ts";
import { equationOf } from "./sides.ts";

/**
 * An index into both a row and the names: 0 for the first variable, 1 for the second.
 */
type Place = 0 | 1;
type TwoRows = readonly [EquationRow, EquationRow];

/** The variable that goes: one whose terms match already, else the first that both equations hold. */
function placeToEliminate([first, second]: TwoRows): Place | null {
  const isInBoth = (place: Place): boolean => !ratIsZero(first[place]) && !ratIsZero(second[place]);
  const matches = (place: Place): boolean =>
    isInBoth(place) && ratEq(ratAbs(first[place]), ratAbs(second[place]));
  // The second variable goes only if its terms match and those of the first don't. In x+y=10 and
  // x-y=2 both match, so x goes. If no variable is in both equations, the answer is null.
  if (matches(1) && !matches(0)) return 1;
  return isInBoth(0) ? 0 : isInBoth(1) ? 1 : null;
}

const bothEquations = (rows: TwoRows, names: TwoNames): Expr =>
  logicOf(
    "and",
    rows.map((row) => rowEquation(row, names)),
  );

/**
 * The keys stand in the order first equation, second equation, both.
 */
const multiplyingRules = {
  match: ["multiplyFirst", "multiplySecond", "multiplyEquations"],
  clear: ["clearFirst", "clearSecond", "clearEquations"],
} as const;

/** Multiplies the equations; one that is multiplied by 1 isn't mentioned. */
function multiplyRows(
  board: Derivation,
  rows: TwoRows,
  names: TwoNames,
  [m1, m2]: readonly [Rational, Rational],
  aim: keyof typeof multiplyingRules,
  vars: StepVars = {},
): TwoRows {
  // A factor of 1 leaves its equation as it is, and two such factors record no step.
  const [isFirst, isSecond] = [!ratEq(m1, ratOne), !ratEq(m2, ratOne)];
  if (!isFirst && !isSecond) return rows;
  const scaled = [scaledRow(rows[0], m1), scaledRow(rows[1], m2)] as const;
  const [first, second, both] = multiplyingRules[aim];
  board.step(isFirst && isSecond ? both : isFirst ? first : second, bothEquations(scaled, names), {
    vars: { m1: String(m1.n), m2: String(m2.n), ...vars },
  });
  return scaled;
}

/** Scales both equations until the terms of one variable have the same size. */
function matchTerms(board: Derivation, rows: TwoRows, names: TwoNames, place: Place): TwoRows {
  // The rows must have whole coefficients by now, hence the clearing before. For -2x+y=1 and
  // 4x+3y=13 the sizes of x are 2 and 4, their least common multiple is 4, and the factors are 2
  // and 1.
  const [s, w] = [ratAbs(rows[0][place]), ratAbs(rows[1][place])];
  const common = rat(bigLcm(s.n, w.n));
  const [m1, m2] = [ratDiv(common, s), ratDiv(common, w)];
  if (ratEq(m1, m2)) return rows;
  return multiplyRows(board, rows, names, [m1, m2], "match", { var: names[place] });
}

/** Adds or subtracts the equations, which leaves one variable, and solves for it. Null when none is left. */
function eliminate(board: Derivation, rows: TwoRows, names: TwoNames, place: Place): Rational | null {
  const [first, second] = rows;
  // The terms have equal size here, so equal signs cancel by subtracting and opposite signs by
  // adding.
  const isSubtraction = ratSign(first[place]) === ratSign(second[place]);
  const combine = isSubtraction ? ratSub : ratAdd;
  const kept = place === 0 ? 1 : 0;
  const slope = combine(first[kept], second[kept]);
  const value = combine(first[2], second[2]);
  // When the other variable cancels too, as with x+y=1 and 2x+2y=2, there is no single solution to
  // show.
  if (ratIsZero(slope)) return null;
  const join = (a: Expr, b: Expr): Expr => (isSubtraction ? minusOf(a, b) : sumOf([a, b]));
  const bracketed = (side: Expr): Expr => (side.k === "add" ? groupOf(side) : parenIfNegative(side));
  const variable = sym(names[kept]);
  board.step(
    isSubtraction ? "subtractEquations" : "addEquations",
    equationOf(mul(numOf(slope), variable), numOf(value)),
    {
      vars: { var: names[place] },
      work: equationOf(
        join(bracketed(leftSide(first, names)), bracketed(leftSide(second, names))),
        join(numOf(first[2]), parenIfNegative(numOf(second[2]))),
      ),
    },
  );
  const solution = ratDiv(value, slope);
  // After 2y=8 this adds the step y=4; a slope of 1 already reads as the solution.
  if (!ratEq(slope, ratOne)) divideBoth(board, slope, equationOf(variable, numOf(solution)), numOf(solution));
  return solution;
}

/** A coefficient times a value, written out. */
function writtenProduct(coefficient: Rational, value: Expr): Expr {
  // The sign is taken out in front and a size of 1 isn't written: -4 times 3 becomes the negative
  // of 4·3, and 1 times 3 is just 3.
  const size = ratAbs(coefficient);
  const product = ratEq(size, ratOne) ? parenIfNegative(value) : timesOf(numOf(size), parenIfNegative(value));
  return ratSign(coefficient) < 0 ? productOf([minusOneExpr, product]) : product;
}

function substituteInto(
  board: Derivation,
  row: EquationRow,
  names: TwoNames,
  place: Place,
  value: Rational,
  ruleKey = "substitute",
): void {
  const kept = place === 0 ? 1 : 0;
  const unknown = sym(names[place]);
  const number = numOf(value);
  // The variable at place is still unknown; the other one has the given value and turns into a
  // number.
  const known = ratMul(row[kept], value);
  /** The terms in the order of the equation. */
  const withKnown = (term: Expr): Expr => {
    // Putting 4 for x into 2x+y=5 gives 8+y=5: the terms are reversed because the unknown is the
    // second variable. A term of 0 is left out.
    const terms = [mul(numOf(row[place]), unknown), term].filter((part) => !isZero(part));
    return equationOf(sumOf(place === 0 ? terms : terms.reverse()), numOf(row[2]));
  };
  const after = withKnown(numOf(known));
  board.step(ruleKey, after, {
    vars: { var: names[kept], value: toDisplayText(number) },
    work: ratIsZero(row[kept]) ? after : withKnown(writtenProduct(row[kept], number)),
  });
  // The sides are passed as coefficient lists, constant first: 8+y=5 becomes [8, 1] and [5].
  isolateLinear(board, [[known, row[place]], [row[2]]], unknown);
}

/** The equation that holds one variable beside one that holds both: x = 4 goes into the other. */
function singleRow(rows: TwoRows): { row: Place; place: Place } | null {
  for (const row of [0, 1] as const) {
    const [a, b] = rows[row];
    const other = rows[row === 0 ? 1 : 0];
    // The other equation has to hold both variables, so x=1 beside y=2 isn't a case for
    // substitution.
    if (ratIsZero(other[0]) || ratIsZero(other[1])) continue;
    // The place is that of the variable with a nonzero coefficient; rowOf has refused rows where
    // both are 0.
    if (ratIsZero(a) || ratIsZero(b)) return { row, place: ratIsZero(a) ? 1 : 0 };
  }
  return null;
}

/** Solves the equation with one variable and puts its value into the other one. */
function substituteSingle(
  board: Derivation,
  rows: TwoRows,
  names: TwoNames,
  { row, place }: { row: Place; place: Place },
): Rational {
  const [slope, value] = [rows[row][place], rows[row][2]];
  const solution = ratDiv(value, slope);
  if (!ratEq(slope, ratOne)) {
    // Just the solved row is scaled for the display; the other one is substituted into unchanged
    // below.
    const solved = rows.map((old, i) => (i === row ? scaledRow(old, ratDiv(ratOne, slope)) : old));
    board.step(
      row === 0 ? "divideFirst" : "divideSecond",
      bothEquations(solved as unknown as TwoRows, names),
      {
        vars: { value: toDisplayText(numOf(slope)) },
        focus: equationOf(sym(names[place]), numOf(solution)),
      },
    );
  }
  const other = row === 0 ? 1 : 0;
  const ruleKey = other === 0 ? "substitute" : "substituteSecond";
  // The place handed over is that of the variable still to be found, the opposite of the one just
  // solved.
  substituteInto(board, rows[other], names, place === 0 ? 1 : 0, solution, ruleKey);
  return solution;
}

/** Two linear equations in two variables, by elimination, or by substitution when one of them holds one variable. */
export function explainSystem(
  equations: readonly Expr[],
  variables: readonly string[] | null,
): Explanation | null {
  const problem = logicOf("and", equations);
  // Sorting makes the order of the variables independent of how they were entered: {y,x} still
  // puts x first.
  const [x, y, ...others] = [...(variables ?? freeVars(problem))].sort();
  if (!x || !y || others.length > 0 || equations.length !== 2 || !isExactInput(problem)) return null;
  const names: TwoNames = [x, y];
  const first = rowOf(equations[0]!, names);
  const second = rowOf(equations[1]!, names);
  if (!first || !second) return null;
  const given: TwoRows = [first, second];
  const single = singleRow(given);
  // In both cases this is the variable found last: the one missing from the single equation, or
  // the one eliminated.
  const place: Place | null = single ? (single.place === 0 ? 1 : 0) : placeToEliminate(given);
  if (place === null) return null;
  const board = new Derivation(problem);
  const standard = bothEquations(given, names);
  // The texts are compared, so the step appears only if the standard form looks different from
  // what was entered.
  if (toDisplayText(standard) !== toDisplayText(problem)) board.step("standardFormSystem", standard);
  const rows = multiplyRows(board, given, names, [clearingFactor(first), clearingFactor(second)], "clear");
  const value = single
    ? substituteSingle(board, rows, names, single)
    : eliminate(board, matchTerms(board, rows, names, place), names, place);
  if (value === null) return null;
  const known = equationOf(sym(names[place === 0 ? 1 : 0]), numOf(value));
  // The value goes into the cleared first row, not the one scaled for elimination, which keeps the
  // numbers smaller. Its coefficient at place isn't 0, because placeToEliminate picks a variable
  // that both rows hold.
  if (!single) substituteInto(board, rows[0], names, place, value);
  // The board has just ended on the variable at place; the order is reversed where needed so that
  // the first name leads.
  const solutions = [board.state, known];
  board.step("systemSolution", logicOf("and", place === 0 ? solutions : solutions.reverse()));
  return { category: "system", problem, steps: board.steps, result: board.state };
}
