import { antiderivative } from "../../calculus/antiderivative.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { toDisplayText, toPartText } from "../../text/linearText.ts";
import { type Expr, halfExpr, isNegativeNumber, oneExpr, smallInt } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { freeOf } from "../../tree/traversal.ts";
import { waveFunctions } from "../../values/functionTable.ts";
import { slopeIntercept } from "../derivatives/slopeIntercept.ts";
import { tryExactValue } from "../engine.ts";
import type { IntegralHit } from "./integralHit.ts";

/** Tables hold sin(x)^3, but not sin(x)^4. */
const HIGHEST_POWER = 3;

/** The argument of a function or of its power, the exponent of a constant, or the base of a power. */
function insideOf(f: Expr, x: string): Expr | null {
  if (f.k === "fn") return f.a.length === 1 ? f.a[0]! : null;
  if (f.k !== "pow") return null;
  if (freeOf(f.b, x)) return f.e;
  if (!freeOf(f.e, x)) return null;
  const exponent = smallInt(f.e);
  const isLowPower = exponent !== null && Math.abs(exponent) <= HIGHEST_POWER;
  return isLowPower && f.b.k === "fn" && waveFunctions.has(f.b.f) ? f.b.a[0]! : f.b;
}

/** 1/(x²+a²), √(a²−x²) and 1/√(x²+a²) with all their signs. */
function isQuadraticForm(f: Expr, x: string): boolean {
  if (f.k !== "pow" || f.e.k !== "num" || coeffList(f.b, x, 2)?.length !== 3) return false;
  return isNegativeNumber(f.e) || sameExpr(f.e, halfExpr);
}

export function tableIntegral(f: Expr, x: string): IntegralHit | null {
  const found = antiderivative(f, x);
  const value = found && tryExactValue(found);
  return value && { ruleKey: "tableIntegral", vars: { f: toDisplayText(f) }, value };
}

/** Integrals that stand in the table at the end of a textbook, and the same with a·x + b in the place of x. */
export function standardForm(f: Expr, x: string): IntegralHit | null {
  const inside = insideOf(f, x);
  const linear = inside && slopeIntercept(inside, x);
  if (!linear && !isQuadraticForm(f, x)) return null;
  const table = tableIntegral(f, x);
  if (!table || !linear || linear[0] === oneExpr) return table;
  const vars = { a: toDisplayText(linear[0]), inner: toPartText(inside) };
  return { ruleKey: "linearSubstitution", vars, value: table.value };
}
