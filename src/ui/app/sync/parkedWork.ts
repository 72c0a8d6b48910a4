import { joinSaved } from "../../../machines/joinedWork.ts";
import { conditionOf, mergeSaved } from "../../../machines/savedWork.ts";
import {
  clearItems,
  collectItems,
  collectSound,
  collectWaiting,
  type ItemForm,
  isWaiting,
  storeItem,
  type TextStore,
} from "./localItems.ts";
import { forgetAgreement, noteAdded } from "./syncRecords.ts";

const parkedName = (uid: string, id = "") => `sync:parked:${uid}:${id}`;

/** Keeps a copy of a person's work for the day when they sign in here again. Fails, and takes no room, when there is none. */
export function keepWork(store: TextStore, uid: string): void {
  const kept: string[] = [];
  try {
    for (const [id, text] of Object.entries({ ...collectItems(store), ...collectWaiting(store) })) {
      const name = parkedName(uid, id);
      if (store.read(name) === null) kept.push(name);
      store.write(name, text);
    }
  } catch (error) {
    for (const name of kept) store.remove(name);
    throw error;
  }
}

/** Puts a person's work aside until they sign in here again. Fails, and clears nothing, when there is no room. */
export function parkWork(store: TextStore, uid: string): void {
  keepWork(store, uid);
  clearItems(store);
}

/** The ids of what was put aside for a person. */
export function parkedIds(store: TextStore, uid: string): string[] {
  const prefix = parkedName(uid);
  return store.names().flatMap((name) => (name.startsWith(prefix) ? [name.slice(prefix.length)] : []));
}

/** Brings back an item that was put aside. One that can't join what is here now goes on waiting. */
export function unpark(store: TextStore, uid: string, id: string, { form }: ItemForm): void {
  const name = parkedName(uid, id);
  const parked = store.read(name);
  if (parked === null) return;
  if (isWaiting(id)) {
    if (store.read(id) !== null) return;
    store.write(id, parked);
  } else {
    const present = collectSound(store)[id];
    if (present !== undefined && [parked, present].some((text) => conditionOf(form, text) !== "readable"))
      return;
    storeItem(
      store,
      id,
      present === undefined ? parked : mergeSaved(form, { newer: present, older: parked }),
    );
  }
  store.remove(name);
}

/** Makes an item that another person has left here the user's, in whose work it only fills gaps. */
export function addWork(store: TextStore, uid: string, id: string, { form, fresh }: ItemForm): void {
  const present = collectSound(store)[id];
  if (present === undefined || conditionOf(form, present) !== "readable") return;
  const parked = store.read(parkedName(uid, id));
  if (parked === null) forgetAgreement(store, uid, id);
  else {
    if (conditionOf(form, parked) !== "readable") return;
    const sides = { own: present, theirs: parked, isOwnNewer: false, base: fresh };
    storeItem(store, id, joinSaved(form, { ...sides, added: { theirs: present } }));
    store.remove(parkedName(uid, id));
  }
  noteAdded(store, uid, id, { theirs: present, own: parked ?? undefined });
}
