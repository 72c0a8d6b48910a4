/*
 * Four colour tables, plain data with no code of their own, give the shift and alpha keys a look
 * that depends on the model's family. skins.ts attaches three of them to single skins and uses
 * DEFAULT_FAMILY_KEYS for a skin that names none. A skin's table replaces the default as a whole,
 * without merging, so it has to spell out each family even where two families share colours.
 */
import type { ModelFamily } from "../../packs/pack.ts";

/** The shift and alpha keys of one family, and the legends that those keys reach. */
export interface FamilyKeyColors {
  /**
   * The fill of the key. Its label, `shiftFg`, has to reach a contrast of 4.5 on it.
   */
  readonly shift: string;
  readonly shiftFg: string;
  /**
   * Printed on the body and not on the key, so it needs contrast with both ends of the body's
   * gradient.
   */
  readonly shiftLegend: string;
  readonly alpha: string;
  readonly alphaFg: string;
  readonly alphaLegend: string;
}

export type FamilyKeys = Readonly<Record<ModelFamily, FamilyKeyColors>>;

/**
 * Serves graphite, ocean and sunset, whose bodies are dark, so the legends are lighter than the
 * fills: "#6ea2ff" beside "#3973d1".
 */
export const DEFAULT_FAMILY_KEYS: FamilyKeys = {
  ti: {
    shift: "#3973d1",
    shiftFg: "#ffffff",
    shiftLegend: "#6ea2ff",
    alpha: "#24854c",
    alphaFg: "#ffffff",
    alphaLegend: "#4fd38a",
  },
  casio: {
    shift: "#d9a33a",
    shiftFg: "#1d1606",
    shiftLegend: "#e8b95a",
    alpha: "#cc4747",
    alphaFg: "#ffffff",
    alphaLegend: "#ff7575",
  },
  hp: {
    shift: "#d99a35",
    shiftFg: "#1d1606",
    shiftLegend: "#e6ab4f",
    alpha: "#3279b7",
    alphaFg: "#ffffff",
    alphaLegend: "#66adf0",
  },
};

/**
 * On a light body the legends turn darker than the fills: the fill "#c98d1e" would be too pale as
 * text, so its legend is "#83590b".
 */
export const chalkFamilyKeys: FamilyKeys = {
  ti: {
    shift: "#2f6fd8",
    shiftFg: "#fff",
    shiftLegend: "#245ebf",
    alpha: "#1e854e",
    alphaFg: "#fff",
    alphaLegend: "#167040",
  },
  casio: {
    shift: "#c98d1e",
    shiftFg: "#1d1606",
    shiftLegend: "#83590b",
    alpha: "#c93c3c",
    alphaFg: "#fff",
    alphaLegend: "#b02f2f",
  },
  hp: {
    shift: "#c98a22",
    shiftFg: "#1d1606",
    shiftLegend: "#86580e",
    alpha: "#2d79bc",
    alphaFg: "#fff",
    alphaLegend: "#2164a1",
  },
};

export const mintFamilyKeys: FamilyKeys = {
  ti: {
    shift: "#2f6fd8",
    shiftFg: "#fff",
    shiftLegend: "#245dbe",
    alpha: "#1a864d",
    alphaFg: "#fff",
    alphaLegend: "#156f3d",
  },
  casio: {
    shift: "#c98d1e",
    shiftFg: "#1d1606",
    shiftLegend: "#83590a",
    alpha: "#c93c3c",
    alphaFg: "#fff",
    alphaLegend: "#a82c2c",
  },
  hp: {
    shift: "#c98a22",
    shiftFg: "#1d1606",
    shiftLegend: "#86570d",
    alpha: "#2d79bc",
    alphaFg: "#fff",
    alphaLegend: "#21649f",
  },
};

/**
 * Fill and legend can be the same colour here, because black on the key and the key's colour on
 * the black body make the same contrast.
 */
export const contrastFamilyKeys: FamilyKeys = {
  ti: {
    shift: "#ffd400",
    shiftFg: "#000",
    shiftLegend: "#ffd400",
    alpha: "#00e5ff",
    alphaFg: "#000",
    alphaLegend: "#00e5ff",
  },
  casio: {
    shift: "#ffd400",
    shiftFg: "#000",
    shiftLegend: "#ffd400",
    alpha: "#ff8fb1",
    alphaFg: "#000",
    alphaLegend: "#ff8fb1",
  },
  hp: {
    shift: "#ffd400",
    shiftFg: "#000",
    shiftLegend: "#ffd400",
    alpha: "#00e5ff",
    alphaFg: "#000",
    alphaLegend: "#00e5ff",
  },
};
