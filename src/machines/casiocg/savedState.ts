import { isBoolean, isNumber, isOneOf, isRecord, isText, sameCheck, soundRecord } from "../../base/checks.ts";
import { type CalcEnv, createEnv, realValue, restoreEnv, serializeEnv } from "../../numeric/index.ts";
import type { SavedForm } from "../contract.ts";
import { readItems } from "../natural/editor/items.ts";
import { loadLine, readValue, savedRecord } from "../natural/savedFields.ts";
import { readHistory } from "../natural/savedHistory.ts";
import { toSavedValue } from "../natural/savedValue.ts";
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

export const savedForm: SavedForm = {
  version: 1,
  named: ["env.vars", "env.lists", "env.mats", "g.fns", "eq.solver"],
  unfinished: ["ed", "app", "mainSel"],
};

export function savedText(machine: CasioCgMachine): string {
  const { env, set, app, mainSel, log, replay, hist, ed, g, st, solver } = machine;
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

function readEnvironment({ functions }: CasioCgMachine, stored: unknown): CalcEnv {
  try {
    return restoreEnv(isText(stored) ? stored : "", { functions });
  } catch {
    return createEnv({ functions });
  }
}

const listOf = (stored: unknown): readonly unknown[] => (Array.isArray(stored) ? stored : []);
const fieldOf = (stored: unknown, name: string): unknown => (isRecord(stored) ? stored[name] : undefined);

function readEntry(stored: unknown): RunEntry[] {
  if (!isRecord(stored)) return [];
  const value = readValue(stored.value) ?? realValue(0);
  const items = readItems(stored.items);
  if (items.length === 0) return [];
  return [{ items, value, exact: stored.exact === true, mixed: stored.mixed === true }];
}

const slotChecks = { type: isOneOf(...slotTypeNames), color: isText, on: isBoolean };

const readSlot = (fresh: GraphSlot, stored: unknown): GraphSlot => ({
  ...soundRecord(fresh, slotChecks, stored),
  items: readItems(fieldOf(stored, "items")),
  items2: readItems(fieldOf(stored, "items2")),
});

/** The stored numbers over the defaults. */
const readNumbers = <Fields extends Readonly<Record<keyof Fields, number>>>(
  defaults: Fields,
  stored: unknown,
): Fields => soundRecord(defaults, sameCheck<number, Fields>(defaults, isNumber), stored);

function restoreGraphs({ g }: CasioCgMachine, stored: unknown): void {
  const fresh = new GraphState();
  const slots = listOf(fieldOf(stored, "fns"));
  g.fns = freshSlots().map((slot, i) => readSlot(slot, slots[i]));
  g.win = readNumbers(fresh.win, fieldOf(stored, "win"));
  g.factor = readNumbers(fresh.factor, fieldOf(stored, "factor"));
  g.tbl = readNumbers(fresh.tbl, fieldOf(stored, "tbl"));
  g.ver++;
}

function restoreStatistics({ st }: CasioCgMachine, stored: unknown): void {
  const graphs = listOf(fieldOf(stored, "graphs"));
  st.set = soundRecord(defaultStatSettings, statSettingChecks, fieldOf(stored, "set"));
  st.graphs = defaultStatGraphs.map((graph, i) => soundRecord(graph, statGraphChecks, graphs[i]));
}

/** Reads a saved text field by field. A text that isn't a saved state changes nothing. */
export function restoreState(machine: CasioCgMachine, text: string): void {
  const stored = savedRecord(text);
  if (!stored) return;
  machine.env = readEnvironment(machine, stored.env);
  machine.set = soundRecord(defaultSettings, settingChecks, stored.set);
  machine.mainSel = mainMenuEntries[stored.mainSel as number] ? (stored.mainSel as number) : 0;
  machine.log = listOf(stored.log).flatMap(readEntry).slice(-MOST_ENTRIES);
  machine.replay = listOf(stored.replay)
    .map((items) => readItems(items))
    .filter((items) => items.length > 0)
    .slice(-MOST_ENTRIES);
  machine.replayIdx = null;
  machine.hist = readHistory(stored.hist);
  loadLine(machine.ed, readItems(stored.ed));
  restoreGraphs(machine, stored.g);
  restoreStatistics(machine, stored.st);
  machine.solver = readItems(fieldOf(stored.eq, "solver"));
  machine.apply();

  const app = isOneOf(...applicationIds)(stored.app) ? stored.app : "main";
  // A machine in use stays where it is; its screens show what holds now.
  if (app !== machine.app) machine.closeAll();
  machine.app = app;
  machine.afterKey();
}
