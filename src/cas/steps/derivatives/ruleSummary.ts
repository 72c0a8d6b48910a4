import { stepText } from "../display/stepText.ts";
import { explain } from "../explain.ts";

/** The rules of an explanation in order, then its answer: what the tests of these families compare. */
export function ruleSummary(entry: string): string | null {
  const explanation = explain(entry);
  if (!explanation) return null;
  const { steps, result } = explanation;
  return [...steps.map(({ ruleKey }) => ruleKey), stepText(result)].join(" ");
}
