import { packsByModel } from "./allPacks.ts";
import type { ModelKeyInfo, ModelPack } from "./pack.ts";
import { modelRegistry } from "./registry.ts";

type ModelFacts = Pick<ModelPack, "keyInfo" | "sections">;

/** What a model's pack says beyond its keys and its display. */
function modelFacts(id: string): ModelFacts {
  return packsByModel[id] ?? {};
}

export const modelKeyInfo: Readonly<Record<string, ModelKeyInfo | undefined>> = Object.fromEntries(
  modelRegistry.map(({ id }) => [id, modelFacts(id).keyInfo]),
);
