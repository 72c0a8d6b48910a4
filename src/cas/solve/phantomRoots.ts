import type { Expr } from "../tree/expr.ts";
import { freeVars, hasImaginary, isConstant } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { letterSamples } from "../values/letterSamples.ts";
import { isNumberFamily } from "./parameters.ts";

const isSometimesReal = (root: Expr): boolean =>
  letterSamples(freeVars(root)).some((values) => !Number.isNaN(evalReal(root, values)));

/** Leaves out what squaring or a substitution added: a root that is never real beside one that is. */
export function withoutPhantoms(roots: readonly Expr[]): readonly Expr[] {
  const isSymbolic = (root: Expr): boolean =>
    !isConstant(root) && !isNumberFamily(root) && !hasImaginary(root);
  if (roots.filter(isSymbolic).length < 2) return roots;
  const real = roots.filter((root) => !isSymbolic(root) || isSometimesReal(root));
  return real.some(isSymbolic) ? real : roots;
}
