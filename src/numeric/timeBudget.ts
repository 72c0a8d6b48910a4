import { raiseCalcError } from "./errors.ts";

/**
 * How long one evaluation may take. A sum of sums of integrals can ask for hours of work, and the page cannot
 * answer a key before the evaluation ends; so it ends with "ITERATIONS" when its time is up.
 */
export const EVALUATION_MILLISECONDS = 10_000;

interface TimeBudget {
  readonly deadline: number;
  /** Stays set: numeric searches take an error inside the user's function for a gap, and would go on. */
  spent: boolean;
}

/** The clock costs as much as a quick step. So it is read once for many of those, but after every slow one. */
const QUICK_STEPS_PER_READING = 64;

let active: TimeBudget | undefined;
let stepsToReading = 0;
let lastReading = 0;

function createBudget(milliseconds: number): TimeBudget {
  return { deadline: Date.now() + milliseconds, spent: false };
}

function runUnder<Result>(budget: TimeBudget, action: () => Result): Result {
  const enclosing = active;
  active = budget;
  stepsToReading = 0;
  try {
    return action();
  } finally {
    active = enclosing;
  }
}

/** Gives everything that the action evaluates this much time together, or what is left of an enclosing budget. */
export function withTimeBudget<Result>(milliseconds: number, action: () => Result): Result {
  const budget = createBudget(milliseconds);
  const isTighter = !active || budget.deadline < active.deadline;
  return runUnder(isTighter ? budget : active!, action);
}

const budgets = new WeakMap<object, TimeBudget>();

/** Runs a long computation in the time that its evaluation has left. `evaluation` stands for all its parts. */
export function withinEvaluation<Result>(evaluation: object, action: () => Result): Result {
  let budget = active ?? budgets.get(evaluation);
  if (!budget) {
    budget = createBudget(EVALUATION_MILLISECONDS);
    budgets.set(evaluation, budget);
  }
  try {
    const result = runUnder(budget, action);
    if (!budget.spent) return result;
  } catch (thrown) {
    if (!budget.spent) throw thrown;
  }
  // Whatever a search made of the errors inside it, a result or an error of its own, means nothing now.
  return raiseCalcError("ITERATIONS");
}

/** Called once for every term, point or step of a long computation. */
export function checkTimeBudget(): void {
  if (!active) return;
  if (--stepsToReading <= 0) {
    const now = Date.now();
    stepsToReading = now - lastReading > 1 ? 1 : QUICK_STEPS_PER_READING;
    lastReading = now;
    if (now > active.deadline) active.spent = true;
  }
  if (active.spent) raiseCalcError("ITERATIONS");
}
