/*
 * Turns whatever was thrown while a line was worked out into a plain record to keep with it,
 * including the undefined names if that was the cause.
 */
import { errorInfo, GraphError } from "../evaluate/index.ts";
import type { ItemError } from "./itemAnalysis.ts";

/** Names that nothing defines; the page offers sliders for them. */
export class MissingNames extends GraphError {
  readonly missing: readonly string[];

  /**
   * The message gets the names as one text; the list stays separate for code.
   */
  constructor(missing: readonly string[]) {
    super("grapher.err.missing", { names: missing.join(", ") });
    this.missing = missing;
  }
}

export interface LineFailure {
  readonly error: ItemError;
  readonly missing?: readonly string[];
}

export function failureOf(thrown: unknown): LineFailure {
  const error = errorInfo(thrown);
  return thrown instanceof MissingNames ? { error, missing: thrown.missing } : { error };
}
