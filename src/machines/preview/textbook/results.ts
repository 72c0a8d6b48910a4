/*
 * Writes a value both as plain text and as a math node, from the same digits, so that the two
 * agree. textbookResult tries a fraction first and leaves whole numbers, values without a fitting
 * fraction and requested decimals to decimalResult.
 */
import type { MathNode } from "../../../base/mathNode.ts";
import { tenDigits } from "../language/tenDigits.ts";
import { fractionOf } from "./fractions.ts";

export interface ShownResult {
  readonly text: string;
  readonly math: MathNode;
}

function decimalResult(value: number): ShownResult {
  const { digits, exponent } = tenDigits(Math.abs(value));
  const mantissa = `${value < 0 ? "−" : ""}${digits}`;
  if (exponent === undefined) return { text: mantissa, math: mantissa };
  const power = String(exponent).replace("-", "−");
  return {
    text: `${mantissa}×10^${power}`,
    math: { t: "row", c: [`${mantissa}×`, { t: "sup", b: "10", e: power }] },
  };
}

/** A fraction where there is one, unless decimals are asked for. */
export function textbookResult(value: number, decimal: boolean): ShownResult {
  const fraction = decimal ? undefined : fractionOf(value);
  // A q of 1 means that the value lies within the tolerance of a whole number, which needs no bar.
  if (!fraction || fraction.q === 1) return decimalResult(value);
  const [p, q] = [Math.abs(fraction.p), fraction.q].map(String) as [string, string];
  const math: MathNode = { t: "frac", n: p, d: q };
  if (value > 0) return { text: `${p}/${q}`, math };
  // The sign stands before the bar, not in the numerator: −0.5 reads −1/2.
  return { text: `−${p}/${q}`, math: { t: "row", c: ["−", math] } };
}
