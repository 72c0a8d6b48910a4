/*
 * Drives a GraphWork through edits, undo and opening, and reads back its document, its state and
 * its place among the stored graphs. Time is faked, so pauses between edits are exact and cost
 * nothing, and one test replaces localStorage with a map to see what is written and when.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { storedElsewhere } from "../../ui/services/storage.ts";
import { newExprItem, newGraphDoc } from "../document/items.ts";
import { onGraphReplaced, saveGraph } from "../document/storedGraphs.ts";
import { GraphWork } from "./graphWork.ts";

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * The id stays the same, so successive texts are edits of one line and not new lines.
 */
const lines = (text: string) => ({ items: [newExprItem(text, [], { id: "a" })] });
const textOf = ({ document }: GraphWork) => document.items.map((item) => "text" in item && item.text).join();

test("typing is one step until it pauses, a drag is one however long it takes, and undo leaves the view", () => {
  const work = new GraphWork({ ...newGraphDoc(), ...lines("") });
  for (const text of ["y", "y=", "y=x"]) {
    // 600 ms between the edits must still count as continuous typing.
    vi.advanceTimersByTime(600);
    work.change(lines(text), true);
  }
  for (const text of ["1", "2", "3"]) {
    // Far longer than the typing gaps above, yet the drag stays one step until the call with true
    // ends it. The 4 that follows is therefore a step of its own.
    vi.advanceTimersByTime(5000);
    work.drag(lines(text), text === "3");
  }
  work.drag(lines("4"), true);
  const view = { x0: 0, x1: 1, y0: 0, y1: 1 };
  work.changeQuietly({ view });
  const steps = Array.from({ length: 4 }, () => {
    work.undo();
    return textOf(work);
  });
  // From 4, undo gives 3, then the typed y=x, then the empty start; the fourth call has nothing
  // left and changes nothing.
  expect(steps).toEqual(["3", "y=x", "", ""]);
  // The view was changed quietly after all the steps, and undoing them must keep that very object.
  expect(work.document.view).toBe(view);
  expect(work.state()).toMatchObject({ canUndo: false, canRedo: true });
});

test("undo leads back to a document that could not be kept, and to its place in My graphs", () => {
  const work = new GraphWork({ ...newGraphDoc(), ...lines("mine") });
  work.open({ ...newGraphDoc(), ...lines("other") }, true);
  // Opening with true leaves no way back to "mine", whereas the next open, with false, can be
  // undone.
  expect(work.state().canUndo).toBe(false);
  work.open({ ...newGraphDoc(), ...lines("third") }, false, { key: "third", at: 3 });
  work.undo();
  // The place goes back together with the document: "other" had none, and redo restores the key of
  // "third".
  expect([textOf(work), work.place()]).toEqual(["other", null]);
  work.redo();
  expect([textOf(work), work.place()?.key]).toEqual(["third", "third"]);
});

test("an opened graph is stored at once, and doesn't take the place of another that began alike", () => {
  const stored = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
  });
  // Saved as "mine" and then opened as well, so two graphs have equal content.
  const shared = { ...newGraphDoc(), ...lines("y=x") };
  saveGraph("mine", shared);
  const work = new GraphWork(newGraphDoc());
  const stop = onGraphReplaced(work, (place) => work.moveTo(place));
  work.open(shared, true);
  // No timer has been advanced since open, so the write can't have waited for one.
  expect(stored.get("varnolt:graph:current")).toContain("y=x");
  // Stands in for another tab that overwrites the current graph and announces it.
  stored.set("varnolt:graph:current", JSON.stringify({ ...newGraphDoc(), ...lines("a=1") }));
  storedElsewhere("graph:current");
  stop();
  // Equal content alone must not give the opened graph the place of "mine".
  expect(work.place()).toBeNull();
});
