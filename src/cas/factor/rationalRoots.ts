import { bigAbs } from "../numbers/integers.ts";
import { type Rational, rat, ratCmp, ratIsZero, ratZero } from "../numbers/rational.ts";
import {
  bigMod,
  bigModInverse,
  type ZPoly,
  zPolyExactDiv,
  zPolyGcd,
  zPolyPrimitive,
  zPolyToMod,
} from "../polynomials/integerPoly.ts";
import type { ModPoly } from "../polynomials/modularPoly.ts";
import { polyToIntegers, polyTrim, type QPoly } from "../polynomials/rationalPoly.ts";
import { factorPrimes } from "./factorPrimes.ts";

/** After so many primes with a repeated root, the polynomial itself is likely to have one. */
const PATIENCE = 3;

/** Modulo the smallest primes too many roots fall together. */
const SMALLEST_PRIME = 11;

const derivative = (f: ZPoly): ZPoly => f.slice(1).map((c, k) => c * BigInt(k + 1));

function valueModPrime(f: ModPoly, x: number, p: number): number {
  let value = 0;
  for (let k = f.length - 1; k >= 0; k--) value = (value * x + f[k]!) % p;
  return value;
}

function valueMod(f: ZPoly, x: bigint, modulus: bigint): bigint {
  return bigMod(
    f.reduceRight((value, c) => (value * x + c) % modulus, 0n),
    modulus,
  );
}

/** Newton's steps double the number of correct digits in base p. */
function liftRoot(f: ZPoly, slope: ZPoly, start: number, p: number, bound: bigint): [bigint, bigint] {
  let root = BigInt(start);
  let modulus = BigInt(p);
  while (modulus <= bound) {
    modulus *= modulus;
    const inverse = bigModInverse(valueMod(slope, root, modulus), modulus);
    root = bigMod(root - valueMod(f, root, modulus) * inverse, modulus);
  }
  return [root, modulus];
}

/** The rational roots of a primitive polynomial whose constant coefficient isn't 0. */
function rootsOf(given: ZPoly): Rational[] {
  if (given.length < 2) return [];
  if (given.length === 2) return [rat(-given[0]!, given[1]!)];
  let f = given;
  let failures = 0;
  for (const p of factorPrimes(Number.POSITIVE_INFINITY)) {
    if (p < SMALLEST_PRIME || f.at(-1)! % BigInt(p) === 0n) continue;
    const image = zPolyToMod(f, p);
    const starts: number[] = [];
    for (let x = 0; x < p; x++) if (valueModPrime(image, x, p) === 0) starts.push(x);
    // Every rational root leaves its trace modulo every such prime.
    if (starts.length === 0) return [];
    const slope = derivative(f);
    const slopeImage = zPolyToMod(slope, p);
    if (starts.some((x) => valueModPrime(slopeImage, x, p) === 0)) {
      if (++failures === PATIENCE) f = zPolyExactDiv(f, zPolyGcd(f, zPolyPrimitive(slope)))!;
      continue;
    }
    const lead = f.at(-1)!;
    const bound = 2n * bigAbs(lead * f[0]!);
    const roots: Rational[] = [];
    for (const start of starts) {
      const [root, modulus] = liftRoot(f, slope, start, p, bound);
      const scaled = bigMod(lead * root, modulus);
      const candidate = rat(scaled > modulus / 2n ? scaled - modulus : scaled, lead);
      if (zPolyExactDiv(f, [-candidate.n, candidate.d]) !== null) roots.push(candidate);
    }
    return roots;
  }
  return [];
}

/** The distinct rational roots in ascending order. */
export function rationalRoots(p: QPoly): Rational[] {
  const trimmed = polyTrim(p);
  if (trimmed.length < 2) return [];
  const zeros = trimmed.findIndex((c) => !ratIsZero(c));
  const roots = rootsOf(polyToIntegers(trimmed.slice(zeros)));
  if (zeros > 0) roots.push(ratZero);
  return roots.sort(ratCmp);
}
