/*
 * Drives whole machines by key presses and compares what a user would see: screen texts, history
 * and lists, besides the saved state. The journeys come from text files in the same folder; the
 * other tests cover arbitrary keys, the computer keyboard, saving and restoring, input from
 * outside and the limit on lines. Most build a fresh machine with after() or create(), act on it,
 * and compare the screen as the single string that shown() joins with bars.
 */
import { expect, test } from "vitest";
import type { Machine } from "../contract.ts";
import { play, runJourneys, screenTexts } from "../journeys.ts";
import { create, pack } from "./index.ts";

/**
 * The pattern picks up a new cases file by itself, and each file becomes a test named after its
 * path.
 */
const cases = import.meta.glob<string>("./*.cases.txt", { query: "?raw", import: "default", eager: true });

test.each(Object.entries(cases))("%s", (_file, text) => {
  expect(runJourneys(text, create)).toEqual([]);
});

const after = (keys: string) => play(create(), keys);

/** Presses keys of a computer keyboard, as the pack maps them. */
function typeOn(machine: Machine, ...names: string[]): void {
  for (const name of names) {
    // One name may stand for several keys joined by "+", pressed in turn; a name without a mapping
    // is taken as a key id. The source matters, because the machine turns ◄ and delete into a
    // backspace just for the keyboard.
    for (const id of (pack.keyboard[name] ?? name).split("+")) machine.press(id, { source: "keyboard" });
  }
}

const shown = (machine: Machine): string => screenTexts(machine.screen()).join(" | ");

test("no key, on whatever screen, lets an exception out or a method's start keys lose their way home", () => {
  const machine = create();
  const keys = pack.rows.flat().flatMap(({ id }) => (id.startsWith("_") ? [] : [id]));
  let place = 1;
  for (let count = 0; count < 6000; count++) {
    // A fixed start gives the same key sequence on each run, so a failure can be repeated. It
    // begins 48271, 182605794; the second is divisible by 3 and so counts as a keyboard press.
    place = (place * 48271) % 2147483647;
    machine.press(keys[place % keys.length]!, place % 3 === 0 ? { source: "keyboard" } : {});
    expect(shown(machine)).not.toMatch(/undefined|NaN|Infinity/);
    if (count % 100 !== 0) continue;
    // The keys below begin with 2nd, which would cancel a pending 2nd instead of starting one, and
    // mode would then not lead home.
    if (machine.screen().ind.shift) machine.press("2nd");
    // Played from whatever screen the keys have led to, 60 times in all; 6 × 7 must still come out
    // as 42.
    play(machine, "2nd mode clear clear 6 mul 7 2nd enter");
    expect(Number(machine.history().at(-1)?.result)).toBe(42);
  }
});

// In the first row ⌫ in the empty denominator steps back behind the 5, so the 7 lands in the
// numerator. In the fourth the cursor stands before the 1, where nothing can be deleted. In the
// last ⌫ dismisses the error and removes the 0.
test.each([
  [["5", "/", "Backspace", "7"], "57/"],
  [["5", "/", "2", "Backspace", "Backspace"], "5/"],
  [["1", "2", "3", "Backspace"], "12"],
  [["1", "2", "left", "left", "Backspace"], "12"],
  [["2", "^", "3", "+", "1"], "2^3+1"],
  [["(", "1", "+", "2", ")", "/", "6"], "(1+2)/6"],
  [["9", "/", "4", "/", "5"], "(9/4)/5"],
  [["2", "^", "3", "/", "4"], "(2^3)/4"],
  [["2", "^", "(", "3", ")", "Backspace", "+", "1", ")", "2"], "2^((3+1))2"],
  [["2", "^", "(", "3", ")", "left", "4"], "2^((34))"],
  [["1", ":", "0", "Enter", "Backspace"], "1÷"],
])("the computer keyboard types %j", (names, line) => {
  const machine = create();
  typeOn(machine, ...names);
  expect(shown(machine)).toBe(line);
});

test("⌫ in the list editor deletes where the cursor stands", () => {
  const machine = after("data 1 enter right 2 enter up");
  // The cursor is on the 2 in L2. If the ◄ within ⌫ weren't undone, the deletion would hit L1
  // instead.
  typeOn(machine, "Backspace");
  expect(machine.getLists?.()).toEqual({ L1: [1], L2: [], L3: [] });
});

test("a saved state comes back whole, and a damaged one keeps what is sound", () => {
  // Fills the saved fields: an entry, a variable, another angle unit, a list, a formula, the
  // function of the table and an unfinished line.
  const machine = after(
    "1 nd 3 enter 5 sto var enter mode right enter clear data 1 enter 2 enter right " +
      "data right 1 data 1 mul 2 enter clear table var sq enter 2nd mode 2nd sq 7 right nd",
  );
  const copy = create();
  copy.restore(machine.serialize());
  expect(copy.serialize()).toBe(machine.serialize());
  expect(shown(copy)).toBe(shown(machine));
  play(copy, "clear table");
  expect(shown(copy)).toBe("TABLE SETUP | y=x² | Start=0 | Step=1");

  const saved = JSON.parse(machine.serialize());
  // Mixes bad and sound parts within one field: a wrong angle beside a valid disp, a formula for a
  // list 4 that doesn't exist, and three bad entries before a good one.
  const damaged = {
    ...saved,
    env: "{",
    set: { angle: 7, disp: "sci" },
    frm: { 4: saved.table, 1: 5 },
    entries: [
      null,
      { items: saved.table },
      { ...saved.entries[0], value: { k: "r", v: "x" } },
      saved.entries[0],
    ],
    hist: [{}, saved.hist[0]],
    line: "2",
  };
  // Restoring leaves views open, so the table setup has to be closed by hand before the home
  // screen can be compared.
  play(copy, "2nd mode");
  copy.restore(JSON.stringify(damaged));
  // This text must change nothing, so the checks below still see the result of the call before it.
  copy.restore("no state");
  expect(shown(copy)).toBe("1/3 | 1/3 | ");
  expect(copy.screen().ind).toEqual({ shift: false, angle: "DEG", extra: ["SCI"] });
  expect(copy.history()).toEqual([saved.hist[0]]);
});

test("work from another tab arrives without closing the open screen", () => {
  // Leaves the list editor open on the third place of L1, which the restored list then fills with
  // 5.
  const machine = after("data 1 enter 2 enter");
  const other = create();
  other.setLists?.({ L1: [3, 4, 5] });
  machine.restore(other.serialize());
  expect(shown(machine)).toContain("L1(3)=5");
});

test("an expression from another page is typed where it is seen", () => {
  const cases: [text: string, line: string, result: string][] = [
    ["2*pi+X", "2×π+x", "2π"],
    ["x(x+1)", "x(x+1)", "0"],
    ["1e-5", "1ᴇ-5", "1E-5"],
    ["sqrt(16)/-2", "sqrt(16)÷−2", "-2"],
    ["1 3/4", "1⌟3/4", "1 3/4"],
    ["2³√(8)", "2³√(8)", "4"],
    ["Y2", "y2", "0"],
  ];
  for (const [text, line, result] of cases) {
    // Starts on the mode screen to show that input() closes it and types into the home line.
    const machine = after("mode");
    machine.input?.(text);
    expect(shown(machine)).toBe(line);
    play(machine, "enter");
    expect(machine.history().at(-1)).toMatchObject({ input: line, result });
  }
});

test("lists are exchanged by name, and a formula doesn't take them back", () => {
  const machine = after("data 1 enter 2 enter right data right 1 data 1 mul 2 enter");
  // The name " l2 " is accepted despite its spaces and small letter, and NaN is dropped. List1
  // isn't taken as a name, so L1 keeps 1 and 2. L2 had the formula L1 × 2, yet opening the editor
  // again leaves 7 and 8 in place.
  machine.setLists?.({ " l2 ": [7, Number.NaN, 8], List1: [9] });
  play(machine, "clear data");
  expect(machine.getLists?.()).toEqual({ L1: [1, 2], L2: [7, 8], L3: [] });
});

test("exact answers follow the member that exam practice replaces", () => {
  const machine = after("1 nd 2 enter");
  // Taken out before it is replaced; call() gives it back its machine, whose settings it reads.
  const { dispOpts } = machine;
  machine.dispOpts = (exact, mixed) => ({
    ...dispOpts?.call(machine, exact, mixed),
    exact: false,
    fracOnly: false,
  });
  // The entry was made before the replacement, so its answer is formatted anew when the screen is
  // drawn.
  expect(shown(machine)).toBe("1/2 | 0.5 | ");
  // Neither toggle may bring back the exact form: 1/4 still ends as 0.25.
  play(machine, "toggle toggle 1 nd 4 enter");
  expect(machine.history().at(-1)?.result).toBe("0.25");
});

test("the function of the table outlives a reset", () => {
  // The last 2 picks the second line of the reset menu, Yes.
  expect(shown(after("table var enter 2nd mode 2nd 0 2 table"))).toBe("TABLE SETUP | y=x | Start=0 | Step=1");
});

test("only the last forty lines stay", () => {
  const machine = create();
  for (let n = 1; n <= 41; n++) play(machine, `${[...`${n}`].join(" ")} enter`);
  // Fifty presses are more than there are lines, so the selection ends on the oldest one left,
  // which is 2 because 1 has dropped out.
  play(machine, Array(50).fill("up").join(" "));
  expect(shown(machine)).toBe("2 | 2 | 3 | 3");
  // The history has a limit of its own and still holds all 41 results.
  expect(machine.history()).toHaveLength(41);
});
