import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, type FnNode, fnOf, sym } from "../../tree/expr.ts";
import { children, withChildren } from "../../tree/traversal.ts";
import type { Derivation } from "../derivation.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import type { StepVars } from "../records.ts";

/** How a textbook rule rewrites a derivative or an integral; the value may hold others that are still to be done. */
export interface RuleHit {
  readonly ruleKey: string;
  readonly vars?: StepVars;
  readonly value: Expr;
  /** The value with the operation written out. */
  readonly work?: Expr;
}

export const derivativeOf = (u: Expr, x: string): FnNode => fnOf("derivative", u, sym(x));
export const integralOf = (f: Expr, x: string): FnNode => fnOf("integral", f, sym(x));

/** The unfinished call that is read first. */
export function firstCall(state: Expr, name: string): FnNode | null {
  if (state.k === "fn" && state.f === name) return state;
  for (const child of children(state)) {
    const call = firstCall(child, name);
    if (call) return call;
  }
  return null;
}

/** Puts a value in the place of the call, where it is read first. */
export function replaceFirst(state: Expr, call: FnNode, value: Expr): Expr {
  if (state === call) return value;
  const items = children(state);
  for (const [place, child] of items.entries()) {
    const replaced = replaceFirst(child, call, value);
    if (replaced !== child)
      return withChildren(state, [...items.slice(0, place), replaced, ...items.slice(place + 1)]);
  }
  return state;
}

/** Carries out a rule on the call; its sentence may name the call's variable as {x}. */
export function applyRule(state: Derivation, call: FnNode, { ruleKey, vars, value, work }: RuleHit): void {
  const shown = (e: Expr): Expr => cleanDisplayTree(replaceFirst(state.state, call, e));
  state.step(ruleKey, shown(value), {
    vars: { x: toDisplayText(call.a[1]!), ...vars },
    ...(work && { work: shown(work) }),
    focus: cleanDisplayTree(value),
  });
}
