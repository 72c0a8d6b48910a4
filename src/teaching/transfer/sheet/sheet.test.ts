/*
 * Tests the import of lists and the storing of programs against real machine models, without
 * drawing the components. Lists run the path of the tab: text to table, columns, proposed targets,
 * values and into the machine, whose own answer is then compared. Programs go through
 * `storePrograms` and are read back with `getPrograms`. Each case loads its own machine, so
 * nothing carries over from one to the next.
 */
import { expect, test } from "vitest";
import { play } from "../../../machines/journeys.ts";
import { loadModel } from "../../../machines/loader.ts";
import { type DelimitedOptions, tableColumns } from "../delimited/index.ts";
import { readProgramFile } from "../programs/programFiles.ts";
import { XlsxError } from "../spreadsheet/sheetRows.ts";
import {
  countRows,
  defaultTargets,
  hasReplacedWork,
  importedValues,
  importTargets,
  pastedTable,
  sheetTable,
  storeLists,
} from "./importing.ts";
import { readSource } from "./source.ts";
import { programForm, programNameOfFile, storePrograms } from "./storingPrograms.ts";

/** What a text brings into a model's lists when nobody changes the proposed targets. */
async function imported(modelId: string, text: string, options: DelimitedOptions = {}) {
  const { machine } = await loadModel(modelId);
  const table = pastedTable(text, options);
  const columns = tableColumns(table);
  const names = columns.map(({ name }) => name);
  // The header flag matters: without a header, column names are no wish for a list of that name.
  const targets = defaultTargets(modelId, columns, importTargets(machine, modelId, names), table.hasHeader);
  const values = importedValues(columns, targets);
  machine.setLists?.(Object.fromEntries(targets.flatMap((name, at) => (name ? [[name, values[at]!]] : []))));
  // Empty lists are left out, so an expected text names just the filled ones, in the machine's
  // order.
  return Object.entries(machine.getLists?.() ?? {})
    .filter(([, list]) => list.length > 0)
    .map(([name, list]) => `${name} ${list.join(" ")}`)
    .join("; ");
}

// In the case with gaps, the first column lacks row 1 and the second row 2, counted from 0, so
// both rows go. Row 4 lies below the second column's last number and stays, which gives L1 1 5 7
// and L2 2 6. With the header L3, L5, z the first two go to their namesakes, and z takes the first
// free list, L1.
test.each([
  ["ti84", "x, y\n1, 2\n3, 4", "L1 1 3; L2 2 4"],
  ["ti84", "3, 5, 7", "L1 3 5 7"],
  ["ti84", "{3 5 7}", "L1 3 5 7"],
  ["ti84", "$ (5,000.00)", "L1 -5000"],
  ["ti84", "ages = np.array([3, 5, 7])", "L1 3 5 7"],
  ["ti84", "[1] 3 5\n[3] 7", "L1 3 5 7"],
  ["ti84", "| x | y |\n|---|---|\n| 1 | 2 |\n| 3 | 4 |", "L1 1 3; L2 2 4"],
  ["ti84", "   x  y\n0  1  2\n1  3  4", "L1 0 1; L2 1 3; L3 2 4"],
  // Rows stay together; gaps below a column's end only shorten it.
  ["ti84", "1,2\n,3\n4,\n5,6\n7,", "L1 1 5 7; L2 2 6"],
  ["ti84", "L3,L5,z\n1,2,3", "L1 3; L3 1; L5 2"],
  ["casio991", "Y,n\n1,2\n3,4", "x 2 4; y 1 3; Freq 1 1"],
  ["casio991", "who,time,mass\nAnn,1,2\nBen,3,4", "x 1 3; y 2 4; Freq 1 1"],
  ["casio991", "x,y,day\n1,2,7\n3,4,8", "x 1 3; y 2 4; Freq 1 1"],
  ["casio991", "freq,x\n2,5", "x 5; y 0; Freq 2"],
  ["casiocg", "list2,a\n1,2", "List 1 2; List 2 1"],
  ["casiocg", "List 3\r\n1\r\n2\r\n", "List 3 1 2"],
  ["ba2", "1 2\n3 4", "X 1 3; Y 2 4"],
  ["nspire", "Height (cm);2nd\n1,5;2", "heightcm 1.5; nd 2"],
  ["nspire", "t\tT\n0\t20\n10\t25", "t 0 10; t2 20 25"],
])("%s imports %j as %s", async (modelId, text, lists) => {
  // The text covers all filled lists, so a column in a wrong place fails as well. "Freq 1 1" isn't
  // imported in the cases without a freq column: the machine answers it along with x and y.
  expect(await imported(modelId, text)).toBe(lists);
});

// With both columns chosen, the row of 165 has no weight, so 2 of 3 remain. Without a target for
// weight that gap doesn't count and all 3 stay. In the last case the empty cell is below the end
// of b, so it is no gap.
test.each([
  ["height,weight\n160,50\n165,\n170,60", ["L1", "L2"], { shown: 2, total: 3 }],
  ["height,weight\n160,50\n165,\n170,60", ["L1", undefined], { shown: 3, total: 3 }],
  ["a,b\n1,2\n3,4\n5,", ["L1", "L2"], { shown: 3, total: 3 }],
])("of %j, imported into %j, these rows are left", (text, targets, rows) => {
  expect(countRows(tableColumns(pastedTable(text, {})), targets)).toEqual(rows);
});

// "!2" marks an unreadable cell in the second row below the header. The locale decides on commas:
// 1,75 is 1.75 in German, while in American English 1,234 is 1234 and 1,75 can't be read.
test.each([
  ["de-DE", ["1,75 2", "1,82 3"], "A 1.75 1.82; B 2 3"],
  ["de-DE", ["Höhe t", "1,75 0.125", "1,82 1,5"], "Höhe 1.75 1.82; t 0.125 !2"],
  ["en-US", ["Höhe t", "1,75 2", "1,234 3"], "Höhe 1234 !1; t 2 3"],
])("in %s, the workbook's cells %j are %s", (locale, lines, columns) => {
  // Cells are split at spaces, so no cell of these cases may contain one.
  const rows = lines.map((line) => line.split(" "));
  const read = tableColumns(sheetTable(rows, {}, locale));
  expect(
    read
      .map(({ name, values, bad }) => [name, ...values, ...bad.map((row) => `!${row}`)].join(" "))
      .join("; "),
  ).toBe(columns);
});

test("a picture is no table, whatever its name", async () => {
  // The same bytes go in under both names, so the refusal has to come from the content and not
  // from the extension.
  const picture = Uint8Array.of(0x89, 0x50, 0x4e, 0x47, 13, 10, 26, 10, 0, 0, 0, 13, 0x49, 0x48, 0x44, 0x52);
  for (const name of ["photo.png", "data.csv"])
    await expect(readSource(new File([picture], name))).rejects.toThrow(XlsxError);
  // The counterpart: real text under the same name is read, and it brings no sheets.
  expect(await readSource(new File(["a;b\n1;2"], "data.csv"))).toEqual({
    text: "a;b\n1;2",
    fileName: "data.csv",
  });
});

/**
 * The shape that the tab hands over for a program typed by hand.
 */
const typed = (name: string, text: string) => ({ name, text, isTyped: true });

test("a program that can't be stored is explained, the others are stored", async () => {
  const { machine } = await loadModel("ti84");
  // The first one is fine, the second has a line that can't be read, and the third has a name that
  // starts with a digit.
  const programs = [typed("hello", "Disp 2->X"), typed("B", "Disp #"), typed("1C", "Disp 1")];
  expect(storePrograms(machine, programForm("ti84"), programs)).toEqual({
    stored: ["HELLO"],
    failures:
      'No matching command for: "#" (line 1)\nSome lines could not be read:\nInvalid program name: 1C',
  });
  // The machine itself must hold the one program alone, with the name in capitals and "->" turned
  // into the arrow.
  expect(machine.getPrograms?.()).toEqual([{ name: "HELLO", text: "Disp 2→X" }]);
});

test("a program that could never run is refused, and the person reads why", async () => {
  for (const [modelId, name, text, why] of [
    ["hp48", "QUAD", "« 1 + »", /^QUAD is a command/],
    ["nspire", "", "Define f(x)=Func\nReturn x\nEndFunc", /no Func\. Write the function in one line/],
  ] as const) {
    const { machine } = await loadModel(modelId);
    const { stored, failures } = storePrograms(machine, programForm(modelId), [typed(name, text)]);
    // Both must be empty: the report of what was stored and the machine's own list.
    expect([stored, machine.getPrograms?.()]).toEqual([[], []]);
    expect(failures).toMatch(why);
  }
});

// The first text loses its code fence and gets a plain space for the non-breaking one. The second
// loses its numbering "1." and "2."; 01 and 02 belong to the model's own listing.
test.each([
  ["ti84", "```basic\nPrompt A\nDisp\u00a0A²\n```", "Prompt A\nDisp A²"],
  ["hp42s", '1. LBL "A"\n2. X↑2', '01 LBL "A"\n02 X↑2'],
])("on %s, the copied program %j loses what stood around it", async (modelId, text, listing) => {
  const { machine } = await loadModel(modelId);
  expect(storePrograms(machine, programForm(modelId), [typed("A", text)]).failures).toBe("");
  expect(machine.getPrograms?.()).toEqual([{ name: "A", text: listing }]);
});

test("words that only the calculator has go out as text and come back", async () => {
  const { machine } = await loadModel("ti84");
  const text = 'randIntNoRep(1,9)→L1\nZoomFit\nDisp toString(5),"toString("';
  // The arrow goes in as "->", as people type it, and must come back as the single character.
  const typedText = text.replaceAll("→", "->");
  expect(storePrograms(machine, programForm("ti84"), [typed("A", typedText)]).failures).toBe("");
  expect(machine.getPrograms?.()).toEqual([{ name: "A", text }]);
});

test("programs whose names become one are all kept", async () => {
  const { machine } = await loadModel("ti84");
  // Cut to eight characters both would be QUADRATI. The second one gives up its last letter for a
  // 2 and becomes QUADRAT2, so it doesn't overwrite the first.
  const programs = [typed("QUADRATIC1", "Disp 1"), typed("QUADRATIC2", "Disp 2")];
  storePrograms(machine, programForm("ti84"), programs);
  expect(machine.getPrograms?.()).toEqual([
    { name: "QUADRAT2", text: "Disp 2" },
    { name: "QUADRATI", text: "Disp 1" },
  ]);
});

test("a list that a model can't take in whole is named", async () => {
  const { machine } = await loadModel("ba2");
  expect(storeLists(machine, { X: [1, 2], Y: [3, 4] })).toBeUndefined();
  // 60 values are more than this model keeps, so the name of the list comes back. The two short
  // lists above fit and give undefined.
  expect(storeLists(machine, { X: new Array(60).fill(1) })).toBe("X");
});

const listOneTwo = "2nd lparen 1 comma 2 2nd rparen sto 2nd 1 enter";

// A list beside L1 replaces nothing, and neither does L1 with the same numbers; L1 with a third
// number does. On nspire a list b leaves the variable a alone, while a list a takes its place.
test.each([
  ["ti84", listOneTwo, { L2: [1, 2] }, false],
  ["ti84", listOneTwo, { L1: [1, 2] }, false],
  ["ti84", listOneTwo, { L1: [1, 2, 3] }, true],
  ["nspire", "5 ctrl var a enter", { b: [1] }, false],
  ["nspire", "5 ctrl var a enter", { a: [1] }, true],
])("on %s, after %s, the lists %j replace something: %j", async (modelId, keys, lists, isReplacing) => {
  const { machine } = await loadModel(modelId);
  play(machine, keys);
  // Taken after the keys and before the lists, so that the difference is due to the import alone.
  const before = machine.serialize();
  machine.setLists?.(lists);
  expect(await hasReplacedWork(machine, modelId, before)).toBe(isReplacing);
});

test.each(["ti84", "nspire", "hp12c", "hp15c", "hp42s", "hp48"])(
  "the example that %s shows can be stored, and what it saves comes back",
  async (modelId) => {
    const form = programForm(modelId);
    const { machine } = await loadModel(modelId);
    const result = storePrograms(machine, form, [typed("A", form.example)]);
    const [program] = machine.getPrograms?.() ?? [];
    // The expected name is the machine's own, because a model may store the program under another
    // name than A. If nothing was stored, the comparison fails.
    expect(result).toEqual({ stored: [program?.name], failures: "" });
    // A second, fresh machine takes the text that the first one answered, so the round trip can't
    // succeed through something left behind.
    const { machine: other } = await loadModel(modelId);
    storePrograms(other, form, [typed(program?.name ?? "", program?.text ?? "")]);
    expect(other.getPrograms?.()).toEqual([program]);
  },
);

test("the name of a file becomes one that the model takes", async () => {
  const [program] = await readProgramFile(new File(["Disp 1"], "2 Hello (1).txt"));
  const names = ["ti84", "hp48"].map((modelId) =>
    programNameOfFile(programForm(modelId), program?.name ?? ""),
  );
  // The leading 2, the space and the brackets go. The ti84 gets capitals, while the hp48 keeps the
  // letters as they are.
  expect(names).toEqual(["HELLO1", "Hello1"]);
  // With no usable character left, a fixed name steps in, so the result isn't empty.
  expect(programNameOfFile(programForm("ti84"), "日本")).toBe("PROGRAM");
});
