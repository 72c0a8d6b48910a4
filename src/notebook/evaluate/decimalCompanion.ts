import {
  approximate,
  containsKind,
  type Expr,
  hasFloat,
  isConstant,
  isZero,
  toDisplayText,
} from "../../cas/index.ts";
import { withoutBarePoints } from "../numberText.ts";

/** The decimal value to show beside an exact constant, when it says something new. Uses the current angle unit. */
export function decimalCompanion(value: Expr): Expr | undefined {
  if (!isConstant(value)) return undefined;
  const decimal = approximate(value);
  // erf(1), which only the advanced engine knows, has no decimal here.
  if (!hasFloat(decimal) || containsKind(decimal, "fn")) return undefined;
  // The doubles have no room for the number.
  if (decimal.k === "flt" && (!Number.isFinite(decimal.v) || (decimal.v === 0 && !isZero(value))))
    return undefined;
  const [exactText, decimalText] = [value, decimal].map((x) => withoutBarePoints(toDisplayText(x)));
  const isSameSize = exactText?.includes("∞") === decimalText?.includes("∞");
  return isSameSize && exactText !== decimalText ? decimal : undefined;
}
