/*
 * Writes random expand and factor problems as text. Each exported function picks one builder from
 * its list and runs it with the same Chance, so all the randomness comes from the caller. Most
 * factor problems start from brackets that are multiplied out first.
 */
import { signed } from "../derivatives/problems.ts";
import type { Chance } from "../generatedProblems.ts";

/** A bracket such as (3x−5), never without its number. */
function bracket({ whole, oneOf }: Chance, most = 4): string {
  const lead = whole(1, most);
  return `(${lead === 1 ? "" : lead}x${signed(oneOf([-1, 1]) * whole(1, 9))})`;
}

const products: readonly ((chance: Chance) => string)[] = [
  (chance) => bracket(chance) + bracket(chance),
  (chance) => `${bracket(chance)}^2`,
  (chance) => `${chance.whole(2, 7)}${bracket(chance)}${bracket(chance)}`,
  (chance) => `-${bracket(chance)}^2${signed(chance.whole(1, 9))}x`,
  (chance) => bracket(chance) + bracket(chance) + bracket(chance),
  (chance) => `${bracket(chance)}^${chance.whole(3, 4)}`,
  (chance) => `x${bracket(chance)}(x+y)-${chance.whole(2, 5)}(x-y)^2`,
];

export const expandProblem = (chance: Chance): string => `expand(${chance.oneOf(products)(chance)})`;

/** Products written out, so that factoring has to find them again. */
function polynomial({ whole, oneOf }: Chance): string {
  // An entry that is repeated is drawn more often, so two brackets are commoner than three.
  const factorCount = oneOf([2, 2, 2, 3]);
  let coefficients = [oneOf([1, 1, 1, -1, 2, 3])];
  for (let i = 0; i < factorCount; i++) {
    const [a, b] = [oneOf([1, 1, 2, 3]), whole(-7, 7)];
    // Multiplies by a·x + b, with the highest power first. From x + 3, held as [1, 3], and 2x − 1
    // come 2, 6 − 1 and −3, which is 2x² + 5x − 3.
    coefficients = [...coefficients, 0].map((c, k) => a * c + b * (coefficients[k - 1] ?? 0));
  }
  const degree = coefficients.length - 1;
  return coefficients.map((c, k) => `${signed(c)}*x^${degree - k}`).join("");
}

/**
 * The entry x² + b·x + c has no real factors: b² is at most 81, while 4c is at least 100.
 */
const special: readonly ((chance: Chance) => string)[] = [
  polynomial,
  polynomial,
  polynomial,
  ({ whole }) => `${whole(1, 5) ** 2}x^2-${whole(1, 9) ** 2}`,
  ({ whole, oneOf }) => `${whole(1, 4) ** 3}x^3${oneOf(["+", "-"])}${whole(1, 5) ** 3}`,
  ({ whole }) => `x^2+${whole(1, 9)}x+${whole(25, 40)}`,
  ({ whole }) => `x^4-${whole(1, 4) ** 4}`,
];

export const factorProblem = (chance: Chance): string => `factor(${chance.oneOf(special)(chance)})`;
