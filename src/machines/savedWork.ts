import { isRecord, recordIn, storedRecord } from "../base/checks.ts";
import type { SavedForm } from "./contract.ts";

type Fields = Readonly<Record<string, unknown>>;

/** The record, also one that is written as a JSON text inside a saved text. */
function fieldsOf(value: unknown): Fields {
  return (typeof value === "string" ? recordIn(value) : storedRecord(value)) ?? {};
}

export const fieldAt = (saved: unknown, path: readonly string[]): unknown =>
  path.reduce((value, name) => fieldsOf(value)[name], saved);

/** The saved value with another field in one place, everything on the way in the form that it had. */
export function withField(saved: unknown, [name, ...rest]: readonly string[], field: unknown): unknown {
  if (name === undefined) return field;
  const fields = fieldsOf(saved);
  const changed = { ...fields, [name]: withField(fields[name], rest, field) };
  return typeof saved === "string" ? JSON.stringify(changed) : changed;
}

export const isSame = (a: unknown, b: unknown): boolean => a === b || JSON.stringify(a) === JSON.stringify(b);

export const isEmpty = (work: unknown): boolean =>
  work === undefined || work === null || work === "" || (Array.isArray(work) && work.length === 0);

/** One piece of work from two sides; `base` is undefined when both have made it since they last agreed. */
function mergePiece(newer: unknown, older: unknown, base: unknown): unknown {
  if (isSame(newer, base)) return older;
  // What one side removed, or never had, doesn't take the other side's work away.
  return isEmpty(newer) && !isSame(older, base) ? older : newer;
}

function mergeField(newer: unknown, older: unknown, base: unknown): unknown {
  if (!isRecord(newer ?? {}) || !isRecord(older ?? {})) return mergePiece(newer, older, base);
  const [ours, theirs, before] = [newer, older, base].map(fieldsOf) as [Fields, Fields, Fields];
  const names = new Set([...Object.keys(ours), ...Object.keys(theirs)]);
  const merged = [...names].map((name) => [name, mergePiece(ours[name], theirs[name], before[name])]);
  return Object.fromEntries(merged.filter(([, piece]) => piece !== undefined));
}

function savedVersion(text: string): number | null {
  const saved = recordIn(text);
  return saved ? Number(saved.v ?? 0) : null;
}

/** Whether this version of the application can read a saved text, or else why not. */
export function conditionOf(
  { version }: Pick<SavedForm, "version">,
  text: string,
): "readable" | "newer" | "damaged" {
  const saved = savedVersion(text);
  if (saved === null || Number.isNaN(saved)) return "damaged";
  return saved > version ? "newer" : "readable";
}

export interface SavedSides {
  readonly newer: string;
  readonly older: string;
  /** What both sides last agreed on; without it the named work of both stays. */
  readonly base?: string | null;
}

/**
 * One saved text from two that were changed apart. Named work is merged by name, and the newer side wins the same
 * name; everything else comes whole from the newer side. All texts have to be readable.
 */
export function mergeSaved(form: SavedForm, { newer, older, base }: SavedSides): string {
  // A side of another version has lost what it couldn't read of the base, and hasn't removed it.
  const common =
    base && savedVersion(base) === savedVersion(older) && savedVersion(base) === savedVersion(newer);
  const [ours, theirs, before] = [newer, older, common ? base : "{}"].map(
    (text) => JSON.parse(text) as unknown,
  );
  let merged = ours;
  for (const path of form.named.map((name) => name.split("."))) {
    const [field, other, was] = [ours, theirs, before].map((saved) => fieldAt(saved, path));
    const both = mergeField(field, other, was);
    if (!isSame(both ?? {}, field ?? {})) merged = withField(merged, path, both);
  }
  return merged === ours ? newer : JSON.stringify(merged);
}

/** The saved text with what is being typed in another one. */
export function keepUnfinished({ unfinished }: SavedForm, text: string, own: string): string {
  const typing: unknown = JSON.parse(own);
  const merged = unfinished
    .map((name) => name.split("."))
    .reduce((saved, path) => withField(saved, path, fieldAt(typing, path)), JSON.parse(text) as unknown);
  return JSON.stringify(merged);
}
