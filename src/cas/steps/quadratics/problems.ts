/*
 * Makes random quadratic equations as typed text, wrapped in a solve command for x. One chance
 * object both draws the shape and fills in its numbers.
 */
import { signed } from "../derivatives/problems.ts";
import type { Chance } from "../generatedProblems.ts";

/** (ax + b)(cx + d) multiplied out, so that it factors. */
function splittable({ whole, oneOf }: Chance): string {
  const [a, c] = [oneOf([1, 1, 1, 2, 3]), oneOf([1, 1, 2])];
  const [b, d] = [whole(-9, 9), whole(-9, 9)];
  // For (2x + 3)(x − 1) the coefficients are 2·1 = 2, 2·(−1) + 3·1 = 1 and 3·(−1) = −3.
  return `${a * c}x^2${signed(a * d + b * c)}x${signed(b * d)}`;
}

/**
 * The factorable shape stands in the list twice to give it more weight in the draw.
 */
const shapes: readonly ((chance: Chance) => string)[] = [
  (chance) => `${splittable(chance)}=0`,
  (chance) => `${splittable(chance)}=0`,
  ({ whole }) => `${whole(1, 4)}x^2${signed(whole(-9, 9))}x${signed(whole(-9, 9))}=0`,
  ({ whole }) => `${whole(1, 5)}x^2=${whole(-5, 50)}`,
  ({ whole }) => `x^2${signed(whole(-30, 9))}=${whole(0, 9)}`,
  ({ whole }) => `x^2/${whole(2, 5)}+x=${whole(1, 9)}`,
  ({ whole }) => `${whole(2, 5)}x^2=${whole(2, 20)}x`,
  ({ whole }) => `(x${signed(whole(-9, 9))})(${whole(1, 3)}x${signed(whole(-9, 9))})=${whole(0, 3)}`,
  ({ whole }) => `(x${signed(whole(-9, 9))})^2=${whole(0, 16)}`,
  ({ whole }) => `x/${whole(2, 9)}=${whole(1, 9)}/(x${signed(whole(1, 9))})`,
];

export const quadraticProblem = (chance: Chance): string => `solve(${chance.oneOf(shapes)(chance)},x)`;
