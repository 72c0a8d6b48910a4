import { ratIsInt } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import type { Expr } from "../tree/expr.ts";
import { ExprIndex } from "../tree/exprMap.ts";
import { containsSymbol, freeOf, replaceSubexpr } from "../tree/traversal.ts";

/** The parts with x that polynomials aren't made of: each power, root or call once. x itself is none. */
export function kernelsOf(e: Expr, x: string): readonly Expr[] {
  const found = new ExprIndex();
  const walk = (part: Expr): void => {
    if (!containsSymbol(part, x) || part.k === "sym") return;
    if (part.k === "add" || part.k === "mul") part.a.forEach(walk);
    else if (part.k === "pow" && part.e.k === "num" && ratIsInt(part.e.q)) walk(part.b);
    else if (found.indexOf(part) < 0) found.push(part);
  };
  walk(e);
  return found.items;
}

/** The expression with each kernel replaced, or null when x is still there. */
export function replaceKernels(
  e: Expr,
  x: string,
  kernels: readonly Expr[],
  replacement: (kernel: Expr) => Expr,
): Expr | null {
  const replaced = autoSimplify(
    kernels.reduce((rest, kernel) => replaceSubexpr(rest, kernel, replacement(kernel)), e),
  );
  return freeOf(replaced, x) ? replaced : null;
}
