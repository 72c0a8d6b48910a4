/*
 * Writes random integrals as text in the notation that the explainer reads. A template is drawn
 * from a list and filled with random numbers; the list for antiderivatives also supplies
 * integrands for one kind of area. Nothing here tests whether a problem can be explained.
 */
import { amount, signed } from "../derivatives/problems.ts";
import type { Chance } from "../generatedProblems.ts";

/**
 * The terms are joined with nothing between them, since signed brings the sign of each.
 */
const polynomial = (chance: Chance): string =>
  [3, 2, 1, 0].map((power) => `${signed(amount(chance))}*x^${power}`).join("");
/**
 * The number before x starts at 1, so x can't drop out of the bracket.
 */
const bracket = (chance: Chance): string => `(${chance.whole(1, 5)}x${signed(amount(chance))})`;

/**
 * The numbers drawn can change the rule that applies: with 1/(ax²+bx+c), x²+2x+5 calls for a
 * completed square, but x²+3x+2 for partial fractions. The choice "e^" has no bracket of its own
 * because the text after it supplies one.
 */
const integrands: readonly ((chance: Chance) => string)[] = [
  polynomial,
  (chance) => `${amount(chance)}/x^${chance.whole(1, 4)}${signed(amount(chance))}√(x)`,
  (chance) => `${bracket(chance)}^${chance.oneOf([-3, -2, -1, 2, 3, 4, 5])}`,
  (chance) => `${bracket(chance)}${bracket(chance)}`,
  (chance) => `${chance.oneOf(["sin", "cos", "tan"])}${bracket(chance)}`,
  (chance) => `${amount(chance)}e^(${amount(chance)}x)${signed(amount(chance))}*sin(x)`,
  (chance) => `x*(x^2${signed(amount(chance))})^${chance.whole(2, 6)}`,
  (chance) => `${chance.whole(1, 9)}x^2*${chance.oneOf(["sin", "cos", "e^"])}(x^3)`,
  (chance) => `x/√(x^2+${chance.whole(1, 9)})`,
  (chance) => `${bracket(chance)}*${chance.oneOf(["sin", "cos", "e^"])}(${chance.whole(1, 4)}x)`,
  (chance) => `x^${chance.whole(0, 3)}*ln(x)`,
  (chance) => `sin(x)^${chance.whole(1, 4)}*cos(x)`,
  (chance) => `${bracket(chance)}/((x${signed(amount(chance))})(x${signed(amount(chance))}))`,
  (chance) => `(x^2${signed(amount(chance))})/${chance.oneOf(["x", "√(x)", "(x+1)"])}`,
  (chance) => `1/(x^2+${chance.whole(1, 5) ** 2})`,
  (chance) => `1/(${chance.whole(1, 4)}x^2${signed(amount(chance))}x+${chance.whole(1, 30)})`,
  (chance) => `e^(${amount(chance)}x)*${chance.oneOf(["sin", "cos"])}(${chance.whole(1, 4)}x)`,
  (chance) => `sin(${chance.whole(1, 3)}x)^${chance.whole(2, 5)}`,
  (chance) => `x*√(x+${chance.whole(1, 9)})`,
];

export const antiderivativeProblem = (chance: Chance): string =>
  `integral(${chance.oneOf(integrands)(chance)},x)`;

/**
 * Each entry gives integrand, variable, lower and upper bound. The finite ranges don't overlap, so
 * the lower bound stays below the upper one. Mixed integrands start at 1 or later, clear of 0,
 * where ln(x) and 1/x have no value. Up to ∞ only decaying exponentials and 1/x² or higher powers
 * appear, whose areas are finite.
 */
const areas: readonly ((chance: Chance) => string)[] = [
  (chance) => `${polynomial(chance)},x,${chance.whole(-4, 0)},${chance.whole(1, 4)}`,
  (chance) => `${chance.oneOf(integrands)(chance)},x,${chance.whole(1, 3)},${chance.whole(4, 9)}`,
  (chance) => `${chance.oneOf(["sin", "cos"])}(x)^${chance.whole(1, 2)},x,0,π/${chance.whole(1, 6)}`,
  (chance) => `${chance.oneOf(["x*", ""])}e^(-${chance.whole(1, 5)}x),x,0,∞`,
  ({ whole }) => `1/x^${whole(2, 5)},x,${whole(1, 5)},∞`,
];

export const areaProblem = (chance: Chance): string => `integral(${chance.oneOf(areas)(chance)})`;
