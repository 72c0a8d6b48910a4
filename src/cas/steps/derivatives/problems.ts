/*
 * Makes up random derivative entries as typed text. One template is drawn and filled with random
 * numbers, and the composite templates draw from the plain ones again, which yields products,
 * quotients, powers and nested functions.
 */
import type { Chance } from "../generatedProblems.ts";

/**
 * Lets a number follow another term directly: 4 becomes +4, and −4 brings its own sign.
 */
export const signed = (value: number): string => (value < 0 ? `${value}` : `+${value}`);
/**
 * Sign and size are drawn separately, so 0 can't come up and no term vanishes.
 */
export const amount = ({ whole, oneOf }: Chance): number => oneOf([-1, 1]) * whole(1, 9);

const plain: readonly ((chance: Chance) => string)[] = [
  (chance) => `(${amount(chance)}x^${chance.whole(2, 6)}${signed(amount(chance))}x${signed(amount(chance))})`,
  (chance) => `(x${signed(amount(chance))})`,
  (chance) => `x^${chance.whole(2, 5)}`,
  ({ oneOf }) => `${oneOf(["sin", "cos", "tan", "ln", "√", "e^"])}(x)`,
];
/**
 * Prefixes for a parenthesized argument, so "2^" becomes 2^(…) just as "sin" becomes sin(…).
 */
const outer = ["sin", "cos", "tan", "sec", "ln", "log", "atan", "asin", "√", "e^", "2^"] as const;

const functions: readonly ((chance: Chance) => string)[] = [
  ...plain,
  (chance) => `${chance.oneOf(plain)(chance)}*${chance.oneOf(plain)(chance)}`,
  (chance) => `${chance.oneOf(plain)(chance)}/${chance.oneOf(plain)(chance)}`,
  (chance) => `${chance.oneOf(outer)}(${chance.oneOf(plain)(chance)})`,
  (chance) => `${chance.oneOf(plain)(chance)}^${chance.whole(-3, 5)}`,
  (chance) => `${amount(chance)}*${chance.oneOf(outer)}(${chance.whole(2, 9)}x)${signed(amount(chance))}/x`,
  (chance) => `x*${chance.oneOf(outer)}(x^2${signed(amount(chance))})`,
];

export const derivativeProblem = (chance: Chance): string =>
  `derivative(${chance.oneOf(functions)(chance)},x)`;
