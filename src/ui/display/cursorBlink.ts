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
  // Remembers what the cursor was hidden for, so that a key needs no second drawing to show it again.
  const [hidden, setHidden] = useState<{ readonly since: unknown } | null>(null);
  useLayoutEffect(() => {
    if (!shows || prefersReducedMotion()) return;
    const blink = () => setHidden((last) => (last?.since === restart ? null : { since: restart }));
    const timer = setInterval(blink, blinkInterval);
    return () => clearInterval(timer);
  }, [shows, restart]);
  return !shows || hidden === null || hidden.since !== restart;
}
