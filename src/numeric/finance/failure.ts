/** What a financial function answers when it cannot: the message of a RangeError, as in the rest of the library. */
export type FinanceErrorCode = "DOMAIN" | "NO SIGN CHNG" | "DIM MISMATCH";

export function fail(code: FinanceErrorCode): never {
  throw new RangeError(code);
}
