import { callFunction } from "../simplify/functions.ts";
import { power } from "../simplify/power.ts";
import { mul, negate } from "../simplify/product.ts";
import { mirrored } from "../simplify/relations.ts";
import { assumedSymbol, positiveSymbol, type Range } from "../tree/assumedSymbol.ts";
import { type Expr, eExpr, exactNum, type RelNode, relOf, sym } from "../tree/expr.ts";
import { containsCall, isConstant } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import type { BoundNames, CasEvaluator } from "./evaluator.ts";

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

const EVERYTHING: Range = {
  lo: { at: Number.NEGATIVE_INFINITY, isOpen: true },
  hi: { at: Number.POSITIVE_INFINITY, isOpen: true },
};

/** The bounds of |r| < 1 for r itself. */
function boundsOf(condition: Expr): BoundedName[] {
  const bounded = boundedName(condition);
  if (bounded !== null) return [bounded];
  const size = condition.k === "rel" ? [condition.a, condition.b].find((side) => side.k === "fn") : undefined;
  if (condition.k !== "rel" || size?.k !== "fn" || size.f !== "abs" || size.a[0]!.k !== "sym") return [];
  const inner = boundedName(
    relOf(
      condition.op,
      ...((size === condition.a ? [size.a[0], condition.b] : [condition.a, size.a[0]]) as [Expr, Expr]),
    ),
  );
  if (inner === null || (inner.op !== "<" && inner.op !== "≤")) return [];
  return [inner, { ...inner, op: mirrored(inner.op), bound: negate(inner.bound) }];
}

/** Where the conditions keep the names that they compare with numbers. */
function rangesOf(conditions: readonly Expr[]): Map<string, Range> {
  const ranges = new Map<string, Range>();
  for (const { name, op, bound } of conditions.flatMap(boundsOf)) {
    const at = evalReal(bound);
    if (Number.isNaN(at) || op === "=" || op === "≠") continue;
    const { lo, hi } = ranges.get(name) ?? EVERYTHING;
    const end = { at, isOpen: op === "<" || op === ">" };
    const isBelow = op === "<" || op === "≤";
    if (isBelow && (at < hi.at || (at === hi.at && end.isOpen))) ranges.set(name, { lo, hi: end });
    else if (!isBelow && (at > lo.at || (at === lo.at && end.isOpen))) ranges.set(name, { lo: end, hi });
  }
  return ranges;
}

/** Names as symbols that carry what is assumed about them, and the way back. */
export interface Assumed {
  readonly ranges: ReadonlyMap<string, Range>;
  readonly given: ReadonlyMap<string, Expr>;
  readonly back: ReadonlyMap<string, Expr>;
}

/**
 * What the conditions tell about the names in them. Names in `apart` mean something else there; others have values
 * already. A name below zero becomes the opposite of a positive symbol, which more rules know.
 */
export function assumedNames(
  evaluator: CasEvaluator,
  conditions: readonly Expr[],
  apart: BoundNames,
): Assumed {
  const ranges = rangesOf(conditions);
  for (const name of ranges.keys()) if (apart.has(name) || evaluator.env.vars.has(name)) ranges.delete(name);
  const given = new Map<string, Expr>();
  const back = new Map<string, Expr>();
  for (const [name, { lo, hi }] of ranges) {
    const isNegative = hi.at <= 0;
    const turned = { lo: { ...hi, at: -hi.at }, hi: { ...lo, at: -lo.at } };
    const symbol = assumedSymbol(name, isNegative ? turned : { lo, hi });
    given.set(name, isNegative ? negate(symbol) : symbol);
    back.set(symbol.s, isNegative ? negate(sym(name)) : sym(name));
  }
  return { ranges, given, back };
}

/** 1 where a positive name stays above 1, −1 where below: there a^x grows or dies out. */
const sideOfOne = ({ lo, hi }: Range): -1 | 0 | 1 => (lo.at >= 1 ? 1 : lo.at >= 0 && hi.at <= 1 ? -1 : 0);

const asksForSign = (x: Expr): boolean => containsCall(x, "abs") || containsCall(x, "sign");

/**
 * The value once more where it hangs on what the conditions tell about its names: |a| is a for a>0, and e^(−a·x)
 * dies out.
 */
export function withAssumedSigns(
  evaluator: CasEvaluator,
  expression: Expr,
  value: Expr,
  { ranges, given, back }: Assumed,
  apart: BoundNames,
  evaluate: (given: ReadonlyMap<string, Expr>) => Expr,
): Expr {
  const isAsked = evaluator.holdsCommand(value) || evaluator.holdsCommand(expression) || asksForSign(value);
  if (!isAsked || ranges.size === 0) return value;
  const withSigns = evaluator.replace(evaluate(given), back, apart);
  if (!evaluator.holdsCommand(withSigns)) return withSigns;
  // With a = e^p or e^(−p) for a positive p, it shows what becomes of a^x.
  const powers = new Map(given);
  const logarithms = new Map(back);
  for (const [name, range] of ranges) {
    const side = sideOfOne(range);
    if (side === 0) continue;
    const p = positiveSymbol(name);
    powers.set(name, power(eExpr, mul(exactNum(side), p)));
    logarithms.set(p.s, mul(exactNum(side), callFunction("ln", sym(name))));
  }
  const withPowers =
    logarithms.size === back.size ? withSigns : evaluator.replace(evaluate(powers), logarithms, apart);
  return evaluator.holdsCommand(withPowers) ? value : withPowers;
}
