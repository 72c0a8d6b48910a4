/*
 * Puts the calculator page together. Settings and exam state decide the model, useCalculator runs
 * that model, and two contexts carry the result down: one for the page's state and actions, one
 * for the running calculator with its keys and help. Whatever is meant for a model, such as typed
 * text or a graph, goes through handOver, which waits until that model is ready. Exam rules act
 * during the render, so a forbidden sheet is left out before it is drawn. Keys are blocked while a
 * sheet is open, before onboarding is done and while the layout is being arranged.
 */
import { useEffect, useRef, useState } from "react";
import { takeGraphHandoff } from "../../grapher/index.ts";
import { useHelpOverlay } from "../../help/index.ts";
import type { GraphSpec } from "../../machines/contract.ts";
import { registryEntry } from "../../packs/registry.ts";
import {
  ExamBanner,
  type ExamFeature,
  type ExamState,
  isFeatureAllowed,
  useExam,
  useExamEffects,
} from "../../teaching/index.ts";
import { isCompactLayout, isDuoLayout, useElementSize } from "../display/index.ts";
import { Toast, useDocumentTheme, useToast } from "../page/index.ts";
import type { PageProps } from "../routes.tsx";
import { readJson, writeJson } from "../services/storage.ts";
import { translate, useLanguage } from "../services/translation.ts";
import { useStableCallback, useStableRecord } from "../stable.ts";
import { type HandOff, useHandOff } from "./handOff.ts";
import { type Calculator, type LiveCalculator, useCalculator } from "./host/useCalculator.ts";
import { useKeyRoad } from "./keys/useKeyRoad.ts";
import { useLayoutControl } from "./layoutControl.ts";
import { useModelChoice } from "./modelChoice.ts";
import { PresenterFeed } from "./PresenterFeed.tsx";
import { CalculatorContext, type GraphsTab, type Page, PageContext, type SheetName } from "./page.ts";
import { replaceGraph } from "./replaceGraph.ts";
import { useStoredSettings } from "./settings.ts";
import { PageSheets } from "./sheets/sheetsOnDemand.tsx";
import { DualScreenPanes, useScreenShape } from "./stage/dualScreen.tsx";
import { canDockHistory } from "./stage/historyDock.ts";
import { Stage } from "./stage/Stage.tsx";
import { TopBar } from "./topBar/TopBar.tsx";
import "../device.css";
import "./app.css";

/** The sheets that an exam may forbid. */
const examFeatures: Readonly<Partial<Record<SheetName, ExamFeature>>> = {
  history: "history",
  graphs: "graphExamples",
  library: "library",
};

/** An application without a cloud service doesn't load what would sync with it. */
function startSync({ current }: LiveCalculator, changeHands: () => void): void {
  if (!import.meta.env.VITE_SYNC_CONFIG) return;
  // A failed load ends in the empty handler, so the page goes on without sync. The first callback
  // looks at the calculator when it is called, not when sync starts, and a missing screen counts
  // as not busy because undefined === true is false.
  import("./sync/index.ts").then(
    ({ startSyncIfEnabled }) => startSyncIfEnabled(() => current().screen?.ind.busy === true, changeHands),
    () => {},
  );
}

/** The display follows an exam's rules at once, not with the next key. */
function useExamDisplay(exam: ExamState | null, { machine, refresh }: Calculator): void {
  const showsExact = isFeatureAllowed("exact", exam);
  // Starts as true so that a page opened with exact results allowed isn't refreshed for nothing.
  const showedExact = useRef(true);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new machine has drawn its screen without the rules
  useEffect(() => {
    // Refreshes on every run while exact results are forbidden, and once more when they come back.
    // Going from allowed to forbidden to allowed gives no refresh, a refresh, a refresh; a new
    // machine after that gives none.
    if (!showsExact || !showedExact.current) refresh();
    showedExact.current = showsExact;
  }, [showsExact, machine, refresh]);
}

/** The calculator page. */
export default function App({ isReturn }: PageProps) {
  useLanguage();
  const settings = useStoredSettings();
  const { model, prefs } = settings;
  const exam = useExam();
  const calculator = useCalculator(model);
  const [toast, showToast] = useToast();

  const { switchModel, selectModel, selectFamily } = useModelChoice(settings, exam, showToast);
  useExamEffects({ exam, modelId: model, machine: calculator.machine, setModel: switchModel });
  useExamDisplay(exam, calculator);
  const { family } = registryEntry(model);
  // The loaded pack's family goes before the registry's: while another model loads, the colours
  // still fit the machine on show.
  useDocumentTheme({
    skin: settings.skin,
    family: calculator.pack?.family ?? family,
    appearance: settings.appearance,
  });

  const [chosenSheet, chooseSheet] = useState<SheetName | null>(null);
  // guard is declared further down, by useKeyRoad. The callback can use it because it runs after
  // the render; called earlier in the first render, it would throw on the uninitialised constant.
  const openSheet = useStableCallback((name: SheetName) => {
    guard.current?.makeWay();
    chooseSheet(name);
  });
  const closeSheet = useStableCallback(() => chooseSheet(null));
  const feature = chosenSheet && examFeatures[chosenSheet];
  // The loose comparison covers both null, when no sheet is chosen, and undefined, for a sheet
  // that examFeatures doesn't list. Neither is forbidden.
  const isForbidden = feature != null && !isFeatureAllowed(feature, exam);
  // Derived in the render, so that the sheet is gone from the first frame under the exam's rules;
  // the effect below only clears the stored choice afterwards.
  const sheet = isForbidden ? null : chosenSheet;
  // A sheet that an exam has closed must not come back when the exam ends.
  useEffect(() => {
    if (isForbidden) chooseSheet(null);
  }, [isForbidden]);
  const [graphsTab, setGraphsTab] = useState<GraphsTab>("2d");
  // Without an argument the tab that was last open is shown again.
  const openGraphs = useStableCallback((tab: GraphsTab = graphsTab) => {
    setGraphsTab(tab);
    openSheet("graphs");
  });
  const [stepsInput, setStepsInput] = useState<string | null>(null);
  // Only a stored true counts as onboarded; a missing or different value doesn't. The function
  // form keeps storage from being read with every render.
  const [onboarded, markOnboarded] = useState(() => readJson<unknown>("onboarded", false) === true);

  const screen = useScreenShape();
  const { kind, viewport, bookWidth } = screen;
  // Shared by the size measurement, by the focus on return to this page and by the focus after an
  // exam ends.
  const stage = useRef<HTMLElement>(null);
  const stageSize = useElementSize(stage);
  // The link or the button that led here is gone, and the focus with it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the page opens
  useEffect(() => {
    // The focus moves only if it has fallen back to the body, so an element that has taken it
    // already keeps it.
    if (isReturn && document.activeElement === document.body) stage.current?.focus({ preventScroll: true });
  }, []);
  const layout = useLayoutControl({ settings, family, kind, viewport, exam, closeSheet, showToast });
  const canDock = canDockHistory(kind, layout.resolved, stageSize, calculator.pack);

  const { live, changeHands } = calculator;
  useEffect(() => startSync(live, changeHands), [live, changeHands]);

  const handOver = useHandOff(calculator, model, showToast);
  const calculate = useStableCallback((type: HandOff["give"], named?: string) => {
    const target = named ?? model;
    // When selectModel refuses, nothing is handed over and the open sheet stays.
    if (target !== model && !selectModel(target)) return;
    // This covers only a machine that is already loaded. For a model that still has to load,
    // useHandOff shows the same toast later, when give answers false.
    if (calculator.modelId === target && calculator.machine && !calculator.machine.input) {
      // The sheet holds what has been typed there.
      showToast(translate("toast.noInput"));
      return;
    }
    closeSheet();
    handOver({ model: target, give: type });
  });
  // Answers false only when the model can't be chosen. True means that the graph was handed over,
  // not that it has been drawn: the model may still be loading.
  const showGraph = useStableCallback((graph: GraphSpec, target: string, isAgreed = false) => {
    if (target !== model && !selectModel(target)) return false;
    handOver({
      model: target,
      // An agreed graph is loaded directly; any other goes through replaceGraph first.
      give: (given) => (isAgreed ? given.loadGraph(graph) : replaceGraph(given, graph, showToast)),
    });
    return true;
  });
  const takeGraph = useStableCallback(() => {
    const spec = takeGraphHandoff();
    if (spec && showGraph(spec, "ti84")) showToast(translate("grapher.hh.arrived"));
  });
  useEffect(takeGraph, [takeGraph]);

  const reuse = useStableCallback((text: string) => {
    // The sheet closes only if the history is that sheet. With the history docked beside the
    // calculator, whatever else is open stays open.
    if (!calculator.input(text, { source: "history" })) showToast(translate("toast.noInput"));
    else if (sheet === "history") closeSheet();
  });
  const showSteps = useStableCallback((input: string | null) => {
    // The steps have a state of their own beside the chosen sheet, so choosing them doesn't
    // replace an open sheet; it has to be closed here.
    closeSheet();
    setStepsInput(input);
  });
  const resetCalculator = useStableCallback(() => {
    calculator.reset();
    showToast(translate("toast.reset"));
  });
  const setOnboarded = useStableCallback((done: boolean) => {
    markOnboarded(done);
    // Only a first visit is stored as one: a picker opened from the settings may be left by a reload.
    if (done) writeJson("onboarded", true);
  });

  // The calculator is left out and goes into the second record below, so that readers of this
  // context don't depend on its screen.
  const page = useStableRecord<Page>({
    settings,
    family,
    exam,
    kind,
    layout,
    canDockHistory: canDock,
    hasBookPage: bookWidth > 0,
    sheet,
    openSheet,
    closeSheet,
    openGraphs,
    graphsTab,
    onboarded,
    setOnboarded,
    stepsInput,
    selectModel,
    selectFamily,
    showToast,
    calculate,
    showGraph,
    reuse,
    showSteps,
    resetCalculator,
  });

  // Asks sheet, not chosenSheet: a sheet that the exam keeps from showing must not block the keys
  // either.
  const keysBlocked = sheet !== null || !onboarded || layout.arranging;
  const { pressKey, pressPastGuard, guard, flashes, keyLog } = useKeyRoad(calculator, keysBlocked, showToast);
  const help = useHelpOverlay({
    modelId: model,
    family,
    calculator,
    press: pressPastGuard,
    flash: flashes.flash,
    guard,
    selectModel,
    // Runs something once the target model is ready. give answers true whatever run does, so no
    // toast about missing input follows. The target must be the chosen model by the time the
    // hand-off is looked at, or it is dropped.
    whenReady(target, run) {
      const give = () => {
        run();
        return true;
      };
      handOver({ model: target, give });
    },
    onboarded,
    limited: !isFeatureAllowed("library", exam),
    wide: !isCompactLayout(kind),
    inExam: exam !== null,
    showToast,
    closeSheet,
    // The arrow function drops any argument, which openGraphs would take for a tab.
    onGraphsBack: () => openGraphs(),
    onOpenGraphs: isFeatureAllowed("graphExamples", exam) ? () => openGraphs() : undefined,
  });
  const shown = useStableRecord({
    calculator,
    pressKey,
    flashes,
    keyLog,
    openHelp: help.open,
    tryMethod: help.tryMethod,
    played: help.played,
    keypadProps: help.keypadProps,
  });

  // Entries whose condition fails are false or undefined and are filtered out before joining. A
  // duo layout gets its own class and the one for a phone held upright.
  const look = [
    "app",
    `layout-${kind}`,
    isDuoLayout(kind) && "layout-phone-portrait",
    prefs.bigKeys && "big-keys",
    screen.isFaceoff && "is-faceoff",
    bookWidth > 0 && "is-book",
    layout.resolved === "spread" && "layout-spread",
    layout.arranging && "is-arranging",
  ];
  // A bookWidth of 0 turns into undefined, so no margin is written. Only the app's own div is
  // shifted by it; panes, sheets, help and toast stand outside that div but inside both contexts.
  return (
    <PageContext value={page}>
      <CalculatorContext value={shown}>
        <div className={look.filter(Boolean).join(" ")} style={{ marginLeft: bookWidth || undefined }}>
          <TopBar />
          {exam && <ExamBanner exam={exam} onEnded={() => stage.current?.focus()} />}
          <Stage stage={stage} size={stageSize} />
        </div>
        <DualScreenPanes {...screen} />
        <PageSheets />
        {help.elements}
        <PresenterFeed />
        <Toast shown={toast} />
      </CalculatorContext>
    </PageContext>
  );
}
