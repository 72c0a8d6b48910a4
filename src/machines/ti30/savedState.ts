/*
 * Turns the lasting state of the machine into JSON text and reads it back. Writing gathers all
 * fields in one pass; reading sends them through separate checks, so that a damaged field doesn't
 * cost the others. The environment is replaced first and the settings are applied to it
 * afterwards, before lines, formulas and entries are loaded.
 */
import { isRecord, recordIn, soundRecord, storedList, storedRecord } from "../../base/checks.ts";
import { serializeEnv } from "../../numeric/index.ts";
import type { SavedForm } from "../contract.ts";
import { readItems } from "../natural/editor/items.ts";
import { loadLine, readEnvironment, readValue } from "../natural/savedFields.ts";
import { toSavedValue } from "../natural/savedValue.ts";
import { readHistory } from "../savedHistory.ts";
import { ENTRY_LIMIT, entryOf, type Ti30Entry } from "./home.ts";
import { listNumbers } from "./lists.ts";
import type { Ti30Machine } from "./machine.ts";
import { defaultSettings, evaluationRules, settingsChecks } from "./settings.ts";

/**
 * The names are paths into the text that serializeState() writes, so a field renamed there must be
 * renamed here too.
 */
export const savedForm: SavedForm = {
  version: 1,
  named: ["env.vars", "env.lists", "frm", "table"],
  unfinished: ["line"],
  chosen: ["set", "line"],
  joined: { parts: ["set"], histories: { hist: "", entries: "" } },
};

export function serializeState(machine: Ti30Machine): string {
  // Spreading false adds nothing, so without formulas the text has no frm field.
  return JSON.stringify({
    v: savedForm.version,
    env: serializeEnv(machine.env),
    set: machine.set,
    table: machine.tableFn.items(),
    ...(Object.keys(machine.frm).length > 0 && { frm: machine.frm }),
    entries: machine.entries.map(({ items, value, exact, mixed }) => ({
      items,
      value: toSavedValue(value),
      exact,
      mixed,
    })),
    hist: machine.hist,
    line: machine.ed.items(),
  });
}

/**
 * Returns a list of one entry or none, so that flatMap() drops the damaged ones.
 */
function readEntry(stored: unknown): Ti30Entry[] {
  if (!isRecord(stored)) return [];
  const value = readValue(stored.value);
  const items = readItems(stored.items);
  if (!value || items.length === 0) return [];
  return [entryOf(items, value, { exact: stored.exact === true, mixed: stored.mixed === true })];
}

/** Reads a saved text field by field. A text that isn't a saved state changes nothing; open views stay open. */
export function restoreState(machine: Ti30Machine, text: string): void {
  const stored = recordIn(text);
  if (!stored) return;
  machine.env = readEnvironment(stored.env, evaluationRules);
  // Checked setting by setting: { angle: 7, disp: "sci" } yields DEG and sci.
  machine.set = soundRecord(defaultSettings, settingsChecks, stored.set);
  // The new environment doesn't know these settings yet; without this call it could compute in
  // another angle unit than the screen names.
  machine.applySettings();
  loadLine(machine.tableFn, readItems(stored.table));
  loadLine(machine.ed, readItems(stored.line));
  const formulas = storedRecord(stored.frm);
  // Reads formulas just for list numbers that exist and leaves out empty ones, so a key in frm
  // means that the list has a formula.
  machine.frm = Object.fromEntries(
    listNumbers.map((n) => [n, readItems(formulas[n])] as const).filter(([, items]) => items.length > 0),
  );
  const entries = storedList(stored.entries).flatMap(readEntry);
  // Cut after the damaged entries are gone, so they take no place from sound ones; the newest
  // stay.
  machine.entries = entries.slice(-ENTRY_LIMIT);
  machine.hist = readHistory(stored.hist);
  machine.browse = null;
  // The new list may be shorter: with 3 entries a start at 5 becomes 3, which shows no earlier
  // entry.
  machine.shownFrom = Math.min(machine.shownFrom, machine.entries.length);
}
