/*
 * Checks how a pack's keys are divided into sections, laid out in rows and fitted into tiles. The
 * real packs show that no key is lost or doubled and pin the rows of two models, while small packs
 * built here each isolate a few rules. Rows are mostly compared as key ids, with gaps as an
 * underscore or their width, so a change of order fails too.
 */
import { expect, test } from "vitest";
import { packModelIds, packsByModel } from "../../../../packs/allPacks.ts";
import { isGap, type KeyDef, type ModelPack } from "../../../../packs/pack.ts";
import { keypadSections } from "./keypadSections.ts";
import { bestFlowColumns, sectionFits } from "./sectionFit.ts";
import { flowColumnChoices, sectionRows } from "./sectionRows.ts";

/**
 * A section that doesn't exist gives no rows, so the comparison fails with the expected rows as
 * missing.
 */
function drawnRows(model: string, id: string): string[] {
  const section = keypadSections(packsByModel[model] as ModelPack).find((entry) => entry.id === id);
  if (!section) return [];
  return sectionRows(section).map((row) => row.map((key) => (isGap(key) ? "_" : key.id)).join(" "));
}

/**
 * The given fields are spread last and therefore override the defaults.
 */
function packOf(rows: readonly (readonly KeyDef[])[], fields: Partial<ModelPack> = {}): ModelPack {
  const screen = { kind: "pixel", cols: 16, rows: 4 } as const;
  return { model: "test", family: "ti", displayName: "", screen, keyboard: {}, rows, ...fields };
}

const letters = (text: string) => [...text].map((label): KeyDef => ({ id: label, label, style: "alpha" }));

test("every key of every model can be pressed in exactly one section", () => {
  for (const model of packModelIds) {
    const pack = packsByModel[model] as ModelPack;
    // Gaps are left out on both sides, as only real keys must match. Sorting ignores the order but
    // keeps duplicates, so a key drawn twice fails as surely as a missing one.
    const keys = pack.rows.flat().filter((key) => !isGap(key));
    const drawn = keypadSections(pack).flatMap((section) => sectionRows(section).flat());
    expect(
      drawn
        .filter((key) => !isGap(key))
        .map((key) => key.id)
        .sort(),
      model,
    ).toEqual(keys.map((key) => key.id).sort());
  }
});

test.each([
  ["ti84", "numpad", ["comma lparen rparen div", "7 8 9 mul", "4 5 6 sub", "1 2 3 add", "0 dot neg enter"]],
  ["ti84", "nav", ["_ up _", "left _ right", "_ down _"]],
  ["ti84", "function", ["yeq window zoom trace graph"]],
  ["ti84", "control", ["2nd mode del alpha clear on"]],
  ["ba2", "numpad", ["lp rp yx div", "7 8 9 mul", "4 5 6 sub", "1 2 3 add", "0 dot neg eq"]],
  ["ba2", "function", ["cpt enter cf npv irr n iy pv pmt fv"]],
  ["ba2", "nav", ["up down"]],
])("%s shows its %s keys in their rows", (model, section, rows) => {
  expect(drawnRows(model, section)).toEqual(rows);
});

// Style alone doesn't decide: "power" and "divide" are both operators, yet only the latter joins
// the number pad, and of the two clear keys "ac" goes there while "on" goes to the controls. The
// row of eight letters becomes a section of its own, but the row of three ends up among the
// controls.
test("keys are sorted by what they do", () => {
  const keys: KeyDef[] = [
    { id: "power", label: "^", style: "op" },
    { id: "7", label: "7" },
    { id: "divide", label: "÷", style: "op" },
    { id: "ac", label: "AC", style: "clear" },
    { id: "on", label: "ON", style: "clear" },
  ];
  const sections = keypadSections(packOf([keys, letters("abcdefgh"), letters("xyz")]));
  expect(
    Object.fromEntries(sections.map((section) => [section.id, section.keys.map((key) => key.id)])),
  ).toEqual({
    control: ["on", "x", "y", "z"],
    sci: ["power"],
    numpad: ["7", "divide", "ac"],
    letters: [..."abcdefgh"],
  });
});

// The plus key is two rows tall, so the second row ends after "5" without a gap where that key
// reaches down. In the third row "ln" stands under "7" and belongs elsewhere, which leaves a gap
// of width 1 before "0".
test("a number pad without rows of its own keeps its columns and the room of tall keys", () => {
  const num = (id: string, fields: Partial<KeyDef> = {}): KeyDef => ({
    id,
    label: id,
    style: "num",
    ...fields,
  });
  const sin: KeyDef = { id: "sin", label: "sin" };
  const pack = packOf([
    [sin, num("7"), num("8"), num("+", { h: 2 })],
    [{ ...sin, id: "cos" }, num("4"), num("5")],
    [{ ...sin, id: "tan" }, { ...sin, id: "ln" }, num("0"), num(".")],
  ]);
  const grid = sectionRows(keypadSections(pack).find((section) => section.id === "numpad") ?? expect.fail());
  expect(grid.map((row) => row.map((key) => (isGap(key) ? key.w : key.id)))).toEqual([
    ["7", "8", "+"],
    ["4", "5"],
    [1, "0", "."],
  ]);
});

test("flowing keys take the columns that make them largest", () => {
  const flow = (count: number) => {
    const pack = packOf([Array.from({ length: count }, (_, index) => ({ id: `k${index}`, label: "fn" }))]);
    return { pack, section: keypadSections(pack)[0] ?? expect.fail() };
  };
  // Six to nine columns are missing because ten keys would still need two rows, as with five
  // columns.
  expect(flowColumnChoices(flow(10).section)).toEqual([1, 2, 3, 4, 5, 10]);
  // Seven keys in three columns leave one for the last row, where a gap of width 2 or a wider key
  // would both fill the line; here two entries of widths 1 and 2 add up to three.
  expect(sectionRows(flow(7).section, 3).map((row) => row.map((key) => key.w ?? 1))).toEqual([
    [1, 1, 1],
    [1, 1, 1],
    [1, 2],
  ]);
  const six = flow(6);
  expect(bestFlowColumns(six.pack, six.section, { w: 300, h: 100 })).toBe(3);
  // Two rows of three keys of 36 pixels, and the tile's inset round them.
  expect(sectionFits(six.pack, [six.section], "sci", 3 * 36 + 20, 2 * 36 + 20, 10)).toBe(true);
  // One pixel less is enough to fail: the width needed is 128, and this is 127.
  expect(sectionFits(six.pack, [six.section], "sci", 3 * 36 + 19, 2 * 36 + 20, 10)).toBe(false);
});
