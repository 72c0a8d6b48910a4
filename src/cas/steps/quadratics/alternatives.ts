import { type Expr, logicOf } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { evalReal } from "../../values/evaluate.ts";
import { equationOf } from "../equations/sides.ts";

/** x = a or x = b, the smaller value first and each only once. */
export function alternatives(x: Expr, values: readonly Expr[]): Expr {
  const distinct = values.filter((value, i) => !values.slice(0, i).some((other) => sameExpr(other, value)));
  const items = distinct.sort((a, b) => evalReal(a) - evalReal(b)).map((value) => equationOf(x, value));
  return items.length === 1 ? items[0]! : logicOf("or", items);
}
