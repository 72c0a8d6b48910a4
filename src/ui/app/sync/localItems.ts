import type { SavedForm } from "../../../machines/contract.ts";
import { stateKey } from "../../../packs/registry.ts";
import { newerStateName } from "../host/storedState.ts";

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
const settingsId = "settings";
const stateName = (id: string): string => statePrefix + id.slice(modelPrefix.length);
const settingNames = ["skin", "appearance", "prefs", "familyModel", "lang", "model"] as const;

/** Of two devices' settings the newer of each stays. */
const settingsForm: SavedForm = { version: 1, named: settingNames, unfinished: [] };

/** How to merge an item; `loadForm` knows the models. */
export async function loadItemForm(
  id: string,
  loadForm: (modelId: string) => Promise<SavedForm>,
): Promise<SavedForm> {
  return id.startsWith(modelPrefix) ? loadForm(id.slice(modelPrefix.length)) : settingsForm;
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
  store.write(stateName(id), blob);
  return true;
}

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

/** Makes the device as good as new. */
export function clearItems(store: TextStore): void {
  // An empty state tells the page that has the calculator open to start afresh; a missing one could be a fault.
  for (const name of store.names()) if (name.startsWith(statePrefix)) store.write(name, "");
  for (const name of settingNames) store.remove(name);
}

/**
 * Whether a newer version of the application has worked on the item here. Until it is back, nothing of the item is
 * sent, since the cloud has the newer work.
 */
export function waitsForNewerVersion(store: TextStore, id: string): boolean {
  return id.startsWith(modelPrefix) && store.read(newerStateName(stateName(id))) !== null;
}
