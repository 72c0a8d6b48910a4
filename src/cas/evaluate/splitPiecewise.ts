/*
 * Breaks conditional calls into cases, each a value with the conditions under which it holds. An
 * equation with exactly one such call becomes an "or" of equations, one for each case, joined by
 * "and" with its conditions. With no call, several calls or a malformed one, the equation comes
 * back unchanged.
 */
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifyLogic, simplifyNot } from "../simplify/relations.ts";
import type { Expr, FnNode } from "../tree/expr.ts";
import { children, containsSymbol, mapChildren } from "../tree/traversal.ts";

interface Case {
  readonly value: Expr;
  readonly conditions: readonly Expr[];
}

/** The outermost calls of when( and piecewise( with the variable in them. */
export function conditionalCalls(x: Expr, variable: string): FnNode[] {
  if (!containsSymbol(x, variable)) return [];
  // A conditional nested in this one isn't listed; it stays inside the value or condition of its
  // case.
  if (x.k === "fn" && (x.f === "when" || x.f === "piecewise")) return [x];
  return children(x).flatMap((child) => conditionalCalls(child, variable));
}

export function casesOf({ f, a }: FnNode): Case[] | null {
  if (f === "when") {
    const [condition, then, otherwise] = a as [Expr, Expr, Expr?];
    if (a.length < 2 || a.length > 3) return null;
    const first = { value: then, conditions: [condition] };
    return otherwise ? [first, { value: otherwise, conditions: [simplifyNot(condition)] }] : [first];
  }
  const cases: Case[] = [];
  const failed: Expr[] = [];
  for (let i = 0; i < a.length; i += 2) {
    const condition = a[i + 1];
    // In piecewise(1,x<0,2,x<5,3), 2 gets not x<0 and x<5, and 3 gets both negations. The copy
    // keeps later additions to failed out of earlier cases.
    cases.push({ value: a[i]!, conditions: condition ? [...failed, condition] : [...failed] });
    if (condition) failed.push(simplifyNot(condition));
  }
  return cases;
}

/** An equation with one piecewise value in x, as the equations of its cases with their conditions. */
export function splitPiecewise(x: Expr, variable: string): Expr {
  const [call, ...others] = conditionalCalls(x, variable);
  const cases = call && others.length === 0 ? casesOf(call) : null;
  if (cases === null) return x;
  const replaceCall = (node: Expr, value: Expr): Expr =>
    node === call ? value : mapChildren(node, (child) => replaceCall(child, value));
  return simplifyLogic(
    "or",
    cases.map(({ value, conditions }) =>
      simplifyLogic("and", [autoSimplify(replaceCall(x, value)), ...conditions]),
    ),
  );
}
