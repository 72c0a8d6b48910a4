import ba2 from "./ba2.ts";
import type { ModelPack } from "./pack.ts";
import { modelRegistry } from "./registry.ts";
import ti84 from "./ti84.ts";

/** The one list of keyboards: a new model's pack is added here. */
const packs: readonly ModelPack[] = [ti84, ba2];

export const packsByModel: Readonly<Record<string, ModelPack | undefined>> = Object.fromEntries(
  packs.map((pack) => [pack.model, pack]),
);

/** The models that have a pack, in registry order. */
export const packModelIds: readonly string[] = modelRegistry
  .map((entry) => entry.id)
  .filter((id) => packsByModel[id]);
