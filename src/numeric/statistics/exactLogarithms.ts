import { requireDomain } from "../analysis/requirements.ts";
import type { ExactList } from "./exactList.ts";

/**
 * Natural logarithms with 100 decimals, in fixed-point integers. The decimal library needs 0.2 ms for one: half
 * a second for the 999 points of a power regression.
 */
const SCALE_BITS = 352n;
const ONE = 1n << SCALE_BITS;
const DECIMALS = 100;
const TEN_TO_DECIMALS = 10n ** BigInt(DECIMALS);

/** ln(a/b), by a series that ends the sooner the closer the two are. */
function logarithmOfRatio(a: bigint, b: bigint): bigint {
  const z = ((a - b) << SCALE_BITS) / (a + b);
  const square = (z * z) >> SCALE_BITS;
  let sum = 0n;
  let power = z;
  for (let odd = 1n; power !== 0n && power !== -1n; odd += 2n) {
    sum += power / odd;
    power = (power * square) >> SCALE_BITS;
  }
  return 2n * sum;
}

const LN_2 = logarithmOfRatio(2n, 1n);
const LN_10 = 3n * LN_2 + logarithmOfRatio(5n, 4n);

/** The logarithms of the odd 512ths, the nearest of which is a close companion for any number below 1. */
const known = new Map<bigint, bigint>();

/** ln x for x from 1/2 to 1. */
function nearLogarithm(x: bigint): bigint {
  const companion = ((x >> (SCALE_BITS - 8n)) << (SCALE_BITS - 8n)) + (1n << (SCALE_BITS - 9n));
  let logarithm = known.get(companion);
  if (logarithm === undefined) {
    logarithm = logarithmOfRatio(companion, ONE);
    known.set(companion, logarithm);
  }
  return logarithm + logarithmOfRatio(x, companion);
}

function logarithmOf(x: number): bigint {
  const [mantissa, exponent] = x.toExponential().split("e") as [string, string];
  const [whole, fraction = ""] = mantissa.split(".") as [string, string?];
  const digits = BigInt(whole + fraction);
  const bits = BigInt(digits.toString(2).length);
  const logarithm =
    nearLogarithm((digits << SCALE_BITS) >> bits) +
    bits * LN_2 +
    BigInt(Number(exponent) - fraction.length) * LN_10;
  return (logarithm * TEN_TO_DECIMALS) >> SCALE_BITS;
}

/** The natural logarithms of doubles, each read as its shortest decimal. */
export function exactLogarithms(values: readonly number[]): ExactList {
  requireDomain(values.every((x) => x > 0 && x < Number.POSITIVE_INFINITY));
  return { integers: values.map(logarithmOf), exponent: -DECIMALS };
}
