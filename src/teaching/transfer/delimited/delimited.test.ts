import { expect, test } from "vitest";
import { listsToCsv, rowsToCsv } from "./csv.ts";
import { parseDataNumber } from "./dataNumber.ts";
import { type DelimitedOptions, parseDelimited, tableColumns } from "./table.ts";

/** `name values; …` with the rows of cells that aren't numbers behind a mark. */
const columnsOf = (text: string, options?: DelimitedOptions, writesCommas = false) =>
  tableColumns(parseDelimited(text, options, writesCommas))
    .map(({ name, values, bad }) => [name, ...values, ...bad.map((row) => `!${row}`)].join(" "))
    .join("; ");

test.each<[string, string, DelimitedOptions?]>([
  ["x,y\r\n1,2\r\n3,4\r\n", "x 1 3; y 2 4"],
  ["x;y\n1;2,5\n3;4,25", "x 1 3; y 2.5 4.25"],
  ["1,5;2,5", "A 1.5; B 2.5"],
  ["0,5\t1,25\n1,0\t2,5", "A 0.5 1; B 1.25 2.5"],
  ["0,125\t0,250\n0,375\t1,500", "A 0.125 0.375; B 0.25 1.5"],
  ["1.234,56;-1\n2.345,67;2", "A 1234.56 2345.67; B -1 2"],
  ["-1,234\t5\n1,234\t6", "A -1234 1234; B 5 6"],
  ["1,5\n2,5", "A 1 2; B 5 5"],
  ["1,5\n2,5", "A 1.5 2.5", { decimalComma: true }],
  ['"a","b"\n"1,65","58,5"\n2,60', "a 1.65 2; b 58.5 60", { decimalComma: true }],
  ["a;b\n1\u00a0234,5;2", "a 1234.5; b 2"],
  ["Nota\n7,5\n4,25\n9\n5,5", "Nota 7.5 4.25 9 5.5"],
  ["7,5\n9\n4,25", "A 7 9 4; B 5 25", { decimalComma: false }],
  ["Population\n1,234,567\n850,000\n39", "Population 1234567 850000 39"],
  ["1,5 2,5\n3,5 4,5", "A 1.5 3.5; B 2.5 4.5"],
  ["1,893;5,290\n2,125;4,750", "A 1.893 2.125; B 5.29 4.75"],
  ["1.893;5.290", "A 1.893; B 5.29"],
  ["7,5 %\n8 %", "A 0.075 0.08"],
  ["1  2\n3 4", "A 1 3; B 2 4"],
  ["n\n1\na\n\n3", "n 1 3 !2"],
  ['\uFEFF"a ""b"", c",d\n1,"2\n"', 'a "b", c 1; d 2'],
  ["7", "A 7"],
  [" \n", ""],
])("%j gives %s", (text, columns, options) => {
  expect(columnsOf(text, options)).toBe(columns);
});

test.each([
  ["7,5\n4,5", "A 7.5 4.5"],
  ["8,4\n9,3\n10,10", "A 8 9 10; B 4 3 10"],
  ["1,893\t5,290", "A 1.893; B 5.29"],
  ["1,893\t5.5", "A 1893; B 5.5"],
  ["x,y\n1,2\n3,4", "x 1 3; y 2 4"],
  ["3, 5, 7", "A 3; B 5; C 7"],
  ["1,2,3\n4,5,6", "A 1 4; B 2 5; C 3 6"],
  ["1.234\t5", "A 1.234; B 5"],
])("where people write 1,5 for one and a half, %j gives %s", (text, columns) => {
  expect(columnsOf(text, {}, true)).toBe(columns);
});

test.each<[string, number, boolean?]>([
  ["(12)", -12],
  ["1'234.5", 1234.5],
  ["1\u202f234,5", 1234.5, true],
  ["50%", 0.5],
  ["1.1%", 0.011],
  ["2×10^3", 2000],
  ["⁻3E⁻8", -3e-8],
  ["−1.5ᴇ−7", -1.5e-7],
  ["1,234", 1234],
  ["1,234", 1.234, true],
  ["- 5", -5],
  ["–5", -5],
  ["5 2", Number.NaN],
  ["5.", Number.NaN],
  ["12,34", Number.NaN],
  ["0,125", Number.NaN],
  ["1,234 567", Number.NaN],
  ["1e999", Number.NaN],
  ["%", Number.NaN],
])("the cell %s is %s", (cell, number, decimalComma) => {
  expect(parseDataNumber(cell, decimalComma)).toBe(number);
});

test("lists and tables are written as other programs read them", () => {
  expect(listsToCsv({ L1: [1, 2, 3], L2: [0.1 + 0.2, -1.5e-7] })).toBe(
    "L1,L2\r\n1,0.3\r\n2,-1.5e-7\r\n3,\r\n",
  );
  expect(rowsToCsv([[" a", "a,b", 'say "a"', "b"]])).toBe('" a","a,b","say ""a""",b\r\n');
});

test("one very long row among many short ones doesn't fill the memory", () => {
  const columns = tableColumns(parseDelimited(`${"1,".repeat(20_000)}1${"\n2,3".repeat(20_000)}`));
  expect([columns.length, columns[1]?.values.length]).toEqual([20_001, 20_001]);
});
