/*
 * Simplifies logarithms to the base e and to other bases while keeping them exact. lnRule and
 * logRule take special values first, then undo powers, treat negative and very long numbers, and
 * leave an unevaluated call for the rest. They call themselves on smaller pieces, so the early
 * returns for 1 and for the base also end the recursion. Where a result needs an i, the complex
 * and angle settings decide between failing, splitting and keeping the call.
 */
import { floatToRational } from "../numbers/decimals.ts";
import { digitCount } from "../numbers/integers.ts";
import { ratIsZero, ratNeg, ratOne, ratSign, ratSub, ratToNumber } from "../numbers/rational.ts";
import { smallestBase } from "../numbers/smallestBase.ts";
import { casFail } from "../tree/errors.ts";
import {
  type Expr,
  eExpr,
  exactNum,
  fnOf,
  halfExpr,
  iExpr,
  infExpr,
  isExactAlgebraic,
  isExactOne,
  isZero,
  minusOneExpr,
  type NumNode,
  numOf,
  piExpr,
  powOf,
  productOf,
  twoExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { casSettings } from "../tree/settings.ts";
import { containsKind, hasFloat, hasImaginary, isConstant } from "../tree/traversal.ts";
import { evalReal, numericSign } from "../values/evaluate.ts";
import { angleRule, splitImaginary } from "./complexParts.ts";
import { isKnownPositive, mayBecomeComplex, mayHoldImaginary } from "./known.ts";
import { isPositiveExact } from "./numbers.ts";
import { numericPower } from "./numericPower.ts";
import { simplifyPower } from "./power.ts";
import { divide, mul, negate } from "./product.ts";
import { add, subtract } from "./sum.ts";

/** ln(e^u): of all the logarithms that lie whole turns apart, the one whose imaginary part is between −π and π. */
function principalLogarithm(u: Expr): Expr {
  if (!mayHoldImaginary(u)) return u;
  const [re, im] = splitImaginary(u);
  // Without a known imaginary part the number of turns is open, so ln(e^u) stays unevaluated.
  const angle = mayBecomeComplex(u) ? Number.NaN : evalReal(im);
  if (Number.isNaN(angle)) return fnOf("ln", powOf(eExpr, u));
  // 3π gives 1.5 − 0.5 = 1 turn and becomes π; −π gives −1 and becomes π too. The 1e-12 keeps
  // rounding from pushing π itself into the next turn.
  const turns = Math.ceil(angle / (2 * Math.PI) - 0.5 - 1e-12);
  return turns === 0 ? u : add(re, mul(subtract(im, mul(exactNum(2 * turns), piExpr)), iExpr));
}

const LONGEST_ARGUMENT = 20;

/** 10^1000 isn't written out: its logarithm is 1000 times that of 10. */
function logarithmOfPower({ q }: NumNode, logarithm: (x: Expr) => Expr): Expr | null {
  if (ratSign(q) <= 0 || digitCount(q.n) + digitCount(q.d) <= LONGEST_ARGUMENT) return null;
  const [base, exponent] = smallestBase(q);
  // An exponent of 1 means that the number is no power; going on would ask for the same logarithm
  // again.
  return exponent === 1 ? null : mul(exactNum(exponent), logarithm(numOf(base)));
}

export function lnRule(x: Expr): Expr {
  if (isExactOne(x)) return zeroExpr;
  if (x === eExpr) return exactNum(1);
  if (x === infExpr) return infExpr;
  if (isZero(x)) return productOf([minusOneExpr, infExpr]);
  if (x.k === "pow") {
    if (x.b === eExpr) return principalLogarithm(x.e);
    // ln(b^q) = q·ln(b) is used only for a positive base, where no turns can be lost.
    if (x.e.k === "num" && x.b.k !== "sym" && isKnownPositive(x.b)) return mul(x.e, lnRule(x.b));
  }
  // Under the other complex settings ln(−5) becomes ln(5) + π·i.
  if (isConstant(x) && !hasImaginary(x) && numericSign(x) === -1) {
    if (casSettings.complex === "real") casFail("Non-real result");
    return add(lnRule(negate(x)), mul(iExpr, piExpr));
  }
  const long = x.k === "num" ? logarithmOfPower(x, lnRule) : null;
  if (long !== null) return long;
  // ln(1/5) becomes −ln(5). Since 1 was answered at the top, this can't call itself with the same
  // number.
  if (x.k === "num" && x.q.n === 1n) return negate(lnRule(exactNum(x.q.d)));
  // The imaginary part of a logarithm is an angle in radians, but angleRule answers in the unit
  // that is set.
  if (isConstant(x) && hasImaginary(x) && !hasFloat(x) && casSettings.angle === "RAD") {
    const value = lnOfComplex(x);
    if (value !== null) return value;
  }
  return fnOf("ln", x);
}

function lnOfComplex(x: Expr): Expr | null {
  const [re, im] = splitImaginary(x);
  if (isZero(im) || !isExactAlgebraic(re) || !isExactAlgebraic(im)) return null;
  const angle = angleRule(x);
  // A float or a remaining call means that the angle has no exact form; ln(x) is then kept.
  if (hasFloat(angle) || containsKind(angle, "fn")) return null;
  const size = simplifyPower(add(simplifyPower(re, twoExpr), simplifyPower(im, twoExpr)), halfExpr);
  // 1 + i has the size √2 and the angle π/4, which gives ln(2)/2 + π/4·i.
  return add(lnRule(size), mul(angle, iExpr));
}

/** log(8, 2) is 3 and log(2, 8) is 1/3: the double proposes a fraction and the exact power confirms it. */
function exactLogarithm(x: NumNode, base: NumNode): Expr | null {
  const value = evalReal(fnOf("ln", x)) / evalReal(fnOf("ln", base));
  const q = floatToRational(value, 24);
  if (q === null || ratIsZero(q) || Math.abs(ratToNumber(q) - value) >= 1e-9) return null;
  // Closeness of doubles proves nothing, so base^q must reproduce x: for log(8, 4) the proposal
  // 3/2 holds because 4^(3/2) is 8.
  return sameExpr(numericPower(base, numOf(q)), x) ? numOf(q) : null;
}

export function logRule(x: Expr, base: Expr): Expr {
  if (sameExpr(x, base)) return exactNum(1);
  if (isExactOne(x)) return zeroExpr;
  if (base === eExpr) return lnRule(x);
  // The logarithm of 0 is −∞ for a base above 1 and ∞ for one below.
  if (isZero(x) && isPositiveExact(base)) return ratSign(ratSub(base.q, ratOne)) > 0 ? lnRule(x) : infExpr;
  if (x.k === "num" && base.k === "num" && isPositiveExact(x) && isPositiveExact(base)) {
    const exact = exactLogarithm(x, base);
    // The base is carried along, so 10^1000 to the base 7 becomes 1000·log(10, 7).
    const known = exact ?? logarithmOfPower(x, (root) => logRule(root, base));
    if (known !== null) return known;
  }
  if (x.k === "pow" && sameExpr(x.b, base))
    return hasImaginary(x.e) ? divide(principalLogarithm(mul(x.e, lnRule(base))), lnRule(base)) : x.e;
  if (x.k === "num" && ratSign(x.q) < 0) {
    if (casSettings.complex === "real") casFail("Non-real result");
    // log(−100, 10) becomes 2 + π·i/ln(10).
    if (isPositiveExact(base) && casSettings.angle === "RAD")
      return add(logRule(numOf(ratNeg(x.q)), base), divide(mul(piExpr, iExpr), lnRule(base)));
  }
  return sameExpr(base, exactNum(10)) ? fnOf("log", x) : fnOf("log", x, base);
}
