import { stateKey } from "../../../packs/registry.ts";
import type { SyncRecord } from "./mergeSync.ts";

/** The application's stored texts by name, without a prefix. Any of these can throw. */
export interface TextStore {
  names(): readonly string[];
  read(name: string): string | null;
  write(name: string, text: string): void;
  remove(name: string): void;
}

/** The synced items of this device by id. */
export type LocalItems = Readonly<Record<string, string>>;

const statePrefix = stateKey("", false);
const modelPrefix = "model:";
const settingNames = ["skin", "appearance", "prefs", "familyModel", "lang", "model"] as const;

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
    if (settings.length > 0) items.settings = JSON.stringify(Object.fromEntries(settings));
    return items;
  } catch {
    return {};
  }
}

/** Stores an item from another device; false when there was nothing in it to store. */
export function storeItem(store: TextStore, { id, blob }: SyncRecord): boolean {
  if (id === "settings") return storeSettings(store, blob);
  if (!id.startsWith(modelPrefix)) return false;
  store.write(statePrefix + id.slice(modelPrefix.length), blob);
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
