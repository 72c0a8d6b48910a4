/*
 * Writes random arithmetic problems as text by picking one shape and filling it from the same
 * Chance. The shapes mix fractions, percent and powers.
 */
import type { Chance } from "../generatedProblems.ts";

/**
 * Numerators start at 1 and denominators at 2, so a fraction is positive and can stand as a
 * divisor, alone or in a sum.
 */
const fraction = ({ whole }: Chance): string => `${whole(1, 12)}/${whole(2, 12)}`;

const shapes: readonly ((chance: Chance) => string)[] = [
  (chance) => `${fraction(chance)}${chance.oneOf(["+", "-"])}${fraction(chance)}`,
  (chance) => `${fraction(chance)}*${fraction(chance)}+${chance.whole(-5, 9)}`,
  (chance) => `${fraction(chance)}/(${fraction(chance)})`,
  (chance) => `-(${fraction(chance)})^${chance.whole(2, 4)}+${fraction(chance)}`,
  (chance) => `${chance.whole(1, 99)}%*${chance.whole(2, 500)}`,
  (chance) => `(${fraction(chance)}-${fraction(chance)})*${chance.whole(2, 9)}^${chance.whole(-3, 3)}`,
  ({ whole }) => `(${whole(10, 90)}-${whole(91, 99)})/${whole(2, 50)}*(-${whole(1, 9)})`,
  (chance) => `${chance.whole(2, 6)}/(${fraction(chance)}+${fraction(chance)})-${chance.whole(1, 9)}`,
];

export const arithmeticProblem = (chance: Chance): string => chance.oneOf(shapes)(chance);
