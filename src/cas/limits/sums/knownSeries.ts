/*
 * Recognizes terms of well-known power series and gives their sums in closed form. Each of the
 * exported functions matches the factors of a term, moves the index so that the term lines up with
 * the standard series, takes the value of that whole series and subtracts the leading terms that
 * the given start leaves out. They return null for a term of another shape, for a start before the
 * standard series begins, and for more than MOST_LEADING_TERMS terms to subtract.
 */
import { inverseAngleFactor } from "../../calculus/angleFactor.ts";
import { factorsIn } from "../../calculus/factorsIn.ts";
import { linearParts } from "../../calculus/linearParts.ts";
import { eitherRoot } from "../../calculus/methods/fractionIntegral.ts";
import { usualSign } from "../../calculus/usualSign.ts";
import { expandExpr } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { bigFactorial } from "../../numbers/integers.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { simplifySum, subtract } from "../../simplify/sum.ts";
import {
  type Expr,
  eExpr,
  exactNum,
  minusOneExpr,
  oneExpr,
  piExpr,
  smallInt,
  sym,
  twoExpr,
} from "../../tree/expr.ts";
import { baseExp } from "../../tree/order.ts";
import { freeOf } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";
import { fallingPowers } from "./fallingPowers.ts";
import { geometricSplit, polynomialTimesGeometric } from "./geometricSums.ts";

/** Leading terms are taken off one by one. */
const MOST_LEADING_TERMS = 500;

interface FactorialBelow {
  /** 1/(m·k + c)! */
  readonly m: number;
  /**
   * May be negative, as in 1/(k − 1)!.
   */
  readonly c: number;
  /** What stands beside it: a polynomial in k times A·r^k. */
  readonly P: readonly Expr[];
  /**
   * 1 when no power of the index stands in the term.
   */
  readonly r: Expr;
}

/** The m and c of 1/(m·k + c)!, or null. */
function factorialBelow(factor: Expr, k: string): [m: number, c: number] | null {
  // Only the exact power −1 matches, so a squared factorial below isn't taken.
  if (factor.k !== "pow" || factor.e !== minusOneExpr || factor.b.k !== "fn" || factor.b.f !== "factorial")
    return null;
  const [m, c] = linearParts(factor.b.a[0]!, k)?.map((part) => smallInt(part)) ?? [];
  return typeof m === "number" && typeof c === "number" && m > 0 ? [m, c] : null;
}

function splitFactorial(f: Expr, k: string): FactorialBelow | null {
  const factors = factorsIn(f);
  const place = factors.findIndex((factor) => factorialBelow(factor, k) !== null);
  if (place < 0) return null;
  // All other factors together must form a polynomial times a geometric term, otherwise the split
  // fails.
  const beside = polynomialTimesGeometric(simplifyProduct(factors.filter((_, i) => i !== place)), k);
  const [m, c] = factorialBelow(factors[place]!, k)!;
  return beside && { m, c, ...beside };
}

/** The coefficients of P(i − c). */
function shifted(P: readonly Expr[], c: number): readonly Expr[] {
  if (c === 0) return P;
  // The substitution i = k + c turns P(k) into P(i − c); c = 1 turns k² into i² − 2·i + 1.
  const i = sym("i#");
  const terms = P.map((coefficient, e) => mul(coefficient, power(subtract(i, exactNum(c)), exactNum(e))));
  return coeffList(expandExpr(simplifySum(terms)), "i#")!;
}

/** Σ P(k)·r^k/(k + c)! from lo to ∞: e^r with the powers of r that P brings, without the first terms. */
export function exponentialSeries(f: Expr, k: string, lo: number): Expr | null {
  const found = splitFactorial(f, k);
  if (found?.m !== 1) return null;
  const { c, P, r } = found;
  // With i = k + c the sum runs over r^(i − c)/i! from i = lo + c, so the terms for i = 0 up to lo
  // + c − 1 must come off the whole series. A negative value would ask for the factorial of a
  // negative number.
  const skipped = lo + c;
  if (skipped < 0 || skipped > MOST_LEADING_TERMS) return null;
  const Q = shifted(P, c);
  const first = Array.from({ length: skipped }, (_, i) => {
    const value = Q.map((coefficient, e) => (e === 0 ? coefficient : mul(coefficient, exactNum(i ** e))));
    return mul(simplifySum(value), exactNum(1, bigFactorial(i)), i === 0 ? oneExpr : power(r, exactNum(i)));
  });
  // i·(i − 1)·…·(i − j + 1)/i! cancels to 1/(i − j)!, so the coefficient at place j contributes
  // r^j·e^r. For k²/k! from 0, k² = k + k·(k − 1) gives r·e^r + r²·e^r, which is 2·e at r = 1.
  const whole = fallingPowers(Q).map((a, j) => (j === 0 ? a : mul(a, power(r, exactNum(j)))));
  return mul(power(r, exactNum(-c)), subtract(mul(simplifySum(whole), power(eExpr, r)), simplifySum(first)));
}

/** Σ A·r^k/(2k + c)! from lo to ∞: the series of cos and sin, of cosh and sinh, without their first terms. */
export function waveSeries(f: Expr, k: string, lo: number): Expr | null {
  const found = splitFactorial(f, k);
  if (found?.m !== 2 || found.P.length !== 1) return null;
  const { c, P, r } = found;
  // The first factorial is that of i = 2·lo + c, and i moves in steps of 2, so its parity is that
  // of c.
  const start = 2 * lo + c;
  const sideOfZero = usualSign(r);
  // The sign of r chooses between the circular and the hyperbolic functions, so an unknown sign
  // ends the attempt.
  if (start < 0 || start > MOST_LEADING_TERMS || sideOfZero === null) return null;
  const isWave = sideOfZero < 0;
  const root = eitherRoot(isWave ? negate(r) : r);
  const isEven = c % 2 === 0;
  const whole = isWave
    ? callFunction(isEven ? "cos" : "sin", mul(root, inverseAngleFactor()))
    : callFunction(isEven ? "cosh" : "sinh", root);
  // With r = −root², r^k is (−1)^((i − c)/2)·root^(i − c). The series of cos and sin count their
  // signs from i = 0 or 1, and this makes up for the difference: c = 2 and c = 3 both give −1.
  const sign = isWave && Math.floor(c / 2) % 2 !== 0 ? -1 : 1;
  // The i of the right parity below start: c = 1 and lo = 2 give start = 5, hence i = 1 and 3.
  const first = Array.from({ length: Math.ceil((start - (isEven ? 0 : 1)) / 2) }, (_, j) => {
    const i = 2 * j + (isEven ? 0 : 1);
    return mul(exactNum(1, bigFactorial(i)), power(r, exactNum((i - c) / 2)));
  });
  return mul(P[0]!, subtract(mul(exactNum(sign), power(root, exactNum(-c)), whole), simplifySum(first)));
}

/** Σ A·r^k/(k + c) from lo to ∞ for a number r between −1 and 1: the series of ln(1 − r) without its first terms. */
export function logarithmicSeries(f: Expr, k: string, lo: number): Expr | null {
  const factors = factorsIn(f);
  const place = factors.findIndex(
    (factor) => factor.k === "pow" && factor.e === minusOneExpr && !freeOf(factor.b, k),
  );
  if (place < 0) return null;
  const [slope, offset] = linearParts((factors[place] as Expr & { k: "pow" }).b, k) ?? [];
  const geometric = geometricSplit(simplifyProduct(factors.filter((_, i) => i !== place)), k);
  // slope·k + offset is slope·(k + c), and c must be whole for the index to move onto that of the
  // logarithm series.
  const c = slope && offset ? smallInt(divide(offset, slope)) : null;
  if (!slope || c === null || geometric === null) return null;
  const { A, r } = geometric;
  const start = lo + c;
  // The standard series begins at i = 1, as 1/i has no value at 0. A ratio without a numeric value
  // is NaN and fails the comparison too.
  if (!(Math.abs(evalReal(r)) < 1) || start < 1 || start > MOST_LEADING_TERMS) return null;
  const first = Array.from({ length: start - 1 }, (_, j) =>
    mul(exactNum(1, j + 1), power(r, exactNum(j + 1))),
  );
  const whole = negate(callFunction("ln", subtract(oneExpr, r)));
  // r^k is r^(i − c), hence the power of r in front. For (1/2)^k/(k + 1) from 0, c = 1 and nothing
  // is skipped, so the sum is 2·ln(2).
  return mul(divide(A, slope), power(r, exactNum(-c)), subtract(whole, simplifySum(first)));
}

/** The sign that (−1)^(a·k + b) has at k = 0 when it changes with every k, else null. */
function alternation(factor: Expr, k: string): 1 | -1 | null {
  if (factor.k !== "pow" || factor.b !== minusOneExpr) return null;
  const parts = linearParts(factor.e, k)?.map((part) => (part.k === "num" ? smallInt(part) : null));
  const [slope, offset] = parts ?? [];
  // An even slope leaves the sign the same for every k, so such a factor doesn't alternate.
  if (typeof slope !== "number" || typeof offset !== "number" || slope % 2 === 0) return null;
  return offset % 2 === 0 ? 1 : -1;
}

const alternating = (j: number): number => (j % 2 === 0 ? 1 : -1);

/** Σ (−1)^(i+1)/i^j for i from 1, and Σ (−1)^i/(2i + 1)^j for i from 0. */
const ALTERNATING: ReadonlyMap<string, Expr> = new Map([
  ["1,1", callFunction("ln", twoExpr)],
  ["1,2", mul(exactNum(1, 12), power(piExpr, exactNum(2)))],
  ["1,4", mul(exactNum(7, 720), power(piExpr, exactNum(4)))],
  ["2,1", mul(exactNum(1, 4), piExpr)],
  ["2,3", mul(exactNum(1, 32), power(piExpr, exactNum(3)))],
]);

/** Σ ±C/(m·k + e)^j from lo to ∞: the series of ln(2), π/4 and their relatives without their first terms. */
export function alternatingSeries(f: Expr, k: string, lo: number): Expr | null {
  const factors = factorsIn(f);
  const place = factors.findIndex((factor) => alternation(factor, k) !== null);
  if (place < 0) return null;
  const [C, below] = numDen(simplifyProduct(factors.filter((_, i) => i !== place)));
  // Exactly one factor below may contain the index; the others go into the scale.
  const moving = factorsIn(below).filter((factor) => !freeOf(factor, k));
  const [line, exponent] = baseExp(moving[0] ?? below);
  const j = smallInt(exponent);
  let [m, e] = linearParts(expandExpr(line), k)?.map((part) => smallInt(part)) ?? [];
  if (!freeOf(C, k) || moving.length !== 1 || typeof m !== "number" || typeof e !== "number" || !j)
    return null;
  const scale = divide(C, simplifyProduct(factorsIn(below).filter((factor) => factor !== moving[0])));
  let numerator = alternation(factors[place]!, k) === 1 ? scale : negate(scale);
  // Makes the slope positive: taking −1 out of the line changes the sign of the term only when j
  // is odd.
  if (m < 0) [m, e, numerator] = [-m, -e, j % 2 === 0 ? numerator : negate(numerator)];
  const isWhole = e % m === 0;
  // The line must be a multiple of k + shift, or of the form 2·(k + shift) + 1; these are the two
  // kinds of series in ALTERNATING.
  if (!isWhole && !(m === 2 && e % 2 !== 0)) return null;
  const whole = ALTERNATING.get(`${isWhole ? 1 : 2},${j}`);
  const shift = isWhole ? e / m : (e - 1) / 2;
  const start = lo + shift;
  if (whole === undefined || start < (isWhole ? 1 : 0) || start > MOST_LEADING_TERMS) return null;
  const first = isWhole
    ? Array.from({ length: start - 1 }, (_, i) => exactNum(alternating(i), BigInt(i + 1) ** BigInt(j)))
    : Array.from({ length: start }, (_, i) => exactNum(alternating(i), BigInt(2 * i + 1) ** BigInt(j)));
  // Moving the index by shift changes the sign when shift is odd, and the series from i = 1 starts
  // with a plus at an odd i, hence the extra 1. For (−1)^k/(k + 2) from 0, shift = 2 gives −(ln(2)
  // − 1) = 1 − ln(2).
  return mul(
    numerator,
    exactNum(alternating(shift + (isWhole ? 1 : 0)), isWhole ? BigInt(m) ** BigInt(j) : 1),
    subtract(whole, simplifySum(first)),
  );
}
