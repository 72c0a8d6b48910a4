import { HpError, hpFail } from "../rpn/errors.ts";

/** What the error numbers of this model mean. Arithmetic fails with 0 and statistics with 2. */
export const errorCodes = {
  arithmetic: 0,
  statistics: 2,
  /** A register that doesn't exist, or a rate of return that isn't found. */
  register: 3,
  program: 4,
  finance: 5,
  cashFlows: 6,
  noSignChange: 7,
  date: 8,
} as const;

/** Runs a computation of the numeric library. Whatever fails there shows as this number. */
export function failingAs<Result>(code: number, compute: () => Result): Result {
  try {
    return compute();
  } catch (thrown) {
    if (thrown instanceof HpError) throw thrown;
    return hpFail(code);
  }
}
