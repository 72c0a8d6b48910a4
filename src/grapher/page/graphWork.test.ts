import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { newExprItem, newGraphDoc } from "../document/items.ts";
import { GraphWork } from "./graphWork.ts";

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const lines = (text: string) => ({ items: [newExprItem(text, [], { id: "a" })] });
const textOf = ({ document }: GraphWork) => document.items.map((item) => "text" in item && item.text).join();

test("typing is one step until it pauses, a drag is one however long it takes, and undo leaves the view", () => {
  const work = new GraphWork({ ...newGraphDoc(), ...lines("") });
  for (const text of ["y", "y=", "y=x"]) {
    vi.advanceTimersByTime(600);
    work.change(lines(text), true);
  }
  for (const text of ["1", "2", "3"]) {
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
  expect(steps).toEqual(["3", "y=x", "", ""]);
  expect(work.document.view).toBe(view);
  expect(work.state()).toMatchObject({ canUndo: false, canRedo: true });
});

test("undo leads back to a document that could not be kept", () => {
  const work = new GraphWork({ ...newGraphDoc(), ...lines("mine") });
  work.open({ ...newGraphDoc(), ...lines("other") }, true);
  expect(work.state().canUndo).toBe(false);
  work.open({ ...newGraphDoc(), ...lines("third") }, false);
  work.undo();
  expect(textOf(work)).toBe("other");
});
