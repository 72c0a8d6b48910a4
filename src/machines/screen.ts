import type { MathNode } from "../base/mathNode.ts";

/**
 * What a calculator's display shows at one moment: plain data, never changed once returned.
 * Whoever needs a variant makes a copy, so renderers may compare screens by identity.
 */
export type Screen = TextScreen | RpnScreen | GraphScreenData | TableScreen;

/** What people type → the keys for it. A machine makes each such table once: what is read out of it is kept by table. */
export type TypedNames = Readonly<Record<string, readonly string[]>>;

/** What people may type on a computer's keyboard where the cursor stands, beside the signs that have keys of their own. */
export interface TypingPlace {
  /**
   * Names of several letters, or of a sign that no key has. A machine may also take the name itself for a key.
   * - What stands at its end comes with it: "max(" presses max and its bracket, "Disp " its blank. Whoever goes on to type
   *   that sign gets it once. A colon marks commands that may stand alone or before any value: "End:", "Disp :".
   * - ► and → are typed as >, √ and the inverse functions as anybody writes them.
   * - Where letters are variables, MAX( and DISP count once the bracket, the blank or the end of the statement shows that
   *   no product is meant, DEGREE and Sin at once. Elsewhere capitals make no difference.
   */
  readonly names?: TypedNames;
  /**
   * Signs that press other keys here than elsewhere. Where they have an "a", a text is being typed: a function counts with
   * its bracket alone, and all else is letters.
   */
  readonly letters?: TypedNames;
}

export interface TextScreen extends TypingPlace {
  readonly kind: "text";
  readonly ind: ScreenIndicators;
  readonly lines: readonly ScreenLine[];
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

export interface GraphScreenData extends TypingPlace {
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

export interface TableScreen extends TypingPlace {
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
