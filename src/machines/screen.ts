import type { MathNode } from "../base/mathNode.ts";

/**
 * What a calculator's display shows at one moment: plain data, never changed once returned.
 * Whoever needs a variant makes a copy, so renderers may compare screens by identity.
 */
export type Screen = TextScreen | RpnScreen | GraphScreenData | TableScreen;

export interface TextScreen {
  readonly kind: "text";
  readonly ind: ScreenIndicators;
  readonly lines: readonly ScreenLine[];
  /**
   * What people may type by name here, and the keys that choose it from a menu. A blank or bracket at its end comes with
   * it, as in "Disp ". Where it has small letters, a text is being typed, in which sin is no function.
   */
  readonly names?: Readonly<Record<string, readonly string[]>>;
}

export interface RpnScreen {
  readonly kind: "rpn";
  readonly ind: ScreenIndicators;
  /** X first, then Y, Z, T and further levels. */
  readonly stack: readonly ScreenLine[];
  /** The number being keyed in; stands in place of X. */
  readonly entry?: ScreenLine;
  /** An error, a program line or a prompt. */
  readonly message?: string;
}

export interface GraphScreenData {
  readonly kind: "graph";
  readonly ind: ScreenIndicators;
  readonly window: ScreenWindow;
  readonly axes: boolean;
  readonly grid: boolean;
  /** Drawn in this order, later ones over earlier ones. */
  readonly curves: readonly GraphCurve[];
  readonly points?: readonly GraphPoint[];
  readonly cursor?: GraphCursor;
  readonly shade?: readonly ShadeSpec[];
  readonly top?: readonly ScreenLine[];
  readonly bottom?: readonly ScreenLine[];
}

export interface TableScreen {
  readonly kind: "table";
  readonly ind: ScreenIndicators;
  readonly header: readonly string[];
  readonly rows: readonly (readonly string[])[];
  readonly selected?: { readonly row: number; readonly col: number };
  readonly bottom?: readonly ScreenLine[];
}

export type CursorKind = "insert" | "overwrite" | "2nd" | "alpha";

export interface ScreenLine {
  readonly text: string;
  readonly align?: "left" | "center" | "right";
  readonly inverse?: boolean;
  readonly dim?: boolean;
  /** Blanks align its columns with those of the lines beside it, as in a matrix. */
  readonly columns?: boolean;
  /** Natural displays draw this; `text` holds the same content for everyone else. */
  readonly math?: MathNode;
  readonly cursorCol?: number;
  readonly cursorKind?: CursorKind;
  /** Written by a program since it was started or last answered; also the line that waits for an answer to it. */
  readonly fresh?: boolean;
  /** The labels of the menu keys below the display, each to stand above its key; `text` holds them in one line. */
  readonly keys?: readonly string[];
}

export type AngleUnit = "DEG" | "RAD" | "GRAD";

export interface ScreenIndicators {
  readonly shift?: boolean;
  readonly alpha?: boolean;
  readonly angle?: AngleUnit;
  /** The machine is working and wants `tick()` calls. */
  readonly busy?: boolean;
  readonly extra?: readonly string[];
}

export interface ScreenWindow {
  readonly xmin: number;
  readonly xmax: number;
  readonly ymin: number;
  readonly ymax: number;
  readonly xscl: number;
  readonly yscl: number;
}

export type Point = readonly [x: number, y: number];
export type Polyline = readonly Point[];

export interface GraphCurve {
  readonly id: string;
  /** A palette colour name or any CSS colour. */
  readonly color: string;
  readonly style?: "line" | "thick" | "dot";
  /** A break in the curve starts a new polyline. */
  readonly segments: readonly Polyline[];
}

export interface GraphPoint {
  readonly x: number;
  readonly y: number;
  readonly mark?: "box" | "plus" | "dot";
}

export interface GraphCursor {
  readonly x: number;
  readonly y: number;
  readonly label?: string;
}

export interface ShadeSpec {
  readonly curveId: string;
  readonly from: number;
  readonly to: number;
}
