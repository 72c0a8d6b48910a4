/*
 * Compares the complete explanation of typed equations and systems with an expected string, then
 * lists entries for which explain has to return null. The string holds the category, the rule key
 * of each step and the state after it, so a change in the order of steps, in a rule or in the
 * plain text of a formula fails a case.
 */
import { expect, test } from "vitest";
import { stepText } from "../display/stepText.ts";
import { explain } from "../explain.ts";

/** Each line on the board, named by its rule. */
function board(entry: string): string | null {
  const explanation = explain(entry);
  if (!explanation) return null;
  // Steps are separated by semicolons because stepText already puts commas between the equations
  // of a system.
  return [explanation.category, ...explanation.steps.map((s) => `${s.ruleKey} ${stepText(s.after)}`)].join(
    "; ",
  );
}

// An entry that is solved as typed, such as x=3/4, yields its category and no step. Where
// denominators hold x, the last step drops the excluded numbers: x/(x-1)=2/(x^2-1) first gives -2
// and 1, and 1 goes because it makes x-1 zero.
test.each([
  ["2x+3=7", "linear; subtractBoth 2·x=4; divideBoth x=2"],
  ["5=x-1", "linear; swapSides x-1=5; addBoth x=6"],
  ["3x+1=x+5", "linear; subtractBoth 2·x+1=5; subtractBoth 2·x=4; divideBoth x=2"],
  ["12-4x=4", "linear; subtractBoth -4·x=-8; divideBoth x=2"],
  ["x/2+1/3=1", "linear; multiplyBoth 3·x+2=6; subtractBoth 3·x=4; divideBoth x=4/3"],
  ["(x+1)/2=3", "linear; multiplyBoth x+1=6; subtractBoth x=5"],
  ["2(x/3+1)=4", "linear; distribute (2·x)/3+2=4; multiplyBoth 2·x+6=12; subtractBoth 2·x=6; divideBoth x=3"],
  [
    "(x+1)^2=x^2+5",
    "linear; distribute x^2+2·x+1=x^2+5; subtractBoth 2·x+1=5; subtractBoth 2·x=4; divideBoth x=2",
  ],
  ["x/3=4/6", "proportion; crossMultiply x·6=4·3; simplifySides 6·x=12; divideBoth x=2"],
  [
    "3/(x-1)=6/(x-1)",
    "proportion; crossMultiply 3·(x-1)=6·(x-1); distribute 3·x-3=6·x-6; subtractBoth -3·x-3=-6; addBoth -3·x=-3; divideBoth x=1; denominatorZero false",
  ],
  [
    "x/(x-1)=2/(x^2-1)",
    "proportion; multiplyBoth x·(x+1)=2; expandStandardForm x^2+x-2=0; factorTrinomial (x+2)·(x-1)=0; zeroProduct x+2=0 or x-1=0; solveEach x=-2 or x=1; denominatorZero x=-2",
  ],
  ["x+1=x+1", "linear; subtractBoth 1=1; identity true"],
  ["x+1=x+2", "linear; subtractBoth 1=2; contradiction false"],
  ["x=3/4", "linear"],
  [
    "x+y=10 and x-y=2",
    "system; subtractEquations 2·y=8; divideBoth y=4; substitute x+4=10; subtractBoth x=6; systemSolution x=6, y=4",
  ],
  ["x=4 and 2x+y=5", "system; substituteSecond 8+y=5; subtractBoth y=-3; systemSolution x=4, y=-3"],
  [
    "x/2+y/3=2 and x-y=-1",
    "system; clearFirst 3·x+2·y=12, x-y=-1; multiplySecond 3·x+2·y=12, 3·x-3·y=-3; subtractEquations 5·y=15; divideBoth y=3; substitute 3·x+6=12; subtractBoth 3·x=6; divideBoth x=2; systemSolution x=2, y=3",
  ],
  [
    "solve(y=2x+1 and 4x+3y=13,{y,x})",
    "system; standardFormSystem -2·x+y=1, 4·x+3·y=13; multiplyFirst -4·x+2·y=2, 4·x+3·y=13; addEquations 5·y=15; divideBoth y=3; substitute -2·x+3=1; subtractBoth -2·x=-2; divideBoth x=1; systemSolution x=1, y=3",
  ],
])("%s is solved line by line", (entry, expected) => {
  expect(board(entry)).toBe(expected);
});

// The second string appears in the test's title alone; the callback takes just the entry, so the
// stated reason isn't checked.
test.each([
  ["0.5x=2", "a decimal isn't exact"],
  ["1/x=2", "a fraction with the variable below isn't cleared"],
  ["solve(x^2=4,y)", "the variable doesn't occur"],
  ["x^3=8", "the degree is too high"],
  ["x+y=3", "two variables need two equations"],
  ["x+y=1 and 2x+2y=2", "the equations say the same"],
  ["x*y=1 and x+y=2", "the system isn't linear"],
])("%s has no explanation: %s", (entry) => {
  expect(board(entry)).toBeNull();
});
