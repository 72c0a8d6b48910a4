/*
 * Checks the texts of the display for finished numbers, for a bare mantissa and for a number being
 * keyed in. The expected texts begin with the cell of the sign, so blanks count. Keying is played
 * on a NumberEntry one character at a time, and then its text, its token and its saved form are
 * compared.
 */
import { expect, test } from "vitest";
import { DecNum } from "../../numeric/index.ts";
import { type DisplayMode, entryLineText, formatHpDisplay, mantissaText } from "./display.ts";
import { NumberEntry } from "./numberEntry.ts";

// In FIX, 0.001 with two decimals would show as zero and 9999999999.6 would round to eleven
// digits, so both go over to an exponent. ENG keeps the exponent a multiple of three: 12345 shows
// as 12.3 and 03.
test.each<[mode: DisplayMode["mode"], n: number, value: string, text: string]>([
  ["fix", 2, "0.001", " 1.00    -03"],
  ["fix", 4, "1234567.891", " 1,234,567.891"],
  ["fix", 2, "9.999", " 10.00"],
  ["fix", 2, "999999999.96", " 1,000,000,000."],
  ["fix", 2, "9999999999.6", " 1.00     10"],
  ["fix", 9, "0", " 0.000000000"],
  ["sci", 4, "0", " 0.0000   00"],
  ["sci", 9, "-1.23456789", "-1.234568 00"],
  ["sci", 6, "9.9999999999e99", " 9.999999 99"],
  ["eng", 2, "12345", " 12.3     03"],
  ["eng", 2, "0.00012345", " 123.    -06"],
])("%s %i of %s reads %j", (mode, n, value, text) => {
  expect(formatHpDisplay(new DecNum(value), { mode, n }).text).toBe(text);
});

test("what RND keeps is the number shown", () => {
  const shown = (value: string) => formatHpDisplay(new DecNum(value), { mode: "fix", n: 2 }).shown.toString();
  // 0.00126 is shown with an exponent as 1.26, so all its digits stay, where rounding to two
  // decimals would leave 0.
  expect(["-2.345", "0.00126"].map(shown)).toEqual(["-2.35", "0.00126"]);
});

test("the mantissa is shown without its point", () => {
  expect(["123.45", "0"].map((value) => mantissaText(new DecNum(value)))).toEqual([
    " 1234500000",
    " 0000000000",
  ]);
});

const typing: Readonly<Record<string, (entry: NumberEntry) => void>> = {
  ".": (entry) => entry.dot(),
  e: (entry) => entry.startExp(),
  "-": (entry) => entry.chs(),
  "<": (entry) => entry.back(),
};

// The sign key works on the part being keyed: after 2e123, of which the last two exponent digits
// stay, it gives 2e-23. In 2e-1 three deletions take back the 1, the minus and the exponent.
test.each([
  ["005", " 5", "5"],
  [".5", " 0.5", "0.5"],
  ["e", " 1       00", "1e0"],
  ["1234.5-", "-1,234.5", "-1234.5"],
  ["12345678901", " 1,234,567,890", "1234567890"],
  ["123456789e5", " 123,456,7 05", "123456789e5"],
  ["2e123-", " 2      -23", "2e-23"],
  ["2e-1<<<", " 2", "2"],
  [".<", " 0", "0"],
])("typing %s shows %j", (keys, text, token) => {
  const entry = new NumberEntry();
  for (const key of keys) {
    // A character without a row in typing is a digit.
    const type = typing[key];
    if (type) type(entry);
    else entry.digit(key);
  }
  expect([entryLineText(entry), entry.token()]).toEqual([text, token]);
  // Saving and loading in the middle of an entry must not change its value.
  expect(NumberEntry.load(entry.save())?.value().toString()).toBe(new DecNum(token).toString());
});

test.each([{ mant: 7 }, { mant: "1.2.3" }, { mant: "12345678901" }, { exp: "123" }, { neg: 1 }])(
  "a stored number that nobody can have typed is dropped: %j",
  (change) => {
    // Each change spoils one field of an entry that would otherwise load: a wrong type, a second
    // point or too many digits.
    expect(NumberEntry.load({ ...new NumberEntry().save(), ...change })).toBeUndefined();
  },
);
