/*
 * Gives the product of a quotient of polynomials over an index as factorials and linear factors in
 * the upper bound. Numerator and denominator are split into linear factors k + h, and each of
 * these contributes (hi + h)!/(lo + h − 1)!. The parts at the start are plain numbers and are
 * worked out at once. Those at the upper bound are paired between numerator and denominator, so
 * that only unpaired ones remain as factorials.
 */
import { expandExpr } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { rationalRoots } from "../../factor/rationalRoots.ts";
import { bigFactorial } from "../../numbers/integers.ts";
import {
  type Rational,
  rat,
  ratDiv,
  ratIsInt,
  ratIsZero,
  ratMul,
  ratNeg,
  ratOne,
  ratToNumber,
} from "../../numbers/rational.ts";
import { toQPoly } from "../../polynomials/coefficients.ts";
import {
  polyDegree,
  polyDivMod,
  polyEval,
  polyIsZero,
  polyLead,
  type QPoly,
} from "../../polynomials/rationalPoly.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { simplifyProduct } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, minusOneExpr, numOf } from "../../tree/expr.ts";

/**
 * Bounds the argument of the factorials worked out at the start.
 */
const LONGEST_START = 400;
/**
 * Bounds the number of linear factors that one pair may write out.
 */
const WIDEST_PAIR = 60;

interface LinearFactors {
  readonly lead: Rational;
  /** Every root as often as it occurs, in descending order. */
  readonly roots: readonly Rational[];
}

/** The polynomial as a product of linear factors over the rationals, or null when it isn't one. */
export function rationalRootFactors(p: QPoly): LinearFactors | null {
  const roots: Rational[] = [];
  let rest = p;
  for (const root of rationalRoots(p).reverse())
    while (polyDegree(rest) > 0 && ratIsZero(polyEval(rest, root))) {
      // The root has just been confirmed, so the division leaves no remainder; repeating it
      // collects multiple roots.
      rest = polyDivMod(rest, [ratNeg(root), ratOne])[0];
      roots.push(root);
    }
  // A remaining degree above 0 means a factor without rational roots.
  return polyDegree(rest) === 0 ? { lead: polyLead(p), roots } : null;
}

/** The shifts h of the factors k + h when all of them are positive whole numbers from lo on, else null. */
function shiftsOf({ roots }: LinearFactors, lo: number): number[] | null {
  // NaN fails the comparisons below, so a single fractional root rejects the whole list.
  const shifts = roots.map((root) => (ratIsInt(root) ? -ratToNumber(root) : Number.NaN));
  return shifts.every((shift) => lo + shift >= 1 && lo + shift - 1 <= LONGEST_START) ? shifts : null;
}

/** (hi + above)!/(hi + below)!. */
function factorialQuotient(hi: Expr, above: number, below: number): Expr[] {
  const [from, to] = above >= below ? [below, above] : [above, below];
  // For above = 3 and below = 1 these are hi + 2 and hi + 3.
  const factors = Array.from({ length: to - from }, (_, i) => add(hi, exactNum(from + i + 1)));
  return above >= below ? factors : factors.map((factor) => power(factor, minusOneExpr));
}

/** ∏ of a quotient of polynomials with whole roots, written with as few factorials as possible. */
export function rationalProduct(f: Expr, k: string, lo: number, hi: Expr): Expr | null {
  const [N, D] = numDen(f).map((part) => toQPoly(expandExpr(part), k)) as [QPoly | null, QPoly | null];
  if (!N || !D || polyIsZero(N)) return null;
  const [above, below] = [rationalRootFactors(N), rationalRootFactors(D)];
  const [up, down] = [above && shiftsOf(above, lo), below && shiftsOf(below, lo)];
  if (!above || !below || !up || !down) return null;

  const atStart = (shifts: readonly number[]): Rational =>
    shifts.reduce((product, shift) => ratMul(product, rat(bigFactorial(lo + shift - 1))), ratOne);
  const factors: Expr[] = [
    numOf(ratDiv(atStart(down), atStart(up))),
    power(numOf(ratDiv(above.lead, below.lead)), subtract(hi, exactNum(lo - 1))),
  ];
  // Both lists of shifts ascend, so pairing by place keeps small shifts with small ones. For (k +
  // 1)/k from 1 to n, the shifts 1 and 0 leave the single factor n + 1.
  const pairs = Math.min(up.length, down.length);
  for (let i = 0; i < pairs; i++) {
    if (Math.abs(up[i]! - down[i]!) > WIDEST_PAIR) return null;
    factors.push(...factorialQuotient(hi, up[i]!, down[i]!));
  }
  const factorial = (shift: number): Expr => callFunction("factorial", add(hi, exactNum(shift)));
  factors.push(...up.slice(pairs).map(factorial));
  factors.push(...down.slice(pairs).map((shift) => power(factorial(shift), minusOneExpr)));
  return simplifyProduct(factors);
}
