import { type Expr, infExpr, minusOneExpr, productOf } from "../tree/expr.ts";
import { numSign } from "./numbers.ts";

/** 1 for ∞, the sign of c for c·∞ with an exact number c, else 0. */
export function infinitySign(x: Expr): -1 | 0 | 1 {
  if (x === infExpr) return 1;
  if (x.k !== "mul" || x.a.length !== 2 || x.a[1] !== infExpr) return 0;
  return x.a[0]!.k === "num" ? numSign(x.a[0]!) : 0;
}

export const signedInfinity = (sign: number): Expr =>
  sign > 0 ? infExpr : productOf([minusOneExpr, infExpr]);
