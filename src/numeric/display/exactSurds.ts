import type { DecNum } from "../decimal.ts";
import { floatGcd as gcd } from "../language/floatMath.ts";
import { DEC_PI, rationalize } from "../values.ts";
import type { Fraction } from "./exactFractions.ts";
import {
  agreesTo14Digits,
  hasFullPrecision,
  isRelativelyClose,
  lcm,
  splitSquare,
  surdSumValue,
} from "./exactNumbers.ts";

/** ±cn·√r/cd, with r square-free and above 1. */
export interface SurdForm {
  readonly neg: boolean;
  readonly cn: number;
  readonly cd: number;
  readonly r: number;
}

/** (A + B·√r)/L. */
export interface NestedForm {
  readonly A: number;
  readonly B: number;
  readonly r: number;
  readonly L: number;
}

/** (a·√b + d·√e)/c. */
export interface TwoSurdForm {
  readonly a: number;
  readonly b: number;
  readonly d: number;
  readonly e: number;
  readonly c: number;
}

const LARGEST_PRODUCT = 1e12;
const LARGEST_RADICAND = 1000;

interface SearchBounds {
  readonly L: number;
  readonly A: number;
  readonly B: number;
  readonly r: number;
}

const WIDE: SearchBounds = { L: 99, A: 99, B: 99, r: 999 };
const NARROW: SearchBounds = { L: 24, A: 24, B: 24, r: 99 };
/** Within these bounds (A + B·√r)/L is farther than this from every integer. */
const BESIDE_INTEGER = 1e-6;

export function surdOf(x: DecNum, maxDen = 9999): SurdForm | undefined {
  const size = x.abs();
  if (x.isInteger() || size.gt(1e6) || size.lt(1e-6)) return undefined;
  const square = rationalize(x.times(x), 99999);
  if (!square) return undefined;
  const root = rootOfFraction(square[0].toNumber(), square[1].toNumber());
  if (!root || root.r === 1 || root.r > LARGEST_RADICAND) return undefined;
  const { cn, cd, r } = root;
  if (cn > maxDen || cd > maxDen) return undefined;
  const value = surdSumValue(cn, r, 0, 1, cd);
  const close = cn <= 99 && cd <= 99 ? isRelativelyClose(value, size, 1e-11) : agreesTo14Digits(value, size);
  return close ? { neg: x.isNeg(), cn, cd, r } : undefined;
}

/** √(p/q) = cn·√r/cd in lowest terms; r is 1 for a rational root. */
function rootOfFraction(p: number, q: number): { cn: number; cd: number; r: number } | undefined {
  if (p <= 0 || q <= 0 || p * q > LARGEST_PRODUCT) return undefined;
  const { factor, rest } = splitSquare(p * q);
  const common = gcd(factor, q);
  return { cn: factor / common, cd: q / common, r: rest };
}

/** n/d with x = n·π/d. */
export function piMultipleOf(x: DecNum): Fraction | undefined {
  if (x.isZero()) return undefined;
  const ratio = rationalize(x.div(DEC_PI), 999);
  if (!ratio) return undefined;
  const [n, d] = ratio;
  if (n.isZero() || n.abs().gt(9999)) return undefined;
  return isRelativelyClose(n.times(DEC_PI).div(d), x, 1e-11) ? [n.toNumber(), d.toNumber()] : undefined;
}

/** Candidates are found in doubles; only those few are computed in decimals for `accept`. */
function nestedRadicalSearch(
  x: number,
  bounds: SearchBounds,
  accept: (value: DecNum) => boolean,
): NestedForm | undefined {
  const reach = bounds.B * Math.sqrt(bounds.r);
  for (let L = 1; L <= bounds.L; L++) {
    const a = L * x;
    const tolerance = 4e-13 * Math.max(1, Math.abs(a));
    const last = Math.min(bounds.A, Math.floor(a + reach));
    for (let A = Math.max(-bounds.A, Math.ceil(a - reach)); A <= last; A++) {
      if (A === 0) continue;
      const surd = a - A;
      const square = surd * surd;
      const whole = Math.round(square);
      if (whole < 2 || Math.abs(square - whole) > 1e-9 + tolerance * (1 + Math.abs(surd))) continue;
      const { factor, rest: r } = splitSquare(whole);
      if (r === 1 || r > bounds.r || factor > bounds.B) continue;
      const B = surd < 0 ? -factor : factor;
      if (gcd(gcd(A, B), L) === 1 && accept(surdSumValue(A, 1, B, r, L))) return { A, B, r, L };
    }
  }
  return undefined;
}

export function nestedOf(x: DecNum, narrowOnly = false): NestedForm | undefined {
  const size = x.abs();
  if (size.gt(1e4) || size.lt(1e-4) || x.minus(x.round()).abs().lt(BESIDE_INTEGER)) return undefined;
  const double = x.toNumber();
  if (!narrowOnly && hasFullPrecision(x)) {
    const wide = nestedRadicalSearch(double, WIDE, (value) => isRelativelyClose(value, x, 1e-24));
    if (wide) return wide;
  }
  return nestedRadicalSearch(double, NARROW, (value) =>
    narrowOnly ? isRelativelyClose(value, x, 1e-12) : agreesTo14Digits(value, x),
  );
}

/** √y as a sum of two surds, from the nested form of y = x². */
export function twoSurdSum(x: DecNum): TwoSurdForm | undefined {
  const size = x.abs();
  if (x.isZero() || size.gt(1000) || size.lt(0.001)) return undefined;
  const nested = nestedOf(x.times(x), !hasFullPrecision(x));
  if (!nested) return undefined;
  const { A, B, r, L } = nested;
  const square = A * A - B * B * r;
  const u = Math.round(Math.sqrt(square));
  if (A <= 0 || square <= 0 || u * u !== square) return undefined;
  const first = rootOfFraction(A + u, 2 * L);
  const second = rootOfFraction(A - u, 2 * L);
  if (!first || !second || first.r === 1 || second.r === 1 || first.r === second.r) return undefined;
  const c = lcm(first.cd, second.cd);
  const sign = x.isNeg() ? -1 : 1;
  const larger = { factor: sign * first.cn * (c / first.cd), radicand: first.r };
  const smaller = { factor: sign * Math.sign(B) * second.cn * (c / second.cd), radicand: second.r };
  const [left, right] = inReadingOrder(larger, smaller);
  const form = { a: left.factor, b: left.radicand, d: right.factor, e: right.radicand, c };
  if (Math.max(Math.abs(form.a), Math.abs(form.d), c) > 99 || Math.max(form.b, form.e) > 999)
    return undefined;
  return agreesTo14Digits(surdSumValue(form.a, form.b, form.d, form.e, c), x) ? form : undefined;
}

interface SurdTerm {
  readonly factor: number;
  readonly radicand: number;
}

/** A positive term comes first; between terms of one sign the smaller radicand does. */
function inReadingOrder(p: SurdTerm, q: SurdTerm): readonly [SurdTerm, SurdTerm] {
  const sameSign = p.factor > 0 === q.factor > 0;
  const swap = sameSign ? q.radicand < p.radicand : p.factor < 0;
  return swap ? [q, p] : [p, q];
}
