import type { Expr } from "../../tree/expr.ts";
import type { StepVars } from "../records.ts";

/** A law that applies to an expression as a whole. */
export interface LawHit {
  readonly ruleKey: string;
  readonly vars?: StepVars;
  /** What the law makes of the expression. */
  readonly value: Expr;
  /** The same while the law is being carried out. */
  readonly work?: Expr;
}
