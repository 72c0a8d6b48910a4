/*
 * Builds the explanation of one integral, with or without bounds. The engine's own antiderivative
 * is fetched first; integrateSteps then works the derivation forward, and its end state must be
 * equivalent to that answer before the steps count. Between bounds, evaluateBounds carries the
 * same derivation on to the engine's area. A check that fails gives null instead of a partial list
 * of steps.
 */
import { type Expr, fnOf, sym } from "../../tree/expr.ts";
import { containsCall, freeOf, hasFloat } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { integralOf } from "../derivatives/pendingCalls.ts";
import { engineValue, isExactInput, tryExactValue } from "../engine.ts";
import { equivalent } from "../equivalence.ts";
import type { Explanation } from "../records.ts";
import { type Bounds, evaluateBounds } from "./evaluateBounds.ts";
import { integrateSteps } from "./integrateSteps.ts";

/** The antiderivative, and between bounds the area that it gives. */
export function explainIntegral(e: Expr, x: string, bounds: Bounds | null): Explanation | null {
  if (!isExactInput(e)) return null;
  const value = tryExactValue(e);
  const antiderivative = engineValue("integral", e, sym(x));
  // An integral call left in the engine's answer means that it found no closed form. An integrand
  // that loses its x when simplified is turned down as well.
  if (!value || freeOf(value, x) || !antiderivative || containsCall(antiderivative, "integral")) return null;
  const indefinite = integralOf(value, x);
  const problem = bounds ? fnOf("integral", value, sym(x), ...bounds) : indefinite;
  const state = new Derivation(problem);
  // integrateSteps works without bounds, so the state moves from the area to the indefinite
  // integral first.
  if (bounds) state.step("findAntiderivative", indefinite);
  // Antiderivatives that differ by a constant are both right, but no step leads from one to the other.
  if (!integrateSteps(state, x) || !equivalent(state.state, antiderivative)) return null;
  state.finish(antiderivative);
  if (!bounds)
    return {
      category: "integral",
      problem,
      steps: state.steps,
      result: antiderivative,
      noteKey: "steps.note.plusC",
    };
  const area = engineValue("integral", e, sym(x), ...bounds);
  // Without an exact area the antiderivative's steps are dropped too.
  if (!area || containsCall(area, "integral") || hasFloat(area)) return null;
  if (!evaluateBounds(state, antiderivative, x, bounds, area)) return null;
  return { category: "integral", problem, steps: state.steps, result: area };
}
