import {
  rat,
  ratDiv,
  ratEq,
  ratIsZero,
  ratMul,
  ratNeg,
  ratOne,
  ratSign,
  ratSub,
  ratZero,
} from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import { negate } from "../../simplify/product.ts";
import { add } from "../../simplify/sum.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, falseExpr, numOf, powOf, twoExpr, zeroExpr } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { plusMinusOf } from "../display/markers.ts";
import { addToBoth, appendTerm, divideBoth } from "../equations/bothSides.ts";
import { equationOf, sidesOf } from "../equations/sides.ts";
import { alternatives } from "./alternatives.ts";
import { takeSquareRoots } from "./bySquareRoots.ts";
import type { Coefficients } from "./coefficients.ts";

export function quadraticByCompletingSquare(board: Derivation, [c, b, a]: Coefficients, x: Expr): void {
  const [h, k] = [ratDiv(b, a), ratDiv(c, a)];
  if (!ratEq(a, ratOne)) divideBoth(board, a, equationOf(fromQPoly([k, h, ratOne], x), zeroExpr));
  const left = fromQPoly([ratZero, h, ratOne], x);
  const moved = numOf(ratNeg(k));
  if (!ratIsZero(k)) addToBoth(board, moved, equationOf(left, moved), moved);

  const half = ratDiv(h, rat(2));
  const halfExact = numOf(half);
  const square = ratMul(half, half);
  const value = ratSub(square, k);
  const [, right] = sidesOf(board.state);
  const written = powOf(halfExact, twoExpr);
  board.step("addSquare", equationOf(appendTerm(left, numOf(square)), numOf(value)), {
    vars: { half: toDisplayText(halfExact), value: toDisplayText(numOf(square)) },
    work: equationOf(appendTerm(left, written), appendTerm(right, written)),
  });
  const side = add(x, halfExact);
  const perfect = powOf(side, twoExpr);
  board.step("writeAsSquare", equationOf(perfect, numOf(value)), { focus: perfect });

  if (ratSign(value) < 0) {
    board.step("noRealSolution", falseExpr);
    return;
  }
  const opposite = numOf(ratNeg(half));
  if (ratIsZero(value)) {
    board.step("squareRootBoth", equationOf(side, zeroExpr));
    addToBoth(board, opposite, equationOf(x, opposite), opposite);
    return;
  }
  const root = takeSquareRoots(board, side, value);
  const shown = plusMinusOf(opposite, root);
  addToBoth(board, opposite, equationOf(x, shown), shown);
  board.step("simplifyRoots", alternatives(x, [add(opposite, negate(root)), add(opposite, root)]));
}
