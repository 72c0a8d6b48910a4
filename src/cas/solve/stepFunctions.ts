/*
 * Solves an equation whose unknown stands only inside one floor, ceiling or sign. A fresh symbol
 * takes the place of the step function, the equation is solved for it, and each value the function
 * can take becomes a condition on its argument, which is then solved for x. null leaves the
 * equation undecided.
 */
import { simplifyLogic } from "../simplify/relations.ts";
import { add } from "../simplify/sum.ts";
import {
  type Expr,
  exactNum,
  falseExpr,
  minusOneExpr,
  oneExpr,
  relOf,
  smallInt,
  zeroExpr,
} from "../tree/expr.ts";
import { freshSymbol } from "../tree/freshSymbol.ts";
import { isConstant } from "../tree/traversal.ts";
import type { SolveOptions } from "./answer.ts";
import { solveCondition } from "./inequalities.ts";
import { kernelsOf, replaceKernels } from "./kernels.ts";
import { solveZero } from "./solveZero.ts";

/** The arguments for which a step function has a value. */
const steps = new Map<string, (u: Expr, value: Expr) => Expr>([
  ["floor", (u, k) => simplifyLogic("and", [relOf("≥", u, k), relOf("<", u, add(k, oneExpr))])],
  ["ceiling", (u, k) => simplifyLogic("and", [relOf(">", u, add(k, minusOneExpr)), relOf("≤", u, k)])],
  ["sign", (u, k) => relOf(k === oneExpr ? ">" : k === minusOneExpr ? "<" : "=", u, zeroExpr)],
]);

/** An equation that holds x only within one step function has intervals for solutions: ⌊x⌋ = 2 for 2 ≤ x < 3. */
export function solveSteps(e: Expr, x: string, options: SolveOptions): Expr | null {
  const [kernel, ...others] = kernelsOf(e, x);
  const condition = kernel?.k === "fn" && others.length === 0 ? steps.get(kernel.f) : undefined;
  if (kernel?.k !== "fn" || condition === undefined || options.complex) return null;
  const y = freshSymbol("y");
  const replaced = replaceKernels(e, x, [kernel], () => y);
  const values = replaced && solveZero(replaced, y.s, options);
  // A value with a letter in it can't be tested for being whole, so nothing is decided then.
  if (!values || values === "all" || !values.every(isConstant)) return null;
  // Step functions give whole numbers, and sign only −1, 0 and 1. From ⌊x⌋² = 4 both −2 and 2
  // stay, for −2 ≤ x < −1 or 2 ≤ x < 3; 2·⌊x⌋ = 5 gives 5/2, which drops out.
  const possible = values
    .map(smallInt)
    .filter((value) => value !== null && (kernel.f !== "sign" || Math.abs(value) <= 1));
  if (possible.length === 0) return falseExpr;
  return solveCondition(
    simplifyLogic(
      "or",
      possible.map((value) => condition(kernel.a[0]!, exactNum(value!))),
    ),
    x,
  );
}
