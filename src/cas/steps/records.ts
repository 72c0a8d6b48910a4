import type { Expr } from "../tree/expr.ts";

export type ExplanationCategory =
  | "linear"
  | "proportion"
  | "quadratic"
  | "system"
  | "arithmetic"
  | "fraction"
  | "percent"
  | "expand"
  | "factor"
  | "rational"
  | "log"
  | "exponent"
  | "derivative"
  | "integral"
  | "limit";

/** Ways to solve a quadratic equation: by roots, by factoring, by the formula, by completing the square. */
export type SolvingMethod = "sqrt" | "factor" | "formula" | "square";

export type StepVars = Readonly<Record<string, string>>;

/**
 * One line on the board. Its expressions are built raw, as a student writes them, and may hold the display
 * markers. Several lines are a conjunction; alternatives are a disjunction; true means that every number is a
 * solution, false that there is none.
 */
export interface Step {
  /** The rule applied; its sentence is the text `steps.rule.<ruleKey>`. */
  readonly ruleKey: string;
  /** What the placeholders of the sentence stand for, as display text. */
  readonly vars?: StepVars;
  readonly before: Expr;
  /** The operation being carried out, shown between the rule and the new state. */
  readonly work?: Expr;
  readonly after: Expr;
  /** The part of the new state that changed. */
  readonly focus?: Expr;
}

export interface Explanation {
  readonly category: ExplanationCategory;
  readonly problem: Expr;
  /** Empty only when the problem is already in its final form, such as x = 5. */
  readonly steps: readonly Step[];
  readonly result: Expr;
  /** The methods that a quadratic equation offers, in display order, and the one used. */
  readonly methods?: readonly SolvingMethod[];
  readonly method?: SolvingMethod;
  /** The key of a text shown with the answer. */
  readonly noteKey?: string;
}

export interface ExplainOptions {
  /** The method that the person chose; one that the equation doesn't offer is ignored. */
  readonly method?: SolvingMethod;
}
