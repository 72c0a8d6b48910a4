/*
 * Draws a notebook and connects its bar, cells, sheets and shortcuts to one `NotebookWork`, which
 * owns the document, its outputs and the run. State comes down through `useSyncExternalStore`, and
 * each action goes back as a call on `work`, whose change renders the page again. Handlers read
 * `work.notebook` and `work.state()` instead of the rendered values, because they may run after a
 * change that hasn't been drawn yet. Cells for the advanced engine need `engine.enable()` as well,
 * and the engine's callback then repeats the last run.
 */
import { useEffect, useMemo, useRef, useState, useSyncExternalStore } from "react";
import { flushSync } from "react-dom";
import { lookupAdvanced } from "../../advanced/index.ts";
import { isInTextField, useShortcuts } from "../../ui/controls/useShortcuts.ts";
import { componentOnDemand, Toast } from "../../ui/page/index.ts";
import { useFullListToast } from "../../ui/page/useFullListToast.ts";
import { useOpeningFocus } from "../../ui/page/useOpeningFocus.ts";
import { useTabTitle } from "../../ui/page/useTabTitle.ts";
import { preferredLocale, translate, useLanguage } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import { MAX_CELLS, MAX_SOURCE, type NotebookDoc, newNotebook } from "../document/notebook.ts";
import { onRecentRemoved } from "../document/recentNotebooks.ts";
import { type CellOutputs, isOpen } from "../evaluate/cellOutput.ts";
import { evaluateInSteps } from "../evaluate/evaluateNotebook.ts";
import type { AdvancedLineUi } from "../render/AdvancedLineOutput.tsx";
import { ConsentSheet } from "./ConsentSheet.tsx";
import type { CellHandlers } from "./cellHandlers.ts";
import { ExamplesSheet } from "./ExamplesSheet.tsx";
import { findCellElement } from "./findCellElement.ts";
import { InsertBar } from "./InsertBar.tsx";
import { MenuSheet } from "./MenuSheet.tsx";
import { NotebookBar } from "./NotebookBar.tsx";
import { NotebookCellView } from "./NotebookCellView.tsx";
import { NotebookWork } from "./notebookWork.ts";
import { useAdvancedEngine } from "./useAdvancedEngine.ts";
import { useNotebookFiles } from "./useNotebookFiles.ts";
import { useSpokenResults } from "./useSpokenResults.ts";
import "../../ui/math/math.css";
import "../render/document.css";
import "./page.css";
import "../../ui/controls/sheetButtons.css";
import "./sheets.css";
import "./print.css";

/** No cell has an output when the evaluation itself fails; the page goes on. */
function* runNotebook(
  notebook: NotebookDoc,
  ownTime: ReadonlySet<string>,
): Generator<CellOutputs, CellOutputs> {
  try {
    // `yield*` hands each partial map to the caller and ends with the final result. It has to stay
    // inside the `try`, since the generator's body, and so its errors, only runs while it is
    // iterated.
    return (yield* evaluateInSteps(notebook, { advanced: lookupAdvanced, ownTime })).outputs;
  } catch {
    return new Map();
  }
}

/**
 * A frame callback still runs before the browser paints. The timeout set in it starts a task of
 * its own, so long work doesn't hold that paint back.
 */
const afterPaint = (work: () => void) => requestAnimationFrame(() => setTimeout(work));

const TexView = componentOnDemand<{ readonly tex: string }>(
  async () => (await import("../../ui/math/TexView.tsx")).default,
  ({ tex }) => <code className="nb-tex-source">{tex}</code>,
);
/**
 * Made once for the module, so it stays the same function and the memo of `adv` below needn't list
 * it.
 */
const renderTex = (tex: string) => <TexView tex={tex} />;

/** The page needs a moment to close its sheet and its editor. */
const BEFORE_PRINTING = 120;

type SheetName = "menu" | "examples";

/** The page for notebooks: cells of text, math, plots and data, one below the other. */
export default function NotebookPage() {
  useLanguage();
  // The initializer function keeps this to one object for the life of the page. A bare `new
  // NotebookWork(...)` would open and store the notebook again on every render.
  const [work] = useState(() => new NotebookWork(runNotebook, afterPaint));
  // `subscribe` and `state` are fields bound to `work`, so React doesn't subscribe anew on each
  // render. `state` answers the same object until something is replaced, as this hook requires of
  // a snapshot.
  const { notebook, key, outputs, isRunning, stale, active } = useSyncExternalStore(
    work.subscribe,
    work.state,
  );
  const { cells, settings } = notebook;
  const [sheet, openSheet] = useState<SheetName | null>(null);
  const [toast, showToast] = useFullListToast(onRecentRemoved, (title) =>
    translate("nb.recentFull", { name: title || translate("nb.untitled") }),
  );
  // Hides the message about the latest deletion. `undo` calls it because the shortcut can bring a
  // cell back while that message still shows.
  const hideDeleted = useRef(() => {});
  const files = useNotebookFiles(work, showToast);
  const { spoken, awaited } = useSpokenResults(outputs);
  // The callback repeats the last run, not the present text: a source typed since then stays stale
  // until someone runs it.
  const engine = useAdvancedEngine({ outputs, isRunning }, () => work.runLastAgain());
  // Both effects return the function they get, so leaving the page ends the run on its way and the
  // following of other tabs.
  useEffect(() => work.begin(), [work]);
  useEffect(() => work.followOtherTabs(), [work]);
  useTabTitle(`${notebook.title.trim() || translate("nb.untitled")} · ${translate("nb.title")}`);
  const main = useOpeningFocus();

  const closeSheet = () => openSheet(null);
  const sayFull = () => showToast(translate("nb.full", { n: MAX_CELLS }));
  const undo = () => {
    hideDeleted.current();
    // Cells are compared as objects: undoing keeps the others as they are, so the one not in this
    // list is the one that came back. From a and c to a, b and c, that is b. With nothing to undo
    // or a full notebook none is found, and the focus stays where it is.
    const before = work.notebook.cells;
    // Without `flushSync` the restored cell wouldn't be in the document yet when its element is
    // looked up for the focus.
    const isDone = flushSync(() => work.undoDelete());
    if (!isDone) sayFull();
    findCellElement(work.notebook.cells.find((cell) => !before.includes(cell))?.id)?.focus();
  };
  const isAdvanced = (id: string) =>
    work.notebook.cells.some((cell) => cell.id === id && cell.engine === "advanced");
  const runAll = () => {
    if (work.notebook.cells.some(({ engine: chosen }) => chosen === "advanced")) engine.enable();
    work.runAll();
    // A long run shows by itself how far it is, and so does the advanced engine.
    const state = work.state();
    // A short run is finished when `work.runAll()` returns, so the state read just above already
    // has its outputs. One that is still open waits for the advanced engine, and then not
    // everything has run.
    if (!state.isRunning && ![...state.outputs.values()].some(isOpen)) showToast(translate("nb.ranAll"));
  };
  const load = (next: NotebookDoc) => {
    closeSheet();
    // No key is given, so the notebook gets a new one. The one before it goes to the recent ones
    // unless all its cells are blank.
    work.load(next);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: another notebook begins at its top
  useEffect(() => {
    // The key changes on `load` but not on an edit or a run, so those leave the scroll position
    // alone.
    document.getElementById("root")?.scrollTo(0, 0);
  }, [key]);

  const needsAdvanced = (id: string) => {
    // Read from `work` because `run` asks again right after `runCell`, when the rendered `outputs`
    // are still the old ones.
    const output = work.state().outputs.get(id);
    return output !== undefined && isOpen(output);
  };
  const run = useStableCallback((id: string) => {
    // Has to be asked before the run: `runCell` keeps only outputs above this cell, so in a long
    // run its own is gone afterwards and the second check would find nothing.
    const wasOpen = needsAdvanced(id);
    if (isAdvanced(id)) engine.enable();
    // Comes before `runCell`, which may already have the result when it returns.
    awaited.add(id);
    work.runCell(id);
    // A cell may need what an advanced cell above it hasn't been asked yet.
    if (!engine.isEnabled && (wasOpen || needsAdvanced(id))) engine.enable();
  });
  const remove = useStableCallback((id: string) => {
    const { cells: all } = work.notebook;
    const index = all.findIndex((cell) => cell.id === id);
    // The cell below, else the one above, else the button of the insert bar at the end. Of three
    // cells, deleting index 2 finds nothing at 3 and takes index 1.
    const next =
      findCellElement((all[index + 1] ?? all[index - 1])?.id) ??
      document.querySelector<HTMLElement>(".nb-insert:not(.is-compact) button");
    // Moves the focus while the deleted cell still exists; removed together with its element, it
    // would fall back to the page's body.
    next?.focus({ preventScroll: true });
    work.deleteCell(id);
    hideDeleted.current = showToast(translate("nb.deleted"), undo);
  });
  const edit = useStableCallback((id: string, src: string) => {
    // A source of exactly `MAX_SOURCE` still goes in. A longer one is refused whole, not cut, and
    // `work` keeps the source it had.
    if (src.length > MAX_SOURCE)
      showToast(translate("nb.tooLong", { n: MAX_SOURCE.toLocaleString(preferredLocale()) }));
    else work.editSource(id, src);
  });
  const switchEngine = useStableCallback((id: string, isChosen: boolean) => {
    if (isChosen) engine.enable();
    awaited.add(id);
    // Unlike `edit`, this runs the notebook at once. `undefined` leads back to the ordinary
    // engine, and JSON drops it, so the cell compares equal to one that never had an `engine`.
    work.changeCell(id, { engine: isChosen ? "advanced" : undefined });
  });
  // `NotebookCellView` is memoized, and a new object here would render every cell again at each
  // keystroke.
  const handlers = useMemo(
    (): CellHandlers => ({
      // Wrapped in a function because the method reaches its private fields through `this`, which
      // it would lose if passed on bare.
      activate: (id) => work.activate(id),
      change: (id, change) => work.changeCell(id, change),
      move: (id, direction) => work.moveCell(id, direction),
      edit,
      run,
      remove,
      switchEngine,
    }),
    [work, edit, run, remove, switchEngine],
  );
  const { isEnabled, loading, busyKeys } = engine;
  // Every cell gets this object, so a change in any of the three values renders them all again.
  const adv = useMemo(
    (): AdvancedLineUi => ({ renderTex, isEnabled, loading, busy: (request) => busyKeys.has(request) }),
    [isEnabled, loading, busyKeys],
  );
  // In a text field Ctrl+Z undoes typing, and with Shift it usually means redo, so neither brings
  // back a deleted cell.
  useShortcuts(
    ({ shiftKey }) => ({
      enter: runAll,
      s: files.save,
      z: shiftKey || isInTextField() ? undefined : undo,
    }),
    sheet !== null || engine.isAsking,
  );

  // The place is fixed when the bar is drawn, the type when a button is pressed. Below an active
  // cell at index 2 the bar inserts at 3, and the new cell opens there without a run.
  const addAt = (index: number) => (type: Parameters<NotebookWork["addCell"]>[0]) => {
    if (!work.addCell(type, index)) sayFull();
  };
  const print = () => {
    work.activate(null);
    setTimeout(() => window.print(), BEFORE_PRINTING);
  };
  /** Closes the menu before the command runs. */
  const leaving = (command: () => unknown) => () => {
    // Commands built on `load` don't need this wrapper, since `load` closes the sheet itself.
    closeSheet();
    command();
  };

  return (
    <div className="nb-page">
      <NotebookBar
        title={notebook.title}
        onTitle={(title) => work.editTitle(title)}
        onRunAll={runAll}
        onExamples={() => openSheet("examples")}
        onMenu={() => openSheet("menu")}
      />
      <main ref={main} className="nb-doc" tabIndex={-1}>
        {notebook.title.trim() !== "" && <h2 className="nb-doc-title nb-print-only">{notebook.title}</h2>}
        {cells.map((cell, index) => {
          // The last cell gets no compact bar, because the full one already follows it.
          const isLast = index === cells.length - 1;
          const isActive = cell.id === active;
          // The key is the cell's id, not its index, so a moved cell keeps its component and
          // state. A cell counts as computing only while it has no output; one kept from before
          // stays visible instead.
          return (
            <div key={cell.id}>
              <NotebookCellView
                cell={cell}
                index={index}
                output={outputs.get(cell.id)}
                isComputing={isRunning && !outputs.has(cell.id)}
                isStale={stale.has(cell.id)}
                isActive={isActive}
                isLast={isLast}
                showApprox={settings.showApprox}
                isInDegrees={settings.angle === "DEG"}
                handlers={handlers}
                adv={adv}
              />
              {isActive && !isLast && <InsertBar isCompact onAdd={addAt(index + 1)} />}
            </div>
          );
        })}
        {cells.length === 0 && <p className="nb-empty">{translate("nb.empty")}</p>}
        <InsertBar onAdd={addAt(cells.length)} />
        <p className="nb-shortcuts">{translate("nb.shortcuts")}</p>
      </main>
      <MenuSheet
        isOpen={sheet === "menu"}
        onClose={closeSheet}
        fileCommands={[
          { label: "nb.new", run: () => load(newNotebook()) },
          { label: "nb.open", run: leaving(files.open) },
          { label: "nb.save", run: files.save },
          { label: "nb.exportMd", run: leaving(files.exportMarkdown) },
          { label: "nb.exportHtml", run: leaving(files.exportHtml) },
          { label: "nb.print", run: leaving(print) },
        ]}
        notebookCommands={[
          { label: "nb.runAll", run: leaving(runAll) },
          { label: "nb.clearOutputs", run: leaving(() => work.clearOutputs()) },
        ]}
        settings={settings}
        onSettings={(change) => work.changeSettings(change)}
      />
      {sheet === "examples" && (
        <ExamplesSheet
          currentKey={key}
          onClose={closeSheet}
          onSample={load}
          onNew={() => load(newNotebook())}
          onOpenFile={leaving(files.open)}
          onRecent={(entry) => {
            // When the notebook couldn't be opened, the sheet stays, and another entry can be
            // chosen.
            if (files.openRecent(entry)) closeSheet();
          }}
        />
      )}
      <ConsentSheet isOpen={engine.isAsking} onAccept={engine.accept} onCancel={engine.decline} />
      {spoken}
      {/* It would cover the answers to the question. */}
      <Toast shown={engine.isAsking ? null : toast} />
    </div>
  );
}
