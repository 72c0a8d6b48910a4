import { expandExpr } from "../factor/expand.ts";
import { square } from "../simplify/power.ts";
import { divide } from "../simplify/product.ts";
import { subtract } from "../simplify/sum.ts";
import { type Expr, halfExpr, type PowNode } from "../tree/expr.ts";
import { isConstant } from "../tree/traversal.ts";
import { provenSign } from "../values/range.ts";

const isRoot = (e: Expr): e is PowNode => e.k === "pow" && e.e === halfExpr && !isConstant(e.b);

/**
 * The sign of a ± b·√c where the squares tell which part is larger: y + √(y² + 1) is positive for every y. null for
 * any other expression.
 */
export function signOfRadicalSum(e: Expr): -1 | 1 | null {
  if (e.k !== "add") return null;
  const terms = e.a.filter((term) => isRoot(term) || (term.k === "mul" && term.a.some(isRoot)));
  const [term] = terms;
  if (term === undefined || terms.length > 1) return null;
  const rest = subtract(e, term);
  const sign = provenSign(expandExpr(subtract(square(term), square(rest))));
  if (sign !== 1 && sign !== -1) return null;
  const root = term.k === "mul" ? term.a.find(isRoot)! : term;
  const larger = provenSign(sign === 1 ? divide(term, root) : rest);
  return larger === 0 ? null : larger;
}
