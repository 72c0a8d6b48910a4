import { expandExpr, termsOf } from "../../factor/expand.ts";
import { ratIsZero } from "../../numbers/rational.ts";
import { toQPoly } from "../../polynomials/coefficients.ts";
import { polyDegree, type QPoly } from "../../polynomials/rationalPoly.ts";
import { power } from "../../simplify/power.ts";
import { mul } from "../../simplify/product.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, exactNum, numOf, sumOf, sym, zeroExpr } from "../../tree/expr.ts";
import { freeOf } from "../../tree/traversal.ts";
import { fractionOf, timesOf } from "../display/markers.ts";
import { tryExactValue } from "../engine.ts";
import { equivalent } from "../equivalence.ts";
import type { LimitDerivation } from "./limitDerivation.ts";
import { typedFraction } from "./typedFraction.ts";

function polynomialOf(e: Expr, x: string): QPoly | null {
  const value = tryExactValue(e);
  return value && toQPoly(expandExpr(value), x);
}

interface Quotient {
  readonly N: QPoly;
  readonly D: QPoly;
}

/** A quotient of polynomials that doesn't grow beyond all bounds. */
function boundedQuotient(f: Expr, x: string): Quotient | null {
  const fraction = typedFraction(f);
  const N = fraction && polynomialOf(fraction.top, x);
  const D = fraction && polynomialOf(fraction.bottom, x);
  return N && D && polyDegree(D) >= 1 && polyDegree(N) <= polyDegree(D) ? { N, D } : null;
}

/** The terms of p over x^highest. */
function dividedTerms(p: QPoly, x: string, highest: number): Expr {
  const terms = p.flatMap((c, k) =>
    ratIsZero(c) ? [] : [mul(numOf(c), power(sym(x), exactNum(k - highest)))],
  );
  return sumOf(terms.reverse());
}

/** What grows slower than the highest power of the denominator vanishes beside it. */
function limitOfQuotient(state: LimitDerivation, { N, D }: Quotient): Expr {
  const { x } = state;
  const highest = polyDegree(D);
  const [top, bottom] = [N, D].map((p) => dividedTerms(p, x, highest)) as [Expr, Expr];
  // A single term keeps its own fraction above the other one.
  const shownTop = top.k === "add" || freeOf(bottom, x) ? top : timesOf(top);
  state.rewrite("divideByHighestPower", fractionOf(shownTop, bottom), {
    vars: { power: toDisplayText(power(sym(x), exactNum(highest))) },
  });
  const [above, below] = [N, D].map((p) => (p[highest] ? numOf(p[highest]) : zeroExpr)) as [Expr, Expr];
  return fractionOf(above, below);
}

/** The constants among the terms, when all others are fractions that vanish; null when one isn't. */
function remainingTerms(f: Expr, x: string): Expr | null {
  const terms = termsOf(f);
  const vanishes = (term: Expr): boolean => {
    const quotient = boundedQuotient(term, x);
    return quotient !== null && polyDegree(quotient.N) < polyDegree(quotient.D);
  };
  const isSettled = terms.every((term) => freeOf(term, x) || vanishes(term));
  return isSettled ? sumOf(terms.filter((term) => freeOf(term, x))) : null;
}

/** The limit far out on either side, where only the highest powers count. */
export function limitAtInfinity(state: LimitDerivation, f: Expr): boolean {
  const { x, answer } = state;
  const quotient = boundedQuotient(f, x);
  const left = quotient ? limitOfQuotient(state, quotient) : remainingTerms(f, x);
  if (!left || !equivalent(left, answer)) return false;
  state.step("termsToZero", left, { vars: { x } });
  if (toDisplayText(left) !== toDisplayText(answer)) state.step("simplify", answer);
  return true;
}
