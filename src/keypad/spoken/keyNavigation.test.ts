/*
 * Lays out the real TI-84 keypad at 400 by 600 and checks where Home, End and the arrows move the
 * focus, including the arrow keys' shared disc.
 */
import { expect, test } from "vitest";
import ti84 from "../../packs/ti84.ts";
import { keypadGeometry } from "../geometry.ts";
import { discBox, keypadMetrics } from "../keyMetrics.ts";
import { nextKey } from "./keyNavigation.ts";

const geometry = keypadGeometry(ti84);
const metrics = keypadMetrics(geometry, 400, 600);
const dpad = { ids: ti84.dpad!, disc: discBox(geometry.dpad!, metrics) };

// From left to right on a disc 100 wide, right lies 20 ahead and costs 20; up lies 10 ahead and 10
// aside and costs 10 + 2.5 × 10 = 35.
test.each([
  ["5", "ArrowRight", "6"],
  ["5", "ArrowUp", "8"],
  ["5", "Home", "yeq"],
  ["5", "End", "left"],
  ["enter", "ArrowRight", undefined],
  ["enter", "ArrowDown", undefined],
  ["del", "ArrowRight", "up"],
  ["up", "ArrowRight", "right"],
  ["right", "ArrowDown", "down"],
  ["down", "ArrowLeft", "left"],
  ["left", "ArrowRight", "right"],
  ["left", "ArrowLeft", "del"],
])("from %s, %s leads to %s", (from, name, to) => {
  expect(nextKey({ keys: geometry.keys, metrics, dpad }, from, name)).toBe(to);
});
