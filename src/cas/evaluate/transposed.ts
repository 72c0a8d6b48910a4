import { transpose } from "../matrices/algebra.ts";
import { casFail } from "../tree/errors.ts";
import { type Expr, matOf } from "../tree/expr.ts";

/** A list is written as a row, so it becomes a column. */
export function transposed(x: Expr): Expr {
  if (x.k !== "list") return transpose(x);
  return x.a.length === 0 ? casFail("Dimension error") : matOf(x.a.map((item) => [item]));
}
