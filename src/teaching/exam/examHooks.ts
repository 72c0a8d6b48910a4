import { useEffect, useRef, useSyncExternalStore } from "react";
import type { Machine } from "../../machines/contract.ts";
import {
  examFallbackModel,
  getExam,
  isFeatureAllowed,
  isModelAllowed,
  subscribeExam,
} from "./currentExam.ts";
import { setExamDecimalOnly } from "./decimalOnly.ts";
import type { ExamState } from "./savedExam.ts";

/** The running exam practice, or null. */
export function useExam(): ExamState | null {
  return useSyncExternalStore(subscribeExam, getExam, getExam);
}

export interface ExamEffects {
  readonly exam: ExamState | null;
  readonly modelId: string;
  readonly machine: Machine | null | undefined;
  /** Makes a model current and remembers it as its family's model. */
  readonly setModel: (modelId: string) => void;
}

/** Applies the exam's rules to the calculator in use. */
export function useExamEffects({ exam, modelId, machine, setModel }: ExamEffects): void {
  const page = useRef({ modelId, setModel });
  page.current = { modelId, setModel };
  const hiddenModel = useRef(exam?.prevModel);
  useEffect(() => {
    const { modelId, setModel } = page.current;
    const returnTo = hiddenModel.current;
    hiddenModel.current = exam?.prevModel;
    if (!isModelAllowed(modelId, exam)) {
      // An exam that was started in another tab knows only the model of that tab.
      hiddenModel.current = modelId;
      setModel(examFallbackModel(modelId, exam));
    } else if (!exam && returnTo !== undefined && returnTo !== modelId) setModel(returnTo);
  }, [exam]);

  const decimalOnly = !isFeatureAllowed("exact", exam);
  useEffect(() => {
    if (!decimalOnly) return;
    setExamDecimalOnly(machine, true);
    return () => {
      setExamDecimalOnly(machine, false);
    };
  }, [machine, decimalOnly]);
}
