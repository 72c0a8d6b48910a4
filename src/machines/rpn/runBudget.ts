import { checkTimeBudget, hasMoreDigits } from "../../numeric/index.ts";

const MOST_STEPS = 1_000_000;
/** One key never keeps a person waiting for longer. */
export const MOST_MILLISECONDS = 3000;
const STEPS_PER_READING = 64;

/** Ends a program run that took too long. No error of the person: the display shows what stands in X. */
export class RunInterrupted extends Error {}

/** The steps and the time that the programs run by one key may take. */
export class RunBudget {
  private readonly deadline = Date.now() + MOST_MILLISECONDS;
  private steps = 0;
  private ownSteps = 0;
  /** Stays true: a search may take the interruption inside its function for a gap, and go on. */
  spent = false;

  /** Called before each program step. */
  countStep(): void {
    this.steps++;
    // With more digits a program runs only for the search for a root, which gives each run a time of its own.
    if (hasMoreDigits()) checkTimeBudget();
    else this.ownSteps++;
    const isTimeUp = this.steps % STEPS_PER_READING === 0 && Date.now() > this.deadline;
    if (isTimeUp || this.ownSteps > MOST_STEPS) this.spent = true;
    if (this.spent) throw new RunInterrupted("the program took too long");
  }
}
