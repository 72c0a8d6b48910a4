/*
 * Carries out one operation on numbers inside an ArithmeticState and writes the steps for it.
 * arithmeticStep finds the node at the path and chooses by its kind; the sum, product and power
 * functions read their operands as fractions. One call can write several steps at the same path,
 * such as a common denominator, the sum and then the reduction, so their order is the order the
 * reader sees. When false comes back no step has been written, though hasPower may be set already.
 */
import { bigAbs, bigLcm, bigPow } from "../../numbers/integers.ts";
import {
  type AddNode,
  type Expr,
  exactNum,
  isInteger,
  isNegativeNumber,
  type MulNode,
  minusOneExpr,
  oneExpr,
  type PowNode,
  powOf,
  productOf,
  smallInt,
  sumOf,
} from "../../tree/expr.ts";
import { fractionOf, fractionOfInts, groupOf, parenIfNegative, timesOf } from "../display/markers.ts";
import { type Fraction, fractionWith, joinFractions, readRational, reciprocalOf } from "./fraction.ts";
import { type ArithmeticState, nodeAt, type Path } from "./state.ts";

/**
 * Larger exponents of either sign are refused, which bounds the size of the numbers worked out.
 */
const HIGHEST_EXPONENT = 64;
/** Longer products of equal factors are not written out. */
const MOST_EQUAL_FACTORS = 5;

const fractionExpr = ({ n, d }: Fraction): Expr => fractionOfInts(n, d);

/**
 * One operand that can't be read rejects the whole list.
 */
function allFound<T>(items: readonly (T | null)[]): readonly T[] | null {
  return items.includes(null) ? null : (items as readonly T[]);
}

/** −(1·3)/(2·3): the sign stays before the fraction. */
function widenedFraction({ n, d }: Fraction, by: bigint): Expr {
  const factor = exactNum(by);
  const size = fractionOf(timesOf(exactNum(bigAbs(n)), factor), timesOf(exactNum(d), factor));
  return n < 0n ? productOf([minusOneExpr, size]) : size;
}

function addTerms(state: ArithmeticState, path: Path, { a }: AddNode): boolean {
  const terms = allFound(a.map(readRational));
  if (!terms) return false;
  const lcd = terms.reduce((multiple, { d }) => bigLcm(multiple, d), 1n);
  // For 1/2 + 1/3 the common denominator is 6 and the numerators are 3 and 2.
  const numerators = terms.map(({ n, d }) => n * (lcd / d));
  const sum = numerators.reduce((total, n) => total + n, 0n);
  // Whole numbers need no denominator, so one step is enough.
  if (lcd === 1n) {
    state.applyAt(path, "addSubtract", exactNum(sum));
    return true;
  }
  state.hasFraction = true;
  if (terms.some(({ d }) => d !== lcd)) {
    // A term that already has the common denominator stays as it was written.
    const widened = terms.map((term, i) => (term.d === lcd ? a[i]! : widenedFraction(term, lcd / term.d)));
    const rewritten = sumOf(numerators.map((n) => fractionOfInts(n, lcd)));
    state.applyAt(path, "commonDenominator", rewritten, { lcd: String(lcd) }, sumOf(widened));
  }
  const work = fractionOf(sumOf(numerators.map((n) => exactNum(n))), exactNum(lcd));
  state.applyAt(path, "addNumerators", fractionOfInts(sum, lcd), undefined, work);
  // The sum is shown before it is reduced: 1/6 + 1/3 gives 3/6 first, then 1/2.
  state.reduceAt(path, { n: sum, d: lcd });
  return true;
}

function percent(state: ArithmeticState, path: Path, { a }: MulNode): boolean {
  const [first, second, ...others] = a;
  // A percent is a product whose second factor is the number 1/100 itself; a division by 100 held
  // as a power doesn't match.
  if (others.length > 0 || second!.k !== "num" || second!.q.n !== 1n || second!.q.d !== 100n) return false;
  const value = readRational(first!);
  if (!value) return false;
  const { n, d } = value;
  state.hasPercent = true;
  const text = d === 1n ? String(n) : `${n}/${d}`;
  // Left unreduced, so 25% reads 25/100 in the next operation.
  state.applyAt(path, "percentToFraction", fractionOfInts(n, d * 100n), { value: text });
  return true;
}

/**
 * One factor of a product, sorted by what it adds to the numerator and the denominator. A missing
 * side counts as 1 and isn't written; a factor without above is a whole divisor.
 */
interface Factor {
  readonly shown: Expr;
  readonly above?: bigint;
  readonly below?: bigint;
  readonly isInverted?: boolean;
}

const isFraction = ({ above, below }: Factor): boolean => above !== undefined && below !== undefined;

function readFactor(e: Expr): Factor | null {
  const value = readRational(e);
  if (value) return { shown: e, above: value.n, ...(value.d !== 1n && { below: value.d }) };
  const divisor = reciprocalOf(e);
  // Division by zero has no value, so the whole product is refused.
  if (!divisor || divisor.n === 0n) return null;
  if (e.k === "pow" && isInteger(e.b)) return { shown: e, below: divisor.n };
  // Dividing by 2/3 becomes multiplying by 3/2. A minus sign moves to the numerator, which keeps
  // the denominator positive.
  const inverse = fractionWith(divisor.d, divisor.n);
  const below = inverse.d === 1n ? {} : { below: inverse.d };
  return { shown: fractionExpr(inverse), above: inverse.n, ...below, isInverted: true };
}

function writtenOut(numbers: readonly bigint[]): Expr {
  // With nothing above the line, as in a product of divisors, the numerator is 1.
  const [first = oneExpr, ...others] = numbers.map((n) => exactNum(n));
  return others.length === 0 ? first : timesOf(first, ...others.map(parenIfNegative));
}

const productOfAll = (numbers: readonly bigint[]): bigint => numbers.reduce((all, n) => all * n, 1n);

function multiplyFactors(state: ArithmeticState, path: Path, node: MulNode): boolean {
  const [first, second, ...others] = node.a;
  // Joining a minus sign to a whole number is a rewriting, not a step.
  if (first === minusOneExpr && second && second.k === "num" && isInteger(second) && others.length === 0) {
    state.rewriteAt(path, exactNum(-second.q.n));
    return true;
  }
  // Has to come before the general case, which would read 1/100 as an ordinary fraction.
  if (percent(state, path, node)) return true;
  const factors = allFound(node.a.map(readFactor));
  if (!factors) return false;
  const above = factors.flatMap((factor) => factor.above ?? []);
  const below = factors.flatMap((factor) => factor.below ?? []);
  const hasDenominator = below.length > 0;
  if (hasDenominator) state.hasFraction = true;
  if (factors.some(({ isInverted }) => isInverted)) {
    state.hasFraction = true;
    state.applyAt(path, "invertAndMultiply", joinFractions(productOf(factors.map(({ shown }) => shown))));
  }
  const wholeDivisors = factors.filter((factor) => factor.above === undefined);
  const [divisor] = wholeDivisors;
  // 3/4 divided by 2 is first shown as 3/4 · 1/2. Without a real fraction among the factors, as in
  // 6 divided by 3, this step is left out.
  if (wholeDivisors.length === 1 && divisor!.below! > 1n && factors.some(isFraction)) {
    const shown = factors.map((factor) =>
      factor === divisor ? fractionOfInts(1n, divisor.below!) : factor.shown,
    );
    state.applyAt(path, "divideByWhole", productOf(shown), { value: String(divisor!.below) });
  }
  const result = fractionWith(productOfAll(above), productOfAll(below));
  // One number over one negative number is only a matter of signs: −6/−3 becomes 6/3, and 6/−3
  // becomes −6/3. Reducing follows as its own step.
  if (above.length === 1 && below.length === 1 && below[0]! < 0n) {
    state.applyAt(path, above[0]! < 0n ? "cancelMinusSigns" : "moveMinusSign", fractionExpr(result));
    state.reduceAt(path, result);
    return true;
  }
  const work = hasDenominator ? fractionOf(writtenOut(above), writtenOut(below)) : writtenOut(above);
  const ruleKey = hasDenominator ? "multiplyFractions" : "multiply";
  state.applyAt(path, ruleKey, fractionExpr(result), undefined, work);
  // 2/3 · 3/4 is written as 6/12 before the common factor 6 goes.
  state.reduceAt(path, result);
  return true;
}

function evaluatePower(state: ArithmeticState, path: Path, node: PowNode): boolean {
  const exponent = isInteger(node.e) ? smallInt(node.e) : null;
  const value = readRational(node.b);
  if (!value || exponent === null || Math.abs(exponent) > HIGHEST_EXPONENT) return false;
  state.hasPower = true;
  if (value.d !== 1n) state.hasFraction = true;
  if (exponent === 0) {
    // 0^0 has no value.
    if (value.n === 0n) return false;
    state.applyAt(path, "zeroExponent", oneExpr);
    return true;
  }
  const size = Math.abs(exponent);
  let base = node.b;
  let { n, d } = value;
  if (exponent < 0) {
    if (n === 0n) return false;
    // (2/3)^−2 goes on as (3/2)^2. Zero was refused just before, as it has no inverse.
    ({ n, d } = fractionWith(d, n));
    base = fractionOfInts(n, d);
    const vars = { value: String(size) };
    // With exponent −1 the inverse is already the result, so no power step follows.
    if (size === 1) {
      state.hasFraction = true;
      state.applyAt(path, "negativeExponent", base, vars);
      state.reduceAt(path, { n, d });
      return true;
    }
    state.applyAt(path, "negativeExponent", powOf(base, exactNum(size)), vars);
  }
  // Fractions and negative numbers need brackets when they are repeated as factors.
  const factor = isInteger(base) && !isNegativeNumber(base) ? base : groupOf(base);
  const work = size <= MOST_EQUAL_FACTORS ? timesOf(...Array<Expr>(size).fill(factor)) : undefined;
  state.applyAt(path, "evaluatePower", fractionOfInts(bigPow(n, size), bigPow(d, size)), undefined, work);
  return true;
}

/** Works out the operation at a place; false when it isn't one of numbers. */
export function arithmeticStep(state: ArithmeticState, path: Path): boolean {
  const node = nodeAt(state.state, path);
  switch (node.k) {
    case "add":
      return addTerms(state, path, node);
    case "mul":
      return multiplyFactors(state, path, node);
    case "pow":
      return evaluatePower(state, path, node);
    default:
      return false;
  }
}
