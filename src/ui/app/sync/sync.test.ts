/*
 * Checks what a tab keeps when the stored owner changes, with stubs in place of the browser's
 * storage. The first test goes through the page's entry point, the second through `storeOwner`
 * directly.
 */
import { afterEach, expect, test, vi } from "vitest";
import {
  ownerName,
  readForTab,
  readRaw,
  removeKey,
  storagePrefix,
  storedElsewhere,
  writeForTab,
  writeRaw,
} from "../../services/storage.ts";
import { startSyncIfEnabled } from "./sync.ts";
import { storeOwner } from "./syncRecords.ts";

// The first test leaves "notebook" readable although it could not be stored, so it is removed here
// before the next test.
afterEach(() => {
  removeKey("notebook");
  vi.unstubAllGlobals();
});

test("what the last person's calculator couldn't store isn't there for the next one", () => {
  let owner = "Ada";
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => (key === storagePrefix + ownerName ? owner : null),
    setItem: () => {
      throw new Error("full");
    },
  });
  const found: unknown[] = [];
  startSyncIfEnabled(
    () => false,
    () => found.push(readRaw("state:v1:ti84"), readRaw("notebook")),
  );
  for (const name of ["state:v1:ti84", "notebook"]) writeRaw(name, "work");
  // The watcher read "Ada" when it started. Only a change from one owner to another drops unstored
  // calculator work; a first owner after null would keep it.
  owner = "Ben";
  storedElsewhere(ownerName);
  expect(found).toEqual([null, "work"]);
});

test("a tab keeps its own things for whoever signs in first, and not for the next person", () => {
  const texts = new Map<string, string>();
  const storage = {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => texts.set(key, text),
  };
  vi.stubGlobal("localStorage", storage);
  vi.stubGlobal("sessionStorage", storage);
  const store = { names: () => [], read: readRaw, write: writeRaw, remove: removeKey };
  writeForTab("lesson", "left");
  storeOwner(store, { uid: "ada", name: null });
  expect(readForTab("lesson")).toBe("left");
  storeOwner(store, { uid: "ben", name: null });
  expect(readForTab("lesson")).toBe(null);
});
