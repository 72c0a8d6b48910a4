/*
 * Covers the rules that a graph document keeps while it is loaded and edited. Raw objects go
 * through the normalizer, whose repaired items then serve as input for the folder tests. Colours,
 * column names, slider steps and undo are tested on values built directly, with times passed in as
 * numbers, so no test waits for a clock.
 */
import { expect, test } from "vitest";
import { nextColor } from "./colors.ts";
import { hiddenByFolder, moveToFolder } from "./folders.ts";
import type { GraphItem } from "./graphDocument.ts";
import { newExprItem, newGraphDoc, newTableItem } from "./items.ts";
import { normalizeGraphDoc } from "./normalizeGraphDoc.ts";
import { stepSlider } from "./stepSlider.ts";
import { UndoHistory } from "./undoHistory.ts";

/**
 * Valid by itself, so that a test shows only the fields that matter to it; `extra` comes last and
 * can override any of them.
 */
const line = (id: string, extra: object = {}) => ({
  id,
  type: "expr",
  text: "x",
  color: "#c74440",
  ...extra,
});
const folder = (id: string, extra: object = {}) => ({ id, type: "folder", title: "", ...extra });
const read = (...items: unknown[]) => normalizeGraphDoc({ v: 1, items }).items;
const ids = (items: readonly GraphItem[]) => items.map(({ id }) => id).join(" ");

test("what is no document is refused", () => {
  // The pattern spans the whole message, so each of these has to fail with exactly "doc" and not
  // with an accidental type error.
  for (const value of [null, "x", { v: 2, items: [] }, { v: 1, items: {} }]) {
    expect(() => normalizeGraphDoc(value)).toThrow(/^doc$/);
  }
});

test("a received document keeps what is valid and is repaired where it isn't", () => {
  const received = {
    v: 1,
    items: [
      line("a", { color: "red", width: 0.4, slider: { min: 1, max: 1, step: 0 }, hidden: 1, style: "wavy" }),
      line("b", { color: "#ABCDEF", width: 12, slider: { min: 0, max: 1, step: 0, x: 1 }, hidden: true }),
      line("c", { domain: { min: "0", max: 7 }, folder: "nowhere" }),
      { id: "t", type: "table", cols: [{ head: "x_1", cells: ["1", 2] }, { head: "y_1" }] },
      { id: "u", type: "table", cols: [{ cells: [] }] },
      { id: "n", type: "note", text: "n".repeat(2001) },
      { type: "note", text: "without an id" },
      { id: "v", type: "video", text: "" },
    ],
    view: { x0: 1, x1: 1, y0: 0, y1: 1 },
    settings: { deg: 1, grid: false },
    challenge: { targets: [7], prompt: "p" },
    extra: true,
  };
  // Strict equality also fails on keys that are present but undefined, so a refused field has to
  // be absent. Bad fields cost only themselves: line a loses its width, slider, hidden and style
  // but stays. A table whose columns all lack a head or cells disappears, and a view without width
  // falls back to the default.
  expect(normalizeGraphDoc(received)).toStrictEqual({
    v: 1,
    items: [
      { id: "a", type: "expr", text: "x", color: "#2d70b3" },
      { ...line("b"), color: "#ABCDEF", hidden: true, width: 12, slider: { min: 0, max: 1, step: 0 } },
      line("c"),
      { id: "t", type: "table", cols: [{ head: "x_1", cells: ["1", ""], color: "#2d70b3" }] },
      { id: "n", type: "note", text: "n".repeat(2000) },
    ],
    view: { x0: -10, x1: 10, y0: -7, y1: 7 },
    settings: { deg: false, grid: false, axes: true },
  });
});

test("ids become unique and members follow their folder", () => {
  const long = "i".repeat(40);
  expect(ids(read(line("a"), line("a"), line("a"), line("")))).toBe("a a-2 a-3 item");
  // The second id is cut to 34 characters before its suffix, so it ends in a whole "-2" and
  // differs from the first.
  expect(ids(read(line(long), line(long)))).toBe(`${long} ${"i".repeat(34)}-2`);
  // Both members are gathered behind f in their own order, even a, which came before the folder.
  expect(ids(read(line("a", { folder: "f" }), line("b"), folder("f"), line("c", { folder: "f" })))).toBe(
    "b f a c",
  );
});

test("an item moves to the end of a folder, and out to just below it", () => {
  const items = read(
    line("a"),
    folder("f", { hidden: true }),
    line("b", { folder: "f" }),
    line("c", { folder: "f" }),
  );
  expect(ids(moveToFolder(items, "a", "f"))).toBe("f b c a");
  const movedOut = moveToFolder(items, "b");
  // b lands below c, the last item still in the folder, because directly below the heading it
  // would split the folder from its member. It also stops being hidden.
  expect(ids(movedOut)).toBe("a f c b");
  expect([...hiddenByFolder(movedOut)]).toEqual(["c"]);
  // A folder can't be put into a folder; the same array comes back, not a copy.
  expect(moveToFolder(items, "f", "f")).toBe(items);
});

test("new items take the least used colour and free column names", () => {
  let items: GraphItem[] = [];
  // Each item has to see the ones before it, since its colour depends on those in use. The palette
  // has six colours, so the seventh and eighth items repeat the first two.
  for (let count = 0; count < 8; count++) items = [...items, newExprItem("", items)];
  const colors = items.map((item) => (item.type === "expr" ? item.color : ""));
  expect(new Set(colors.slice(0, 6)).size).toBe(6);
  expect(colors.slice(6)).toEqual(colors.slice(0, 2));
  // The black of an x column is never drawn, so it doesn't count.
  const table = newTableItem([]);
  expect([nextColor([]), nextColor([table])]).toEqual(["#2d70b3", "#c74440"]);
  expect(newTableItem([table]).cols.map(({ head }) => head)).toEqual(["x_2", "y_2"]);
  expect(newGraphDoc().items).toMatchObject([{ type: "expr", text: "" }]);
});

// A sweep over the whole range takes four seconds, so in the first row 0.1 seconds add 0.25 to
// 9.9, and the position stops at 10 and turns. The exact position p is kept apart from the shown
// value v: with steps of 4 from 0, 5.9 shows as 4, and the end at 10 shows as 8, since 12 would be
// outside.
test.each([
  ["turns round at the end", 9.9, 1, { min: 0, max: 10, step: 1 }, 0.1, { p: 10, dir: -1, v: 10 }],
  ["never steps past the end", 10, 1, { min: 0, max: 10, step: 4 }, 0, { p: 10, dir: -1, v: 8 }],
  ["shows the nearest step", 5.9, 1, { min: 0, max: 10, step: 4 }, 0, { p: 5.9, dir: 1, v: 4 }],
  ["sweeps in four seconds", -2, 1, { min: -2, max: 2, step: 0 }, 2, { p: 0, dir: 1, v: 0 }],
] as const)("a playing slider %s", (_name, position, direction, range, seconds, expected) => {
  expect(stepSlider(position, direction, range, seconds)).toEqual(expected);
});

test("undo takes back a burst of changes as one step", () => {
  const history = new UndoHistory<number>(2);
  history.reset(0);
  expect(history.undo()).toBeNull();
  history.push(1, 600, 1000);
  // Only 300 ms after the push before it, within the 600 allowed, so it joins that step; the next
  // push comes 700 ms later and starts a new one. Undo therefore goes from 3 to 2 and then
  // straight to 0.
  history.push(2, 600, 1300);
  history.push(3, 600, 2000);
  expect([history.undo(), history.undo(), history.undo()]).toEqual([2, 0, null]);
  // Pushing the state that is already current must not clear what can be redone.
  history.push(0, 600, 2100);
  expect([history.redo(), history.redo(), history.canRedo]).toEqual([2, 3, false]);
  // A window of −1 keeps pushes apart even at the same time. The history holds two steps, so undo
  // from 6 ends at 4, and 3 is gone.
  for (const state of [4, 5, 6]) history.push(state, -1, 3000);
  expect([history.undo(), history.undo(), history.undo()]).toEqual([5, 4, null]);
});
