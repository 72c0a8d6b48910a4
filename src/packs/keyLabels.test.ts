/*
 * Checks how key ids and chords become readable labels, using real packs so that the expected
 * texts depend on their legends. Most cases go through `keySequenceText`, where brackets mark a
 * label taken from a shift or letter layer.
 */
import { expect, test } from "vitest";
import { findKey, keySequenceText, keyTokens } from "./keyLabels.ts";
import { legendPart } from "./legendPart.ts";

test("a shifted key is shown by the legend that its prefix selects", () => {
  expect(keyTokens("ti84", ["2nd", "sin"])).toEqual([
    { id: "2nd", label: "2nd", prefix: true },
    { id: "sin", label: "sin⁻¹", layer: "shift", base: "sin" },
  ]);
});

test.each([
  ["a chord reads like its keys", ["alpha+math"], "alpha [A]"],
  ["a second prefix is an ordinary key of the first one's layer", ["2nd", "2nd", "sin"], "2nd 2nd sin"],
  ["an unknown key takes no legend and ends the prefix", ["2nd", "nokey", "sin"], "2nd nokey sin"],
  ["the plus sign alone is no chord", ["+"], "+"],
  ["a key without a legend on the layer keeps its label", ["alpha", "up"], "alpha ▲"],
])("%s", (_, keys, text) => {
  expect(keySequenceText("ti84", keys)).toBe(text);
});

test("arrows are drawn for models that have no arrow keys", () => {
  // Without a pack, `left` falls back to the shared arrow labels and `enter` to its bare id.
  expect(keySequenceText("nomodel", ["left", "enter"])).toBe("◀ enter");
});

test("a prefix selects its half of a two-part legend", () => {
  expect([0, 1].map((part) => legendPart("R→C  C→R", part))).toEqual(["R→C", "C→R"]);
  // One blank doesn't split a legend: the whole of it belongs to part 0, and part 1 gets nothing.
  expect([0, 1].map((part) => legendPart("« »", part))).toEqual(["« »", undefined]);
  expect(legendPart("R→C  C→R", undefined)).toBe("R→C  C→R");
});

test("gaps are not keys", () => {
  expect(findKey("ti84", "_1")).toBeUndefined();
});

test("locked letters stay until their key is pressed again", () => {
  const keys = "quote alpha alpha f1 lshift div 2 alpha pow lshift div".split(" ");
  // The double `alpha` locks, so `lshift` turns X into x; 2 has no letter and keeps its label.
  // After the third `alpha`, `lshift` selects 1/x again.
  expect(keySequenceText("hp48", keys)).toBe("' α α [A] ◀ [x] 2 α yˣ ◀ [1/x]");
});

test("A-LOCK holds the letters until alpha is pressed", () => {
  const keys = "2nd alpha add 4 sin add alpha comma 2nd mode".split(" ");
  expect(keySequenceText("ti84", keys)).toBe('2nd [A-LOCK] ["] [T] [E] ["] alpha , 2nd [QUIT]');
});
