export type KeyLayer = "shift" | "alpha";

export interface PrefixKey {
  readonly layer: KeyLayer;
  /** Which half of a two-part shift legend the key selects. */
  readonly part?: 0 | 1;
}

export interface ModelKeyInfo {
  readonly prefixes: Readonly<Record<string, PrefixKey>>;
  /** What the help texts call the layers. */
  readonly names: Readonly<Partial<Record<KeyLayer, string>>>;
  /** The keys that bring a fresh machine to a known screen. */
  readonly start: readonly string[];
}

const shift: PrefixKey = { layer: "shift" };
const alpha: PrefixKey = { layer: "alpha" };

export const modelKeyInfo: Readonly<Record<string, ModelKeyInfo | undefined>> = {
  ti84: {
    prefixes: { "2nd": shift, alpha },
    names: { shift: "2nd", alpha: "alpha" },
    start: ["2nd", "mode", "clear", "clear"],
  },
  ti30: { prefixes: { "2nd": shift }, names: { shift: "2nd" }, start: ["2nd", "mode", "clear", "clear"] },
  ba2: { prefixes: { "2nd": shift }, names: { shift: "2ND" }, start: ["2nd", "cpt", "clr", "clr"] },
  nspire: {
    prefixes: { ctrl: shift, shift: alpha },
    names: { shift: "ctrl", alpha: "shift" },
    start: ["esc", "esc"],
  },
  casio991: {
    prefixes: { shift, alpha },
    names: { shift: "SHIFT", alpha: "ALPHA" },
    start: ["menu", "1", "ac"],
  },
  casiocg: {
    prefixes: { shift, alpha },
    names: { shift: "SHIFT", alpha: "ALPHA" },
    start: ["menu", "1", "ac"],
  },
  hp15c: { prefixes: { f: shift, g: alpha }, names: { shift: "f", alpha: "g" }, start: [] },
  hp12c: { prefixes: { f: shift, g: alpha }, names: { shift: "f", alpha: "g" }, start: [] },
  hp42s: { prefixes: { shift }, names: { shift: "⇧" }, start: ["exit", "exit"] },
  hp48: {
    prefixes: { lshift: { layer: "shift", part: 0 }, rshift: { layer: "shift", part: 1 }, alpha },
    names: { shift: "◀ / ▶", alpha: "α" },
    start: [],
  },
};
