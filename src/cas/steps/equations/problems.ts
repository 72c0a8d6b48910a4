/*
 * Writes random exercises as entry text: linear equations, proportions and systems of two
 * equations. Small helpers draw signed numbers and multiples of a variable, lists of shapes put
 * them together, and each exported function picks one shape and wraps it in solve with its
 * unknowns. All the randomness comes from the Chance passed in.
 */
import type { Chance } from "../generatedProblems.ts";

/** A whole number that isn't 0, with its sign in front. */
const signed = ({ whole, oneOf }: Chance, most = 9): string => `${oneOf(["+", "-"])}${whole(1, most)}`;
/** 3x, or x alone. */
const multipleOf = (x: string, { whole }: Chance): string => {
  const factor = whole(1, 9);
  return factor === 1 ? x : `${factor}${x}`;
};
/**
 * Gives texts such as 3x+4 or x-7.
 */
const line = (chance: Chance): string => `${multipleOf("x", chance)}${signed(chance)}`;

/**
 * Each call of line draws new numbers, so the two sides differ as a rule. A line behind a factor,
 * a minus or a fraction bar needs its brackets, or the operation would reach its first term alone.
 * The last shape has x^2 on both sides, which cancels: (x+2)^2=(x+1)(x-3) comes down to 6x=-7.
 */
const linearShapes: readonly ((chance: Chance) => string)[] = [
  (chance) => `${line(chance)}=${chance.whole(-20, 20)}`,
  (chance) => `${chance.whole(1, 20)}-${multipleOf("x", chance)}=${chance.whole(-9, 9)}`,
  (chance) => `${line(chance)}=${line(chance)}`,
  (chance) => `${chance.whole(2, 6)}(${line(chance)})=${line(chance)}`,
  (chance) => `${chance.whole(2, 6)}(${line(chance)})-(${line(chance)})=${chance.whole(-9, 9)}`,
  (chance) => `x/${chance.whole(2, 9)}${signed(chance)}=${chance.whole(-9, 9)}`,
  (chance) => `x/${chance.whole(2, 6)}+x/${chance.whole(2, 6)}=${chance.whole(1, 12)}`,
  (chance) => `(${line(chance)})/${chance.whole(2, 6)}=${chance.whole(-9, 9)}`,
  (chance) => `(${line(chance)})/${chance.whole(2, 6)}-(${line(chance)})/${chance.whole(2, 6)}=1`,
  ({ whole }) => `${whole(1, 5)}/${whole(2, 6)}*x-1/${whole(2, 6)}=${whole(1, 5)}/${whole(2, 6)}`,
  (chance) => `(x${signed(chance)})^2=(x${signed(chance)})(x${signed(chance)})`,
];

/**
 * The second and fourth shapes put x below the bar, which brings the check for excluded numbers
 * into the explanation.
 */
const proportions: readonly ((chance: Chance) => string)[] = [
  ({ whole }) => `x/${whole(2, 12)}=${whole(1, 12)}/${whole(2, 12)}`,
  ({ whole }) => `${whole(1, 12)}/x=${whole(1, 12)}/${whole(2, 12)}`,
  (chance) => `(${line(chance)})/${chance.whole(2, 9)}=(${line(chance)})/${chance.whole(2, 9)}`,
  (chance) => `${chance.whole(1, 9)}/(${line(chance)})=${chance.whole(1, 9)}/(${line(chance)})`,
];

/**
 * The shape is chosen first and then called with the same chance to draw its numbers.
 */
export const linearProblem = (chance: Chance): string => `solve(${chance.oneOf(linearShapes)(chance)},x)`;
export const proportionProblem = (chance: Chance): string => `solve(${chance.oneOf(proportions)(chance)},x)`;

const twoTerms = (chance: Chance): string =>
  `${multipleOf("x", chance)}${chance.oneOf(["+", "-"])}${multipleOf("y", chance)}`;

/**
 * Shapes starting with y= have to be brought to standard form first, and the one with fractions
 * has to be cleared.
 */
const systems: readonly ((chance: Chance) => string)[] = [
  (chance) => `${twoTerms(chance)}=${chance.whole(-20, 20)} and ${twoTerms(chance)}=${chance.whole(-20, 20)}`,
  (chance) => `y=${line(chance)} and ${twoTerms(chance)}=${chance.whole(-20, 20)}`,
  (chance) => `y=${line(chance)} and y=${line(chance)}`,
  ({ whole }) => `x/${whole(2, 5)}+y/${whole(2, 5)}=${whole(1, 9)} and x-y=${whole(-9, 9)}`,
];

export const systemProblem = (chance: Chance): string => `solve(${chance.oneOf(systems)(chance)},{x,y})`;
