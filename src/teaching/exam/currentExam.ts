import { Listeners } from "../../base/listeners.ts";
import { defaultModelId } from "../../packs/registry.ts";
import { readJson, removeKey, watchStored, writeJson } from "../../ui/services/storage.ts";
import { type ExamTimer, examTimerOf } from "./clock.ts";
import {
  type ExamFeature,
  type ExamPreset,
  type ExamRules,
  examRulesFor,
  featureAllowedBy,
  modelsHiddenBy,
} from "./rules.ts";
import { type ExamState, parseExamState } from "./savedExam.ts";

const EXAM_KEY = "exam";

export interface ExamStart {
  readonly preset: ExamPreset;
  /** Read for the preset `custom` only. */
  readonly custom?: ExamRules;
  readonly timer?: Partial<ExamTimer>;
  /** The model in use. */
  readonly currentModel?: string;
  readonly now?: number;
}

/** The one exam practice of the whole page. */
let current: ExamState | null = readStoredExam();
const listeners = new Listeners<[exam: ExamState | null]>();

function readStoredExam(): ExamState | null {
  return parseExamState(readJson<unknown>(EXAM_KEY, null));
}

function announce(exam: ExamState | null): void {
  current = exam;
  listeners.call(exam);
}

function storeExam(exam: ExamState | null): void {
  if (exam) writeJson(EXAM_KEY, exam);
  else removeKey(EXAM_KEY);
  announce(exam);
}

watchStored(EXAM_KEY, () => {
  const exam = readStoredExam();
  // The model to return to is the other tab's; each page remembers its own.
  announce(exam && { ...exam, prevModel: undefined });
});

export function getExam(): ExamState | null {
  return current;
}

export const subscribeExam = listeners.add;

/** Starts a practice in place of one that runs. */
export function startExam({ preset, custom, timer, currentModel, now = Date.now() }: ExamStart): ExamState {
  const rules = examRulesFor(preset, custom);
  const isHidden = currentModel !== undefined && modelsHiddenBy(rules).includes(currentModel);
  const exam: ExamState = {
    v: 1,
    preset,
    rules,
    timer: examTimerOf(timer),
    startedAt: now,
    ...(isHidden && { prevModel: currentModel }),
  };
  storeExam(exam);
  return exam;
}

/** Answers the model to return to, if the exam had hidden it. */
export function endExam(): { readonly prevModel?: string } {
  const prevModel = current?.prevModel;
  storeExam(null);
  return prevModel === undefined ? {} : { prevModel };
}

export function examHiddenModels(exam = current): readonly string[] {
  return exam ? modelsHiddenBy(exam.rules) : [];
}

export function isModelAllowed(modelId: string, exam = current): boolean {
  return !examHiddenModels(exam).includes(modelId);
}

/** The model itself when it is allowed. */
export function examFallbackModel(modelId: string, exam = current, fallback = defaultModelId): string {
  return isModelAllowed(modelId, exam) ? modelId : fallback;
}

export function isFeatureAllowed(feature: ExamFeature, exam = current): boolean {
  return exam === null || featureAllowedBy(exam.rules, feature);
}
