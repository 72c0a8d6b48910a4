/*
 * Drives the derivation until no integral is left. Each round takes the first integral call in the
 * state, finds a rule for it and records the step, so the state passes from rule to rule. At most
 * one substitution is pending, and it is undone once no integral in its variable comes first. On
 * false, the steps recorded so far stay in the state.
 */
import { toPartText } from "../../text/linearText.ts";
import type { Expr } from "../../tree/expr.ts";
import { containsCall, freeOf, mapChildren, substitute } from "../../tree/traversal.ts";
import type { Derivation } from "../derivation.ts";
import { applyRule, firstCall } from "../derivatives/pendingCalls.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import { exactValue } from "../engine.ts";
import type { Substitution } from "./integralHit.ts";
import { integralRule } from "./integralRule.ts";
import { integrateByPartsTwice } from "./partsTwice.ts";

/**
 * Rules that lead back to each other end in false instead of a loop without end. Undoing a
 * substitution uses up a round too.
 */
const MOST_ROUNDS = 40;

/** Puts the inner expression back; integrals that wait for their turn stay as they are. */
function undo(e: Expr, { name, inner }: Substitution): Expr {
  if (freeOf(e, name)) return e;
  // In sin(u) + ∫ x·sin(x²) dx only sin(u) is changed, and exactValue never gets a part that still
  // holds an integral.
  if (containsCall(e, "integral")) return mapChildren(e, (child) => undo(child, { name, inner }));
  return exactValue(substitute(e, new Map([[name, inner]])));
}

/** Works out one integral after the other. False when a rule is missing. */
export function integrateSteps(state: Derivation, x: string): boolean {
  let pending: Substitution | undefined;
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const call = firstCall(state.state, "integral");
    const variable = call?.a[1];
    const name = variable?.k === "sym" ? variable.s : x;
    // Must happen before the next integral in x gets a rule: its substitution may choose the
    // letter u again, and two meanings of u would then stand in one state.
    if (pending && (!call || name === x)) {
      const after = cleanDisplayTree(undo(state.state, pending));
      const vars = { u: toPartText(pending.inner), name: pending.name };
      state.step("backSubstitute", after, { vars, focus: after });
      pending = undefined;
      continue;
    }
    if (!call) return true;
    // Records its own steps, so there is no hit to apply afterwards.
    if (integrateByPartsTwice(state, call, name)) continue;
    const hit = integralRule(call.a[0]!, name, name !== x);
    if (!hit) return false;
    // A rule used behind the substitution brings none of its own and must not erase the pending
    // one.
    pending = hit.substitution ?? pending;
    applyRule(state, call, hit);
  }
  return false;
}
