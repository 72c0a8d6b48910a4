import type { TextStore } from "./localItems.ts";

/** Makes all the changes, or none of them when there is no room for one. Answers whether there was. */
export function allOrNothing(store: TextStore, change: (store: TextStore) => void): boolean {
  const before = new Map<string, string | null>();
  const remember = (name: string) => {
    if (!before.has(name)) before.set(name, store.read(name));
  };
  const write = (name: string, text: string) => {
    remember(name);
    store.write(name, text);
  };
  const remove = (name: string) => {
    remember(name);
    store.remove(name);
  };
  try {
    change({ ...store, write, remove });
    return true;
  } catch {
    // All of it had room before, but not beside what has been written since.
    for (const name of before.keys()) store.remove(name);
    for (const [name, text] of before) if (text !== null) store.write(name, text);
    return false;
  }
}
