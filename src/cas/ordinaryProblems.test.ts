/*
 * Evaluates each problem of the table in its own new context and compares all displayed answers at
 * once, order included.
 */
import { expect, test } from "vitest";
import { evaluateText, newContext, toDisplayText } from "./index.ts";
import { ordinaryProblems } from "./ordinaryProblems.ts";

test("a hundred ordinary problems keep their answers", () => {
  const answers = [...ordinaryProblems.keys()].map((problem) => [
    problem,
    toDisplayText(evaluateText(problem, newContext()).value),
  ]);
  expect(answers).toEqual([...ordinaryProblems]);
});
