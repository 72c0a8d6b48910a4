import { useState } from "react";
import { readJson, writeJson } from "../../ui/services/storage.ts";

/** A choice that the page remembers. `read` makes a sound value of whatever is stored. */
export function useStoredChoice<T>(name: string, read: (stored: unknown) => T): [T, (value: T) => void] {
  const [value, setValue] = useState(() => read(readJson<unknown>(name, null)));
  const choose = (next: T) => {
    setValue(next);
    writeJson(name, next);
  };
  return [value, choose];
}
