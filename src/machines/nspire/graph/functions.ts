import type { GraphSpec } from "../../contract.ts";
import type { EditItems } from "../../natural/editor/items.ts";

export type GraphMode = GraphSpec["mode"];

/** One of the nine functions. The graph types share them. */
export interface GraphFunction {
  /** f(x), r(θ), or x(t) of a parametric curve. */
  readonly items: EditItems;
  /** y(t) of a parametric curve. */
  readonly items2: EditItems;
  readonly on: boolean;
}

export const FUNCTION_COUNT = 9;

export const emptyFunction: GraphFunction = { items: [], items2: [], on: true };

export const variableOf = (mode: GraphMode): string => ({ func: "x", par: "t", pol: "θ" })[mode];

/** f1(x), r1(θ), or x1(t) and y1(t) for the two parts of a parametric curve. */
export function functionName(mode: GraphMode, index: number, part: 0 | 1 = 0): string {
  const letter = mode === "func" ? "f" : mode === "pol" ? "r" : part === 0 ? "x" : "y";
  return `${letter}${index + 1}(${variableOf(mode)})`;
}
