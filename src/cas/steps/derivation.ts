import type { Expr } from "../tree/expr.ts";
import type { Step } from "./records.ts";

export type StepDetails = Pick<Step, "vars" | "work" | "focus">;

/** Steps being written: each begins with the state that the one before left. */
export class Derivation {
  readonly steps: Step[] = [];
  state: Expr;

  constructor(start: Expr) {
    this.state = start;
  }

  step(ruleKey: string, after: Expr, details: StepDetails = {}): void {
    this.steps.push({ ruleKey, before: this.state, after, ...details });
    this.state = after;
  }

  /** Lets the last step end at the engine's own form of what it reached. */
  endAt(answer: Expr): void {
    const last = this.steps.pop();
    if (last) this.steps.push({ ...last, after: answer });
    this.state = answer;
  }
}
