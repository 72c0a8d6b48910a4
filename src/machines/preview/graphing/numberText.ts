/*
 * Writes numbers the way the graphing screens show them, to at most ten significant digits, with a
 * raised minus and ᴇ before the exponent.
 */
import { tenDigits } from "../language/tenDigits.ts";

/** ".5", "⁻2", "1.23456789ᴇ11" */
export function numberText(value: number): string {
  const { digits, exponent } = tenDigits(Math.abs(value));
  const size = digits.replace(/^0\./, ".");
  const power = exponent === undefined ? "" : `ᴇ${exponent}`.replace("-", "⁻");
  return `${value < 0 ? "⁻" : ""}${size}${power}`;
}

export function roundedText(value: number, decimals: number): string {
  return numberText(Number(value.toFixed(decimals)));
}
