/*
 * Argument checks that report DOMAIN; NaN and infinities fail the integer test.
 */
import { numlibFail } from "../errors.ts";

export function requireDomain(condition: boolean): void {
  if (!condition) numlibFail("DOMAIN");
}

export function requireInteger(x: number, lowest: number): void {
  requireDomain(Number.isInteger(x) && x >= lowest);
}
