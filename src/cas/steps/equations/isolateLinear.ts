/*
 * Solves a linear equation by swapping the sides, gathering x on the left, moving the constant and
 * dividing, and leaves out each step that isn't needed. The numbers come from the coefficient
 * lists and not from the board, so both must describe the same equation at the start.
 */
import { ratDiv, ratEq, ratIsZero, ratNeg, ratOne, ratSub, ratZero } from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import { mul } from "../../simplify/product.ts";
import { boolOf, type Expr, numOf } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { addToBoth, divideBoth } from "./bothSides.ts";
import { coefAt, equationOf, sidesOf } from "./sides.ts";
import type { PolySides } from "./tidySides.ts";

/** Brings a linear equation to x = value, or to true or false when the variable drops out. */
export function isolateLinear(board: Derivation, sides: PolySides, x: Expr): void {
  // Swaps only if x stands on the right alone, as in 5=x-1.
  const mustSwap = ratIsZero(coefAt(sides[0], 1)) && !ratIsZero(coefAt(sides[1], 1));
  const [left, right] = mustSwap ? [sides[1], sides[0]] : sides;
  if (mustSwap) {
    const [a, b] = sidesOf(board.state);
    board.step("swapSides", equationOf(b, a));
  }
  const constant = coefAt(left, 0);
  const moved = coefAt(right, 1);
  // In 3x+1=x+5 the slope is 3-1=2, so the next line is 2x+1=5.
  const slope = ratSub(coefAt(left, 1), moved);
  if (!ratIsZero(moved)) {
    const side = fromQPoly([constant, slope], x);
    addToBoth(board, mul(numOf(ratNeg(moved)), x), equationOf(side, numOf(coefAt(right, 0))), side);
  }
  // Without x the constants decide: 1=1 is true and 1=2 is false.
  if (ratIsZero(slope)) {
    const isIdentity = ratEq(constant, coefAt(right, 0));
    board.step(isIdentity ? "identity" : "contradiction", boolOf(isIdentity));
    return;
  }
  // For 2x+1=5 this is 5-1=4, and dividing by 2 gives x=2.
  const value = ratSub(coefAt(right, 0), constant);
  if (!ratIsZero(constant)) {
    const after = equationOf(fromQPoly([ratZero, slope], x), numOf(value));
    addToBoth(board, numOf(ratNeg(constant)), after, numOf(value));
  }
  if (ratEq(slope, ratOne)) return;
  const solution = numOf(ratDiv(value, slope));
  divideBoth(board, slope, equationOf(x, solution), solution);
}
