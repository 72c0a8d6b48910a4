import { afterEach, expect, test, vi } from "vitest";
import {
  ownerName,
  readRaw,
  removeKey,
  storagePrefix,
  storedElsewhere,
  writeRaw,
} from "../../services/storage.ts";
import { startSyncIfEnabled } from "./sync.ts";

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
  owner = "Ben";
  storedElsewhere(ownerName);
  expect(found).toEqual([null, "work"]);
});
