import type { Ti84Machine } from "../machine.ts";
import type { EditField } from "../screens/form.ts";
import { wizardField, wizardValue } from "../screens/formFields.ts";

/** A row that a wizard remembers; the initial text is empty when absent. */
export type WizardRow = readonly [id: string, label: string, initial?: string];

export const wizardRows = (machine: Ti84Machine, memory: string, rows: readonly WizardRow[]): EditField[] =>
  rows.map(([id, label, initial]) => wizardField(machine, memory, id, label, initial));

/** The texts of the rows; one that was cleared counts as its initial text. */
export const wizardTexts = (machine: Ti84Machine, memory: string, rows: readonly WizardRow[]): string[] =>
  rows.map(([id, , initial = ""]) => wizardValue(machine, memory, id) || initial);
