/*
 * Finds integrals that lead to tan⁻¹ or sin⁻¹ by reading the coefficients of a quadratic under a
 * fixed exponent. All three rules start from quadraticPower and then check signs, giving null when
 * the quadratic doesn't fit. completedSquare only prepares the way: it removes the linear term by
 * a substitution, and arctanForm takes the new integral in a later round.
 */
import { coeffList } from "../../polynomials/coefficients.ts";
import { callFunction } from "../../simplify/functions.ts";
import { squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  exactNum,
  fnOf,
  halfExpr,
  isExactOne,
  isNegativeNumber,
  isNum,
  isZero,
  minusOneExpr,
  oneExpr,
  type PowNode,
  powOf,
  productOf,
  sumOf,
  sym,
  twoExpr,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { integralOf } from "../derivatives/pendingCalls.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import { fractionOf } from "../display/markers.ts";
import type { IntegralHit } from "./integralHit.ts";

const isSquare = (e: Expr): e is PowNode => e.k === "pow" && sameExpr(e.e, twoExpr);

/** The coefficients of (a·x² + b·x + c)^exponent: numbers, or the square of a letter as the constant of x² + c. */
function quadraticPower(f: Expr, x: string, exponent: Expr): readonly [c: Expr, b: Expr, a: Expr] | null {
  const list = f.k === "pow" && sameExpr(f.e, exponent) ? coeffList(f.b, x, 2) : null;
  // The constant comes first: x² + 2x + 5 gives [5, 2, 1]. A linear base has a shorter list and is
  // turned down.
  if (list?.length !== 3) return null;
  const [c, b, a] = list as [Expr, Expr, Expr];
  return isNum(a) && isNum(b) && (isNum(c) || (isZero(b) && isSquare(c))) ? [c, b, a] : null;
}

/**
 * Rules out zero and negative numbers only, so the square of a letter passes.
 */
const isPositive = (e: Expr): boolean => !isZero(e) && !isNegativeNumber(e);

/** a for a², also for a letter, where the engine would write |a|. */
const rootOf = (square: Expr): Expr => (isSquare(square) ? square.b : squareRoot(square));

/** 1/(x² + 9) is the derivative of tan⁻¹(x/3)/3; a factor before x² is taken out first. */
export function arctanForm(f: Expr, x: string): IntegralHit | null {
  const coefficients = quadraticPower(f, x, minusOneExpr);
  if (!coefficients) return null;
  const [c, b, a] = coefficients;
  // With a negative constant, as in x² − 9, the quadratic has real factors and no tan⁻¹ belongs to
  // it.
  if (!isZero(b) || !isPositive(a) || !isPositive(c)) return null;
  const square = divide(c, a);
  // 1/(4x²+9) becomes 1/4 times the integral of 1/(x²+9/4). The next round finds the root 3/2, and
  // 1/4 divided by 3/2 gives the 1/6 before tan⁻¹(2x/3).
  if (!isExactOne(a)) {
    const factor = divide(oneExpr, a);
    const rest = powOf(add(powOf(sym(x), twoExpr), square), minusOneExpr);
    return {
      ruleKey: "constantMultipleInt",
      vars: { c: toDisplayText(factor) },
      value: productOf([factor, integralOf(rest, x)]),
    };
  }
  const root = rootOf(square);
  // 1/(x²+1) is left to the table, as there is no a to name in the sentence.
  if (isExactOne(root)) return null;
  return {
    ruleKey: "arctanForm",
    vars: { a: toDisplayText(root) },
    value: divide(callFunction("atan", divide(sym(x), root)), root),
    work: productOf([fractionOf(oneExpr, root), fnOf("atan", fractionOf(sym(x), root))]),
  };
}

/** 1/√(9 − x²) is the derivative of sin⁻¹(x/3). */
export function arcsinForm(f: Expr, x: string): IntegralHit | null {
  const coefficients = quadraticPower(f, x, negate(halfExpr));
  if (!coefficients) return null;
  const [c, b, a] = coefficients;
  // Only −x² fits, so 9 − 4x² is passed on to a later rule, and so is 1 − x², which needs no a.
  if (!isZero(b) || !sameExpr(a, minusOneExpr) || !isPositive(c) || isExactOne(c)) return null;
  const root = rootOf(c);
  return {
    ruleKey: "arcsinForm",
    vars: { a: toDisplayText(root) },
    value: callFunction("asin", divide(sym(x), root)),
    work: fnOf("asin", fractionOf(sym(x), root)),
  };
}

/** 1/(x² + 2x + 5) as 1/(u² + 4) with u = x + 1, where the quadratic has no factors. */
export function completedSquare(f: Expr, x: string, name: string): IntegralHit | null {
  const coefficients = quadraticPower(f, x, minusOneExpr);
  if (!coefficients) return null;
  const [c, b, a] = coefficients;
  // 4ac − b² above 0 means that there are no real zeros: x² + 2x + 5 gives 20 − 4 = 16. Otherwise
  // the quadratic has real factors. When b is 0 the square is complete already.
  if (isZero(b) || !isPositive(subtract(mul(exactNum(4), a, c), mul(b, b)))) return null;
  const inner = add(sym(x), divide(b, mul(twoExpr, a)));
  // For x² + 2x + 5, inner is x + 1 and rest is 5 − 4/4 = 4.
  const rest = subtract(c, divide(mul(b, b), mul(exactNum(4), a)));
  // Builds the same shape twice, with inner for the working and with the new name for the value.
  // The factor a stays inside, and since inner has slope 1, dx becomes du without a factor.
  const over = (base: Expr): Expr =>
    powOf(sumOf([cleanDisplayTree(productOf([a, powOf(base, twoExpr)])), rest]), minusOneExpr);
  return {
    ruleKey: "uSubstitutionPlain",
    vars: { name, u: toDisplayText(inner) },
    value: integralOf(over(sym(name)), name),
    work: integralOf(over(inner), x),
    substitution: { name, inner },
  };
}
