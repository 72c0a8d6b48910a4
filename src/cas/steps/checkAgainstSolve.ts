import { toDisplayText } from "../text/linearText.ts";
import { listOf, sym } from "../tree/expr.ts";
import { freeVars } from "../tree/traversal.ts";
import { engineValue } from "./engine.ts";
import type { Explanation } from "./records.ts";
import { sameSolutions } from "./solutions.ts";

/**
 * Keeps an explanation of equations only when the engine finds the same solutions, and lets it end with the
 * engine's own form of them. Without a variable, all that the problem holds are solved for.
 */
export function checkAgainstSolve(explanation: Explanation | null, variable?: string): Explanation | null {
  if (!explanation) return null;
  const { problem, result, steps } = explanation;
  const unknowns = variable === undefined ? listOf(freeVars(problem).map(sym)) : sym(variable);
  const answer = engineValue("solve", problem, unknowns);
  if (answer === null || !sameSolutions(result, answer)) return null;
  if (toDisplayText(answer) === toDisplayText(result)) return explanation;
  const last = steps.at(-1);
  return {
    ...explanation,
    result: answer,
    steps: last ? [...steps.slice(0, -1), { ...last, after: answer }] : steps,
  };
}
