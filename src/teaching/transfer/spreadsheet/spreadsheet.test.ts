/*
 * Checks the way from a file's bytes to tables of texts at two levels: sheet XML goes straight
 * into `readSheetRows`, while whole archives, built in memory by `testZip`, go through `readXlsx`.
 * The cases cover cell references, cell types, broken markup and size limits, the last of these
 * partly with an inflater that blows up small parts.
 */
import { expect, test } from "vitest";
import { type Inflater, inflateRaw } from "./inflateRaw.ts";
import { readSheetRows } from "./sheetRows.ts";
import { testZip } from "./testZip.ts";
import { readXlsx } from "./workbook.ts";

const strings = ["cold", "&lt;"];

test.each([
  ['<row r="1"><c r="A1"><v>1</v></c><c r="C1"><v>3</v></c></row>', [["1", "", "3"]]],
  ['<row r="1"/><row r="2"><c><v>2</v></c></row>', [[""], ["2"]]],
  ["<x:row><x:c t=\"s\"><x:v>0</x:v></x:c><x:c t='s'><x:v>9</x:v></x:c></x:row>", [["cold"]]],
  ["<row><c><v>0.30000000000000004</v></c><c><v>0</v></c></row>", [["0.3", "0"]]],
  ['<row><c t="b"><v>1</v></c><c t="e"><v>#DIV/0!</v></c></row>', [["TRUE", "#DIV/0!"]]],
  ['<row><c t="str"><v>&amp;lt;&#65;&#x42;&no;</v></c></row>', [["&lt;AB&no;"]]],
  ['<row><c t="inlineStr"><is><r><t>a</t></r><rPh><t>b</t></rPh><r><t> c</t></r></is></c></row>', [["a c"]]],
  ['<cols><col/></cols><row><c><f>A1</f><v></v></c></row><rowBreaks count="1"/>', []],
  // Formatted but blank cells at the sheet's end take no room.
  ['<row><c><v>1</v></c></row><row r="1048576"><c r="XFD1048576" s="1"/></row>', [["1"]]],
])("the sheet %s", (xml, rows) => {
  expect(readSheetRows(`<?xml version="1.0"?><sheetData>${xml}</sheetData>`, strings)).toEqual(rows);
});

// XFE is 24 * 676 + 6 * 26 + 5 = 16,385, so its index 16,384 is one past the last column. The
// third table stays within both edges, but 16,384 columns by 1,048,576 rows exceed the cell limit,
// which is checked before the rows are added.
test.each([
  '<row r="1048577"><c><v>1</v></c></row>',
  '<row><c r="XFE1"><v>1</v></c></row>',
  '<row><c r="XFD1"><v>1</v></c></row><row r="1048576"><c><v>1</v></c></row>',
])("a table beyond all limits is refused: %s", (xml) => {
  expect(() => readSheetRows(xml, [])).toThrow();
});

// A cell is stored only when its `c` closes, so neither text yields a row.
test("parts that are never closed are read in one pass", () => {
  expect(readSheetRows('<row><c r="A1'.repeat(100_000), [])).toEqual([]);
  expect(readSheetRows("<row><c><v>1".repeat(100_000), [])).toEqual([]);
});

const workbook = `<workbook><sheets><sheet name="A &amp; B" r:id="rId7"/><sheet r:id="rId8"/></sheets></workbook>`;
const cell = (value: string) => `<sheetData><row><c t="s"><v>${value}</v></c></row></sheetData>`;

// No relationship has the id `rId8`, so the second sheet falls back to `sheet2.xml` and the name
// `Sheet2`. The empty `si` still takes index 1, which leaves "two" at index 2.
test("a workbook's sheets are found by their relationships, or else by their place", async () => {
  const book = testZip({
    "xl/workbook.xml": workbook,
    "xl/_rels/workbook.xml.rels": '<Relationship Id="rId7" Target="./other/../worksheets/first.xml"/>',
    "xl/sharedStrings.xml": "<sst><si><t>one</t></si><si/><si><r><t>t</t></r><r><t>wo</t></r></si></sst>",
    "xl/worksheets/first.xml": cell("0"),
    "xl/worksheets/sheet2.xml": cell("2"),
  });
  expect(await readXlsx(book)).toEqual([
    { name: "A & B", rows: [["one"]] },
    { name: "Sheet2", rows: [["two"]] },
  ]);
});

/** Stands for parts that are small in the file and 60 MiB large when unpacked. */
const inflateBomb: Inflater = async (bytes, limit) => {
  const part = await inflateRaw(bytes, limit);
  return part.length === 4 ? new Uint8Array(60 * 2 ** 20) : part;
};

test("what is no workbook, or would fill the memory, is refused", async () => {
  // Bombs with odd numbers land on even places, counted from 0, so `testZip` deflates them and
  // they pass through the inflater. Two take 120 of the archive's 128 MiB; the third no longer
  // fits.
  const bombs = Object.fromEntries(
    Array.from({ length: 400 }, (_, n) => [`xl/worksheets/sheet${n}.xml`, "bomb"]),
  );
  const cases = [
    [new TextEncoder().encode("x,y\n1,2"), "not a zip file"],
    [testZip({ "word/document.xml": "" }), "no workbook"],
    [testZip({ "xl/workbook.xml": workbook }), "no sheets"],
    [testZip({ "xl/workbook.xml": "<sheet/>".repeat(400), ...bombs }), "entry too large"],
    // Parts that the workbook doesn't name are never unpacked.
    [testZip({ "xl/workbook.xml": "<sheet/>", ...bombs, "xl/worksheets/sheet1.xml": cell("0") }), "none"],
  ] as const;
  for (const [bytes, message] of cases) {
    const failure = readXlsx(bytes, inflateBomb).then(
      () => "none",
      (error: Error) => error.message,
    );
    expect(await failure).toBe(message);
  }
});
