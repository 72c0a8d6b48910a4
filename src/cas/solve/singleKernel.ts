/*
 * Two methods treat the powers or calls that contain x as letters of their own, so that a simpler
 * equation in those letters comes first and isolate then leads back to x. Each returns null when
 * its pattern doesn't fit, which differs from an empty list of roots.
 */
import { freshSymbol } from "../calculus/freshSymbol.ts";
import { expandExpr } from "../factor/expand.ts";
import { coeffList } from "../polynomials/coefficients.ts";
import { callFunction } from "../simplify/functions.ts";
import { divide, negate } from "../simplify/product.ts";
import { type Expr, isZero } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { freeOf } from "../tree/traversal.ts";
import { forEach } from "./answer.ts";
import { isolate } from "./isolate.ts";
import { replaceKernels } from "./kernels.ts";
import type { SolveMethod } from "./solveCascade.ts";
import { solveZero } from "./solveZero.ts";

/** x occurs only inside one power or call: that is the unknown first. */
export const singleKernel: SolveMethod = ({ e, x, kernels, options, depth }) => {
  const [kernel, ...others] = kernels;
  if (kernel === undefined || others.length > 0) return null;
  const y = freshSymbol("y");
  const replaced = replaceKernels(e, x, kernels, () => y);
  if (replaced === null) return null;
  const values = solveZero(replaced, y.s, options, depth + 1);
  // With "all" the equation holds whatever the kernel's value is, so there is nothing to isolate.
  if (values === null || values === "all") return values;
  return forEach(values, (value) => isolate(kernel, value, x, options, depth));
};

const isCall = (e: Expr, name: string): e is Expr & { k: "fn" } => e.k === "fn" && e.f === name;

/** a·sin(u) + b·cos(u) = 0 is tan(u) = −b/a. */
export const sineAndCosine: SolveMethod = ({ e, x, kernels, options, depth }) => {
  const sine = kernels.find((kernel) => isCall(kernel, "sin"));
  const cosine = kernels.find((kernel) => isCall(kernel, "cos"));
  if (kernels.length !== 2 || !sine || !cosine) return null;
  const u = (sine as Expr & { k: "fn" }).a[0]!;
  // One tangent can stand for both calls just when their angles agree.
  if (!sameExpr(u, (cosine as Expr & { k: "fn" }).a[0]!)) return null;
  const s = freshSymbol("s");
  const c = freshSymbol("c");
  const replaced = replaceKernels(e, x, kernels, (kernel) => (kernel === sine ? s : c));
  const bySine = replaced && coeffList(expandExpr(replaced), s.s, 1);
  // A coefficient of s that still holds c means a product of sine and cosine.
  if (bySine?.length !== 2 || !freeOf(bySine[1]!, c.s)) return null;
  const byCosine = coeffList(bySine[0]!, c.s, 1);
  // 3·s − 2·c gives bySine [−2·c, 3] and byCosine [0, −2], hence tan(u) = 2/3. A constant left
  // over, as in sin(x) + cos(x) = 2, ends here.
  if (byCosine?.length !== 2 || !isZero(byCosine[0]!)) return null;
  return isolate(callFunction("tan", u), negate(divide(byCosine[1]!, bySine[1]!)), x, options, depth);
};
