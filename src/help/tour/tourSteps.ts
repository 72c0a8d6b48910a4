import { packsByModel } from "../../packs/allPacks.ts";
import type { ModelFamily } from "../../packs/pack.ts";

type StepId =
  | "family"
  | "model"
  | "screen"
  | "classicSecond"
  | "classicAlpha"
  | "classicEnter"
  | "naturalShift"
  | "naturalFrac"
  | "naturalSd"
  | "naturalEq"
  | "rpnEnter"
  | "rpnShift"
  | "rpnSwap"
  | "rpnChs"
  | "help";

export interface TourStep {
  readonly id: StepId;
  /** A selector of what the step is about. */
  readonly target: string;
}

const keys = (...ids: readonly string[]): string => ids.map((id) => `.keypad [data-key="${id}"]`).join(", ");

/** The key that gives the answer has other names on some models, where ENTER or = do something else. */
function answerKey(model: string, ...onPreview: readonly string[]): string {
  const answers = packsByModel[model]?.rows.flat().filter(({ style }) => style === "enter");
  return keys(...(answers?.map(({ id }) => id) ?? onPreview));
}

/** What a newcomer should know about a family of calculators, in order, with the keys of one of its models. */
export function tourSteps(family: ModelFamily, model: string): readonly TourStep[] {
  const own: Readonly<Record<ModelFamily, readonly TourStep[]>> = {
    ti: [
      { id: "classicSecond", target: keys("2nd") },
      { id: "classicAlpha", target: keys("alpha") },
      { id: "classicEnter", target: answerKey(model, "enter", "eq") },
    ],
    casio: [
      { id: "naturalShift", target: keys("shift") },
      { id: "naturalFrac", target: keys("frac") },
      { id: "naturalSd", target: keys("sd") },
      { id: "naturalEq", target: answerKey(model, "eq", "exe") },
    ],
    hp: [
      { id: "rpnEnter", target: keys("enter") },
      { id: "rpnShift", target: keys("f", "shift", "lshift") },
      { id: "rpnSwap", target: keys("swap") },
      { id: "rpnChs", target: keys("chs") },
    ],
  };
  return [
    { id: "family", target: ".seg-family, .fam-dd" },
    { id: "model", target: ".model-btn" },
    { id: "screen", target: ".lcd" },
    ...own[family],
    { id: "help", target: ".help-btn" },
  ];
}
