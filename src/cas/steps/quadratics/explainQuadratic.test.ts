/*
 * Pins the exact derivations of chosen quadratic equations, then checks on generated ones which
 * method explain reports. The table compares the offered methods and the whole chain of rule keys
 * and board states as text, so a change in step order, rule keys or printing shows up there. The
 * second test asks for the methods in turn and looks at the reported method alone.
 */
import { expect, test } from "vitest";
import { stepText } from "../display/stepText.ts";
import { explain } from "../explain.ts";
import { chanceOf } from "../generatedProblems.ts";
import type { SolvingMethod } from "../records.ts";
import { quadraticProblem } from "./problems.ts";

const ALL: readonly SolvingMethod[] = ["sqrt", "factor", "formula", "square"];

// An undefined method leaves the choice to the solver, which takes the first one offered. The
// order within offered matters, since it is compared as one string: x^2=8 has no factor entry
// because its discriminant 32 has no rational root.
test.each<[entry: string, method: SolvingMethod | undefined, offered: string, lines: string]>([
  ["x^2=8", undefined, "sqrt formula", "squareRootBoth x=±2·√2; splitPlusMinus x=-2·√2 or x=2·√2"],
  ["x^2+1=0", undefined, "sqrt formula", "subtractBoth x^2=-1; noRealSolution false"],
  [
    "x^2=4",
    "factor",
    "sqrt factor formula",
    "standardForm x^2-4=0; diffSquares (x+2)·(x-2)=0; zeroProduct x+2=0 or x-2=0; solveEach x=-2 or x=2",
  ],
  [
    "2x^2+7x=-3",
    undefined,
    "factor formula square",
    "standardForm 2·x^2+7·x+3=0; splitMiddle 2·x^2+6·x+x+3=0; factorGrouping 2·x·(x+3)+1·(x+3)=0; commonBinomial (x+3)·(2·x+1)=0; zeroProduct x+3=0 or 2·x+1=0; solveEach x=-3 or x=-1/2",
  ],
  [
    "2x^2-4x-6=0",
    undefined,
    "factor formula square",
    "factorGCF 2·(x^2-2·x-3)=0; factorTrinomial 2·(x+1)·(x-3)=0; zeroProduct x+1=0 or x-3=0; solveEach x=-1 or x=3",
  ],
  [
    "(x+1)^2=4",
    undefined,
    "sqrt factor formula square",
    "squareRootBoth x+1=±2; subtractBoth x=-1±2; simplifyRoots x=-3 or x=1",
  ],
  [
    "3(x-1)^2/2-1=5",
    undefined,
    "sqrt factor formula square",
    "addBoth (3·(x-1)^2)/2=6; multiplyBoth 3·(x-1)^2=12; divideBoth (x-1)^2=4; squareRootBoth x-1=±2; addBoth x=1±2; simplifyRoots x=-1 or x=3",
  ],
  [
    "4=x^2",
    undefined,
    "sqrt factor formula",
    "swapSides x^2=4; squareRootBoth x=±2; splitPlusMinus x=-2 or x=2",
  ],
  ["x^2=0", "factor", "sqrt factor formula", "zeroProduct x=0"],
  ["x(x-5)=0", undefined, "factor formula square", "zeroProduct x=0 or x-5=0; solveEach x=0 or x=5"],
  [
    "x^2-5x+6=0",
    "formula",
    "factor formula square",
    "discriminant Δ=1; quadraticFormula x=(5±√1)/2; simplifyRoots x=2 or x=3",
  ],
  [
    "x^2-5x+6=0",
    "square",
    "factor formula square",
    "subtractBoth x^2-5·x=-6; addSquare x^2-5·x+25/4=1/4; writeAsSquare (x-5/2)^2=1/4; squareRootBoth x-5/2=±1/2; addBoth x=5/2±1/2; simplifyRoots x=2 or x=3",
  ],
])("%s by %s", (entry, method, offered, lines) => {
  const explanation = explain(entry, method ? { method } : {})!;
  expect(explanation.methods?.join(" ")).toBe(offered);
  // A step becomes its rule key, a space and the printed state after it; the steps are parted by
  // semicolons, the format of the last column above.
  expect(explanation.steps.map((s) => `${s.ruleKey} ${stepText(s.after)}`).join("; ")).toBe(lines);
});

test("every method that an equation offers leads to the engine's answer", () => {
  const chance = chanceOf(7);
  for (let i = 0; i < 60; i++) {
    const entry = quadraticProblem(chance);
    const { methods } = explain(entry)!;
    // A method that the equation doesn't offer must fall back to the first in its list: asking
    // x^2=8 for factor reports sqrt. The entry is passed to expect as a message, so a failure
    // names the equation that caused it.
    for (const method of ALL)
      expect(explain(entry, { method })?.method, entry).toBe(
        methods!.includes(method) ? method : methods![0],
      );
  }
});
