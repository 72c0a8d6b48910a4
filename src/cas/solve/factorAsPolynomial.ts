import { factorPolynomialExpr } from "../factor/factorExpr.ts";
import { ratIsInt } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { type Expr, reservedSymbols } from "../tree/expr.ts";
import { ExprIndex } from "../tree/exprMap.ts";
import { freshSymbol } from "../tree/freshSymbol.ts";
import { mapChildren, replaceSubexpr, substitute } from "../tree/traversal.ts";

/** What polynomials with rational coefficients aren't made of: calls, roots, powers like 2^x, and π. */
function foreignParts(e: Expr): readonly Expr[] {
  const found = new ExprIndex();
  const walk = (part: Expr): void => {
    if (part.k === "add" || part.k === "mul") part.a.forEach(walk);
    else if (part.k === "pow" && part.e.k === "num" && ratIsInt(part.e.q)) walk(part.b);
    else if (part.k === "num" || (part.k === "sym" && !reservedSymbols.has(part.s))) return;
    else if (found.indexOf(part) < 0) found.push(part);
  };
  walk(e);
  return found.items;
}

/** The letters had other places in the sums than the parts that they stood for. */
const withOrderedSums = (e: Expr): Expr =>
  e.k === "add" ? autoSimplify(e) : mapChildren(e, withOrderedSums);

/**
 * Factors with a letter for every part that factoring doesn't know: x²·eˣ − eˣ is eˣ·(x−1)·(x+1). The product stays
 * as it was put together.
 */
export function factorAsPolynomial(
  e: Expr,
  factor: (polynomial: Expr) => Expr = (polynomial) => factorPolynomialExpr(polynomial, "rational"),
): Expr {
  const foreign = foreignParts(e);
  if (foreign.length === 0) return factor(e);
  const parts = new Map<string, Expr>();
  const polynomial = foreign.reduce((rest, part) => {
    const letter = freshSymbol("k");
    parts.set(letter.s, part);
    return replaceSubexpr(rest, part, letter);
  }, e);
  return withOrderedSums(substitute(factor(polynomial), parts));
}
