import { callOf, type Expr, FACT_CALL, FACT_RANDOM } from "../tree/expr.ts";
import { children, mapChildren } from "../tree/traversal.ts";
import { commandOf, loopCommands } from "./commands.ts";
import type { CasContext } from "./context.ts";
import type { BoundNames, CasEvaluator } from "./evaluator.ts";
import { namesIn, ownVariables } from "./ownVariables.ts";
import { replaceNames } from "./replaceNames.ts";

/** Dice are thrown while the expression is worked out, by itself or by a function that it calls. */
export function throwsDice(x: Expr, env: CasContext): boolean {
  if ((x.facts & FACT_RANDOM) !== 0) return true;
  if ((x.facts & FACT_CALL) === 0) return false;
  const called = x.k === "fn" ? env.fns.get(x.f) : undefined;
  if (called && (called.body.facts & FACT_RANDOM) !== 0) return true;
  return children(x).some((child) => throwsDice(child, env));
}

/** The names that are the call's own in its first argument: the k of a sum over k, the x of x²|x=3. */
function namesOfCall({ f, a }: Expr & { k: "fn" }): readonly string[] {
  if (f === "_with") return namesIn(a[1]);
  const command = commandOf(f);
  return command ? ownVariables(command, a) : [];
}

/**
 * The body of a function that throws dice. It stays as it was written, for each call to work out anew; only
 * the parts without dice are worked out now, so that their names keep today's values.
 */
export function withDiceLeft(evaluator: CasEvaluator, x: Expr, bound: BoundNames): Expr {
  const { env } = evaluator;
  if (!throwsDice(x, env)) return evaluator.ev(x, bound);
  if (x.k !== "fn") return mapChildren(x, (part) => withDiceLeft(evaluator, part, bound));
  const own = namesOfCall(x);
  const inner = new Set([...bound, ...own]);
  const isOwn = (part: Expr): boolean => namesIn(part).some((name) => own.includes(name));
  const isAll = (part: Expr): boolean => part.k === "fn" && part.f === "_all";
  const args = x.a.map((part, place) =>
    isAll(part) ? part : withDiceLeft(evaluator, part, place === 0 || isOwn(part) ? inner : bound),
  );
  const call = callOf(x.f, args);
  // A die among the arguments falls before the function begins, which may use it more than once.
  const called = x.f === evaluator.defining ? undefined : env.fns.get(x.f);
  if (called?.params.length !== args.length || args.some((part) => throwsDice(part, env))) return call;
  return replaceNames(called.body, new Map(called.params.map((param, place) => [param, args[place]!])));
}

/** What a command reads, perhaps more than once, with its dice thrown. Those of a loop fall in its passes. */
export function withDiceThrown(evaluator: CasEvaluator, x: Expr, bound: BoundNames): Expr {
  if (!throwsDice(x, evaluator.env)) return x;
  if (x.k === "fn" && !evaluator.isOpen(x, bound)) return evaluator.ev(x, bound);
  if (x.k === "fn" && loopCommands.has(x.f)) return x;
  return mapChildren(x, (part) => withDiceThrown(evaluator, part, bound));
}
