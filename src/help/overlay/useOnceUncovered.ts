import { useEffect } from "react";
import { useStableCallback } from "../../ui/stable.ts";

/** Whether a sheet, a question or a tour is in front of the calculator. */
export function isCovered(): boolean {
  return document.querySelector('[role="dialog"][aria-modal="true"]') !== null;
}

/** Waits for a delay and then, look by look, until nothing covers the calculator. */
export function useOnceUncovered(isDue: boolean, delay: number, run: () => void): void {
  const act = useStableCallback(run);
  useEffect(() => {
    if (!isDue) return;
    const timer = setInterval(() => {
      if (isCovered()) return;
      clearInterval(timer);
      act();
    }, delay);
    return () => clearInterval(timer);
  }, [isDue, delay, act]);
}
