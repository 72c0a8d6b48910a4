/*
 * Puts each skin together from its key and body colours, a screen palette and, for some, a table
 * of family keys. The body and key colours become CSS properties once, when the module loads;
 * skinCssVars adds those that depend on the model's family on each call. A caller goes from a
 * stored name through getSkin to a Skin, and from there with a family to the full set of
 * properties. SKINS serves both as the list to choose from and as the source of the default, so
 * its order matters twice.
 */
import type { ModelFamily } from "../../packs/pack.ts";
import {
  chalkFamilyKeys,
  contrastFamilyKeys,
  DEFAULT_FAMILY_KEYS,
  type FamilyKeys,
  mintFamilyKeys,
} from "./familyKeys.ts";
import { type LcdPalette, lcdPalettes } from "./lcdPalettes.ts";
import { type SkinColors, skinVars } from "./skinColors.ts";

/**
 * A new name here also needs an entry in SKINS; the compiler doesn't notice when that is missing,
 * and getSkin would then answer with graphite.
 */
export type SkinId = "graphite" | "chalk" | "ocean" | "sunset" | "mint" | "contrast";

/** The colour scheme of the drawn device. */
export interface Skin {
  readonly id: SkinId;
  /** Shown by the skin picker in bands of 55 %, 25 % and 20 %. */
  readonly swatch: readonly [string, string, string];
  /** CSS custom properties. */
  readonly vars: Readonly<Record<string, string>>;
  /**
   * Palettes can be shared: mint uses the one of chalk, so a change to that palette shows in both.
   */
  readonly lcd: LcdPalette;
  /** Replaces `DEFAULT_FAMILY_KEYS`. */
  readonly family?: FamilyKeys;
}

/**
 * Leaves out `keyEdge` and `hi`, so skinVars fills in its fallbacks, a dark shadow and a faint
 * white highlight that suit dark keys. Ocean and sunset do the same.
 */
const graphite: SkinColors = {
  body1: "#272a30",
  body2: "#1b1d22",
  edge: "rgba(255,255,255,0.06)",
  bezel: "#121317",
  bezelEdge: "rgba(255,255,255,0.05)",
  num: "#4a4f58",
  numFg: "#f3f4f6",
  fn: "#2f3239",
  fnFg: "#e8eaee",
  op: "#3b3f47",
  opFg: "#f3f4f6",
  nav: "#5a5f68",
  navFg: "#f3f4f6",
  enter: "#5b616b",
  enterFg: "#ffffff",
  clear: "#3b3f47",
  clearFg: "#ffb4a8",
  menu: "#3a3e46",
  menuFg: "#e8eaee",
};

/**
 * Light keys need a softer shadow and a stronger highlight than the fallbacks give, so both are
 * set here. The enter key goes the other way, dark with a white label.
 */
const chalk: SkinColors = {
  body1: "#f1efe9",
  body2: "#e2dfd7",
  edge: "rgba(0,0,0,0.06)",
  bezel: "#2a2c30",
  bezelEdge: "rgba(255,255,255,0.06)",
  num: "#ffffff",
  numFg: "#202226",
  fn: "#d9d6cf",
  fnFg: "#26282c",
  op: "#c9c6bf",
  opFg: "#202226",
  nav: "#e9e6df",
  navFg: "#202226",
  enter: "#3a3d43",
  enterFg: "#ffffff",
  clear: "#d9d6cf",
  clearFg: "#a73327",
  menu: "#cfcbc3",
  menuFg: "#26282c",
  keyEdge: "rgba(60,50,30,0.30)",
  hi: "rgba(255,255,255,0.7)",
};

/**
 * The enter key has little room: white on "#377ba8" has a contrast of about 4.6, and the tests
 * demand 4.5. A lighter fill would fail.
 */
const ocean: SkinColors = {
  body1: "#173a57",
  body2: "#0e263b",
  edge: "rgba(255,255,255,0.07)",
  bezel: "#0a1a28",
  bezelEdge: "rgba(255,255,255,0.06)",
  num: "#2c5a80",
  numFg: "#f2f8fc",
  fn: "#1c4364",
  fnFg: "#dfeef8",
  op: "#24506f",
  opFg: "#f2f8fc",
  nav: "#3a6d94",
  navFg: "#f2f8fc",
  enter: "#377ba8",
  enterFg: "#ffffff",
  clear: "#24506f",
  clearFg: "#ffc0b0",
  menu: "#21496a",
  menuFg: "#dfeef8",
};

/**
 * White on the enter key's "#b65a41" also comes to about 4.6, just above the limit of 4.5.
 */
const sunset: SkinColors = {
  body1: "#45202f",
  body2: "#2b1320",
  edge: "rgba(255,255,255,0.07)",
  bezel: "#1c0c15",
  bezelEdge: "rgba(255,255,255,0.06)",
  num: "#6b3446",
  numFg: "#fff4ee",
  fn: "#52273a",
  fnFg: "#ffe6dc",
  op: "#7c3b47",
  opFg: "#fff4ee",
  nav: "#8a4a55",
  navFg: "#fff4ee",
  enter: "#b65a41",
  enterFg: "#ffffff",
  clear: "#5e2c3e",
  clearFg: "#ffd27a",
  menu: "#5a2a3c",
  menuFg: "#ffe6dc",
};

/**
 * Light like chalk, and with its own shadow and highlight for the same reason. The legends come
 * from `mintFamilyKeys` and must stay readable on both body colours.
 */
const mint: SkinColors = {
  body1: "#dff2e9",
  body2: "#c7e5d6",
  edge: "rgba(0,0,0,0.06)",
  bezel: "#1f3a32",
  bezelEdge: "rgba(255,255,255,0.06)",
  num: "#ffffff",
  numFg: "#17302a",
  fn: "#b9dccb",
  fnFg: "#17302a",
  op: "#a6d1bd",
  opFg: "#17302a",
  nav: "#eef8f3",
  navFg: "#17302a",
  enter: "#2b8363",
  enterFg: "#ffffff",
  clear: "#b9dccb",
  clearFg: "#a43226",
  menu: "#acd5c2",
  menuFg: "#17302a",
  keyEdge: "rgba(20,60,45,0.28)",
  hi: "rgba(255,255,255,0.7)",
};

/**
 * Most keys are as black as the body, so the white edges have to set them apart. The enter key is
 * inverted, and `hi` is fully transparent, which leaves no highlight.
 */
const contrast: SkinColors = {
  body1: "#000000",
  body2: "#000000",
  edge: "#ffffff",
  bezel: "#000000",
  bezelEdge: "#ffffff",
  num: "#000000",
  numFg: "#ffffff",
  fn: "#000000",
  fnFg: "#ffffff",
  op: "#000000",
  opFg: "#ffffff",
  nav: "#000000",
  navFg: "#ffffff",
  enter: "#ffffff",
  enterFg: "#000000",
  clear: "#000000",
  clearFg: "#ffffff",
  menu: "#000000",
  menuFg: "#ffffff",
  keyEdge: "#ffffff",
  hi: "rgba(0,0,0,0)",
};

/** In the order in which the settings list them. */
export const SKINS: readonly Skin[] = [
  {
    id: "graphite",
    swatch: ["#23262c", "#3a3e46", "#3d7be0"],
    vars: skinVars(graphite),
    lcd: lcdPalettes.graphite,
  },
  {
    id: "chalk",
    swatch: ["#eceae4", "#ffffff", "#3d7be0"],
    vars: skinVars(chalk),
    lcd: lcdPalettes.chalk,
    family: chalkFamilyKeys,
  },
  { id: "ocean", swatch: ["#12304a", "#1f4d70", "#4fb3e8"], vars: skinVars(ocean), lcd: lcdPalettes.ocean },
  {
    id: "sunset",
    swatch: ["#3a1d2e", "#6b2f3f", "#ff9b5e"],
    vars: skinVars(sunset),
    lcd: lcdPalettes.sunset,
  },
  {
    id: "mint",
    swatch: ["#d7efe4", "#ffffff", "#2fae84"],
    vars: skinVars(mint),
    lcd: lcdPalettes.chalk,
    family: mintFamilyKeys,
  },
  {
    id: "contrast",
    swatch: ["#000000", "#ffffff", "#ffd400"],
    vars: skinVars(contrast),
    lcd: lcdPalettes.contrast,
    family: contrastFamilyKeys,
  },
];

/** Stored and shared skin names may be old or unknown; those get the default skin. */
export function getSkin(id: string | null | undefined): Skin {
  // The first entry is the default, so graphite has to stay in front. Null and undefined equal no
  // id and end up there too.
  return SKINS.find((skin) => skin.id === id) ?? SKINS[0]!;
}

/** Every custom property that the device's style sheet reads. */
export function skinCssVars(skin: Skin, family: ModelFamily): Record<string, string> {
  // The skin's own table wins as a whole: mint with "ti" gives the shift legend "#245dbe", while
  // ocean, which has no table, gives the default "#6ea2ff".
  const keys = (skin.family ?? DEFAULT_FAMILY_KEYS)[family];
  return {
    ...skin.vars,
    "--k-shift": keys.shift,
    "--k-shift-fg": keys.shiftFg,
    "--lg-shift": keys.shiftLegend,
    "--k-alpha": keys.alpha,
    "--k-alpha-fg": keys.alphaFg,
    "--lg-alpha": keys.alphaLegend,
    "--lcd-bg": skin.lcd.bg,
    "--lcd-bg2": skin.lcd.bg2,
    "--lcd-ink": skin.lcd.ink,
  };
}
