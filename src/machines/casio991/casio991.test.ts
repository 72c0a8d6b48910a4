/*
 * Drives whole machines by key names and compares the text of their screens, their data columns or
 * their stored state. Most checks start from a new machine that after has played keys on, and
 * shown joins the lines of its screen with " | ". The tests of storage go through serialize and
 * restore, either into a second machine or back into the same one.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import type { ExactOptions } from "../../numeric/index.ts";
import { play, runJourneys, screenTexts } from "../journeys.ts";
import { create, pack } from "./index.ts";
import { Casio991Machine } from "./machine.ts";

// Comparing the outcome with an empty list, rather than its length, makes a failing run print what
// the list holds.
test.each(["calculations", "variables", "apps/applications"])("journeys: %s", (name) => {
  const cases = readFileSync(new URL(`./${name}.cases.txt`, import.meta.url), "utf8");
  expect(runJourneys(cases, create)).toEqual([]);
});

const after = (keys: string) => play(new Casio991Machine(), keys);

const shown = (machine: Casio991Machine): string => screenTexts(machine.screen()).join(" | ");

/**
 * The second machine has nothing but what serialize wrote, so state that is left out of the string
 * shows up as a difference.
 */
function reloaded(machine: Casio991Machine): Casio991Machine {
  const fresh = new Casio991Machine();
  fresh.restore(machine.serialize());
  return fresh;
}

test.each([
  ["a result", "1 frac 3 eq"],
  ["a half-typed fraction", "1 add 2 frac"],
  ["a result in another base", "menu 3 2 5 5 eq log"],
  ["the function of a table", "shift menu 3 1 2 menu 9 alpha rparen sq"],
])("a reload keeps %s", (_, keys) => {
  const machine = after(keys);
  expect(shown(reloaded(machine))).toBe(shown(machine));
});

// The keys store 7 in A, fill the x column with 4 and 5, define MatA as 8 and 9, and then stop
// inside another form. That form is not restored, so the screen is empty at first; the three
// stored things are then read back one by one.
test("a reload in the middle of a form loses nothing that was stored", () => {
  const machine = reloaded(
    after("7 shift rcl neg menu 6 1 4 eq 5 eq menu 4 optn 1 1 1 2 8 eq 9 eq optn 2 1 3"),
  );
  expect(shown(machine)).toBe("");
  play(machine, "optn 3 eq");
  expect(shown(machine)).toBe("MatA | [[8 9]]");
  expect(machine.getLists()).toEqual({ x: [4, 5], y: [0, 0], Freq: [1, 1] });
  play(machine, "menu 1 alpha neg eq");
  expect(shown(machine)).toBe("A | 7");
});

// The restore falls between the last x and the move to y, so the way to the next column must not
// depend on objects that restoring replaces.
test("▶ leads from the last x to the first y also when another tab's work has arrived", () => {
  const machine = after("menu 6 2 1 eq 2 eq 3 eq");
  machine.restore(machine.serialize());
  play(machine, "right 3 eq 5 eq 7 eq");
  expect(machine.getLists()).toMatchObject({ x: [1, 2, 3], y: [3, 5, 7] });
});

// Text that cannot be parsed leaves the machine as it was. In a state that can be parsed, each bad
// value falls back by itself: "toString" is a name that plain objects inherit, so looking up the
// application must not accept it, and 99 decimals become Norm 1 while the valid "ab/c" beside them
// is kept.
test("a damaged state costs only what is damaged", () => {
  const machine = after("5 eq");
  machine.restore("not JSON");
  expect(shown(machine)).toBe("5 | 5");
  const saved = JSON.parse(machine.serialize());
  const damaged = {
    ...saved,
    app: "toString",
    set: { num: { k: "fix", n: 99 }, frac: "ab/c" },
    preAns: { k: "r", v: "x" },
  };
  machine.restore(JSON.stringify(damaged));
  expect(shown(machine)).toBe("5 | 5");
  expect(machine.set).toMatchObject({ num: { k: "norm", n: 1 }, frac: "ab/c" });
  // An empty list marked as a Pol( result lacks the two numbers that such a result has, so it must
  // be shown as a plain list.
  machine.restore(JSON.stringify({ ...saved, res: { ...saved.res, value: { k: "l", v: [] }, pr: "pol" } }));
  expect(shown(machine)).toBe("5 | {}");
  machine.restore("{}");
  expect(shown(machine)).toBe("");
});

// X holds 7 here, so 2sin(30)+x is 1 + 7 = 8, and x(x+1) is the product 7 × 8 = 56.
test("typed expressions mean what they say", () => {
  const cases = [
    ["2sin(30)+x", "8"],
    ["x(x+1)", "56"],
    ["1e-5*10^5", "1"],
    ["pi/pi−1", "0"],
  ] as const;
  for (const [text, result] of cases) {
    const machine = after("7 shift rcl rparen menu 9");
    machine.input(text);
    machine.press("eq");
    expect(shown(machine).split(" | ").at(-1), text).toBe(result);
  }
});

// In 3x2 a digit follows the x, so it does not count as an unknown and = evaluates at once. In
// 2x+3 the = is first written into the line, and Enter takes it off again before evaluating; X is
// 0, which leaves 3.
test("a typed = belongs to the equation behind an unknown, and elsewhere asks for the value", () => {
  const cases = [
    ["x ^ 2 - 5 x = 6", "x^2−5x=6"],
    ["r x = 3", "√x=3"],
    ["2 x + 3 = Enter", "2x+3 | 3"],
    ["3 x 2 =", "3x2 | 0"],
    ["2 + 3 =", "2+3 | 5"],
  ] as const;
  for (const [names, display] of cases) {
    const machine = after("");
    for (const name of names.split(" ")) {
      // One typed key can stand for several machine keys joined by "+"; a name without an entry is
      // used as a key itself.
      for (const id of (pack.keyboard[name] ?? name).split("+"))
        machine.press(id, { source: "keyboard", typed: name });
    }
    expect(shown(machine), names).toBe(display);
  }
});

// The letter in front of a result names its base, so h0000003F is 63 in a decimal line. A plain 26
// is decimal and becomes 1A in a hexadecimal one, where F×1A = 15 × 26 = 390 = 186. The E in
// h000004E8 is a digit, not an exponent.
test("a result of the history keeps its value in another number base and angle unit", () => {
  const cases = [
    ["menu 3 pow 3 tan eq ac", "h0000003F", "h0000003F | 0000003F"],
    ["menu 3 pow 3 tan eq menu 1 2 mul", "h0000003F", "2×63 | 126"],
    [
      "menu 3 log 1 0 eq menu 3",
      "b00000000000000000000000000000010",
      "b00000000000000000000000000000010 | 2",
    ],
    ["2 6 eq menu 3 pow tan", "26", "F×1A | 00000186"],
    ["menu 3 pow 4 cos 8 eq ac", "h000004E8", "h000004E8 | 000004E8"],
    ["1 2 5 6 eq menu 3 pow", "1256", "4E8 | 000004E8"],
    ["neg 1 eq menu 3 ln", "-1", "37777777777 | 37777777777"],
    ["1 2 dms 3 0 dms eq shift menu 2 2", `12°30'0"`, `(12°30°0°) | 12°30'0"`],
    // A division of whole numbers would give 0.
    ["1 div 3 eq menu 3", "1/3", "Syntax ERROR | [AC] :Cancel | [◀][▶]:Goto"],
  ] as const;
  for (const [keys, result, display] of cases) {
    const machine = after(keys);
    expect(machine.history()[0]?.result).toBe(result);
    machine.input(result, { source: "history" });
    expect(shown(play(machine, "eq")), keys).toBe(display);
  }
  // As older versions stored it.
  const machine = after("");
  machine.input("000000FF", { source: "history" });
  expect(shown(play(machine, "eq"))).toBe("255 | 255");
});

// Column names match whatever their case and surrounding spaces, and unknown ones are ignored. The
// fourth y has no x beside it and drops out; with it, the fit could not be exact.
test("imported data fill the columns, whose lengths then agree", () => {
  const machine = after("menu 6 1");
  machine.setLists({ X: [1, 2, 3], " y ": [2, 4, 6, 8], other: [1] });
  play(machine, "optn 3");
  expect(shown(machine)).toBe("y=a+bx | a=0 | b=2 | r=1");
  // The y column is not given, so it stays, cut to two rows. The missing second frequency becomes
  // 1.
  machine.setLists({ x: [1, 2], freq: [5] });
  expect(machine.getLists()).toEqual({ x: [1, 2], y: [2, 4], Freq: [5, 1] });
  expect(machine.set.freq).toBe(true);
  // Unlike y above, frequencies that are not given do not stay: the 5 goes back to 1.
  machine.setLists({ x: [1, 2], y: [3, 4] });
  expect(machine.getLists().Freq).toEqual([1, 1]);
});

test("where only decimals are allowed, no page shows an exact form", () => {
  const decimalsOnly = (machine: Casio991Machine): void => {
    // The method is called without its object below, so it has to be bound first.
    const own = machine.dispOpts.bind(machine);
    machine.dispOpts = (exact: boolean, mixed?: boolean): ExactOptions => ({
      ...own(exact, mixed),
      exact: false,
      fracOnly: false,
    });
  };
  const cases = [
    ["sqrt 2 eq sd", "√2 | 1.414213562"],
    [
      "menu neg 2 2 1 eq 0 eq neg 2 eq",
      "x1=1.414213562 | x2=-1.414213562 | x-Value Minimum=0 | y-Value Minimum=-2",
    ],
    ["menu neg 2 3 1 eq neg 5 eq 5 eq neg 1 eq", "x1=3.732050808 | x2=1 | x3=0.2679491924"],
    ["menu hyp 1 2 eq 3 eq 1 eq", "X=0.6666666667"],
  ] as const;
  for (const [keys, text] of cases) {
    const machine = new Casio991Machine();
    decimalsOnly(machine);
    play(machine, keys);
    expect(shown(machine), keys).toBe(text);
  }
});

test("no key breaks the machine, in whatever order", () => {
  const keys = pack.rows.flat().map(({ id }) => id);
  const machine = new Casio991Machine();
  let place = 1;
  for (let count = 0; count < 3000; count++) {
    // The fixed start gives the same 3000 keys in each run, so a failure can be repeated. The
    // products stay below 2^53 and are therefore exact.
    place = (place * 48271) % 2147483647;
    machine.press(keys[place % keys.length]!);
    machine.screen();
  }
  expect(reloaded(machine).serialize()).toBe(machine.serialize());
});
