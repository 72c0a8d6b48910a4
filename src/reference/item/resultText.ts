import type { FormulaValues } from "../formula/index.ts";
import type { FormulaDef } from "../library/item.ts";

const shownDigits = 10;

/** The formula's value, or null where it has no real one. */
export function formulaResultText(formula: FormulaDef, values: FormulaValues): string | null {
  try {
    const value = formula.computeDecimal(values);
    return value.isFinite() ? value.toSignificantDigits(shownDigits).toString() : null;
  } catch {
    return null;
  }
}
