/*
 * Writes a machine as JSON text and reads such a text back. Variables and function bodies travel
 * as source text and are parsed again, while entries keep their items, from which the drawn input
 * is made anew. Reading checks each part by itself and replaces or drops what is damaged, so one
 * bad field doesn't cost the others. The order counts: the settings come first, because
 * expressions are simplified under them and the graph window depends on the angle unit.
 */
import {
  isListOf,
  isNumber,
  isOneOf,
  isRecord,
  isText,
  recordIn,
  sameCheck,
  soundEntries,
  soundRecord,
  storedList,
  storedRecord,
} from "../../base/checks.ts";
import { clamp } from "../../base/clamp.ts";
import {
  approximate,
  autoSimplify,
  type CasContext,
  type CasSettings,
  containsCall,
  contextHooks,
  type Expr,
  isReservedName,
  mapChildren,
  parse,
  type UserFunction,
  undefExpr,
  withExponents,
  withSettings,
} from "../../cas/index.ts";
import type { SavedForm } from "../contract.ts";
import { readItems } from "../natural/editor/items.ts";
import { loadLine } from "../natural/savedFields.ts";
import { readHistory } from "../savedHistory.ts";
import type { AngleUnit } from "../screen.ts";
import { drawnLine, ENTRY_LIMIT, type NspireEntry } from "./calculator.ts";
import { emptyFunction, FUNCTION_COUNT, type GraphFunction, type GraphMode } from "./graph/functions.ts";
import type { GraphState } from "./graph/state.ts";
import { defaultWindow, type GraphWindow } from "./graph/window.ts";
import type { NspireMachine } from "./machine.ts";
import { sourceText } from "./numberText.ts";
import { isDrawable } from "./savedMath.ts";
import { defaultSettings, type NspireSettings, settingsChecks } from "./settings.ts";

/**
 * The dotted names are paths in the object that `serializeState` writes, so a field renamed there
 * has to be renamed here too.
 */
export const savedForm: SavedForm = {
  version: 1,
  named: ["vars", "fns", "graph.fns"],
  unfinished: ["line", "graphLine"],
  chosen: ["graph.mode", "set", "line", "graphLine"],
  joined: {
    parts: ["set", "graph.fns"],
    histories: { hist: "", entries: "shownFrom" },
    untouched: { "graph.fns": new Array<GraphFunction>(FUNCTION_COUNT).fill(emptyFunction) },
  },
};

/**
 * What is typed in the function list and not stored there yet, with its place: another tab may have selected another
 * line meanwhile, or changed this one.
 */
function editedLine(graph: GraphState): object | null {
  const items = graph.ed.items();
  // Compared as JSON, because the items are structures and equal content is what matters, not
  // identity.
  const isStored = JSON.stringify(items) === JSON.stringify(graph.lineItems(graph.selectedLine()));
  // Null tells `restoreGraph` to load the stored line at the saved `sel`.
  return isStored ? null : { mode: graph.mode, sel: graph.sel, items };
}

export function serializeState(machine: NspireMachine): string {
  const { set, entries, shownFrom, hist, page, cas, graph, ed } = machine;
  const { mode, fns, win, sel } = graph;
  // Compared by identity. This works after a restore as well, because `readFunction` hands back
  // the shared `emptyFunction` for an unused line. A function switched off counts as used even
  // when it is empty.
  const isUsed = fns.some((fn) => fn !== emptyFunction);
  return JSON.stringify({
    v: savedForm.version,
    set,
    entries,
    shownFrom,
    hist,
    page,
    vars: Object.fromEntries([...cas.vars].map(([name, value]) => [name, sourceText(value)])),
    fns: Object.fromEntries(
      [...cas.fns].map(([name, { params, body }]) => [name, { params, body: sourceText(body) }]),
    ),
    graph: { mode, fns: isUsed ? fns : [], win, sel },
    line: ed.items(),
    graphLine: editedLine(graph),
  });
}

/**
 * Gives a list of one entry or none, so that `flatMap` leaves out the damaged ones.
 */
function readEntry(stored: unknown): NspireEntry[] {
  if (!isRecord(stored)) return [];
  const { src, outText, outMath, outSrc, approx, isUnsolvable } = stored;
  const items = readItems(stored.items);
  if (items.length === 0 || !isText(src) || !isText(outText) || !isText(outSrc) || !isDrawable(outMath))
    return [];
  // The drawn input is derived from the items and not taken from the saved text, so the two can't
  // disagree.
  const { text: inText, math: inMath } = drawnLine(items);
  const facts = { approx: approx === true, isUnsolvable: isUnsolvable === true };
  return [{ items, src, inText, inMath, outText, outMath, outSrc, ...facts }];
}

/** Decimals become floats again. As exact fractions they would give 1 for three times 0.333333333333333. */
function withFloats(x: Expr): Expr {
  // `_dec` is the call that `parse` puts around a written decimal. For other nodes the empty list
  // leaves `literal` undefined, and their children are searched instead.
  const [literal] = x.k === "fn" && x.f === "_dec" ? x.a : [];
  return literal?.k === "num" ? approximate(literal) : mapChildren(x, withFloats);
}

interface SavedFunction {
  readonly params: readonly string[];
  readonly body: string;
}

const isSavedFunction = (stored: unknown): stored is SavedFunction =>
  isRecord(stored) && isListOf(isText)(stored.params) && isText(stored.body);

/**
 * Applied to variables and functions alike: a saved variable named sin is dropped, since it would
 * clash with the built-in name.
 */
const isFreeName = (name: string): boolean => !isReservedName(name);

/** The variables and functions of a saved text; one that can't be read is left out. */
function readContext(
  storedVars: unknown,
  storedFns: unknown,
  { angle, complex }: NspireSettings,
): CasContext {
  // Works in two passes. `known` holds the names and parameters with undefined bodies, just enough
  // for parsing; the bodies read with its help go into a new context. A function whose own body
  // can't be read is missing there, even if others call it.
  const functions = Object.entries(soundEntries(storedFns, isSavedFunction, isFreeName));
  const known: CasContext = {
    vars: new Map(),
    // All names first: a function may call one that comes later.
    fns: new Map(functions.map(([name, { params }]) => [name, { params, body: undefExpr }])),
  };
  // In a saved text products have their sign: a name before a parenthesis is always called, and l[2] and (2·l)[2] are
  // items.
  const hooks = { ...contextHooks(known, true), isUndefinedFn: () => true, isStoredArray: () => true };
  // Gives the value in a list, or an empty list when parsing or simplifying throws, so that
  // `flatMap` drops that one name only.
  const read = (text: string, letters: CasSettings["letters"]): Expr[] => {
    try {
      const written = parse(text, hooks);
      const value = withSettings({ angle, complex, letters }, () => autoSimplify(withFloats(written)));
      // Asks `written`, not `value`: `withFloats` has already turned the `_dec` calls of numbers
      // into floats there.
      return [containsCall(written, "_dec") ? withExponents(value) : value];
    } catch {
      return [];
    }
  };
  // Variables are read with their letters taken as real, function bodies with "any", as letters
  // there can be parameters.
  const variables = Object.entries(soundEntries(storedVars, isText, isFreeName));
  return {
    vars: new Map(
      variables.flatMap(([name, text]) => read(text, "real").map((value) => [name, value] as const)),
    ),
    fns: new Map(
      functions.flatMap(([name, { params, body }]) =>
        read(body, "any").map((value): [string, UserFunction] => [name, { params, body: value }]),
      ),
    ),
  };
}

const isMode = isOneOf<GraphMode>("func", "par", "pol");

function readFunction(stored: unknown): GraphFunction {
  if (!isRecord(stored)) return emptyFunction;
  // Only an explicit false switches a function off; a missing `on` counts as on.
  const fn = { items: readItems(stored.items), items2: readItems(stored.items2), on: stored.on !== false };
  // The shared constant, not an equal object: `serializeState` recognizes unused functions by
  // identity.
  return fn.on && fn.items.length === 0 && fn.items2.length === 0 ? emptyFunction : fn;
}

function restoreWindow(stored: unknown, angle: AngleUnit): GraphWindow {
  const defaults = defaultWindow(angle);
  // Fields that aren't numbers take their defaults one by one, which can make the borders cross.
  // With a default `xmin` of −10, a lone `xmax` of 5 is kept, while a lone `xmax` of −20 brings
  // back the whole default window.
  const win = soundRecord(defaults, sameCheck(defaults, isNumber), stored);
  return win.xmin < win.xmax && win.ymin < win.ymax ? win : defaults;
}

function restoreGraph(graph: GraphState, stored: unknown, edited: unknown, angle: AngleUnit): void {
  const { mode, fns, win, sel } = storedRecord(stored);
  const functions = storedList(fns);
  // Mode and functions have to be in place before `lines`, `selectedLine` and `lineItems` are
  // asked below.
  graph.mode = isMode(mode) ? mode : "func";
  // Always `FUNCTION_COUNT` places: missing ones become empty and surplus ones are ignored.
  graph.fns = Array.from({ length: FUNCTION_COUNT }, (_, i) => readFunction(functions[i]));
  graph.win = restoreWindow(win, angle);
  // An unfinished line belongs to the mode it was typed in; under another mode it is dropped.
  const line = isRecord(edited) && edited.mode === graph.mode ? edited : undefined;
  const place = line ? line.sel : sel;
  // A place such as 70, −1 or 1.5 finds no line and becomes 0.
  graph.sel = isNumber(place) && graph.lines()[place] ? place : 0;
  loadLine(graph.ed, line ? readItems(line.items) : graph.lineItems(graph.selectedLine()));
}

/** Reads a saved text field by field. A text that isn't a saved state changes nothing; open views stay open. */
export function restoreState(machine: NspireMachine, text: string): void {
  const stored = recordIn(text);
  if (!stored) return;
  machine.set = soundRecord(defaultSettings, settingsChecks, stored.set);
  // Needs the settings just restored, for angle and complex mode affect how the saved expressions
  // simplify.
  machine.cas = readContext(stored.vars, stored.fns, machine.set);
  const entries = storedList(stored.entries).flatMap(readEntry);
  // Over the limit, the newest entries stay.
  machine.entries = entries.slice(-ENTRY_LIMIT);
  const shownFrom = isNumber(stored.shownFrom) ? Math.trunc(stored.shownFrom) : 0;
  // Clamped after the damaged entries are gone: a saved 8 with five entries left becomes 5.
  machine.shownFrom = clamp(shownFrom, 0, machine.entries.length);
  // The entries were replaced, so an earlier place among them would no longer fit.
  machine.browse = null;
  machine.hist = readHistory(stored.hist);
  machine.page = stored.page === "graph" ? "graph" : "calc";
  restoreGraph(machine.graph, stored.graph, stored.graphLine, machine.set.angle);
  loadLine(machine.ed, readItems(stored.line));
}
