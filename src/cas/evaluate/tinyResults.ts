import type { Expr } from "../tree/expr.ts";
import { children, hasFloat } from "../tree/traversal.ts";
import { inFractions } from "./approximate.ts";
import type { CasContext, CasOptions } from "./context.ts";
import { contextInFractions } from "./contextInFractions.ts";
import { CasEvaluator } from "./evaluator.ts";

const TINY = 1e-9;

export function holdsTinyFloat(x: Expr): boolean {
  if (x.k === "flt") return x.v !== 0 && Math.abs(x.v) < TINY;
  return hasFloat(x) && children(x).some(holdsTinyFloat);
}

const MILLISECONDS = 300;

/**
 * Among doubles 0.1+0.2−0.3 leaves 5.6E−17, while 1.6E−19 is meant. Which of the two a tiny result is shows when
 * the statement is evaluated with fractions; null when that gives no exact value.
 */
export function evaluateInFractions(statement: Expr, context: CasContext, options: CasOptions): Expr | null {
  const exact = contextInFractions(context, inFractions);
  try {
    const value = new CasEvaluator(exact, { ...options, mode: "exact" }, MILLISECONDS).ev(statement);
    return hasFloat(value) ? null : value;
  } catch {
    // With fractions it may take too long, or a command may ask for decimals; the first result stands.
    return null;
  }
}
