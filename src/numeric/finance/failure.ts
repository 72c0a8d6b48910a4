import { numlibFail } from "../errors.ts";

/** What a financial function answers when it cannot. */
export type FinanceErrorCode = "DOMAIN" | "NO SIGN CHNG" | "DIM MISMATCH";

export function fail(code: FinanceErrorCode): never {
  numlibFail(code);
}
