import { registryEntry } from "../packs/registry.ts";
import type { EngineModule, LoadedModel } from "./contract.ts";

/** One row for each model whose machine is built. Each machine is fetched on first use. */
const engines: Readonly<Record<string, () => Promise<EngineModule>>> = {
  ba2: () => import("./ba2/index.ts"),
  casio991: () => import("./casio991/index.ts"),
  casiocg: () => import("./casiocg/index.ts"),
  hp12c: () => import("./hp12c/index.ts"),
  hp15c: () => import("./hp15c/index.ts"),
  ti30: () => import("./ti30/index.ts"),
  hp42s: () => import("./hp42s/index.ts"),
  nspire: () => import("./nspire/index.ts"),
  hp48: () => import("./hp48/index.ts"),
  ti84: () => import("./ti84/index.ts"),
};

export function hasEngine(id: string): boolean {
  return Object.hasOwn(engines, id);
}

export async function loadEngine(id: string): Promise<EngineModule> {
  const load = hasEngine(id) ? engines[id] : undefined;
  if (!load) throw new Error(`Model ${id} is not built yet`);
  return load();
}

async function loadPreview(id: string): Promise<EngineModule> {
  const { family, name, phase } = registryEntry(id);
  if (phase !== 1) throw new Error("unavailable");
  const { previewFor } = await import("./preview/index.ts");
  return previewFor(id, family, name);
}

/** A new machine of the model: its own, or a preview while a model of phase 1 has none. */
export async function loadModel(id: string): Promise<LoadedModel> {
  const preview = !hasEngine(id);
  const { pack, savedForm, create } = await (preview ? loadPreview(id) : loadEngine(id));
  return { pack, savedForm, machine: create(), preview };
}
