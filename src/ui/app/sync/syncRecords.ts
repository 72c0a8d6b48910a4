import { isText, soundEntries, storedRecord } from "../../../base/checks.ts";
import type { SavedForm } from "../../../machines/contract.ts";
import { conditionOf, mergeSaved } from "../../../machines/savedWork.ts";
import { clearItems, collectItems, type LocalItems, storeItem, type TextStore } from "./localItems.ts";
import type { Agreement, SyncMeta } from "./mergeSync.ts";
import type { SyncUser } from "./syncBackend.ts";
import { syncHash } from "./syncHash.ts";

function readObject(store: TextStore, name: string): Readonly<Record<string, unknown>> {
  try {
    const value: unknown = JSON.parse(store.read(name) ?? "{}");
    return storedRecord(value);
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

const readAgreements = (store: TextStore, name: string): Record<string, Agreement> =>
  soundEntries(readObject(store, name), isAgreement);

const metaName = (uid: string) => `sync:meta:${uid}`;
const baseName = (uid: string, id: string) => `sync:base:${uid}:${id}`;

export function readMeta(store: TextStore, uid: string): SyncMeta {
  return readAgreements(store, metaName(uid));
}

/** Notes what this device and the cloud now both have. */
export function addAgreement(
  store: TextStore,
  uid: string,
  { id, blob, updatedAt }: { readonly id: string; readonly blob: string; readonly updatedAt: number },
): void {
  const meta = readMeta(store, uid);
  const hash = syncHash(blob);
  if (meta[id]?.hash === hash && meta[id].updatedAt === updatedAt) return;
  try {
    if (meta[id]?.hash !== hash) store.write(baseName(uid, id), blob);
  } catch {
    // No room: without the text the named work of both sides stays.
    store.remove(baseName(uid, id));
  }
  writeObject(store, metaName(uid), { ...meta, [id]: { hash, updatedAt } });
}

/** The texts that were last agreed on. One that doesn't belong to its agreement is no help. */
export function readBases(store: TextStore, uid: string, ids: readonly string[]): LocalItems {
  const meta = readMeta(store, uid);
  const texts = ids.map((id) => [id, store.read(baseName(uid, id))] as const);
  return Object.fromEntries(
    texts.filter(
      (entry): entry is [string, string] => entry[1] !== null && syncHash(entry[1]) === meta[entry[0]]?.hash,
    ),
  );
}

const changesName = (uid: string) => `sync:changes:${uid}`;

/**
 * The change record says since when each item has had its present content. Without it a change that waited on a
 * device, because the network was down or the page was killed, would look newer than work done elsewhere since.
 */
function updateChanges(
  store: TextStore,
  uid: string,
  timeOf: (earlier: Agreement | undefined, id: string, hash: string) => number,
): void {
  const seen = readAgreements(store, changesName(uid));
  let isChanged = false;
  for (const [id, blob] of Object.entries(collectItems(store))) {
    const hash = syncHash(blob);
    const earlier = seen[id];
    if (earlier?.hash === hash) continue;
    seen[id] = { hash, updatedAt: timeOf(earlier, id, hash) };
    isChanged = true;
  }
  if (isChanged) writeObject(store, changesName(uid), seen);
}

/** Starts the record for a user who has none on this device. */
export function beginChanges(store: TextStore, uid: string, now: number): void {
  if (store.read(changesName(uid)) !== null) return;
  const meta = readMeta(store, uid);
  updateChanges(store, uid, (_, id, hash) => (meta[id] && meta[id].hash !== hash ? now : 0));
}

/** Contents that are new since the last look were made by a person just now. */
export function noteChanges(store: TextStore, uid: string, now: number): void {
  updateChanges(store, uid, () => now);
}

/** Contents that are new since the last look came from another device or a new version: they're no newer work. */
export function adoptChanges(store: TextStore, uid: string): void {
  updateChanges(store, uid, (earlier) => earlier?.updatedAt ?? 0);
}

export function readChangeTimes(store: TextStore, uid: string): Readonly<Record<string, number>> {
  const seen = readAgreements(store, changesName(uid));
  return Object.fromEntries(Object.entries(seen).map(([id, { updatedAt }]) => [id, updatedAt]));
}

const ownerName = "sync:owner";

/** The account that the work on this device belongs to; null when nobody has signed in here yet. */
export function readOwner(store: TextStore): SyncUser | null {
  const { uid, name } = readObject(store, ownerName);
  return isText(uid) ? { uid, name: isText(name) ? name : null } : null;
}

export function storeOwner(store: TextStore, { uid, name }: SyncUser): void {
  store.write(ownerName, JSON.stringify({ uid, name }));
}

const parkedName = (uid: string, id = "") => `sync:parked:${uid}:${id}`;

/** Puts a person's work aside until they sign in here again. Fails, and clears nothing, when there is no room. */
export function parkWork(store: TextStore, uid: string): void {
  for (const [id, blob] of Object.entries(collectItems(store))) store.write(parkedName(uid, id), blob);
  clearItems(store);
}

/** The ids of what was put aside for a person. */
export function parkedIds(store: TextStore, uid: string): string[] {
  const prefix = parkedName(uid);
  return store.names().flatMap((name) => (name.startsWith(prefix) ? [name.slice(prefix.length)] : []));
}

/** Brings back an item that was put aside. One that can't join what is here now goes on waiting. */
export function unpark(store: TextStore, uid: string, id: string, form: SavedForm): void {
  const parked = store.read(parkedName(uid, id));
  const present = collectItems(store)[id];
  if (parked === null) return;
  if (present !== undefined && [parked, present].some((text) => conditionOf(form, text) !== "readable"))
    return;
  storeItem(store, id, present === undefined ? parked : mergeSaved(form, { newer: present, older: parked }));
  store.remove(parkedName(uid, id));
}
