import { useLayoutEffect, useState } from "react";

const blinkInterval = 530;

export function prefersReducedMotion(): boolean {
  try {
    return window.matchMedia("(prefers-reduced-motion: reduce)").matches;
  } catch {
    return false;
  }
}

/** The cursor's phase: on at once whenever `restart` changes, steady when motion is to be reduced. */
export function useBlink(shows: boolean, restart: unknown): boolean {
  const [on, setOn] = useState(true);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new value of `restart` begins a new phase
  useLayoutEffect(() => {
    setOn(true);
    if (!shows || prefersReducedMotion()) return;
    const timer = setInterval(() => setOn((phase) => !phase), blinkInterval);
    return () => clearInterval(timer);
  }, [shows, restart]);
  return on;
}
