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

test("going back to the saved state of a graph leaves that as it is, and the changes to undo", () => {
  const saved = newGraphDoc([newExprItem("y=x")]);
  const changed = newGraphDoc([newExprItem("y=2x")]);
  const savedLine = () => listSavedGraphs().find(({ key }) => key === "a")?.doc.items[0];
  saveGraph("a", saved);
  expect([keepGraph(changed, "a", "a"), savedLine()]).toEqual([false, saved.items[0]]);
  expect([keepGraph(changed, "a", "b"), savedLine()]).toEqual([true, changed.items[0]]);
});
