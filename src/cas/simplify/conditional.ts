import { callOf, type Expr, undefExpr } from "../tree/expr.ts";

export function whenRule(args: readonly Expr[]): Expr | null {
  const [condition, then, otherwise] = args;
  if (condition?.k !== "bool") return null;
  return (condition.v ? then : otherwise) ?? undefExpr;
}

/** Drops the false cases; the first true one becomes the value for everything that is left. */
export function piecewiseRule(args: readonly Expr[]): Expr {
  const kept: Expr[] = [];
  for (let i = 0; i < args.length; i += 2) {
    const condition = args[i + 1];
    if (condition === undefined || (condition.k === "bool" && condition.v)) {
      kept.push(args[i]!);
      break;
    }
    if (condition.k !== "bool") kept.push(args[i]!, condition);
  }
  if (kept.length === 0) return undefExpr;
  return kept.length === 1 ? kept[0]! : callOf("piecewise", kept);
}
