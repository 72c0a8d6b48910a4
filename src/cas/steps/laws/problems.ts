/*
 * Builds random exercise entries as typed text for three topics: exponents, logarithms and
 * rational expressions. Each exported function picks a template and fills it with numbers from the
 * same chance object. Where an exercise needs matching numbers, they are drawn once and reused.
 */
import type { Chance } from "../generatedProblems.ts";

/**
 * A sign and a number, as in +4, to be put straight after x.
 */
const signed = ({ whole, oneOf }: Chance): string => `${oneOf(["+", "-"])}${whole(1, 9)}`;

const powers: readonly ((chance: Chance) => string)[] = [
  ({ whole }) => `x^${whole(2, 9)}*x^${whole(2, 9)}`,
  ({ whole }) => `x^${whole(2, 9)}/x^${whole(2, 9)}`,
  ({ whole }) => `${whole(2, 9)}x^${whole(2, 5)}*${whole(2, 9)}x^${whole(2, 5)}`,
  ({ whole }) => `${whole(2, 20)}x^${whole(2, 9)}*y^${whole(3, 5)}/(${whole(2, 9)}x^${whole(2, 5)}*y)`,
  ({ whole }) => `(x^${whole(2, 5)})^${whole(2, 5)}`,
  ({ whole }) => `(${whole(2, 5)}x^${whole(1, 4)}*y)^${whole(2, 4)}`,
  ({ whole }) => `(x^${whole(2, 4)}/y^${whole(1, 4)})^${whole(2, 4)}*x`,
  ({ whole }) => `x^(-${whole(2, 5)})*x^${whole(2, 9)}`,
  ({ whole, oneOf }) => `${whole(2, 5)}^${whole(2, 4)}${oneOf(["*", "/"])}${whole(2, 5)}^0`,
  ({ whole }) => `2^${whole(2, 9)}/2^${whole(2, 9)}`,
];

const logarithms: readonly ((chance: Chance) => string)[] = [
  ({ whole }) => `log(${10 ** whole(0, 6)})`,
  ({ whole, oneOf }) => `ln(e^${whole(2, 9)})${oneOf(["+", "-"])}${whole(2, 9)}`,
  ({ whole, oneOf }) => {
    // The base is drawn once because the argument must be a power of it: base 3 with exponent 4
    // gives log(81,3) or log(1/81,3), which is 4 or −4.
    const base = whole(2, 6);
    return `log(${oneOf(["", "1/"])}${base ** whole(1, 4)},${base})`;
  },
  ({ whole }) => `e^(ln(${whole(2, 99)}))`,
  ({ whole }) => `${whole(2, 9)}*log(${10 ** whole(1, 4)})-log(2^${whole(2, 9)},2)`,
];

export const exponentProblem = (chance: Chance): string => chance.oneOf(powers)(chance);
export const logarithmProblem = (chance: Chance): string => chance.oneOf(logarithms)(chance);

/** A quotient whose numerator and denominator share a factor. */
function reducible(chance: Chance): string {
  const { whole } = chance;
  // These make the shared factor certain. With a = 2, b = 3, c = 4 the second template is
  // (x^2+5x+6)/(x^2+6x+8), where x + 2 cancels.
  const [a, b, c] = [whole(1, 9), whole(1, 9), whole(1, 9)];
  return chance.oneOf([
    `(x^2-${a * a})/(x${chance.oneOf(["+", "-"])}${a})`,
    `(x^2+${a + b}x+${a * b})/(x^2+${a + c}x+${a * c})`,
    `(${a}x^2+${a * b}x)/(x+${b})`,
    `(x${signed(chance)})(x+${b})/(${c}(x+${b}))`,
  ]);
}

const sums: readonly ((chance: Chance) => string)[] = [
  ({ whole }) => `comdenom(${whole(1, 9)}/x+${whole(1, 9)}/(x+${whole(1, 9)}))`,
  (chance) => `comdenom(x/(x${signed(chance)})-${chance.whole(1, 9)}/(x${signed(chance)}))`,
  ({ whole }) => `comdenom(${whole(1, 9)}/(${whole(1, 9)}x)-${whole(1, 9)}/(${whole(1, 9)}x^2))`,
  ({ whole }) => {
    // Used in both denominators, so that x − a divides x² − a²: a = 3 gives x^2-9 and x-3.
    const a = whole(1, 9);
    return `comdenom(${whole(1, 9)}/(x^2-${a * a})+${whole(1, 9)}/(x-${a}))`;
  },
  ({ whole }) => `x/${whole(2, 9)}+x/${whole(2, 9)}`,
  ({ whole }) => `comdenom(a/${whole(2, 9)}+b/c)`,
];

/**
 * Two of the three places go to reducible quotients. The template for a sum is drawn first, even
 * when a quotient is then taken.
 */
export const rationalProblem = (chance: Chance): string =>
  chance.oneOf([reducible, reducible, chance.oneOf(sums)])(chance);
