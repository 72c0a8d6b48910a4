/*
 * Matches the integrand against a constant times sin(b·x)ⁿ/xⁿ, with n = 1 or 2, and gives the
 * known area. The bounds are tested first, then the shape, then the sign of b; the first mismatch
 * gives null, so a caller can try another way.
 */
import { callFunction } from "../../simplify/functions.ts";
import { infinitySign } from "../../simplify/infinitySign.ts";
import { divide, mul, simplifyProduct } from "../../simplify/product.ts";
import { type Expr, exactNum, isZero, piExpr, sym } from "../../tree/expr.ts";
import { baseExp } from "../../tree/order.ts";
import { freeOf } from "../../tree/traversal.ts";
import { numericSign } from "../../values/evaluate.ts";
import { angleFactor } from "../angleFactor.ts";
import { factorsIn } from "../factorsIn.ts";
import { linearCall, linearParts, wholeNumber } from "../linearParts.ts";

/** ∫ sin(b·x)/x and ∫ sin(b·x)²/x² over the whole line or half of it from 0: π and π·|b|, or half of that. */
export function sineQuotientIntegral(f: Expr, x: string, a: Expr, b: Expr): Expr | null {
  const isOpen = [infinitySign(a) < 0, infinitySign(b) > 0];
  if (!isOpen.some(Boolean) || !(isOpen[0] || isZero(a)) || !(isOpen[1] || isZero(b))) return null;
  const moving = factorsIn(f).filter((factor) => !freeOf(factor, x));
  const [wave, n] = baseExp(moving.find((factor) => baseExp(factor)[0].k === "fn") ?? f);
  const below = moving.find((factor) => baseExp(factor)[0] === sym(x));
  const call = linearCall(wave, ["sin"], x);
  // A shift inside, as in sin(x + 1)/x, would change the area.
  const isCentred = call !== null && isZero(linearParts(call.u, x)![1]);
  const order = wholeNumber(n) ?? 0;
  if (!isCentred || !below || moving.length !== 2 || (order !== 1 && order !== 2)) return null;
  const rate = mul(call.slope, angleFactor());
  const sign = numericSign(rate);
  if (wholeNumber(baseExp(below)[1]) !== -order || !sign) return null;
  // With t = b·x, b cancels except for its sign when n is 1, while a factor |b| remains when n is
  // 2.
  const whole = mul(piExpr, order === 1 ? exactNum(sign) : callFunction("abs", rate));
  const constants = simplifyProduct(factorsIn(f).filter((factor) => freeOf(factor, x)));
  // Both integrands are even, so sin(3x)/x from 0 to ∞ gets half of π.
  return mul(constants, isOpen.every(Boolean) ? whole : divide(whole, exactNum(2)));
}
