import { negate } from "../simplify/product.ts";
import { mirrored } from "../simplify/relations.ts";
import { type Expr, type RelNode, sym } from "../tree/expr.ts";
import { positiveSymbol } from "../tree/positiveSymbol.ts";
import { containsCall, isConstant } from "../tree/traversal.ts";
import { numericSign } from "../values/evaluate.ts";
import type { BoundNames, CasEvaluator } from "./evaluator.ts";

interface SignedName {
  readonly name: string;
  readonly isPositive: boolean;
}

interface BoundedName {
  readonly name: string;
  readonly op: RelNode["op"];
  readonly bound: Expr;
}

/** A condition that compares a name with a number, read from the name: −1 > b is b < −1. null for any other. */
export function boundedName(condition: Expr): BoundedName | null {
  if (condition.k !== "rel") return null;
  const isTurned = condition.b.k === "sym" && isConstant(condition.a);
  const [side, bound] = isTurned ? [condition.b, condition.a] : [condition.a, condition.b];
  if (side.k !== "sym" || isConstant(side) || !isConstant(bound)) return null;
  return { name: side.s, op: isTurned ? mirrored(condition.op) : condition.op, bound };
}

/** The name that a condition such as a>0 or −1>b keeps on one side of zero, or null. */
function signedName(condition: Expr): SignedName | null {
  const bounded = boundedName(condition);
  if (bounded === null) return null;
  const { name, op, bound } = bounded;
  const sign = numericSign(bound);
  const isStrict = op === ">" || op === "<";
  if (sign === null || (sign === 0 && !isStrict)) return null;
  if (sign >= 0 && (op === ">" || op === "≥")) return { name, isPositive: true };
  return sign <= 0 && (op === "<" || op === "≤") ? { name, isPositive: false } : null;
}

const asksForSign = (x: Expr): boolean => containsCall(x, "abs") || containsCall(x, "sign");

/**
 * The value once more where it hangs on a sign that the conditions tell: |a| is a for a>0, and e^(−a·x) dies out.
 * Names in `apart` mean something else than in the conditions, or have values already.
 */
export function withAssumedSigns(
  evaluator: CasEvaluator,
  value: Expr,
  conditions: readonly Expr[],
  apart: BoundNames,
  evaluate: (given: ReadonlyMap<string, Expr>) => Expr,
): Expr {
  if (!evaluator.holdsCommand(value) && !asksForSign(value)) return value;
  const names = conditions
    .map(signedName)
    .filter((each) => each !== null)
    .filter(({ name }) => !apart.has(name) && !evaluator.env.vars.has(name));
  if (names.length === 0) return value;
  const signed = (x: Expr, { isPositive }: SignedName): Expr => (isPositive ? x : negate(x));
  const given = new Map(names.map((each) => [each.name, signed(positiveSymbol(each.name), each)]));
  const back = new Map(names.map((each) => [positiveSymbol(each.name).s, signed(sym(each.name), each)]));
  return evaluator.replace(evaluate(given), back, apart);
}
