import { CalcError, type CalcErrorKind, isCalcError } from "../errors.ts";

/** What the codes of the double-precision library are called on a calculator. */
export const NUMLIB_ERROR_MAP: Readonly<Record<string, CalcErrorKind>> = {
  DOMAIN: "DOMAIN",
  "DIM MISMATCH": "DIM MISMATCH",
  STAT: "STAT",
  ARGUMENT: "ARGUMENT",
  "NO SIGN CHNG": "NO SIGN CHG",
  "NO SIGN CHG": "NO SIGN CHG",
  "BAD GUESS": "BAD GUESS",
  "TOL NOT MET": "TOL NOT MET",
  "SINGULAR MAT": "SINGULAR MAT",
  ITERATIONS: "ITERATIONS",
  "DIVIDE BY 0": "DIVIDE BY 0",
  "INVALID DIM": "INVALID DIM",
  OVERFLOW: "OVERFLOW",
};

export function toCalcError(thrown: unknown): CalcError {
  if (isCalcError(thrown)) return thrown;
  if (thrown instanceof RangeError && Object.hasOwn(NUMLIB_ERROR_MAP, thrown.message)) {
    return new CalcError(NUMLIB_ERROR_MAP[thrown.message]!);
  }
  const detail = thrown instanceof Error && !(thrown instanceof RangeError) ? thrown.message : undefined;
  return new CalcError("DOMAIN", undefined, detail);
}

export function withCalcErrorMapping<Result>(fn: () => Result): Result {
  try {
    return fn();
  } catch (thrown) {
    throw toCalcError(thrown);
  }
}
