/*
 * Tests the three previews through the engines that previewFor hands out, mostly by playing key
 * names on a fresh machine and comparing its screen or history. The journeys come from a cases
 * file in each preview's folder. The later tests call the layout, fraction and curve functions
 * directly.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { play, runJourneys, screenTexts } from "../journeys.ts";
import { keepUnfinished } from "../savedWork.ts";
import { sampleCurve } from "./graphing/sampleCurve.ts";
import { previewFor } from "./index.ts";
import { fractionOf } from "./textbook/fractions.ts";
import { textbookLayout, withCursor } from "./textbook/layout.ts";

/**
 * The names are also the folders of the cases files; the values are families that lead to each
 * preview.
 */
const families = { graphing: "ti", textbook: "casio", rpn: "hp" } as const;
const engineOf = (name: keyof typeof families) => previewFor("new", families[name], "New Model");

const after = (name: keyof typeof families, keys: string) => play(engineOf(name).create(), keys);

test.each(["graphing", "textbook", "rpn"] as const)("journeys: %s", (name) => {
  const cases = readFileSync(new URL(`./${name}/${name}.cases.txt`, import.meta.url), "utf8");
  expect(runJourneys(cases, engineOf(name).create)).toEqual([]);
});

test.each(["graphing", "textbook", "rpn"] as const)("%s: no key breaks, in whatever order", (name) => {
  const { pack, create } = engineOf(name);
  const keys = pack.rows.flat().map(({ id }) => id);
  const machine = create();
  let place = 1;
  for (let count = 0; count < 1000; count++) {
    // A fixed start gives the same keys on every run, so a failure can be repeated. The modulus is
    // prime, so place never becomes 0, and the products stay below 2^53 and therefore exact.
    place = (place * 48271) % 2147483647;
    machine.press(keys[place % keys.length]!);
    // Checked after every key, so the first one that breaks a screen ends the test.
    expect(screenTexts(machine.screen()).join()).not.toMatch(/INTERNAL|undefined|NaN|Infinity|^Error$/);
  }
  const copy = create();
  copy.restore(machine.serialize());
  expect(copy.history()).toEqual(machine.history());
  expect(copy.history().length).toBeLessThanOrEqual(200);
});

test("a saved state comes back without its pending keys, and damage costs only the damaged field", () => {
  const machine = after("graphing", "5 sto alpha math enter 1 2 trace 2nd");
  const copy = engineOf("graphing").create();
  copy.restore(machine.serialize());
  // The view and the shift layer are not among the saved fields, so the copy shows the home screen
  // although trace was pressed.
  expect(screenTexts(copy.screen())).toEqual(["5→A", "5", "12"]);
  expect(copy.screen().ind.shift).toBe(false);
  // Broken JSON must not throw.
  copy.restore("{");
  // An entry must hold texts, so [7] is dropped, while vars survives and A still gives 5.
  copy.restore(JSON.stringify({ ...JSON.parse(machine.serialize()), entry: [7], zoom: 9 }));
  play(copy, "alpha math enter");
  expect(screenTexts(copy.screen()).slice(-3)).toEqual(["A", "5", ""]);
});

test.each(["graphing", "textbook", "rpn"] as const)(
  "%s: another tab's work leaves the typed number",
  (name) => {
    const { savedForm } = engineOf(name);
    const machine = after(name, "1 2");
    // Work with 789 arrives from the other tab while 12 is typed here. The 12 must stay, so that a
    // 5 makes it 125.
    machine.restore(keepUnfinished(savedForm, after(name, "7 8 9").serialize(), machine.serialize()));
    play(machine, "5");
    expect(machine.screen()).toEqual(after(name, "1 2 5").screen());
  },
);

test("typed expressions are evaluated at once, also while an error is shown", () => {
  const graphing = after("graphing", "1 div 0 enter alpha");
  graphing.input?.("2 * sqrt(16) ** 2");
  // The power comes before the product: 2 × 4² = 32.
  expect(screenTexts(graphing.screen())).toEqual(["2*√(16)^2", "32", ""]);
  const textbook = after("textbook", "1 div 0 eq");
  textbook.input?.("acos(0) / 4pi * pi");
  // The angle is in degrees and the line is worked from left to right: 90 / 4 × π × π.
  expect(textbook.history().at(-1)).toMatchObject({ input: "cos⁻¹(0)/4π×π", result: "222.066099" });
});

test("the history names operands and operation", () => {
  const entries = after("rpn", "3 enter 4 add sqrt").history();
  expect(entries.map(({ input, result }) => `${input} = ${result}`)).toEqual([
    "3 4 + = 7",
    "7 √x = 2.645751311",
  ]);
});

// Closed parentheses around a denominator vanish, an open one stays, and "1..2", which does not
// parse, comes back as typed.
test.each([
  ["1/(2+3)", { t: "frac", n: "1", d: { t: "row", c: ["2", "+", "3"] } }],
  ["2^(3", { t: "sup", b: "2", e: { t: "row", c: ["(", "3"] } }],
  ["√(x)²", { t: "sup", b: { t: "sqrt", c: "x" }, e: "2" }],
  ["e^(x)²", { t: "sup", b: { t: "row", c: ["(", { t: "sup", b: "e", e: "x" }, ")"] }, e: "2" }],
  ["1..2", "1..2"],
])("%s is laid out as in a textbook", (text, layout) => {
  expect(textbookLayout(text)).toEqual(layout);
});

test.each([
  ["1/", '{"t":"frac","n":"1","d":CURSOR}'],
  ["sin(", '"sin(",CURSOR'],
  ["2^(3", '"3",CURSOR'],
])("after %s the cursor stands inside what is still open", (text, end) => {
  const layout = JSON.stringify(withCursor(textbookLayout(text))).replace('{"t":"cursor"}', "CURSOR");
  expect(layout).toContain(end);
});

test("fractions are found only where they are meant", () => {
  // −0.1 − 0.2 is not exactly −0.3 in binary, yet must give −3/10. 1/9999 is still found, 1/10007
  // no longer.
  const fractions = [0.75, -0.1 - 0.2, 1 / 9999, Math.PI, Math.SQRT2, 1 / 10007];
  expect(fractions.map(fractionOf)).toEqual([
    { p: 3, q: 4 },
    { p: -3, q: 10 },
    { p: 1, q: 9999 },
    undefined,
    undefined,
    undefined,
  ]);
});

test("a curve breaks at its pole", () => {
  const window = { xmin: -6.6, xmax: 6.6, ymin: -4.1, ymax: 4.1, xscl: 1, yscl: 1 };
  // No sample falls on x = 1. The values nearest to it, about −100 at 0.99 and 43 at 1.023, differ
  // from their neighbours by more than 1.5 × 8.2 = 12.3, so they stand alone and are dropped,
  // which leaves one piece on each side.
  const lines = sampleCurve((x) => 1 / (x - 1), window);
  expect(lines.map((line) => Math.sign(line[0]![1]))).toEqual([-1, 1]);
  expect(sampleCurve(() => Number.NaN, window)).toEqual([]);
});
