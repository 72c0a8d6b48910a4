import { storedRecord } from "../../base/checks.ts";
import { clamp } from "../../base/clamp.ts";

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
  const { kind, minutes = DEFAULT_EXAM_TIMER.minutes } = storedRecord(value);
  return { kind: kind === "down" ? "down" : "up", minutes: clampExamMinutes(minutes) };
}
