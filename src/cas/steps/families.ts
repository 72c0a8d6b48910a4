import { logicOf } from "../tree/expr.ts";
import { freeVars } from "../tree/traversal.ts";
import { explainExpand } from "./algebra/explainExpand.ts";
import { explainFactor } from "./algebra/explainFactor.ts";
import { explainArithmetic } from "./arithmetic/explainArithmetic.ts";
import { joinFractions } from "./arithmetic/fraction.ts";
import { explainDerivative } from "./derivatives/explainDerivative.ts";
import { stepText } from "./display/stepText.ts";
import { explainEquation } from "./equations/explainEquation.ts";
import { explainSystem } from "./equations/explainSystem.ts";
import { explainIntegral } from "./integrals/explainIntegral.ts";
import { explainExponentLog } from "./laws/explainExponentLog.ts";
import { explainRationalCancel } from "./laws/explainRationalCancel.ts";
import { explainRationalSum } from "./laws/explainRationalSum.ts";
import { explainLimit } from "./limits/explainLimit.ts";
import type { Problem, ProblemKind, ProblemOf } from "./problem.ts";
import type { ExplainOptions, Explanation, Step, StepVars } from "./records.ts";

/*
 * How a family of explanations plugs in:
 *
 * 1. It gets a folder of its own beside this file with a function that answers an `Explanation`, or null as soon
 *    as one of its preconditions fails. The first of them is always `isExactInput` (engine.ts).
 * 2. The function gets a line in the table below, under the kind of problem that it explains (problem.ts). The
 *    families of one kind are asked in the order of the table; the first explanation wins.
 * 3. Its generator of problems gets a line in `generatedProblems.ts`. The test beside that file then explains a
 *    few hundred of them and compares every single step with the engine's answer.
 *
 * Shared pieces:
 *   derivation.ts    `Derivation` writes the steps: each begins where the one before ended
 *   engine.ts        `exactValue`, `tryExactValue`, `engineValue("expand", e)`, `isExactInput`
 *   equivalence.ts   `equivalent(state, answer)`: whether a derivation has arrived
 *   display/         markers for brackets, ±, written-out operations and fractions; `cleanDisplayTree`
 *   solutions.ts     `solutionKey`, `sameSolutions`
 *
 * Nobody needs to catch what the engine throws: a failure anywhere means that there is no explanation. What the
 * kinds "equation" and "system" answer is compared with the engine's `solve` by the caller; the other families
 * end at `engineValue` themselves.
 */

export type Family<K extends ProblemKind> = (
  problem: ProblemOf<K>,
  options: ExplainOptions,
) => Explanation | null;

export const families: { readonly [K in ProblemKind]: readonly Family<K>[] } = {
  equation: [({ equation, variable }, options) => explainEquation(equation, variable, options)],
  system: [({ equations, variables }) => explainSystem(equations, variables)],
  factor: [({ expression }) => explainFactor(expression)],
  expand: [({ expression }) => explainExpand(expression)],
  comdenom: [({ expression }) => explainRationalSum(expression, true)],
  derivative: [({ expression, variable, point }) => explainDerivative(expression, variable, point)],
  integral: [({ expression, variable, bounds }) => explainIntegral(expression, variable, bounds)],
  limit: [({ expression, variable, point }) => explainLimit(expression, variable, point)],
  constant: [
    ({ expression }) => explainExponentLog(expression),
    ({ expression }) => explainArithmetic(joinFractions(expression)),
  ],
  expression: [
    ({ expression }) => explainExponentLog(expression),
    ({ expression }) => explainRationalCancel(expression),
    ({ expression }) => explainRationalSum(expression, false),
  ],
};

/** The letters of the problem, which the sentence of any rule may name as {x} and {y}. */
function lettersOf(problem: Problem): StepVars {
  if ("variable" in problem) return { x: problem.variable };
  const letters =
    problem.kind === "system"
      ? (problem.variables ?? freeVars(logicOf("and", problem.equations)))
      : freeVars(problem.expression);
  const [x = "x", y = "y"] = [...letters].sort();
  return { x, y };
}

/** What the formulas of the sentences call their own numbers and functions. */
const formulaLetters: ReadonlyMap<string, string> = new Map([
  ["standardForm", "abc"],
  ["quadraticFormula", "ab"],
  ["quadraticFormulaDouble", "ab"],
  ["standardFormSystem", "abc"],
  ["diffSquares", "ab"],
  ["sumCubes", "ab"],
  ["diffCubes", "ab"],
  ["perfectSquareTrinomial", "ab"],
  ["powerRule", "n"],
  ["chainExp", "u"],
  ["expBaseRule", "a"],
  ["chainExpBase", "au"],
  ["constantIntegral", "k"],
  ["powerRuleInt", "n"],
  ["integrationByParts", "uv"],
  ["arctanForm", "au"],
  ["arcsinForm", "au"],
]);

/** With the problem's n, the power rule would read d/dn nⁿ = n·nⁿ⁻¹. There it speaks of x. */
function sentenceVars({ ruleKey, vars }: Step, letters: StepVars): StepVars {
  const all = { ...letters, ...vars };
  const own = Object.values(letters);
  if (!own.some((letter) => formulaLetters.get(ruleKey)?.includes(letter))) return all;
  const words = /\p{L}[\p{L}\p{N}_]*/gu;
  const used = new Set(Object.values(all).flatMap((text) => text.match(words) ?? []));
  const free = ["x", "y", "z", "t"].filter((letter) => own.includes(letter) || !used.has(letter));
  const renamed = new Map(own.map((letter, i) => [letter, free[i] ?? letter]));
  return Object.fromEntries(
    Object.entries(all).map(([name, text]) => [
      name,
      text.replace(words, (word) => renamed.get(word) ?? word),
    ]),
  );
}

export function explainProblem<K extends ProblemKind>(
  problem: ProblemOf<K>,
  options: ExplainOptions,
): Explanation | null {
  const kind: K = problem.kind as K;
  for (const family of families[kind]) {
    const explanation = family(problem, options);
    if (!explanation) continue;
    const letters = lettersOf(problem);
    const steps = explanation.steps.map(({ work, ...step }) => ({
      ...step,
      // Where 27·4 is multiplied, the line above already says 27·4.
      ...(work && stepText(work) !== stepText(step.before) && { work }),
      vars: sentenceVars(step, letters),
    }));
    return { ...explanation, steps };
  }
  return null;
}
