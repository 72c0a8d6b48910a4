/*
 * Writes the calculator's state as one JSON text and reads it back into a running machine.
 * savedText and restoreState use the same field names, so a field renamed in one must be renamed
 * in the other. What comes back is treated as unknown data: a reader or check takes each field by
 * itself and puts a default where the stored one doesn't fit. The machine's fields are replaced
 * first, then apply runs, and only after that may an application open its first screen.
 */
import { isOneOf, isRecord, recordIn, soundRecord, storedList } from "../../base/checks.ts";
import { realValue, serializeEnv } from "../../numeric/index.ts";
import type { SavedForm } from "../contract.ts";
import { readItems } from "../natural/editor/items.ts";
import { loadLine, readEnvironment, readValue } from "../natural/savedFields.ts";
import { toSavedValue } from "../natural/savedValue.ts";
import { readHistory } from "../savedHistory.ts";
import { type NumberBase, numberBases } from "./apps/baseNumbers.ts";
import { type ApplicationId, applicationIds, applications } from "./apps/registry.ts";
import { statModels } from "./apps/statisticsValues.ts";
import { MOST_REPLAYED } from "./evaluation.ts";
import type { Casio991Machine } from "./machine.ts";
import type { Casio991Result } from "./results.ts";
import { defaultSettings, settingChecks } from "./settings.ts";

/** The application and its base stay with the line that was typed there. */
export const savedForm: SavedForm = {
  version: 1,
  named: ["env.vars", "env.lists", "env.mats", "table", "tableG"],
  unfinished: ["line", "res", "app", "base"],
  chosen: ["set", "line"],
  joined: { parts: ["set"], histories: { hist: "", replay: "" } },
};

export function savedText(machine: Casio991Machine): string {
  const { env, set, app, base, statType, tableFn, tableG, ed, replay, hist, res, preAns } = machine;
  // Editors are stored as their items, and the two results go through toSavedValue. A res of null
  // stays null, and an undefined pr is dropped by JSON.stringify, which readResult turns back into
  // undefined.
  return JSON.stringify({
    v: savedForm.version,
    env: serializeEnv(env),
    set,
    app,
    base,
    statType,
    table: tableFn.items(),
    tableG: tableG.items(),
    line: ed.items(),
    replay,
    hist,
    res: res && { ...res, value: toSavedValue(res.value) },
    preAns: toSavedValue(preAns),
  });
}

const isApplication = isOneOf<ApplicationId>(...applicationIds);
const isNumberBase = isOneOf<NumberBase>(...numberBases);

/** Beyond it the power itself would leave the calculator's range. */
const LARGEST_POWER = 120;

/**
 * A result without a readable value or without its line is given up as a whole, while a bad flag,
 * eng or pr costs only itself.
 */
function readResult(stored: unknown): Casio991Result | null {
  if (!isRecord(stored)) return null;
  const value = readValue(stored.value);
  const items = readItems(stored.items);
  if (!value || items.length === 0) return null;
  const { eng, pr } = stored;
  // resultForms takes a list with pr apart into two named parts, so pr is kept only for a list of
  // exactly two.
  const isPair = value.k === "list" && value.v.length === 2;
  // For example −6 and 120 pass, while 7, 123 and "3" give null, which means no ENG form.
  const isPower =
    Number.isInteger(eng) && (eng as number) % 3 === 0 && Math.abs(eng as number) <= LARGEST_POWER;
  return {
    items,
    value,
    exact: stored.exact === true,
    mixed: stored.mixed === true,
    eng: isPower ? (eng as number) : null,
    pr: isPair && (pr === "pol" || pr === "rec") ? pr : undefined,
  };
}

/** Reads a saved text field by field. A text that is no saved state changes nothing; open views stay open. */
export function restoreState(machine: Casio991Machine, text: string): void {
  const stored = recordIn(text);
  if (!stored) return;
  // Has to be read before machine.app is overwritten below, as the last step compares the two.
  const previousApp = machine.app;
  machine.env = readEnvironment(stored.env, { functions: machine.functions });
  machine.set = soundRecord(defaultSettings, settingChecks, stored.set);
  machine.app = isApplication(stored.app) ? stored.app : "calc";
  machine.base = isNumberBase(stored.base) ? stored.base : "DEC";
  machine.statType = statModels[stored.statType as number] ? (stored.statType as number) : 0;
  loadLine(machine.tableFn, readItems(stored.table));
  loadLine(machine.tableG, readItems(stored.tableG));
  loadLine(machine.ed, readItems(stored.line));
  // Empty lines go before the cut, so they take no places among the newest MOST_REPLAYED.
  machine.replay = storedList(stored.replay)
    .map((items) => readItems(items))
    .filter((items) => items.length > 0)
    .slice(-MOST_REPLAYED);
  // An index into the former replay list says nothing about the new one.
  machine.replayIdx = null;
  machine.hist = readHistory(stored.hist);
  machine.res = readResult(stored.res);
  machine.preAns = readValue(stored.preAns) ?? realValue(0);
  machine.apply();

  // Without its first screen such an application would answer a reload with an empty display that takes no digit.
  const { formsOnly, open } = applications[machine.app];
  if (formsOnly && machine.app !== previousApp) open?.(machine);
}
