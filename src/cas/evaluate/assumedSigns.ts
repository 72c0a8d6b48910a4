import { callFunction } from "../simplify/functions.ts";
import { power } from "../simplify/power.ts";
import { mul, negate } from "../simplify/product.ts";
import { mirrored } from "../simplify/relations.ts";
import { subtract } from "../simplify/sum.ts";
import { type Expr, eExpr, exactNum, oneExpr, type RelNode, sym } from "../tree/expr.ts";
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

/** 1 when the conditions keep a positive name above 1, −1 when below, where a^x grows or dies out. */
function sideOfOne(name: string, conditions: readonly Expr[]): -1 | 0 | 1 {
  for (const condition of conditions) {
    const bounded = boundedName(condition);
    if (bounded?.name !== name) continue;
    const { op, bound } = bounded;
    const beyond = numericSign(subtract(bound, oneExpr));
    if (beyond === null || (beyond === 0 && op !== ">" && op !== "<")) continue;
    if (beyond >= 0 && (op === ">" || op === "≥")) return 1;
    if (beyond <= 0 && (op === "<" || op === "≤")) return -1;
  }
  return 0;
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
  const withSigns = evaluator.replace(evaluate(given), back, apart);
  if (!evaluator.holdsCommand(withSigns)) return withSigns;
  // With a = e^p or e^(−p) for a positive p, it shows what becomes of a^x.
  const sides = names.map(({ name, isPositive }) => (isPositive ? sideOfOne(name, conditions) : 0));
  if (sides.every((side) => side === 0)) return withSigns;
  for (const [i, { name }] of names.entries()) {
    const side = sides[i]!;
    if (side === 0) continue;
    const p = positiveSymbol(name);
    given.set(name, power(eExpr, mul(exactNum(side), p)));
    back.set(p.s, mul(exactNum(side), callFunction("ln", sym(name))));
  }
  const withPowers = evaluator.replace(evaluate(given), back, apart);
  return evaluator.holdsCommand(withPowers) ? withSigns : withPowers;
}
