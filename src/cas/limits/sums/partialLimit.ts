import { type Expr, infExpr, sym } from "../../tree/expr.ts";
import { containsCall } from "../../tree/traversal.ts";
import { computeLimit } from "../computeLimit.ts";

/** Stands for the last index while it grows; nobody can type it. */
const LAST = "last#";

/** What partial sums or products tend to, or null. */
export function partialLimit(upTo: (last: Expr) => Expr | null): Expr | null {
  const partial = upTo(sym(LAST));
  const limit = partial && computeLimit(partial, LAST, infExpr);
  return limit && !containsCall(limit, "limit") ? limit : null;
}
