import { useCallback, useLayoutEffect, useRef } from "react";

/** The same function in every render, always running the latest one given; not to be called while rendering. */
export function useStableCallback<A extends unknown[], R>(action: (...args: A) => R): (...args: A) => R {
  const latest = useRef(action);
  useLayoutEffect(() => {
    latest.current = action;
  });
  return useCallback((...args: A) => latest.current(...args), []);
}

function isSame<T extends object>(a: T, b: T): boolean {
  const names = Object.keys(a) as (keyof T)[];
  return names.length === Object.keys(b).length && names.every((name) => Object.is(a[name], b[name]));
}

/** The last render's record while each of its fields is still the same: what follows it isn't drawn again. */
export function useStableRecord<T extends object>(record: T): T {
  const kept = useRef(record);
  if (!isSame(kept.current, record)) kept.current = record;
  return kept.current;
}
