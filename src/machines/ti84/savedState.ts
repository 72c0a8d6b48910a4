/*
 * Writes the machine's state as one JSON text and reads it back. Both directions walk the table
 * `savedFields`, whose entries each know how to write and read one part. Restoring first resets
 * the machine to a fresh state, then checks each stored part by itself, so a damaged one costs no
 * more than its own content. The table's order counts: `homeFrom` is limited by the history read
 * just before it. The derived settings and open screens are brought up to date last.
 */
import {
  type FieldChecks,
  isBoolean,
  isListOf,
  isNumber,
  isOneOf,
  isRecord,
  isRecordOf,
  isText,
  recordIn,
  sameCheck,
  soundEntries,
  soundRecord,
  storedList,
  storedRecord,
} from "../../base/checks.ts";
import { restoreEnv, serializeEnv } from "../../numeric/index.ts";
import type { SavedForm } from "../contract.ts";
import { isProgramName } from "./exchange.ts";
import { curvePalette, defaultSlots, type YSlot } from "./graph/slots.ts";
import { defaultWindow, type GraphWindow } from "./graph/window.ts";
import { listNameIn } from "./listFormulas.ts";
import type { Ti84Machine } from "./machine.ts";
import {
  defaultEditorLists,
  defaultFormat,
  defaultMode,
  defaultPlot,
  defaultTable,
  evaluationRules,
  type GraphFormat,
  type HomeEntry,
  type ListFormula,
  type ModeSettings,
  type StatPlot,
  type TableSettings,
  Ti84State,
} from "./state.ts";
import type { Token } from "./tokens.ts";

/**
 * The names are keys of `savedFields`, with a dot reaching inside a part such as `env`, so a field
 * renamed there has to be renamed here as well.
 */
export const savedForm: SavedForm = {
  version: 1,
  named: ["programs", "env.vars", "env.lists", "env.mats", "env.strs", "listFrm"],
  unfinished: ["line"],
  chosen: ["mode", "fmt", "tbl", "yeq", "plots", "editorLists", "solverEq", "line"],
  joined: {
    parts: ["mode", "fmt", "tbl", "yeq", "env.yfuncs", "plots", "wizMem"],
    groups: [["statv", "regEq"]],
    histories: { hist: "homeFrom", entries: "" },
  },
};

/**
 * Counts from the newest entry back. `homeFrom` is an index into the history, so its writer has to
 * allow for what this limit cuts off.
 */
const SAVED_HISTORY = 60;
const SAVED_ENTRIES = 20;
/** Stands between the tokens of a stored line; no token holds it. */
const TOKEN_END = "\u0001";

/**
 * The separator keeps the borders between tokens: "sin(", "X", ")" comes back as three tokens,
 * which plain joined text couldn't promise.
 */
const joinTokens = (tokens: readonly Token[]): string => tokens.join(TOKEN_END);
/**
 * Splitting an empty text would give one empty token instead of none, hence the test. Anything but
 * a text also gives an empty line.
 */
const splitTokens = (text: unknown): Token[] =>
  typeof text === "string" && text !== "" ? text.split(TOKEN_END) : [];

const isTextList = isListOf(isText);

const modeChecks: FieldChecks<ModeSettings> = {
  disp: isOneOf("normal", "sci", "eng"),
  fix: isOneOf<ModeSettings["fix"]>("float", 0, 1, 2, 3, 4, 5, 6, 7, 8, 9),
  angle: isOneOf("RAD", "DEG"),
  graph: isOneOf("func", "par", "pol"),
  connected: isBoolean,
  complex: isOneOf("real", "a+bi", "re^θi"),
  fracType: isOneOf("n/d", "Un/d"),
  answers: isOneOf("auto", "dec", "frac"),
  diag: isBoolean,
};

const tableChecks: FieldChecks<TableSettings> = {
  start: isNumber,
  step: isNumber,
  indAuto: isBoolean,
  depAuto: isBoolean,
};

const plotChecks: FieldChecks<StatPlot> = {
  on: isBoolean,
  type: isOneOf("scatter", "xyline", "hist", "modbox", "box"),
  xl: isText,
  yl: isText,
  freq: isText,
  mark: isOneOf("box", "plus", "dot"),
  color: isOneOf(...curvePalette),
};

/**
 * The tokens are left out because they are stored as one joined text, which `soundSlots` splits by
 * itself.
 */
const slotChecks: FieldChecks<Omit<YSlot, "toks">> = {
  on: isBoolean,
  color: isText,
  style: isOneOf("line", "thick", "dot"),
};

/**
 * The checks are made from the default window's own fields, so a number added there needs no check
 * of its own here.
 */
const soundWindow = (stored: unknown): GraphWindow =>
  soundRecord(defaultWindow, sameCheck(defaultWindow, isNumber), stored);

/**
 * Goes by the names of the default slots: a stored slot with an unknown name is dropped, and a
 * slot missing from the text comes back without tokens and with its default look.
 */
const soundSlots = (stored: unknown): Record<string, YSlot> =>
  Object.fromEntries(
    Object.entries(defaultSlots()).map(([name, slot]) => {
      const saved = storedRecord(storedRecord(stored)[name]);
      const { toks: _empty, ...look } = slot;
      return [name, { toks: splitTokens(saved.toks), ...soundRecord(look, slotChecks, saved) }];
    }),
  );

const isHomeEntry = isRecordOf<HomeEntry>({
  input: isText,
  out: isTextList,
  align: isOneOf("left", "right"),
  at: isNumber,
});

/**
 * Accepts a name only in the spelling that `listNameIn` itself returns, so the same list can't
 * come back under two keys.
 */
const isListName = (name: string): boolean => listNameIn(name) === name;

const isTextRecord = (value: unknown): value is Record<string, string> =>
  isRecord(value) && Object.values(value).every(isText);

/**
 * The stored form of a list formula, with its tokens still joined into one text.
 */
const isSavedFormula = isRecordOf<{ toks: string; last: string }>({ toks: isText, last: isText });

/** How one part of the state is written and read. A part that is written as undefined is left out. */
interface SavedField {
  write(machine: Ti84Machine): unknown;
  /** Gets whatever was stored, also nothing, and keeps what is sound of it. */
  read(machine: Ti84Machine, stored: unknown): void;
}

/**
 * For parts whose absence reads back as an empty record, so nothing is lost by leaving them out.
 */
const unlessEmpty = <Value extends object>(record: Value): Value | undefined =>
  Object.keys(record).length > 0 ? record : undefined;

const sizedPair = (stored: unknown): stored is [number, number] =>
  Array.isArray(stored) && stored.length === 2 && stored.every(isNumber);

/** The saved text's fields in the order written. */
const savedFields: Readonly<Record<string, SavedField>> = {
  env: {
    // The environment has a text format of its own and is stored as a string inside the JSON.
    write: (machine) => serializeEnv(machine.env),
    read: (machine, stored) => {
      if (!isText(stored)) return;
      try {
        machine.env = restoreEnv(stored, evaluationRules);
      } catch {
        // The fresh environment stays; the other settings are still worth having.
      }
    },
  },
  mode: {
    write: (machine) => machine.mode,
    read: (machine, stored) => {
      machine.mode = soundRecord(defaultMode, modeChecks, stored);
    },
  },
  win: {
    write: (machine) => machine.win,
    read: (machine, stored) => {
      machine.win = soundWindow(stored);
    },
  },
  fmt: {
    write: (machine) => machine.fmt,
    read: (machine, stored) => {
      machine.fmt = soundRecord<GraphFormat>(defaultFormat, sameCheck(defaultFormat, isBoolean), stored);
    },
  },
  tbl: {
    write: (machine) => machine.tbl,
    read: (machine, stored) => {
      machine.tbl = soundRecord(defaultTable, tableChecks, stored);
    },
  },
  yeq: {
    write: (machine) =>
      Object.fromEntries(
        Object.entries(machine.yeq).map(([name, slot]) => [name, { ...slot, toks: joinTokens(slot.toks) }]),
      ),
    read: (machine, stored) => {
      machine.yeq = soundSlots(stored);
    },
  },
  plots: {
    write: (machine) => machine.plots,
    read: (machine, stored) => {
      const saved = storedList(stored);
      // Gives three plots whatever was stored: further ones are ignored, and each missing one is
      // filled from the default.
      machine.plots = [0, 1, 2].map((index) => soundRecord(defaultPlot, plotChecks, saved[index]));
    },
  },
  statv: {
    write: (machine) => machine.statv,
    read: (machine, stored) => {
      machine.statv = soundEntries(stored, isNumber);
    },
  },
  regEq: {
    write: (machine) => machine.regEq,
    read: (machine, stored) => {
      machine.regEq = isText(stored) ? stored : "";
    },
  },
  hist: {
    write: (machine) => machine.hist.slice(-SAVED_HISTORY),
    read: (machine, stored) => {
      machine.hist = storedList(stored).filter(isHomeEntry);
    },
  },
  homeFrom: {
    // Moves the index along with the cut history. With 75 entries and an index of 70, 15 entries
    // are cut and 55 is written; an index of 10 would become -5 and is written as 0.
    write: (machine) => Math.max(0, machine.homeFrom - Math.max(0, machine.hist.length - SAVED_HISTORY)),
    read: (machine, stored) => {
      const first = isNumber(stored) ? Math.max(0, Math.floor(stored)) : 0;
      // The history may have lost entries to its check, so the index is held to what is left. This
      // needs `hist` to be read first.
      machine.homeFrom = Math.min(first, machine.hist.length);
    },
  },
  entries: {
    write: (machine) => machine.entries.slice(-SAVED_ENTRIES).map(joinTokens),
    read: (machine, stored) => {
      // Items that aren't text turn into empty lines and are filtered out with the lines that were
      // empty already.
      machine.entries = Array.isArray(stored)
        ? stored.map(splitTokens).filter((line) => line.length > 0)
        : [];
    },
  },
  zoomMem: {
    write: (machine) => machine.zoomMem,
    read: (machine, stored) => {
      // Null stands for no remembered window. Any stored record counts as one, even if incomplete.
      machine.zoomMem = isRecord(stored) ? soundWindow(stored) : null;
    },
  },
  zoomPrev: {
    write: (machine) => machine.zoomPrev,
    read: (machine, stored) => {
      machine.zoomPrev = isRecord(stored) ? soundWindow(stored) : null;
    },
  },
  wizMem: {
    write: (machine) => machine.wizMem,
    read: (machine, stored) => {
      machine.wizMem = soundEntries(stored, isTextRecord);
    },
  },
  solverEq: {
    write: (machine) => joinTokens(machine.solverEq),
    read: (machine, stored) => {
      machine.solverEq = splitTokens(stored);
    },
  },
  solverBound: {
    write: (machine) => machine.solverBound,
    read: (machine, stored) => {
      // Otherwise the bounds of the fresh state stay, which `restoreState` has put in place before
      // the fields are read.
      if (sizedPair(stored)) machine.solverBound = stored;
    },
  },
  tblAsk: {
    // A gap is written as null, since JSON knows no undefined.
    write: (machine) => Array.from(machine.tblAsk, (x) => x ?? null),
    read: (machine, stored) => {
      // Gaps and unsound values become undefined in place instead of being filtered out, so later
      // values keep their index: [1, null, 3] still has 3 at index 2.
      machine.tblAsk = storedList(stored).map((x) => (isNumber(x) ? x : undefined));
    },
  },
  line: {
    // The typed line belongs to the home screen's editor, not to the machine's own fields, so it
    // is fetched from there. An empty line is left out.
    write: (machine) => joinTokens(machine.home().ed.toks) || undefined,
    read: (machine, stored) => {
      const typed = splitTokens(stored);
      const { ed } = machine.home();
      // The line of this very machine keeps its cursor.
      if (joinTokens(typed) !== joinTokens(ed.toks)) ed.set(typed);
    },
  },
  programs: {
    write: (machine) => unlessEmpty(machine.programs),
    read: (machine, stored) => {
      machine.programs = soundEntries(stored, isText, isProgramName);
    },
  },
  editorLists: {
    write: (machine) =>
      machine.editorLists.join() === defaultEditorLists.join() ? undefined : machine.editorLists,
    read: (machine, stored) => {
      // One item that isn't text discards the whole list, while a text that names no list is
      // dropped alone.
      const names = isTextList(stored) ? stored.filter(isListName) : [];
      machine.editorLists = names.length > 0 ? names : defaultEditorLists;
    },
  },
  listFrm: {
    write: (machine) =>
      unlessEmpty(
        Object.fromEntries(
          Object.entries(machine.listFrm).map(([name, { toks, last }]) => [
            name,
            { toks: joinTokens(toks), last },
          ]),
        ),
      ),
    read: (machine, stored) => {
      machine.listFrm = Object.fromEntries(
        Object.entries(soundEntries(stored, isSavedFormula, isListName)).map(
          ([name, { toks, last }]): [string, ListFormula] => [name, { toks: splitTokens(toks), last }],
        ),
      );
    },
  },
};

/**
 * `JSON.stringify` omits keys whose value is undefined, which is how a field leaves itself out.
 */
export const serializeState = (machine: Ti84Machine): string =>
  JSON.stringify({
    v: savedForm.version,
    ...Object.fromEntries(Object.entries(savedFields).map(([name, field]) => [name, field.write(machine)])),
  });

/**
 * Reads a saved text field by field. A text that isn't a saved state changes nothing. Open screens stay, since the
 * text may bring what another tab has stored meanwhile.
 */
export function restoreState(machine: Ti84Machine, text: string): void {
  // Everything is parsed before the machine is touched, so the early return leaves it as it was.
  const stored = recordIn(text);
  if (!stored) return;
  // What was drawn on the graph is the only thing that isn't saved.
  Object.assign(machine, new Ti84State(), { drawing: machine.drawing });
  // Fields absent from the text are read too, with undefined, so each falls back by its own rule.
  for (const [name, field] of Object.entries(savedFields)) field.read(machine, stored[name]);
  // These follow the loop so that they work on the restored mode and functions, not on the fresh
  // defaults. The screens are reread last, when the state is complete.
  machine.applyMode();
  machine.syncY();
  machine.rereadScreens();
}
