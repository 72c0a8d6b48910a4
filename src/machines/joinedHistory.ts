import { isNumber, storedList, storedRecord } from "../base/checks.ts";

type NamedEntries = ReadonlyMap<string, unknown>;

/** The entries under what tells them from others. What was calculated twice has two names. */
function byName(entries: unknown): NamedEntries {
  const named = new Map<string, unknown>();
  for (const entry of storedList(entries)) {
    const { at, input } = storedRecord(entry);
    const name = JSON.stringify(at === undefined ? entry : [at, input]);
    let copy = 1;
    while (named.has(`${name} ${copy}`)) copy++;
    named.set(`${name} ${copy}`, entry);
  }
  return named;
}

const timeOf = (entry: unknown): unknown => storedRecord(entry).at;

/** What two devices have calculated, in the order of time. What one of them has cleared stays cleared. */
export function joinHistories(newer: unknown, older: unknown, base: unknown): unknown[] {
  const [ours, theirs, before] = [byName(newer), byName(older), byName(base)];
  const joined = [
    ...[...theirs].filter(([name]) => ours.has(name) || !before.has(name)),
    ...[...ours].filter(([name]) => !theirs.has(name) && !before.has(name)),
  ].map(([, entry]) => entry);
  if (!joined.every((entry) => isNumber(timeOf(entry)))) return joined;
  return joined.sort((a, b) => Number(timeOf(a)) - Number(timeOf(b)));
}

/** Where the joined history begins on a display that shows a device's own one from `start` on. */
export function shownStart(joined: readonly unknown[], [entries, start]: readonly unknown[]): number {
  const last = [...byName(storedList(entries).slice(0, Number(start) || 0)).keys()].at(-1);
  return last === undefined ? 0 : [...byName(joined).keys()].indexOf(last) + 1;
}
