/*
 * Checks both directions between delimited text and columns of numbers. Text goes through
 * `parseDelimited` into rows, `tableColumns` turns these into named columns, and `columnsOf`
 * flattens the result into one string, so that an expectation fits on a line. The other way, lists
 * and display tables are written as CSV and read back under the same locale. Every reading depends
 * on a locale, en-US unless a test names another, because the same marks can mean different
 * numbers. The places of the values don't show in the flattened string.
 */
import { expect, test } from "vitest";
import type { TableScreen } from "../../../machines/screen.ts";
import { usesDecimalComma } from "../../../numeric/index.ts";
import { type DelimitedOptions, parseDelimited } from "../../../numeric/typed/table/index.ts";
import { listsToCsv, rowsToCsv, tableToCsv } from "./csv.ts";
import { tableColumns } from "./table.ts";

/** `name values; …` with the rows of cells that aren't numbers behind a mark. */
const columnsOf = (text: string, options?: DelimitedOptions, locale = "en-US") =>
  tableColumns(parseDelimited(text, options, locale))
    .map(({ name, values, bad }) => [name, ...values, ...bad.map((row) => `!${row}`)].join(" "))
    .join("; ");

// Each case is a text, the columns expected and, where given, options that overrule the guess.
// Several cases come in pairs that differ in one detail: "1,5\n2,5" splits into 1 2 and 5 5 by
// default, but with `decimalComma: true` it is one column of 1.5 and 2.5. When a change to the
// guessing turns one of a pair, look at its partner, too. A `!2` in the result is the second data
// row, without the heading, whose cell is no number.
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
  ["81,000;5,000\n260,411;900", "A 81 260.411; B 5 900"],
  ["818.000;4,828\n181.000;2,478", "A 818000 181000; B 4.828 2.478"],
  ["45.90- EUR\n12.00 EUR", "A -45.9 12"],
  ["1.893;5.290", "A 1.893; B 5.29"],
  ["7,5 %\n8 %", "A 0.075 0.08"],
  ["10,000\n12,500", "A 10000 12500"],
  ["Price\n$1,250.00\n$980.50", "Price 1250 980.5"],
  ["$1,250\n$2,375", "A 1250 2375"],
  ["item,price\npen,$1,250.00\nink,-$3", "item !1 !2; price 1250 -3"],
  ["12,50 €\n9,80 €\n7,25 €", "A 12.5 9.8 7.25"],
  ["1 250 €\n980 €", "A 1250 980"],
  ["- 12,50 €\n- 5 €", "A -12.5 -5"],
  ["1.250,00 kr.\nkr. 980,50", "A 1250 980.5"],
  ['"1,234","2"\n"2,345","3"', "A 1234 2345; B 2 3"],
  ['"1,234","2"\n"1,5","3"', "A 1.234 1.5; B 2 3"],
  ["1  2\n3 4", "A 1 3; B 2 4"],
  ["1,00,000\n2,50,000", "A 100000 250000"],
  ["$ (5,000.00)\n$ 300", "A -5000 300"],
  ["1,250.00\n3,480.50", "A 1250 3480.5"],
  // Numbers that count the lines stand for themselves.
  ["1,250.00\n2,480.50", "A 1 2; B 250 480.5"],
  ["165 170 182 177\n169 180", "A 165 169; B 170 180; C 182; D 177"],
  ["12 000\n13 500", "A 12000 13500"],
  ["(1,2)\n(3,4)", "A 1 3; B 2 4"],
  ["0,001\n0,002", "A 0.001 0.002"],
  ["1,200, 1,300, 950", "A 1200; B 1300; C 950"],
  ["102, 115,120, 130", "A 102; B 115; C 120; D 130"],
  ["week, sales\n1, 980\n2, 1,085", "week 1 2; sales 980 1085"],
  ["1, 2,3\n4, 5, 6", "A 1 4; B 2 5; C 3 6"],
  // A unit belongs to the name before it, unless the numbers before the commas are a column, too.
  ["Masse, kg\n61,5\n72,3", "Masse, kg 61.5 72.3"],
  ["Income, $\n1,250\n2,375\n4,100", "Income, $ 1250 2375 4100"],
  ["Mass, kg\n61\n72", "Mass, kg 61 72"],
  ['"Masse, kg"\n61,5\n72,3', "Masse, kg 61.5 72.3"],
  ["Time, s, Height, m\n0, 1.5\n1, 2.5", "Time, s 0 1; Height, m 1.5 2.5"],
  ["Time, °C\n0,20\n5,22\n20,25", "Time 0 5 20; °C 20 22 25"],
  ["Time, °F\n1,150\n2,162\n3,175", "Time 1 2 3; °F 150 162 175"],
  ["p, V\n4,12\n2,24", "p 4 2; V 12 24"],
  ["170,m\n165,\n180,", "A 170 165 180; B !1"],
  ["(12.50)\n980\n(3)", "A -12.5 980 -3"],
  [",2\n3,4", "A 3; B 2 4"],
  ["n\n1\na\n\n3", "n 1 3 !2"],
  ["Time,Temp\ns,°C\n0,20.1\n10,", "Time s 0 10; Temp °C 20.1"],
  ["item,price\nink,-\n1,2\n3,b", "item 1 3 !1; price 2 !1 !3"],
  ["List 3\nn/a\n5\n6", "List 3 5 6 !1"],
  // A first row with numbers like those below has no headings.
  ["Brot;2,50\nMilch;1,20", "A !1 !2; B 2.5 1.2"],
  ["1.5.2024;2000\n2.5.2024;1500", "A !1 !2; B 2000 1500"],
  ["Land;2020;2021\nMalta;5;6", "Land !1; 2020 5; 2021 6"],
  ['\uFEFF"a ""b"", c",d\n1,"2\n"', 'a "b", c 1; d 2'],
  ["点数\n７２、６５、ー８０", "点数 72; B 65; C -80"],
  ["72،65، 80", "A 72; B 65; C 80"],
  ["数学 72、65、80", "A !1; B 65; C 80"],
  ["７２　６５", "A 72; B 65"],
  ["山田　太郎 72\n田中　花子 65", "A !1 !2; B 72 65"],
  ["1,200円、980円", "A 1200; B 980"],
  ["品名\t数\nりんご、みかん\t3", "品名 !1; 数 3"],
  ["7", "A 7"],
  [" \n", ""],
])("%j gives %s", (text, columns, options) => {
  // Cases without a third entry pass undefined here, so the parser decides about the commas
  // itself.
  expect(columnsOf(text, options)).toBe(columns);
});

// The same kind of cases under de-DE, where a comma is more readily a decimal mark:
// "10,000\n12,500" gives 10 and 12.5 here, but 10000 and 12500 under en-US. Other cells can still
// overrule the language: 1,893 beside 5,290 is 1.893, but beside 5.5 it is 1893. Columns may also
// differ within one text: in "2.500;1.251\n3.200;2.347" the first column is in thousands and the
// second has decimals.
test.each([
  ["7,5\n4,5", "A 7.5 4.5"],
  ["8,4\n9,3\n10,10", "A 8 9 10; B 4 3 10"],
  ["1,893\t5,290", "A 1.893; B 5.29"],
  ["1,893\t5.5", "A 1893; B 5.5"],
  ["x,y\n1,2\n3,4", "x 1 3; y 2 4"],
  ["3, 5, 7", "A 3; B 5; C 7"],
  ["9,81, 9,79, 10", "A 9.81; B 9.79; C 10"],
  ["Tag, Preis\n1, 52,5\n2, 58,25", "Tag 1 2; Preis 52.5 58.25"],
  ["1,2,3\n4,5,6", "A 1 4; B 2 5; C 3 6"],
  ["Time, °C\n0,20\n1,22", "Time, °C 0.2 1.22"],
  ["Höhe, m\n8,4\n23,30", "Höhe 8 23; m 4 30"],
  ["Время, с\n1,5\n2,3", "Время, с 1.5 2.3"],
  ["(1,2)\n(3,4)", "A 1 3; B 2 4"],
  ["(1,5|2)\n(3|4)", "A 1.5 3; B 2 4"],
  ["1.234\t5", "A 1.234; B 5"],
  ["10,000\n12,500", "A 10 12.5"],
  ["12,50 €\n9,80 €\n7,25 €", "A 12.5 9.8 7.25"],
  ["R$ 1.250,00\nR$ 980,50", "A 1250 980.5"],
  ["1,749 €\n1,689 €", "A 1.749 1.689"],
  ["1.235 €\n88 €\n412 €", "A 1235 88 412"],
  ["Miete 1.235 €\nStrom 88 €", "A !1 !2; B 1235 88"],
  // A point parts thousands, but not in what a measuring device writes.
  ["Einw. 2024\n2.500\n3.200\n950", "Einw. 2024 2500 3200 950"],
  ["2.500, 3.200, 950", "A 2500; B 3200; C 950"],
  ["1.251\n2.340\n3.127", "A 1.251 2.34 3.127"],
  ["0.750\n1.500", "A 0.75 1.5"],
  ["2.500;1.251\n3.200;2.347", "A 2500 3200; B 1.251 2.347"],
  ["2.500;12.5\n3.200;12.8", "A 2.5 3.2; B 12.5 12.8"],
])("where people write 1,5 for one and a half, %j gives %s", (text, columns) => {
  // Empty options leave the decision to the text and the locale.
  expect(columnsOf(text, {}, "de-DE")).toBe(columns);
});

// French writing has a decimal comma like German, but groups digits with blanks, so a decimal
// comma alone must not make the point a thousands mark.
test("a French point is no mark between thousands", () => {
  expect(columnsOf("2.500\n3.200", {}, "fr-FR")).toBe("A 2.5 3.2");
  expect(columnsOf("2\u202f500,5\n3\u202f200", {}, "fr-FR")).toBe("A 2500.5 3200");
  // Parentheses mean a negative number, and the blank inside them parts thousands, not cells.
  expect(columnsOf("(53 799,71)\n1,56", {}, "fr-FR")).toBe("A -53799.71 1.56");
});

// The files are compared letter by letter, including the line ends, and then read back. hi-IN
// expects the same file as en-US, and pt-BR the same as de-DE, since only the decimal mark decides
// between comma and semicolon.
test.each<[string, string, string]>([
  ["en-US", "L1,L2\r\n1250,0.3\r\n2.5,-1.5e-7\r\n3,\r\n", "x,Y1\r\n-0.5,2.5E18\r\n1.250,ERROR\r\n"],
  ["hi-IN", "L1,L2\r\n1250,0.3\r\n2.5,-1.5e-7\r\n3,\r\n", "x,Y1\r\n-0.5,2.5E18\r\n1.250,ERROR\r\n"],
  ["de-DE", "L1;L2\r\n1250;0,3\r\n2,5;-1,5E-7\r\n3;\r\n", "x;Y1\r\n-0,5;2,5E18\r\n1,250;ERROR\r\n"],
  ["pt-BR", "L1;L2\r\n1250;0,3\r\n2,5;-1,5E-7\r\n3;\r\n", "x;Y1\r\n-0,5;2,5E18\r\n1,250;ERROR\r\n"],
])("a file for %s has its marks and comes back", (locale, lists, table) => {
  // Taken from the locale of the case, so that the result doesn't hang on the settings of the
  // machine that runs the test.
  const decimalComma = usesDecimalComma(locale);
  // 0.1 + 0.2 is 0.30000000000000004 and must come out as 0.3, which the rounding to 15 digits
  // does. L2 is one value shorter than L1, so its last cell is empty.
  expect(listsToCsv({ L1: [1250, 2.5, 3], L2: [0.1 + 0.2, -1.5e-7] }, decimalComma)).toBe(lists);
  // The empty cell comes back as neither a value nor a bad row, so L2 keeps its two values.
  expect(columnsOf(lists, {}, locale)).toBe("L1 1250 2.5 3; L2 0.3 -1.5e-7");
  // Holds what a display may show: a heading with a blank before it, a raised minus before a
  // number without a leading zero, a power of ten, a number with a closing zero and a word in
  // place of a number.
  const screen: TableScreen = {
    kind: "table",
    ind: {},
    header: [" x", "Y1"],
    rows: [
      ["⁻.5", "2.5×10^18"],
      ["1.250", "ERROR"],
    ],
  };
  expect(tableToCsv(screen, decimalComma)).toBe(table);
  // ERROR is kept in the file and comes back as bad row 2. 1.250 comes back as 1.25 in every
  // locale, never as 1250, although de-DE writes it as 1,250.
  expect(columnsOf(table, {}, locale)).toBe("x -0.5 1.25; Y1 2500000000000000000 !2");
});

test("a cell with marks that part cells is quoted", () => {
  // A blank at the edge, the delimiter and a quotation mark each force quotes, and inner quotation
  // marks are doubled; the plain b stays bare. With `true` the delimiter would be a semicolon, and
  // the comma in the second cell would need no quotes.
  expect(rowsToCsv([[" a", "a,b", 'say "a"', "b"]], false)).toBe('" a","a,b","say ""a""",b\r\n');
});

test("one very long row among many short ones doesn't fill the memory", () => {
  // Filling each row up to the longest would make about 400 million cells: 20,001 rows times
  // 20,001 columns.
  const columns = tableColumns(parseDelimited(`${"1,".repeat(20_000)}1${"\n2,3".repeat(20_000)}`));
  // The second column has one value from the long row and 20,000 from the short ones.
  expect([columns.length, columns[1]?.values.length]).toEqual([20_001, 20_001]);
});
