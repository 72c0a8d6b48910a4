/*
 * Factors a primitive square-free integer polynomial by way of its factors modulo a small prime. A
 * prime with few modular factors is chosen, those factors are lifted to a power of the prime large
 * enough to hold the coefficients of a true factor, and subsets of them are multiplied and tried
 * by exact division. Null means that no usable prime was found, that there were too many modular
 * factors, or that the trials ran out; it says nothing about whether the polynomial factors.
 */
import {
  bigMod,
  bigModInverse,
  log10Abs,
  modPolyToZ,
  type ZPoly,
  zPolyExactDiv,
  zPolyMul,
  zPolyPrimitive,
  zPolyToMod,
  zPolyTrim,
} from "../polynomials/integerPoly.ts";
import {
  type ModPoly,
  modPolyAdd,
  modPolyDeriv,
  modPolyDivMod,
  modPolyExtGcd,
  modPolyGcd,
  modPolyMonic,
  modPolyMul,
} from "../polynomials/modularPoly.ts";
import { factorPrimes } from "./factorPrimes.ts";
import { modFactor } from "./modularFactors.ts";

const ENOUGH_PRIMES = 5;
const LARGEST_PRIME = 1000;
const MOST_MODULAR_FACTORS = 24;
const MOST_TRIALS = 200000;

interface ModularSplit {
  readonly p: number;
  readonly factors: readonly ModPoly[];
}

/** The split with the fewest factors among the first usable primes. */
function bestSplit(f: ZPoly): ModularSplit | null {
  let best: ModularSplit | null = null;
  let usable = 0;
  for (const p of factorPrimes(LARGEST_PRIME)) {
    const image = zPolyToMod(f, p);
    // A prime that divides the leading coefficient lowers the degree, and the modular factors
    // would no longer account for all of f.
    if (image.length < f.length) continue;
    // A common factor with the derivative means a repeated factor modulo p, but lifting needs
    // coprime ones.
    if (modPolyGcd(image, modPolyDeriv(image, p), p).length !== 1) continue;
    const factors = modFactor(modPolyMonic(image, p), p);
    if (best === null || factors.length < best.factors.length) best = { p, factors };
    // A single factor modulo p already proves f irreducible, so no other prime can do better.
    if (factors.length === 1 || ++usable === ENOUGH_PRIMES) break;
  }
  return best;
}

const reduce = (a: ZPoly, modulus: bigint): bigint[] => a.map((c) => bigMod(c, modulus));

function addScaled(a: readonly bigint[], b: ModPoly, scale: bigint): bigint[] {
  const length = Math.max(a.length, b.length);
  return Array.from({ length }, (_, k) => (a[k] ?? 0n) + scale * BigInt(b[k] ?? 0));
}

/** Lifts f ≡ g·h (mod p), with h monic, to a product modulo p^l. */
function henselLift(f: ZPoly, g: ModPoly, h: ModPoly, p: number, l: number): [ZPoly, ZPoly] {
  // Here s·g + t·h ≡ 1 (mod p), which lets each step below split the error between the two
  // factors.
  const [s, t] = modPolyExtGcd(g, h, p);
  let left: bigint[] = [...modPolyToZ(g)];
  let right: bigint[] = [...modPolyToZ(h)];
  // As h is monic, giving the left factor the exact leading coefficient of f makes the leading
  // terms agree, so the error stays below the degree of f.
  left[left.length - 1] = f.at(-1)!;
  let modulus = BigInt(p);
  for (let step = 1; step < l; step++) {
    const product = zPolyMul(left, right);
    // The product matches f modulo the current modulus, so this division leaves no remainder.
    const error = zPolyToMod(
      f.map((c, k) => (c - (product[k] ?? 0n)) / modulus),
      p,
    );
    if (error.length > 0) {
      // Taking the remainder by h keeps the change to the right factor below its degree, so that
      // factor stays monic; the quotient is carried over to the left one.
      const [quotient, remainder] = modPolyDivMod(modPolyMul(s, error, p), h, p);
      const change = modPolyAdd(modPolyMul(t, error, p), modPolyMul(quotient, g, p), p);
      left = addScaled(left, change, modulus);
      right = addScaled(right, remainder, modulus);
    }
    modulus *= BigInt(p);
    left = reduce(left, modulus);
    right = reduce(right, modulus);
  }
  return [left, right];
}

function liftAll(f: ZPoly, { p, factors }: ModularSplit, l: number, modulus: bigint): ZPoly[] {
  const lifted: ZPoly[] = [];
  let rest = f;
  for (let i = 0; i < factors.length - 1; i++) {
    const others = factors.slice(i + 1).reduce((product, factor) => modPolyMul(product, factor, p));
    // The modular factors are monic, so the one being split off has to carry the leading
    // coefficient of rest. It is divided out again after lifting, which works because p doesn't
    // divide it.
    const lead = Number(bigMod(rest.at(-1)!, BigInt(p)));
    const [part, cofactor] = henselLift(rest, modPolyMul(factors[i]!, [lead], p), others, p, l);
    const inverse = bigModInverse(part.at(-1)!, modulus);
    lifted.push(part.map((c) => bigMod(c * inverse, modulus)));
    rest = cofactor;
  }
  lifted.push(reduce(rest, modulus));
  return lifted;
}

/** Moves ascending indices below `count` to the lexicographically next ones; false after the last. */
function nextSubset(indices: number[], count: number): boolean {
  // With count 4, [0, 3] becomes [1, 2]: the 3 is at its limit, so the 0 moves up and the places
  // after it follow on. [2, 3] is the last pair.
  let place = indices.length - 1;
  while (place >= 0 && indices[place] === count - indices.length + place) place--;
  if (place < 0) return false;
  let index = indices[place]! + 1;
  for (; place < indices.length; place++) indices[place] = index++;
  return true;
}

/** Finds the subsets of modular factors that multiply to true factors; null when the trials run out. */
function recombine(f: ZPoly, lifted: readonly ZPoly[], modulus: bigint): ZPoly[] | null {
  const half = modulus / 2n;
  // Residues above half stand for negative coefficients: modulo 11, 8 is read as −3.
  const symmetric = (c: bigint) => (c > half ? c - modulus : c);
  const found: ZPoly[] = [];
  let rest = f;
  let factors = lifted;
  let trials = MOST_TRIALS;

  const trueFactor = (subset: readonly number[]): ZPoly | null => {
    // Lifted factors are monic, while a true factor may not be. Multiplying by the leading
    // coefficient of rest gives an integer multiple of the true factor, and taking the primitive
    // part removes the excess.
    const lead = bigMod(rest.at(-1)!, modulus);
    // A true factor's constant divides the whole constant, which settles most subsets with short numbers.
    const constant = symmetric(subset.reduce((c, i) => (c * factors[i]![0]!) % modulus, lead));
    const whole = rest.at(-1)! * rest[0]!;
    if (whole !== 0n && (constant === 0n || whole % constant !== 0n)) return null;
    const product = subset.reduce<ZPoly>((c, i) => reduce(zPolyMul(c, factors[i]!), modulus), [lead]);
    const candidate = zPolyPrimitive(zPolyTrim(product.map(symmetric)));
    return candidate.length > 1 && zPolyExactDiv(rest, candidate) !== null ? candidate : null;
  };

  // Subsets of up to half the factors are enough, as a larger one leaves a smaller complement.
  // After a success the size stays, because smaller subsets have already failed and the remaining
  // factors are a part of those tried.
  for (let size = 1; 2 * size <= factors.length; ) {
    const subset = Array.from({ length: size }, (_, index) => index);
    let factor: ZPoly | null = null;
    do {
      if (trials-- === 0) return null;
      factor = trueFactor(subset);
    } while (factor === null && nextSubset(subset, factors.length));
    if (factor === null) size++;
    else {
      found.push(factor);
      rest = zPolyExactDiv(rest, factor)!;
      factors = factors.filter((_, i) => !subset.includes(i));
    }
  }
  if (rest.length > 1) found.push(zPolyPrimitive(rest));
  return found;
}

/** The irreducible factors of a primitive square-free polynomial, or null when the method gives up. */
export function zassenhausFactor(f: ZPoly): ZPoly[] | null {
  const degree = f.length - 1;
  if (degree < 2) return [f];
  const split = bestSplit(f);
  if (split === null) return null;
  if (split.factors.length === 1) return [f];
  if (split.factors.length > MOST_MODULAR_FACTORS) return null;
  // No coefficient of a factor, times the leading one, has more digits than this.
  const digits =
    degree * Math.log10(2) +
    Math.max(0, ...f.map(log10Abs)) +
    Math.log10(degree + 1) / 2 +
    log10Abs(f.at(-1)!) +
    Math.log10(2) +
    1;
  // For x^4+1 the digits come to about 2.86, so p = 11 would need l = 3 and the modulus 1331.
  const l = Math.max(1, Math.ceil(digits / Math.log10(split.p)));
  const modulus = BigInt(split.p) ** BigInt(l);
  return recombine(f, liftAll(f, split, l, modulus), modulus);
}
