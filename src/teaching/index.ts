export type { ExamTimer } from "./exam/clock.ts";
export { clampExamMinutes, DEFAULT_EXAM_TIMER } from "./exam/clock.ts";
export type { ExamStart } from "./exam/currentExam.ts";
export {
  endExam,
  examFallbackModel,
  examHiddenModels,
  getExam,
  isFeatureAllowed,
  isModelAllowed,
  startExam,
  subscribeExam,
} from "./exam/currentExam.ts";
export { hasDispOpts, setExamDecimalOnly } from "./exam/decimalOnly.ts";
export { ExamBanner } from "./exam/ExamBannerOnDemand.ts";
export { useExam, useExamEffects } from "./exam/examHooks.ts";
export type { ExamFeature, ExamPreset, ExamRules } from "./exam/rules.ts";
export { examPresetIds, examPresets, examRuleKeys, examRulesFor, isExamPreset } from "./exam/rules.ts";
export { examClock, formatClock, useNow } from "./exam/runningClock.ts";
export type { ExamState } from "./exam/savedExam.ts";
export { parseExamState } from "./exam/savedExam.ts";
export { GraphsIcon } from "./examples/GraphsIcon.tsx";
export { openPresenter } from "./presenter/openPresenter.ts";
export type { KeyLogEntry, PresenterState } from "./presenter/presenterBus.ts";
export { QrCode } from "./qr/QrCodeOnDemand.ts";
export type { ClassSetup } from "./setup/classSetup.ts";
export { forgetClassSetup, pendingClassSetup } from "./setup/pendingSetup.ts";
export { hasSetupParam } from "./setup/setupParam.ts";
