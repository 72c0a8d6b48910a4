/*
 * Checks how notebooks are written to files, kept among the recent ones, merged, and stored by
 * several tabs. Storage is a map in memory, and each `CurrentNotebook` plays one tab, so two of
 * them in a test share what is stored but not what they remember. `store` only plans a write;
 * `flushWrites` carries it out at once, and the order of these calls decides which tab has seen
 * what.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { flushWrites, readJson, storedElsewhere, writeJson } from "../../ui/services/storage.ts";
import { CurrentNotebook, readCurrentNotebook } from "./currentNotebook.ts";
import { mergeNotebooks } from "./mergeNotebooks.ts";
import { type NotebookDoc, newCell, newNotebook } from "./notebook.ts";
import { notebookFileName, parseNotebook, serializeNotebook } from "./notebookFile.ts";
import {
  dropRecentNotebook,
  firstLineOf,
  onRecentRemoved,
  pushRecentNotebook,
  readRecentNotebooks,
} from "./recentNotebooks.ts";
import { sampleNotebooks } from "./samples.ts";

const stored = new Map<string, string>();

// Each test starts with empty storage. The map stays the same one, so a test can also copy it or
// write to it directly, behind the back of the tabs.
beforeEach(() => {
  stored.clear();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
    removeItem: (key: string) => stored.delete(key),
  });
});
afterEach(() => vi.unstubAllGlobals());

/**
 * A valid empty file, in which the given fields replace the defaults, so that a case names only
 * what is wrong with it.
 */
const file = (fields: object) => JSON.stringify({ version: 1, cells: [], ...fields });
const titled = (title: string): NotebookDoc => newNotebook(title);

test("a notebook comes back from its file as it was", () => {
  const notebook: NotebookDoc = {
    ...titled("Lab"),
    cells: [
      newCell("text", "# <b>"),
      newCell("math", "a:=1\n", { engine: "advanced" }),
      newCell("data", "x\n1", { name: "s", data: { sortBy: "x", sortDir: "desc" } }),
    ],
    settings: { angle: "DEG", mode: "exact", showApprox: false },
  };
  expect(parseNotebook(serializeNotebook(notebook))).toEqual(notebook);
});

// `toThrow` looks for the word in the error's message. A version of 1.5 is a number above 1 and
// counts as newer, while the text "1" is invalid. The 501 cells are all null, yet it is their
// number that is reported.
test.each([
  ["{", "not-json"],
  ["[]", "invalid"],
  [file({ format: "other" }), "invalid"],
  [file({ version: "1" }), "invalid"],
  [file({ version: 1.5 }), "newer"],
  [file({ cells: [{ type: "video" }] }), "invalid"],
  [file({ cells: new Array(501).fill(null) }), "too-big"],
])("%.40s is refused as %s", (text, fault) => {
  expect(() => parseNotebook(text)).toThrow(fault);
});

// The first cell keeps its id a, so the second one, which has the same, must get another, and "b
// c" is replaced because of its space. Long texts are cut instead of refused: 300 characters of
// filter to 200, and 200,001 of source to 200,000. The text cell loses its name and engine.
test("what a file holds beside the rules is replaced or left out", () => {
  const cells = [
    { id: "a", type: "data", src: 5, name: "2nd", data: { sortDir: "up", filter: "x".repeat(300) }, run: 1 },
    { id: "a", type: "text", src: "x".repeat(200_001), name: "s", engine: "advanced" },
    { id: "b c", type: "math" },
  ];
  const notebook = parseNotebook(file({ title: 7, settings: { angle: "deg", showApprox: 0 }, cells }));
  const [data, text, math] = notebook.cells;
  expect(notebook).toMatchObject({ title: "", settings: { angle: "RAD", mode: "auto", showApprox: true } });
  expect(data).toEqual({ id: "a", type: "data", src: "", name: "t", data: { filter: "x".repeat(200) } });
  expect(Object.keys(text!)).toEqual(["id", "type", "src"]);
  expect(text?.src).toHaveLength(200_000);
  expect(new Set([data?.id, text?.id, math?.id]).size).toBe(3);
  expect(math?.id).toMatch(/^\w+$/);
});

// Slash and colon disappear, the space becomes a hyphen, a blank title falls back to "notebook",
// and a long one is cut to 60 characters.
test.each([
  ["a/b:c notes", "abc-notes"],
  ["  ", "notebook"],
  ["x".repeat(100), "x".repeat(60)],
])("the title %j names the file %s", (title, stem) => {
  expect(notebookFileName(titled(title))).toBe(`${stem}.varnoltnb`);
});

test("notebooks stay among the recent ones, each once", () => {
  const titles = () => readRecentNotebooks().map(({ title }) => title);
  for (const name of ["a", "b", "c", "d", "e", "f"]) pushRecentNotebook(name, titled(name));
  // The key d is already there, so its entry moves to the front instead of appearing twice. The
  // title "Untitled" is listed as an empty one.
  pushRecentNotebook("d", titled("Untitled"));
  expect(titles()).toEqual(["", "f", "e", "c", "b", "a"]);
  dropRecentNotebook("e");
  expect(titles()).toEqual(["", "f", "c", "b", "a"]);
  const cells = [newCell("math"), newCell("text", "\n## Speed\nof light")];
  pushRecentNotebook("g", { ...titled(""), cells });
  expect(readRecentNotebooks().map(firstLineOf)[0]).toBe("Speed");
  // Entries without a text are dropped one by one and don't spoil the list. The text "x" is no
  // notebook, but its entry stays, with an empty title and first line.
  writeJson("notebook:recent", [{ text: 5 }, null, { text: "x" }]);
  expect(readRecentNotebooks()).toMatchObject([{ title: "", text: "x" }]);
  expect(readRecentNotebooks().map(firstLineOf)).toEqual([""]);
});

test("an example is kept only with what someone has made of it", () => {
  for (const { id, build } of sampleNotebooks) pushRecentNotebook(id, build());
  const [example] = sampleNotebooks;
  // Going through the file gives the example as it would be read back; the new title alone is
  // enough to have it kept.
  pushRecentNotebook("own", parseNotebook(serializeNotebook({ ...example!.build(), title: "Mine" })));
  expect(readRecentNotebooks().map(({ title }) => title)).toEqual(["Mine"]);
});

test("large notebooks push older ones out, not the one that was open last, and it is said which", () => {
  const removed: string[] = [];
  const stop = onRecentRemoved((title) => removed.push(title));
  const large = {
    ...titled("Large"),
    cells: Array.from({ length: 10 }, () => newCell("text", "x".repeat(1e5))),
  };
  // Each notebook holds a million characters. Two of them fit, so storing c pushes out a, the
  // oldest, and its title is reported once.
  for (const name of ["a", "b", "c"]) pushRecentNotebook(name, large);
  expect(readRecentNotebooks().map(({ key }) => key)).toEqual(["c", "b"]);
  expect(removed).toEqual(["Large"]);
  stop();
});

test("a notebook and its key are stored in the same moment", () => {
  const page = new CurrentNotebook();
  page.store({ key: "a", notebook: titled("A") });
  flushWrites();
  // If the key were written later than the text, B would be found here under the key a, and could
  // then replace A among the recent notebooks.
  page.store({ key: "b", notebook: titled("B") });
  flushWrites();
  expect(new CurrentNotebook().open(() => titled("new"))).toMatchObject({
    key: "b",
    notebook: { title: "B" },
  });
});

// Nothing is flushed between the two pages: `open` has to do that itself before it reads.
test("a page that opens at once finds what the one before it has still to store", () => {
  new CurrentNotebook().store({ key: "a", notebook: titled("A") });
  expect(new CurrentNotebook().open(() => titled("new"))).toMatchObject({
    key: "a",
    notebook: { title: "A" },
  });
});

test("a notebook of a newer version isn't lost to the one that opens in its place", () => {
  // This relies on the serializer writing a space after the colon. Without it nothing would be
  // replaced, and the notebook would be readable.
  const newer = serializeNotebook(titled("From tomorrow")).replace('"version": 1', '"version": 2');
  writeJson("notebook:current", newer);
  writeJson("notebook:key", "old");
  const page = new CurrentNotebook();
  // The text can't be read, so `open` puts it aside and makes the sample under a fresh key. With
  // "old", the sample would take the place of the other notebook among the recent ones.
  const opened = page.open(() => titled("Sample"));
  expect(opened).toMatchObject({ notebook: { title: "Sample" } });
  expect(opened.key).not.toBe("old");
  page.store(opened);
  flushWrites();
  expect(readJson("notebook:unreadable", null)).toEqual([newer]);
  // After an update the text can be read.
  writeJson("notebook:unreadable", [newer.replace('"version": 2', '"version": 1')]);
  // Each opening tries the kept texts again. What can be read now moves to the recent notebooks
  // and leaves the list.
  new CurrentNotebook().open(() => titled("new"));
  expect(readRecentNotebooks()).toMatchObject([{ title: "From tomorrow" }]);
  expect(readJson("notebook:unreadable", null)).toEqual([]);
});

test("a notebook that another tab has stored stays among the recent ones", () => {
  const [here, there] = [new CurrentNotebook(), new CurrentNotebook()];
  here.store({ key: "a", notebook: titled("Here") });
  flushWrites();
  there.store({ key: "b", notebook: titled("There") });
  flushWrites();
  // Each write first looks at the stored key. The second tab finds a, which isn't its own, and
  // saves "Here"; now the first tab finds b and saves "There", which is therefore the newest.
  here.store({ key: "a", notebook: titled("Here, later") });
  flushWrites();
  expect(readRecentNotebooks().map(({ title }) => title)).toEqual(["There", "Here"]);
});

test("a recent notebook opens as another tab has left it", () => {
  pushRecentNotebook("a", titled("Older"));
  const [entry] = readRecentNotebooks();
  const here = new CurrentNotebook();
  const newer = titled("Newer");
  new CurrentNotebook().store({ key: "a", notebook: newer });
  flushWrites();
  // The entry still holds "Older", but its key is the one in storage, so the stored text wins.
  expect(new CurrentNotebook().openRecent(entry!)).toEqual(newer);
  here.store({ key: "b", notebook: titled("Here") });
  flushWrites();
  // Storing b has moved "Newer" to the recent notebooks under the key a. The list is read again
  // there, because the entry in hand is out of date.
  expect(here.openRecent(entry!)).toEqual(newer);
});

/** Cells written as `id` or `id:source`. */
const withCells = (cells: string, title = ""): NotebookDoc => ({
  ...titled(title),
  cells: cells
    .split(" ")
    .filter(Boolean)
    .map((text) => text.split(":"))
    .map(([id, src = ""]) => ({ id: id!, type: "math", src })),
});

// A change beats a removal: b is gone here but is b:2 in the other tab, and stays. If both change
// the same cell, the own version wins, as with a:1. A cell that one side removes and the other
// leaves alone goes. A new cell keeps its place behind its neighbour, so x follows a even where
// the order has changed.
test.each([
  ["a b c", "a b:2 c", "a b c:3", "a b:2 c:3"],
  ["a b c", "a b c x", "b c y", "b c x y"],
  ["a b c", "c a b", "a x b c", "c a x b"],
  ["a b c", "a c", "a b:2 c", "a b:2 c"],
  ["a b", "a:1 b", "a:2 b", "a:1 b"],
  ["a", "", "a", ""],
])("from %j, %j here and %j in another tab become %j", (base, own, other, merged) => {
  // Only the own side has changed the title, so "New" has to survive the merge.
  const both = mergeNotebooks(withCells(base), withCells(own, "New"), withCells(other));
  expect(both).toEqual({ ...withCells(merged, "New") });
});

test("of two tabs that write at once, the one that is replaced brings its cells back", async () => {
  const [here, there] = [new CurrentNotebook(), new CurrentNotebook()];
  here.store({ key: "a", notebook: withCells("a b c") });
  flushWrites();
  there.open(() => titled("new"));
  // A copy, since `stored` itself changes with the next write.
  const before = new Map(stored);
  there.store({ key: "a", notebook: withCells("a b c x") });
  flushWrites();
  // Browsers tell other tabs of a change a little later.
  for (const [name, text] of before) stored.set(name, text);
  // Storage looks as this tab left it, so it merges nothing and overwrites the x that the other
  // tab has written.
  here.store({ key: "a", notebook: withCells("a c y") });
  flushWrites();
  const shown: NotebookDoc[] = [];
  const stop = there.follow((changed) => shown.push(changed));
  // Now the other tab learns of it. Both know the state with a b c, which serves as the base: b
  // was removed on one side, y added there and x here, which gives a c x y. That differs from what
  // is stored, so it is stored again, and the flush below writes it.
  storedElsewhere("notebook:current");
  flushWrites();
  stop();
  expect(shown).toEqual([withCells("a c x y")]);
  expect(readCurrentNotebook()).toEqual(shown[0]);
});

test("what another tab has written meanwhile is stored with what is written here, and shown", async () => {
  const [here, there] = [new CurrentNotebook(), new CurrentNotebook()];
  here.store({ key: "a", notebook: withCells("a") });
  flushWrites();
  const { notebook } = there.open(() => titled("new"));
  there.store({ key: "a", notebook: { ...notebook, title: "There" } });
  flushWrites();
  const shown: NotebookDoc[] = [];
  const stop = here.follow((changed) => shown.push(changed));
  here.store({ key: "a", notebook: withCells("a b") });
  flushWrites();
  // The merged notebook is shown in a microtask after the write. This lets it run before `stop`
  // takes the callback away.
  await Promise.resolve();
  stop();
  expect(shown).toEqual([withCells("a b", "There")]);
  expect(readCurrentNotebook()).toEqual(shown[0]);
  // Both tabs have the same key, so the other one's work is merged and not put aside as a foreign
  // notebook.
  expect(readRecentNotebooks()).toEqual([]);
});
