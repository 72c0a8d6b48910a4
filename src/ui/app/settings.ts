import { useEffect, useState } from "react";
import { isBoolean, isOneOf, isText, sameCheck, soundEntries, soundRecord } from "../../base/checks.ts";
import type { ModelFamily } from "../../packs/pack.ts";
import { getModelInfo } from "../../packs/registry.ts";
import { modelStatus } from "../services/modelNames.ts";
import { readJson, writeJson } from "../services/storage.ts";
import { getSkin } from "../skins/index.ts";
import { useStableRecord } from "../stable.ts";

export const APPEARANCES = ["system", "light", "dark"] as const;
export const LAYOUT_MODES = ["auto", "device", "spread"] as const;
export const FAMILIES: readonly ModelFamily[] = ["ti", "casio", "hp"];

export type Appearance = (typeof APPEARANCES)[number];
/** How the person wants the keys laid out; "auto" leaves it to the screen's size. */
export type LayoutMode = (typeof LAYOUT_MODES)[number];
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

export const DEFAULT_FAMILY_MODELS: FamilyModels = { ti: "ti84", casio: "casio991", hp: "hp15c" };

export const DEFAULT_PREFS: Prefs = {
  pixelGraph: false,
  stackView: true,
  haptics: true,
  historyDock: true,
  drawGraphs: false,
  bigKeys: true,
};

function readInitialModel(): string {
  const entry = getModelInfo(readJson<string>("model", "ti84"));
  return entry && modelStatus(entry) !== "soon" ? entry.id : "ti84";
}

const isAppearance = isOneOf(...APPEARANCES);

function readAppearance(): Appearance {
  const stored = readJson<unknown>("appearance", null);
  return isAppearance(stored) ? stored : "system";
}

function readFamilyModels(): FamilyModels {
  return soundRecord(
    DEFAULT_FAMILY_MODELS,
    sameCheck(DEFAULT_FAMILY_MODELS, isText),
    readJson("familyModel", null),
  );
}

function readPrefs(): Prefs {
  return soundRecord(DEFAULT_PREFS, sameCheck(DEFAULT_PREFS, isBoolean), readJson("prefs", null));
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
  const [familyModels, setFamilyModels] = useStored("familyModel", readFamilyModels);
  const [skin, setSkin] = useStored<string>("skin", () => getSkin(readJson<string>("skin", "graphite")).id);
  const [appearance, setAppearance] = useStored("appearance", readAppearance);
  const [prefs, setPrefs] = useStored("prefs", readPrefs);
  const [layoutModes, setLayoutModes] = useStored("layoutMode", () =>
    soundEntries(readJson("layoutMode", null), isOneOf(...LAYOUT_MODES)),
  );
  const [letters, setLetters] = useStored("letters", () =>
    soundEntries(readJson("letters", null), isBoolean),
  );
  return useStableRecord({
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
    /** The models whose letter keys are open in the spread layout. */
    letters,
    setLetters,
  });
}

export type StoredSettings = ReturnType<typeof useStoredSettings>;
