import { expandProblem, factorProblem } from "./algebra/problems.ts";
import { arithmeticProblem } from "./arithmetic/problems.ts";
import { derivativeProblem } from "./derivatives/problems.ts";
import { linearProblem, proportionProblem, systemProblem } from "./equations/problems.ts";
import { antiderivativeProblem, areaProblem } from "./integrals/problems.ts";
import { exponentProblem, logarithmProblem, rationalProblem } from "./laws/problems.ts";
import { limitProblem } from "./limits/problems.ts";
import { quadraticProblem } from "./quadratics/problems.ts";

/** Repeatable chance for problems like those on a worksheet. */
export interface Chance {
  /** A whole number between the two, both included. */
  readonly whole: (least: number, most: number) => number;
  readonly oneOf: <T>(items: readonly T[]) => T;
}

export interface ProblemSet {
  readonly family: string;
  /** Writes one entry as a person types it. */
  readonly write: (chance: Chance) => string;
  /** The share of the entries that must have an explanation; the others may be too easy or too hard for one. */
  readonly explained: number;
}

/** Worksheets for the tests: each family of explanations has one. */
export const problemSets: readonly ProblemSet[] = [
  { family: "arithmetic", write: arithmeticProblem, explained: 0.9 },
  { family: "expanding", write: expandProblem, explained: 0.9 },
  { family: "factoring", write: factorProblem, explained: 0.9 },
  { family: "linear equations", write: linearProblem, explained: 0.97 },
  { family: "proportions", write: proportionProblem, explained: 0.97 },
  { family: "systems", write: systemProblem, explained: 0.9 },
  { family: "quadratics", write: quadraticProblem, explained: 0.97 },
  { family: "exponent laws", write: exponentProblem, explained: 0.9 },
  { family: "logarithm laws", write: logarithmProblem, explained: 0.97 },
  { family: "rational expressions", write: rationalProblem, explained: 0.9 },
  { family: "derivatives", write: derivativeProblem, explained: 0.95 },
  { family: "antiderivatives", write: antiderivativeProblem, explained: 0.95 },
  { family: "areas", write: areaProblem, explained: 0.95 },
  { family: "limits", write: limitProblem, explained: 0.95 },
];

export function chanceOf(seed: number): Chance {
  let state = seed;
  const next = (): number => {
    state = (Math.imul(state, 1103515245) + 12345) & 0x7fffffff;
    return (state >>> 8) / 0x800000;
  };
  const whole = (least: number, most: number): number => least + Math.floor(next() * (most - least + 1));
  return { whole, oneOf: (items) => items[whole(0, items.length - 1)]! };
}
