import type { Expr } from "../tree/expr.ts";

/** The factors of a product, numbers included; anything else is its own only factor. */
export function factorsIn(e: Expr): readonly Expr[] {
  return e.k === "mul" ? e.a : [e];
}
