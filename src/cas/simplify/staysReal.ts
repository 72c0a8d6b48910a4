import { type Expr, eExpr, isInteger, isNumberNode, smallInt } from "../tree/expr.ts";
import { children, isConstant } from "../tree/traversal.ts";
import { isKnownPositive } from "./known.ts";
import { numSign } from "./numbers.ts";

/** Functions whose value is real wherever the argument lies. */
export const realValued: ReadonlySet<string> = new Set(["abs", "real", "imag", "angle"]);

const LEAVING = new Set(["asin", "acos", "acosh", "atanh"]);

/** Never negative by its form, whatever real numbers its symbols stand for. */
function isNeverNegative(x: Expr): boolean {
  if (isNumberNode(x)) return numSign(x) >= 0;
  if (isKnownPositive(x)) return true;
  switch (x.k) {
    case "add":
    case "mul":
      return x.a.every(isNeverNegative);
    case "pow":
      return (smallInt(x.e) ?? 1) % 2 === 0 || x.b === eExpr || isNeverNegative(x.b);
    case "fn":
      return x.f === "abs";
    default:
      return false;
  }
}

/**
 * Whether real numbers for the symbols leave all parts of an expression real, but for the i that is written:
 * √(x²+1) stays real, √x does not. Constants are the business of their values.
 */
export function staysReal(x: Expr): boolean {
  if (isConstant(x) || (x.k === "fn" && realValued.has(x.f))) return true;
  if (x.k === "pow" && !isInteger(x.e) && !isNeverNegative(x.b)) return false;
  if (x.k === "fn") {
    if (LEAVING.has(x.f)) return false;
    if ((x.f === "ln" || x.f === "log") && !x.a.every(isNeverNegative)) return false;
  }
  return children(x).every(staysReal);
}
