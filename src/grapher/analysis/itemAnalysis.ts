import type { GraphErrorInfo, GraphPoint, GraphScope, GraphValue } from "../evaluate/index.ts";
import type { RegressionResult } from "../regression/index.ts";

/** What a line turned out to be. */
export type ItemKind =
  | "empty"
  | "error"
  /** y = f(x). */
  | "fx"
  /** x = g(y). */
  | "fy"
  /** f(x) = …; drawn when its only input is x. */
  | "fndef"
  | "polar"
  | "param"
  | "points"
  | "implicit"
  | "region"
  | "regression"
  /** a = … */
  | "define"
  /** An expression to work out. */
  | "value"
  | "table"
  | "note"
  | "folder";

export type RealFunction = (x: number) => number;
export type PlaneFunction = (x: number, y: number) => number;
export type Inequality = "<" | ">" | "≤" | "≥";

/** What is wrong with a line. */
export type ItemError = GraphErrorInfo;

/** An equation or inequality over the plane. */
export interface PlaneDifference {
  /** The left side minus the right side. */
  readonly F: PlaneFunction;
  /** The magnitude of the larger side: what is tiny beside it is rounding. */
  readonly size: PlaneFunction;
}

export interface RegionCondition extends PlaneDifference {
  readonly op: Inequality;
}

/** A region beside one curve: y = f(x) for the axis y, x = f(y) for the axis x. */
export interface ExplicitBoundary {
  readonly axis: "x" | "y";
  readonly f: RealFunction;
  readonly op: Inequality;
}

export interface TableColumnResult {
  /** The column's place in the table. */
  readonly col: number;
  readonly points: readonly GraphPoint[];
  readonly error?: ItemError;
  /** The column's values, row by row; NaN where there is none. */
  readonly cells: readonly number[];
  /** Worked out from the first column. */
  readonly computed?: boolean;
}

export interface ItemAnalysis {
  readonly id: string;
  readonly kind: ItemKind;
  readonly error?: ItemError;
  /** Names that have to be defined before the line works. */
  readonly missing?: readonly string[];
  /** The line compares a function that another one defines: f(x)=0 and f(x)=g(x) are meant to find places. */
  readonly asksWhere?: true;
  readonly value?: GraphValue;
  readonly slider?: { readonly name: string; readonly value: number };
  /** The sliders that move when the point is dragged. */
  readonly drag?: { readonly x?: string; readonly y?: string };
  /** The points to draw. */
  readonly points?: readonly GraphPoint[];
  /** The curves of one line: several when there is a list in it. */
  readonly fns?: readonly RealFunction[];
  /** Every function of `fns` surely has a value everywhere. */
  readonly isWhole?: boolean;
  readonly param?: { readonly fx: readonly RealFunction[]; readonly fy: readonly RealFunction[] };
  /** Where the parameter t or θ begins and ends. */
  readonly range?: readonly [start: number, end: number];
  /** Radians per unit of θ, when that isn't 1. */
  readonly thetaScale?: number;
  /** The curve is where both sides are equal. */
  readonly implicit?: PlaneDifference;
  readonly region?: { readonly conds: readonly RegionCondition[]; readonly explicit?: ExplicitBoundary };
  readonly regression?: RegressionResult;
  /** The letters of a fit's model that have a value from elsewhere, and the number of the line that gives it. */
  readonly taken?: readonly { readonly name: string; readonly value: number; readonly line: number }[];
  readonly table?: readonly TableColumnResult[];
  /** For each column, the rows in which something is typed that is no number. */
  readonly wrongCells?: readonly (readonly number[])[];
  /** Differs whenever the drawn curve may differ. */
  readonly sig?: string;
}

export interface DocAnalysis {
  readonly byId: ReadonlyMap<string, ItemAnalysis>;
  readonly scope: GraphScope;
  /** The lines that define the sliders, by the slider's name. */
  readonly sliders: ReadonlyMap<string, string>;
  /** The graphs of the challenge. */
  readonly targets: readonly ItemAnalysis[];
}

/** x, y, r, θ and t are what curves are made of: no line can define them. */
export const graphVariables: readonly string[] = ["x", "y", "r", "θ", "t"];
