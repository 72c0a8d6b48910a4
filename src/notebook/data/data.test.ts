/*
 * Runs the notebook's table code on short texts: parsing, filtering, sorting, and rewriting pasted
 * numbers with decimal points. `written` turns a parsed or filtered table into one line, so that a
 * case is a pair of strings which shows keys, labels and values at once. The filter and sort tests
 * share `people`, so the code under test must answer new tables and leave that one as it is.
 */
import { expect, test } from "vitest";
import { type DataTable, parseDataTable, tableRows } from "./dataTable.ts";
import { filterDataTable } from "./filterDataTable.ts";
import { columnsWithPoints } from "./pastedColumns.ts";
import { sortDataTable } from "./sortDataTable.ts";

/** `key=label` of each column, then the rows. */
const written = (table: DataTable) =>
  [
    table.columns.map(({ key, label }) => (key === label ? key : `${key}=${label}`)).join(" "),
    ...tableRows(table).map((row) => row.join(" ")),
  ].join(" | ");

// The long heading row shows how keys arise: "Height (cm)" loses its last underscore, the ß in
// "Größe" doesn't come apart and leaves gro_e, "7up" gets a c in front, the empty fourth heading
// becomes c4, and x finds its key taken by X and becomes x2. A column is numeric only when all its
// filled cells can be read, so q keeps $12.5 as text while price turns $1,250.00 into 1250.
test.each([
  ["x,y", "x y"],
  ["1,2", "c1 c2 | 1 2"],
  ["name,town\nAnn,Oslo", "name town | Ann Oslo"],
  ["Ann Lee\nBo Lee\nAnn Lee", "c1 | Ann Lee | Bo Lee | Ann Lee"],
  ["a,b\na,c", "c1 c2 | a b | a c"],
  ["2020,2021\n5,7", "c1 c2 | 2020 2021 | 5 7"],
  ["year,2021\n5,7", "year c2021=2021 | 5 7"],
  ["1,5;2,5\n1,5;2,5", "c1 c2 | 1.5 2.5 | 1.5 2.5"],
  ['\uFEFFa\tb\r\n\r\n"x\ty"\t"say ""hi"""\r\n', 'a b | x\ty say "hi"'],
  [
    "Height (cm),Größe,7up,,X,x\n1,2,3,4,5,6",
    "height_cm=Height (cm) gro_e=Größe c7up=7up c4 x=X x2=x | 1 2 3 4 5 6",
  ],
  ["p,q,r\n50%,$12.5,1e3\n,-$5,\n7,12 kg,.5", "p q r | 50 $12.5 1000 | NaN -$5 NaN | 7 12 kg 0.5"],
  ["Nota\n7,5\n4,25\n9", "nota=Nota | 7.5 | 4.25 | 9"],
  ["Population\n1,234,567\n850,000", "population=Population | 1234567 | 850000"],
  ["x,y\n1,2\n3,4", "x y | 1 2 | 3 4"],
  ["Masse;Zeit\n12,350;1\n12,470;2", "masse=Masse zeit=Zeit | 12.35 1 | 12.47 2"],
  ["1.250,00 €", "c1 | 1250"],
  ["٣٫٥\n२", "c1 | 3.5 | 2"],
  ["Preis\n12,50 €\n9,80 €", "preis=Preis | 12.5 | 9.8"],
  ["item,price\npen,$1,250.00\nink,$3", "item price | pen 1250 | ink 3"],
  ["x\n−5\n–7\n⁻2.5\n1.5ᴇ⁻3", "x | -5 | -7 | -2.5 | 0.0015"],
  ["", ""],
])("%j is read as %s", (text, table) => {
  expect(written(parseDataTable(text))).toBe(table);
});

/**
 * Height is a column of numbers, so the empty cell of hans is NaN there. Bo 10 stands before Bo 2
 * so that sorting has something to change.
 */
const people = parseDataTable("name,Height\nAnn,150\nhans,\nBo 10,180\nBo 2,161");

// NaN decides what happens to hans: `height = 0` and `height < 1000,5` are false for it, `height ≠
// 0` is true, and `contains n` sees an empty text instead of "NaN". The limit 1000,5 has to be
// read as a number, since as a text "150" isn't less than it.
test.each([
  ["height > 155 and name contains bo", "Bo 10 180 | Bo 2 161"],
  ["HEIGHT>=161 && height != 180", "Bo 2 161"],
  ["height < 1000,5", "Ann 150 | Bo 10 180 | Bo 2 161"],
  ["name = 'ANN'", "Ann 150"],
  ["height = 0", ""],
  ["height ≠ 0 AND name contains an", "Ann 150 | hans NaN"],
  ["height contains n", ""],
  [" ", "Ann 150 | hans NaN | Bo 10 180 | Bo 2 161"],
])("the filter %j keeps %s", (filter, rows) => {
  // Without rows, `written` gives the headings alone, so an empty expectation is dropped before
  // joining.
  expect(written(filterDataTable(people, filter))).toBe(
    ["name height=Height", rows].filter(Boolean).join(" | "),
  );
});

// In lower case both names are t. If the exact label weren't tried first, "T > 21" would compare
// the times 0 and 10 and keep nothing.
test("beside a time t, a filter finds the temperature T", () => {
  const table = parseDataTable("t,T\n0,20\n10,25");
  expect(written(filterDataTable(table, "T > 21"))).toBe("t t2=T | 10 25");
  expect(written(filterDataTable(table, "t < 10"))).toBe("t t2=T | 0 20");
});

test.each([
  ["height", "height"],
  ["height > 1 and weight > 2", "weight"],
])("the filter %j is refused for %s", (filter, part) => {
  expect(() => filterDataTable(people, filter)).toThrow(part);
});

// A piece that isn't a number as a whole, such as "ca. 3,5 m", is put back with its comma.
test.each([
  ["x;y\n1,5;-0,25\n1.234,5;2", "x;y\n1.5;-0.25\n1234.5;2"],
  ["x;y\n–1,5;2", "x;y\n-1.5;2"],
  ["⁻7,5\n9", "-7.5\n9"],
  ["x;y;z\n;;–1,5", "x;y;z\n;;-1.5"],
  ["größe\t\n1,65\t7 %\n,5\tca. 3,5 m", "größe\t\n1.65\t7%\n0.5\tca. 3,5 m"],
  ["1.234;2", "1.234;2"],
  ["Nota\n7,5\n9", "Nota\n7.5\n9"],
  ["1.234,5\n7,25", "1234.5\n7.25"],
  ["8,4\n9,3\n10,10", "8,4\n9,3\n10,10"],
  ["x,y\n1,5", "x,y\n1,5"],
  ["Tag\tEinw.\n3.12.2024\t2.500\n4.12.2024\t950", "Tag\tEinw.\n3.12.2024\t2500\n4.12.2024\t950"],
  ["1.251\n2.340\n3.127", "1.251\n2.340\n3.127"],
  ["0.750\n1.500", "0.750\n1.500"],
  ["7,5\n4,5\n", "7.5\n4.5\n"],
  ["c\tA\n1,5 × 10⁻⁵\t0,105\n2,0*10^-5\t0,211", "c\tA\n1.5e-5\t0.105\n2.0e-5\t0.211"],
  ["9,81, 9,79", "9.81\t9.79"],
  ["1.235 €\n88 €", "1235\n88"],
  ["5 1.235 €\n6 88 €", "5 1235\n6 88"],
])("pasted where commas are decimal, %j becomes %j", (pasted, text) => {
  expect(columnsWithPoints(pasted, "de-DE")).toBe(text);
});

test.each([
  ["x,y\n1,5", "x,y\n1,5"],
  ["7,5\n4,5", "7,5\n4,5"],
  ["1.234;2", "1.234;2"],
  ["x;y\n1,5;-0,25", "x;y\n1.5;-0.25"],
])("pasted where points are decimal, %j becomes %j", (pasted, text) => {
  expect(columnsWithPoints(pasted, "en-US")).toBe(text);
});

// The 40,001 rows leave room for 49 columns within two million cells. Columns are cut, rows never.
test("one very long row among many short ones doesn't fill the memory", () => {
  const table = parseDataTable(`${"1,".repeat(40_000)}1${"\n2".repeat(40_000)}`);
  expect(table.rows).toBe(40_001);
  expect(table.columns[0]?.values.length).toBe(40_001);
});

test("empty numbers stand last in both directions, and digits in texts count as numbers", () => {
  const names = (table: DataTable) => table.columns[0]?.values.join();
  expect(names(sortDataTable(people, "Height"))).toBe("Ann,Bo 2,Bo 10,hans");
  expect(names(sortDataTable(people, "height", "desc"))).toBe("Bo 10,Bo 2,Ann,hans");
  expect(names(sortDataTable(people, "name"))).toBe("Ann,Bo 2,Bo 10,hans");
  // `toBe` asks for the very same table, not an equal copy.
  expect(sortDataTable(people, "weight")).toBe(people);
});
