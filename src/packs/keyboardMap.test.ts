/*
 * Checks how the shared aliases, the direction pad and a pack's own table merge into one map,
 * first on real packs and then on a small made-up one.
 */
import { expect, test } from "vitest";
import hp12c from "./hp12c.ts";
import { keyboardMap } from "./keyboardMap.ts";
import type { ModelPack } from "./pack.ts";
import ti84 from "./ti84.ts";

function packOf(ids: string[], keyboard: Record<string, string>): ModelPack {
  // The direction pad is removed because its ids would count as known keys even when `ids` lacks
  // them.
  return { ...ti84, dpad: undefined, rows: [ids.map((id) => ({ id, label: id }))], keyboard };
}

test("every shortcut of the graphing model reaches keys that it has", () => {
  const map = keyboardMap(ti84);
  expect(Object.keys(ti84.keyboard)).toHaveLength(81);
  for (const name of Object.keys(ti84.keyboard))
    expect(map.get(name), name).toEqual(ti84.keyboard[name]?.split("+"));
  expect(map.get("=")).toEqual(["2nd", "math", "1"]);
});

test("a letter typed on the computer presses the key that carries it", () => {
  for (const key of ti84.rows.flat()) {
    // E and X are outside this pattern, so their shortcuts aren't compared here.
    if (key.alpha && /^[A-DF-WYZ]$/.test(key.alpha)) {
      expect(ti84.keyboard[key.alpha]).toBe(`alpha+${key.id}`);
    }
  }
});

test("a comma is the decimal point of a model without a comma key", () => {
  expect(keyboardMap(hp12c).get(",")).toEqual(["dot"]);
  expect(keyboardMap(ti84).get(",")).toEqual(["comma"]);
});

test("a model's own table overrides the usual keys only with keys that exist", () => {
  const map = keyboardMap(
    packOf(["1", "plus", "+", "eq", "f", "up"], { "+": "+", "=": "f+gone", Tab: "f", e: "f+eq" }),
  );
  // "+" moves from its alias `plus` to the pack's own key, "=" keeps `eq` because `gone` doesn't
  // exist, and Tab is ignored.
  expect(Object.fromEntries(map)).toEqual({
    1: ["1"],
    "+": ["+"],
    Enter: ["eq"],
    "=": ["eq"],
    ArrowUp: ["up"],
    e: ["f", "eq"],
  });
});
