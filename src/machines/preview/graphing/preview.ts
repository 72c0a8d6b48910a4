/*
 * Joins the graphing state, its key handling and its screens into the one object that
 * previewMachine drives. Keys and typed text turn one state into the next, and the view in that
 * state picks the function that draws it. Text views share the page wrapper, while the drawn ones
 * build a whole Screen themselves.
 */
import type { Screen, ScreenIndicators, ScreenLine } from "../../screen.ts";
import type { PreviewKind } from "../previewMachine.ts";
import { graphScreen, integralScreen, statisticsScreen, tableScreen, traceScreen } from "./graphScreens.ts";
import { homeLines } from "./homeScreen.ts";
import { inputGraphing, pressGraphing } from "./keys.ts";
import { freshGraphing, type GraphingState, type GraphingView, savedGraphing } from "./state.ts";
import { errorLines, functionLines, modeLines, windowLines } from "./textScreens.ts";

const page =
  (lines: (state: GraphingState) => ScreenLine[]) =>
  (state: GraphingState, ind: ScreenIndicators): Screen => ({ kind: "text", ind, lines: lines(state) });

/**
 * Keyed by GraphingView, so a new view does not compile until it has a screen here.
 */
const screens: Readonly<Record<GraphingView, (state: GraphingState, ind: ScreenIndicators) => Screen>> = {
  home: page(homeLines),
  error: page(errorLines),
  yeq: page(functionLines),
  window: page(windowLines),
  mode: page(modeLines),
  graph: graphScreen,
  trace: traceScreen,
  calc: integralScreen,
  stat: (_, ind) => statisticsScreen(ind),
  table: tableScreen,
};

export const graphingPreview: PreviewKind<GraphingState> = {
  fresh: freshGraphing,
  saved: savedGraphing,
  savedForm: { version: 0, named: ["vars"], unfinished: ["entry", "cur"] },
  press: pressGraphing,
  input: inputGraphing,
  screen: (state) => {
    const { view, shift, alpha, deg } = state;
    const extra = ["NORMAL", "FLOAT", "REAL"];
    return screens[view](state, { shift, alpha, angle: deg ? "DEG" : "RAD", extra });
  },
  // Only view and err change, so history and entry outlive an internal fault.
  failed: (state) => ({ ...state, view: "error", err: "INTERNAL" }),
};
