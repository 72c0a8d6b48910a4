import type { Method, MethodStep } from "../../help/index.ts";
import type { GraphSpec } from "../../machines/contract.ts";
import { translate } from "../../ui/services/texts.ts";
import { exprToKeys, type ShowMeModel } from "./exprToKeys.ts";
import { isStandardWindow, prettyExpr, windowTexts } from "./specText.ts";

const enterKeys = {
  ti84: { id: "enter", name: "enter" },
  casiocg: { id: "exe", name: "EXE" },
} as const;

/** The model that shows how an example is plotted: the one in use, if it can. */
export function showMeModel(modelId: string): ShowMeModel {
  return modelId === "casiocg" ? modelId : "ti84";
}

function openStep(model: ShowMeModel): MethodStep {
  return model === "ti84"
    ? { keys: ["yeq"], say: translate("graphShow.ti.open") }
    : { keys: ["menu", "3"], say: translate("graphShow.cg.open") };
}

function drawStep(model: ShowMeModel, { window }: GraphSpec): MethodStep {
  if (model === "casiocg") return { keys: ["f6"], say: translate("graphShow.cg.draw", windowTexts(window)) };
  if (isStandardWindow(window)) return { keys: ["zoom", "6"], say: translate("graphShow.ti.zstd") };
  return { keys: ["graph"], say: translate("graphShow.ti.draw", windowTexts(window)) };
}

/**
 * Opens the list of functions, types each of them and draws. Null when the graph can't be typed on the model.
 */
export function showMeMethod(model: ShowMeModel, spec: GraphSpec): Method | null {
  if (spec.mode !== "func") return null;
  const enter = enterKeys[model];
  const typing = spec.fns.flatMap(({ expr }, place): MethodStep[] => {
    const keys = exprToKeys(model, expr);
    if (!keys) return [];
    const say = translate(place === 0 ? "graphShow.typeFirst" : "graphShow.typeNext", {
      n: place + 1,
      expr: prettyExpr(expr),
      key: enter.name,
    });
    return [{ say, keys: [...keys, enter.id] }];
  });
  if (typing.length < spec.fns.length) return null;
  return { model, steps: [openStep(model), ...typing, drawStep(model, spec)], expect: [], prepGraph: spec };
}
