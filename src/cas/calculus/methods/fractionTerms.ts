/*
 * Splits a rational function of x into a polynomial and terms num/f^j, even when the coefficients
 * hold letters. Purely rational input goes to partialFractionsPoly, whose answer is final, null
 * included. Otherwise a constant denominator is divided out, or three readings of the denominator
 * are tried in turn: the linear factors it already shows, those factorExpr finds once it is
 * expanded, and linear factors in x². Each reading ends in overPoles, which divides out the
 * quotient and gets the numerators from derivatives at the poles.
 */
import { expandExpr } from "../../factor/expand.ts";
import { factorExpr } from "../../factor/factorExpr.ts";
import { numDen } from "../../factor/numDen.ts";
import { partialFractionsPoly } from "../../factor/partialFractions.ts";
import { coeffList, toQPoly } from "../../polynomials/coefficients.ts";
import type { QPoly } from "../../polynomials/rationalPoly.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, isZero, numOf, oneExpr, sym, zeroExpr } from "../../tree/expr.ts";
import { baseExp } from "../../tree/order.ts";
import { freeOf, substitute } from "../../tree/traversal.ts";
import { differentiate } from "../differentiate.ts";
import { factorsIn } from "../factorsIn.ts";
import { linearParts, wholeNumber } from "../linearParts.ts";

/** A polynomial by its coefficients, lowest power first; they may hold letters. */
export type Coefficients = readonly Expr[];

/** num/f^j. */
export interface FractionTerm {
  readonly num: Coefficients;
  /**
   * Two entries for a linear factor; a quadratic from overSquares has three, with 0 in the middle.
   */
  readonly f: Coefficients;
  readonly j: number;
}

export interface FractionTerms {
  /**
   * divideLists leaves this empty when the numerator's list is shorter than the denominator's.
   */
  readonly quotient: Coefficients;
  readonly terms: readonly FractionTerm[];
}

/**
 * A pole of order m costs overPoles m − 1 differentiations, so this bound allows three at most.
 */
const HIGHEST_MULTIPLICITY = 4;

export function polynomialOf(list: Coefficients, x: string): Expr {
  return simplifySum(list.map((c, k) => (k === 0 ? c : mul(c, power(sym(x), exactNum(k))))));
}

/** Quotient and remainder of polynomials whose coefficients may hold letters. */
function divideLists(N: Coefficients, D: Coefficients): [quotient: Expr[], remainder: Expr[]] {
  // A copy, because the steps overwrite it. For x² by x + a it starts as [0, 0, 1], the values of
  // c are 1 and then −a, and the result is the quotient [−a, 1] with the remainder [a²].
  const rest = [...N];
  const quotient: Expr[] = [];
  // Runs from the highest power down, since each c needs the leading entry as the step before left
  // it. A numerator shorter than D skips the loop and comes back whole as the remainder.
  for (let shift = N.length - D.length; shift >= 0; shift--) {
    const c = divide(rest[shift + D.length - 1]!, D.at(-1)!);
    quotient[shift] = c;
    D.forEach((d, k) => {
      rest[shift + k] = expandExpr(subtract(rest[shift + k]!, mul(c, d)));
    });
  }
  return [quotient, rest.slice(0, D.length - 1)];
}

/** (slope·y + offset)^m in a denominator. */
interface Pole {
  readonly slope: Expr;
  readonly offset: Expr;
  readonly m: number;
}

/** The factors of a product that hold y, when all of them are powers of linear ones. */
function linearFactors(product: Expr, y: string): Pole[] | null {
  const poles: Pole[] = [];
  for (const factor of factorsIn(product)) {
    // Constant factors can be passed over: overPoles divides by the leading coefficient of D,
    // which contains them.
    if (freeOf(factor, y)) continue;
    const [base, exponent] = baseExp(factor);
    const parts = linearParts(base, y);
    // An exponent that is not a whole number becomes 0 and fails the range check below.
    const m = wholeNumber(exponent) ?? 0;
    if (parts === null || m < 1 || m > HIGHEST_MULTIPLICITY) return null;
    poles.push({ slope: parts[0], offset: parts[1], m });
  }
  return poles;
}

/** N/D with linear factors below: what is left beside a pole gives the numerators over it. */
function overPoles(N: Coefficients, D: Coefficients, poles: readonly Pole[], y: string): FractionTerms {
  const [quotient, remainder] = divideLists(N, D);
  const root = (pole: Pole): Expr => divide(negate(pole.offset), pole.slope);
  const terms = poles.flatMap((pole) => {
    const others = poles.filter((other) => other !== pole);
    // N/D without this pole's own factor. The other factors are written as (y − root)^m with
    // leading coefficient 1, so the leading coefficient of D has to stand beside them.
    let beside = divide(
      polynomialOf(remainder, y),
      mul(D.at(-1)!, ...others.map((other) => power(subtract(sym(y), root(other)), exactNum(other.m)))),
    );
    let factorial = 1;
    // The k-th derivative at the root, over k!, is the numerator over (y − root)^(m − k). For y/(y
    // − a)² this gives a over the square, then 1 over y − a.
    return Array.from({ length: pole.m }, (_, k) => {
      if (k > 0) beside = differentiate(beside, y);
      factorial *= Math.max(1, k);
      const value = autoSimplify(substitute(beside, new Map([[y, root(pole)]])));
      const j = pole.m - k;
      // (slope·y + offset)^j is slope^j times (y − root)^j, so the numerator takes the same
      // factor.
      const num = [mul(exactNum(1, factorial), value, power(pole.slope, exactNum(j)))];
      return { num, f: [pole.offset, pole.slope], j };
    });
  });
  return { quotient, terms: terms.filter(({ num }) => !num.every(isZero)) };
}

function overLinearFactors(N: Coefficients, D: Coefficients, y: string): FractionTerms | null {
  const poles = linearFactors(factorExpr(polynomialOf(D, y)), y);
  return poles && overPoles(N, D, poles, y);
}

/** The even or the odd coefficients, when all others are 0. */
function everySecond(list: Coefficients, start: 0 | 1): Expr[] | null {
  // With start 0, [4, 0, 5, 0, 1] gives [4, 5, 1]; with start 1 it gives null.
  return list.every((c, k) => k % 2 === start || isZero(c)) ? list.filter((_, k) => k % 2 === start) : null;
}

/** The same for (x² + a²)·(x² + b²): linear factors of x², with a factor x above where N needs one. */
function overSquares(N: Coefficients, D: Coefficients, x: string): FractionTerms | null {
  const timesX = (list: Coefficients): Coefficients => [zeroExpr, ...list];
  // An odd denominator turns even when both sides are multiplied by x: 1/(x·(x² + b)) becomes
  // x/(x⁴ + b·x²).
  const [above, below] = everySecond(D, 1) ? [timesX(N), timesX(D)] : [N, D];
  const bottom = everySecond(below, 0);
  const even = everySecond(above, 0);
  const top = even ?? everySecond(above, 1);
  // Here x stands for x². The example is now 1/(x·(x + b)), which splits into 1/b over x and −1/b
  // over x + b.
  const found = bottom && top && overLinearFactors(top, bottom, x);
  if (!found) return null;
  const spread = (list: Coefficients): Expr[] => list.flatMap((c) => [c, zeroExpr]).slice(0, -1);
  // An odd numerator lost one factor x when top was formed, and gets it back here.
  const withX = (list: Coefficients): Coefficients => (even || list.length === 0 ? list : timesX(list));
  return {
    quotient: withX(spread(found.quotient)),
    terms: found.terms.map(({ num, f, j }) => {
      // In the example, −1/b over x + b becomes −x/b over x² + b, while 1/b over x takes the
      // branch below and ends as 1/b over x with j = 1.
      if (!isZero(f[0]!)) return { num: withX(num), f: spread(f), j };
      // 1/x² and x/x² are powers of x alone.
      return {
        num: [divide(num[0]!, power(f[1]!, exactNum(j)))],
        f: [zeroExpr, oneExpr],
        j: even ? 2 * j : 2 * j - 1,
      };
    }),
  };
}

/** A rational function of x as a polynomial and partial fractions, or null. */
export function fractionTerms(e: Expr, x: string): FractionTerms | null {
  const [numerator, denominator] = numDen(e);
  const [above, below] = [expandExpr(numerator), expandExpr(denominator)];
  const [N, D] = [toQPoly(above, x), toQPoly(below, x)];
  if (N && D && D.length > 1) {
    const fractions = partialFractionsPoly(N, D);
    const asList = (p: QPoly): Expr[] => p.map((c) => numOf(c));
    return (
      fractions && {
        quotient: asList(fractions.quotient),
        terms: fractions.terms.map(({ num, f, j }) => ({ num: asList(num), f: asList(f), j })),
      }
    );
  }
  const [top, bottom] = [coeffList(above, x), coeffList(below, x)];
  if (!top || !bottom) return null;
  if (bottom.length === 1) return { quotient: top.map((c) => divide(c, bottom[0]!)), terms: [] };
  // The denominator is read before expansion first, because factors that are already visible need
  // no factoring.
  const poles = linearFactors(denominator, x);
  return poles
    ? overPoles(top, bottom, poles, x)
    : (overLinearFactors(top, bottom, x) ?? overSquares(top, bottom, x));
}
