/*
 * Checks the saved list, the open graph and the handoff to the handheld against a localStorage
 * made of a map. Tests play another window or another version by writing raw text into the map
 * under the full key, then call the module and look at what storage holds. Saving the open graph
 * is delayed, so flushWrites must run before its effects can be seen.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { flushWrites } from "../../ui/services/storage.ts";
import { leaveGraphHandoff, takeGraphHandoff } from "./graphHandoff.ts";
import { newExprItem, newGraphDoc } from "./items.ts";
import {
  deleteSavedGraph,
  listSavedGraphs,
  loadCurrentGraph,
  onSavedGraphRemoved,
  saveCurrentGraph,
  saveGraph,
} from "./storedGraphs.ts";

const stored = new Map<string, string>();
/**
 * While true, writes throw as they do in a full storage; reading and removing still work.
 */
let isFull = false;

beforeEach(() => {
  stored.clear();
  isFull = false;
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => {
      if (isFull) throw new Error("full");
      stored.set(key, text);
    },
    removeItem: (key: string) => stored.delete(key),
  });
});
afterEach(() => vi.unstubAllGlobals());

const keys = () => listSavedGraphs().map(({ key }) => key);

test("the newest graph stands first, and the 51st drops the oldest, which is told", () => {
  const removed: string[] = [];
  const stop = onSavedGraphRemoved((title) => removed.push(title));
  for (let number = 0; number <= 50; number++)
    saveGraph(`g${number}`, { ...newGraphDoc(), title: `No. ${number}` }, number);
  // Saving under a key that is in the list replaces its entry, so nothing else has to go and no
  // second title is told.
  saveGraph("g50", newGraphDoc(), 50);
  stop();
  expect(removed).toEqual(["No. 0"]);
  expect([keys().length, keys()[0], keys().at(-1)]).toEqual([50, "g50", "g1"]);
  const [first] = saveGraph("g1", { ...newGraphDoc(), title: "again" }, 99);
  expect(first).toMatchObject({ key: "g1", title: "again", at: 99 });
  expect(deleteSavedGraph("g1")[0]?.key).toBe("g50");
});

test("a newer version's graphs wait in the list, also the one that was open", () => {
  // Version 2 is refused by normalizeGraphDoc, so it stands for any graph that can't be read here.
  const newer = { v: 2, lines: ["y=x"] };
  stored.set("varnolt:graph:saved", JSON.stringify([{ key: "new", at: 5, doc: newer }]));
  stored.set("varnolt:graph:current", JSON.stringify(newer));
  // This has the same key as the unreadable entry, which must stay nevertheless: only entries that
  // can be read are replaced by key.
  saveGraph("new", newGraphDoc());
  saveGraph("old", newGraphDoc());
  deleteSavedGraph("old");
  for (const text of ["y=x", "y=2x"]) {
    saveCurrentGraph(newGraphDoc([newExprItem(text)]));
    flushWrites();
  }
  // The first entry is the graph that was open, put in front by the first save. The second save
  // finds this window's own text and adds nothing.
  const entries = JSON.parse(stored.get("varnolt:graph:saved")!) as { doc: unknown }[];
  expect(entries.map(({ doc }) => doc)).toEqual([newer, expect.objectContaining({ v: 1 }), newer]);
});

const theirs = newGraphDoc([newExprItem("y=2x")]);

test.each([
  ["an older version's", { current: theirs, savedKey: "a", savedAt: 1 }],
  // The place beside the graph may be that of another one: a full storage takes one text and not the other.
  ["this version's", { current: { ...theirs, owner: "them", savedKey: "a", savedAt: 1 }, savedKey: "b" }],
])("another window's graph, %s, goes into its place in My graphs before this one's is stored", (_, left) => {
  const own = newGraphDoc([newExprItem("y=3x")]);
  saveGraph("a", newGraphDoc([newExprItem("y=x")]), 1);
  for (const [name, value] of Object.entries(left))
    stored.set(`varnolt:graph:${name}`, JSON.stringify(value));
  // The first save puts the other window's graph into entry "a", whose time still matches. The
  // second one replaces this window's own text, so no further entry may appear.
  for (const document of [own, { ...own, title: "Mine" }]) {
    saveCurrentGraph(document);
    flushWrites();
  }
  expect(listSavedGraphs()).toMatchObject([{ key: "a", doc: theirs }]);
});

test("what goes on in another window stays one entry, whatever that window knows of it", () => {
  for (const text of ["a=1", "a=2"]) {
    // The text names an owner but no place, so only the owner can lead "a=2" to the entry that was
    // made for "a=1".
    const current = { ...newGraphDoc([newExprItem(text)]), owner: "them" };
    stored.set("varnolt:graph:current", JSON.stringify(current));
    saveCurrentGraph(newGraphDoc([newExprItem("y=x")]));
    flushWrites();
  }
  expect(listSavedGraphs()).toMatchObject([{ doc: { items: [{ text: "a=2" }] } }]);
});

test("a graph that found no room in storage is missing from the answer", () => {
  saveGraph("old", newGraphDoc());
  isFull = true;
  expect(saveGraph("new", newGraphDoc()).map(({ key }) => key)).toEqual(["old"]);
});

test("the open document survives a reload, and an unreadable one gives a new document", () => {
  const doc = newGraphDoc([newExprItem("y=2x")]);
  saveCurrentGraph(doc);
  flushWrites();
  // The stored text also carries the owner and the place; reading drops them, so the document
  // comes back equal.
  expect(loadCurrentGraph()).toEqual(doc);
  // An unknown version makes the reading fail, and the new document has one empty line.
  stored.set("varnolt:graph:current", '{"v":7}');
  expect(loadCurrentGraph().items).toMatchObject([{ text: "" }]);
});

test("a graph handed over is taken once and within ten minutes, and only a sound one", () => {
  const spec = { mode: "func", fns: [{ expr: "X²" }], window: { xmin: -1 } } as const;
  leaveGraphHandoff(spec, 1000);
  // 601,000 − 1000 is exactly the longest wait, which still counts; one millisecond more, below,
  // is too late.
  expect([takeGraphHandoff(601_000), takeGraphHandoff(601_000)]).toEqual([spec, null]);
  leaveGraphHandoff(spec, 1000);
  expect(takeGraphHandoff(601_001)).toBeNull();
  const left = { at: 1000, model: "ti84", spec };
  const useless = [
    null,
    "text",
    { ...left, model: "casiocg" },
    { ...left, at: "1000" },
    { ...left, spec: {} },
  ];
  // At 2000 each of these would be in time, so it is the fault in its content that makes the
  // answer null.
  for (const other of useless) {
    stored.set("varnolt:graph:handoff", JSON.stringify(other));
    expect(takeGraphHandoff(2000)).toBeNull();
  }
});
