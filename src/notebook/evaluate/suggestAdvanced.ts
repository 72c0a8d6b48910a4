import { children, type Expr, knownFunctions } from "../../cas/index.ts";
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

/** Whether a function of an advanced answer, such as erf, is in the value. A single letter is one that was sought. */
const holdsAdvanced = (x: Expr): boolean =>
  (x.k === "fn" && x.f.length > 1 && !knownFunctions.has(x.f)) || children(x).some(holdsAdvanced);

export function suggestAdvanced(typed: string, { error, value, isApprox }: MathLine): boolean {
  if (asksForAdvanced(typed)) return true;
  if (error !== undefined) return isOutOfReach.test(error);
  if (value === undefined) return false;
  // Asked for decimals, the page's own engine leaves erf(1) as it is.
  return isUnevaluated(value) || (isApprox === true && holdsAdvanced(value));
}
