/*
 * Solves a·x² + b·x + c = 0 by the quadratic formula, writing its stages to the board as it goes.
 * The discriminant is written first, and its sign decides how the derivation goes on: negative
 * ends in false, zero in one root, positive in two. Beside the exact values run raw forms built
 * from the display markers, which show the numbers put into the formula before anything is worked
 * out.
 */
import { rat, ratDiv, ratIsZero, ratMul, ratNeg, ratSign } from "../../numbers/rational.ts";
import { squareRoot } from "../../simplify/power.ts";
import { divide, negate } from "../../simplify/product.ts";
import { add } from "../../simplify/sum.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  exactNum,
  falseExpr,
  halfExpr,
  isZero,
  logicOf,
  minusOneExpr,
  numOf,
  powOf,
  productOf,
  sym,
  twoExpr,
} from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { fractionOf, minusOf, parenIfNegative, plusMinusOf, timesOf } from "../display/markers.ts";
import { equationOf } from "../equations/sides.ts";
import { alternatives, writtenRoots } from "./alternatives.ts";
import { type Coefficients, discriminantOf } from "./coefficients.ts";

export function quadraticByFormula(board: Derivation, m: Coefficients, x: Expr): void {
  // Coefficients start at the constant, hence c before a; below, m[1] is b and m[2] is a.
  const [c, b, a] = m.map(numOf) as [Expr, Expr, Expr];
  const vars = { a: toDisplayText(a), b: toDisplayText(b), c: toDisplayText(c) };
  const discriminant = discriminantOf(m);
  const value = numOf(discriminant);
  const delta = sym("Δ");
  const squareMinusProduct = minusOf(
    powOf(b, twoExpr),
    timesOf(exactNum(4), parenIfNegative(a), parenIfNegative(c)),
  );
  board.step("discriminant", equationOf(delta, value), {
    vars,
    work: equationOf(delta, squareMinusProduct),
    focus: value,
  });
  if (ratSign(discriminant) < 0) {
    board.step("negativeDiscriminant", falseExpr);
    return;
  }
  const opposite = negate(b);
  const double = numOf(ratMul(rat(2), m[2]));
  const minusB = isZero(b) ? b : productOf([minusOneExpr, parenIfNegative(b)]);
  const twoA = timesOf(twoExpr, a);
  if (ratIsZero(discriminant)) {
    board.step("quadraticFormulaDouble", equationOf(x, fractionOf(opposite, double)), {
      vars,
      work: equationOf(x, fractionOf(minusB, twoA)),
    });
    // The double root is worked out in rationals as −b/(2a): x² − 6x + 9 gives 6/2 = 3.
    board.step("simplify", equationOf(x, numOf(ratNeg(ratDiv(m[1], ratMul(rat(2), m[2]))))));
    return;
  }
  // Kept as a power so that the step still shows the root sign, as in x = (5±√1)/2; squareRoot
  // reduces it afterwards.
  const root = powOf(value, halfExpr);
  board.step("quadraticFormula", equationOf(x, fractionOf(plusMinusOf(opposite, root), double)), {
    vars,
    work: equationOf(x, fractionOf(plusMinusOf(minusB, root), twoA)),
  });
  const exactRoot = squareRoot(value);
  // For x² − 5x + 6 this gives (5 − 1)/2 = 2 and (5 + 1)/2 = 3.
  const solutions = [negate(exactRoot), exactRoot].map((part) => divide(add(opposite, part), double));
  const written = writtenRoots(opposite, exactRoot).map((top) => equationOf(x, fractionOf(top, double)));
  board.step("simplifyRoots", alternatives(x, solutions), { work: logicOf("or", written) });
}
