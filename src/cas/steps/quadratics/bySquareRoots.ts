/*
 * Solves equations whose unknown sits in one square by taking ± the root of the other side.
 * solveSquare starts from square = value, while quadraticBySquareRoots first works towards that
 * form. In both the sign of value decides the outcome: negative has no real solution, zero gives
 * one root, and positive goes through takeSquareRoots and ends in two alternatives. Steps that
 * would change nothing, such as dividing by 1, are left out.
 */
import {
  type Rational,
  ratDiv,
  ratEq,
  ratIsZero,
  ratNeg,
  ratOne,
  ratSign,
  ratSub,
} from "../../numbers/rational.ts";
import { squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add } from "../../simplify/sum.ts";
import { type Expr, falseExpr, halfExpr, logicOf, numOf, powOf, twoExpr, zeroExpr } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { fractionOf, plusMinusOf } from "../display/markers.ts";
import { addToBoth, divideBoth } from "../equations/bothSides.ts";
import { equationOf } from "../equations/sides.ts";
import { alternatives, writtenRoots } from "./alternatives.ts";

/** From square = value to side = ±root. */
function takeSquareRoots(board: Derivation, side: Expr, value: Rational): Expr {
  // The caller must have ruled out a negative value. A root that reduces to a number, such as 2
  // for 4, needs no work line; 8 gets one that shows ±√8 before ±2·√2.
  const root = squareRoot(numOf(value));
  const shown = plusMinusOf(root);
  board.step("squareRootBoth", equationOf(side, shown), {
    ...(root.k !== "num" && { work: equationOf(side, plusMinusOf(powOf(numOf(value), halfExpr))) }),
    focus: shown,
  });
  return root;
}

/** (a·x + b)² = value, its bracket as it is written. */
export function solveSquare(
  board: Derivation,
  side: Expr,
  [b, a]: readonly [constant: Rational, slope: Rational],
  value: Rational,
  x: Expr,
): void {
  if (ratSign(value) < 0) {
    board.step("noRealSolution", falseExpr);
    return;
  }
  const opposite = numOf(ratNeg(b));
  const multiple = mul(numOf(a), x);
  if (ratIsZero(value)) {
    board.step("squareRootBoth", equationOf(side, zeroExpr));
    addToBoth(board, opposite, equationOf(multiple, opposite), opposite);
    // The slope must not be zero, as the solution is −b/a: (2x − 6)² = 0 goes to 2x = 6 and then x
    // = 3.
    if (!ratEq(a, ratOne)) divideBoth(board, a, equationOf(x, numOf(ratDiv(ratNeg(b), a))));
    return;
  }
  const root = takeSquareRoots(board, side, value);
  const shown = plusMinusOf(opposite, root);
  addToBoth(board, opposite, equationOf(multiple, shown), shown);
  const slope = numOf(a);
  if (!ratEq(a, ratOne)) divideBoth(board, a, equationOf(x, fractionOf(shown, slope)));
  const written = writtenRoots(opposite, root).map((top) => equationOf(x, fractionOf(top, slope)));
  const solutions = [negate(root), root].map((part) => divide(add(opposite, part), slope));
  // With a negative slope, −root gives the larger solution: slope −1, constant 1 and root 2 give
  // (−1 − 2)/−1 = 3 before (−1 + 2)/−1 = −1. The written forms are turned round for that case.
  board.step("simplifyRoots", alternatives(x, solutions), {
    work: logicOf("or", ratSign(a) < 0 ? written.reverse() : written),
  });
}

/** a·x² + k = r */
export function quadraticBySquareRoots(
  board: Derivation,
  [k, a]: readonly [constant: Rational, lead: Rational],
  r: Rational,
  x: Expr,
): void {
  const square = powOf(x, twoExpr);
  // 2x² + 1 = 9 gives moved = 8 here and value = 4 after the division by a.
  const moved = ratSub(r, k);
  if (!ratIsZero(k))
    addToBoth(board, numOf(ratNeg(k)), equationOf(mul(numOf(a), square), numOf(moved)), numOf(moved));
  const value = ratDiv(moved, a);
  if (!ratEq(a, ratOne)) divideBoth(board, a, equationOf(square, numOf(value)), numOf(value));
  // The sign is tested after the division because a negative lead turns it round: −x² = −4 has
  // value 4 and so two roots.
  if (ratSign(value) < 0) board.step("noRealSolution", falseExpr);
  else if (ratIsZero(value)) board.step("squareRootBoth", equationOf(x, zeroExpr));
  else {
    const root = takeSquareRoots(board, x, value);
    board.step("splitPlusMinus", alternatives(x, [negate(root), root]));
  }
}
