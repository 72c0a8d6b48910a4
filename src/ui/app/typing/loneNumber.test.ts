import { afterEach, expect, test, vi } from "vitest";
import type { Machine } from "../../../machines/contract.ts";
import { pressKeys } from "../../../machines/playing.ts";
import { cursorLine } from "./display.ts";
import { calculator, lastLine } from "./testTypist.ts";

afterEach(() => {
  vi.unstubAllGlobals();
});

/** Somebody types at a place of a calculator, which is reached by clicks. With `#` before it, a typed key is clicked, too. */
async function typedAt(place: string, typed: string) {
  const [model = "", ...start] = place.split(" ");
  const { machine, typist, type, said } = await calculator(model);
  if (start[0] === "prgm") machine.setProgram?.("A", 'Input "AGE ",A:Input Str1');
  const click = (key: string) => {
    typist.leave(key);
    pressKeys(machine, [key]);
  };
  start.forEach(click);
  for (const [, clicked, sign = ""] of typed.matchAll(/#(\w+) ?|(Enter|Backspace|ArrowLeft|.)/g)) {
    if (clicked) click(clicked);
    else type([sign]);
  }
  return { machine, said };
}

/** Cells, forms and displays in which one value stands, with the keys that lead there. */
const places = `
  ti84 stat 1
  ti84 2nd inv right right 1 2 enter 2 enter
  ti84 window
  ti84 2nd window
  ti84 math up enter xt sub 3 enter
  ti84 yeq xt enter graph 2nd trace 1
  ti30 data
  ti30 table var enter
  casio991 menu 6 1
  casio991 menu neg 2 2
  casio991 menu neg 1 2
  casio991 menu 4 optn 1 1 2 2
  casio991 menu 9 alpha rparen eq
  casio991 menu 7 1
  casio991 alpha rparen add 1 calc
  casiocg f3 exe exe exe exe
  casiocg menu 2
  casiocg menu 3 shift f3
  casiocg menu 5 f2 f1
  casiocg menu 2 f5 f1 f2
  casiocg menu 3 xt exe f6 f5 f6 f3
  nspire doc menu 1
  nspire doc x enter menu 3
  hp48
  hp42s
  hp42s 2 enter 2 shift 9 sigma xeq
  hp15c
  hp12c
  hp12c 5 sto 1
  ba2
  ba2 2nd 7
`;

/** The country, a spelling, and the number as calculators write it. */
const spellings = `
  en-US 15,5 15.5
  en-US 0,125 0.125
  en-US 3,1416 3.1416
  en-US 250,000 250000
  de-DE 250,000 250
  de-DE 1.452 1.452
  en-US 1.234,5 1234.5
  de-DE 1,234.5 1234.5
  en-US 1.234.567 1234567
  en-US ,5 0.5
  en-US 1e3 1000
  en-US 1,234e2 123.4
  de-DE 2,5e-2 0.025
`;

const rowsOf = (table: string): readonly string[] => table.trim().split(/\n */);

const shownBy = (machine: Machine) => [machine.screen(), machine.history().map(({ result }) => result)];

test.each(rowsOf(places))("%s: a number means what it means at home", async (place) => {
  for (const row of rowsOf(spellings)) {
    const [language, spelling, number] = row.split(" ");
    vi.stubGlobal("navigator", { language });
    const [typed, plain] = [await typedAt(place, `${spelling}Enter`), await typedAt(place, `${number}Enter`)];
    expect(shownBy(typed.machine), row).toEqual(shownBy(plain.machine));
  }
});

test.each([
  // What the number means so far, also while it is corrected.
  ["ti30 data", "250,00", "L1(1)=250.00"],
  ["ti30 data", "250,000", "L1(1)=250000"],
  ["ti30 data", "250,000Backspace", "L1(1)=250.00"],
  ["ti30 data", "250,000BackspaceBackspaceBackspaceBackspace1", "L1(1)=2501"],
  ["ti30 data", "1,23BackspaceBackspace5", "L1(1)=1.5"],
  ["ti84 stat 1", "1,234eBackspace5", "L1(1)=1.2345"],
  // Blanks part thousands, too, except between the numbers of a command line.
  ["ti84 stat 1", "1 500,5", "L1(1)=1500.5"],
  // A mark of thousands or of minutes
  ["casio991 menu 6 1", "1'250,5", "x1=1250.5"],
  ["casio991 menu 6 1", "12'30'", "x1=12°30°"],
  ["ba2", "250,000Backspace", "250.00"],
  ["ba2 5 yx 5 6 eq", "Backspace", "1.39E39"],
  ["hp12c", "250#chs,000", "-250,000"],
  ["hp12c", "12,5Backspace3", "3"],
  // A comma in the middle
  ["casio991 menu 6 1", "125ArrowLeft,", "x1=12.5"],
  // Several values, which no cell takes
  ["ti84 stat 1", "12,15,18", "L1(1)=12,15,18"],
  // Behind an open bracket, commas part values, and what a menu has typed may end with one.
  ["nspire menu 3 1", "x^2=4,x)", "solve(x^2=4,x)"],
  ["ti84", "max(X=1,2)", "max(X=1,2)"],
  ["ti84", "{1,2}", "{1,2}"],
  ["casiocg menu 3", "2,[0,5]", "Y1=2,[0,5]"],
  ["ti84 2nd vars 2", "1,2", "upper:2"],
  // A program asks for one value, with any words, or for a text.
  ["ti84 prgm enter enter", "15,5", "AGE 15.5"],
  ["ti84 prgm enter enter", "15,5Enter1,5", "?1,5"],
  // 2.718… in a formula
  ["ti84 yeq", "2e-3X", "■Y1=2e−3X"],
  ["ti84 stat 1", "2e+3", "L1(1)=2e+3"],
  // The name of a function stands there already.
  ["ti84 yeq", "y = 2x+1", "■Y1=2X+1"],
  ["casiocg menu 3", "Y1=X-y", "Y1=X−"],
  ["casio991 menu 9", "f(x)=2x+1", "f(x)=2x+1"],
  ["ti30 table", "y=x+y", "y=x+y"],
  ["nspire home 2", "f1(x)=x+Backspace-1", "f1(x)=x−1"],
  // A register is no part of the number.
  ["hp15c 5 sto", "12,500", "2,500"],
  // Somebody has chosen decimal commas.
  ["hp42s shift eex xeq", "250,000", "x: 250,000_"],
  // Numbers and a name, or two numbers
  ["hp48", "25'X", "25'X'"],
  ["hp48", "12 2,5", "12 2.5"],
  ["hp48", "4'692'230", "4692230"],
  // The first minus in a matrix is a sign, on the stack it subtracts.
  ["hp42s 2 enter 2 shift 9 sigma xeq", "-2", "1:1=-2_"],
  ["hp42s 2 enter 2 shift 9 sigma xeq", "5-", "1:1=-5.0000"],
  ["hp42s 5 enter 3 enter", "-", "x: 0.0000"],
])("at %s, whoever types %s sees %s", async (place, typed, shown) => {
  vi.stubGlobal("navigator", { language: "en-US" });
  const { machine } = await typedAt(place, typed);
  expect(cursorLine(machine.screen())?.text.trim() ?? lastLine(machine)).toBe(shown);
});

test.each([
  ["ti30 data", "12Enter5+Enter1", "L1(2)=5+ – SYNTAX Error"],
  ["casio991 menu neg 2 2", "5+Enter1", "a=5+ – Syntax ERROR"],
  ["ti84 stat 1", "5+Enter1", "L1(1)=5+ – ERR:SYNTAX"],
  ["ti30 data", "5+Enter#clear1", ""],
  ["casio991 menu 9 alpha rparen eq eq", "1Enter-2Enter0,5Enter", ""],
  ["ba2", "12,15,18Enter", ","],
  ["ba2", "2e+", "e"],
  ["ba2", "3,142Enter", "comma"],
  ["ba2", "3,1416Enter", ""],
  ["hp12c f rs", "2,500", ","],
  ["hp12c f rs", "2'500", "'"],
  ["hp12c f rs", "2,5*1.25", ""],
  ["hp12c f rs", "1E3*", ""],
])("at %s, whoever types %s is told %j", async (place, typed, told) => {
  vi.stubGlobal("navigator", { language: "en-US" });
  expect((await typedAt(place, typed)).said.join(" ")).toBe(told);
});
