import { isRecord, storedList } from "../base/checks.ts";
import type { SavedForm } from "./contract.ts";
import { fieldAt, isSame, mergeSaved } from "./savedWork.ts";

/** Every line changes the last answer, and graphs, tables and solvers the numbers in their own letters. */
const isChanging = (name: string, value: unknown): boolean =>
  name === "ans" || (/^[xytrθ]$/i.test(name) && isRecord(value) && value.k === "r");

/** What the person has made of it is something else afterwards, or gone. What has only been added loses nothing. */
function isLost(before: unknown, after: unknown, onNew: unknown): boolean {
  if (!isRecord(before) && !Array.isArray(before)) return before !== onNew && before !== after;
  // Data and typed lines with more behind them are other ones.
  if (Array.isArray(before) && Object(after).length !== before.length) return !isSame(before, onNew);
  const [fields, left, fresh] = [before, after, onNew].map((value) => Object(value)) as Record<
    string,
    unknown
  >[];
  return Object.keys(fields!).some(
    (name) => !isChanging(name, fields![name]) && isLost(fields![name], left![name], fresh![name]),
  );
}

export interface SavedMoments {
  readonly before: string;
  readonly after: string;
  /** The text of a new machine: what is the same there isn't the person's. */
  readonly onNew: string;
}

/** Whether something has taken away what the person had filled in or chosen. All texts have to be readable. */
export function losesWork(
  { named, chosen = [], growing = [] }: SavedForm,
  { before, after, onNew }: SavedMoments,
): boolean {
  const saved = [before, after, onNew].map((text) => JSON.parse(text) as unknown);
  return [...named, ...chosen].some((name) => {
    const [own, left, fresh] = saved.map((text) => fieldAt(text, name.split(".")));
    const kept = growing.includes(name) ? storedList(left).slice(0, storedList(own).length) : left;
    return isLost(own, kept, fresh);
  });
}

export interface LentCalculator {
  readonly now: string;
  /** Its text at an earlier moment. */
  readonly since: string;
  readonly onNew: string;
}

/** A saved text with the work that has been named on a lent calculator, where it has none of that name. */
export function withWorkOf(form: SavedForm, own: string, { now, since, onNew }: LentCalculator): string {
  // Merged into a new machine's text, only what has come since then is left.
  const named = mergeSaved(form, { newer: onNew, older: now, base: since });
  return mergeSaved(form, { newer: own, older: named });
}
