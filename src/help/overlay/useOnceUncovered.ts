import { useEffect } from "react";
import { useStableCallback } from "../../ui/stable.ts";

/** Whether a sheet, a question or a tour is in front of the calculator. */
export function isCovered(): boolean {
  return document.querySelector('[role="dialog"][aria-modal="true"]') !== null;
}

/** Waits until nobody has typed or tapped for that time while nothing covers the calculator. */
export function useOnceUncovered(isDue: boolean, time: number, run: () => void): void {
  const act = useStableCallback(run);
  useEffect(() => {
    if (!isDue) return;
    let timer = 0;
    const stop = () => clearInterval(timer);
    const wait = () => {
      stop();
      timer = window.setInterval(() => {
        if (isCovered()) return;
        stop();
        act();
      }, time);
    };
    wait();
    const signs = ["keydown", "pointerdown"];
    for (const sign of signs) window.addEventListener(sign, wait, true);
    return () => {
      stop();
      for (const sign of signs) window.removeEventListener(sign, wait, true);
    };
  }, [isDue, time, act]);
}
