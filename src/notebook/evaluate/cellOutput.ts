import type { AdvRequest } from "../../advanced/index.ts";
import type { Expr } from "../../cas/index.ts";
import type { DataTable } from "../data/dataTable.ts";
import type { Plot3DSpec, PlotSpec } from "../plots/plotSpec.ts";
import type { Hint } from "./hint.ts";

/** What a run has found out about one cell. */
export type CellOutput =
  | { readonly kind: "text" }
  | { readonly kind: "math"; readonly lines: readonly MathLine[] }
  | { readonly kind: "plot2d"; readonly plot: PlotSpec; readonly hints?: readonly Hint[] }
  | { readonly kind: "plot3d"; readonly plot: Plot3DSpec }
  | { readonly kind: "error"; readonly error: string; readonly hints?: readonly Hint[] }
  /** The plot needs a value that is still being computed. */
  | { readonly kind: "waiting" }
  | DataOutput;

export interface DataOutput {
  readonly kind: "data";
  readonly table: DataTable;
  /** The rows before filtering. */
  readonly total: number;
  /** The lists that other cells can use, as they write them: t.height. */
  readonly bound: readonly string[];
  /** Why the filter wasn't used. */
  readonly error?: string;
}

/** Whether the advanced engine has yet to find something that the output needs. */
export function isOpen(output: CellOutput): boolean {
  if (output.kind !== "math") return output.kind === "waiting";
  return output.lines.some(({ adv }) => adv?.status === "pending" || adv?.status === "waiting");
}

/** Whether there is something to see. A math cell has no lines if it held only comments, or nothing, when it ran. */
export function showsResult(output: CellOutput | undefined): boolean {
  if (output?.kind === "math") return output.lines.length > 0;
  return output?.kind === "data" ? output.table.columns.length > 0 : output !== undefined;
}

export type CellOutputs = ReadonlyMap<string, CellOutput>;

/** An evaluated line of a math cell. */
export interface MathLine {
  readonly input: string;
  readonly value?: Expr;
  readonly isApprox?: boolean;
  /** The decimal companion of an exact constant. */
  readonly approx?: Expr;
  /** The name that the line assigned or defined. */
  readonly stored?: string;
  readonly error?: string;
  readonly note?: string;
  readonly hints?: readonly Hint[];
  readonly table?: TextTable;
  readonly adv?: AdvLineState;
  /** Whether the advanced engine may know more. */
  readonly suggest?: boolean;
}

export interface TextTable {
  readonly headers: readonly string[];
  readonly rows: readonly (readonly string[])[];
}

/** How far the advanced engine is with a line. */
export type AdvLineState =
  /** The line needs a value that is still being computed. */
  | { readonly status: "waiting" }
  | { readonly status: "pending"; readonly key: string; readonly req: AdvRequest }
  | AdvDone
  | AdvFailure;

export interface AdvDone {
  readonly status: "done";
  readonly key: string;
  readonly tex: string;
  readonly notes?: readonly string[];
  /** The line's value can't be drawn as well as its LaTeX. */
  readonly preferTex?: boolean;
}

export interface AdvFailure {
  readonly status: "error";
  /** A code of the engine. */
  readonly error: string;
  readonly detail?: string;
  readonly key?: string;
}
