/*
 * Tests the calculator from outside: keys go in as text, and the display, the listing, the history
 * and the saved state are compared with what is expected. In the key strings a space separates
 * entries and a plus sign joins the keys of one command, so `g+4 8` and `g+4+8` press the same
 * keys. Tests of long runs replace the clock, so they needn't wait. The later tests hand a
 * serialized state to a second machine, whole, merged or damaged, and go on calculating there.
 */
import { readFileSync } from "node:fs";
import { afterEach, expect, test, vi } from "vitest";
import type { Machine } from "../contract.ts";
import { play, runJourneys, screenTexts } from "../journeys.ts";
import { keepUnfinished } from "../savedWork.ts";
import { create } from "./index.ts";
import { savedForm } from "./savedState.ts";

/**
 * The last text on the screen, with runs of spaces made one so that the digit layout doesn't
 * matter.
 */
const shown = (machine: Machine): string =>
  screenTexts(machine.screen()).at(-1)?.replace(/\s+/g, " ").trim() ?? "";

/**
 * Each call without a machine gets a new one; given a machine, the keys continue its work.
 */
const after = (keys: string, machine = create()) => play(machine, keys);

// The replaced clock must not reach the next test.
afterEach(() => {
  vi.restoreAllMocks();
});

// The cases stand in text files beside this one. An empty list means that no journey failed.
test.each(["calculator", "programs"])("journeys: %s", (name) => {
  const cases = readFileSync(new URL(`./${name}.cases.txt`, import.meta.url), "utf8");
  expect(runJourneys(cases, create)).toEqual([]);
});

test.each([
  ["g+8 f+rcl", "", "RAD", "USER"],
  ["g+9 f+rcl g+rs g", "g", "GRAD", "USER PRGM"],
  ["g+4 8 f", "f", "DEG", "C"],
])("after %s the display lights %s %s %s", (keys, prefix, angle, words) => {
  const { shift, alpha, extra, ...rest } = after(keys).screen().ind;
  expect([shift ? "f" : alpha ? "g" : "", rest.angle, extra?.join(" ")]).toEqual([prefix, angle, words]);
});

test("a listing tells the key codes and the names, and is read back from either", () => {
  // USER mode is switched on before the last √x key, so that key enters GSB A with the single code
  // 11.
  const machine = after(
    "g+rs f+sst+sqrt rcl+add+dot+2 sto+f+cos f+gto+sin g+sub+9 f+rcl sqrt 5 f+enter g+gsb",
  );
  const text = [
    "001  42,21,11  LBL A",
    "002  45,40,.2  RCL + .2",
    "003  44,24     STO (i)",
    "004  42,22,23  HYP SIN",
    "005  43,30,9   TEST 9",
    "006  11        GSB A",
    "007  5         5",
    "008  42,36     RAN#",
    "009  43,32     RTN",
  ].join("\n");
  expect(machine.getPrograms?.()).toEqual([{ name: "PROGRAM", text }]);

  const typed = create();
  // Strips line numbers and key codes, so that the names alone have to be enough.
  const names = text.replace(/^\d+ +\S+ +/gm, "");
  // Small letters, a missing space and a note after a semicolon are accepted too.
  typed.setProgram?.("", names.replace("TEST 9", "test9 ; x ≥ y"));
  // Without its code, GSB A is what GSB and the key of A give.
  expect(typed.getPrograms?.()[0]?.text).toBe(text.replace("11        GSB A", "32,11     GSB A"));
  typed.setProgram?.("", text);
  expect(typed.getPrograms?.()[0]?.text).toBe(text);

  // Other spellings are read as well, and 12 becomes two steps, one for each digit.
  typed.setProgram?.("", "LBL A\npi\n*\n12\n/\nRTN");
  expect(typed.getPrograms?.()[0]?.text.replace(/^\d+ +\S+ +/gm, "")).toBe("LBL A\nπ\n×\n1\n2\n÷\nRTN");
  typed.setProgram?.("", text);

  expect(() => typed.setProgram?.("", "LBL A\nSINE\n\n42,99")).toThrow("2: SINE\n4: 42,99");
  expect(typed.getPrograms?.()[0]?.text).toBe(text);
});

test("the history tells each result with what was pressed for it", () => {
  // FIX 2 comes after the first result, which keeps its four decimals. The keys that enter the
  // program leave no trace, and its run is told as one result.
  const machine = after("3 enter 4 add f+7 2 5 sto+add+1 sqrt g+rs f+sst+0 g+sqrt g+gsb g+rs 3 gsb+0");
  expect(machine.history().map(({ input, result }) => `${input} = ${result}`)).toEqual([
    "3 ENTER 4 + = 7.0000",
    "5 STO + 1 √x = 2.24",
    "3 GSB 0 = 9.00",
  ]);
});

test.each([
  ["f+div+1", "Error 8"],
  ["f+mul+1", "Error 0"],
  // Not an error: R/S goes on with it.
  ["gsb+1", "0.0000"],
])("%s of a program that never ends stops with %s", (keys, expected) => {
  // The program jumps to its own label for ever; 1 and 0 are there as the two numbers that SOLVE
  // and the integral start from.
  const machine = after("g+rs f+sst+1 gto+1 g+rs 1 enter 0");
  let now = 0;
  // The clock gains a second at each reading, so the time limit comes without waiting.
  vi.spyOn(Date, "now").mockImplementation(() => (now += 1000));
  expect(shown(after(keys, machine))).toBe(expected);
});

test("a run that took too long goes on in the middle of a number, also after a reload", () => {
  // Six groups of eleven steps make 66, so step 64 falls inside the last number.
  const digits = "1 2 3 4 5 6 7 8 9 0 enter ".repeat(6);
  const machine = after(`g+rs ${digits} g+rs g+gsb`);
  let now = 0;
  // The clock is read every 64 steps: the last number has eight digits by then.
  const clock = vi.spyOn(Date, "now").mockImplementation(() => (now += 4000));
  after("rs", machine);
  expect(shown(machine)).toBe("12,345,678");
  clock.mockRestore();
  const reloaded = create();
  reloaded.restore(machine.serialize());
  // The reloaded machine adds the digits that were still to come to the same number.
  expect(shown(after("rs", reloaded))).toBe("1,234,567,890.");
  // On the first machine a typed digit starts a new number instead of adding to the program's.
  expect(shown(after("7", machine))).toBe("7");
});

test("a saved machine goes on where it stopped", () => {
  // Leaves something in many parts of the state: settings, registers, a flag, a program, a complex
  // number and a half-typed 1.5.
  const keys =
    "g+8 f+9+3 f+rcl 4 sto+2 7 sto+tan g+4+3 g+rs f+sst+ex rcl+2 add g+gsb g+rs 2 enter 3 f+tan 1 dot 5";
  const first = after(keys);
  const second = create();
  second.restore(first.serialize());
  expect(second.screen()).toEqual(first.screen());
  expect(second.serialize()).toBe(first.serialize());
  // The 2 has to continue the typed number to 1.52, and the random number at the end agrees only
  // if its generator was saved too.
  for (const next of ["2", "add", "f+cos", "ex", "rcl+tan", "f+enter"]) {
    expect(shown(after(next, second))).toBe(shown(after(next, first)));
  }
});

test("a program that waits for a number goes on from its line after work in another tab", () => {
  // Label A calls label 1, which stops at R/S to wait for a number, squares it and returns to add
  // 1.
  const machine = after("g+rs f+sst+sqrt gsb+1 1 add g+gsb f+sst+1 rs g+sqrt g+gsb g+rs");
  const other = create();
  other.restore(machine.serialize());
  const own = after("f+sqrt 5", machine).serialize();
  machine.restore(keepUnfinished(savedForm, after("7 sto+2", other).serialize(), own));
  // 5² + 1 is 26, so both the waiting line and the way back to label A have survived the merge.
  expect(shown(after("rs", machine))).toBe("26.0000");
});

// Each case spoils one thing in a state with 5 in X. Where the rest is kept, 5 still counts, as in
// 5 + 1 = 6; the last two states are refused whole and leave 0.
test.each<[string, Readonly<Record<string, unknown>>, string, string]>([
  ["half a number being typed", { entry: { mant: 7 } }, "1 add", "6.0000"],
  [
    "steps that no keys form",
    { prog: [{ op: "sin", keys: ["cos"] }, { op: "sq", keys: ["g", "sqrt"] }, 7] },
    "rs",
    "25.0000",
  ],
  ["a pointer beyond the program", { pc: 9.7 }, "g+rs", "000-"],
  ["unusable results", { hist: [{ input: 1 }, null] }, "1 add", "6.0000"],
  ["other settings", { disp: { mode: "sci", n: 12 }, angle: "deg" }, "1 add", "6.000000 00"],
  ["imaginary parts without complex mode", { im: ["1", "2", "3", "4", "5"] }, "f+sub", "0.0000"],
  ["a register that is no number", { regs: ["x"] }, "enter", "0.0000"],
  ["another version", { v: 2 }, "enter", "0.0000"],
])("a stored state with %s stays usable", (_name, changes, keys, expected) => {
  const saved: object = JSON.parse(after("5 enter").serialize());
  const machine = create();
  machine.restore(JSON.stringify({ ...saved, ...changes }));
  expect(shown(after(keys, machine))).toBe(expected);
  expect(machine.history().every(({ input }) => typeof input === "string")).toBe(true);
});

test("a text that can't be read changes nothing", () => {
  const machine = after("5 enter");
  // The last two are valid JSON but no saved state.
  for (const text of ["", "{", "null", "[]"]) machine.restore(text);
  expect(shown(machine)).toBe("5.0000");
  machine.reset();
  expect(shown(machine)).toBe("0.0000");
});
