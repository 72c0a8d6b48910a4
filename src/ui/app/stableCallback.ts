import { useCallback, useLayoutEffect, useRef } from "react";

/** The same function in every render, always running the latest one given; not to be called while rendering. */
export function useStableCallback<A extends unknown[], R>(action: (...args: A) => R): (...args: A) => R {
  const latest = useRef(action);
  useLayoutEffect(() => {
    latest.current = action;
  });
  return useCallback((...args: A) => latest.current(...args), []);
}
