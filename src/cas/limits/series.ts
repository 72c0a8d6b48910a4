/*
 * Calculates with truncated series in a small quantity ω whose powers may be negative, fractional
 * or symbolic. Sums and products pass through collect, which sorts, merges and cuts the terms and
 * lowers the order to match the cut. compose builds on both to insert a series into a power
 * series, and binomialSeries is one use of it. splitFirst and splitAtZero take a series apart
 * again. When a question depends on the unknown rest, NeedsMoreTerms is thrown, and when powers
 * can't be compared, Undecided.
 */
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { ratAdd, ratCmp, ratMul } from "../numbers/rational.ts";
import { power } from "../simplify/power.ts";
import { mul } from "../simplify/product.ts";
import { add, simplifySum, subtract } from "../simplify/sum.ts";
import {
  type Expr,
  exactNum,
  isExactOne,
  isZero,
  minusOneExpr,
  numOf,
  oneExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { definiteSign } from "./definiteSign.ts";
import { NeedsMoreTerms, Undecided } from "./undecided.ts";

/** coefficient·ω^power for a quantity ω that tends to 0 from above. The power is a real constant. */
export interface Term {
  readonly coefficient: Expr;
  readonly power: Expr;
}

/** Terms by ascending powers of ω. */
export interface Series {
  readonly terms: readonly Term[];
  /** From this power on nothing is known; null when the terms are all there is. */
  readonly order: Expr | null;
}

export function constantSeries(c: Expr): Series {
  return isZero(c)
    ? { terms: [], order: null }
    : { terms: [{ coefficient: c, power: zeroExpr }], order: null };
}

const ONE = constantSeries(oneExpr);

/**
 * Rational powers are compared exactly; others need a difference of definite sign. Without one the
 * terms can't be put in order, so there is no fallback.
 */
function comparePowers(a: Expr, b: Expr): number {
  if (a.k === "num" && b.k === "num") return ratCmp(a.q, b.q);
  if (sameExpr(a, b)) return 0;
  const sign = definiteSign(subtract(a, b));
  if (sign === null) throw new Undecided();
  return sign;
}

export const signOfPower = (power: Expr): number => comparePowers(power, zeroExpr);

const addPowers = (a: Expr, b: Expr): Expr =>
  a.k === "num" && b.k === "num" ? numOf(ratAdd(a.q, b.q)) : add(a, b);

const multiply = (a: Expr, b: Expr): Expr =>
  a.k === "num" && b.k === "num" ? numOf(ratMul(a.q, b.q)) : isExactOne(a) ? b : mul(a, b);

function lowerOrder(a: Expr | null, b: Expr | null): Expr | null {
  // A null order belongs to an exact series, so it sets no bound and the other order wins.
  if (a === null || b === null) return a ?? b;
  return comparePowers(a, b) <= 0 ? a : b;
}

/** Merges equal powers and keeps the given number of terms. */
function collect(terms: readonly Term[], order: Expr | null, length: number): Series {
  // Terms at or beyond the order go, because the unknown rest could change their coefficients.
  const known = order === null ? [...terms] : terms.filter(({ power }) => comparePowers(power, order) < 0);
  known.sort((a, b) => comparePowers(a.power, b.power));
  const merged: Term[] = [];
  for (let i = 0; i < known.length; ) {
    const { power } = known[i]!;
    const equal: Expr[] = [];
    while (i < known.length && comparePowers(known[i]!.power, power) === 0)
      equal.push(known[i++]!.coefficient);
    const coefficient = simplifySum(equal);
    // Cancelled terms don't count towards the length, so ω − ω + ω² still yields ω² when one term
    // is wanted.
    if (isZero(coefficient)) continue;
    // The first surplus term becomes the order: 1 + ω + ω² cut to two terms is 1 + ω, with nothing
    // known from ω² on.
    if (merged.length === length) return { terms: merged, order: power };
    merged.push({ coefficient, power });
  }
  return { terms: merged, order };
}

export function addSeries(parts: readonly Series[], length: number): Series {
  // A single part is returned as it is, even if it has more terms than length.
  if (parts.length === 1) return parts[0]!;
  const order = parts.reduce<Expr | null>((lowest, part) => lowerOrder(lowest, part.order), null);
  return collect(
    parts.flatMap((part) => part.terms),
    order,
    length,
  );
}

/** The lowest power that may occur, or null for a series that is exactly 0. */
const lowestPower = (s: Series): Expr | null => s.terms[0]?.power ?? s.order;

export function multiplySeries(a: Series, b: Series, length: number): Series {
  const [lowestA, lowestB] = [lowestPower(a), lowestPower(b)];
  // A factor that is exactly 0 makes the product exactly 0, even if the other is known only in
  // part.
  if (lowestA === null || lowestB === null) return constantSeries(zeroExpr);
  const terms = a.terms.flatMap((s) =>
    b.terms.map((t) => ({
      coefficient: multiply(s.coefficient, t.coefficient),
      power: addPowers(s.power, t.power),
    })),
  );
  // The unknown rest of one factor meets the lowest power of the other: a rest from ω² on times a
  // series starting at ω^−1 leaves the product unknown from ω^1 on.
  return collect(
    terms,
    lowerOrder(a.order && addPowers(a.order, lowestB), b.order && addPowers(b.order, lowestA)),
    length,
  );
}

export function timesTerm(s: Series, { coefficient, power }: Term): Series {
  return {
    terms: s.terms.map((t) => ({
      coefficient: multiply(coefficient, t.coefficient),
      power: addPowers(power, t.power),
    })),
    order: s.order && addPowers(s.order, power),
  };
}

/** Σ coefficient(k)·δ^k for a series δ without constant or infinite terms; null ends the sum. */
export function compose(coefficient: (k: number) => Expr | null, delta: Series, length: number): Series {
  const lowest = lowestPower(delta);
  const parts: Series[] = [];
  // Holds δ^k at the start of round k.
  let whole: Series = ONE;
  for (let k = 0; k < length; k++) {
    const c = coefficient(k);
    if (c === null) return addSeries(parts.length === 0 ? [constantSeries(zeroExpr)] : parts, length);
    if (!isZero(c)) parts.push(timesTerm(whole, { coefficient: c, power: zeroExpr }));
    // δ is exactly 0 here, so only the term for k = 0 remains and the result stays exact.
    if (lowest === null) return addSeries(parts.length === 0 ? [constantSeries(zeroExpr)] : parts, length);
    whole = multiplySeries(whole, delta, length);
  }
  // The first omitted power δ^length starts no lower than length times the lowest power of δ: with
  // δ from ω² on and length 3, nothing is known from ω^6 on.
  return addSeries([...parts, { terms: [], order: multiply(exactNum(length), lowest!) }], length);
}

/** The series from its first term on that doesn't vanish; nothing when it is exactly 0. */
export function withoutZeros(s: Series): Series | null {
  // collect drops only coefficients that simplify to 0; this stronger test also finds those that
  // vanish in disguise.
  const first = s.terms.findIndex(({ coefficient }) => !isIdenticallyZero(coefficient));
  if (first < 0) {
    // The known terms vanish but the rest may not, so the series can't be called 0.
    if (s.order !== null) throw new NeedsMoreTerms();
    return null;
  }
  return first === 0 ? s : { terms: s.terms.slice(first), order: s.order };
}

/** The series as first·(1 + delta). */
export function splitFirst(s: Series): { first: Term; delta: Series } {
  // The series must have a term, and its coefficient must not vanish since it is inverted;
  // withoutZeros provides for both. Then 2ω + 6ω² becomes 2ω·(1 + 3ω).
  const first = s.terms[0]!;
  const reciprocal = {
    coefficient: power(first.coefficient, minusOneExpr),
    power: multiply(minusOneExpr, first.power),
  };
  return { first, delta: timesTerm({ terms: s.terms.slice(1), order: s.order }, reciprocal) };
}

/** (1 + δ)^p. */
export function binomialSeries(p: Expr, delta: Series, length: number): Series {
  let next: Expr = oneExpr;
  return compose(
    (k) => {
      const current = next;
      // Each coefficient comes from the one before by the factor (p − k)/(k + 1), so compose must
      // ask for k = 0, 1, 2 … in turn. For p = 2 they are 1, 2, 1 and then 0, which ends the sum
      // exactly.
      next = mul(current, subtract(p, exactNum(k)), exactNum(1, k + 1));
      return isZero(current) ? null : current;
    },
    delta,
    length,
  );
}

/** The parts that tend to infinity, stay and vanish: powers below, at and above 0. */
export function splitAtZero(s: Series): { infinite: readonly Term[]; constant: Expr; vanishing: Series } {
  // With an order at or below 0 the constant itself would be unknown.
  if (s.order !== null && signOfPower(s.order) <= 0) throw new NeedsMoreTerms();
  const infinite: Term[] = [];
  const vanishing: Term[] = [];
  let constant: Expr = zeroExpr;
  for (const term of s.terms) {
    const sign = signOfPower(term.power);
    if (sign > 0) vanishing.push(term);
    else if (sign === 0) constant = term.coefficient;
    else if (!isIdenticallyZero(term.coefficient)) infinite.push(term);
  }
  return { infinite, constant, vanishing: { terms: vanishing, order: s.order } };
}
