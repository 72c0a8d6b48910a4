/*
 * Turns a Casio machine's state into JSON text and reads such a text back into a machine. Writing
 * mostly copies fields as they are; only the environment, the log values and the typed line are
 * converted first. Reading takes the text apart field by field and puts a default or an empty list
 * where a field doesn't pass its check, so one bad field doesn't cost the others. The machine is
 * changed in place: first its data, then the application that is open.
 */
import {
  isBoolean,
  isNumber,
  isOneOf,
  isRecord,
  isText,
  recordIn,
  sameCheck,
  soundRecord,
  storedList,
  storedRecord,
} from "../../base/checks.ts";
import { realValue, serializeEnv } from "../../numeric/index.ts";
import type { SavedForm } from "../contract.ts";
import { readItems } from "../natural/editor/items.ts";
import { loadLine, readEnvironment, readValue } from "../natural/savedFields.ts";
import { toSavedValue } from "../natural/savedValue.ts";
import { readHistory } from "../savedHistory.ts";
import { freshSlots, type GraphSlot, slotTypeNames } from "./graph/slots.ts";
import { GraphState } from "./graph/state.ts";
import type { CasioCgMachine } from "./machine.ts";
import { applicationIds, mainMenuEntries } from "./mainMenu.ts";
import { MOST_ENTRIES, type RunEntry } from "./run/home.ts";
import { defaultSettings, settingChecks } from "./settings.ts";
import {
  defaultStatGraphs,
  defaultStatSettings,
  statGraphChecks,
  statSettingChecks,
} from "./statistics/state.ts";

/**
 * The dotted paths follow the keys that savedText writes, such as "g.fns" for fns inside g. A key
 * renamed there has to be renamed here too.
 */
export const savedForm: SavedForm = {
  version: 1,
  named: ["env.vars", "env.lists", "env.mats", "g.fns", "eq.solver"],
  unfinished: ["ed", "app", "mainSel"],
  chosen: ["set", "st", "ed"],
  joined: {
    parts: ["set", "g.fns", "env.yfuncs", "st.set", "st.graphs"],
    histories: { hist: "", log: "", replay: "" },
    untouched: { "g.fns": freshSlots() },
  },
};

export function savedText(machine: CasioCgMachine): string {
  const { env, set, app, mainSel, log, replay, hist, ed, g, st, solver } = machine;
  // Compares contents rather than identity, because freshSlots makes a new list at each call.
  const isUsed = JSON.stringify(g.fns) !== JSON.stringify(freshSlots());
  return JSON.stringify({
    v: savedForm.version,
    env: serializeEnv(env),
    set,
    app,
    mainSel,
    log: log.map((entry) => ({ ...entry, value: toSavedValue(entry.value) })),
    replay,
    hist,
    ed: ed.items(),
    // An untouched list gives way to the functions of another tab.
    g: { fns: isUsed ? g.fns : [], win: g.win, factor: g.factor, tbl: g.tbl },
    st: { set: st.set, graphs: st.graphs },
    eq: { solver },
  });
}

/**
 * Gives a list of one entry or none, so that flatMap in restoreState drops what isn't a record or
 * has no items. A value that can't be read becomes 0 and the entry stays.
 */
function readEntry(stored: unknown): RunEntry[] {
  if (!isRecord(stored)) return [];
  const value = readValue(stored.value) ?? realValue(0);
  const items = readItems(stored.items);
  if (items.length === 0) return [];
  return [{ items, value, exact: stored.exact === true, mixed: stored.mixed === true }];
}

const slotChecks = { type: isOneOf(...slotTypeNames), color: isText, on: isBoolean };

/**
 * The checks don't cover the two item lists, so these are read on their own and laid over the
 * record.
 */
const readSlot = (fresh: GraphSlot, stored: unknown): GraphSlot => ({
  ...soundRecord(fresh, slotChecks, stored),
  items: readItems(storedRecord(stored).items),
  items2: readItems(storedRecord(stored).items2),
});

/** The stored numbers over the defaults. */
const readNumbers = <Fields extends Readonly<Record<keyof Fields, number>>>(
  defaults: Fields,
  stored: unknown,
): Fields => soundRecord(defaults, sameCheck<number, Fields>(defaults, isNumber), stored);

/**
 * The fresh slots decide how many there are: stored slots beyond them are ignored, and an empty
 * stored list still gives the full set.
 */
function restoreGraphs({ g }: CasioCgMachine, stored: unknown): void {
  const fresh = new GraphState();
  const { fns, win, factor, tbl } = storedRecord(stored);
  const slots = storedList(fns);
  g.fns = freshSlots().map((slot, i) => readSlot(slot, slots[i]));
  g.win = readNumbers(fresh.win, win);
  g.factor = readNumbers(fresh.factor, factor);
  g.tbl = readNumbers(fresh.tbl, tbl);
  g.ver++;
}

function restoreStatistics({ st }: CasioCgMachine, stored: unknown): void {
  const { set, graphs } = storedRecord(stored);
  const savedGraphs = storedList(graphs);
  st.set = soundRecord(defaultStatSettings, statSettingChecks, set);
  st.graphs = defaultStatGraphs.map((graph, i) => soundRecord(graph, statGraphChecks, savedGraphs[i]));
}

/** Reads a saved text field by field. A text that isn't a saved state changes nothing. */
export function restoreState(machine: CasioCgMachine, text: string): void {
  const stored = recordIn(text);
  if (!stored) return;
  machine.env = readEnvironment(stored.env, { functions: machine.functions });
  machine.set = soundRecord(defaultSettings, settingChecks, stored.set);
  // An index without a menu entry, such as -1, falls back to the first entry.
  machine.mainSel = mainMenuEntries[stored.mainSel as number] ? (stored.mainSel as number) : 0;
  // Cutting comes after dropping unreadable entries, so those take no place among the last
  // MOST_ENTRIES.
  machine.log = storedList(stored.log).flatMap(readEntry).slice(-MOST_ENTRIES);
  machine.replay = storedList(stored.replay)
    .map((items) => readItems(items))
    .filter((items) => items.length > 0)
    .slice(-MOST_ENTRIES);
  // An old index would point into the list that was just replaced.
  machine.replayIdx = null;
  machine.hist = readHistory(stored.hist);
  loadLine(machine.ed, readItems(stored.ed));
  restoreGraphs(machine, stored.g);
  restoreStatistics(machine, stored.st);
  machine.solver = readItems(storedRecord(stored.eq).solver);
  machine.apply();

  // An unknown application id opens the main menu's "main" instead.
  const app = isOneOf(...applicationIds)(stored.app) ? stored.app : "main";
  // A machine in use stays where it is; its screens show what holds now.
  if (app !== machine.app) machine.closeAll();
  machine.app = app;
  machine.afterKey();
}
