/*
 * Takes an expression apart into a real and an imaginary part, and derives the parts, the
 * conjugate, the angle and the size of a complex value from that split. complexParts recurses
 * through sums, products and powers and gives null where it can't go on; splitImaginary replaces
 * that null, term by term, with unevaluated calls, so its callers get a pair in either case. The
 * rules for real, imag, conj and angle ask isWhole first and keep their call if it refuses, while
 * complexSizeRule works on the split directly.
 */
import { floatToRational } from "../numbers/decimals.ts";
import { ratOne, ratToNumber } from "../numbers/rational.ts";
import {
  type Expr,
  eExpr,
  flt,
  fnOf,
  halfExpr,
  iExpr,
  isZero,
  oneExpr,
  smallInt,
  twoExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { casSettings } from "../tree/settings.ts";
import { hasImaginary, isConstant } from "../tree/traversal.ts";
import { fromRadians } from "../values/angles.ts";
import { evalComplex, evalReal, numericSign } from "../values/evaluate.ts";
import { simplifyFunction } from "./functions.ts";
import { mayBecomeComplex } from "./known.ts";
import { simplifyPower } from "./power.ts";
import { divide, mul, negate } from "./product.ts";
import { realValued, staysReal } from "./staysReal.ts";
import { add, simplifySum, subtract } from "./sum.ts";
import { angleOf } from "./trigonometry.ts";

type Parts = readonly [real: Expr, imaginary: Expr];

/**
 * A larger exponent, positive or negative, isn't multiplied out: partsOfPower returns null for it.
 */
const LARGEST_EXPANDED_POWER = 8;

function multiplyParts([a, b]: Parts, [c, d]: Parts): Parts {
  if (isZero(b) && isZero(d)) return [mul(a, c), zeroExpr];
  // (1 + 2i)·(3 + i) gives 3 − 2 = 1 and 1 + 6 = 7.
  return [subtract(mul(a, c), mul(b, d)), add(mul(a, d), mul(b, c))];
}

function partsOfPower(base: Expr, exponent: Expr): Parts | null {
  // e^(a + b·i) is e^a·(cos b + i·sin b), which holds for b in radians only, hence the test of the
  // angle setting.
  if (base === eExpr && casSettings.angle === "RAD") {
    const parts = complexParts(exponent);
    if (parts === null) return null;
    const size = simplifyPower(eExpr, parts[0]);
    return [mul(size, simplifyFunction("cos", [parts[1]])), mul(size, simplifyFunction("sin", [parts[1]]))];
  }
  const power = exponent.k === "num" ? smallInt(exponent) : null;
  const parts = power === null || Math.abs(power) > LARGEST_EXPANDED_POWER ? null : complexParts(base);
  if (power === null || parts === null) return null;
  let result: Parts = [oneExpr, zeroExpr];
  // Repeated multiplication from 1 + 0·i: (1 + i)^2 goes through (1, 1) to (0, 2).
  for (let k = 0; k < Math.abs(power); k++) result = multiplyParts(result, parts);
  if (power > 0) return result;
  // A negative exponent needs the reciprocal, (p − q·i)/(p² + q²): (1 + i)^−2 turns (0, 2) into
  // 0/4 and −2/4.
  const square = add(mul(result[0], result[0]), mul(result[1], result[1]));
  return [divide(result[0], square), divide(negate(result[1]), square)];
}

/** A constant such as sin⁻¹(π), which is complex without an i in sight. */
const isHiddenComplex = (x: Expr): boolean =>
  casSettings.complex === "rect" &&
  isConstant(x) &&
  Number.isNaN(evalReal(x)) &&
  Math.abs(evalComplex(x).im) > 0;

/** The real and the imaginary part, symbols being real; null where an i sits too deep to be taken apart. */
function complexParts(x: Expr): Parts | null {
  if (!hasImaginary(x)) return isHiddenComplex(x) ? null : [x, zeroExpr];
  switch (x.k) {
    // The test above let only expressions with an i through, so a lone symbol here is i itself.
    case "sym":
      return [zeroExpr, oneExpr];
    case "add": {
      const parts = x.a.map(complexParts);
      if (parts.includes(null)) return null;
      return [simplifySum(parts.map((part) => part![0])), simplifySum(parts.map((part) => part![1]))];
    }
    case "mul":
      // Once a factor yields null, the product stays null through the remaining factors.
      return x.a.reduce<Parts | null>(
        (product, factor) => {
          const parts = product && complexParts(factor);
          return parts && multiplyParts(product!, parts);
        },
        [oneExpr, zeroExpr],
      );
    case "pow":
      return partsOfPower(x.b, x.e);
    case "fn":
      return realValued.has(x.f) ? [x, zeroExpr] : null;
    default:
      return null;
  }
}

/**
 * The real and the imaginary part, every symbol taken as real.
 * A term that can't be taken apart enters as the unevaluated calls `real` and `imag`.
 */
export function splitImaginary(x: Expr): [real: Expr, imaginary: Expr] {
  const realParts: Expr[] = [];
  const imaginaryParts: Expr[] = [];
  for (const term of x.k === "add" ? x.a : [x]) {
    // The fallback covers just this term; the other terms of the sum are still split.
    const parts = complexParts(term) ?? [fnOf("real", term), fnOf("imag", term)];
    realParts.push(parts[0]);
    imaginaryParts.push(parts[1]);
  }
  return [simplifySum(realParts), simplifySum(imaginaryParts)];
}

/**
 * The split takes symbols as real, so a letter that may stand for a complex value forbids it;
 * outside the real setting staysReal has to agree as well.
 */
const isWhole = (x: Expr): boolean =>
  !mayBecomeComplex(x) && complexParts(x) !== null && (casSettings.complex === "real" || staysReal(x));

export function realRule(x: Expr): Expr {
  return isWhole(x) ? splitImaginary(x)[0] : fnOf("real", x);
}

export function imagRule(x: Expr): Expr {
  return isWhole(x) ? splitImaginary(x)[1] : fnOf("imag", x);
}

export function conjRule(x: Expr): Expr {
  if (!isWhole(x)) return fnOf("conj", x);
  const [re, im] = splitImaginary(x);
  return subtract(re, mul(im, iExpr));
}

/** √(r² + s²) of a constant that contains i; null for one that is real, though nobody knows its value. */
export function complexSizeRule(x: Expr): Expr | null {
  const [re, im] = splitImaginary(x);
  if (isZero(im)) return null;
  return simplifyPower(add(simplifyPower(re, twoExpr), simplifyPower(im, twoExpr)), halfExpr);
}

export function angleRule(x: Expr): Expr {
  if (!isWhole(x)) return fnOf("angle", x);
  const [re, im] = splitImaginary(x);
  const sign = isZero(im) ? numericSign(re) : null;
  if (sign !== null) return sign < 0 ? angleOf(ratOne) : zeroExpr;
  // atan2 finds the right quadrant from both signs; an argument with symbols gives NaN and keeps
  // the call.
  const radians = isConstant(x) ? Math.atan2(evalReal(im), evalReal(re)) : Number.NaN;
  if (Number.isNaN(radians)) return fnOf("angle", x);
  // The double proposes a fraction of π and the next line accepts it only within 1e-12: 1 + i
  // gives 0.785…, a quarter of π. Any other angle becomes a float in the angle unit that is set.
  const turns = floatToRational(radians / Math.PI, 12);
  if (turns && Math.abs(ratToNumber(turns) * Math.PI - radians) < 1e-12) return angleOf(turns);
  return flt(fromRadians(radians));
}
