import { clamp } from "../../base/clamp.ts";
import type { ExamState } from "./savedExam.ts";

export interface ExamTimer {
  readonly kind: "up" | "down";
  /** A whole number from 1 to 600. */
  readonly minutes: number;
}

export const DEFAULT_EXAM_TIMER: ExamTimer = { kind: "up", minutes: 60 };

export function clampExamMinutes(value: unknown): number {
  const minutes = Math.round(Number(value));
  return Number.isFinite(minutes) ? clamp(minutes, 1, 600) : DEFAULT_EXAM_TIMER.minutes;
}

/** The timer that a request or a stored record describes. */
export function examTimerOf(value: unknown): ExamTimer {
  const { kind, minutes = DEFAULT_EXAM_TIMER.minutes } = (value ?? {}) as Partial<Record<string, unknown>>;
  return { kind: kind === "down" ? "down" : "up", minutes: clampExamMinutes(minutes) };
}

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
