import type { GraphErrorInfo } from "../evaluate/index.ts";
import type { GraphNode } from "../language/index.ts";

/** The line data ~ model. */
export interface RegressionDefinition {
  /** The data. */
  readonly lhs: GraphNode;
  /** The model. */
  readonly rhs: GraphNode;
  /** The unknowns of the model. */
  readonly params: readonly string[];
}

export interface RegressionResult {
  /** The unknowns with their fitted values. */
  readonly params: readonly (readonly [name: string, value: number])[];
  /** The coefficient of determination; NaN for data without spread. */
  readonly r2: number;
  /** The fitted model over x, when it depends on one list of data. */
  readonly curve?: (x: number) => number;
}

/** Sorts names into those that nothing defines and those whose definition failed. */
export type NameResolver = (names: Iterable<string>) => {
  readonly missing: readonly string[];
  readonly failed: readonly string[];
};

export function isFitFailure(result: RegressionResult | GraphErrorInfo): result is GraphErrorInfo {
  return "key" in result;
}
