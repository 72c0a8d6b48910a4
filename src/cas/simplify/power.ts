/*
 * Raises an expression to a power and settles as much of the result as it can. The main entry
 * point first deals with undefined values, containers, zero, one, infinity and plain numbers, in
 * an order that matters, and then tries rules by the shape of the base and rules for constants. A
 * rule answers null when it doesn't apply, so the next one gets its turn, and a power that no rule
 * takes is built as it stands. The rules call the product and sum simplifiers, which call back
 * here, so each rewrite has to move towards a simpler form or the recursion won't end.
 */
import { matPow } from "../matrices/algebra.ts";
import {
  type Rational,
  rat,
  ratAdd,
  ratIsInt,
  ratMul,
  ratOne,
  ratSign,
  ratSub,
} from "../numbers/rational.ts";
import { casFail } from "../tree/errors.ts";
import {
  type AddNode,
  type Expr,
  eExpr,
  exactNum,
  type FnNode,
  flt,
  halfExpr,
  iExpr,
  infExpr,
  isExactAlgebraic,
  isExactOne,
  isFlt,
  isNumberNode,
  isZero,
  listOf,
  type MulNode,
  minusOneExpr,
  type NumNode,
  numOf,
  oneExpr,
  type PowNode,
  piExpr,
  powOf,
  productOf,
  smallInt,
  twoExpr,
  undefExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { casSettings } from "../tree/settings.ts";
import { containsKind, hasFloat, hasImaginary, isConstant } from "../tree/traversal.ts";
import { numericSign } from "../values/evaluate.ts";
import { absRule } from "./absoluteValue.ts";
import { angleRule, splitImaginary } from "./complexParts.ts";
import { denestRoot, reciprocalOfSum } from "./denest.ts";
import { infinitySign } from "./infinitySign.ts";
import { isKnownPositive, mayHoldImaginary } from "./known.ts";
import { lnRule } from "./logarithms.ts";
import { numSign } from "./numbers.ts";
import { numericPower } from "./numericPower.ts";
import { MOST_RADICAL_TERMS, mul, negate, simplifyProduct } from "./product.ts";
import { simplifyRelation } from "./relations.ts";
import { add, simplifySum, subtract } from "./sum.ts";
import { piMultiple, sinOfPiMultiple } from "./trigonometry.ts";

/**
 * Bounds the exponent on both sides of zero: a sum to the power 24 or −24 may be multiplied out,
 * one to the power 25 stays a power.
 */
const LARGEST_EXPANDED_POWER = 24;
const HALF = rat(1, 2);

export function power(base: Expr, exponent: Expr): Expr {
  return simplifyPower(base, exponent);
}

export function square(x: Expr): Expr {
  return simplifyPower(x, twoExpr);
}

export function squareRoot(x: Expr): Expr {
  return simplifyPower(x, halfExpr);
}

/** The value of an exact whole exponent, or null. */
const wholeOf = (x: Expr): Rational | null => (x.k === "num" && ratIsInt(x.q) ? x.q : null);
/**
 * Zero and negative even numbers count as even, but 2/3 doesn't, although its numerator is.
 */
const isEven = (q: Rational): boolean => ratIsInt(q) && q.n % 2n === 0n;
/**
 * Whole numbers pass too, since their denominator is 1.
 */
const hasOddDenominator = (q: Rational): boolean => q.d % 2n === 1n;

/** The power in its simplified form: the first rule that fits decides. */
export function simplifyPower(b: Expr, p: Expr): Expr {
  // Undefined operands are tested before lists and matrices, so they win over a dimension or
  // argument error.
  if (b.k === "undef" || p.k === "undef") return undefExpr;
  if (b.k === "list" || p.k === "list") return listPower(b, p);
  if (b.k === "mat") {
    const count = smallInt(p);
    if (count === null) casFail("Argument error");
    return matPow(b, count);
  }
  if (b.k === "rel") return relationPower(b, p);
  // 0^0 is undefined, while any other base that gets here gives 1, even a symbol whose value might
  // be zero. A floating zero exponent gives a floating 1.
  if (isZero(p)) return isZero(b) ? undefExpr : isFlt(p) ? flt(1) : oneExpr;
  if (isExactOne(p)) return b;
  // This has to come before the test for a base of one: 1^∞ is undefined, but 1^x is 1.
  const direction = infinitySign(p);
  if (direction !== 0 && isConstant(b) && !hasImaginary(b)) return endlessPower(b, p, direction);
  if (isExactOne(b)) return oneExpr;
  if (isNumberNode(b)) {
    if (isNumberNode(p)) return numericPower(b, p);
    if (isZero(b)) return powerOfZero(b, p);
    // A log without a second argument has base 10, so 10^log(u) becomes u and 2^log(u, 2) does
    // too.
    const isLogToBase = (x: Expr): x is FnNode =>
      x.k === "fn" && x.f === "log" && sameExpr(x.a[1] ?? exactNum(10), b);
    const argument = isKnownPositive(b) ? powerOfLog(p, isLogToBase) : null;
    if (argument !== null) return argument;
  }
  // A zero exponent has already been answered, so a numeric exponent here is positive or negative:
  // ∞^2 is ∞ and ∞^(−1) is 0.
  if (b === infExpr) return isNumberNode(p) ? (numSign(p) > 0 ? infExpr : zeroExpr) : powOf(b, p);
  return symbolPower(b, p) ?? constantPower(b, p) ?? powOf(b, p);
}

/** e^∞ is ∞ and (1/2)^∞ is 0; between them and below zero there is nothing to tell. */
function endlessPower(b: Expr, p: Expr, direction: -1 | 1): Expr {
  // The side of 1 on which the base lies, or null if the base isn't known to be positive. For 1/2
  // it is −1, so the exponent −∞ matches it and gives ∞, while +∞ gives 0.
  const side = numericSign(b) === 1 ? numericSign(subtract(b, oneExpr)) : null;
  if (side === null) return isZero(b) ? powerOfZero(b, p) : powOf(b, p);
  if (side === 0) return undefExpr;
  return side === direction ? infExpr : zeroExpr;
}

/**
 * Decided by the sign of the exponent alone; while that sign can't be told, the power is kept.
 */
function powerOfZero(b: Expr, p: Expr): Expr {
  const sign = numericSign(p);
  return sign === 1 ? zeroExpr : sign === -1 ? undefExpr : powOf(b, p);
}

/**
 * Works element by element and repeats an operand that isn't a list: {2, 3}^2 is {4, 9}. The
 * caller makes sure that at least one operand is a list.
 */
function listPower(b: Expr, p: Expr): Expr {
  if (b.k === "list" && p.k === "list" && b.a.length !== p.a.length) casFail("Dimension mismatch");
  const items = b.k === "list" ? b.a : p.k === "list" ? p.a : [];
  return listOf(
    items.map((_, i) => simplifyPower(b.k === "list" ? b.a[i]! : b, p.k === "list" ? p.a[i]! : p)),
  );
}

/** Equal sides have equal powers; an inequality survives only where the power is monotone. */
function relationPower(b: Expr & { k: "rel" }, p: Expr): Expr {
  const whole = wholeOf(p);
  const isOdd = whole !== null && !isEven(whole);
  if (b.op !== "=" && b.op !== "≠" && !(isOdd && ratSign(whole) > 0)) return powOf(b, p);
  // Even powers can make different sides equal: 2 ≠ −2, yet both squares are 4.
  if (b.op === "≠" && !isOdd) return powOf(b, p);
  return simplifyRelation(b.op, simplifyPower(b.a, p), simplifyPower(b.b, p));
}

/**
 * Chooses a rule by the shape of the base. Null means that no rule fitted, and leaves the power to
 * the rules for constants.
 */
function symbolPower(b: Expr, p: Expr): Expr | null {
  const whole = wholeOf(p);
  if (b === iExpr) return whole ? powerOfI(whole) : null;
  if (b === eExpr) return powerOfE(p);
  switch (b.k) {
    case "pow":
      return powerOfPower(b, p);
    case "mul":
      return powerOfProduct(b, p);
    case "add":
      return whole && isExactAlgebraic(b) ? powerOfAlgebraicSum(b, whole) : null;
    case "fn":
      // An even power makes the absolute value redundant for real arguments. For i it would be
      // wrong, as |i|^2 is 1 and i^2 is −1.
      return b.f === "abs" && p.k === "num" && isEven(p.q) && !mayHoldImaginary(b)
        ? simplifyPower(b.a[0]!, p)
        : null;
    default:
      return null;
  }
}

function powerOfI(exponent: Rational): Expr {
  // A bigint remainder takes the sign of the dividend, so 4 is added before the second remainder.
  // For i^(−1) this gives −1 + 4 = 3, which picks −i.
  const turn = Number(((exponent.n % 4n) + 4n) % 4n);
  return [oneExpr, iExpr, minusOneExpr, productOf([minusOneExpr, iExpr])][turn]!;
}

const isLn = (x: Expr): x is FnNode => x.k === "fn" && x.f === "ln";

/** b^(k·log(u, b)) is u^k. */
function powerOfLog(p: Expr, isLog: (x: Expr) => x is FnNode): Expr | null {
  if (isLog(p)) return p.a[0]!;
  // Relies on products keeping their numeric coefficient first. Exactly two factors may be
  // present: 3·ln(u) matches, 3·x·ln(u) doesn't.
  const [coef, log, ...others] = p.k === "mul" ? p.a : [];
  return coef && isNumberNode(coef) && log && isLog(log) && others.length === 0
    ? simplifyPower(log.a[0]!, coef)
    : null;
}

function powerOfE(p: Expr): Expr | null {
  const argument = powerOfLog(p, isLn);
  if (argument !== null) return argument;
  if (p.k === "mul") return eulerPower(p);
  if (p.k !== "add") return null;
  // e^(x + ln(u)) becomes u·e^x. One logarithm is taken out here, and a further one is found when
  // the rest goes through simplifyPower again.
  const place = p.a.findIndex(isLn);
  if (place < 0) return splitEulerFactor(p);
  const rest = simplifySum(p.a.filter((_, i) => i !== place));
  return mul((p.a[place] as Expr & { k: "fn" }).a[0]!, simplifyPower(eExpr, rest));
}

/** e^(x + i·π) is −e^x: a turn with an exact direction leaves the exponent. */
function splitEulerFactor(p: AddNode): Expr | null {
  for (const term of p.a) {
    const direction = term.k === "mul" && hasImaginary(term) ? eulerPower(term) : null;
    if (direction !== null)
      return mul(direction, simplifyPower(eExpr, simplifySum(p.a.filter((t) => t !== term))));
  }
  return null;
}

/** e^(q·i·π) = cos(qπ) + sin(qπ)·i where both are known exactly. */
function eulerPower(x: Expr): Expr | null {
  // i and π are found by identity, so they must be the shared nodes and direct factors of the
  // product.
  if (x.k !== "mul" || !x.a.includes(iExpr) || !x.a.includes(piExpr)) return null;
  const others = x.a.filter((factor) => factor !== iExpr && factor !== piExpr);
  // With nothing besides i and π the coefficient is 1, so e^(i·π) gives −1.
  const [coef = oneExpr] = others;
  if (others.length > 1 || coef.k !== "num") return null;
  return exactDirection(coef.q);
}

function exactDirection(halfTurns: Rational): Expr | null {
  const sine = sinOfPiMultiple(halfTurns);
  // The cosine comes from the sine a quarter turn ahead: for q = 1 it is sin(3π/2) = −1. If either
  // value isn't known exactly, there is no result.
  const cosine = sine && sinOfPiMultiple(ratAdd(halfTurns, HALF));
  return sine && cosine ? add(cosine, mul(sine, iExpr)) : null;
}

function powerOfPower({ b: c, e: r }: PowNode, p: Expr): Expr | null {
  // A whole outer exponent may be multiplied in whatever the base is; the cases below need
  // conditions because a fractional one can lose a sign or a turn.
  if (wholeOf(p)) return simplifyPower(c, mul(r, p));
  if (r.k === "num" && p.k === "num") {
    const s = ratMul(r.q, p.q);
    if (ratIsInt(r.q) && !mayHoldImaginary(c)) {
      // The even inner power has dropped the sign of c. (x^2)^(1/2) has s = 1 and needs |x|, while
      // (x^4)^(1/2) has s = 2, where x^2 is right without it.
      if (isEven(r.q)) return simplifyPower(isEven(s) ? c : absRule(c), numOf(s));
      if (casSettings.complex === "real" || keepsDirection(c, r.q, p.q)) return simplifyPower(c, numOf(s));
    }
    const isOddRoot = hasOddDenominator(r.q) && hasOddDenominator(p.q) && r.q.n % 2n !== 0n;
    if (isOddRoot && casSettings.complex === "real") return simplifyPower(c, numOf(s));
  }
  // The inner exponent must be real as well: (e^(2·i·π))^(1/2) is 1, but multiplying the exponents
  // would give e^(i·π) = −1.
  const isPositiveBase = (c.k === "num" && ratSign(c.q) > 0) || c === eExpr || c === piExpr;
  return isPositiveBase && !mayHoldImaginary(r) ? simplifyPower(c, mul(r, p)) : null;
}

/** Among complex numbers (c^r)^p with an odd r is c^(r·p) for a negative c only if whole turns lie between them. */
function keepsDirection(c: Expr, r: Rational, p: Rational): boolean {
  // With r = 5 and p = 1/2 the first test gives 4·1/2 = 2, a whole turn, so the exponents may be
  // multiplied. With r = 3 it gives 1, half a turn, which would flip the sign.
  return (
    isEven(ratMul(ratSub(r, ratOne), p)) || isKnownPositive(c) || (isConstant(c) && numericSign(c) === 1)
  );
}

function powerOfProduct(b: MulNode, p: Expr): Expr | null {
  if (wholeOf(p)) return simplifyProduct(b.a.map((factor) => simplifyPower(factor, p)));
  if (p.k === "num" && isConstant(b) && hasImaginary(b)) {
    const root = denestRoot(b, p.q);
    if (root !== null) return root;
  }
  // For an exponent that isn't whole, just the factors known to be positive may leave the product
  // one by one. The others stay together under one power, as √x·√y isn't √(x·y) when both are
  // negative.
  const positive = b.a.filter(isKnownPositive);
  const rest = b.a.filter((factor) => !isKnownPositive(factor));
  const first = rest[0];
  // A number that isn't known to be positive gives up its sign through the odd root: (−8·x)^(1/3)
  // becomes −1·2·x^(1/3). An even numerator makes the sign +1.
  if (first?.k === "num" && p.k === "num" && hasOddDenominator(p.q) && casSettings.complex === "real") {
    const sign = p.q.n % 2n === 0n ? oneExpr : minusOneExpr;
    const size = mul(minusOneExpr, first);
    const others = rest.length > 1 ? [simplifyPower(simplifyProduct(rest.slice(1)), p)] : [];
    return mul(sign, ...[...positive, size].map((factor) => simplifyPower(factor, p)), ...others);
  }
  // With nothing to split off, the same product would be raised to the same power again without
  // end.
  if (positive.length === 0) return null;
  return mul(
    ...positive.map((factor) => simplifyPower(factor, p)),
    rest.length === 0 ? oneExpr : simplifyPower(simplifyProduct(rest), p),
  );
}

function powerOfAlgebraicSum(b: AddNode, exponent: Rational): Expr | null {
  const count = Number(exponent.n);
  if (Math.abs(count) > LARGEST_EXPANDED_POWER) return null;
  if (count < 0) {
    // Negative powers go through the reciprocal, which for −1 is already the answer; for −3 it is
    // raised to the third power.
    const reciprocal = reciprocalOfSum(b);
    return reciprocal === null || count === -1 ? reciprocal : simplifyPower(reciprocal, exactNum(-count));
  }
  let result: Expr = oneExpr;
  // Multiplies by the sum once a round and collects terms in between. (1 + √2)^2 goes from 1 to 1
  // + √2 and then to 3 + 2·√2.
  for (let k = 0; k < count; k++) {
    const terms = result.k === "add" ? result.a : [result];
    if (terms.length * b.a.length > MOST_RADICAL_TERMS) return null;
    result = simplifySum(terms.flatMap((term) => b.a.map((other) => mul(term, other))));
  }
  return result;
}

/** Rules for constants with a fractional or complex exponent. */
function constantPower(b: Expr, p: Expr): Expr | null {
  if (!isConstant(b) || !isConstant(p)) return null;
  const isImaginary = hasImaginary(b);
  if (p.k === "num" && (b.k === "add" || isImaginary)) {
    const root = denestRoot(b, p.q);
    if (root !== null) return root;
  }
  const isRoot = p.k === "num" && !ratIsInt(p.q);
  // A negative constant under a root: in rect mode (−1)^p is split off and the positive size is
  // raised by itself. Otherwise an odd denominator keeps the power as written and an even one has
  // no real value.
  if (!isImaginary && isRoot && numericSign(b) === -1) {
    if (casSettings.complex === "rect")
      return mul(simplifyPower(minusOneExpr, p), simplifyPower(negate(b), p));
    return hasOddDenominator(p.q) ? null : casFail("Non-real result");
  }
  if (!isImaginary || hasFloat(b)) return null;
  if (isRoot && casSettings.angle === "RAD") {
    const value = rootByAngle(b, p);
    if (value !== null) return value;
  }
  if (!hasImaginary(p) || b === eExpr) return null;
  // For a complex base and exponent, b^p is e^(p·ln(b)): i^i becomes e^(−π/2). A logarithm that
  // still holds a function would gain nothing, so the power stays.
  const log = lnRule(b);
  return containsKind(log, "fn") ? null : simplifyPower(eExpr, mul(p, log));
}

/** De Moivre's formula for a base whose direction is a known part of a turn. */
function rootByAngle(b: Expr, p: NumNode): Expr | null {
  const [x, y] = splitImaginary(b);
  if (!isExactAlgebraic(x) || !isExactAlgebraic(y)) return null;
  // Counted in half turns. For −2 + 2·i and p = 1/3 this is 3/4, so the direction of the root is
  // 1/4, an angle of π/4. The size √8 becomes √2, and the root is 1 + i.
  const turns = piMultiple(angleRule(b));
  const direction = turns && exactDirection(ratMul(turns, p.q));
  if (!direction) return null;
  const size = squareRoot(add(simplifyPower(x, twoExpr), simplifyPower(y, twoExpr)));
  return mul(simplifyPower(size, p), direction);
}
