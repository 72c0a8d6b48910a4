import type { FormulaValues } from "../formula/index.ts";
import type { VariableDef } from "../library/item.ts";

const drawnSize = 10;

/** The lengths in proportion to the longest: drawings have no digits for those of an atom or a galaxy. */
export function drawnValues(variables: readonly VariableDef[], values: FormulaValues): FormulaValues {
  const lengths = variables.filter(({ unit }) => unit === "length").map(({ key }) => key);
  const longest = Math.max(...lengths.map((key) => values[key]!));
  return {
    ...values,
    ...Object.fromEntries(lengths.map((key) => [key, (drawnSize * values[key]!) / longest])),
  };
}
