import { differentiate } from "../../calculus/differentiate.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, fnOf, sym } from "../../tree/expr.ts";
import { containsCall, freeOf, substitute } from "../../tree/traversal.ts";
import { integralOf } from "../derivatives/pendingCalls.ts";
import { Derivation } from "../derivation.ts";
import { stripMarkers } from "../display/displayTree.ts";
import { boundsOf, minusOf } from "../display/markers.ts";
import { engineValue, exactValue, isExactInput, tryExactValue } from "../engine.ts";
import { equivalent, sameValues } from "../equivalence.ts";
import type { Explanation } from "../records.ts";
import { integrateSteps } from "./integrateSteps.ts";

type Bounds = readonly [lower: Expr, upper: Expr];

/** The antiderivative, and between bounds what it gives there. */
export function explainIntegral(e: Expr, x: string, bounds: Bounds | null): Explanation | null {
  if (!isExactInput(e)) return null;
  const value = tryExactValue(e);
  const answer = engineValue("integral", e, sym(x));
  if (!value || freeOf(value, x) || !answer || containsCall(answer, "integral")) return null;
  const state = new Derivation(integralOf(value, x));
  if (!integrateSteps(state, x)) return null;
  const reached = exactValue(stripMarkers(state.state));
  if (!sameValues(differentiate(reached, x), differentiate(answer, x))) return null;
  if (!equivalent(state.state, answer)) { console.log("  CONSTANT", toDisplayText(state.state), toDisplayText(answer)); return null; }
  if (toDisplayText(state.state) !== toDisplayText(answer)) state.step("simplify", answer);
  if (!bounds)
    return {
      category: "integral",
      problem: integralOf(value, x),
      steps: state.steps,
      result: answer,
      noteKey: "steps.note.plusC",
    };
  const [lower, upper] = bounds;
  const result = engineValue("integral", e, sym(x), lower, upper);
  if (!result || containsCall(result, "integral")) return null;
  const [a, b] = bounds.map(toDisplayText) as [string, string];
  state.step("evaluateBounds", boundsOf(answer, lower, upper), { vars: { a, b } });
  const at = (point: Expr): Expr => substitute(answer, new Map([[x, point]]));
  state.step("substituteBounds", minusOf(at(upper), at(lower)));
  if (!equivalent(state.state, result)) return null;
  if (toDisplayText(state.state) !== toDisplayText(result)) state.step("simplify", result);
  const problem = fnOf("integral", value, sym(x), lower, upper);
  return { category: "integral", problem, steps: state.steps, result };
}
