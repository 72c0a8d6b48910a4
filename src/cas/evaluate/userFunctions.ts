/*
 * Works out a call of a user's function by putting evaluated arguments into its body. A body that
 * then holds no command is only simplified; otherwise it is evaluated in full, under limits on
 * count, time and digits. The memo, the count and the stack of active names live on the evaluator,
 * so nested calls through it share them.
 */
import { digitCount } from "../numbers/integers.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { casFail } from "../tree/errors.ts";
import { callOf, type Expr, FACT_RANDOM } from "../tree/expr.ts";
import { canonicalKey } from "../tree/identity.ts";
import { isConstant, symbolSet } from "../tree/traversal.ts";
import type { UserFunction } from "./context.ts";
import type { BoundNames, CasEvaluator } from "./evaluator.ts";
import { replaceNames } from "./replaceNames.ts";

const MOST_EVALUATIONS = 20000;
const MOST_REMEMBERED = 5000;
/** A recursion on fractions may double their digits at every step. */
const MOST_DIGITS = 5000;

const isTooLong = (x: Expr): boolean =>
  x.k === "num" && Math.max(digitCount(x.q.n), digitCount(x.q.d)) > MOST_DIGITS;

/** The key under which a result may be remembered, or null when something besides the arguments decides it. */
function memoKey(name: string, { params, body }: UserFunction, values: readonly Expr[]): string | null {
  if (!values.every(isConstant) || (body.facts & FACT_RANDOM) !== 0) return null;
  // With f(x):=a*x the result also depends on a, so it can't be remembered by x alone.
  for (const free of symbolSet(body)) if (!params.includes(free)) return null;
  return `${name}|${values.map(canonicalKey).join(",")}`;
}

export function callUserFunction(
  evaluator: CasEvaluator,
  name: string,
  definition: UserFunction,
  args: readonly Expr[],
  bound: BoundNames,
): Expr {
  const { params, body } = definition;
  if (args.length !== params.length) casFail("Argument error");
  const values = args.map((arg) => evaluator.ev(arg, bound));
  // While the name is suspended, a symbolic argument leaves the call standing; constant arguments
  // still go through.
  if (evaluator.isSuspended(name) && !values.every(isConstant)) return callOf(name, values);
  const filled = replaceNames(body, new Map(params.map((param, i) => [param, values[i]!])));
  if (!evaluator.holdsCommand(filled)) return autoSimplify(filled);

  const key = memoKey(name, definition, values);
  const remembered = key === null ? undefined : evaluator.memo.get(key);
  if (remembered) return remembered;
  // Remembered results return before this and don't count towards the limit.
  if (++evaluator.calls > MOST_EVALUATIONS) casFail("Too complex");
  evaluator.checkTime();
  evaluator.active.push(name);
  try {
    const result = evaluator.ev(filled, bound);
    if (isTooLong(result)) casFail("Too complex");
    // A full memo takes no new results, but those in it still serve.
    if (key !== null && evaluator.memo.size < MOST_REMEMBERED) evaluator.memo.set(key, result);
    return result;
  } finally {
    // Runs on failure too, so active lists just the calls still running.
    evaluator.active.pop();
  }
}
