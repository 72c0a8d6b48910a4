import type { ZPoly } from "../../polynomials/integerPoly.ts";
import { polyToIntegers, type QPoly } from "../../polynomials/rationalPoly.ts";
import { isSearchOver } from "../../tree/searchTime.ts";

/** An open interval from at/2^halvings to (at + 1)/2^halvings, times the bound of all roots. */
interface Interval {
  readonly at: bigint;
  readonly halvings: number;
}

/** The coefficients of p(x + 1). */
function shiftByOne(p: ZPoly): bigint[] {
  const shifted = [...p];
  for (let from = 0; from < p.length - 1; from++)
    for (let k = p.length - 2; k >= from; k--) shifted[k] = shifted[k]! + shifted[k + 1]!;
  return shifted;
}

/** At least as many as the roots between 0 and 1, and exactly as many when it is 0 or 1. Above 1 it may stop early. */
function variationsInUnit(p: ZPoly): number {
  const shifted = [...p].reverse();
  let count = 0;
  let last = 0n;
  const pass = (c: bigint): void => {
    if (c === 0n) return;
    if (last !== 0n && c > 0n !== last > 0n) count++;
    last = c;
  };
  // As in `shiftByOne`, where each round leaves one more coefficient that stays.
  for (let from = 0; from < p.length && count < 2; from++) {
    for (let k = p.length - 2; k >= from; k--) shifted[k] = shifted[k]! + shifted[k + 1]!;
    pass(shifted[from]!);
    const others = shifted.slice(from + 1).filter((c) => c !== 0n);
    // Sums of numbers with the same sign keep it.
    if (others.every((c) => c > 0n === others[0]! > 0n)) {
      if (others.length > 0) pass(others[0]!);
      break;
    }
  }
  return count;
}

/** Intervals with one positive root each, by Descartes' rule of signs; null when the time is up. */
function isolatePositive(scaled: ZPoly): Interval[] | null {
  const found: Interval[] = [];
  const open: { p: ZPoly; place: Interval }[] = [{ p: scaled, place: { at: 0n, halvings: 0 } }];
  while (open.length > 0) {
    if (isSearchOver()) return null;
    const { p, place } = open.pop()!;
    const variations = variationsInUnit(p);
    if (variations === 1) found.push(place);
    if (variations < 2) continue;
    const degree = p.length - 1;
    const left = p.map((c, k) => c << BigInt(degree - k));
    const half = { at: 2n * place.at, halvings: place.halvings + 1 };
    open.push({ p: left, place: half }, { p: shiftByOne(left), place: { ...half, at: half.at + 1n } });
  }
  return found;
}

const bitLength = (n: bigint): number => (n < 0n ? -n : n).toString(2).length;

/** A power of 2 above the size of every root. */
function boundExponent(p: ZPoly): number {
  const lead = bitLength(p.at(-1)!);
  const degree = p.length - 1;
  return (
    p.reduce(
      (bound, c, k) =>
        k === degree || c === 0n ? bound : Math.max(bound, (bitLength(c) - lead + 1) / (degree - k)),
      0,
    ) + 1
  );
}

/** An exact polynomial at dyadic places n/2^halvings. */
class Signs {
  private readonly p: ZPoly;

  constructor(p: ZPoly) {
    this.p = p;
  }

  at(n: bigint, halvings: number): number {
    const shift = BigInt(halvings);
    let value = 0n;
    let scale = 0n;
    for (let k = this.p.length - 1; k >= 0; k--) {
      value = value * n + (this.p[k]! << scale);
      scale += shift;
    }
    return value > 0n ? 1 : value < 0n ? -1 : 0;
  }
}

const DOUBLE_BITS = 55;

/** The root in an interval at whose ends the signs differ, as the nearest double. */
function refine(signs: Signs, from: Interval, bound: number): number {
  let { at, halvings } = from;
  const left = signs.at(at, halvings);
  // A sign of 0 at the left end can't be: the root would have been a rational one.
  while (at === 0n || bitLength(at) < DOUBLE_BITS) {
    at *= 2n;
    halvings++;
    if (signs.at(at + 1n, halvings) === left) at++;
  }
  return Number(at) * 2 ** (bound - halvings);
}

/** All real roots of a polynomial without multiple or rational ones. Rounding can't hide any of them. */
export function realRootsOf(p: QPoly): number[] | null {
  const integers = polyToIntegers(p);
  const bound = Math.ceil(boundExponent(integers));
  const roots: number[] = [];
  for (const direction of [1, -1]) {
    const turned = integers.map((c, k) => (direction === -1 && k % 2 === 1 ? -c : c));
    const scaled = turned.map((c, k) => c << BigInt(bound * k));
    const intervals = isolatePositive(scaled);
    if (intervals === null) return null;
    const signs = new Signs(scaled);
    for (const interval of intervals) roots.push(direction * refine(signs, interval, bound));
  }
  return roots;
}
