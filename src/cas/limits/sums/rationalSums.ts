import { factorExpr } from "../../factor/factorExpr.ts";
import { partialFractionsPoly } from "../../factor/partialFractions.ts";
import { togetherCancel } from "../../factor/rationalExpressions.ts";
import { rationalRoots } from "../../factor/rationalRoots.ts";
import {
  type Rational,
  rat,
  ratAdd,
  ratCmp,
  ratDiv,
  ratEq,
  ratFrac,
  ratInv,
  ratIsInt,
  ratIsZero,
  ratMul,
  ratPow,
  ratSub,
  ratToNumber,
  ratZero,
} from "../../numbers/rational.ts";
import { toQPoly } from "../../polynomials/coefficients.ts";
import { polyDegree, type QPoly } from "../../polynomials/rationalPoly.ts";
import { power } from "../../simplify/power.ts";
import { mul } from "../../simplify/product.ts";
import { add, simplifySum } from "../../simplify/sum.ts";
import { type Expr, exactNum, minusOneExpr, numOf, piExpr } from "../../tree/expr.ts";
import { isConstant } from "../../tree/traversal.ts";

/** N/D in lowest terms with a denominator that holds the index. */
export interface RationalTerm {
  readonly N: QPoly;
  readonly D: QPoly;
}

export function rationalTerm(f: Expr, k: string): RationalTerm | null {
  const [N, D] = togetherCancel(f).map((part) => toQPoly(part, k)) as [QPoly | null, QPoly | null];
  return N && D && polyDegree(D) > 0 ? { N, D } : null;
}

/** Whether a term of the range is divided by 0. */
export function hasPoleFrom({ D }: RationalTerm, lo: number): boolean {
  return rationalRoots(D).some((root) => ratIsInt(root) && ratCmp(root, rat(lo)) >= 0);
}

/** c/(k + a)^j. */
interface SimplePart {
  readonly c: Rational;
  readonly a: Rational;
  readonly j: number;
}

/** The terms that are taken off or added one by one. */
const LONGEST_GAP = 2000;

function simpleParts({ N, D }: RationalTerm): SimplePart[] | null {
  const fractions = partialFractionsPoly(N, D);
  if (fractions === null || polyDegree(fractions.quotient) >= 0) return null;
  const parts: SimplePart[] = [];
  for (const { num, f, j } of fractions.terms) {
    if (polyDegree(f) !== 1) return null;
    parts.push({ c: ratDiv(num[0]!, ratPow(f[1]!, j)), a: ratDiv(f[0]!, f[1]!), j });
  }
  return parts;
}

/** Parts whose places differ by whole numbers, if their coefficients cancel in every such group; else null. */
function telescopingGroups(parts: readonly SimplePart[]): SimplePart[][] | null {
  const groups: SimplePart[][] = [];
  for (const part of parts) {
    const group = groups.find(([first]) => ratEq(ratFrac(first!.a), ratFrac(part.a)));
    if (group) group.push(part);
    else groups.push([part]);
  }
  const cancels = (group: readonly SimplePart[]): boolean =>
    ratIsZero(group.reduce((sum, { c }) => ratAdd(sum, c), ratZero));
  return groups.every(cancels) ? groups : null;
}

const lowest = (group: readonly SimplePart[]): Rational =>
  group.reduce((least, { a }) => (ratCmp(a, least) < 0 ? a : least), group[0]!.a);

/** Σ 1/x^j for x from a start in steps of 1 up to an end that is left out; null for too many of them. */
function powersBetween(start: Rational, end: Rational, j: number): Rational | null {
  const count = ratToNumber(ratSub(end, start));
  if (count > LONGEST_GAP) return null;
  let sum = ratZero;
  for (let i = 0; i < count; i++) sum = ratAdd(sum, ratInv(ratPow(ratAdd(start, rat(i)), j)));
  return sum;
}

/** What the parts of a telescoping group leave at the lower end. */
function lowerEnd(groups: readonly SimplePart[][], lo: Rational): Rational | null {
  let sum = ratZero;
  for (const group of groups) {
    const start = ratAdd(lo, lowest(group));
    for (const { c, a } of group) {
      const between = powersBetween(start, ratAdd(lo, a), 1);
      if (between === null) return null;
      sum = ratSub(sum, ratMul(c, between));
    }
  }
  return sum;
}

/** Σ N/D up to a bound that may be a symbol, where neighbouring fractions cancel. */
export function telescopingSum(term: RationalTerm, lo: number, hi: Expr): Expr | null {
  const parts = simpleParts(term);
  const groups = parts?.every(({ j }) => j === 1) ? telescopingGroups(parts) : null;
  const start = groups && lowerEnd(groups, rat(lo));
  if (!groups || !start) return null;
  const upperEnd = groups.flatMap((group) => {
    const least = lowest(group);
    return group.flatMap(({ c, a }) =>
      Array.from({ length: ratToNumber(ratSub(a, least)) }, (_, i) =>
        mul(numOf(c), power(add(hi, numOf(ratAdd(least, rat(i + 1)))), minusOneExpr)),
      ),
    );
  });
  const sum = simplifySum([...upperEnd, numOf(start)]);
  return isConstant(sum) ? sum : factorExpr(sum);
}

/** ζ(j)/π^j. */
const ZETA: ReadonlyMap<number, Rational> = new Map([
  [2, rat(1, 6)],
  [4, rat(1, 90)],
  [6, rat(1, 945)],
]);

const HALF = rat(1, 2);

/** Σ 1/(k + a)^j from lo to ∞ for whole and half a. */
function zetaPart({ c, a, j }: SimplePart, lo: number): Expr[] | null {
  const zeta = ZETA.get(j);
  const isHalf = ratEq(ratFrac(a), HALF);
  if (zeta === undefined || !(isHalf || ratIsInt(a))) return null;
  const start = ratAdd(rat(lo), a);
  const base = isHalf ? HALF : rat(1);
  const isLate = ratCmp(start, base) >= 0;
  const between = isLate ? powersBetween(base, start, j) : powersBetween(start, base, j);
  if (between === null) return null;
  const whole = isHalf ? ratMul(zeta, rat(2 ** j - 1)) : zeta;
  const rest = ratMul(c, between);
  return [
    mul(numOf(ratMul(c, whole)), power(piExpr, exactNum(j))),
    numOf(isLate ? ratSub(ratZero, rest) : rest),
  ];
}

/** Σ N/D to ∞ by telescoping and the known values of ζ. The range must be free of poles. */
export function rationalSeries(term: RationalTerm, lo: number): Expr | null {
  const parts = simpleParts(term);
  const groups = parts && telescopingGroups(parts.filter(({ j }) => j === 1));
  const start = groups && lowerEnd(groups, rat(lo));
  if (!parts || !start) return null;
  const terms: Expr[] = [numOf(start)];
  for (const part of parts) {
    if (part.j === 1) continue;
    const found = zetaPart(part, lo);
    if (found === null) return null;
    terms.push(...found);
  }
  return simplifySum(terms);
}
