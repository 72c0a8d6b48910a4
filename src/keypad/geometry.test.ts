/*
 * Checks how keys are laid out in cell units and how the cells are then sized in pixels. Small
 * packs are written as strings, through rowOf and packOf, so that expected positions can be
 * counted by hand; the real ti84 pack covers the d-pad and the lower menu row.
 */
import { expect, test } from "vitest";
import type { KeyDef, ModelPack } from "../packs/pack.ts";
import ti84 from "../packs/ti84.ts";
import { cellSize, chooseKeypadGeometry, keypadGeometry, placeKeyRows } from "./geometry.ts";

/** "a b2 _" is a row of a key, a key two rows high and a gap. */
function rowOf(text: string): KeyDef[] {
  return text.split(" ").map((word) => ({ id: word, label: word, h: word.endsWith("2") ? 2 : undefined }));
}

/**
 * The d-pad is dropped so that no key is taken out as an arrow; everything else, such as the
 * family, stays that of ti84.
 */
function packOf(...rows: string[]): ModelPack {
  return { ...ti84, dpad: undefined, rows: rows.map(rowOf) };
}

test("a tall key keeps its column in the next row", () => {
  const { raw, totals } = placeKeyRows(["a b2 c", "d e", "_ f g"].map(rowOf));
  expect(raw.map(({ key, r, x }) => [key.id, r, x])).toEqual([
    ["a", 0, 0],
    ["b2", 0, 1],
    ["c", 0, 2],
    ["d", 1, 0],
    ["e", 1, 2],
    ["f", 2, 1],
    ["g", 2, 2],
  ]);
  // In the last row the gap takes column 0. The tall key reserves only row 1, so f may use column
  // 1 again.
  expect(totals).toEqual([3, 3, 3]);
});

test("a short row is stretched to end flush with the widest", () => {
  const { keys, cols } = keypadGeometry(packOf("a b c d e f", "g h i j k"));
  expect(cols).toBe(6);
  // Five keys stretched to six columns are 6 / 5 = 1.2 wide each, and the fifth starts at 4 × 1.2
  // = 4.8.
  expect(keys.at(-1)).toMatchObject({ x: 4.8, w: 1.2, y: 1 });
});

test("the graphing model's arrows become one d-pad over four cells, its menu row is lower", () => {
  const { keys, dpad, height } = keypadGeometry(ti84);
  expect(keys).toHaveLength(46);
  expect(dpad).toMatchObject({ x: 3, w: 2, h: 2 });
  expect(dpad?.y).toBeCloseTo(0.82 + 0, 12);
  expect(height).toBeCloseTo(9.82, 12);
  expect(keypadGeometry(ti84, false, 1).height).toBe(10);
});

test("a wide keypad folds only where no key stands across the middle", () => {
  const wide = packOf("a b c d e f g h i j", "k l m n o p q r s t");
  const folded = keypadGeometry(wide, true);
  expect([folded.cols, folded.height]).toEqual([5, 4]);
  expect(folded.keys.find((rect) => rect.key.id === "f")).toMatchObject({ x: 0, y: 2 });
  // Three keys stretched over ten columns put b from 3.33 to 6.67, across the middle at 5, so the
  // fold is refused.
  expect(keypadGeometry(packOf("a b c d e f g h i j", "a b c"), true).cols).toBe(10);
  expect(keypadGeometry(packOf("a b c d e f g"), true).cols).toBe(7);
  // Folded, the keypad's aspect is 5 × 1.28 / 4 = 1.6; flat, it is 10 × 1.28 / 2 = 6.4. Each
  // target matches one shape exactly.
  expect(chooseKeypadGeometry(wide, 1.6).cols).toBe(5);
  expect(chooseKeypadGeometry(wide, 6.4).cols).toBe(10);
});

// In the wide box a cell would be 500 by 50, so its width is cut to 50 × 2.048 = 102.4 and the
// spare 795.2 is halved into ox.
test.each([
  ["a very wide box", 1000, 100, { cellW: 102.4, cellH: 50, ox: 397.6, oy: 0 }],
  ["a very tall box", 64, 1000, { cellW: 32, cellH: 43.75, ox: 0, oy: 456.25 }],
  ["a fitting box", 128, 100, { cellW: 64, cellH: 50, ox: 0, oy: 0 }],
])("cells stay pressable in %s", (_, width, height, cell) => {
  const found = cellSize({ cols: 2, height: 2 }, width, height);
  for (const side of ["cellW", "cellH", "ox", "oy"] as const)
    expect(found[side], side).toBeCloseTo(cell[side], 9);
});

test("a pack without keys has a keypad without keys", () => {
  expect(keypadGeometry({ ...ti84, rows: [] })).toMatchObject({ keys: [], cols: 1, height: 0 });
});
