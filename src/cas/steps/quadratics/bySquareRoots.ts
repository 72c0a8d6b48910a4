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
import { mul, negate } from "../../simplify/product.ts";
import { type Expr, falseExpr, halfExpr, numOf, powOf, twoExpr, zeroExpr } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { plusMinusOf } from "../display/markers.ts";
import { addToBoth, divideBoth } from "../equations/bothSides.ts";
import { equationOf } from "../equations/sides.ts";
import { alternatives } from "./alternatives.ts";

/** From square = value to side = ±root. */
export function takeSquareRoots(board: Derivation, side: Expr, value: Rational): Expr {
  const root = squareRoot(numOf(value));
  const shown = plusMinusOf(root);
  board.step("squareRootBoth", equationOf(side, shown), {
    ...(root.k !== "num" && { work: equationOf(side, plusMinusOf(powOf(numOf(value), halfExpr))) }),
    focus: shown,
  });
  return root;
}

/** a·x² + k = r */
export function quadraticBySquareRoots(
  board: Derivation,
  [k, a]: readonly [constant: Rational, lead: Rational],
  r: Rational,
  x: Expr,
): void {
  const square = powOf(x, twoExpr);
  const moved = ratSub(r, k);
  if (!ratIsZero(k))
    addToBoth(board, numOf(ratNeg(k)), equationOf(mul(numOf(a), square), numOf(moved)), numOf(moved));
  const value = ratDiv(moved, a);
  if (!ratEq(a, ratOne)) divideBoth(board, a, equationOf(square, numOf(value)), numOf(value));
  if (ratSign(value) < 0) board.step("noRealSolution", falseExpr);
  else if (ratIsZero(value)) board.step("squareRootBoth", equationOf(x, zeroExpr));
  else {
    const root = takeSquareRoots(board, x, value);
    board.step("splitPlusMinus", alternatives(x, [negate(root), root]));
  }
}
