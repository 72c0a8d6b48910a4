export interface GraphPoint {
  readonly x: number;
  readonly y: number;
}

export type GraphEntry = number | GraphPoint;
/** Lists never hold lists. */
export type GraphList = readonly GraphEntry[];
/** What an expression is worth. Truth is 1 and everything else is not. */
export type GraphValue = GraphEntry | GraphList;

/** What arithmetic without a meaning for points gives. */
export const NAN_POINT: GraphPoint = { x: Number.NaN, y: Number.NaN };

export function isList(value: GraphValue): value is GraphList {
  return Array.isArray(value);
}

export function isPoint(value: GraphValue | undefined): value is GraphPoint {
  return typeof value === "object" && !Array.isArray(value);
}

export const entriesOf = (value: GraphValue): GraphList => (isList(value) ? value : [value]);

export function toNumber(value: GraphValue | undefined): number {
  return typeof value === "number" ? value : Number.NaN;
}

/** The value as a list in which everything that is no number counts as NaN. */
export function toNumberList(value: GraphValue): readonly number[] {
  return entriesOf(value).map(toNumber);
}

/** A point, or a list of nothing but points; none for other values and for the empty list. */
export function toPointList(value: GraphValue): readonly GraphPoint[] | undefined {
  const entries = entriesOf(value);
  return entries.length > 0 && entries.every(isPoint) ? entries : undefined;
}
