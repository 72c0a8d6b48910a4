import type { Expr } from "../../tree/expr.ts";
import { mapChildren } from "../../tree/traversal.ts";
import { parenIfNegative } from "../display/markers.ts";

/** The expression with a value in the place of x, as it is written down before anything is worked out. */
export function writtenAt(e: Expr, x: string, value: Expr): Expr {
  const isVariable = (node: Expr): boolean => node.k === "sym" && node.s === x;
  if (isVariable(e)) return value;
  const first = e.k === "add" ? e.a[0] : undefined;
  const followsSign = (child: Expr): boolean => (e.k === "mul" || e.k === "add") && child !== first;
  return mapChildren(e, (child) =>
    isVariable(child) && followsSign(child) ? parenIfNegative(value) : writtenAt(child, x, value),
  );
}
