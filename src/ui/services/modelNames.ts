import { hasEngine } from "../../machines/loader.ts";
import { getModelInfo, type ModelInfo } from "../../packs/registry.ts";
import { hasMessage, translate } from "./translation.ts";

export type ModelStatus = "ready" | "soon";

export function modelName(id: string): string {
  const key = `model.${id}.name`;
  return hasMessage(key) ? translate(key) : (getModelInfo(id)?.name ?? id);
}

export function modelDescription(id: string): string {
  const key = `model.${id}.desc`;
  return hasMessage(key) ? translate(key) : (getModelInfo(id)?.desc ?? "");
}

/** "soon" while the registry announces a model that has no machine yet. */
export function modelStatus(entry: ModelInfo): ModelStatus {
  return hasEngine(entry.id) ? "ready" : "soon";
}
