import type { SavedForm } from "../../../machines/contract.ts";
import { joinSaved } from "../../../machines/joinedWork.ts";
import { losesWork } from "../../../machines/losesWork.ts";
import { conditionOf, fieldAt, keepUnfinished, withField } from "../../../machines/savedWork.ts";
import {
  bringItem,
  clearItem,
  collectAll,
  collectItems,
  collectSound,
  type ItemForm,
  type LocalItems,
  settingsId,
  storeItem,
  type TextStore,
} from "./localItems.ts";
import {
  dropSecondCopies,
  forgetParked,
  keepWork,
  leftWork,
  makeRoom,
  parkedName,
  readParked,
} from "./parkedWork.ts";
import type { SyncUser } from "./syncBackend.ts";
import {
  addAgreement,
  adoptChanges,
  forgetAgreement,
  nobody,
  noteAdded,
  readBases,
  readMeta,
  storeOwner,
} from "./syncRecords.ts";

export type ItemForms = Readonly<Record<string, ItemForm>>;

/** Somebody signs in on a device where somebody, often the same person, was signed in before. */
export interface Arrival {
  readonly user: SyncUser;
  readonly owner: SyncUser;
  /** The owner has signed out, so what has been made since may be somebody else's. */
  readonly hasLeft: boolean;
  /** As `hasReplaced` says. */
  readonly isReplaced: boolean;
  /** The work on the device is wanted in the user's account. */
  readonly isAdded: boolean;
  /** How to merge the items that differ from what was left here, or that are added. */
  readonly forms: ItemForms;
}

/**
 * On one device people work one after the other. So unlike those of two devices, registers of two tasks don't get mixed
 * there: each counts for itself.
 */
function formInTurn({ joined: { parts = [], groups = [], ...joined } = {}, ...form }: SavedForm): SavedForm {
  const registers = groups.flat().filter((name) => form.chosen?.includes(name));
  return { ...form, joined: { ...joined, parts: [...parts, ...registers] } };
}

/** The text with the registers of another one. They have no gaps to fill, since a zero may be a value. */
const withRegistersOf = ({ joined }: SavedForm, text: string, other: string): string =>
  (joined?.groups ?? [])
    .flat()
    .map((name) => name.split("."))
    .reduce((saved, path) => withField(saved, path, fieldAt(other, path)) as string, text);

const areReadable = ({ form }: ItemForm, ...texts: readonly string[]): boolean =>
  texts.every((text) => conditionOf(form, text) === "readable");

/** Says that work which somebody didn't want in their account is back on the device. */
const othersName = "sync:others";

/**
 * Whether something else stands where the owner had filled in or chosen something before they signed out. What is only
 * missing comes back without a question, and nobody misses a half-typed line.
 */
export function hasReplaced(store: TextStore, owner: string, forms: ItemForms): boolean {
  // Work that was refused once joins nobody's account without a question.
  if (store.read(othersName) !== null) return Object.keys(forms).length > 0;
  const present = collectSound(store);
  const left = leftWork(store, owner);
  return Object.entries(forms).some(([id, item]) => {
    const [own, before] = [present[id], left[id]];
    if (own === undefined || before === undefined || !areReadable(item, own, before)) return false;
    const { form, fresh } = item;
    const after = joinSaved(formInTurn(form), { own, theirs: before, isOwnNewer: true, base: fresh });
    return losesWork(form, { before, after: keepUnfinished(form, after, before), onNew: fresh });
  });
}

/**
 * The items for which `forms` are needed: the calculators that aren't as the owner has left them, or everything that is
 * added.
 */
export function changedIds(store: TextStore, owner: string, isAdded: boolean): string[] {
  const left = leftWork(store, owner);
  const present = Object.entries(collectSound(store));
  return present.flatMap(([id, text]) => (isAdded || (id !== settingsId && text !== left[id]) ? [id] : []));
}

interface Joining {
  /** The user has also been the last one here. */
  readonly isReturn: boolean;
  /** Whether the work on the device counts as newer than what the user has left there. */
  readonly isNewer: boolean;
  /** What of an item only fills gaps, given its text and the one that the user has left. */
  readonly fillsGaps: (id: string, text: string, before?: string) => string | undefined;
}

/** Joins the work on the device with what the user has left there. */
function joinLeft(store: TextStore, user: string, forms: ItemForms, joining: Joining): void {
  const { isReturn, isNewer, fillsGaps } = joining;
  const present = collectSound(store);
  const left = leftWork(store, user);
  const unsent = readParked(store, user);
  for (const [id, item] of Object.entries(forms)) {
    const [own, before] = [present[id], left[id]];
    if (own === undefined || own === before) continue;
    if (!areReadable(item, own, before ?? own)) {
      if (!isReturn && before !== undefined) bringItem(store, id, before);
      continue;
    }
    const theirs = fillsGaps(id, own, before);
    if (before === undefined) forgetAgreement(store, user, id);
    else {
      const sides = { own, theirs: before, isOwnNewer: isNewer, base: item.fresh };
      const added = theirs === undefined ? undefined : { theirs };
      storeItem(store, id, joinSaved(formInTurn(item.form), { ...sides, added }));
    }
    if (theirs !== undefined) noteAdded(store, user, id, { theirs, own: before });
  }
  for (const [id, text] of Object.entries(left))
    if (present[id] === undefined && store.read(id) === null) bringItem(store, id, text);
  // One time has to do for an item: what the cloud lacks of it mustn't look newer than it is.
  adoptChanges(store, user, (id) => isNewer || (isReturn && !(id in unsent)));
}

interface Rebasing {
  readonly text: string;
  /** What it was made from. */
  readonly base: string | undefined;
  /** What has become of that. */
  readonly present: string | undefined;
}

/** Only what was changed in the text, on top of what is there now. */
function rebased(item: ItemForm | undefined, { text, base, present }: Rebasing): string {
  if (!item || base === undefined) return text;
  const theirs = present || item.fresh;
  if (!areReadable(item, text, base, theirs)) return text;
  return joinSaved(formInTurn(item.form), { own: text, theirs, isOwnNewer: true, base });
}

/** What waits for nobody, made from what the owner had left here then. */
const readOthers = (store: TextStore) => {
  const parked = readParked(store, nobody);
  return { parked, bases: readBases(store, nobody, Object.keys(parked)) };
};

/** Puts aside what others have made here since the owner signed out. */
function keepForNobody(store: TextStore, left: LocalItems, forms: ItemForms): void {
  const { parked, bases } = readOthers(store);
  for (const [id, text] of Object.entries(collectAll(store))) {
    const base = left[id];
    if (text === base) continue;
    const earlier = parked[id] && rebased(forms[id], { text: parked[id], base: bases[id], present: base });
    store.write(
      parkedName(nobody, id),
      earlier ? rebased(forms[id], { text, base, present: earlier }) : text,
    );
    forgetAgreement(store, nobody, id);
    if (base !== undefined) addAgreement(store, nobody, { id, blob: base, updatedAt: 0 });
  }
}

/** The items for which `leaveWork` needs forms. */
export const othersIds = (store: TextStore): string[] => Object.keys(readParked(store, nobody));

/** Ends a person's time on this device. Work that wasn't wanted in their account is back on it. */
export function leaveWork(store: TextStore, owner: SyncUser, forms: ItemForms): void {
  dropSecondCopies(store, owner.uid);
  const { parked, bases } = readOthers(store);
  const others = Object.entries(parked);
  if (others.length === 0) return;
  storeOwner(store, owner);
  store.write(othersName, "1");
  forgetParked(store, nobody);
  const present = collectSound(store);
  for (const [id, text] of others) {
    forgetAgreement(store, nobody, id);
    clearItem(store, id);
    bringItem(store, id, rebased(forms[id], { text, base: bases[id], present: present[id] }));
  }
}

/** Guests choose a language and colours for themselves, not for the owner's other devices. */
function bringSettings(store: TextStore, { [settingsId]: own }: LocalItems): void {
  if (own === collectItems(store)[settingsId]) return;
  clearItem(store, settingsId);
  if (own !== undefined) bringItem(store, settingsId, own);
}

/** Puts the user's own work in the place of what is on the device. */
function bringWork(store: TextStore, user: string): void {
  const left = leftWork(store, user);
  for (const id of Object.keys(collectAll(store))) clearItem(store, id);
  for (const [id, text] of Object.entries(left)) bringItem(store, id, text);
}

/**
 * Makes the work on the device the user's, or puts it aside and brings theirs back. Also the person who was here last may
 * have had guests meanwhile.
 */
export function takeWork(store: TextStore, arrival: Arrival): void {
  const { user, owner, hasLeft, isReplaced, isAdded, forms } = arrival;
  storeOwner(store, user);
  const left = leftWork(store, owner.uid);
  if (hasLeft) bringSettings(store, left);
  if (hasLeft && !isReplaced)
    joinLeft(store, owner.uid, forms, {
      isReturn: true,
      isNewer: false,
      fillsGaps: (id, text, before = "{}") => forms[id] && withRegistersOf(forms[id].form, text, before),
    });

  const isReturn = user.uid === owner.uid;
  if (!isReplaced && !isReturn) keepWork(store, owner.uid);
  if (isReplaced && !isAdded) keepForNobody(store, left, forms);
  makeRoom(store, user.uid);
  if (isAdded) {
    // Whatever the last owner had made only fills gaps in another person's work.
    const fillsGaps = (id: string, text: string) => (isReplaced ? left[id] : text);
    joinLeft(store, user.uid, forms, {
      isReturn,
      isNewer: isReplaced,
      fillsGaps: isReturn ? () => undefined : fillsGaps,
    });
  } else if (!isReturn || isReplaced) bringWork(store, user.uid);
  forgetParked(store, user.uid);
  store.remove(othersName);
  const present = collectItems(store);
  // An agreement without its text would make an empty calculator look like the person's newest work.
  for (const id of Object.keys(readMeta(store, user.uid)))
    if (!(id in present)) forgetAgreement(store, user.uid, id);
}
