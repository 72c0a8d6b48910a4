/*
 * Plays key sequences on new machines and compares the display line, the lit indicators, the
 * history and the exchanged lists with expected values. Keys are written as ids with blanks
 * between them, and small helpers play them and read the screen. Other tests send the state
 * through serialize and restore, some with damaged fields, to make sure that a restored machine
 * goes on working.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import type { Machine } from "../contract.ts";
import { play, runJourneys, screenTexts } from "../journeys.ts";
import { create, pack } from "./index.ts";
import { primaryKeys, secondKeys } from "./keys.ts";

/**
 * Runs of blanks shrink to one, so that the tables needn't count columns between a label and its
 * value.
 */
const shown = (machine: Machine): string =>
  screenTexts(machine.screen()).join("").replace(/\s+/g, " ").trim();
const words = (machine: Machine): string => (machine.screen().ind.extra ?? []).join(" ");

const after = (keys: string) => play(create(), keys);

test.each(["calculator", "finance", "business"])("journeys: %s", (name) => {
  // The path is resolved from this module, so the tests don't depend on the working directory.
  const cases = readFileSync(new URL(`./${name}.cases.txt`, import.meta.url), "utf8");
  expect(runJourneys(cases, create)).toEqual([]);
});

test("every key and every second legend of the keyboard has its action", () => {
  const keys = pack.rows.flat();
  // These three have no entry in primaryKeys. The ids found are sorted, so this list must stay
  // sorted too. The check goes from the keyboard to the map, which is why typedMinus may stand in
  // the map without a key.
  const routed = ["2nd", "inv", "on"];
  expect(
    keys
      .filter(({ id }) => !primaryKeys.has(id))
      .map(({ id }) => id)
      .sort(),
  ).toEqual(routed);
  // Here both sides must match: a legend without an action fails, and so does an action without a
  // legend.
  expect(
    keys
      .filter(({ shift }) => shift)
      .map(({ id }) => id)
      .sort(),
  ).toEqual([...secondKeys.keys()].sort());
});

// The display drops what stands beyond its 16 columns, where the last digits of the value are.
test.each([
  ["1 2 3 4 dot 5 pv", "PV=       1,234.50"],
  ["1 2 3 4 5 6 7 8 9 0 neg", "     -1,234,567,890"],
  ["2nd dot 9 enter 2nd cpt 2 yx 5 0 eq pmt", "PMT= 1.1258999E15"],
  ["2nd dot 9 enter 2nd cpt 2 yx 5 0 neg eq neg pmt", "PMT=-8.881784E-16"],
])("after %s the line of 16 columns reads %j", (keys, text) => {
  // The expected text is measured as well, so a row with a line of 17 columns can't slip into the
  // table.
  expect(text.replace(/[.,]/g, "")).toHaveLength(16);
  expect(screenTexts(after(keys).screen())).toEqual([text]);
});

// INV and HYP stay lit where a key is marked keepsInv or keepsHyp, while add has no keepsCompute
// and ends COMPUTE. The star marks a computed payment and comes back when that payment is
// recalled.
test.each([
  ["2nd", "2ND"],
  ["inv 2nd sqrt", "INV HYP"],
  ["2nd sqrt sq", "HYP"],
  ["2nd neg", "ENTER"],
  ["cpt", "COMPUTE"],
  ["cpt add", ""],
  ["2nd pmt 2nd enter", "SET BGN"],
  ["2nd pmt 2nd enter 2nd cpt 0 recip", "BGN"],
  ["2nd iy", "ENTER ↑↓"],
  ["cf down", "ENTER ↑↓"],
  ["cf down 5 enter", "ENTER ↑↓ DEL INS"],
  ["2nd 5", "COMPUTE ENTER ↑↓ MON"],
  ["1 2 n 1 0 0 pv cpt pmt", "✱"],
  ["1 2 n 1 0 0 pv cpt pmt clr rcl pmt", "✱"],
])("after %s the display lights %j", (keys, expected) => {
  expect(words(after(keys))).toBe(expected);
});

// Only the newest history entry is compared. In the first row × replaces +, so the entry reads 2 ×
// 3. After 3 × 5 with 2nd pct, the constant × 5 stays, and 2 eq gives 10.
test.each([
  ["2 add mul 3 eq", "2.00 × 3.00", "6.00"],
  // In algebraic order the sum is done when × replaces the second +, so it multiplies the sum.
  ["2nd dot up 2nd enter 2nd cpt 2 add 3 add mul 4 eq", "5.00 × 4.00", "20.00"],
  ["lp 2 add 3 rp mul 4 eq", "( 2.00 + 3.00 ) × 4.00", "20.00"],
  // Another value takes the place of the closed group.
  ["lp 2 add 3 rp sq add 1 eq", "25.00 + 1.00", "26.00"],
  ["4 mul lp 2 add lp 3 rp rp sqrt eq", "4.00 × 2.24", "8.94"],
  ["lp 2 add 3 rp 7 add 1 eq", "7.00 + 1.00", "8.00"],
  ["3 mul 5 2nd pct 2 eq", "2.00 × 5.00", "10.00"],
  // Rounded like the result, these would be another calculation.
  ["1 dot 0 5 5 mul 1 0 0 eq", "1.055 × 100.00", "105.50"],
  ["2 0 0 mul 7 dot 7 pct eq", "200.00 × 0.077", "15.40"],
  ["1 2 n 1 2 0 0 pv cpt pmt", "CPT PMT", "PMT= -100.00"],
  ["1 2 3 4 mul 1 0 0 0 eq", "1234.00 × 1000.00", "1234000.00"],
  ["2nd dot down down down 2nd enter 2nd cpt 1 2 3 4 dot 5 add 1 eq", "1234,50 + 1,00", "1235,50"],
  ["2nd 5 down down 1 enter up cpt", "CPT DT2", "1-01-1991"],
])("%s is remembered as %s", (keys, input, result) => {
  expect(after(keys).history().at(-1)).toMatchObject({ input, result });
});

// From 100 to 50 at 8 % a period takes ln(0.5) / ln(1.08), about −9.01 periods. Moving up and down
// again makes the second machine show the value from its restored state.
test("a computed number of periods may be negative, and stays so in a saved machine", () => {
  const first = after("2nd 1 1 0 0 enter down 5 0 enter down 8 enter down cpt");
  const second = create();
  second.restore(first.serialize());
  play(second, "up down");
  expect(shown(second)).toBe("#PD= -9.01");
});

// The state is saved in the middle of a calculation: 2 + 3 has become 5, and × 7 still waits for
// eq. The four decimals, memory 3 and the star of the computed payment must come along.
test("a saved machine goes on where it stopped", () => {
  const first = after("2nd dot 4 enter 2nd cpt 5 sto 3 1 2 n 1 0 0 pv cpt pmt 2 add 3 mul 7");
  const second = create();
  second.restore(first.serialize());
  expect(second.screen()).toEqual(first.screen());
  expect(second.history()).toEqual(first.history());
  play(second, "eq");
  expect(second.history().at(-1)).toMatchObject({ input: "5.0000 × 7.0000", result: "35.0000" });
  play(second, "rcl 3");
  expect(shown(second)).toBe("5.0000");
  play(second, "rcl pmt");
  expect(words(second)).toBe("✱");
});

/** A saved text with some of its fields replaced. */
function restored(changes: Readonly<Record<string, unknown>>): Machine {
  const machine = create();
  // The spread replaces whole top-level fields. A change to `s` with nothing but `dec` therefore
  // also leaves out the other settings, and restore has to fill them in.
  machine.restore(JSON.stringify({ ...JSON.parse(after("5 add").serialize()), ...changes }));
  return machine;
}

// "toString" and "constructor" are names that objects inherit, so a plain lookup would find
// something for them. Month 13 gives way to the usual date, whereas 31 February is kept until the
// worksheet needs it and then shows an error.
test.each<[string, Readonly<Record<string, unknown>>, string, string]>([
  ["operators without operands", { ui: { x: "5", calc: { nums: [], ops: ["+", "*"] } } }, "eq", "5.00"],
  ["an unknown operator", { ui: { x: "5", calc: { nums: ["1"], ops: ["toString"] } } }, "eq", "5.00"],
  ["a typed text that is no number", { ui: { x: "5", entry: { s: "1.2.3" } } }, "eq", "5.00"],
  ["an unknown worksheet", { ui: { ws: { id: "constructor", idx: 0 } } }, "down", "0.00"],
  ["an index beyond the worksheet", { ui: { ws: { id: "py", idx: 9 } } }, "down", "P/Y= 1.00"],
  ["nine memories", { s: { mem: new Array(9).fill("7") } }, "rcl 1", "0.00"],
  ["too many decimals", { s: { dec: 12.7 } }, "on 1 div 8 eq", "0.125"],
  ["unusable frequencies", { s: { cf: { c: ["1", "2"], f: ["12345", "2.5"] } } }, "cf up up", "F02= 1.00"],
  ["half a data point", { s: { data: { x: ["1", "2"], y: ["3"] } } }, "2nd 8 down", "n= 1.00"],
  ["a month 13", { s: { date: { d1: { y: 2024, m: 13, d: 1 } } } }, "2nd 5", "DT1= 12-31-1990"],
  ["31 February", { s: { date: { d1: { y: 2024, m: 2, d: 31 } } } }, "2nd 5", "Error 2"],
  ["more periods than anyone can wait for", { s: { amort: { P2: "1e99" } } }, "2nd pv down down", "Error 2"],
  ["a method list without SLF", { dv: 1, s: { depr: { m: 1 } } }, "2nd 9", "SYD"],
])("a stored state with %s stays usable", (_, changes, keys, expected) => {
  expect(shown(play(restored(changes), keys))).toBe(expected);
});

// The machine is used before restore, so memory 1 and the history show whether the old state has
// really gone.
test.each(["", "null", "[]", "{"])("the text %j restores a fresh machine", (text) => {
  const machine = after("5 sto 1");
  machine.restore(text);
  play(machine, "rcl 1");
  expect(shown(machine)).toBe("0.00");
  expect(machine.history()).toEqual([]);
});

// "-" is typed on the computer, and the machine saved and restored before it.
test.each([
  ["1 0 n 6 iy - 5 0 0 0 pv", "PV= -5,000.00"],
  ["6 iy - - 5 pv", "PV= 5.00"],
  ["6 iy - 5 back 7 pv", "PV= -7.00"],
  ["6 iy - 3 sq pv", "PV= -9.00"],
  ["6 iy - 4 sto 1 clr rcl 1", "-4.00"],
  ["6 iy - lp 2 add 3 rp pv", "PV= -5.00"],
  ["8 sto 1 6 iy - rcl 1 pv", "PV= -8.00"],
  ["6 iy sub 1 pv", "PV= 5.00"],
  ["6 iy rcl iy - 1 eq", "5.00"],
  ["1 2 n 1 0 0 pv cpt pmt - 1 eq", "-9.33"],
  ["6 sto 1 - 2 eq", "4.00"],
  ["6 iy add 1 - 2 eq", "5.00"],
  ["cf 1 0 0 enter - 7 0 enter down - 6 0 enter", "C01= -60.00"],
  ["cf 1 0 0 - 7 0 enter", "CF0= 30.00"],
  ["2nd 1 4 enter down 5 enter down cpt - 5 eq", "%CH 20.00"],
])("%s: a typed minus begins a value behind a stored one", (keys, expected) => {
  const machine = create();
  for (const key of keys.split(" ")) {
    if (key !== "-") {
      machine.press(key);
      continue;
    }
    // Whether a minus is a sign or a subtraction has to follow from the saved state. A flag that
    // serialize left out would make these rows fail.
    machine.restore(machine.serialize());
    // After 6 iy the typed minus begins a new number, while the sub key in "6 iy sub 1 pv"
    // subtracts: 6 − 1 = 5.
    machine.press("sub", { source: "keyboard", typed: "-" });
  }
  expect(shown(machine)).toBe(expected);
});

test("data points are exchanged as lists", () => {
  const machine = after("2nd 7");
  machine.setLists?.({ " x ": [1, Number.NaN, 3], Y: [10, 20, 30] });
  // The point without a number for X goes together with its Y value, so the pairs stay aligned. "
  // x " counts as X.
  expect(machine.getLists?.()).toEqual({ X: [1, 3], Y: [10, 30] });
  expect(shown(machine)).toBe("X01= 1.00");
  machine.setLists?.({ X: [4, 5, 6] });
  // Y wasn't given, so it keeps 10 and 30 and is filled up with 1 to the length of X.
  expect(machine.getLists?.()).toEqual({ X: [4, 5, 6], Y: [10, 30, 1] });
  machine.setLists?.({ X: Array.from({ length: 60 }, (_, index) => index) });
  expect(machine.getLists?.().X).toHaveLength(50);
  // The list is full with 50 points, and inserting one more raises listFull, whose code is 9.
  play(machine, "2nd down");
  expect(shown(machine)).toBe("Error 9");
});
