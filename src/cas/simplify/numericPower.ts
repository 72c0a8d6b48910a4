import { floatToRational } from "../numbers/decimals.ts";
import { type Factorization, factorForRoots } from "../numbers/factorInteger.ts";
import { bigAbs, digitCount, exactRoot } from "../numbers/integers.ts";
import {
  type Rational,
  rat,
  ratAbs,
  ratFloor,
  ratFrac,
  ratIsInt,
  ratIsZero,
  ratMul,
  ratNeg,
  ratOne,
  ratPow,
  ratSign,
  ratText,
  ratToNumber,
} from "../numbers/rational.ts";
import { casFail } from "../tree/errors.ts";
import {
  type Expr,
  exactNum,
  flt,
  iExpr,
  isExactOne,
  minusOneExpr,
  numOf,
  powOf,
  productOf,
  undefExpr,
} from "../tree/expr.ts";
import { factorOrder } from "../tree/order.ts";
import { casSettings } from "../tree/settings.ts";
import { containsKind } from "../tree/traversal.ts";
import { preciseRealPower } from "../values/precise.ts";
import { simplifyFunction } from "./functions.ts";
import { type NumberNode, numNegate, numValue } from "./numbers.ts";
import { simplifyPower } from "./power.ts";
import { mul, negate } from "./product.ts";
import { add } from "./sum.ts";
import { angleOf } from "./trigonometry.ts";

/** The most digits of an exact power. */
const powerDigitCap = 4000;
const LONGEST_RADICAND = 60;
const HIGHEST_EXACT_ROOT = 10000n;

export function numericPower(a: NumberNode, p: NumberNode): Expr {
  if (a.k === "flt" || p.k === "flt") {
    const value = floatPower(numValue(a), numValue(p));
    // A power too large for a double isn't infinite: it stays as it was written.
    return value.k === "flt" && isInfinite(value) && !isInfinite(a) && !isInfinite(p) ? powOf(a, p) : value;
  }
  if (ratIsZero(a.q)) return ratSign(p.q) > 0 ? exactNum(0) : undefExpr;
  if (ratIsInt(p.q)) return wholePower(a.q, p.q);
  if (ratSign(a.q) < 0) return rootOfNegative(a, p.q);
  return rootOfPositive(a.q, p.q);
}

function floatPower(base: number, exponent: number): Expr {
  if (base === 0 && exponent < 0) return undefExpr;
  if (base >= 0 || Number.isInteger(exponent) || Number.isNaN(base)) return flt(base ** exponent);
  const size = (-base) ** exponent;
  const fraction = floatToRational(exponent, 99);
  const isOddRoot =
    fraction !== null && fraction.d % 2n === 1n && Math.abs(ratToNumber(fraction) - exponent) < 1e-12;
  if (casSettings.complex === "real") {
    if (!isOddRoot) casFail("Non-real result");
    return flt(fraction.n % 2n === 0n ? size : -size);
  }
  const angle = Math.PI * exponent;
  return add(flt(size * Math.cos(angle)), mul(flt(size * Math.sin(angle)), iExpr));
}

const isInfinite = (x: NumberNode): boolean => x.k === "flt" && Math.abs(x.v) === Number.POSITIVE_INFINITY;

const digitsOf = (q: Rational): number => Math.max(digitCount(q.n), digitCount(q.d));

/** Whether n^exponent keeps within the cap; the logarithm of a short n counts parts of a digit. */
function isTooLong(n: bigint, exponent: bigint): boolean {
  const digits = Math.min(digitCount(n), Math.log10(Number(bigAbs(n))));
  return digits * Number(bigAbs(exponent)) > powerDigitCap;
}

function wholePower(base: Rational, exponent: Rational): Expr {
  const k = exponent.n;
  if (isPowerOfOne(base)) return numOf(ratPow(base, k % 2n));
  // A reciprocal is never longer than its number, so the cap has nothing to protect there.
  if (bigAbs(k) === 1n || !(isTooLong(base.n, k) || isTooLong(base.d, k))) return numOf(ratPow(base, k));
  const size = longPower(ratAbs(base), exponent);
  return ratSign(base) < 0 && k % 2n !== 0n ? negate(size) : size;
}

/**
 * A power of a positive number with too many digits to write out: a double where one can hold it, else the powers
 * of numerator and denominator as they stand, so that equal ones still cancel.
 */
function longPower(base: Rational, exponent: Rational): Expr {
  const value = preciseRealPower(base, exponent);
  if (value !== null) return flt(value);
  const parts = [
    [base.n, exponent],
    [base.d, ratNeg(exponent)],
  ] as const;
  return mul(...parts.filter(([n]) => n !== 1n).map(([n, power]) => powOf(exactNum(n), numOf(power))));
}

const isPowerOfOne = (q: Rational): boolean => q.smallD === 1 && Math.abs(q.smallN) === 1;

function rootOfNegative(a: NumberNode & { k: "num" }, exponent: Rational): Expr {
  const size = numericPower(numNegate(a), numOf(exponent));
  if (exponent.d % 2n === 1n) {
    if (casSettings.complex === "real") return exponent.n % 2n === 0n ? size : negate(size);
    const angle = angleOf(exponent);
    return mul(size, onUnitCircle(angle));
  }
  if (casSettings.complex === "real") casFail("Non-real result");
  if (exponent.d === 2n) return mul(simplifyPower(iExpr, exactNum(exponent.n)), size);
  const direction = onUnitCircle(angleOf(exponent));
  if (!containsKind(direction, "fn")) return mul(size, direction);
  const whole = simplifyPower(minusOneExpr, exactNum(ratFloor(exponent)));
  return mul(powOf(minusOneExpr, numOf(ratFrac(exponent))), whole, size);
}

function onUnitCircle(angle: Expr): Expr {
  return add(simplifyFunction("cos", [angle]), mul(simplifyFunction("sin", [angle]), iExpr));
}

/** Thrown where a prime's whole power would pass the cap; it only tells `rootOfPositive` not to write it out. */
class PowerTooLong extends Error {}

/** The rational factor of a root and its surds, one for each fractional exponent. */
interface RootParts {
  factor: Rational;
  readonly surds: Map<string, { exponent: Rational; base: bigint }>;
}

function takeRoots(parts: RootParts, primes: Factorization, exponent: Rational): void {
  for (const [prime, multiplicity] of primes) {
    const power = ratMul(rat(multiplicity), exponent);
    const whole = ratFloor(power);
    if (isTooLong(prime, whole)) throw new PowerTooLong();
    parts.factor = ratMul(parts.factor, ratPow(rat(prime), whole));
    const fraction = ratFrac(power);
    if (ratIsZero(fraction)) continue;
    const key = ratText(fraction);
    const surd = parts.surds.get(key);
    if (surd) surd.base *= prime;
    else parts.surds.set(key, { exponent: fraction, base: prime });
  }
}

/** The root of a perfect power, however long. */
function wholeRoot(base: Rational, order: bigint): Rational | null {
  if (order > HIGHEST_EXACT_ROOT) return null;
  const n = exactRoot(base.n, Number(order));
  const d = n === null ? null : exactRoot(base.d, Number(order));
  return n === null || d === null ? null : rat(n, d);
}

function rootOfPositive(base: Rational, exponent: Rational): Expr {
  if (isPowerOfOne(base)) return numOf(ratOne);
  const root = wholeRoot(base, exponent.d);
  if (root !== null) return wholePower(root, rat(exponent.n));
  if (digitsOf(base) > LONGEST_RADICAND) return longPower(base, exponent);
  const parts: RootParts = { factor: ratOne, surds: new Map() };
  try {
    takeRoots(parts, factorForRoots(base.n), exponent);
    takeRoots(parts, factorForRoots(base.d), ratMul(rat(-1), exponent));
  } catch (failure) {
    if (failure instanceof PowerTooLong) return longPower(base, exponent);
    throw failure;
  }
  const surds: Expr[] = [...parts.surds.values()].map((surd) =>
    powOf(exactNum(surd.base), numOf(surd.exponent)),
  );
  surds.sort(factorOrder);
  const factor = numOf(parts.factor);
  return productOf(isExactOne(factor) && surds.length > 0 ? surds : [factor, ...surds]);
}
