import { type CalcErrorKind, isCalcError, toCalcError } from "../../numeric/index.ts";

/** The kind of anything thrown while a key was carried out. A model's own words are kinds as well. */
export function errorKindOf(thrown: unknown): CalcErrorKind {
  if (isCalcError(thrown)) return thrown.kind;
  if (thrown instanceof RangeError) return toCalcError(thrown).kind;
  // The decimal library's own failures, such as the logarithm of a number that it can't hold.
  if (thrown instanceof Error && /Decimal|Invalid/.test(thrown.message)) return "DOMAIN";
  return "SYNTAX";
}
