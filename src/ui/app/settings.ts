import { useCallback, useEffect, useState } from "react";
import { isBoolean, isOneOf, isText, sameCheck, soundEntries, soundRecord } from "../../base/checks.ts";
import type { ModelFamily } from "../../packs/pack.ts";
import { defaultModelId, getModelInfo } from "../../packs/registry.ts";
import { readAppearance, readSkin } from "../page/index.ts";
import { modelStatus } from "../services/modelNames.ts";
import { readForTab, readJson, readRaw, watchStored, writeForTab, writeJson } from "../services/storage.ts";
import { useStableCallback, useStableRecord } from "../stable.ts";

export const LAYOUT_MODES = ["auto", "device", "spread"] as const;
export const FAMILIES: readonly ModelFamily[] = ["ti", "casio", "hp"];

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

export const DEFAULT_FAMILY_MODELS: FamilyModels = { ti: defaultModelId, casio: "casio991", hp: "hp15c" };

export const DEFAULT_PREFS: Prefs = {
  pixelGraph: false,
  stackView: true,
  haptics: true,
  historyDock: true,
  drawGraphs: false,
  bigKeys: true,
};

function readInitialModel(): string {
  const entry = getModelInfo(readForTab("model") ?? readJson<string>("model", defaultModelId));
  return entry && modelStatus(entry) !== "soon" ? entry.id : defaultModelId;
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
function useStored<T>(name: string, read: () => T) {
  const [held, hold] = useState(() => ({ value: read(), isStored: readRaw(name) !== null }));
  useEffect(() => {
    if (!held.isStored) writeJson(name, held.value);
  }, [name, held]);
  const setValue = useCallback((next: T | ((value: T) => T)) => {
    hold((last) => {
      const value = next instanceof Function ? next(last.value) : next;
      return Object.is(value, last.value) ? last : { value, isStored: false };
    });
  }, []);
  /** What another tab has stored isn't written again, or tabs of two versions would answer each other for ever. */
  const takeOver = useStableCallback(() => hold({ value: read(), isStored: true }));
  return [held.value, setValue, takeOver] as const;
}

/** The same for settings that all tabs and devices share. */
function useShared<T>(name: string, read: () => T) {
  const [value, setValue, takeOver] = useStored(name, read);
  useEffect(() => watchStored(name, takeOver), [name, takeOver]);
  return [value, setValue] as const;
}

/** The calculator page's stored records, read once and written back whenever they change. */
export function useStoredSettings() {
  // Which model is open stays each tab's own, also over a reload once another tab has stored a different one.
  const [model, setModel] = useStored("model", readInitialModel);
  useEffect(() => {
    const keep = () => writeForTab("model", model);
    if (readForTab("model") !== null) keep();
    return watchStored("model", keep);
  }, [model]);
  const [familyModels, setFamilyModels] = useShared("familyModel", readFamilyModels);
  const [skin, setSkin] = useShared("skin", readSkin);
  const [appearance, setAppearance] = useShared("appearance", readAppearance);
  const [prefs, setPrefs] = useShared("prefs", readPrefs);
  const [layoutModes, setLayoutModes] = useShared("layoutMode", () =>
    soundEntries(readJson("layoutMode", null), isOneOf(...LAYOUT_MODES)),
  );
  const [letters, setLetters] = useShared("letters", () =>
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
