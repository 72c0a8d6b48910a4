import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { callFunction } from "../simplify/functions.ts";
import { power } from "../simplify/power.ts";
import { mul, negate } from "../simplify/product.ts";
import { mirrored } from "../simplify/relations.ts";
import { subtract } from "../simplify/sum.ts";
import { withoutLeadingMinus } from "../solve/cleanRoot.ts";
import { assumedSymbol, positiveSymbol, type Range } from "../tree/assumedSymbol.ts";
import { type Expr, eExpr, exactNum, type RelNode, relOf, sym } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { containsCall, containsKind, isConstant } from "../tree/traversal.ts";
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
  if (condition.k !== "rel" || size?.k !== "fn" || size.f !== "abs" || size.a[0]?.k !== "sym") return [];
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

type Ranges = ReadonlyMap<string, Range>;

/** What the conditions tell about the names in them, but for those that mean something else or have values. */
export function assumedRanges(
  evaluator: CasEvaluator,
  conditions: readonly Expr[],
  apart: BoundNames,
): Ranges {
  const ranges = rangesOf(conditions);
  for (const name of ranges.keys()) if (apart.has(name) || evaluator.env.vars.has(name)) ranges.delete(name);
  return ranges;
}

/** Names as symbols that carry what is assumed about them, and the way back. */
interface Assumed {
  readonly given: Map<string, Expr>;
  readonly back: Map<string, Expr>;
}

/** A name below zero becomes the opposite of a positive symbol, which more rules know. */
export function assumedNames(ranges: Ranges): Assumed {
  const given = new Map<string, Expr>();
  const back = new Map<string, Expr>();
  for (const [name, { lo, hi }] of ranges) {
    const isNegative = hi.at <= 0;
    const turned = { lo: { ...hi, at: -hi.at }, hi: { ...lo, at: -lo.at } };
    const symbol = assumedSymbol(name, isNegative ? turned : { lo, hi });
    given.set(name, isNegative ? negate(symbol) : symbol);
    back.set(symbol.s, isNegative ? negate(sym(name)) : sym(name));
  }
  return { given, back };
}

const MOST_CASES = 4;
const ZERO = { at: 0, isOpen: true };

/** A name that may have either sign has its turn with each: |r| < 1 says as much about r^k as both halves agree on. */
function casesOf(ranges: Ranges): Ranges[] {
  let cases: Ranges[] = [ranges];
  for (const [name, { lo, hi }] of ranges) {
    if (lo.at >= 0 || hi.at <= 0 || cases.length === MOST_CASES) continue;
    cases = cases.flatMap((each) => [
      new Map(each).set(name, { lo: ZERO, hi }),
      new Map(each).set(name, { lo, hi: ZERO }),
    ]);
  }
  return cases;
}

function agree(a: Expr, b: Expr): boolean {
  if (sameExpr(a, b)) return true;
  const isCondition = [a, b].some((each) => ["rel", "logic", "not", "bool", "list", "mat"].includes(each.k));
  return !isCondition && isIdenticallyZero(subtract(a, b));
}

/** 1 where a positive name stays above 1, −1 where below: there a^x grows or dies out. */
const sideOfOne = ({ lo, hi }: Range): -1 | 0 | 1 => (lo.at >= 1 ? 1 : lo.at >= 0 && hi.at <= 1 ? -1 : 0);

const asksForSign = (x: Expr): boolean => containsCall(x, "abs") || containsCall(x, "sign");

type Evaluate = (given: ReadonlyMap<string, Expr>) => Expr;

/** The value under these assumptions, or null when it still waits for more. */
function valueUnder(
  ranges: Ranges,
  evaluator: CasEvaluator,
  apart: BoundNames,
  evaluate: Evaluate,
): Expr | null {
  const { given, back } = assumedNames(ranges);
  // Names that were turned for their sign leave 1/(p − 1) as −1/(1 − p).
  const withSigns = withoutLeadingMinus(evaluator.replace(evaluate(given), back, apart));
  if (!evaluator.holdsCommand(withSigns)) return withSigns;
  // With a = e^p or e^(−p) for a positive p, it shows what becomes of a^x.
  const sides = [...ranges].map(([name, range]) => [name, sideOfOne(range)] as const);
  if (sides.every(([, side]) => side === 0)) return null;
  for (const [name, side] of sides) {
    const p = positiveSymbol(name);
    if (side === 0) continue;
    given.set(name, power(eExpr, mul(exactNum(side), p)));
    back.set(p.s, mul(exactNum(side), callFunction("ln", sym(name))));
  }
  const withPowers = evaluator.replace(evaluate(given), back, apart);
  return evaluator.holdsCommand(withPowers) ? null : withPowers;
}

/**
 * The value once more where it hangs on what the conditions tell about its names: |a| is a for a>0, and e^(−a·x)
 * dies out.
 */
export function withAssumedSigns(
  evaluator: CasEvaluator,
  expression: Expr,
  value: Expr,
  ranges: Ranges,
  apart: BoundNames,
  evaluate: Evaluate,
): Expr {
  const isAsked = evaluator.holdsCommand(value) || evaluator.holdsCommand(expression) || asksForSign(value);
  // A text would show the symbols that stand for the names meanwhile.
  if (!isAsked || ranges.size === 0 || containsCall(expression, "string")) return value;
  let found: Expr | undefined;
  for (const each of casesOf(ranges)) {
    const next = valueUnder(each, evaluator, apart, evaluate);
    if (next === null || containsKind(next, "str") || (found !== undefined && !agree(found, next)))
      return value;
    found ??= next;
  }
  return found ?? value;
}
