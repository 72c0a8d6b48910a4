/*
 * Turns ax² + bx + c = 0 into a square equal to a number and leaves the roots to solveSquare. Each
 * step rewrites the equation on the board, so the order matters: divide by a, move the constant
 * across, add the square, then write the left side as a square.
 */
import {
  rat,
  ratDiv,
  ratEq,
  ratIsZero,
  ratMul,
  ratNeg,
  ratOne,
  ratSub,
  ratZero,
} from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import { add } from "../../simplify/sum.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, numOf, powOf, twoExpr, zeroExpr } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { addToBoth, appendTerm, divideBoth } from "../equations/bothSides.ts";
import { equationOf, sidesOf } from "../equations/sides.ts";
import { solveSquare } from "./bySquareRoots.ts";
import type { Coefficients } from "./coefficients.ts";

export function quadraticByCompletingSquare(board: Derivation, [c, b, a]: Coefficients, x: Expr): void {
  // Coefficients come constant first, and a must not be 0. For 2x² + 12x + 10 = 0 this gives h = 6
  // and k = 5.
  const [h, k] = [ratDiv(b, a), ratDiv(c, a)];
  if (!ratEq(a, ratOne)) divideBoth(board, a, equationOf(fromQPoly([k, h, ratOne], x), zeroExpr));
  const left = fromQPoly([ratZero, h, ratOne], x);
  const moved = numOf(ratNeg(k));
  if (!ratIsZero(k)) addToBoth(board, moved, equationOf(left, moved), moved);

  const half = ratDiv(h, rat(2));
  const halfExact = numOf(half);
  const square = ratMul(half, half);
  // With h = 6 and k = 5, half is 3, square is 9 and value is 9 − 5 = 4, so the equation becomes
  // (x+3)² = 4.
  const value = ratSub(square, k);
  // Read only after the constant has moved, so the work line adds the square to the right side as
  // it now stands.
  const [, right] = sidesOf(board.state);
  const written = powOf(halfExact, twoExpr);
  const halfText = toDisplayText(halfExact);
  // A negative or fractional half needs brackets before it is squared in the text: 3 stays plain,
  // −5/2 becomes (−5/2).
  const isPlain = half.d === 1n && half.n >= 0n;
  board.step("addSquare", equationOf(appendTerm(left, numOf(square)), numOf(value)), {
    vars: { half: isPlain ? halfText : `(${halfText})`, value: toDisplayText(numOf(square)) },
    work: equationOf(appendTerm(left, written), appendTerm(right, written)),
  });
  const side = add(x, halfExact);
  const perfect = powOf(side, twoExpr);
  board.step("writeAsSquare", equationOf(perfect, numOf(value)), { focus: perfect });

  solveSquare(board, side, [half, ratOne], value, x);
}
