/*
 * Checks which rows a key's hint has and which of them gets which description. The description
 * source is module state set by provideKeyDescriptions, so the order of the calls within the test
 * matters.
 */
import { expect, test } from "vitest";
import { buildKeyHint, type KeyHint, keyHint, provideKeyDescriptions } from "./keyHints.ts";

/** One line a layer: its prefix, its legend and what it does. */
function read(hint: KeyHint | undefined): string[] | undefined {
  return hint?.rows.map(({ via = "", legend, desc = "" }) => `${via}|${legend}|${desc}`);
}

test("a hint tells every layer of a key, with what the help centre knows about it", () => {
  provideKeyDescriptions((_, key) =>
    key === "gone" ? undefined : { p: "alone", s: "shifted", a: "letter" },
  );
  expect(read(keyHint("ti84", "sin"))).toEqual(["|sin|alone", "2nd|sin⁻¹|shifted", "alpha|E|letter"]);
  const twoShifts = (shift: string) => read(buildKeyHint("hp48", { id: "k", label: "K", shift }));
  // On a model with two shifts the single shift description goes to the left legend; the right one
  // gets it only when there is no left legend.
  expect(twoShifts("→  EDIT")).toEqual(["|K|alone", "◀|→|shifted", "▶|EDIT|"]);
  expect(twoShifts("CLEAR")).toEqual(["|K|alone", "◀|CLEAR|shifted"]);
  expect(twoShifts("  EDIT")).toEqual(["|K|alone", "▶|EDIT|shifted"]);
  provideKeyDescriptions(() => undefined);
  expect(read(keyHint("ba2", "left"))).toEqual(["|◀|"]);
  expect(keyHint("ti84", "gone")).toBeUndefined();
});
