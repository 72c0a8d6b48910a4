import { useEffect, useState } from "react";
import type { ModelFamily } from "../../packs/pack.ts";
import { getModelInfo } from "../../packs/registry.ts";
import { modelStatus } from "../services/modelNames.ts";
import { readJson, writeJson } from "../services/storage.ts";
import { getSkin } from "../skins/skins.ts";

export type Appearance = "system" | "light" | "dark";
export type LayoutMode = "auto" | "device" | "spread";
export type FamilyModels = Readonly<Record<ModelFamily, string>>;

export interface Prefs {
  /** Graphs are drawn at the model's own pixel resolution. */
  readonly pixelGraph: boolean;
  /** Segment displays show the RPN stack above X. */
  readonly stackView: boolean;
  readonly haptics: boolean;
  readonly historyDock: boolean;
  /** A new graph appears curve by curve. */
  readonly drawGraphs: boolean;
  readonly bigKeys: boolean;
}

export const FAMILIES: readonly ModelFamily[] = ["ti", "casio", "hp"];

export const DEFAULT_FAMILY_MODELS: FamilyModels = { ti: "ti84", casio: "casio991", hp: "hp15c" };

export const DEFAULT_PREFS: Prefs = {
  pixelGraph: false,
  stackView: true,
  haptics: true,
  historyDock: true,
  drawGraphs: false,
  bigKeys: true,
};

export function readInitialModel(): string {
  const entry = getModelInfo(readJson<string>("model", "ti84"));
  return entry && modelStatus(entry) !== "soon" ? entry.id : "ti84";
}

function readRecord<T extends object>(name: string, defaults: T): T {
  const stored = readJson<unknown>(name, null);
  return stored && typeof stored === "object" ? { ...defaults, ...stored } : defaults;
}

/** Like `useState`, with every value stored under the name. */
function useStored<T>(name: string, read: () => T): [T, React.Dispatch<React.SetStateAction<T>>] {
  const [value, setValue] = useState(read);
  useEffect(() => writeJson(name, value), [name, value]);
  return [value, setValue];
}

/** The calculator page's stored records, read once and written back whenever they change. */
export function useStoredSettings() {
  const [model, setModel] = useStored("model", readInitialModel);
  const [familyModels, setFamilyModels] = useStored("familyModel", () =>
    readRecord<FamilyModels>("familyModel", DEFAULT_FAMILY_MODELS),
  );
  const [skin, setSkin] = useStored("skin", () => getSkin(readJson<string>("skin", "graphite")).id);
  const [appearance, setAppearance] = useStored("appearance", () =>
    readJson<Appearance>("appearance", "system"),
  );
  const [prefs, setPrefs] = useStored("prefs", () => readRecord<Prefs>("prefs", DEFAULT_PREFS));
  const [layoutModes, setLayoutModes] = useStored("layoutMode", () =>
    readRecord<Record<string, LayoutMode>>("layoutMode", {}),
  );
  const [letters, setLetters] = useStored("letters", () =>
    readRecord<Record<string, boolean>>("letters", {}),
  );
  return {
    model,
    setModel,
    familyModels,
    setFamilyModels,
    skin,
    setSkin,
    appearance,
    setAppearance,
    prefs,
    setPrefs,
    layoutModes,
    setLayoutModes,
    letters,
    setLetters,
  };
}
