import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, sym } from "../../tree/expr.ts";
import { containsCall, containsKind, freeOf } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { engineValue, isExactInput, tryExactValue } from "../engine.ts";
import type { Explanation } from "../records.ts";
import { derivativeRule } from "./derivativeRule.ts";
import { applyRule, derivativeOf, firstCall } from "./pendingCalls.ts";
import { sameFunction } from "./sameFunction.ts";

const MOST_ROUNDS = 40;

/** Replaces one pending derivative after the other by what its rule says. False when some are left. */
function differentiateSteps(state: Derivation, x: string): boolean {
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const call = firstCall(state.state, "derivative");
    if (!call) return true;
    const hit = derivativeRule(call.a[0]!, x);
    if (!hit) return false;
    applyRule(state, call, hit);
  }
  return firstCall(state.state, "derivative") === null;
}

/** The derivative by the rules of a textbook, down to the last inner function. */
export function explainDerivative(e: Expr, x: string): Explanation | null {
  if (!isExactInput(e)) return null;
  const value = tryExactValue(e);
  const result = engineValue("derivative", e, sym(x));
  if (!value || freeOf(value, x) || !result) return null;
  if (containsKind(result, "undef") || containsCall(result, "derivative")) return null;
  const problem = derivativeOf(value, x);
  const state = new Derivation(problem);
  if (!differentiateSteps(state, x) || !sameFunction(state.state, result, x)) return null;
  if (toDisplayText(state.state) !== toDisplayText(result)) state.step("simplify", result);
  return { category: "derivative", problem, steps: state.steps, result };
}
