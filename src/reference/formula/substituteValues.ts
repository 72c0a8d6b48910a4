/*
 * Rewrites a formula token by token, with numbers in place of its variables. Blanks disappear,
 * since readTokens makes no tokens of them.
 */
import type { FormulaValues } from "./compileFormula.ts";
import { plainNumber } from "./exprNumber.ts";
import { FormulaDecimal } from "./formulaDecimal.ts";
import { type FormulaToken, readTokens } from "./tokens.ts";

/**
 * Decimal places, not significant digits: 2.3000000000000003 becomes 2.3, and a value below 5e-13
 * becomes 0.
 */
const keptDecimals = 12;

function valueText(value: number | undefined): string {
  // A missing or infinite value still leaves a formula that can be read.
  if (value === undefined || !Number.isFinite(value)) return "0";
  return plainNumber(new FormulaDecimal(value).toDecimalPlaces(keptDecimals));
}

function tokenText(token: FormulaToken, values: FormulaValues): string {
  switch (token.kind) {
    case "number":
      return token.text;
    case "variable":
      // Without the check for an own key, a variable named "constructor" would find what the
      // object inherits.
      return valueText(Object.hasOwn(values, token.name) ? values[token.name] : undefined);
    case "pi":
      return "π";
    case "function":
      return token.name;
    case "open":
      return "(";
    case "close":
      return ")";
    case "negation":
      return "-";
    case "operator":
      return token.sign;
  }
}

/** The formula with its values put in: what is typed into the calculator. */
export function substituteValues(text: string, values: FormulaValues): string {
  return readTokens(text)
    .map((token) => tokenText(token, values))
    .join("");
}
