import { newContext } from "../evaluate/context.ts";
import { evaluateExpr } from "../evaluate/evaluateText.ts";
import { callOf, type Expr } from "../tree/expr.ts";
import { containsCall, hasFloat } from "../tree/traversal.ts";

/** The engine's value, untouched by stored variables, functions and the calculator's modes. */
export function exactValue(e: Expr): Expr {
  return evaluateExpr(e, newContext(), { mode: "exact", angle: "RAD", complex: "real" }).value;
}

export function tryExactValue(e: Expr): Expr | null {
  try {
    return exactValue(e);
  } catch {
    return null;
  }
}

/** What the engine answers to a command, such as `engineValue("expand", e)`; null when it fails. */
export function engineValue(command: string, ...args: readonly Expr[]): Expr | null {
  return tryExactValue(callOf(command, args));
}

/** No decimal anywhere, neither typed nor computed. */
export function isExactInput(e: Expr): boolean {
  return !hasFloat(e) && !containsCall(e, "_dec");
}
