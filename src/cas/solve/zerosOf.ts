import { autoSimplify } from "../simplify/autoSimplify.ts";
import { subtract } from "../simplify/sum.ts";
import { casFail } from "../tree/errors.ts";
import { callOf, type Expr, listOf, sym } from "../tree/expr.ts";
import { withSettings } from "../tree/settings.ts";
import { substitute } from "../tree/traversal.ts";
import type { SolveOptions } from "./answer.ts";
import { cleanRoot } from "./cleanRoot.ts";
import { resetGeneralCounter } from "./parameters.ts";
import { rootsInDomain, type TypedDomain } from "./solutionsInDomain.ts";
import { solveZero } from "./solveZero.ts";
import { holdsForAll, nameConstants } from "./unknownConstants.ts";

/** What must be zero for an equation to hold; an expression stands for itself. */
export function equationToZero(e: Expr): Expr {
  if (e.k !== "rel") return e;
  return e.op === "=" ? subtract(e.a, e.b) : casFail("Argument error");
}

/** Real solving must not be led astray by complex roots of intermediate values, whatever the mode. */
export function inDomainOf<Result>(options: SolveOptions, solve: () => Result): Result {
  return withSettings({ complex: options.complex ? "rect" : "real" }, solve);
}

/** The `zeros` and `czeros` commands: a list, or the command unevaluated. */
export function zerosOf(e: Expr, x: string, options: SolveOptions, domain: TypedDomain = []): Expr {
  resetGeneralCounter();
  const { named = equationToZero(e), constants = new Map<string, Expr>() } =
    (options.complex ? null : nameConstants(equationToZero(e))) ?? {};
  return inDomainOf(options, () => {
    const found = solveZero(named, x, options);
    if (found === "all") casFail("Infinitely many zeros");
    const roots = found && rootsInDomain(found, x, domain, options);
    if (!roots?.every((root) => holdsForAll([named], new Map([[x, root]]), constants)))
      return callOf(options.complex ? "czeros" : "zeros", [e, sym(x)]);
    return listOf(roots.map((root) => autoSimplify(substitute(cleanRoot(root, options), constants))));
  });
}
