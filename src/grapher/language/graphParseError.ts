import type { grapherErrors } from "../../locales/english/grapherErrors.ts";

/** What a person is told about a line. */
export type GraphErrorKey = keyof typeof grapherErrors;
export type GraphErrorVars = Readonly<Record<string, string | number>>;

/** A line that can't be read. */
export class GraphParseError extends Error {
  readonly key: GraphErrorKey;
  readonly vars: GraphErrorVars;
  /** Where it stands in the converted text; −1 when it has no place. */
  readonly pos: number;

  constructor(key: GraphErrorKey, vars: GraphErrorVars = {}, pos = -1) {
    super(key);
    this.name = "GraphParseError";
    this.key = key;
    this.vars = vars;
    this.pos = pos;
  }
}
