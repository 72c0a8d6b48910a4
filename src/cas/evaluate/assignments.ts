/*
 * Writes and removes the meanings of names in the evaluator's environment. A plain name gets a
 * value and a call such as f(x) becomes a function, and each way of storing clears the other, so
 * that a name stored here has one meaning. The new meaning is worked out before anything is
 * written: when that fails, the old one stays.
 */
import { casFail } from "../tree/errors.ts";
import type { Expr, FnNode } from "../tree/expr.ts";
import { doneExpr, isReservedName } from "./context.ts";
import type { BoundNames, CasEvaluator } from "./evaluator.ts";
import { nameParameters } from "./parameterNames.ts";

const nameOf = (target: Expr): string => (target.k === "sym" ? target.s : casFail("Syntax error"));

/** value → name */
export function store(evaluator: CasEvaluator, [target, body]: readonly Expr[], bound: BoundNames): Expr {
  const name = nameOf(target!);
  if (isReservedName(name)) casFail("Reserved name");
  const value = evaluator.ev(body!, bound);
  evaluator.env.vars.set(name, nameParameters(value, evaluator.env));
  evaluator.env.fns.delete(name);
  evaluator.stored = name;
  return value;
}

function defineFunction(evaluator: CasEvaluator, target: FnNode, body: Expr, bound: BoundNames): Expr {
  const name = target.f;
  const params = target.a.map(nameOf);
  if ([name, ...params].some(isReservedName)) casFail("Reserved name");
  // Marks the name as being defined just while its body is read; the finally clears the mark also
  // when reading fails.
  evaluator.defining = name;
  try {
    const read = evaluator.evAwaiting(body, params, bound);
    evaluator.env.fns.set(name, { params, body: nameParameters(read, evaluator.env) });
  } finally {
    evaluator.defining = undefined;
  }
  evaluator.env.vars.delete(name);
  evaluator.stored = name;
  return doneExpr;
}

/** name := body, Define name = body, and the same with a function on the left. */
export function define(evaluator: CasEvaluator, args: readonly Expr[], bound: BoundNames): Expr {
  const [target, body, marker] = args as [Expr, Expr, Expr?];
  if (target.k === "fn") return defineFunction(evaluator, target, body, bound);
  const value = store(evaluator, [target, body], bound);
  // Without a third argument the answer is only that it is done; with one, the stored value is
  // shown.
  return marker === undefined ? doneExpr : value;
}

export function deleteNames({ env }: CasEvaluator, names: readonly Expr[]): Expr {
  // All targets are read before the first is deleted, so one that is no name fails with nothing
  // removed.
  for (const name of names.map(nameOf)) {
    env.vars.delete(name);
    env.fns.delete(name);
  }
  return doneExpr;
}
