/*
 * Checks the words of explanations on real problems, run through the solver and not built by hand.
 * It covers the copied text as a whole, the spoken form of the problem, and the sentences of
 * single rules. A last sweep over generated problems looks for rules without a message. A change
 * in the solver's steps can therefore fail these tests as well as a change in the texts.
 */
import { expect, test } from "vitest";
import { chanceOf, problemSets } from "../../../cas/steps/generatedProblems.ts";
import { explain, stepMath } from "../../../cas/steps/index.ts";
import { hasMessage } from "../../services/texts.ts";
import { explanationText, ruleText } from "./explanationText.ts";
import { spokenMath } from "./spokenMath.ts";

test("an explanation is copied as lines of plain text", () => {
  // The text is compared exactly, line breaks and the three spaces before each formula included.
  expect(explanationText(explain("factor(x^2-5x+6)")!)).toBe(`Factoring: factor(x^2-5·x+6)
Step 1. Find two numbers that multiply to 6 and add to −5: −2 and −3
   (x-2)·(x-3)
Answer: (x-2)·(x-3)`);
  // This step has work to show, so two formulas follow its sentence: first the fraction taken
  // apart, then what is left of it.
  expect(explanationText(explain("6/8")!)).toBe(`Fractions: 6/8
Step 1. Reduce: divide top and bottom by the greatest common factor 2
   (3·2)/(4·2)
   3/4
Answer: 3/4`);
});

// Parts longer than a number or a letter need a spoken end. In the first case "end fraction" shows
// that the 2 alone is the denominator.
test.each([
  ["limit((x+1)/2,x,3)", "limit as x approaches 3 of ( start fraction x plus 1 over 2 end fraction )"],
  ["integral(√(x+1),x,0,3)", "integral from 0 to 3 of square root of x plus 1 end root dx"],
  ["log(8,2)", "log base 2 of (8)"],
])("%s is read aloud without doubt about where its parts end", (entry, speech) => {
  expect(spokenMath(stepMath(explain(entry)!.problem))).toBe(speech);
});

test.each([
  ["x^2+4=-x", "Δ is negative, and negative numbers have no real square root, so there is no real solution"],
  ["-t^2+4t-3=0", "Multiply both sides by −1"],
  ["solve(t^2-t-1=0,t)", "Quadratic formula: t = (−b ± √Δ) / (2a)"],
  ["x=4 and 2x+y=5", "Substitute x = 4 into the second equation"],
  ["5/6/2", "Dividing by 2 means multiplying by 1/2"],
  ["(t^2-1)/(t-1)", "Cancel the common factor t−1; this holds for t ≠ 1"],
  ["3/(x-1)=6/(x-1)", "x = 1 makes a denominator 0, so it is no solution"],
  ["factor(t^3+2t^2+t+2)", "Rational root test: t = −2 makes it 0, so (t+2) is a factor; divide by it"],
  ["derivative(sin(t)+e^t,t)", "The derivative of sin(t) is cos(t)"],
  ["derivative(sin(t)+e^t,t)", "The derivative of eᵗ is eᵗ"],
  ["integral(x*cos(x^2))", "Substitute u = x², so du = 2·x dx, which makes x dx = du/2"],
  ["integral(sin(t)^2,t)", "Use the identity (sin(t))² = (1−cos(2·t))/2"],
  // The formula has letters of its own: there it speaks of x and y.
  ["derivative(n^3,n)", "Power rule: d/dx xⁿ = n·xⁿ⁻¹ with n = 3"],
  ["derivative(e^(2u),u)", "Chain rule: d/dx eᵘ = eᵘ·u′ with u = 2·x"],
  ["a+b=10 and a=b+2", "Write each equation in the form ax + by = c"],
  ["factor(4a^2-9)", "Difference of squares: a² − b² = (a − b)(a + b) with a = 2·x, b = 3"],
  ["derivative(t^3,t)", "Power rule: d/dt tⁿ = n·tⁿ⁻¹ with n = 3"],
  ["derivative(∛(x))", "Write ∛x as a power"],
  ["limit(t^2,t,2)", "Substitute t = 2"],
])("%s is explained by the sentence: %s", (entry, sentence) => {
  // The sentence has to be among the steps, at any place. That is why one entry can appear twice,
  // with a sentence for each of two steps.
  expect(explain(entry)?.steps.map(ruleText)).toContain(sentence);
});

test.each(problemSets)("every step of $family has a sentence without gaps", ({ write }) => {
  const chance = chanceOf(7);
  const broken = new Set<string>();
  for (let i = 0; i < 40; i++)
    for (const step of explain(write(chance))?.steps ?? [])
      if (!hasMessage(`steps.rule.${step.ruleKey}`) || /\{\w+\}/.test(ruleText(step)))
        broken.add(`${step.ruleKey}: ${ruleText(step)}`);
  // Comparing the whole set with an empty list names the broken rules together, each with its
  // sentence, instead of stopping at the first.
  expect([...broken]).toEqual([]);
});
