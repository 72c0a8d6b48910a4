import { bitLength } from "./rational.ts";
/** Euclid on safe machine integers; both arguments non-negative. */
export function smallGcd(a: number, b: number): number {
  while (b !== 0) {
    const rest = a % b;
    a = b;
    b = rest;
  }
  return a;
}

export function bigAbs(a: bigint): bigint {
  return a < 0n ? -a : a;
}

const SMALL = BigInt(Number.MAX_SAFE_INTEGER);

export function bigGcd(a: bigint, b: bigint): bigint {
  a = bigAbs(a);
  b = bigAbs(b);
  while (b !== 0n) {
    if (a <= SMALL && b <= SMALL) return BigInt(smallGcd(Number(a), Number(b)));
    const rest = a % b;
    a = b;
    b = rest;
  }
  return a;
}

export function bigLcm(a: bigint, b: bigint): bigint {
  if (a === 0n || b === 0n) return 0n;
  return (bigAbs(a) / bigGcd(a, b)) * bigAbs(b);
}

export function bigPow(base: bigint, exponent: bigint | number): bigint {
  return base ** BigInt(exponent);
}

/** Decimal digits of |a|. */
export function digitCount(a: bigint): number {
  return bigAbs(a).toString().length;
}

/** ⌊x^(1/k)⌋ for x ≥ 0, k ≥ 1. */
export function intRoot(x: bigint, k: number): bigint {
  if (x < 2n || k === 1) return x;
  const order = BigInt(k);
  // Newton's steps only descend, so the start must not lie below the root; a double would for large x.
  let root = 1n << BigInt(Math.ceil(bitLength(x) / k));
  for (;;) {
    const next = ((order - 1n) * root + x / root ** (order - 1n)) / order;
    if (next >= root) return root;
    root = next;
  }
}

/** r with r^k = x, or null. */
export function exactRoot(x: bigint, k: number): bigint | null {
  if (x < 0n) return null;
  if (x < 2n) return x;
  const root = intRoot(x, k);
  return root ** BigInt(k) === x ? root : null;
}

export function modPow(base: bigint, exponent: bigint, modulus: bigint): bigint {
  let result = 1n % modulus;
  let square = base % modulus;
  for (let rest = exponent; rest > 0n; rest >>= 1n) {
    if (rest & 1n) result = (result * square) % modulus;
    square = (square * square) % modulus;
  }
  return result;
}

export function bigFactorial(n: number): bigint {
  return productOfRange(2, n);
}

/** Halving the range keeps both factors of each product equally long, which is what fast products need. */
export function productOfRange(low: number, high: number): bigint {
  if (low > high) return 1n;
  if (high - low < 8) {
    let product = BigInt(low);
    for (let factor = low + 1; factor <= high; factor++) product *= BigInt(factor);
    return product;
  }
  const middle = (low + high) >> 1;
  return productOfRange(low, middle) * productOfRange(middle + 1, high);
}

const LONGEST_RUNNING_PRODUCT = 200;

export function binomial(n: number, k: number): bigint {
  if (k < 0 || k > n) return 0n;
  const count = Math.min(k, n - k);
  if (count > LONGEST_RUNNING_PRODUCT) return productOfRange(n - count + 1, n) / bigFactorial(count);
  let result = 1n;
  for (let i = 1; i <= count; i++) result = (result * BigInt(n - count + i)) / BigInt(i);
  return result;
}
