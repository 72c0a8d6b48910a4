import type { GraphSpec, GraphSpecWindow } from "../../machines/contract.ts";
import type { ExamTimer } from "../exam/clock.ts";
import type { ExamPreset, ExamRules } from "../exam/rules.ts";

/** What a teacher gives a class to start from. */
export interface ClassSetup {
  readonly model: string;
  readonly title?: string;
  /** Whether graphs are drawn in the model's own pixels; left as it is when not given. */
  readonly pixelGraph?: boolean;
  readonly graph?: GraphSpec;
  readonly exam?: SetupExam;
}

export interface SetupExam {
  readonly preset: ExamPreset;
  readonly timer?: ExamTimer;
  /** For the preset `custom`. */
  readonly rules?: ExamRules;
}

/** The models that take a graph. */
export const setupGraphModels: readonly string[] = ["ti84", "casiocg", "nspire"];

export const SETUP_VERSION = 1;
export const LONGEST_TITLE = 60;
export const LONGEST_EXPRESSION = 120;
export const MOST_FUNCTIONS = 10;
/** A longer code is never a class setup, so it isn't read. */
export const LONGEST_CODE = 4000;

export const setupModeLetters: Readonly<Record<GraphSpec["mode"], string>> = {
  func: "f",
  par: "p",
  pol: "r",
};

/** The window numbers of a link, in their order there. */
export const setupWindowNames = ["xmin", "xmax", "ymin", "ymax", "xscl", "yscl"] as const;

type RangeNames = readonly [
  min: keyof GraphSpecWindow,
  max: keyof GraphSpecWindow,
  step: keyof GraphSpecWindow,
];

/** The range of the parameter, in the modes that have one. */
export const setupRangeNames: Readonly<Record<GraphSpec["mode"], RangeNames | null>> = {
  func: null,
  par: ["tmin", "tmax", "tstep"],
  pol: ["thetamin", "thetamax", "thetastep"],
};

/** At most 60 UTF-16 units, and never half a character. */
export function cutTitle(text: string): string {
  const cut = text.trim().slice(0, LONGEST_TITLE);
  return cut.replace(/[\ud800-\udbff]$/, "").trimEnd();
}
