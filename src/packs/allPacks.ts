import ba2 from "./ba2.ts";
import casio991 from "./casio991.ts";
import casiocg from "./casiocg.ts";
import hp12c from "./hp12c.ts";
import hp15c from "./hp15c.ts";
import hp42s from "./hp42s.ts";
import hp48 from "./hp48.ts";
import nspire from "./nspire.ts";
import type { ModelPack } from "./pack.ts";
import { modelRegistry } from "./registry.ts";
import ti30 from "./ti30.ts";
import ti84 from "./ti84.ts";

/** The one list of keyboards: a new model's pack is added here. */
const packs: readonly ModelPack[] = [ti84, ti30, casio991, casiocg, ba2, hp12c, hp15c, hp42s, hp48, nspire];

export const packsByModel: Readonly<Record<string, ModelPack | undefined>> = Object.fromEntries(
  packs.map((pack) => [pack.model, pack]),
);

/** The models that have a pack, in registry order. */
export const packModelIds: readonly string[] = modelRegistry
  .map((entry) => entry.id)
  .filter((id) => packsByModel[id]);
