/*
 * Pins how copied text is split into cells, how its numbers are rewritten with a decimal point,
 * and which cells then count as a table of points or are written as a list. Expected cells have a
 * blank between columns and | between rows.
 */
import { expect, test } from "vitest";
import { isPointTable, listText, pastedCells } from "./pastedCells.ts";

const COMMAS = "de-DE";
const POINTS = "en-US";

// The locale settles what a comma is: 1,5 above 2,25 is one column in German, while 1,2 above 3,4
// is two columns in English.
test.each([
  ["12\t15\n18\t20\n", POINTS, "12 15|18 20"],
  ["12\n\n15.5\n", POINTS, "12||15.5"],
  ["1\t\n\t2", POINTS, "1 | 2"],
  ["Time (s)\tHeight\n0\t1,5\n1\t2,25", COMMAS, "0 1.5|1 2.25"],
  ["1,5\n2,25\n", COMMAS, "1.5|2.25"],
  ["1;1,5\n2;3", COMMAS, "1 1.5|2 3"],
  ["1.234,5\t−2.500\n0,125\t950", COMMAS, "1234.5 -2500|0.125 950"],
  ["2.500\n3.200\n950", COMMAS, "2500|3200|950"],
  ["1.251\n2.340\n3.127", COMMAS, "1.251|2.340|3.127"],
  ["1 234,5\t2\u202f500", COMMAS, "1234.5 2500"],
  ["1,2\n3,4", POINTS, "1 2|3 4"],
  ["1,100\n2,150", POINTS, "1 100|2 150"],
  ["1,234.50\n987", POINTS, "1234.50|987"],
  ["1,050\n2,300", POINTS, "1050|2300"],
  ["1,234\t5", POINTS, "1234 5"],
  ["٣٫٥\t–２\n", POINTS, "3.5 -2"],
  ["1.250.000\n500.000", POINTS, "1250000|500000"],
  ["12,50 €\n9,80 €", POINTS, "12.50|9.80"],
  ["$1,250.00\n$980.50", POINTS, "1250.00|980.50"],
  ["3.5\n", POINTS, undefined],
  ["max(1,2)", POINTS, undefined],
  ["1,234.5", POINTS, undefined],
  ["0,5", COMMAS, undefined],
  ["12 000", COMMAS, undefined],
  ["2x+1,5", POINTS, undefined],
  ["1 2.5\n3 4", POINTS, "1 2.5|3 4"],
  ["(1,2)\n(3,4)", POINTS, "1 2|3 4"],
  ["7,5 %\t(2)", COMMAS, "0.075 -2"],
])("%j, in %s, fills the cells %s", (text, locale, cells) => {
  // Text that counts as a single cell gives undefined, which the optional chaining passes on to
  // `toBe`.
  expect(
    pastedCells(text, locale)
      ?.map((row) => row.join(" "))
      .join("|"),
  ).toBe(cells);
});

test("a French point is no mark between thousands", () => {
  expect(pastedCells("2.500\n3.200", "fr-FR")).toEqual([["2.500"], ["3.200"]]);
});

// A blank cell does no harm, and headings are dropped before the cells are judged. One column of
// numbers is not enough.
test.each([
  ["1\t2\n3\t", true],
  ["x\ty\n1\t2", true],
  ["1\n2\n3", false],
  ["y=2x\ty=3x", false],
  ["2020-01-05\t3", false],
])("%j becomes a table below the line: %s", (text, isTable) => {
  expect(isPointTable(pastedCells(text, POINTS)!)).toBe(isTable);
});

// The blank cell is left out, and brackets are added only where none is open before the column.
test.each([
  ["", "[12, 15]"],
  ["L=", "[12, 15]"],
  ["mean(", "12, 15"],
  ["[3, ", "12, 15"],
])("a column behind %j is written %s", (before, written) => {
  expect(listText([["12"], [""], ["15"]], before)).toBe(written);
});
