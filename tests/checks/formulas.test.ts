import { expect, test } from "vitest";
import { evaluateNode } from "../../src/grapher/evaluate/index.ts";
import { parseLine } from "../../src/grapher/language/index.ts";
import { libraryItems } from "../../src/reference/library/findItem.ts";
import { defaultValues, type LibraryItem } from "../../src/reference/library/item.ts";

/** As the graph page names what TeX writes: x1 is x_1 there. */
const graphName = (letter: string) => letter.replace("theta", "θ").replace(/^([a-z])(\d)$/i, "$1_$2");

/** Larger than what an item starts with: there, a 1 would hide a wrong factor. */
const enteredValues = ({ variables }: LibraryItem) =>
  Object.fromEntries(Object.entries(defaultValues(variables)).map(([letter, value]) => [letter, value + 2]));

/** A formula's letters: what a person enters, and what the item's other formulas find. */
function lettersOf(item: LibraryItem): ReadonlyMap<string, number> {
  const entered = enteredValues(item);
  const found = item.formulas.map(({ latex, computeDecimal }) => {
    const letter = latex.split("=")[0]!.replace("\\", "").trim();
    return [letter, Number(computeDecimal(entered))] as const;
  });
  return new Map([...found, ...Object.entries(entered)].map(([name, value]) => [graphName(name), value]));
}

/** The value of what stands behind the equals sign; nothing where the graph page can't read it. */
function shownValue(latex: string, consts: ReadonlyMap<string, number>, deg: boolean): number | undefined {
  try {
    const node = parseLine(latex.replace(/^.*?(?:=|\\approx)/, ""), { userFns: new Set() });
    return Number(evaluateNode(node, { consts, fns: new Map(), deg }));
  } catch {
    return undefined;
  }
}

test("a formula is computed as it is written", () => {
  const read = libraryItems.flatMap((item) => {
    const letters = lettersOf(item);
    return item.formulas.flatMap(({ id, latex, computeDecimal }) => {
      // Angles are entered in degrees, but π/n is in radians.
      const shown = [true, false].flatMap((deg) => shownValue(latex, letters, deg) ?? []);
      const value = Number(computeDecimal(enteredValues(item)));
      const agrees = shown.some((number) => Math.abs(number - value) <= 1e-9 * Math.abs(number));
      return shown.length > 0 ? [{ name: `${item.id}: ${id}`, agrees, latex, shown, value }] : [];
    });
  });
  expect(read.filter(({ agrees }) => !agrees)).toEqual([]);
  expect(read.length).toBeGreaterThan(160);
});
