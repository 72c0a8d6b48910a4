import type { Expr } from "../tree/expr.ts";
import { stepText } from "./display/stepText.ts";
import type { Step } from "./records.ts";

export type StepDetails = Pick<Step, "vars" | "work" | "focus">;

/** Equal expressions that are written with the same signs differ in nothing but their order. */
const signsOf = (e: Expr): string => [...stepText(e).replaceAll("+", "")].sort().join("");

/** Steps being written: each begins with the state that the one before left. */
export class Derivation {
  readonly steps: Step[] = [];
  state: Expr;

  constructor(start: Expr) {
    this.state = start;
  }

  step(ruleKey: string, after: Expr, { work, ...details }: StepDetails = {}): void {
    const isNews = work !== undefined && stepText(work) !== stepText(after);
    this.steps.push({ ruleKey, before: this.state, ...(isNews && { work }), after, ...details });
    this.state = after;
  }

  /** Goes on to the engine's own form. Terms in another order are no step of their own. */
  finish(answer: Expr, ruleKey = "simplify", details: StepDetails = {}): void {
    const isReached = stepText(this.state) === stepText(answer) || signsOf(this.state) === signsOf(answer);
    if (isReached && this.steps.length > 0) this.endAt(answer);
    else if (!isReached) {
      // Splitting (x − 7)/8 into x/8 − 7/8 doesn't simplify it.
      const isLonger = stepText(answer).length > stepText(this.state).length;
      this.step(ruleKey === "simplify" && isLonger ? "calculatorForm" : ruleKey, answer, details);
    }
  }

  /** Lets the last step end at the engine's own form of what it reached. */
  endAt(answer: Expr): void {
    const last = this.steps.pop();
    if (last) this.steps.push({ ...last, after: answer });
    this.state = answer;
  }
}
