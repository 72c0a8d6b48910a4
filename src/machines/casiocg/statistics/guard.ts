import { numlibCodeOf, raiseCalcError } from "../../../numeric/index.ts";

/** Runs an action of the statistics library. Its failures are errors of the data as named here, else of a value. */
export function statGuard<Result>(
  action: () => Result,
  dataErrors: readonly string[] = ["STAT", "DIM MISMATCH"],
): Result {
  try {
    return action();
  } catch (thrown) {
    const code = numlibCodeOf(thrown);
    if (code === undefined) throw thrown;
    return raiseCalcError(dataErrors.includes(code) ? code : "DOMAIN");
  }
}
