import { hasEngine } from "../../machines/loader.ts";
import { getModelInfo, type ModelInfo } from "../../packs/registry.ts";
import { hasMessage, translate } from "./translation.ts";

export type ModelStatus = "ready" | "preview" | "soon";

export function modelName(id: string): string {
  const key = `model.${id}.name`;
  return hasMessage(key) ? translate(key) : (getModelInfo(id)?.name ?? id);
}

export function modelDescription(id: string): string {
  const key = `model.${id}.desc`;
  return hasMessage(key) ? translate(key) : (getModelInfo(id)?.desc ?? "");
}

/** Whether a model runs by itself, runs as a preview until its machine exists, or is only announced. */
export function modelStatus(entry: ModelInfo): ModelStatus {
  if (hasEngine(entry.id)) return "ready";
  return entry.phase === 1 ? "preview" : "soon";
}
