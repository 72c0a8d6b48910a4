/**
 * A short line can ask for endless work: a sum of sums, or functions that each call the last one twice. Such a
 * line would freeze the page, and again after every reload. So terms, list entries and calls are counted.
 */
import { GraphError } from "./graphError.ts";

const MOST_STEPS = 1_000_000;
/** How many steps pass between two looks at the clock. */
const STEPS_PER_LOOK = 4096;

/** The time for the work that an evaluation belongs to is over. */
export class OutOfTime extends Error {}

let stepsLeft = MOST_STEPS;
let nextLook = MOST_STEPS - STEPS_PER_LOOK;
let deadline = Number.POSITIVE_INFINITY;
let late = false;

/** Whether the work that goes on now has used up its time: what it finds from here on is no result to keep. */
export const isLate = (): boolean => late;

/** Gives the evaluation that begins now its full number of steps. */
export function startEvaluation(): void {
  stepsLeft = MOST_STEPS;
  // Late work ends with its first step.
  nextLook = late ? MOST_STEPS : MOST_STEPS - STEPS_PER_LOOK;
}

export function spendSteps(steps: number): void {
  stepsLeft -= steps;
  if (stepsLeft < nextLook) checkLimits();
}

function checkLimits(): void {
  if (stepsLeft < 0) throw new GraphError("grapher.err.loopTooLong", { n: MOST_STEPS });
  late ||= performance.now() > deadline;
  if (late) throw new OutOfTime();
  nextLook = stepsLeft - STEPS_PER_LOOK;
}

/** Runs work whose evaluations end with OutOfTime once the page's clock has passed `until`. */
export function runUntil<Result>(until: number, work: () => Result): Result {
  const outer = deadline;
  deadline = Math.min(outer, until);
  try {
    return work();
  } finally {
    deadline = outer;
    late = performance.now() > outer;
    startEvaluation();
  }
}
