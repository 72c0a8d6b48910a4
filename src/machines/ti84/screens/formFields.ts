/*
 * Makes the edit and choice rows that a form shows, each a set of closures over the machine, so
 * every read sees its present state. Number rows turn a value into tokens for display and evaluate
 * the typed tokens before storing. Wizard rows keep their text in `wizMem` under a wizard's key
 * and a row's id, choices as the index in digits. Making a wizard row already writes its default
 * there.
 */
import { typableExponent } from "../../displayedNumber.ts";
import { entryText } from "../entryText.ts";
import type { Ti84Machine } from "../machine.ts";
import { editableNumber } from "../numberText.ts";
import { tokenizeEntry } from "../tokens.ts";
import type { ChoiceField, EditField } from "./form.ts";

/** A number of the machine's settings; an emptied entry leaves it as it was. */
export const numberField = (
  machine: Ti84Machine,
  label: string,
  get: () => number,
  set: (value: number) => void,
): EditField => ({
  k: "edit",
  label,
  get: () => tokenizeEntry(typableExponent(machine.num(get()))),
  getWhole: () => tokenizeEntry(editableNumber(get())),
  set: (tokens) => {
    // Evaluation comes first, so an entry that throws never reaches `set` and the old value stays.
    if (tokens.length > 0) set(machine.evalNum(tokens));
  },
});

export const choiceField = (
  label: string,
  opts: readonly string[],
  get: () => number,
  set: (index: number) => void,
  sep?: string,
): ChoiceField => ({ k: "choice", label, opts, get, set, ...(sep === undefined ? {} : { sep }) });

/** The remembered text of a wizard's row; empty when the row was never shown. */
export const wizardValue = (machine: Ti84Machine, memKey: string, id: string): string =>
  machine.wizMem[memKey]?.[id] ?? "";

function remember(machine: Ti84Machine, memKey: string, id: string, text: string): void {
  // Both levels are copied, which keeps the wizard's other rows and the other wizards; a key not
  // yet present spreads as nothing.
  machine.wizMem = { ...machine.wizMem, [memKey]: { ...machine.wizMem[memKey], [id]: text } };
}

function rememberDefault(machine: Ti84Machine, memKey: string, id: string, text: string): void {
  // Only a missing text gets the default: a row the user emptied holds "" and stays empty when the
  // wizard is made again.
  if (machine.wizMem[memKey]?.[id] === undefined) remember(machine, memKey, id, text);
}

/** An edit row that a wizard finds again as it was left. */
export function wizardField(
  machine: Ti84Machine,
  memKey: string,
  id: string,
  label: string,
  defaultText = "",
): EditField {
  rememberDefault(machine, memKey, id, defaultText);
  return {
    k: "edit",
    id,
    label,
    get: () => tokenizeEntry(wizardValue(machine, memKey, id)),
    set: (tokens) => remember(machine, memKey, id, entryText(tokens)),
  };
}

export function wizardChoice(
  machine: Ti84Machine,
  memKey: string,
  id: string,
  label: string,
  opts: readonly string[],
  defaultIndex = 0,
): ChoiceField {
  rememberDefault(machine, memKey, id, String(defaultIndex));
  return {
    k: "choice",
    id,
    label,
    opts,
    get: () => {
      const index = Number(wizardValue(machine, memKey, id));
      // The remembered index may not fit the present options: with three of them "2" gives 2,
      // while "3" or "x" gives 0.
      return Number.isInteger(index) && index >= 0 && index < opts.length ? index : 0;
    },
    set: (index) => remember(machine, memKey, id, String(index)),
  };
}
