/*
 * Factors a polynomial in one variable over the rationals, the reals or the complex numbers. The
 * rational factorization comes first. Outside the rational domain each factor of degree two or
 * more is then split further, quadratics by their formula and higher ones by their exact roots. A
 * split that fails leaves that factor whole. Each factor carries a numeric key, and sorting by
 * these keys at the end gives the order of printing. Roots are kept exact, and their floating
 * values serve only to order, pair and classify them.
 */
import {
  type Rational,
  rat,
  ratAbs,
  ratDiv,
  ratMul,
  ratNeg,
  ratPow,
  ratSign,
  ratSub,
  ratToNumber,
} from "../numbers/rational.ts";
import { fromQPoly } from "../polynomials/coefficients.ts";
import { polyDegree, polyLead, type QPoly } from "../polynomials/rationalPoly.ts";
import { splitImaginary } from "../simplify/complexParts.ts";
import { squareRoot } from "../simplify/power.ts";
import { divide, mul } from "../simplify/product.ts";
import { add, subtract } from "../simplify/sum.ts";
import { type Expr, exactNum, isNumberNode, numOf, sym, twoExpr } from "../tree/expr.ts";
import { withSettings } from "../tree/settings.ts";
import { containsKind, hasFloat } from "../tree/traversal.ts";
import type { Complex } from "../values/complex.ts";
import { evalComplex } from "../values/evaluate.ts";
import { expandExpr } from "./expand.ts";
import { factorQPoly } from "./factorQPoly.ts";
import { exactRoots } from "./rootFinder.ts";

/** `real` allows square roots in the factors, `complex` the imaginary unit as well. */
export type FactorDomain = "rational" | "real" | "complex";

export type SortKey = readonly number[];

export interface FactorEntry {
  readonly f: Expr;
  readonly m: number;
  readonly sortKey: SortKey;
}

/**
 * The polynomial equals c times the product of each f to the power m.
 */
export interface DomainFactorization {
  readonly c: Rational;
  readonly entries: readonly FactorEntry[];
}

/**
 * The keys and root values are floating numbers, so these comparisons need room for rounding.
 */
const SAME_KEY = 1e-12;
const REAL_NOISE = 1e-12;
const SAME_ROOT = 1e-9;

export function compareKeys(a: SortKey, b: SortKey): number {
  // A missing place counts as 0, so keys of different length can be compared. Differences within
  // the tolerance pass the decision on to the next place.
  for (let i = 0; i < Math.max(a.length, b.length); i++) {
    const difference = (a[i] ?? 0) - (b[i] ?? 0);
    if (Math.abs(difference) > SAME_KEY) return difference;
  }
  return 0;
}

const flag = (condition: boolean): number => (condition ? 1 : 0);

/** Linear factors come first, by the size of their root, the positive one of a pair before the negative one. */
function rootKey(re: number, im = 0): SortKey {
  // The leading 1 is the degree, which puts linear factors before all others. The imaginary part
  // comes last: for the roots i and -i the keys end in 1 and -1, so x+i is printed before x-i.
  return [1, Math.abs(re), flag(re < 0), im];
}

function polyFactorKey(p: QPoly): SortKey {
  if (polyDegree(p) === 1) return rootKey(ratToNumber(ratNeg(ratDiv(p[0]!, p[1]!))));
  // Compares by degree, then by the size of the coefficients from the constant term up, and by
  // their signs only if all sizes agree.
  return [polyDegree(p), ...p.map((c) => ratToNumber(ratAbs(c))), ...p.map((c) => flag(ratSign(c) < 0))];
}

type KeyedFactor = readonly [factor: Expr, key: SortKey];

const linearFactor = (x: string, root: Expr, value: Complex): KeyedFactor => [
  subtract(sym(x), root),
  rootKey(value.re, value.im),
];

interface Root {
  readonly root: Expr;
  readonly value: Complex;
}

/**
 * The tolerance grows with the real part, as the rounding error of a large root does, but never
 * falls below 1e-12.
 */
const isRealRoot = ({ value }: Root): boolean =>
  Math.abs(value.im) < REAL_NOISE * Math.max(1, Math.abs(value.re));

/** x² − 2u·x + u² + d² for the roots u ± d·i. */
function conjugatePair(x: string, root: Expr): KeyedFactor {
  // The roots √2/2 ± √2/2·i give the middle coefficient -√2 and the last one 1, hence x^2-√2·x+1.
  // The key puts its twin with +√2 first.
  const [u, d] = splitImaginary(expandExpr(root));
  const middle = expandExpr(mul(exactNum(-2), u));
  const last = expandExpr(add(mul(u, u), mul(d, d)));
  const slope = evalComplex(middle).re;
  return [add(mul(sym(x), sym(x)), mul(middle, sym(x)), last), [2, Math.abs(slope), flag(slope < 0)]];
}

function factorsOfRoots(found: readonly Expr[], x: string, domain: FactorDomain): KeyedFactor[] | null {
  const roots = found.map((root) => ({ root, value: evalComplex(root) }));
  const factors: KeyedFactor[] = [];
  const open = [...roots];
  while (open.length > 0) {
    const next = open.shift()!;
    if (isRealRoot(next)) {
      // Drops the imaginary part, which is mere rounding noise here, from both the written root
      // and its value.
      factors.push(linearFactor(x, splitImaginary(next.root)[0], { re: next.value.re, im: 0 }));
      continue;
    }
    if (domain === "complex") {
      factors.push(linearFactor(x, next.root, next.value));
      continue;
    }
    // The conjugate has the same real part and the opposite imaginary part. It must leave the open
    // list, as the quadratic already covers both roots.
    const partner = open.findIndex(
      ({ value }) =>
        Math.abs(value.re - next.value.re) < SAME_ROOT && Math.abs(value.im + next.value.im) < SAME_ROOT,
    );
    // A root without its conjugate can't give a real factor, so the whole split is given up rather
    // than part of it.
    if (partner < 0) return null;
    open.splice(partner, 1);
    factors.push(conjugatePair(x, next.root));
  }
  // A root such as √(1+√2·i) has no written real part.
  return factors.some(([factor]) => containsKind(factor, "fn")) ? null : factors;
}

/** Monic factors of an irreducible polynomial whose roots are all known exactly, or null. */
function splitByRoots(g: QPoly, x: string, domain: FactorDomain): KeyedFactor[] | null {
  // Rectangular form is needed because the pairs are built from separate real and imaginary parts.
  return withSettings({ complex: "rect" }, () => {
    try {
      const roots = exactRoots(fromQPoly(g, x), x);
      // With fewer roots than the degree, the product of the factors would no longer equal the
      // polynomial.
      if (roots === null || roots.length !== polyDegree(g)) return null;
      const isWritten = (root: Expr) => !hasFloat(root) && (isNumberNode(root) || !containsKind(root, "fn"));
      return roots.every(isWritten) ? factorsOfRoots(roots, x, domain) : null;
    } catch {
      // Roots that can't be written down leave the polynomial whole.
      return null;
    }
  });
}

/** The two linear factors of a quadratic, or null when its roots lie outside the domain. */
function splitQuadratic(g: QPoly, x: string, domain: FactorDomain): KeyedFactor[] | null {
  // Coefficients are stored from the constant term up.
  const [c, b, a] = g as [Rational, Rational, Rational];
  // For 2x^2-1 this is 0-4·2·(-1) = 8, whose root 2·√2 over 4 gives the two solutions ±√2/2.
  const discriminant = ratSub(ratMul(b, b), ratMul(rat(4), ratMul(a, c)));
  if (ratSign(discriminant) < 0 && domain !== "complex") return null;
  const root = withSettings({ complex: "rect" }, () => squareRoot(numOf(discriminant)));
  const below = mul(twoExpr, numOf(a));
  return [root, mul(exactNum(-1), root)].map((part) => {
    const solution = divide(add(numOf(ratNeg(b)), part), below);
    return linearFactor(x, solution, evalComplex(solution));
  });
}

/** The factors of a polynomial over the domain in their order of printing, and the constant before them. */
export function factorOver(p: QPoly, x: string, domain: FactorDomain): DomainFactorization {
  const factorization = factorQPoly(p);
  let c = factorization.c;
  const entries: FactorEntry[] = [];
  for (const [g, m] of factorization.fs) {
    const degree = polyDegree(g);
    const split =
      domain === "rational" || degree < 2
        ? null
        : degree === 2
          ? splitQuadratic(g, x, domain)
          : splitByRoots(g, x, domain);
    if (split === null) entries.push({ f: fromQPoly(g, x), m, sortKey: polyFactorKey(g) });
    else {
      // The factors of a split are monic, so the leading coefficient has to move into the
      // constant, once for each multiplicity: (2x^2-1)^2 contributes 2^2 = 4.
      c = ratMul(c, ratPow(polyLead(g), m));
      for (const [f, sortKey] of split) entries.push({ f, m, sortKey });
    }
  }
  return { c, entries: entries.sort((a, b) => compareKeys(a.sortKey, b.sortKey)) };
}
