import { simplifyLogic } from "../simplify/relations.ts";
import type { Expr } from "../tree/expr.ts";
import { commandOf } from "./commands.ts";
import { conjunctsOf, filterByConstraint } from "./constraints.ts";
import type { BoundNames, CasEvaluator } from "./evaluator.ts";
import { ownVariables } from "./ownVariables.ts";
import { isIntegerParameter } from "./parameterNames.ts";

/** The variables that a command solved for: a condition on them isn't about the value stored under the name. */
function solvedVariables(expression: Expr, value: Expr): string[] {
  const command = expression.k === "fn" ? commandOf(expression.f) : undefined;
  const own = command && expression.k === "fn" ? ownVariables(command, expression.a) : [];
  const relations = value.k === "logic" ? value.a.flatMap(conjunctsOf) : [value];
  const assigned = relations.flatMap((each) => (each.k === "rel" && each.a.k === "sym" ? [each.a.s] : []));
  return [...own, ...assigned];
}

/** expression | condition: equations give values to names, what remains chooses among the answers. */
export function withConditions(evaluator: CasEvaluator, args: readonly Expr[], bound: BoundNames): Expr {
  const [expression, condition] = args as [Expr, Expr];
  const values = new Map<string, Expr>();
  const conditions: Expr[] = [];
  for (const each of conjunctsOf(condition))
    if (each.k === "rel" && each.op === "=" && each.a.k === "sym")
      values.set(each.a.s, evaluator.ev(each.b, bound));
    else conditions.push(each);

  const open = evaluator.ev(expression, new Set([...bound, ...values.keys()]));
  const value = evaluator.replace(open, values, bound);
  if (conditions.length === 0) return value;
  const inner = new Set([...bound, ...solvedVariables(expression, value)]);
  const constraint = simplifyLogic(
    "and",
    conditions.map((each) => evaluator.ev(each, inner)),
  );
  return filterByConstraint(value, constraint, expression, (name) => isIntegerParameter(name, evaluator.env));
}
