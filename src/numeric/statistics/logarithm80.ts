import { Dec80 } from "./dec80.ts";

/**
 * The natural logarithm in 80 digits, in fixed-point integers. The decimal library needs 0.2 ms for one: half
 * a second for the 999 points of a power regression.
 */
const SCALE_BITS = 352n;
const ONE = 1n << SCALE_BITS;
const DECIMALS = 100;
const TEN_TO_DECIMALS = 10n ** BigInt(DECIMALS);
const HALVINGS = 8n;

const multiply = (a: bigint, b: bigint): bigint => (a * b) >> SCALE_BITS;

function fixedPoint(value: number): bigint {
  return (BigInt(Math.round(value * 2 ** 52)) << SCALE_BITS) >> 52n;
}

/** e^x for |x| below 1. */
function exponential(x: bigint): bigint {
  const small = x >> HALVINGS;
  let [sum, term] = [ONE, ONE];
  for (let n = 1n; term !== 0n && term !== -1n; n++) {
    term = multiply(term, small) / n;
    sum += term;
  }
  for (let i = 0n; i < HALVINGS; i++) sum = multiply(sum, sum);
  return sum;
}

/** ln of a number between 1/2 and 2: a double's estimate, and the rest by a series that starts below 1e-15. */
function nearLogarithm(x: bigint): bigint {
  const estimate = fixedPoint(Math.log(Number(x >> (SCALE_BITS - 60n)) / 2 ** 60));
  const rest = multiply(x, exponential(-estimate)) - ONE;
  let [sum, power] = [0n, rest];
  for (let n = 1n; n <= 8n; n++) {
    sum += n % 2n === 1n ? power / n : -power / n;
    power = multiply(power, rest);
  }
  return estimate + sum;
}

const LN_2 = -nearLogarithm(ONE >> 1n);
const LN_10 = 3n * LN_2 + nearLogarithm((ONE * 10n) / 8n);

/** ln x of a positive double, read as its shortest decimal. */
export function logarithm80(x: number): Dec80 {
  const [mantissa, exponent] = x.toExponential().split("e") as [string, string];
  const [whole, fraction = ""] = mantissa.split(".") as [string, string?];
  const digits = BigInt(whole + fraction);
  const bits = BigInt(digits.toString(2).length);
  const logarithm =
    nearLogarithm((digits << SCALE_BITS) >> bits) +
    bits * LN_2 +
    BigInt(Number(exponent) - fraction.length) * LN_10;
  return new Dec80(`${(logarithm * TEN_TO_DECIMALS) >> SCALE_BITS}e-${DECIMALS}`).toSignificantDigits(80);
}
