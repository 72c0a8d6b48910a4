/*
 * Replaces hyperbolic functions of a linear argument by exponentials and hands the expanded result
 * back to the integrator.
 */
import { expandExpr } from "../../factor/expand.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import type { Expr } from "../../tree/expr.ts";
import { freeOf, mapChildren } from "../../tree/traversal.ts";
import { linearCall } from "../linearParts.ts";
import type { Integrate } from "./integrationMethod.ts";
import { byExponentials } from "./trigPowerIntegral.ts";

const DEEPEST = 4;

/** sinh, cosh and tanh rewritten as exponentials. */
export function hyperbolicViaExp(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  if (depth > DEEPEST) return null;
  const walk = (e: Expr): Expr => {
    if (freeOf(e, x)) return e;
    const call = linearCall(e, ["sinh", "cosh", "tanh"], x);
    return call ? byExponentials(call.name, call.u) : mapChildren(e, walk);
  };
  const rewritten = walk(f);
  // If nothing was rewritten, integrating again would only repeat the search. Depth rises by two,
  // so DEEPEST is passed after fewer rounds than with steps of one.
  return rewritten === f ? null : integrate(expandExpr(autoSimplify(rewritten)), x, depth + 2);
}
