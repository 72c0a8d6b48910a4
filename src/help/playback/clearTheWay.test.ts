/*
 * Checks with the real engines that clearTheWay followed by the start keys lets a method begin as
 * on a new calculator. Each case leaves something behind, such as an armed prefix, a half-typed
 * number, program mode or a running program, then presses the method's keys and looks for their
 * result on the display.
 */
import { expect, test } from "vitest";
import { loadEngine } from "../../machines/loader.ts";
import { pressKeys } from "../../machines/playing.ts";
import { clearTheWay } from "./clearTheWay.ts";
import { norm, screenLines, startKeys } from "./run.ts";

const pressed = (keys: string): string[] => keys.split(" ");

/** What somebody has left on the calculator, then a method's keys, then what they show. */
test.each([
  ["ba2", "cf 1 0 0 enter 2nd", "2 add 3 eq", "5.00"],
  ["ba2", "2nd", "cf", "CF0= 0.00"],
  ["ti84", "2nd", "2 add 3 enter", "2+3 5"],
  ["ti84", "alpha", "2 add 3 enter", "2+3 5"],
  ["ti84", "yeq xt 2nd", "2 add 3 enter", "2+3 5"],
  ["ti30", "2nd", "2 add 3 enter", "2+3 5"],
  ["ti30", "1 2 add", "2 add 3 enter", "2+3 5"],
  ["casio991", "shift", "2 add 3 eq", "2+3 5"],
  ["casio991", "alpha", "2 add 3 eq", "2+3 5"],
  ["casiocg", "shift", "2 add 3 exe", "2+3 5"],
  ["casiocg", "alpha", "2 add 3 exe", "2+3 5"],
  ["nspire", "ctrl", "2 add 3 enter", "2+3 5"],
  ["nspire", "1 2 add", "2 add 3 enter", "2+3 5"],
  ["hp12c", "1 2", "3 enter 4 add", "7.00"],
  ["hp12c", "f", "3 enter 4 add", "7.00"],
  ["hp12c", "g", "3 enter 4 add", "7.00"],
  ["hp12c", "f rs 1 2", "3 enter 4 add", "7.00"],
  ["hp15c", "1 2", "3 enter 4 add", "7.0000"],
  ["hp15c", "f", "3 enter 4 add", "7.0000"],
  ["hp15c", "g", "3 enter 4 add", "7.0000"],
  ["hp15c", "g rs 1 2", "3 enter 4 add", "7.0000"],
  ["hp42s", "1 2", "3 enter 4 add", "x: 7.0000"],
  ["hp42s", "shift", "3 enter 4 add", "x: 7.0000"],
  ["hp42s", "shift rs 3 sto", "3 enter 4 add", "x: 7.0000"],
  ["hp42s", "shift rs shift 6 2", "3 enter 4 add", "x: 7.0000"],
  ["hp48", "1 2", "3 enter 4 add", "1: 7"],
  ["hp48", "lshift", "3 enter 4 add", "1: 7"],
  ["hp48", "rshift", "3 enter 4 add", "1: 7"],
  ["hp48", "alpha", "3 enter 4 add", "1: 7"],
  ["hp48", "alpha alpha", "3 enter 4 add", "1: 7"],
])("%s after %s: %s ==> %s", async (model, left, keys, shown) => {
  const machine = (await loadEngine(model)).create();
  pressKeys(machine, pressed(left));
  // The indicators are passed as a function because clearTheWay reads them again after its first
  // keys.
  clearTheWay(
    model,
    (key) => pressKeys(machine, [key]),
    () => machine.screen().ind,
  );
  pressKeys(machine, [...startKeys(model), ...pressed(keys)]);
  // The spaces around both texts make whole words count: 7.00 is not found in 127.00, which a
  // leftover 12 before the 3 would give.
  expect(` ${norm(screenLines(machine.screen()).join(" "))} `).toContain(` ${shown} `);
});

// The first program stands waiting for a key, the second loops without end.
test.each(["Pause", "While 1\nEnd"])(
  "ti84: a method doesn't type into a program that runs %j",
  async (text) => {
    const machine = (await loadEngine("ti84")).create();
    machine.setProgram?.("P", text);
    const press = (key: string) => machine.press(key);
    ["prgm", "enter", "enter"].forEach(press);
    // Makes sure that the program was really called; otherwise there would be nothing to
    // interrupt.
    expect(screenLines(machine.screen()).join("")).toContain("prgmP");
    clearTheWay("ti84", press, () => machine.screen().ind);
    pressKeys(machine, [...startKeys("ti84"), "2", "add", "3", "enter"]);
    // Compares the whole display, so no trace of prgmP may remain.
    expect(norm(screenLines(machine.screen()).join(" "))).toBe("2+3 5");
  },
);
