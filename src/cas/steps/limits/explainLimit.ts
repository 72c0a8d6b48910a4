/*
 * Asks the engine for the limit first and then looks for steps that lead to it. The answer travels
 * inside the derivation, and both routes compare their result with it before they report success,
 * so an explanation can't end in a different value.
 */
import { infinitySign } from "../../simplify/infinitySign.ts";
import { type Expr, sym } from "../../tree/expr.ts";
import { freeVars } from "../../tree/traversal.ts";
import { engineValue, isExactInput } from "../engine.ts";
import type { Explanation } from "../records.ts";
import { finiteValue } from "./finiteValue.ts";
import { limitAtInfinity } from "./limitAtInfinity.ts";
import { limitAtPoint } from "./limitAtPoint.ts";
import { LimitDerivation } from "./limitDerivation.ts";

/** A finite limit by substituting, dividing by the highest power, cancelling or L'Hôpital's rule. */
export function explainLimit(f: Expr, x: string, point: Expr): Explanation | null {
  if (!isExactInput(f) || !isExactInput(point) || freeVars(point).length > 0) return null;
  const answer = engineValue("limit", f, sym(x), point);
  if (!answer || !finiteValue(answer)) return null;
  const state = new LimitDerivation(f, x, point, answer);
  // Kept before either route runs, because their steps move the state on. A route that fails may
  // have added steps already; they are dropped with the null.
  const problem = state.state;
  const isFound = infinitySign(point) === 0 ? limitAtPoint(state, f) : limitAtInfinity(state, f);
  return isFound ? { category: "limit", problem, steps: state.steps, result: answer } : null;
}
