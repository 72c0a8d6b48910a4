import { useEffect, useState } from "react";
import type { ExamState } from "./savedExam.ts";

export interface ExamClock {
  /** The time to show. */
  readonly ms: number;
  /** A countdown has run out. The practice goes on until it is ended. */
  readonly over: boolean;
}

export function examClock({ startedAt, timer }: ExamState, now = Date.now()): ExamClock {
  const elapsed = Math.max(0, now - startedAt);
  if (timer.kind === "up") return { ms: elapsed, over: false };
  const remaining = timer.minutes * 60_000 - elapsed;
  return { ms: Math.max(0, remaining), over: remaining <= 0 };
}

/** 65,000 ms is "01:05", an hour later "1:01:05". */
export function formatClock(ms: number): string {
  const seconds = Math.floor(ms / 1000);
  const hours = Math.floor(seconds / 3600);
  const parts = [Math.floor(seconds / 60) % 60, seconds % 60].map((part) => String(part).padStart(2, "0"));
  return (hours > 0 ? [hours, ...parts] : parts).join(":");
}

/** The current time in milliseconds, kept up to the second while active. */
export function useNow(active: boolean): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    if (!active) return;
    const update = () => setNow(Date.now());
    update();
    const timer = setInterval(update, 1000);
    return () => clearInterval(timer);
  }, [active]);
  return now;
}
