import { children, type Expr } from "../../cas/index.ts";
import type { MathLine } from "./cellOutput.ts";

/** Functions that only the advanced engine knows. */
const advancedNames = [
  "dsolve eigenvals eigenvects nsimplify apart series erf erfc erfi besselj bessely besseli besselk lambertw zeta",
  "polylog airyai airybi loggamma digamma polygamma fresnels fresnelc legendre hermite chebyshevt laguerre",
  "heaviside diracdelta",
]
  .join(" ")
  .replaceAll(" ", "|");
const advancedCall = new RegExp(`\\b(?:${advancedNames})\\s*\\(|\\w'`, "i");

export const asksForAdvanced = (typed: string): boolean => advancedCall.test(typed);

/** Messages that say that the method, and not the person, has failed. */
const isOutOfReach =
  /too complex|cannot|can't|unable|data type|argument error|not (?:yet )?(?:supported|implemented)/i;

/** Commands that stay as they were typed where no answer is found. */
export const postponable: ReadonlySet<string> = new Set(
  "integral sigma prodseq limit solve derivative taylor nint eig".split(" "),
);

/** Whether a command is left as it was typed. */
function isUnevaluated(x: Expr): boolean {
  if (x.k === "fn" && postponable.has(x.f)) return true;
  return x.k !== "mat" && children(x).some(isUnevaluated);
}

export function suggestAdvanced(typed: string, { error, value }: MathLine): boolean {
  if (asksForAdvanced(typed)) return true;
  if (error !== undefined) return isOutOfReach.test(error);
  return value !== undefined && isUnevaluated(value);
}
