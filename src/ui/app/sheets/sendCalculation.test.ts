/*
 * Checks on real engines that a sent calculation comes out right although the calculator was left
 * in the middle of something, such as a half-typed sum, a division by zero or an opened menu. Each
 * row brings a new machine into that state, sends the expression, presses the enter keys and
 * compares the newest result in the history.
 */
import { expect, test } from "vitest";
import { loadEngine } from "../../../machines/loader.ts";
import { pressKeys } from "../../../machines/playing.ts";
import type { AngleUnit } from "../../../machines/screen.ts";
import { sendCalculation } from "./sendCalculation.ts";

/** What the calculator was left with, then a calculation of the library and what it gives. */
test.each<[string, string, string, AngleUnit, string, string]>([
  ["ti84", "1 add", "2*π", "RAD", "enter", "6.283185307"],
  ["ti84", "1 div 0 enter", "2*3", "RAD", "enter", "6"],
  ["ti84", "math", "sin(60)", "DEG", "enter", ".8660254038"],
  ["ti30", "1 add 2nd", "cos(π/3)", "RAD", "enter", "1/2"],
  ["casio991", "1 div 0 eq shift", "2*3", "RAD", "eq", "6"],
  ["casiocg", "shift menu", "asin(1/2)", "DEG", "exe", "30"],
  ["nspire", "menu", "2*3", "RAD", "enter", "6"],
  ["hp48", "7 lshift", "sin(30)", "DEG", "enter eval", "'1/2'"],
])("%s after %s: %s in %s", async (modelId, left, expression, angle, enter, result) => {
  const machine = (await loadEngine(modelId)).create();
  pressKeys(machine, left.split(" "));
  // The screen is asked for at each call of current, so sendCalculation sees the angle unit as it
  // is after its clearing keys.
  const calculator = {
    modelId,
    machine,
    live: { current: () => ({ screen: machine.screen() }) },
    press: (key: string) => pressKeys(machine, [key]),
    input: (text: string) => machine.input?.(text),
  };
  expect(sendCalculation(calculator as never, expression, angle)).not.toBe(false);
  pressKeys(machine, enter.split(" "));
  expect(machine.history().at(-1)?.result).toBe(result);
});
