import { simplifyFunction } from "../../simplify/functions.ts";
import { simplifyLogic, simplifyNot } from "../../simplify/relations.ts";
import { type Expr, listOf, undefExpr } from "../../tree/expr.ts";
import type { CommandCall } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";

/** A list of conditions chooses item by item: f({-1,2}) has a value for each. */
function eachItem(name: string, length: number, values: readonly Expr[]): Expr {
  const itemOf = (value: Expr, i: number) =>
    value.k === "list" && value.a.length === length ? value.a[i]! : value;
  return listOf(
    Array.from({ length }, (_, i) =>
      simplifyFunction(
        name,
        values.map((value) => itemOf(value, i)),
      ),
    ),
  );
}

/** when(condition, then, otherwise, undecided): only the chosen branch is worked out. */
function when(call: CommandCall): Expr {
  const condition = call.value(0);
  if (condition.k === "bool") {
    if (condition.v) return call.value(1);
    return call.optional(2) ?? undefExpr;
  }
  call.require(2);
  const branches = () => call.args.slice(1).map((_, i) => call.value(i + 1));
  if (condition.k === "list")
    return eachItem("when", condition.a.length, [condition, ...call.evaluator.suspend(branches)]);
  // The condition of a function's body is decided when the function is called.
  if (call.args.length > 3 && !call.isOpen(condition)) return call.value(3);
  return simplifyFunction("when", [condition, ...call.evaluator.suspend(branches)]);
}

/** piecewise(value, condition, …, default): the pairs before the first true condition stay while undecided. */
function piecewise(call: CommandCall): Expr {
  const kept: Expr[] = [];
  for (let i = 0; i < call.args.length; i += 2) {
    const condition = call.optional(i + 1);
    if (condition?.k === "list")
      return eachItem(
        "piecewise",
        condition.a.length,
        call.evaluator.suspend(() => call.values()),
      );
    const isLast = condition === undefined || (condition.k === "bool" && condition.v);
    if (condition?.k === "bool" && !condition.v) continue;
    const value = kept.length === 0 && isLast ? call.value(i) : call.evaluator.suspend(() => call.value(i));
    if (isLast) {
      if (kept.length === 0) return value;
      kept.push(value);
      break;
    }
    kept.push(value, condition);
  }
  return kept.length === 0 ? undefExpr : simplifyFunction("piecewise", kept);
}

/** One of the two, written so that it can be typed back. */
function exclusiveOr(call: CommandCall): Expr {
  const [a, b] = [call.value(0), call.value(1)];
  return simplifyLogic("or", [
    simplifyLogic("and", [a, simplifyNot(b)]),
    simplifyLogic("and", [simplifyNot(a), b]),
  ]);
}

export function registerConditionals(): void {
  registerCommand("when", when, [], false);
  registerCommand("piecewise", piecewise, [], false);
  registerCommand("xor", exclusiveOr);
}
