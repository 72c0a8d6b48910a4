import { useEffect, useMemo, useState } from "react";
import type { ModelFamily } from "../../packs/pack.ts";
import { getModelInfo } from "../../packs/registry.ts";
import { modelStatus } from "../services/modelNames.ts";
import { readJson, writeJson } from "../services/storage.ts";
import { getSkin } from "../skins/index.ts";

const appearances = ["system", "light", "dark"] as const;
const layoutModes = ["auto", "device", "spread"] as const;

export type Appearance = (typeof appearances)[number];
/** How the person wants the keys laid out; "auto" leaves it to the screen's size. */
export type LayoutMode = (typeof layoutModes)[number];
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
export const APPEARANCES: readonly Appearance[] = appearances;
export const LAYOUT_MODES: readonly LayoutMode[] = layoutModes;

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

function storedFields(name: string): readonly (readonly [string, unknown])[] {
  const stored = readJson<unknown>(name, null);
  return typeof stored === "object" && stored !== null ? Object.entries(stored) : [];
}

/** The defaults with every stored field over them that is of the default's type. */
function readRecord<T extends object>(name: string, defaults: T): T {
  const known = new Map<string, unknown>(Object.entries(defaults));
  const usable = storedFields(name).filter(([field, value]) => typeof value === typeof known.get(field));
  return { ...defaults, ...Object.fromEntries(usable) };
}

function readMap<T>(name: string, isValue: (value: unknown) => value is T): Readonly<Record<string, T>> {
  return Object.fromEntries(
    storedFields(name).filter((entry): entry is readonly [string, T] => isValue(entry[1])),
  );
}

function isOneOf<T>(values: readonly T[]): (value: unknown) => value is T {
  return (value): value is T => values.includes(value as T);
}

function readAppearance(): Appearance {
  const stored = readJson<unknown>("appearance", "system");
  return isOneOf(appearances)(stored) ? stored : "system";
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
  const [skin, setSkin] = useStored<string>("skin", () => getSkin(readJson<string>("skin", "graphite")).id);
  const [appearance, setAppearance] = useStored("appearance", readAppearance);
  const [prefs, setPrefs] = useStored("prefs", () => readRecord<Prefs>("prefs", DEFAULT_PREFS));
  const [layoutModes, setLayoutModes] = useStored("layoutMode", () =>
    readMap("layoutMode", isOneOf(LAYOUT_MODES)),
  );
  const [letters, setLetters] = useStored("letters", () => readMap("letters", isOneOf([true, false])));
  return useMemo(
    () => ({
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
    }),
    [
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
    ],
  );
}

export type StoredSettings = ReturnType<typeof useStoredSettings>;
