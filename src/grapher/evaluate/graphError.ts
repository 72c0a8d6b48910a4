import { type GraphErrorKey, type GraphErrorVars, GraphParseError } from "../language/index.ts";

/** A mistake in a line that shows when it is compiled or computed. */
export class GraphError extends Error {
  readonly key: GraphErrorKey;
  readonly vars: GraphErrorVars;

  constructor(key: GraphErrorKey, vars: GraphErrorVars = {}) {
    super(key);
    this.name = "GraphError";
    this.key = key;
    this.vars = vars;
  }
}

export interface GraphErrorInfo {
  readonly key: GraphErrorKey;
  readonly vars: GraphErrorVars;
}

/** What a person is told about anything that a line threw. */
export function errorInfo(thrown: unknown): GraphErrorInfo {
  const isKnown = thrown instanceof GraphParseError || thrown instanceof GraphError;
  return isKnown ? { key: thrown.key, vars: thrown.vars } : { key: "grapher.err.generic", vars: {} };
}
