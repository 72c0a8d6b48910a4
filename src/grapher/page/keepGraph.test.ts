/*
 * Checks when a document is put into My graphs before another one takes its place, and what the
 * list holds afterwards. Each test starts with an empty stubbed localStorage, fills it through
 * `saveGraph` and reads the lines back through `savedLines`.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { newExprItem, newGraphDoc } from "../document/items.ts";
import { listSavedGraphs, saveGraph } from "../document/storedGraphs.ts";
import { keepGraph } from "./keepGraph.ts";

beforeEach(() => {
  const stored = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
  });
});
afterEach(() => vi.unstubAllGlobals());

const saved = newGraphDoc([newExprItem("y=x")]);
const changed = newGraphDoc([newExprItem("y=2x")]);
/**
 * The work belongs to entry "a" as of 1. A test that stores "a" with 2 plays another window that
 * has saved there since.
 */
const work = { place: () => ({ key: "a", at: 1 }), owner: () => "this window" };
const savedLines = () =>
  listSavedGraphs().map(({ doc }) => doc.items.map((item) => "text" in item && item.text).join());

test("going back to the saved state of a graph leaves that as it is, and the changes to undo", () => {
  saveGraph("a", saved, 1);
  expect([keepGraph(changed, work, "a"), savedLines()]).toEqual([false, ["y=x"]]);
  expect([keepGraph(changed, work, "b"), savedLines()]).toEqual([true, ["y=2x"]]);
});

test("what another window has saved in the same place stays beside this one's version", () => {
  saveGraph("a", newGraphDoc([newExprItem("y=3x")]), 2);
  expect(keepGraph(changed, work, "a")).toBe(true);
  expect(savedLines()).toEqual(["y=2x", "y=3x"]);
  // Keeping the same work again must not add a third entry.
  keepGraph(changed, work);
  expect(savedLines()).toHaveLength(2);
});
