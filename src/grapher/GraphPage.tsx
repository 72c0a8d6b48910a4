/*
 * Renders the graphing page and wires its parts together. One GraphWork holds the document; its
 * snapshot feeds the analysis, which goes to the line list, the canvas, the sliders and the
 * challenge check. Edits go back through the methods of that GraphWork, and the new snapshot
 * renders the page again. A single ShownView is shared by the canvas, the list, the challenge and
 * the listening feature. While an exam blocks the feature, a notice takes the place of the whole
 * page.
 */
import { type CSSProperties, useEffect, useMemo, useRef, useState, useSyncExternalStore } from "react";
import { isFeatureAllowed, useExam } from "../teaching/index.ts";
import { useShortcuts } from "../ui/controls/useShortcuts.ts";
import { useViewportSize } from "../ui/display/elementSize.ts";
import { fetchAhead, Toast } from "../ui/page/index.ts";
import { useAnnouncement } from "../ui/page/useAnnouncement.tsx";
import { useFullListToast } from "../ui/page/useFullListToast.ts";
import { useOpeningFocus } from "../ui/page/useOpeningFocus.ts";
import { useTabTitle } from "../ui/page/useTabTitle.ts";
import { track } from "../ui/services/analytics.ts";
import { isCoarsePointer } from "../ui/services/coarsePointer.ts";
import { flushWrites } from "../ui/services/storage.ts";
import { translate, useLanguage } from "../ui/services/texts.ts";
import { useStableCallback, useStableRecord } from "../ui/stable.ts";
import { analyzeDocument } from "./analysis/index.ts";
import { ShownView } from "./canvas/shownView.ts";
import type { GraphItem } from "./document/graphDocument.ts";
import { loadCurrentGraph, loadSavedPlace, onSavedGraphRemoved } from "./document/storedGraphs.ts";
import { userFunctionSignatures } from "./language/index.ts";
import type { ListControl } from "./list/listControl.ts";
import { CanvasArea } from "./page/CanvasArea.tsx";
import { useDarkTheme } from "./page/darkTheme.ts";
import { GraphBar } from "./page/GraphBar.tsx";
import { GraphSheets, SheetBody } from "./page/GraphSheets.tsx";
import { GraphWork } from "./page/graphWork.ts";
import { ListColumn } from "./page/ListColumn.tsx";
import { leaveForCalculator } from "./page/pageControl.ts";
import { dragCell, dragSlider } from "./page/pointDrags.ts";
import { clampSplit, Splitter } from "./page/Splitter.tsx";
import { useChallenge } from "./page/useChallenge.ts";
import { useKeypadChoice } from "./page/useKeypadChoice.ts";
import { useListActions } from "./page/useListActions.ts";
import { useListening } from "./page/useListening.ts";
import { usePageControl } from "./page/usePageControl.ts";
import { useSharedLink } from "./page/useSharedLink.ts";
import { useSliderPlay } from "./page/useSliderPlay.ts";
import { useStoredChoice } from "./page/useStoredChoice.ts";
import { useVisibleHeight } from "./page/useVisibleHeight.ts";
import "./page/page.css";
import "./page/print.css";

/** Whether the graph stands above the list and not beside it. */
export function stacked(width: number, height: number): boolean {
  // Between 700 and 1100 pixels the shape decides: 800 × 1000 is stacked because 1000 exceeds 880,
  // while 1000 × 800 puts the list beside the graph.
  return width < 700 || (width < 1100 && height > 1.1 * width);
}

/** The functions that the lines define; the same set until one comes or goes. */
function useUserFunctions(items: readonly GraphItem[]): ReadonlySet<string> {
  const texts = items.flatMap((item) => (item.type === "expr" ? [item.text] : []));
  // Joined into one string, the names compare by content. Editing the body of a function leaves
  // the string equal, so the memo below keeps its set although the items are new.
  const names = [...userFunctionSignatures(texts).keys()].join();
  // Without any function the string is empty, and splitting it gives one empty name, which the
  // filter drops.
  return useMemo(() => new Set(names.split(",").filter(Boolean)), [names]);
}

/**
 * Storage may hold anything, so what isn't a number becomes an even split, and numbers still go
 * through the clamp.
 */
const readSplit = (stored: unknown) => clampSplit(typeof stored === "number" ? stored : 0.5);
const noMatches: readonly (string | null)[] = [];

function ExamNotice() {
  return (
    <main className="gc-notice">
      <h1>{translate("grapher.title")}</h1>
      <p>{translate("grapher.examBlocked")}</p>
      <button type="button" className="btn primary" onClick={leaveForCalculator}>
        {translate("grapher.back")}
      </button>
    </main>
  );
}

/** The page for graphs: a list of lines, and the canvas that draws them. */
export default function GraphPage() {
  useLanguage();
  const isAllowed = isFeatureAllowed("library", useExam());
  // The initializer function keeps later renders from loading the stored graph again. No setter is
  // taken, so the same object serves as long as the page is mounted.
  const [work] = useState(() => new GraphWork(loadCurrentGraph(), loadSavedPlace()));
  const [shown] = useState(() => new ShownView(work.document.view));
  // Both methods are handed over without their object, so they must work unbound. React also needs
  // the same snapshot object back until something changes, or it would render without end.
  const { document, canUndo, canRedo, opened } = useSyncExternalStore(work.subscribe, work.state);
  const { items, settings, challenge } = document;
  // The title and the view are left out of the dependencies: as long as the three listed parts
  // keep their identity, renaming the graph or moving the view doesn't analyze the lines again.
  const analysis = useMemo(
    () => analyzeDocument({ items, settings, challenge }),
    [items, settings, challenge],
  );
  const userFns = useUserFunctions(items);
  const [toast, showToast] = useFullListToast(onSavedGraphRemoved, (title) =>
    translate("grapher.menu.full", { name: title || translate("grapher.untitled") }),
  );
  const [announcement, announce] = useAnnouncement();
  // The order of these hooks matters: this one needs announce and showToast from above, and hands
  // startList on to the page control below.
  const { place, actions, startList } = useListActions(work, announce, showToast);
  const page = usePageControl({ work, document, analysis, userFns, showToast, startList });
  const isDark = useDarkTheme();

  useEffect(() => {
    track("graph_opened", {}, "graph_opened");
    return fetchAhead([SheetBody]);
  }, []);
  // Whoever comes back at once finds the last change.
  useEffect(() => flushWrites, []);
  useSharedLink(
    (opened) => page.open(opened, translate(opened.challenge ? "grapher.ch.loaded" : "grapher.share.opened")),
    () => showToast(translate("grapher.share.bad")),
  );
  const redo = () => work.redo();
  // This hook also runs while the exam notice is showing, because the early return comes later, so
  // the blocked state has to be part of the condition here.
  useShortcuts(
    ({ shiftKey }) => ({ z: shiftKey ? redo : () => work.undo(), y: redo, s: page.save }),
    page.sheet !== null || !isAllowed,
  );
  // Callbacks that outlive a render, such as slider play and slider drags, read the analysis
  // through this ref. With the plain variable they could look up lines in the analysis of an
  // earlier render.
  const latest = useRef(analysis);
  latest.current = analysis;
  useSliderPlay(
    work,
    place.playing,
    useStableCallback((id) => latest.current.byId.get(id)),
  );
  const result = useChallenge(
    items,
    analysis,
    shown,
    useStableCallback(() => announce(translate("grapher.ch.done"))),
  );
  const listening = useListening(shown, showToast, announce);
  // Kept here because both the canvas and the list column depend on it.
  const [isDescribed, setIsDescribed] = useState(false);

  const keypad = useKeypadChoice();
  const matched = useStableRecord(result?.matched ?? noMatches);
  // The list gets a set of ids without the nulls, while the canvas gets the array with its nulls
  // in place.
  const matchedLines = useMemo(() => new Set(matched.filter((id) => id !== null)), [matched]);
  const list: ListControl = useStableRecord({
    ...actions,
    items,
    an: analysis,
    selected: place.selected,
    focusId: place.focusId,
    userFns,
    dark: isDark,
    playing: place.playing,
    keypadMode: keypad.isOn,
    matched: matchedLines,
  });

  useTabTitle(`${document.title || translate("grapher.untitled")} · ${translate("grapher.title")}`);
  const area = useOpeningFocus();

  const { w, h } = useViewportSize();
  const isStacked = stacked(w, h);
  const [split, chooseSplit] = useStoredChoice("graph:split", readSplit);
  const visibleHeight = useVisibleHeight();

  // This return has to stay below all hooks: React needs the same hooks in the same order on each
  // render, and an exam can change the answer while the page is open.
  if (!isAllowed) return <ExamNotice />;
  // The keys of the graph and the column let React recognize them when the layout flips and their
  // order changes. Without them, turning a tablet would mount both anew and lose their state.
  const graph = (
    <CanvasArea
      key="graph"
      canvas={page.canvas}
      shown={shown}
      items={items}
      settings={settings}
      analysis={analysis}
      baseView={document.view}
      selected={place.selected}
      isDark={isDark}
      matched={matched}
      onViewChosen={(view) => work.changeQuietly({ view })}
      onSelect={actions.select}
      onSlider={(...point) => dragSlider(work, latest.current, ...point)}
      onTableCell={(...cell) => dragCell(work, ...cell)}
      announce={announce}
      isListening={listening.isPlaying}
      onListen={() => listening.toggle(items, analysis, place.selected)}
      isDescribed={isDescribed}
      onDescribe={() => setIsDescribed(!isDescribed)}
    />
  );
  const column = (
    <ListColumn
      key="list"
      document={document}
      opened={opened}
      list={list}
      shown={shown}
      challenge={result}
      onEndChallenge={() => work.change({ challenge: undefined })}
      isDescribed={isDescribed}
      announce={announce}
      keypadTarget={keypad.isOn ? place.keypadTarget : null}
      onAbc={() => keypad.openSystemKeyboard(place.keypadTarget)}
      needsRoom={keypad.isSystemKeyboardOpen}
      visibleHeight={visibleHeight}
    />
  );
  return (
    <div className={isStacked ? "gc-page is-stacked" : "gc-page"} style={{ height: visibleHeight }}>
      <GraphBar
        title={document.title ?? ""}
        onTitle={(title) => work.change({ title: title || undefined }, true)}
        canUndo={canUndo}
        canRedo={canRedo}
        onUndo={() => work.undo()}
        onRedo={redo}
        keypad={isCoarsePointer() ? keypad.isOn : undefined}
        onKeypad={() => keypad.toggle(place.keypadTarget)}
        openSheet={page.openSheet}
      />
      <main ref={area} className="gc-area" tabIndex={-1} style={{ "--gc-split": split } as CSSProperties}>
        {/* In reading order, which is also the order of the Tab key. */}
        {isStacked
          ? [graph, <Splitter key="splitter" split={split} onSplit={chooseSplit} />, column]
          : [column, graph]}
      </main>
      <GraphSheets name={page.sheet} page={page} />
      {announcement}
      <Toast shown={toast} />
    </div>
  );
}
