/** Residues modulo a small prime as machine integers, lowest power first, without trailing zeros. */
export type ModPoly = readonly number[];

/** The odd primes that factoring works with. */
export const FACTOR_PRIMES: readonly number[] = [
  3, 5, 7, 11, 13, 17, 19, 23, 29, 31, 37, 41, 43, 47, 53, 59, 61, 67, 71, 73, 79, 83, 89, 97, 101, 103, 107,
  109, 113,
];

/** The inverse of a modulo p, 0 for a = 0. */
function modInverse(a: number, p: number): number {
  if (a % p === 0) return 0;
  // Extended Euclid on p and a, keeping cofactor·a ≡ rest modulo p. For a = 3 and p = 7 the
  // cofactor ends at −2, which the last line lifts to 5, and 3·5 = 15 leaves 1.
  let [rest, next] = [p, ((a % p) + p) % p];
  let [cofactor, nextCofactor] = [0, 1];
  while (next !== 0) {
    const quotient = Math.floor(rest / next);
    [rest, next] = [next, rest - quotient * next];
    [cofactor, nextCofactor] = [nextCofactor, cofactor - quotient * nextCofactor];
  }
  return ((cofactor % p) + p) % p;
}

export function modPolyTrim(a: ModPoly): ModPoly {
  let length = a.length;
  while (length > 0 && a[length - 1] === 0) length--;
  return length === a.length ? a : a.slice(0, length);
}

export function modPolyAdd(a: ModPoly, b: ModPoly, p: number): ModPoly {
  const length = Math.max(a.length, b.length);
  // Leading terms can cancel modulo p even when both inputs are trimmed, hence the trim of the
  // sum.
  return modPolyTrim(Array.from({ length }, (_, k) => ((a[k] ?? 0) + (b[k] ?? 0)) % p));
}

export function modPolySub(a: ModPoly, b: ModPoly, p: number): ModPoly {
  const length = Math.max(a.length, b.length);
  // Adding p keeps the difference from going negative, provided both inputs hold residues in 0 … p
  // − 1.
  return modPolyTrim(Array.from({ length }, (_, k) => ((a[k] ?? 0) - (b[k] ?? 0) + p) % p));
}

export function modPolyMul(a: ModPoly, b: ModPoly, p: number): ModPoly {
  if (a.length === 0 || b.length === 0) return [];
  const product: number[] = new Array(a.length + b.length - 1).fill(0);
  for (let i = 0; i < a.length; i++) {
    const c = a[i]!;
    // Reducing after every product keeps the sum below p², which a double holds exactly for primes
    // under 2²⁶.
    if (c !== 0) for (let j = 0; j < b.length; j++) product[i + j] = (product[i + j]! + c * b[j]!) % p;
  }
  return modPolyTrim(product);
}

export function modPolyDivMod(a: ModPoly, b: ModPoly, p: number): [quotient: ModPoly, remainder: ModPoly] {
  const rest = [...a];
  // The divisor must be trimmed and not empty, because its last entry is inverted here.
  const inverse = modInverse(b.at(-1)!, p);
  const quotient: number[] = new Array(Math.max(0, a.length - b.length + 1)).fill(0);
  for (let shift = quotient.length - 1; shift >= 0; shift--) {
    const factor = (rest[shift + b.length - 1]! * inverse) % p;
    quotient[shift] = factor;
    if (factor === 0) continue;
    // Subtracting factor·b is done by adding (p − factor)·b, so no entry goes negative. For x² + 1
    // by x + 1 modulo 5 the factors are 1 and 4, giving quotient x + 4 and remainder 2.
    const opposite = p - factor;
    for (let k = 0; k < b.length; k++) rest[shift + k] = (rest[shift + k]! + opposite * b[k]!) % p;
  }
  return [modPolyTrim(quotient), modPolyTrim(rest.slice(0, b.length - 1))];
}

export function modPolyRem(a: ModPoly, b: ModPoly, p: number): ModPoly {
  return modPolyDivMod(a, b, p)[1];
}

export function modPolyMonic(a: ModPoly, p: number): ModPoly {
  const lead = a.at(-1);
  if (lead === undefined || lead === 1) return a;
  const inverse = modInverse(lead, p);
  return a.map((c) => (c * inverse) % p);
}

export function modPolyGcd(a: ModPoly, b: ModPoly, p: number): ModPoly {
  let [left, right] = [a, b];
  // Coprime inputs end at a nonzero constant, which becomes [1]; zPolyGcd tests for that length.
  while (right.length > 0) [left, right] = [right, modPolyRem(left, right, p)];
  return modPolyMonic(left, p);
}

/** The cofactors s and t of coprime polynomials: s·a + t·b = 1. */
export function modPolyExtGcd(a: ModPoly, b: ModPoly, p: number): [s: ModPoly, t: ModPoly] {
  // Every round keeps left = s·a + t·b and the same relation for right, nextS and nextT, so the
  // three pairs have to move together.
  let [left, right] = [a, b];
  let [s, nextS]: [ModPoly, ModPoly] = [[1], []];
  let [t, nextT]: [ModPoly, ModPoly] = [[], [1]];
  while (right.length > 0) {
    const [quotient, rest] = modPolyDivMod(left, right, p);
    [left, right] = [right, rest];
    [s, nextS] = [nextS, modPolySub(s, modPolyMul(quotient, nextS, p), p)];
    [t, nextT] = [nextT, modPolySub(t, modPolyMul(quotient, nextT, p), p)];
  }
  // For coprime inputs left is now a nonzero constant c with s·a + t·b = c; its inverse scales the
  // sum to 1.
  const scale: ModPoly = [modInverse(left[0] ?? 0, p)];
  return [modPolyMul(s, scale, p), modPolyMul(t, scale, p)];
}

export function modPolyPowMod(a: ModPoly, exponent: bigint, modulus: ModPoly, p: number): ModPoly {
  // Reducing 1 as well gives the empty polynomial when the modulus is a constant.
  let result: ModPoly = modPolyRem([1], modulus, p);
  let square = modPolyRem(a, modulus, p);
  for (let rest = exponent; rest > 0n; rest >>= 1n) {
    if (rest & 1n) result = modPolyRem(modPolyMul(result, square, p), modulus, p);
    // The square after the highest bit would not be used, so it is skipped.
    if (rest > 1n) square = modPolyRem(modPolyMul(square, square, p), modulus, p);
  }
  return result;
}

export function modPolyDeriv(a: ModPoly, p: number): ModPoly {
  // The factor k + 1 is the old exponent; terms whose exponent is a multiple of p vanish, so x^p
  // has an empty derivative.
  return modPolyTrim(a.slice(1).map((c, k) => (c * ((k + 1) % p)) % p));
}
