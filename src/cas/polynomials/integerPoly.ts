import { bigAbs, bigGcd } from "../numbers/integers.ts";
import { type ModPoly, modPolyGcd, modPolyTrim } from "./modularPoly.ts";

/** Integer coefficients, lowest power first, without trailing zeros. */
export type ZPoly = readonly bigint[];

export function zPolyTrim(a: ZPoly): ZPoly {
  let length = a.length;
  while (length > 0 && a[length - 1] === 0n) length--;
  return length === a.length ? a : a.slice(0, length);
}

/** The residue of n in 0 … m − 1. */
export function bigMod(n: bigint, m: bigint): bigint {
  const rest = n % m;
  return rest < 0n ? rest + m : rest;
}

export function zPolyMul(a: ZPoly, b: ZPoly): ZPoly {
  const left = zPolyTrim(a);
  const right = zPolyTrim(b);
  if (left.length === 0 || right.length === 0) return [];
  const product: bigint[] = new Array(left.length + right.length - 1).fill(0n);
  left.forEach((c, i) => {
    right.forEach((d, j) => {
      product[i + j]! += c * d;
    });
  });
  return product;
}

export function zPolyPrimitive(a: ZPoly): ZPoly {
  const trimmed = zPolyTrim(a);
  if (trimmed.length === 0) return a;
  let content = 0n;
  for (const c of trimmed) {
    content = bigGcd(content, c);
    if (content === 1n) break;
  }
  const divisor = trimmed.at(-1)! < 0n ? -content : content;
  return divisor === 1n ? trimmed : trimmed.map((c) => c / divisor);
}

/** a / b when b divides a over the integers, else null. */
export function zPolyExactDiv(a: ZPoly, b: ZPoly): ZPoly | null {
  const divisor = zPolyTrim(b);
  const rest = [...zPolyTrim(a)];
  const lead = divisor.at(-1);
  if (lead === undefined || rest.length < divisor.length) return null;
  const quotient: bigint[] = new Array(rest.length - divisor.length + 1).fill(0n);
  for (let shift = quotient.length - 1; shift >= 0; shift--) {
    const top = rest[shift + divisor.length - 1]!;
    if (top % lead !== 0n) return null;
    const factor = top / lead;
    quotient[shift] = factor;
    if (factor === 0n) continue;
    divisor.forEach((c, k) => {
      rest[shift + k]! -= factor * c;
    });
  }
  return rest.every((c) => c === 0n) ? quotient : null;
}

export function zPolyToMod(a: ZPoly, p: number): ModPoly {
  const prime = BigInt(p);
  return modPolyTrim(a.map((c) => Number(bigMod(c, prime))));
}

export function modPolyToZ(a: ModPoly): ZPoly {
  return a.map((c) => BigInt(c));
}

/** log10 |n| from the first 15 digits and the number of the others. */
export function log10Abs(n: bigint): number {
  if (n === 0n) return Number.NEGATIVE_INFINITY;
  const digits = bigAbs(n).toString();
  return Math.log10(Number(digits.slice(0, 15))) + Math.max(0, digits.length - 15);
}

/** The inverse of a modulo m, for coprime a and m. */
export function bigModInverse(a: bigint, m: bigint): bigint {
  let [rest, next] = [m, bigMod(a, m)];
  let [cofactor, nextCofactor] = [0n, 1n];
  while (next !== 0n) {
    const quotient = rest / next;
    [rest, next] = [next, rest - quotient * next];
    [cofactor, nextCofactor] = [nextCofactor, cofactor - quotient * nextCofactor];
  }
  return bigMod(cofactor, m);
}

/** Primes below 2²⁶, so that a product of residues stays exact in a double. */
const GCD_PRIMES = [67108859, 67108837, 67108819, 67108777, 67108763, 67108757, 67108753, 67108747] as const;

/** Pseudo-remainder with the content taken out, which keeps the coefficients short. */
function pseudoRemainder(a: ZPoly, b: ZPoly): ZPoly {
  const lead = b.at(-1)!;
  let rest = [...a];
  while (rest.length >= b.length) {
    const top = rest.at(-1)!;
    const shift = rest.length - b.length;
    const g = bigGcd(top, lead);
    const scale = lead / g;
    const factor = top / g;
    if (scale !== 1n) rest = rest.map((c) => c * scale);
    b.forEach((c, k) => {
      rest[shift + k]! -= factor * c;
    });
    rest = [...zPolyTrim(rest)];
  }
  return rest.length === 0 ? rest : zPolyPrimitive(rest);
}

/** The primitive greatest common divisor of two primitive polynomials of degree 1 or more. */
export function zPolyGcd(a: ZPoly, b: ZPoly): ZPoly {
  // Most pairs have nothing in common, and one prime proves it without a single long number.
  const prime = GCD_PRIMES.find((p) => a.at(-1)! % BigInt(p) !== 0n && b.at(-1)! % BigInt(p) !== 0n);
  if (prime && modPolyGcd(zPolyToMod(a, prime), zPolyToMod(b, prime), prime).length === 1) return [1n];
  let [left, right] = a.length >= b.length ? [a, b] : [b, a];
  while (right.length > 1) [left, right] = [right, pseudoRemainder(left, right)];
  return right.length === 0 ? zPolyPrimitive(left) : [1n];
}
