import { linearParts } from "../../calculus/linearParts.ts";
import { expandExpr } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { bigFactorial } from "../../numbers/integers.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import {
  type Expr,
  eExpr,
  exactNum,
  minusOneExpr,
  oneExpr,
  piExpr,
  smallInt,
  twoExpr,
} from "../../tree/expr.ts";
import { freeOf } from "../../tree/traversal.ts";
import { factorsIn, geometricSplit } from "./geometricSums.ts";

/** Leading terms are taken off one by one. */
const MOST_LEADING_TERMS = 500;

/** The c of 1/(k + c)!, or null. */
function factorialShift(factor: Expr, k: string): number | null {
  if (factor.k !== "pow" || factor.e !== minusOneExpr || factor.b.k !== "fn" || factor.b.f !== "factorial")
    return null;
  const parts = linearParts(factor.b.a[0]!, k);
  return parts?.[0] === oneExpr && parts[1].k === "num" ? smallInt(parts[1]) : null;
}

/** Σ d·F^k/(k + c)! from lo to ∞, which is a power of e without its first terms. */
export function exponentialSeries(f: Expr, k: string, lo: number): Expr | null {
  const factors = factorsIn(f);
  const place = factors.findIndex((factor) => factorialShift(factor, k) !== null);
  if (place < 0) return null;
  const shift = factorialShift(factors[place]!, k)!;
  const skipped = lo + shift;
  if (skipped < 0 || skipped > MOST_LEADING_TERMS) return null;
  const rest = simplifyProduct(factors.filter((_, i) => i !== place));
  const geometric = freeOf(rest, k) ? { A: rest, r: oneExpr } : geometricSplit(rest, k);
  if (geometric === null) return null;
  const { A, r } = geometric;
  const first = Array.from({ length: skipped }, (_, j) =>
    mul(exactNum(1, bigFactorial(j)), j === 0 ? oneExpr : power(r, exactNum(j))),
  );
  return mul(A, power(r, exactNum(-shift)), subtract(power(eExpr, r), simplifySum(first)));
}

/** The sign that (−1)^(a·k + b) has at k = 0 when it changes with every k, else null. */
function alternation(factor: Expr, k: string): 1 | -1 | null {
  if (factor.k !== "pow" || factor.b !== minusOneExpr) return null;
  const parts = linearParts(factor.e, k)?.map((part) => (part.k === "num" ? smallInt(part) : null));
  const [slope, offset] = parts ?? [];
  if (typeof slope !== "number" || typeof offset !== "number" || slope % 2 === 0) return null;
  return offset % 2 === 0 ? 1 : -1;
}

const alternating = (j: number): number => (j % 2 === 0 ? 1 : -1);

/** Σ ±C/(m·k + e) from lo to ∞: the series of ln(2) and π/4 without their first terms. */
export function alternatingSeries(f: Expr, k: string, lo: number): Expr | null {
  const factors = factorsIn(f);
  const place = factors.findIndex((factor) => alternation(factor, k) !== null);
  if (place < 0) return null;
  const [C, below] = numDen(simplifyProduct(factors.filter((_, i) => i !== place)));
  const parts = linearParts(expandExpr(below), k);
  let [m, e] = parts?.map((part) => (part.k === "num" ? smallInt(part) : null)) ?? [];
  if (!freeOf(C, k) || typeof m !== "number" || typeof e !== "number") return null;
  let numerator = alternation(factors[place]!, k) === 1 ? C : negate(C);
  if (m < 0) [m, e, numerator] = [-m, -e, negate(numerator)];
  const isLogarithm = e % m === 0;
  if (!isLogarithm && !(m === 2 && e % 2 !== 0)) return null;
  const shift = isLogarithm ? e / m : (e - 1) / 2;
  const start = lo + shift;
  if (start < (isLogarithm ? 1 : 0) || start > MOST_LEADING_TERMS) return null;
  const first = isLogarithm
    ? Array.from({ length: start - 1 }, (_, j) => exactNum(alternating(j + 1), j + 1))
    : Array.from({ length: start }, (_, j) => exactNum(alternating(j), 2 * j + 1));
  const whole = isLogarithm ? negate(callFunction("ln", twoExpr)) : divide(piExpr, exactNum(4));
  return mul(
    numerator,
    exactNum(alternating(shift), isLogarithm ? m : 1),
    add(whole, negate(simplifySum(first))),
  );
}
