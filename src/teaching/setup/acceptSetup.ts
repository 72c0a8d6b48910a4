import type { GraphSpec } from "../../machines/contract.ts";
import { modelName } from "../../ui/services/modelNames.ts";
import { translate } from "../../ui/services/texts.ts";
import { isModelAllowed, startExam } from "../exam/currentExam.ts";
import type { ClassSetup } from "./classSetup.ts";

/** What a setup may change of the calculator page. */
export interface SetupTarget {
  /** The model in use. */
  readonly model: string;
  /** False when the model was refused, and the person told why. */
  readonly selectModel: (model: string) => boolean;
  readonly setPixelGraph: (on: boolean) => void;
  /** Draws the graph as soon as its model is ready. */
  readonly showGraph: (graph: GraphSpec, model: string) => void;
  readonly showToast: (text: string) => void;
}

export function acceptClassSetup({ model, exam, pixelGraph, graph }: ClassSetup, page: SetupTarget): void {
  // The practice comes first: its rules decide about the model.
  if (exam) {
    const { preset, rules, timer } = exam;
    startExam({ preset, custom: rules, timer, currentModel: page.model });
  }
  if (pixelGraph !== undefined) page.setPixelGraph(pixelGraph);
  if (!isModelAllowed(model)) {
    page.showToast(translate("teacher.apply.modelHidden", { model: modelName(model) }));
    return;
  }
  if (!page.selectModel(model)) return;
  page.showToast(translate("teacher.apply.done"));
  if (graph) page.showGraph(graph, model);
}
