import { isCalcError } from "../../numeric/index.ts";
import { RunInterrupted } from "../rpn/runBudget.ts";
import { Value42Error } from "../value42/index.ts";

/** The failures that this model knows beside those of its values. */
export type Hp42sMessage =
  | "Dimension Error"
  | "Divide by 0"
  | "Insufficient Memory"
  | "Invalid Data"
  | "Invalid Forecast Model"
  | "Invalid Type"
  | "Alpha Data Is Invalid"
  | "Label Not Found"
  | "Nonexistent"
  | "Out of Range"
  | "Restricted Operation"
  | "Stack Depth Error"
  | "Stat Math Error";

export function fail(message: Hp42sMessage): never {
  throw new Value42Error(message);
}

/** A program or the work on a matrix took too long. */
export const isInterruption = (thrown: unknown): boolean =>
  thrown instanceof RunInterrupted || (isCalcError(thrown) && thrown.kind === "ITERATIONS");

/** What the display says about anything that a key press threw. */
export function failureText(thrown: unknown): string {
  if (isInterruption(thrown)) return "Interrupted";
  return thrown instanceof Value42Error ? thrown.message : "Invalid Data";
}
