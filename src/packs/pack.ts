export type ModelFamily = "ti" | "casio" | "hp";

export type KeyStyle = "fn" | "num" | "op" | "menu" | "alpha" | "nav" | "clear" | "enter" | "shift";

/** One key of a pack row. An empty id, or one that begins with "_", is a gap. */
export interface KeyDef {
  readonly id: string;
  readonly label: string;
  readonly shift?: string;
  readonly alpha?: string;
  readonly style?: KeyStyle;
  /** The message that names the key aloud, where its label alone would be misread. */
  readonly a11y?: string;
  readonly w?: number;
  readonly h?: number;
}

export interface ScreenSpec {
  readonly kind: "segment" | "natural" | "pixel";
  readonly cols: number;
  readonly rows: number;
  readonly pixelW?: number;
  readonly pixelH?: number;
  /** What a natural display shows while a prefix key waits, instead of S and A. */
  readonly layerMarks?: Readonly<Record<KeyLayer, string>>;
}

export interface Dpad {
  readonly up: string;
  readonly down: string;
  readonly left: string;
  readonly right: string;
}

export type KeyLayer = "shift" | "alpha";

/** A key that selects the layer of the next one. */
export interface PrefixKey {
  readonly layer: KeyLayer;
  /** Which half of a two-part shift legend the key selects. */
  readonly part?: 0 | 1;
  /** Pressed twice, the key holds its layer until it is pressed again. A shift key then makes letters small. */
  readonly locks?: true;
}

export interface ModelKeyInfo {
  /** By key id. */
  readonly prefixes: Readonly<Record<string, PrefixKey>>;
  /** What the help texts call the layers. */
  readonly names: Readonly<Partial<Record<KeyLayer, string>>>;
  /** The keys that bring a fresh machine to a known screen. */
  readonly start: readonly string[];
  /** Letter keys, each with another key that types the same unless a prefix key comes before it. */
  readonly doubles?: Readonly<Record<string, string>>;
}

/** The groups in which large screens lay out the keys, in the order in which they are listed and read. */
export const sectionIds = ["function", "control", "nav", "sci", "numpad", "letters"] as const;

export type SectionId = (typeof sectionIds)[number];

export interface SectionOverride {
  /** Key ids. */
  readonly assign?: Partial<Readonly<Record<SectionId, readonly string[]>>>;
  /**
   * The number pad's rows: key ids, `_` for a gap. `:w2` and `:h1` give a key another width or height
   * than it has on the device.
   */
  readonly numpad?: readonly string[];
}

/** Everything about one model that the page knows without loading its machine. */
export interface ModelPack {
  readonly model: string;
  readonly family: ModelFamily;
  readonly displayName: string;
  readonly screen: ScreenSpec;
  readonly dpad?: Dpad;
  readonly rows: readonly (readonly KeyDef[])[];
  /** Computer key name → key id, or several ids joined by "+" that are pressed in order. */
  readonly keyboard: Readonly<Record<string, string>>;
  readonly keyInfo?: ModelKeyInfo;
  /** Where keys belong to another group than their style and place on the device tell. */
  readonly sections?: SectionOverride;
  /** Works 2^3^2 out from the left, as 8². Other models read it as textbooks do, as 2^9. */
  readonly powersFromLeft?: true;
}

/** What the arrow keys of a direction pad show. */
export const arrowLabels: Readonly<Record<string, string | undefined>> = {
  up: "▲",
  down: "▼",
  left: "◀",
  right: "▶",
};

export function isGap(key: KeyDef): boolean {
  return key.id === "" || key.id.startsWith("_");
}
