import { isCalcError, numlibCodeOf } from "../../numeric/index.ts";

const errorCodes = {
  overflow: 1,
  invalid: 2,
  tooManyPending: 3,
  noSolution: 5,
  invalidDate: 6,
  listFull: 9,
  date360: 12,
} as const;

export type Ba2Failure = keyof typeof errorCodes;

/** A failure with the number that the display shows for it. */
class Ba2Error extends Error {
  readonly code: number;

  constructor(failure: Ba2Failure) {
    super(`Error ${errorCodes[failure]}`);
    this.name = "Ba2Error";
    this.code = errorCodes[failure];
  }
}

export function raise(failure: Ba2Failure): never {
  throw new Ba2Error(failure);
}

/** The code for anything that a key press threw. What no one foresaw counts as invalid input. */
export function errorCodeOf(thrown: unknown): number {
  if (thrown instanceof Ba2Error) return thrown.code;
  return isCalcError(thrown) && thrown.kind === "OVERFLOW" ? errorCodes.overflow : errorCodes.invalid;
}

/** Runs a function of the financial or the statistics library and puts its failure into this model's words. */
export function wrapLibrary<T>(work: () => T): T {
  try {
    return work();
  } catch (error) {
    if (error instanceof RangeError) raise(numlibCodeOf(error) === "NO SIGN CHNG" ? "noSolution" : "invalid");
    throw error;
  }
}
