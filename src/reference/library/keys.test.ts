/*
 * Plays the keystrokes of the library's formulas on a simulated calculator and compares the
 * display with the computed value. This runs for each family of keys, with the default values and
 * with a second set; mismatches are collected, so that one run names them all.
 */
import { expect, test } from "vitest";
import { type FormulaValues, keyFamilies } from "../formula/index.ts";
import { keyPlayer } from "../formula/keyPlayer.ts";
import { libraryItems } from "./findItem.ts";
import { defaultValues, type FormulaDef, type VariableDef } from "./item.ts";

/** Values that have signs and decimals wherever the item takes them. */
function otherValues(variables: readonly VariableDef[]): FormulaValues {
  const other = ({ unit, default: value, min }: VariableDef) => {
    if (unit === "count") return value + 1;
    // A default of 2 becomes -3.5 where negative values are allowed and 2.5 elsewhere; counts only
    // go up by one, to stay whole.
    return min < 0 ? -1.5 * value - 0.5 : 1.25 * value;
  };
  return Object.fromEntries(variables.map((variable) => [variable.key, other(variable)]));
}

test.each(keyFamilies)("%s keys give what the library shows", async (name) => {
  const shownAfter = await keyPlayer(name);
  const wrong: string[] = [];
  const check = (id: string, formula: FormulaDef, values: FormulaValues) => {
    const value = formula.computeDecimal(values).toNumber();
    const keys = formula.keystrokes(values)[name];
    // Where the formula has no finite value, there is nothing to compare.
    if (!Number.isFinite(value)) return;
    const shown = shownAfter(keys);
    // The error is relative above 1 and absolute below. The negated comparison also catches a
    // display of NaN.
    if (!(Math.abs(shown - value) <= 1e-9 * Math.max(1, Math.abs(value))))
      wrong.push(`${id} ${formula.id}: ${keys.join(" ")} shows ${shown} for ${value}`);
  };
  for (const { id, variables, formulas } of libraryItems)
    for (const formula of formulas)
      for (const values of [defaultValues(variables), otherValues(variables)]) check(id, formula, values);
  expect(wrong).toEqual([]);
});
