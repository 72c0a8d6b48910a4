import { toDisplayText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import type { Expr } from "../tree/expr.ts";
import { withSettings } from "../tree/settings.ts";
import { checkAgainstSolve } from "./checkAgainstSolve.ts";
import { tryExactValue } from "./engine.ts";
import { explainProblem } from "./families.ts";
import { agreesWithModel } from "./modelAnswer.ts";
import { normaliseInput } from "./notation.ts";
import { readProblem } from "./readProblem.ts";
import type { ExplainOptions, Explanation } from "./records.ts";

/** A second argument can ask for another answer: factor(x²−2,x) splits by roots, which no family explains. */
function answersEntry(entry: Expr, { result }: Explanation): boolean {
  if (entry.k !== "fn" || entry.a.length < 2 || !["factor", "expand"].includes(entry.f)) return true;
  const answer = tryExactValue(entry);
  return answer !== null && toDisplayText(answer) === toDisplayText(result);
}

function dispatchExplanation(entry: Expr, options: ExplainOptions): Explanation | null {
  const problem = readProblem(entry);
  if (!problem) return null;
  const explanation = explainProblem(problem, options);
  if (!explanation || !answersEntry(entry, explanation)) return null;
  if (problem.kind === "equation") return checkAgainstSolve(explanation, problem.variable);
  return problem.kind === "system" ? checkAgainstSolve(explanation) : explanation;
}

/** The worked derivation of a history entry, or null when there is none that ends at the engine's answer. */
export function explain(text: string, options: ExplainOptions = {}): Explanation | null {
  try {
    const entry = parse(normaliseInput(text));
    return withSettings({ angle: "RAD", complex: "real" }, () => dispatchExplanation(entry, options));
  } catch {
    return null;
  }
}

const MOST_REMEMBERED = 500;
const answers = new Map<string, boolean>();

/** X, Ans or L₁: what a model's memory holds shows only in its answer. */
const MEMORY = /(?<!\p{L})\p{Lu}/u;

/**
 * Whether an entry has an explanation, one that ends at the model's own answer when that is given. Remembered,
 * because the history asks for every entry that it draws.
 */
export function canExplain(text: string, modelAnswer?: string): boolean {
  const entry = normaliseInput(text);
  const key = `${entry}\n${modelAnswer ?? ""}`;
  const known = answers.get(key);
  if (known !== undefined) return known;
  const explanation = modelAnswer === undefined && MEMORY.test(entry) ? null : explain(entry);
  const answer = explanation !== null && agreesWithModel(explanation.result, modelAnswer ?? "", parse(entry));
  if (answers.size > MOST_REMEMBERED) answers.clear();
  answers.set(key, answer);
  return answer;
}
