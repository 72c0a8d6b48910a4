/*
 * Generates random limit entries as text. Each template supplies "expression,variable,point", and
 * limitProblem wraps the chosen one in limit(…).
 */
import { amount, signed } from "../derivatives/problems.ts";
import type { Chance } from "../generatedProblems.ts";

/** Two brackets that share the root of the limit, multiplied out. */
function withRoot(chance: Chance, root: number): string {
  // Multiplies out (ax + b)(x − root) = ax² + (b − a·root)x − b·root. With a = 2, b = 3 and root =
  // 1 that is 2x² + x − 3, which is 0 at x = 1.
  const [a, b] = [chance.whole(1, 3), amount(chance)];
  return `(${a}x^2${signed(b - a * root)}*x${signed(-b * root)})`;
}

/**
 * All three choices of bottom vanish at root, as the top does, so the entry starts as 0/0 and
 * calls for cancelling.
 */
function sharedRoot(chance: Chance): string {
  const root = chance.whole(-6, 6);
  const bottom = chance.oneOf([`(x${signed(-root)})`, withRoot(chance, root), `(x^2-${root ** 2})`]);
  return `${withRoot(chance, root)}/${bottom},x,${root}`;
}

/**
 * Listing sharedRoot twice gives it two of the entries to choose from. In the quotient at ±∞ the
 * top has degree 2 and the bottom 2 or 3, so it stays bounded.
 */
const limits: readonly ((chance: Chance) => string)[] = [
  sharedRoot,
  sharedRoot,
  (chance) => `${amount(chance)}x^2${signed(amount(chance))}x,x,${chance.whole(-5, 5)}`,
  (chance) => `(x${signed(amount(chance))})/(x^2+${chance.whole(1, 9)}),x,${chance.whole(-5, 5)}`,
  (chance) =>
    `(${amount(chance)}x^2${signed(amount(chance))}x)/(${amount(chance)}x^${chance.whole(2, 3)}${signed(amount(chance))}),x,${chance.oneOf(["∞", "-∞"])}`,
  (chance) =>
    `${chance.oneOf(["sin", "tan", "ln(1+x)*", "asin"])}(${chance.whole(1, 9)}x)/(${amount(chance)}x),x,0`,
  (chance) => `(e^(${amount(chance)}x)-1)/(${amount(chance)}x),x,0`,
  (chance) => `(1-cos(${chance.whole(1, 9)}x))/x^${chance.whole(1, 2)},x,0`,
  ({ whole }) => {
    // The point is a square, so the root comes out whole: root = 3 gives (√(x)-3)/(x-9) at 9,
    // which is 0/0.
    const root = whole(1, 9);
    return `(√(x)-${root})/(x-${root ** 2}),x,${root ** 2}`;
  },
  (chance) => `((${chance.whole(-5, 5)}+h)^${chance.whole(2, 3)}-${chance.whole(1, 9)})/(h+1),h,0`,
];

export const limitProblem = (chance: Chance): string => `limit(${chance.oneOf(limits)(chance)})`;
