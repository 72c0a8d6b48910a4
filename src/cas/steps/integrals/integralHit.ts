import { toDisplayText } from "../../text/linearText.ts";
import type { Expr } from "../../tree/expr.ts";
import type { RuleHit } from "../derivatives/pendingCalls.ts";

/** A new variable and what it stands for. */
export interface Substitution {
  readonly name: string;
  readonly inner: Expr;
}

export interface IntegralHit extends RuleHit {
  /** Has to be undone once the integral in the new variable is found. */
  readonly substitution?: Substitution;
}

/** What stands before dx gets parentheses when it is a sum. */
export function factorText(e: Expr): string {
  return e.k === "add" ? `(${toDisplayText(e)})` : toDisplayText(e);
}
