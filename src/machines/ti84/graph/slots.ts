import type { Token } from "../tokens.ts";

export type GraphMode = "func" | "par" | "pol";
export type CurveStyle = "line" | "thick" | "dot";

/** One line of the Y= editor. A parametric pair is ruled by its X slot's `on`, `color` and `style`. */
export interface YSlot {
  readonly toks: readonly Token[];
  readonly on: boolean;
  readonly color: string;
  readonly style: CurveStyle;
}

export const curvePalette: readonly string[] = [
  "blue",
  "red",
  "black",
  "magenta",
  "green",
  "orange",
  "brown",
  "navy",
  "lightblue",
  "yellow",
  "white",
  "lightgray",
  "gray",
  "darkgray",
];

const oneToSix = [1, 2, 3, 4, 5, 6] as const;

/** The slots of each graph mode, in the order of the Y= editor. */
export const slotNames: Readonly<Record<GraphMode, readonly string[]>> = {
  func: ["Y1", "Y2", "Y3", "Y4", "Y5", "Y6", "Y7", "Y8", "Y9", "Y0"],
  par: oneToSix.flatMap((pair) => [`X${pair}T`, `Y${pair}T`]),
  pol: oneToSix.map((number) => `r${number}`),
};

/** The token of the X,T,θ,n key, and the variable of the mode's functions. */
export const modeVariables: Readonly<Record<GraphMode, string>> = { func: "X", par: "T", pol: "θ" };

export const paletteColor = (index: number): string => curvePalette[index % curvePalette.length] ?? "blue";

export const isParametricSlot = (name: string): boolean => /^[XY][1-6]T$/.test(name);

/** A parametric pair is switched, coloured and styled through its X slot. */
export const rulingSlot = (name: string): string => (isParametricSlot(name) ? name.replace("Y", "X") : name);

/** The slots that the evaluator knows by name; parametric ones are written out in place. */
export const isFunctionSlot = (name: string): boolean => /^(Y[0-9]|r[1-6])$/.test(name);

export const slotVariable = (name: string): string =>
  isParametricSlot(name) ? modeVariables.par : name.startsWith("r") ? modeVariables.pol : modeVariables.func;

const emptySlot = (color: string): YSlot => ({ toks: [], on: true, color, style: "line" });

/** A new machine's slots: all empty, on, each in its own colour; the two of a pair share one. */
export function defaultSlots(): Record<string, YSlot> {
  const slots: Record<string, YSlot> = {};
  for (const mode of ["func", "par", "pol"] as const) {
    slotNames[mode].forEach((name, index) => {
      slots[name] = emptySlot(paletteColor(mode === "par" ? Math.floor(index / 2) : index));
    });
  }
  return slots;
}
