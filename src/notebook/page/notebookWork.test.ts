/*
 * Tests `NotebookWork` without a page, on a stubbed `localStorage` and with small evaluators
 * written here. Their outputs carry the source or the number of the run, so each expectation shows
 * which run a result came from. The function passed for `afterPaint` starts the work at once or
 * leaves it to fake timers.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { flushWrites } from "../../ui/services/storage.ts";
import { type NotebookDoc, newCell, newNotebook } from "../document/notebook.ts";
import type { CellOutput, CellOutputs } from "../evaluate/cellOutput.ts";
import { NotebookWork } from "./notebookWork.ts";

const stored = new Map<string, string>();
beforeEach(() => {
  stored.clear();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
  });
});
afterEach(() => {
  // Pending writes have to go out while the stub is still there.
  flushWrites();
  vi.unstubAllGlobals();
});

/** A notebook whose outputs tell which sources they were made of. */
function openWork(sources: readonly string[]): { readonly work: NotebookWork; readonly shown: () => string } {
  const evaluate = function* ({ cells }: NotebookDoc): Generator<CellOutputs, CellOutputs> {
    // Yields nothing on the way, so a run is finished within the call that starts it.
    return new Map(cells.map(({ id, src }) => [id, { kind: "error", error: src }]));
  };
  const work = new NotebookWork(evaluate, (first) => first());
  work.load({ ...newNotebook(), cells: sources.map((src) => newCell("math", src)) });
  const shown = () =>
    work
      .state()
      .notebook.cells.map(({ id, src }) => {
        const { outputs, stale, active } = work.state();
        const output = outputs.get(id);
        const result = output?.kind === "error" ? output.error : "";
        // `9=1*` is source 9 with the output of source 1, stale; `!` marks the active cell.
        return `${src}=${result}${stale.has(id) ? "*" : ""}${active === id ? "!" : ""}`;
      })
      .join(" ");
  return { work, shown };
}

const idOf = (work: NotebookWork, index: number): string => work.notebook.cells[index]!.id;

test("an edited cell keeps its old output until something runs, and a late answer doesn't run it", () => {
  const { work, shown } = openWork(["1", "2"]);
  work.editSource(idOf(work, 0), "9");
  expect(shown()).toBe("9=1* 2=2");
  // Evaluates the notebook of the last run, where the source is still 1, so neither the output nor
  // the mark changes.
  work.runLastAgain();
  expect(shown()).toBe("9=1* 2=2");
  work.runCell(idOf(work, 0));
  expect(shown()).toBe("9=9 2=2!");
  // No cell follows the last one, so none is active afterwards.
  work.runCell(idOf(work, 1));
  expect(shown()).toBe("9=9 2=2");
  work.moveCell(idOf(work, 0), 1);
  expect(shown()).toBe("2=2 9=9");
});

test("a long run gives the page back, keeps only results above a change, and starts again for a new answer", () => {
  vi.useFakeTimers();
  let runs = 0;
  const evaluate = function* ({ cells }: NotebookDoc): Generator<CellOutputs, CellOutputs> {
    const outputs = new Map<string, CellOutput>();
    runs++;
    for (const { id } of cells) {
      // The clock jumps a second per cell, which is enough to end a slice, so each output arrives
      // in a slice of its own.
      vi.setSystemTime(Date.now() + 1000);
      outputs.set(id, { kind: "error", error: `run ${runs}` });
      yield outputs;
    }
    return outputs;
  };
  const work = new NotebookWork(evaluate, (first) => setTimeout(first));
  const shown = () =>
    work.notebook.cells
      .map(({ id }) => work.state().outputs.get(id))
      .map((x) => (x?.kind === "error" ? x.error : ""));
  work.load({ ...newNotebook(), cells: ["1", "2", "3"].map((src) => newCell("math", src)) });
  // Loading only schedules the first run, so nothing has been evaluated yet.
  expect([runs, ...shown()]).toEqual([0, "", "", ""]);
  vi.runAllTimers();
  expect([work.state().isRunning, ...shown()]).toEqual([false, "run 1", "run 1", "run 1"]);
  work.runAll();
  expect([work.state().isRunning, ...shown()]).toEqual([true, "run 2", "", ""]);
  // Run 2 is still on its way, so this only notes the news; run 3 starts when run 2 has finished.
  work.runLastAgain();
  vi.runAllTimers();
  expect([work.state().isRunning, ...shown()]).toEqual([false, "run 3", "run 3", "run 3"]);
  work.runCell(idOf(work, 2));
  // The two cells above kept run 3, and the first slice of run 4 has already replaced one of them.
  expect(shown()).toEqual(["run 4", "run 3", ""]);
  vi.runAllTimers();
  work.editSource(idOf(work, 1), "4");
  work.runCell(idOf(work, 2));
  // The change at index 1 comes before the cell that was run, so only the first output was kept,
  // and run 5 has replaced it.
  expect(shown()).toEqual(["run 5", "", ""]);
  vi.useRealTimers();
});

test("the last 20 deleted cells come back to their places", () => {
  const sources = Array.from({ length: 25 }, (_, n) => String(n));
  const { work } = openWork(sources);
  // Deletes the sources 2 to 22, each at index 2. Only 20 are remembered, so 2 is lost, and
  // undoing from 22 down to 3 restores the order.
  for (let n = 0; n < 21; n++) work.deleteCell(idOf(work, 2));
  // Asks `canUndo` because `undoDelete` also answers true when there is nothing left.
  while (work.canUndo) work.undoDelete();
  expect(work.notebook.cells.map(({ src }) => src)).toEqual(sources.filter((src) => src !== "2"));
});

test("a full notebook takes no further cell, neither new nor deleted", () => {
  const { work } = openWork(new Array(499).fill("1"));
  work.deleteCell(idOf(work, 0));
  // 498 cells are left after the deletion, two more make 500, and the third is refused.
  expect([work.addCell("text", 0), work.addCell("text", 0), work.addCell("text", 0)]).toEqual([
    true,
    true,
    false,
  ]);
  expect(work.undoDelete()).toBe(false);
  // A refused undo keeps the deleted cell for a later try.
  expect(work.canUndo).toBe(true);
});

test("each new table has a name of its own", () => {
  const { work } = openWork([]);
  for (let n = 0; n < 9; n++) work.addCell("data", n);
  // The first seven names come from the list; after that the number is the count of names taken
  // plus one, so 8 and 9.
  expect(work.notebook.cells.map(({ name }) => name).join(" ")).toBe("t d u w data data2 data3 t8 t9");
});
