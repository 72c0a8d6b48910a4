/*
 * Finds the fraction that a decimal stands for, if it is short enough to show. `displayFraction`
 * chooses the limits for the model and calls `fractionOf`, which tries small terms in doubles
 * before the decimal search of `rationalize`. Integers give undefined throughout, so callers must
 * treat that as "no fraction", not as a failure.
 */
import type { DecNum } from "../decimal.ts";
import { rationalize } from "../values.ts";
import { agreesTo14Digits, digitCount } from "./exactNumbers.ts";
import type { ExactOptions } from "./exactTypes.ts";

/** The sign is on the numerator. */
export type Fraction = readonly [numerator: number, denominator: number];

const SMALL_TERMS = 40;
const TEXTBOOK_DIGITS = 9;
const TEXTBOOK_DENOMINATOR = 1e10;
const TEXTBOOK_MIXED_LENGTH = 10;

/**
 * A fraction with a small numerator and denominator, by continued fractions in doubles, whose digits suffice
 * for its tolerances. "integer" when x is one but for rounding.
 */
function exactFraction(x: DecNum): Fraction | "integer" | undefined {
  const size = Math.abs(x.toNumber());
  // The seeds 0/1 and 1/0 start the recurrence; for 0.75 it runs through 0/1, 1/1 and 3/4.
  let [olderNumerator, numerator, olderDenominator, denominator] = [0, 1, 1, 0];
  let rest = size;
  for (let term = 0; term < SMALL_TERMS; term++) {
    const whole = Math.floor(rest);
    [olderNumerator, numerator] = [numerator, whole * numerator + olderNumerator];
    [olderDenominator, denominator] = [denominator, whole * denominator + olderDenominator];
    if (denominator > 1000 || numerator >= 10000) return undefined;
    const value = numerator / denominator;
    // Larger denominators lie closer together, so they must match more tightly.
    const tolerance = denominator <= 100 ? 1e-11 : 1e-12;
    if (Math.abs(value - size) <= Math.max(value, size) * tolerance) {
      return denominator === 1 ? "integer" : [x.isNeg() ? -numerator : numerator, denominator];
    }
    // Without a remainder the next step would divide by zero.
    if (rest === whole) return undefined;
    rest = 1 / (rest - whole);
  }
  return undefined;
}

export function fractionOf(x: DecNum, maxLen = 10, maxDen = 99999): Fraction | undefined {
  if (x.isInteger()) return undefined;
  const small = exactFraction(x);
  if (small === "integer") return undefined;
  // A small fraction that is too long ends the search; `rationalize` is not asked for another.
  if (small) return fits(small, maxLen) ? small : undefined;
  const found = rationalize(x, maxDen);
  if (!found) return undefined;
  const [numerator, denominator] = found;
  const fraction: Fraction = [numerator.toNumber(), denominator.toNumber()];
  if (denominator.eq(1) || !fits(fraction, maxLen)) return undefined;
  // The search may return a mere neighbour of x, so the quotient has to reproduce its 14 digits.
  return agreesTo14Digits(numerator.div(denominator), x) ? fraction : undefined;
}

function fits([numerator, denominator]: Fraction, maxLen: number): boolean {
  return digitCount(numerator) + digitCount(denominator) <= maxLen;
}

/** The fraction that the display has room for. */
export function displayFraction(x: DecNum, options: ExactOptions): Fraction | undefined {
  if (!options.casio) return fractionOf(x);
  const fraction = fractionOf(x, TEXTBOOK_DIGITS, TEXTBOOK_DENOMINATOR);
  if (!fraction || !options.mixed) return fraction;
  const [numerator, denominator] = fraction;
  const size = Math.abs(numerator);
  if (size <= denominator) return fraction;
  const parts = [Math.floor(size / denominator), size % denominator, denominator];
  // The count starts at 2 on top of the digits. 1001/80 is 12 41/80 and needs 2+2+2+2 = 8, which
  // fits; 100999/998 is 101 201/998 and needs 11, so it is dropped.
  const length = parts.reduce((sum, part) => sum + digitCount(part), 2);
  return length <= TEXTBOOK_MIXED_LENGTH ? fraction : undefined;
}
