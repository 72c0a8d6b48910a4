import { toCalcError } from "../../../numeric/index.ts";

/** Runs an action of the double-precision library, whose range errors become errors of the calculator. */
export function guardNumLib<Result>(action: () => Result): Result {
  try {
    return action();
  } catch (thrown) {
    throw thrown instanceof RangeError ? toCalcError(thrown) : thrown;
  }
}
