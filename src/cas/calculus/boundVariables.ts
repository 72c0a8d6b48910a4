import { autoSimplify } from "../simplify/autoSimplify.ts";
import { mul } from "../simplify/product.ts";
import { add, subtract } from "../simplify/sum.ts";
import { callOf, type Expr, type FnNode, isZero, zeroExpr } from "../tree/expr.ts";
import { freeOf, substitute } from "../tree/traversal.ts";

type Derivative = (e: Expr, x: string) => Expr;

/** d/dx of an integral that stayed a call: each bound adds the integrand there times the speed of the bound. */
function ofIntegral([f, variable, a, b]: readonly Expr[], x: string, derivative: Derivative): Expr | null {
  if (!f || variable?.k !== "sym") return null;
  const t = variable.s;
  if (!a || !b) return t === x ? f : callOf("integral", [derivative(f, x), variable]);
  const atBound = (bound: Expr): Expr => {
    const speed = derivative(bound, x);
    return isZero(speed) ? speed : mul(autoSimplify(substitute(f, new Map([[t, bound]]))), speed);
  };
  const inside = t === x || freeOf(f, x) ? zeroExpr : callOf("integral", [derivative(f, x), variable, a, b]);
  return add(subtract(atBound(b), atBound(a)), inside);
}

/** A sum that stayed a call, between bounds that don't move. */
function ofSum([f, index, lo, hi]: readonly Expr[], x: string, derivative: Derivative): Expr | null {
  if (!f || index?.k !== "sym" || !lo || !hi || !freeOf(lo, x) || !freeOf(hi, x)) return null;
  return index.s === x ? zeroExpr : callOf("sigma", [derivative(f, x), index, lo, hi]);
}

/** The derivative of a call that binds a variable of its own, or null. */
export function derivativeOfBinder({ f, a }: FnNode, x: string, derivative: Derivative): Expr | null {
  if (f === "integral") return ofIntegral(a, x, derivative);
  return f === "sigma" ? ofSum(a, x, derivative) : null;
}
