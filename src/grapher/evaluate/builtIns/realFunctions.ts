/*
 * Gives the functions of one and of two real numbers as tables by name, for callers that apply
 * them number by number. None of them throws: a division by 0 or a count that isn't whole gives
 * NaN. `round` and `log` are in both tables, the second time with digits or a base.
 */
import { divide, factorial } from "../arithmetic.ts";

/** ln x / ln b, and the whole number where b^n is exactly x. */
export function logarithm(x: number, base: number): number {
  const value = divide(Math.log(x), Math.log(base));
  const whole = Math.round(value);
  // ln 1000 / ln 10 comes out as 2.9999999999999996, but 10³ is exactly 1000, so the result is 3.
  // A value that is merely close to a whole number stays as it is.
  return value !== whole && Math.abs(value - whole) < 1e-12 && base ** whole === x ? whole : value;
}

/**
 * Math.round takes −2.5 to −2; this gives −3.
 */
const roundHalfAway = (x: number) => Math.sign(x) * Math.round(Math.abs(x));

/** Functions of one number that don't depend on the angle unit. */
export const realFunctions: Readonly<Record<string, (x: number) => number>> = {
  sinh: Math.sinh,
  cosh: Math.cosh,
  tanh: Math.tanh,
  sech: (x) => 1 / Math.cosh(x),
  csch: (x) => divide(1, Math.sinh(x)),
  coth: (x) => divide(1, Math.tanh(x)),
  arcsinh: Math.asinh,
  arccosh: Math.acosh,
  arctanh: Math.atanh,
  ln: Math.log,
  log: Math.log10,
  exp: Math.exp,
  sqrt: Math.sqrt,
  cbrt: Math.cbrt,
  abs: Math.abs,
  floor: Math.floor,
  ceil: Math.ceil,
  sign: Math.sign,
  round: roundHalfAway,
  factorial,
};

const areCounts = (n: number, k: number) => Number.isInteger(n) && Number.isInteger(k) && n >= 0 && k >= 0;

function choose(n: number, k: number): number {
  if (!areCounts(n, k)) return Number.NaN;
  if (k > n) return 0;
  const taken = Math.min(k, n - k);
  let result = 1;
  // For n = 5 and k = 2 the factors are 4/1 and 5/2, which give 4, then 10. The quotients may be
  // inexact, hence the rounding at the end.
  for (let i = 1; i <= taken && result < Number.POSITIVE_INFINITY; i++) result *= (n - taken + i) / i;
  return Math.round(result);
}

function arrange(n: number, k: number): number {
  if (!areCounts(n, k)) return Number.NaN;
  let result = 1;
  // Where k > n, the factor 0 comes up and ends the loop: 3 · 2 · 1 · 0.
  for (let i = 0; i < k && result !== 0 && result < Number.POSITIVE_INFINITY; i++) result *= n - i;
  return result;
}

function roundTo(x: number, digits: number): number {
  if (!Number.isInteger(digits)) return Number.NaN;
  const scale = 10 ** digits;
  // 1.005 · 100 is a little below 100.5.
  return roundHalfAway(Number((x * scale).toPrecision(15))) / scale;
}

function nthRoot(x: number, n: number): number {
  if (n === 0) return Number.NaN;
  // The remainder is −1 for a negative odd n, so the comparison with 0 covers those roots too.
  return x < 0 && n % 2 !== 0 && Number.isInteger(n) ? -((-x) ** (1 / n)) : x ** (1 / n);
}

/** Functions of two numbers. */
export const pairFunctions: Readonly<Record<string, (a: number, b: number) => number>> = {
  // The result takes the sign of b: mod(−7, 3) is 2, where % would give −1.
  mod: (a, b) => (b === 0 ? Number.NaN : a - b * Math.floor(a / b)),
  nCr: choose,
  nPr: arrange,
  nthroot: nthRoot,
  round: roundTo,
  log: logarithm,
};
