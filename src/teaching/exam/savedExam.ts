import { isNumber, isRecord } from "../../base/checks.ts";
import { getModelInfo } from "../../packs/registry.ts";
import { type ExamTimer, examTimerOf } from "./clock.ts";
import { type ExamPreset, type ExamRules, examRulesFor, isExamPreset } from "./rules.ts";

/** A running exam practice, in memory and in storage. */
export interface ExamState {
  readonly v: 1;
  readonly preset: ExamPreset;
  readonly rules: ExamRules;
  readonly timer: ExamTimer;
  /** Milliseconds since the epoch. */
  readonly startedAt: number;
  /** The model to return to at the end, when the exam hid the one in use. */
  readonly prevModel?: string;
}

/** The exam that a stored value describes; null when it describes none. */
export function parseExamState(stored: unknown): ExamState | null {
  if (!isRecord(stored)) return null;
  const { v, preset, rules, timer, startedAt, prevModel } = stored;
  if (v !== 1 || !isExamPreset(preset) || !isNumber(startedAt)) return null;
  return {
    v: 1,
    preset,
    rules: examRulesFor(preset, rules),
    timer: examTimerOf(timer),
    startedAt,
    ...(typeof prevModel === "string" && getModelInfo(prevModel) && { prevModel }),
  };
}
