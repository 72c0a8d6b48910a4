/*
 * Builds the explanation of a derivative, starting from a state that is a single pending call. A
 * loop looks up the rule for the first pending call and records the rewritten state as a step,
 * until no call is left. The engine computes the derivative separately, and the state reached by
 * the rules has to be equivalent to it, or there is no explanation. A given point adds one last
 * step that substitutes it into the result.
 */
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, sym } from "../../tree/expr.ts";
import { containsCall, containsKind, freeOf, substitute } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { inWrittenOrder } from "../display/asWritten.ts";
import { valueAtOf } from "../display/markers.ts";
import { engineValue, isExactInput, tryExactValue } from "../engine.ts";
import { equationOf } from "../equations/sides.ts";
import { equivalent } from "../equivalence.ts";
import { finiteValue } from "../limits/finiteValue.ts";
import { writtenAt } from "../limits/writtenAt.ts";
import type { Explanation } from "../records.ts";
import { derivativeRule } from "./derivativeRule.ts";
import { applyRule, derivativeOf, firstCall } from "./pendingCalls.ts";

const MOST_ROUNDS = 40;

/** Replaces one pending derivative after the other by what its rule says. False when some are left. */
function differentiateSteps(state: Derivation, x: string): boolean {
  for (let round = 0; round < MOST_ROUNDS; round++) {
    // Looked up anew in each round: a rule can bring in further calls, and replaceFirst finds the
    // call by identity, so it has to be a node of the current state.
    const call = firstCall(state.state, "derivative");
    if (!call) return true;
    const hit = derivativeRule(call.a[0]!, x);
    if (!hit) return false;
    applyRule(state, call, hit);
  }
  // The last permitted round may have replaced the last call, so running out of rounds isn't yet a
  // failure.
  return firstCall(state.state, "derivative") === null;
}

/** The derivative by the rules of a textbook, down to the last inner function, and its value at a point. */
export function explainDerivative(e: Expr, x: string, point: Expr | null): Explanation | null {
  if (!isExactInput(e) || (point && !isExactInput(point))) return null;
  const value = tryExactValue(e);
  const result = engineValue("derivative", e, sym(x));
  // An entry whose value doesn't contain x, such as 5, is turned away here, although a constant
  // rule exists for terms inside a sum.
  if (!value || freeOf(value, x) || !result) return null;
  if (containsKind(result, "undef") || containsCall(result, "derivative")) return null;
  const problem = derivativeOf(value, x);
  const state = new Derivation(problem);
  if (!differentiateSteps(state, x) || !equivalent(state.state, result)) return null;
  state.finish(result);
  if (!point) return { category: "derivative", problem, steps: state.steps, result };
  const slope = finiteValue(substitute(result, new Map([[x, point]])));
  // Without a value at the point the whole explanation is dropped, including the steps already
  // recorded.
  if (!slope) return null;
  state.step("directSubstitution", slope, {
    vars: { a: toDisplayText(point) },
    work: inWrittenOrder(writtenAt(result, x, point)),
    focus: slope,
  });
  const atPoint = valueAtOf(problem, equationOf(sym(x), point));
  return { category: "derivative", problem: atPoint, steps: state.steps, result: slope };
}
