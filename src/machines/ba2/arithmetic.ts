/*
 * Calculates with decimals and holds no state of its own. A calculation goes through applyOp,
 * which looks up the operator's function in a table, runs it and cuts the result with
 * ba2Normalize. Operands that a function can't take and results that are too large end in raise,
 * which throws, so a caller gets either a number that the machine can keep or an exception.
 */
import { DEC_ONE, DEC_ZERO, type DecNum, toDec } from "../../numeric/index.ts";
import { raise } from "./errors.ts";

export type BinaryOperator = "+" | "-" | "*" | "/" | "^" | "root" | "nPr" | "nCr";

const KEPT_DIGITS = 13;
const OVERFLOW_EXPONENT = 100;
const UNDERFLOW_EXPONENT = -99;
/**
 * 69! is about 1.7e98 and 70! about 1.2e100, so a larger n is refused before the loop runs.
 */
const LARGEST_FACTORIAL = 69;

/** Every number that the machine keeps passes through here: 13 digits, below 1e100, and 0 below 1e-99. */
export function ba2Normalize(value: DecNum | number): DecNum {
  const exact = toDec(value);
  if (exact.isNaN()) raise("invalid");
  if (!exact.isFinite()) raise("overflow");
  // Rounding comes before the range check: fifteen nines with exponent 99 round up to 1e100 and
  // must overflow.
  const kept = exact.toSignificantDigits(KEPT_DIGITS);
  if (kept.e >= OVERFLOW_EXPONENT) raise("overflow");
  return kept.isZero() || kept.e < UNDERFLOW_EXPONENT ? DEC_ZERO : kept;
}

export function divide(dividend: DecNum, divisor: DecNum): DecNum {
  if (divisor.isZero()) raise("invalid");
  return dividend.div(divisor);
}

/** The power with all 32 digits. A negative base has odd roots: (−8)^(1/3) is −2. */
export function exactPower(base: DecNum, exponent: DecNum): DecNum {
  if (base.isZero()) {
    if (exponent.isNeg()) raise("invalid");
    return exponent.isZero() ? DEC_ONE : DEC_ZERO;
  }
  if (base.isPos() || exponent.isInteger()) return base.pow(exponent);
  // 1/3 has been cut to 13 digits, so its reciprocal is only nearly 3.
  const index = DEC_ONE.div(exponent);
  // 0.3333333333333 gives 3.0000000000003, and ten decimals make that 3, an odd root. 2/3 gives
  // 1.5 and is refused.
  const whole = index.toDecimalPlaces(10);
  const isOddRoot = whole.isInteger() && !whole.mod(2).isZero() && index.minus(whole).abs().lt(1e-9);
  return isOddRoot ? base.neg().pow(exponent).neg() : raise("invalid");
}

export function powerOf(base: DecNum, exponent: DecNum): DecNum {
  return ba2Normalize(exactPower(base, exponent));
}

function isCount(value: DecNum): boolean {
  return value.isInteger() && !value.isNeg();
}

export function factorial(n: DecNum): DecNum {
  if (!isCount(n)) raise("invalid");
  if (n.gt(LARGEST_FACTORIAL)) raise("overflow");
  let product = DEC_ONE;
  for (let factor = 2; n.gte(factor); factor++) product = product.times(factor);
  return ba2Normalize(product);
}

function checkSelection(n: DecNum, r: DecNum): void {
  if (!isCount(n) || !isCount(r) || r.gt(n)) raise("invalid");
}

// Both products overflow after a few hundred factors at most, so r needs no limit of its own.

export function permutations(n: DecNum, r: DecNum): DecNum {
  checkSelection(n, r);
  let product = DEC_ONE;
  for (let taken = 0; r.gt(taken); taken++) product = ba2Normalize(product.times(n.minus(taken)));
  return product;
}

export function combinations(n: DecNum, r: DecNum): DecNum {
  checkSelection(n, r);
  const rest = n.minus(r);
  const chosen = r.lt(rest) ? r : rest;
  let product = DEC_ONE;
  for (let t = 1; chosen.gte(t); t++) {
    // Multiplying before dividing keeps the steps whole: 5 nCr 2 runs 1 × 4 / 1 = 4, then 4 × 5 /
    // 2 = 10.
    product = product.times(n.minus(chosen).plus(t)).div(t);
    if (product.e >= OVERFLOW_EXPONENT) raise("overflow");
  }
  return ba2Normalize(product.round());
}

const operations: Readonly<Record<BinaryOperator, (a: DecNum, b: DecNum) => DecNum>> = {
  "+": (a, b) => a.plus(b),
  "-": (a, b) => a.minus(b),
  "*": (a, b) => a.times(b),
  "/": divide,
  "^": powerOf,
  // The reciprocal goes on uncut, and an index of 0 is refused by divide.
  root: (radicand, index) => powerOf(radicand, divide(DEC_ONE, index)),
  nPr: permutations,
  nCr: combinations,
};

export function isBinaryOperator(name: string): name is BinaryOperator {
  // An own key is asked for, because `in` would also accept inherited names such as "toString".
  return Object.hasOwn(operations, name);
}

export function applyOp(a: DecNum, operator: BinaryOperator, b: DecNum): DecNum {
  return ba2Normalize(operations[operator](a, b));
}
