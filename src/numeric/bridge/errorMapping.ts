/*
 * Turns whatever a computation throws into a CalcError: one that already is passes unchanged, a
 * numlib code is looked up, and the rest becomes DOMAIN.
 */
import { CalcError, isCalcError, NUMLIB_ERROR_MAP, numlibCodeOf } from "../errors.ts";

export function toCalcError(thrown: unknown): CalcError {
  if (isCalcError(thrown)) return thrown;
  const code = numlibCodeOf(thrown);
  if (code) return new CalcError(NUMLIB_ERROR_MAP[code]);
  // A RangeError's own message is dropped.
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
