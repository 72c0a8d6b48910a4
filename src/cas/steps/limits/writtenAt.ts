import type { Expr } from "../../tree/expr.ts";
import { mapChildren } from "../../tree/traversal.ts";
import { parenIfNegative } from "../display/markers.ts";

/** The expression with a value in the place of x, as it is written down before anything is worked out. */
export function writtenAt(e: Expr, x: string, value: Expr): Expr {
  if (e.k === "sym") return e.s === x ? value : e;
  const first = e.k === "add" ? e.a[0] : undefined;
  return mapChildren(e, (child) => {
    const written = writtenAt(child, x, value);
    const standsBehindSign = (e.k === "mul" || e.k === "add") && child !== first;
    return standsBehindSign && written === value ? parenIfNegative(value) : written;
  });
}
