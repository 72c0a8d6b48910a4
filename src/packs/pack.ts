export type ModelFamily = "ti" | "casio" | "hp";

export type KeyStyle = "fn" | "num" | "op" | "menu" | "alpha" | "nav" | "clear" | "enter" | "shift";

/** One key of a pack row. An empty id, or one that begins with "_", is a gap. */
export interface KeyDef {
  readonly id: string;
  readonly label: string;
  readonly shift?: string;
  readonly alpha?: string;
  readonly style?: KeyStyle;
  /** Accessible name: a translation key or a plain text. */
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
}

export interface Dpad {
  readonly up: string;
  readonly down: string;
  readonly left: string;
  readonly right: string;
}

/** One model's keyboard and display. */
export interface ModelPack {
  readonly model: string;
  readonly family: ModelFamily;
  readonly displayName: string;
  readonly screen: ScreenSpec;
  readonly dpad?: Dpad;
  readonly rows: readonly (readonly KeyDef[])[];
  /** Computer key name → key id, or several ids joined by "+" that are pressed in order. */
  readonly keyboard: Readonly<Record<string, string>>;
}

export function isGap(key: KeyDef): boolean {
  return key.id === "" || key.id.startsWith("_");
}
