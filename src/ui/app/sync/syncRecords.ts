import {
  isNumber,
  isRecordOf,
  isText,
  recordIn,
  soundEntries,
  storedList,
  storedRecord,
} from "../../../base/checks.ts";
import type { AddedWork } from "../../../machines/joinedWork.ts";
import { ownerName } from "../../services/storage.ts";
import { collectItems, damagedText, type ItemForm, type LocalItems, type TextStore } from "./localItems.ts";
import type { LocalKnowledge, SyncMeta, SyncRecord } from "./mergeSync.ts";
import { type Agreement, isSameAgreement, type StoredItem, type SyncUser } from "./syncBackend.ts";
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

const isStoredItem = isRecordOf<StoredItem>({ blob: isText, updatedAt: isNumber });

const metaName = (uid = "") => `sync:meta:${uid}`;
const baseName = (uid: string, id: string) => `sync:base:${uid}:${id}`;

export function readMeta(store: TextStore, uid: string): SyncMeta {
  return readAgreements(store, metaName(uid));
}

/** Everybody who has synced on this device. */
export const readPeople = (store: TextStore): string[] =>
  store.names().flatMap((name) => (name.startsWith(metaName()) ? [name.slice(metaName().length)] : []));

function writeAgreement(
  store: TextStore,
  uid: string,
  { id, blob, updatedAt }: SyncRecord,
  keep: (name: string, text: string) => void,
): void {
  const meta = readMeta(store, uid);
  const agreement = { hash: syncHash(blob), updatedAt };
  if (isSameAgreement(meta[id], agreement)) return;
  if (meta[id]?.hash !== agreement.hash) keep(baseName(uid, id), blob);
  writeObject(store, metaName(uid), { ...meta, [id]: agreement });
}

/** Notes what this device and the cloud now both have. */
export function addAgreement(store: TextStore, uid: string, record: SyncRecord): void {
  // First, since they may take up the room for the text.
  for (const nameOf of [sentName, addedName]) store.remove(nameOf(uid, record.id));
  writeAgreement(store, uid, record, (name, text) => {
    try {
      store.write(name, text);
    } catch {
      // No room: an older text that both sides had is better than none.
    }
  });
}

/**
 * Notes what the cloud has, once all of it is part of the text here, which is to be sent `next`. Throws when there is no
 * room for that.
 */
export function noteNews(store: TextStore, uid: string, record: SyncRecord, next: StoredItem): void {
  if (!readSent(store, uid, record.id).some(({ blob }) => blob === next.blob))
    forgetSent(store, uid, record.id);
  writeAgreement(store, uid, record, store.write);
}

/** From now on the item is compared as on a new device. */
export function forgetAgreement(store: TextStore, uid: string, id: string): void {
  const { [id]: _, ...others } = readMeta(store, uid);
  writeObject(store, metaName(uid), others);
  for (const nameOf of [baseName, sentName, addedName]) store.remove(nameOf(uid, id));
}

const sentName = (uid: string, id: string) => `sync:sent:${uid}:${id}`;

/** The own text whose write has had no answer. An earlier version may have left several, the oldest first. */
export function readSent(store: TextStore, uid: string, id: string): readonly StoredItem[] {
  try {
    return storedList(JSON.parse(store.read(sentName(uid, id)) ?? "[]")).filter(isStoredItem);
  } catch {
    return [];
  }
}

/** Notes a text before its write, since no answer may come. */
export function noteSent(store: TextStore, uid: string, { id, blob, updatedAt }: SyncRecord): void {
  // Without room the item's changes compete by time.
  writeObject(store, sentName(uid, id), [{ blob, updatedAt }]);
}

export const forgetSent = (store: TextStore, uid: string, id: string): void =>
  store.remove(sentName(uid, id));

const addedName = (uid: string, id: string) => `sync:added:${uid}:${id}`;

/** Notes what another person had made of an item when the user added it to their own work. */
export function noteAdded(store: TextStore, uid: string, id: string, work: AddedWork): void {
  // Without room the work has no known time, so it gives way all the same.
  writeObject(store, addedName(uid, id), work);
}

function readAdded(store: TextStore, uid: string, id: string): AddedWork | undefined {
  const { theirs, own } = readObject(store, addedName(uid, id));
  return isText(theirs) ? { theirs, own: isText(own) ? own : undefined } : undefined;
}

const damagedName = (uid: string) => `sync:damaged:${uid}`;

/**
 * A calculator whose text was damaged has started afresh, which removes nothing from other devices: from then on the
 * item is compared as on a new device.
 */
export function forgetDamaged(store: TextStore, uid: string): void {
  const seen = soundEntries(readObject(store, damagedName(uid)), isText);
  const found = Object.keys(collectItems(store)).flatMap((id) => {
    const text = damagedText(store, id);
    const hash = text && syncHash(text);
    return hash && seen[id] !== hash ? [[id, hash] as const] : [];
  });
  if (found.length === 0) return;
  for (const [id] of found) forgetAgreement(store, uid, id);
  writeObject(store, damagedName(uid), { ...seen, ...Object.fromEntries(found) });
}

/** Whether the cloud surely has an own text. One whose write had no answer may have replaced it there. */
export function isInCloud(store: TextStore, uid: string, id: string, text: string): boolean {
  return readMeta(store, uid)[id]?.hash === syncHash(text) && store.read(sentName(uid, id)) === null;
}

/** The texts that were last agreed on, as far as there was room for them. */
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

/** The items that are still as they were when a person was last here. */
export function unchangedWork(store: TextStore, uid: string): LocalItems {
  const seen = readAgreements(store, changesName(uid));
  const items = Object.entries(collectItems(store));
  return Object.fromEntries(items.filter(([id, text]) => seen[id]?.hash === syncHash(text)));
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

/**
 * Contents that are new since the last look came from another device or a new version: they're no newer work. The user
 * may also take over what was made here while nobody was signed in, which is as new as it was then.
 */
export function adoptChanges(store: TextStore, uid: string, isTakenOver = (_id: string) => false): void {
  const times = readChangeTimes(store, nobody);
  updateChanges(store, uid, (earlier, id) => (isTakenOver(id) && times[id]) || (earlier?.updatedAt ?? 0));
}

/** From now on nobody is signed in. */
export function beginGuestChanges(store: TextStore, now: number): void {
  store.remove(changesName(nobody));
  noteChanges(store, nobody, now);
}

function readChangeTimes(store: TextStore, uid: string): Readonly<Record<string, number>> {
  const seen = readAgreements(store, changesName(uid));
  return Object.fromEntries(Object.entries(seen).map(([id, { updatedAt }]) => [id, updatedAt]));
}

function present<Value>(
  ids: readonly string[],
  read: (id: string) => Value | null | undefined,
): Readonly<Record<string, Value>> {
  return Object.fromEntries(
    ids.flatMap((id) => {
      const value = read(id);
      return value === null || value === undefined ? [] : [[id, value] as const];
    }),
  );
}

/** All that this device knows beyond the items themselves, for `mergeSync`. */
export function readKnowledge(
  store: TextStore,
  uid: string,
  local: LocalItems,
  itemForms: Readonly<Record<string, ItemForm>>,
): LocalKnowledge {
  const ids = Object.keys(local);
  const seen = readAgreements(store, changesName(uid));
  const forms = Object.entries(itemForms);
  return {
    // A change that nobody has looked at yet was made just now.
    changedAt: present(ids, (id) =>
      seen[id]?.hash === syncHash(local[id] ?? "") ? seen[id].updatedAt : Date.now(),
    ),
    bases: present(Object.keys(itemForms), (id) => {
      const text = store.read(baseName(uid, id));
      return text && recordIn(text) && text;
    }),
    forms: Object.fromEntries(forms.map(([id, { form }]) => [id, form])),
    fresh: Object.fromEntries(forms.map(([id, { fresh }]) => [id, fresh])),
    sent: Object.fromEntries(ids.map((id) => [id, readSent(store, uid, id)])),
    added: present(ids, (id) => readAdded(store, uid, id)),
  };
}

/** The account of work that belongs to nobody who has one, as far as this device can tell. */
export const nobody = "";

const enabledName = "sync:enabled";

/** Whether somebody is signed in on this device, or was until the cloud service forgot them. */
export const isEnabled = (store: TextStore): boolean => store.read(enabledName) === "1";
export const enable = (store: TextStore): void => store.write(enabledName, "1");
export const disable = (store: TextStore): void => store.remove(enabledName);

/** The account that was signed in here last; null when there has been none yet. */
export function readOwner(store: TextStore): SyncUser | null {
  const { uid, name } = readObject(store, ownerName);
  return isText(uid) ? { uid, name: isText(name) ? name : null } : null;
}

/**
 * Tells all tabs that the device changes hands, so that they forget what only they know of the last person. For that the
 * text is another one each time. Whoever is the first to sign in goes on with all that is here.
 */
export function storeOwner(store: TextStore, { uid, name }: SyncUser): void {
  const since = readOwner(store) ? Date.now() : undefined;
  store.write(ownerName, JSON.stringify({ uid, name, since }));
}
