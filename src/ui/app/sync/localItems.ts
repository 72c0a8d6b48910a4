import type { SavedForm } from "../../../machines/contract.ts";
import { conditionOf } from "../../../machines/savedWork.ts";
import { stateKey } from "../../../packs/registry.ts";
import { asideName } from "../host/storedState.ts";

/** The application's stored texts by name, without a prefix. Any of these can throw. */
export interface TextStore {
  names(): readonly string[];
  read(name: string): string | null;
  write(name: string, text: string): void;
  remove(name: string): void;
}

/** The synced items of this device by id. */
export type LocalItems = Readonly<Record<string, string>>;

const statePrefix = stateKey("");
const modelPrefix = "model:";
export const settingsId = "settings";
const stateName = (id: string): string => statePrefix + id.slice(modelPrefix.length);
const settingNames = ["skin", "appearance", "prefs", "familyModel", "lang", "model"] as const;

/** Of two devices' settings the newer of each stays. */
const settingsForm: SavedForm = { version: 1, named: settingNames, unfinished: [] };

/** What has to be known of a model to merge its texts. */
export interface ItemForm {
  readonly form: SavedForm;
  /** The text of a new calculator. */
  readonly fresh: string;
}

/** How to merge an item; `loadForm` knows the models. */
export async function loadItemForm(
  id: string,
  loadForm: (modelId: string) => Promise<ItemForm>,
): Promise<ItemForm> {
  return id.startsWith(modelPrefix)
    ? loadForm(id.slice(modelPrefix.length))
    : { form: settingsForm, fresh: "{}" };
}

/** Every calculator's state and, as one item, the settings that follow a person to other devices. */
export function collectItems(store: TextStore): LocalItems {
  try {
    const items: Record<string, string> = {};
    for (const name of store.names()) {
      const state = name.startsWith(statePrefix) && store.read(name);
      if (state) items[modelPrefix + name.slice(statePrefix.length)] = state;
    }
    const settings = settingNames.flatMap((name) => {
      const text = store.read(name);
      return text === null ? [] : [[name, text]];
    });
    if (settings.length > 0) items[settingsId] = JSON.stringify(Object.fromEntries(settings));
    return items;
  } catch {
    return {};
  }
}

/** Stores an item from elsewhere; false when there was nothing in it to store. */
export function storeItem(store: TextStore, id: string, blob: string): boolean {
  if (id === settingsId) return storeSettings(store, blob);
  if (!id.startsWith(modelPrefix)) return false;
  const name = stateName(id);
  const present = store.read(name);
  if (present && isDamaged(store, id, present)) store.write(asideName("damaged", name), present);
  store.write(name, blob);
  return true;
}

const anyVersion = { version: Number.POSITIVE_INFINITY };

/** Whether no calculator can read an item's text, as far as this device knows. */
export function isDamaged(store: TextStore, id: string, text: string): boolean {
  return conditionOf(anyVersion, text) === "damaged" || text === damagedText(store, id);
}

/** The items without those that were damaged here. A sound copy from elsewhere may take their place. */
export function collectSound(store: TextStore): LocalItems {
  const items = Object.entries(collectItems(store));
  return Object.fromEntries(items.filter(([id, text]) => !isDamaged(store, id, text)));
}

/** One of them. */
export function soundText(store: TextStore, id: string): string | null {
  const text = collectItems(store)[id];
  return text === undefined || isDamaged(store, id, text) ? null : text;
}

/** The last text of an item with which its calculator couldn't start. */
export const damagedText = (store: TextStore, id: string): string | null =>
  id.startsWith(modelPrefix) ? store.read(asideName("damaged", stateName(id))) : null;

function storeSettings(store: TextStore, blob: string): boolean {
  try {
    const settings: unknown = JSON.parse(blob);
    const texts = new Map(Object.entries(settings ?? {}));
    const known = settingNames.filter((name) => typeof texts.get(name) === "string");
    for (const name of known) store.write(name, texts.get(name));
    return known.length > 0;
  } catch {
    return false;
  }
}

const waitingPrefix = asideName("newer", statePrefix);

/** What a newer version of the application has stored here, and this one can't read, by its name. */
function collectWaiting(store: TextStore): LocalItems {
  const names = store.names().filter((name) => name.startsWith(waitingPrefix));
  return Object.fromEntries(names.map((name) => [name, store.read(name) ?? ""]));
}

export const isWaiting = (id: string): boolean => id.startsWith(waitingPrefix);

/** All that a person can have on this device. */
export const collectAll = (store: TextStore): LocalItems => ({
  ...collectItems(store),
  ...collectWaiting(store),
});

/** Makes an item as good as new. */
export function clearItem(store: TextStore, id: string): void {
  if (id === settingsId) for (const name of settingNames) store.remove(name);
  else if (isWaiting(id)) store.remove(id);
  // An empty state tells the page that has the calculator open to start afresh; a missing one could be a fault.
  else store.write(stateName(id), "");
}

/** Brings back an item that was put aside. */
export function bringItem(store: TextStore, id: string, text: string): void {
  if (isWaiting(id)) store.write(id, text);
  else storeItem(store, id, text);
}

/**
 * Whether a newer version of the application has worked on the item here. Until it is back, nothing of the item is
 * sent, since the cloud has the newer work.
 */
export function waitsForNewerVersion(store: TextStore, id: string): boolean {
  return id.startsWith(modelPrefix) && store.read(asideName("newer", stateName(id))) !== null;
}
