import { collectAll, type LocalItems, type TextStore } from "./localItems.ts";
import type { SyncRecord } from "./mergeSync.ts";
import { forgetAgreement, isInCloud, readBases, readMeta, readPeople, unchangedWork } from "./syncRecords.ts";

export const parkedName = (uid: string, id = "") => `sync:parked:${uid}:${id}`;

/** The ids of what was put aside for a person. */
function parkedIds(store: TextStore, uid: string): string[] {
  const prefix = parkedName(uid);
  return store.names().flatMap((name) => (name.startsWith(prefix) ? [name.slice(prefix.length)] : []));
}

/** What was put aside for a person. */
export const readParked = (store: TextStore, uid: string): LocalItems =>
  Object.fromEntries(parkedIds(store, uid).map((id) => [id, store.read(parkedName(uid, id)) ?? ""]));

/**
 * Puts aside what the cloud lacks of a person's work on this device. Of the rest the text that was agreed on stays as
 * their copy.
 */
export function keepWork(store: TextStore, uid: string): void {
  for (const [id, text] of Object.entries(collectAll(store)))
    if (isInCloud(store, uid, id, text)) store.remove(parkedName(uid, id));
    else store.write(parkedName(uid, id), text);
}

/** The cloud's news has joined an item that was put aside. */
export function updateParked(store: TextStore, uid: string, { id, blob }: SyncRecord): void {
  if (store.read(parkedName(uid, id)) !== null) store.write(parkedName(uid, id), blob);
}

/** What a person has left on this device, whatever others have made of it since. */
export function leftWork(store: TextStore, uid: string): LocalItems {
  const meta = readMeta(store, uid);
  return {
    ...readBases(store, uid, Object.keys(meta)),
    ...unchangedWork(store, uid),
    ...readParked(store, uid),
  };
}

/** The person's own work is on the device again. */
export function forgetParked(store: TextStore, uid: string): void {
  for (const id of parkedIds(store, uid)) store.remove(parkedName(uid, id));
}

/** What was put aside and has reached the cloud since. The agreed text is copy enough. */
export function dropSecondCopies(store: TextStore, uid: string): void {
  for (const [id, text] of Object.entries(readBases(store, uid, parkedIds(store, uid))))
    if (store.read(parkedName(uid, id)) === text && isInCloud(store, uid, id, text))
      store.remove(parkedName(uid, id));
}

/** How much of the browser's storage the work of absent people may take up, in characters. */
const roomForAbsent = 1_000_000;
const copyOf = /^sync:(parked|base|sent|added):/;

/**
 * Leaves the calculators enough room on a device that many people use. What goes, the oldest first, is surely in the
 * cloud: without a copy here its owner starts with empty calculators when they come back on a bad line.
 */
export function makeRoom(store: TextStore, user: string): void {
  const others = readPeople(store).filter((uid) => uid !== user);
  for (const uid of others) dropSecondCopies(store, uid);
  const absent = store
    .names()
    .filter((name) => copyOf.test(name) && !name.replace(copyOf, "").startsWith(`${user}:`));
  let size = absent.reduce((sum, name) => sum + (store.read(name)?.length ?? 0), 0);
  const people = size > roomForAbsent ? others : [];
  const copies = people.flatMap((uid) => {
    const meta = readMeta(store, uid);
    return Object.entries(readBases(store, uid, Object.keys(meta)))
      .filter(([id, text]) => store.read(parkedName(uid, id)) === null && isInCloud(store, uid, id, text))
      .map(([id, text]) => ({ uid, id, size: text.length, time: meta[id]?.updatedAt ?? 0 }));
  });
  for (const copy of copies.sort((a, b) => a.time - b.time)) {
    if (size <= roomForAbsent) break;
    forgetAgreement(store, copy.uid, copy.id);
    size -= copy.size;
  }
}
