import { isRecord } from "../../../base/checks.ts";
import { collectItems, type TextStore } from "./localItems.ts";
import type { Agreement, SyncMeta } from "./mergeSync.ts";
import { syncHash } from "./syncHash.ts";

function readObject(store: TextStore, name: string): Readonly<Record<string, unknown>> {
  try {
    const value: unknown = JSON.parse(store.read(name) ?? "{}");
    return isRecord(value) ? value : {};
  } catch {
    return {};
  }
}

function writeObject(store: TextStore, name: string, value: object): void {
  try {
    store.write(name, JSON.stringify(value));
  } catch {
    // Without the record the next run compares the contents again.
  }
}

function isAgreement(value: unknown): value is Agreement {
  const { hash, updatedAt } = (value ?? {}) as Partial<Agreement>;
  return typeof hash === "string" && Number.isFinite(updatedAt);
}

function readAgreements(value: unknown): Record<string, Agreement> {
  return Object.fromEntries(
    Object.entries(value ?? {}).filter((entry): entry is [string, Agreement] => isAgreement(entry[1])),
  );
}

export function readMeta(store: TextStore, uid: string): SyncMeta {
  return readAgreements(readObject(store, `sync:meta:${uid}`));
}

export function addToMeta(store: TextStore, uid: string, added: SyncMeta): void {
  writeObject(store, `sync:meta:${uid}`, { ...readMeta(store, uid), ...added });
}

const changesName = "sync:changes";

/**
 * The change record says since when each item has had its present content. Without it a change that waited on a
 * device, because the network was down or the page was killed, would look newer than work done elsewhere since.
 */
function updateChanges(store: TextStore, timeOf: (earlier: Agreement | undefined) => number): void {
  const { uid, items } = readObject(store, changesName);
  if (typeof uid !== "string") return;
  const seen = readAgreements(items);
  let isChanged = false;
  for (const [id, blob] of Object.entries(collectItems(store))) {
    const hash = syncHash(blob);
    const earlier = seen[id];
    if (earlier?.hash === hash) continue;
    seen[id] = { hash, updatedAt: timeOf(earlier) };
    isChanged = true;
  }
  if (isChanged) writeObject(store, changesName, { uid, items: seen });
}

/** Starts the record for a user who has none on this device. */
export function beginChanges(store: TextStore, uid: string, now: number): void {
  if (readObject(store, changesName).uid === uid) return;
  const meta = readMeta(store, uid);
  const items = Object.entries(collectItems(store)).map(([id, blob]) => {
    const hash = syncHash(blob);
    const isChangedSince = meta[id] && meta[id].hash !== hash;
    return [id, { hash, updatedAt: isChangedSince ? now : 0 }];
  });
  writeObject(store, changesName, { uid, items: Object.fromEntries(items) });
}

/** Contents that are new since the last look were made by a person just now. */
export function noteChanges(store: TextStore, now: number): void {
  updateChanges(store, () => now);
}

/** Contents that are new since the last look came from another device or a new version: they're no newer work. */
export function adoptChanges(store: TextStore): void {
  updateChanges(store, (earlier) => earlier?.updatedAt ?? 0);
}

export function endChanges(store: TextStore): void {
  store.remove(changesName);
}

export function readChangeTimes(store: TextStore): Readonly<Record<string, number>> {
  const seen = readAgreements(readObject(store, changesName).items);
  return Object.fromEntries(Object.entries(seen).map(([id, { updatedAt }]) => [id, updatedAt]));
}
