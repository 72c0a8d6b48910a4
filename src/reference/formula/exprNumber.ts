import { FormulaDecimal } from "./formulaDecimal.ts";

const keptDigits = 12;

/** A number as calculators read it: plain digits, never `1e-7`; a negative one in parentheses. */
export function plainNumber(value: FormulaDecimal): string {
  return value.isNeg() ? `(${value.toFixed()})` : value.toFixed();
}

/** A computed number for the calculator, to 12 digits; empty when there is none to send. */
export function exprNumber(value: number): string {
  return Number.isFinite(value) ? plainNumber(new FormulaDecimal(value).toSignificantDigits(keptDigits)) : "";
}
