/*
 * Checks the pure edits of a document's items and of a table's columns. Most results are compared
 * as a short outline of ids and folders, which shows order and membership together; strict
 * comparisons are used where a field must be gone and not just undefined.
 */
import { expect, test } from "vitest";
import type { GraphItem } from "../document/graphDocument.ts";
import { newExprItem } from "../document/items.ts";
import { addColumn, addSliders, insertAfter, removeItem, setCell, updateItem } from "./edits.ts";

/**
 * The id doubles as the text. Without a folder the key is left out altogether, since outline looks
 * for the key and not its value.
 */
const line = (id: string, folder?: string) => newExprItem(id, [], { id, ...(folder && { folder }) });
const folder = (id: string): GraphItem => ({ id, type: "folder", title: "" });
/**
 * A line a in folder f reads "f/a", one outside reads "a".
 */
const outline = (items: readonly GraphItem[]) =>
  items.map((item) => ("folder" in item ? `${item.folder}/${item.id}` : item.id)).join(" ");

test("a removed folder leaves its lines, and one line to type in always stays", () => {
  expect(outline(removeItem([folder("f"), line("a", "f"), line("b")], "f"))).toBe("a b");
  const note: GraphItem = { id: "n", type: "note", text: "" };
  // Removing the only expression leaves just a note, so an empty expression is appended.
  expect(removeItem([note, line("a")], "a")).toMatchObject([note, { type: "expr", text: "" }]);
});

test("a new item joins the folder that it is added to", () => {
  const items = [folder("f"), line("a", "f"), line("b")];
  expect(outline(insertAfter(items, "a", line("new")))).toBe("f f/a f/new b");
  expect(outline(insertAfter(items, "f", line("new")))).toBe("f f/new f/a b");
  // Null matches no item, so the new line goes to the end and outside the folder.
  expect(outline(insertAfter(items, null, line("new")))).toBe("f f/a b new");
  const closed = [{ ...folder("f"), collapsed: true }, line("a", "f")];
  // Adding to a closed folder opens it: collapsed must be absent, as toStrictEqual would notice an
  // undefined one.
  expect(insertAfter(closed, "a", line("new"))[0]).toStrictEqual(folder("f"));
});

test("a new folder stands behind the whole folder that it is added from", () => {
  const items = [folder("f"), line("a", "f"), line("b", "f"), line("c")];
  // Started from the folder's row or from its first member, the search for the last member ends at
  // b, so both land before c.
  for (const id of ["f", "a"]) expect(outline(insertAfter(items, id, folder("new")))).toBe("f f/a f/b new c");
});

test("what would not survive a reload can't be added", () => {
  const full = Array.from({ length: 300 }, (_, index) => line(String(index)));
  // toBe asks for the very same array, not an equal copy. This needs documentLimits.items to be no
  // more than 300.
  expect(insertAfter(full, "1", line("new"))).toBe(full);
});

test("an update takes fields away and moves between folders", () => {
  const items = [folder("f"), line("a", "f"), line("b")];
  expect(outline(updateItem(items, "b", { folder: "f" }))).toBe("f f/a f/b");
  // A folder key holding undefined moves the line out; a patch without that key would leave it
  // where it is.
  expect(outline(updateItem(items, "a", { folder: undefined }))).toBe("f a b");
  expect(updateItem([{ ...line("a"), hidden: true }], "a", { hidden: undefined })).toStrictEqual([line("a")]);
});

test("sliders for missing names follow their line in order, in one colour", () => {
  // The slice takes what lies between a and b. Each slider is inserted directly below a, so
  // addSliders works from the last name back to keep m first.
  const added = addSliders([line("a"), line("b")], ["m", "a_12"], "a").slice(1, 3);
  expect(added).toMatchObject([{ text: "m = 1" }, { text: "a_{12} = 1" }]);
  const colors = added.map((item) => item.type === "expr" && item.color);
  expect(new Set(colors).size).toBe(1);
});

test("a table always ends with an empty row, and names new columns after the first one", () => {
  const column = (head: string, ...cells: string[]) => ({ head, cells, color: "#000000" });
  // The columns start with unequal lengths, two cells and one.
  const cols = [column("x_3", "1", ""), column("y_3", "2")];
  // Writing 5 fills the last row, row 1, so both columns grow to three cells.
  const changed = setCell(cols, 1, 1, "5");
  expect(changed.map(({ cells }) => cells)).toEqual([
    ["1", "", ""],
    ["2", "5", ""],
  ]);
  // The number 3 comes from x_3; y_3 is taken, so the next letter, b, is used.
  expect(addColumn(changed).at(-1)).toMatchObject({ head: "b_3", cells: ["", "", ""] });
});
