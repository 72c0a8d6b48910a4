/** Functions of doubles that the float compiler needs beside those of `Math`. Outside their domain: NaN. */
const LARGEST_FACTORIAL = 170;
const LARGEST_ROOT_INDEX = 99;

const factorials = [1];
for (let n = 1; n <= LARGEST_FACTORIAL; n++) factorials.push(factorials[n - 1]! * n);

export function floatFactorial(x: number): number {
  if (Number.isInteger(x)) return factorials[x] ?? Number.NaN;
  // Beyond the largest double there is nothing to multiply for; a solver may ask for a trillion and a half.
  if (!Number.isInteger(x + 0.5) || x < -0.5 || x > LARGEST_FACTORIAL + 0.5) return Number.NaN;
  let product = Math.sqrt(Math.PI);
  for (let factor = 0.5; factor <= x; factor++) product *= factor;
  return product;
}

/**
 * The sign of a negative number's power: 1 or −1 where the exponent is a fraction with an odd denominator up
 * to 99 (the cube root of −8 is −2), NaN elsewhere.
 */
export function signOfNegativePower(exponent: number): number {
  for (let denominator = 3; denominator <= LARGEST_ROOT_INDEX; denominator += 2) {
    const numerator = Math.round(exponent * denominator);
    if (Math.abs(numerator / denominator - exponent) < 1e-12) return numerator % 2 === 0 ? 1 : -1;
  }
  return Number.NaN;
}

/** Like the calculator's division; an infinite quotient would count as a plain 0 inside another one. */
export function quotient(a: number, b: number): number {
  return b === 0 ? Number.NaN : a / b;
}

/** NaN for the base 0, and for a base that is itself a gap: JavaScript's own power would make it 1. */
export function powerOfZero(base: number): number {
  return base / base;
}

export function floatPow(base: number, exponent: number): number {
  if (exponent === 0) return powerOfZero(base);
  if (base >= 0 || Number.isInteger(exponent)) return base ** exponent;
  return signOfNegativePower(exponent) * (-base) ** exponent;
}

function areCounts(n: number, r: number): boolean {
  return Number.isInteger(n) && Number.isInteger(r) && n >= 0 && r >= 0;
}

export function floatPerm(n: number, r: number): number {
  if (!areCounts(n, r)) return Number.NaN;
  if (r > n) return 0;
  let product = 1;
  for (let used = 0; used < r; used++) {
    product *= n - used;
    if (product === Number.POSITIVE_INFINITY) return Number.NaN;
  }
  return product;
}

export function floatComb(n: number, r: number): number {
  if (!areCounts(n, r)) return Number.NaN;
  if (r > n) return 0;
  const chosen = Math.min(r, n - r);
  let product = 1;
  for (let factor = 1; factor <= chosen; factor++) {
    product *= (n - chosen + factor) / factor;
    if (product === Number.POSITIVE_INFINITY) return Number.NaN;
  }
  return Math.round(product);
}

export function floatGcd(a: number, b: number): number {
  if (!Number.isFinite(a) || !Number.isFinite(b)) return Number.NaN;
  let [divisor, rest] = [Math.abs(a), Math.abs(b)];
  while (rest > 0) [divisor, rest] = [rest, divisor % rest];
  return divisor;
}

export function floatLcm(a: number, b: number): number {
  const product = Math.abs(a * b);
  return product === 0 ? 0 : product / floatGcd(a, b);
}

export function roundPlaces(x: number, places: number): number {
  const scale = 10 ** places;
  return (Math.sign(x) * Math.round(Math.abs(x) * scale)) / scale;
}
