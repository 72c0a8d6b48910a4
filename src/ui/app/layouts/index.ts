// The panes of dual-screen devices are imported by file, on demand: few people ever see them.
export { TutorIcon } from "./duo/TutorIcon.tsx";
export { type FormFactor, formFactor, resolveLayoutMode } from "./layoutMode.ts";
export { type DisplayPlace, SpreadStage, type SpreadStageProps } from "./SpreadStage.tsx";
export { type KeypadSection, keypadSections } from "./sections/keypadSections.ts";
