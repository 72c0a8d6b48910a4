/*
 * Turns a key press into the next state without changing the old one. `pressGraphing` first
 * settles the error view and the modifier keys, then looks for an action that holds in every view,
 * and last asks the handler of the current view. Handlers of views without an input line pass
 * typing keys on to the home screen, where `homeKeys` edits the tokens or evaluates them.
 */
import { clamp } from "../../../base/clamp.ts";
import { normalizeTyped } from "../language/typedText.ts";
import { shownFunctions, zoomWindows } from "./content.ts";
import { evaluateEntry } from "./evaluateEntry.ts";
import { type GraphingState, type GraphingView, TABLE_ROWS, windowOf } from "./state.ts";
import { continuesAnswer, type Layers, primaryTokens, tokenOf } from "./tokens.ts";

type KeyAction = (state: GraphingState) => GraphingState;

const open =
  (view: GraphingView): KeyAction =>
  (state) => ({ ...state, view });

const goHome = open("home");

function editLine(state: GraphingState, text: string): GraphingState {
  // Each character becomes a token of its own, so in a recalled "sin(" the cursor and the delete
  // key go letter by letter.
  const entry = Array.from(text);
  return { ...state, view: "home", entry, cur: entry.length };
}

function recallEntry(state: GraphingState): GraphingState {
  const last = state.hist.at(-1);
  return last ? editLine(state, last.i) : goHome(state);
}

function withTrace(state: GraphingState, x: number): GraphingState {
  const { xmin, xmax } = windowOf(state);
  // Steps of 0.1 would otherwise pass 0 at 1.4ᴇ⁻16.
  return { ...state, traceX: clamp(Number(x.toFixed(10)), xmin, xmax) };
}

/**
 * The tracing view stays open, every other one gives way to the graph. The traced x is fitted into
 * the new window: 9 in ZStandard becomes 2π, about 6.28, in ZTrig.
 */
function nextZoom(state: GraphingState): GraphingState {
  const zoom = (state.zoom + 1) % zoomWindows.length;
  const view = state.view === "trace" ? "trace" : "graph";
  return withTrace({ ...state, zoom, view }, state.traceX);
}

/**
 * Works in stages: the first press leads home, the next empties the line, and one on an empty line
 * clears the shown history. Only `hist` is emptied; `history` stays.
 */
function clear(state: GraphingState): GraphingState {
  if (state.view !== "home") return goHome(state);
  return state.entry.length > 0 ? { ...state, entry: [], cur: 0 } : { ...state, hist: [] };
}

/**
 * Looked up only after 2nd. A key that isn't listed here keeps its plain action from
 * `viewActions`.
 */
const secondActions: ReadonlyMap<string, KeyAction> = new Map([
  ["mode", goHome],
  ["on", goHome],
  ["graph", open("table")],
  ["trace", open("calc")],
  ["yeq", open("stat")],
  ["enter", recallEntry],
]);

/** The same in every view. */
const viewActions: ReadonlyMap<string, KeyAction> = new Map([
  ["yeq", open("yeq")],
  ["window", open("window")],
  ["graph", open("graph")],
  ["trace", open("trace")],
  ["stat", open("stat")],
  ["mode", open("mode")],
  ["zoom", nextZoom],
  ["on", goHome],
  ["clear", clear],
]);

type ViewKeys = (state: GraphingState, key: string, layers: Layers) => GraphingState;

function deleteToken(state: GraphingState): GraphingState {
  const { entry, cur } = state;
  // Behind the last token there is nothing to remove, so the token before the cursor goes: with
  // three tokens and the cursor at 3, index 2. An empty line gives −1 and stays unchanged.
  const place = cur < entry.length ? cur : entry.length - 1;
  if (place < 0) return state;
  return { ...state, entry: entry.filter((_, index) => index !== place), cur: place };
}

function insertToken(state: GraphingState, token: string): GraphingState {
  const { entry, cur, hist } = state;
  // On an empty line such a token works on the last answer, provided there is one, and "Ans" is
  // put before it. The cursor then moves on by two.
  const takesAnswer = entry.length === 0 && hist.length > 0 && continuesAnswer.has(token);
  const typed = takesAnswer ? ["Ans", token] : [token];
  return {
    ...state,
    entry: [...entry.slice(0, cur), ...typed, ...entry.slice(cur)],
    cur: cur + typed.length,
  };
}

const homeKeys: ViewKeys = (state, key, layers) => {
  const { entry, cur } = state;
  switch (key) {
    case "left":
      return { ...state, cur: Math.max(0, cur - 1) };
    case "right":
      return { ...state, cur: Math.min(entry.length, cur + 1) };
    case "del":
      return deleteToken(state);
    case "enter":
      return evaluateEntry(state);
  }
  const token = tokenOf(key, layers);
  return token === undefined ? state : insertToken(state, token);
};

const traceKeys: ViewKeys = (state, key) => {
  const { xmin, xmax } = windowOf(state);
  // A step is 0.1 in the decimal window, which is 13.2 wide.
  const step = (xmax - xmin) / 132;
  const select = (change: number) => {
    const count = shownFunctions.length;
    // Adding `count` keeps the remainder from going negative: up from curve 0 gives (0 − 1 + 3) %
    // 3 = 2.
    return { ...state, traceCurve: (state.traceCurve + change + count) % count };
  };
  switch (key) {
    case "left":
      return withTrace(state, state.traceX - step);
    case "right":
      return withTrace(state, state.traceX + step);
    case "up":
      return select(-1);
    case "down":
      return select(1);
  }
  return state;
};

const tableKeys: ViewKeys = (state, key) => {
  const change = key === "down" ? 1 : key === "up" ? -1 : 0;
  const row = state.tableSel + change;
  // The selection moves within the rows; at the edge it stays and the table scrolls by one
  // instead. Keys other than up and down change nothing, as `change` is 0.
  if (row >= 0 && row < TABLE_ROWS) return { ...state, tableSel: row };
  return { ...state, tableStart: state.tableStart + change };
};

const modeKeys: ViewKeys = (state, key) => {
  // Two choices, 0 and 1, so up and down do the same. The angle unit changes only with ENTER,
  // where 1 means degrees.
  if (key === "up" || key === "down") return { ...state, modeSel: 1 - state.modeSel };
  return key === "enter" ? { ...state, deg: state.modeSel === 1 } : state;
};

/** A key that types something leaves the picture for the home screen. */
const pictureKeys: ViewKeys = (state, key, layers) =>
  primaryTokens.has(key) || key === "enter" ? homeKeys(goHome(state), key, layers) : state;

/**
 * ENTER and the arrows do nothing here, whereas in a picture ENTER evaluates the home line.
 */
const listKeys: ViewKeys = (state, key, layers) =>
  ["enter", "left", "right", "up", "down"].includes(key) ? state : homeKeys(goHome(state), key, layers);

/**
 * The type demands an entry for each view, so a new view can't be left without a handler.
 */
const keysOf: Readonly<Record<GraphingView, ViewKeys>> = {
  home: homeKeys,
  error: homeKeys,
  graph: pictureKeys,
  stat: pictureKeys,
  trace: traceKeys,
  calc: traceKeys,
  table: tableKeys,
  mode: modeKeys,
  yeq: listKeys,
  window: listKeys,
};

export function pressGraphing(before: GraphingState, key: string): GraphingState {
  const { shift, alpha } = before;
  // A modifier lasts for one key: both are cleared in the new state, while the values from before
  // decide what this key means.
  let state: GraphingState = { ...before, shift: false, alpha: false };
  // Any key leaves the error view. ENTER and CLEAR are used up by that; the others go on to act on
  // the home screen.
  if (state.view === "error") {
    state = { ...goHome(state), err: "" };
    if (key === "enter" || key === "clear") return state;
  }
  // 2nd keeps a pending alpha, while alpha drops a pending 2nd. Pressing either twice cancels it.
  if (key === "2nd") return { ...state, shift: !shift, alpha };
  if (key === "alpha") return { ...state, alpha: !alpha };
  const action = (shift && secondActions.get(key)) || viewActions.get(key);
  return action ? action(state) : keysOf[state.view](state, key, { shift, alpha });
}

export function inputGraphing(state: GraphingState, text: string): GraphingState {
  // Replaces whatever was typed and evaluates at once, from any view. If nothing is left of the
  // text, the line is empty and the last input is repeated.
  return evaluateEntry(editLine({ ...state, shift: false, alpha: false, err: "" }, normalizeTyped(text)));
}
