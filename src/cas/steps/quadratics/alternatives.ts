import { negate } from "../../simplify/product.ts";
import { type Expr, isZero, logicOf, sumOf } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { evalReal } from "../../values/evaluate.ts";
import { inWrittenOrder } from "../display/asWritten.ts";
import { minusOf } from "../display/markers.ts";
import { equationOf } from "../equations/sides.ts";

/** What ± stands for, before anything is worked out: 5 − 1 and 5 + 1. */
export const writtenRoots = (middle: Expr, root: Expr): readonly [smaller: Expr, larger: Expr] =>
  isZero(middle) ? [negate(root), root] : [minusOf(middle, root), inWrittenOrder(sumOf([middle, root]))];

/** x = a or x = b, the smaller value first and each only once. */
export function alternatives(x: Expr, values: readonly Expr[]): Expr {
  const distinct = values.filter((value, i) => !values.slice(0, i).some((other) => sameExpr(other, value)));
  const items = distinct.sort((a, b) => evalReal(a) - evalReal(b)).map((value) => equationOf(x, value));
  return items.length === 1 ? items[0]! : logicOf("or", items);
}
