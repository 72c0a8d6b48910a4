import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { mirrored, simplifyLogic, simplifyRelation } from "../simplify/relations.ts";
import { add, subtract } from "../simplify/sum.ts";
import type { Interval } from "../solve/answer.ts";
import { membersBetween } from "../solve/families.ts";
import { isInequality, truthOfSide } from "../solve/inequalities.ts";
import {
  boolOf,
  type Expr,
  exactNum,
  type ListNode,
  listOf,
  type RelNode,
  relOf,
  type SymNode,
  sym,
  undefExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { freeVars, isConstant, mapChildren, substitute } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { provenSign, weakSign } from "../values/range.ts";

type IsInteger = (name: string) => boolean;
type Equation = RelNode & { readonly a: SymNode };

const MOST_MEMBERS = 201;
const TOLERANCE = 1e-12;

/** The parts of an "and", or the condition itself. */
export function conjunctsOf(condition: Expr): readonly Expr[] {
  return condition.k === "logic" && condition.op === "and" ? condition.a.flatMap(conjunctsOf) : [condition];
}

/** What a general solution also says: x = πn and x ≠ 0, or x = πn and x ≥ 1. */
const isLimit = (x: Expr): boolean => x.k === "rel" && x.op !== "=" && x.a.k === "sym";

const isAssignment = (x: Expr): x is Equation => x.k === "rel" && x.op === "=" && x.a.k === "sym";

/** The bounded interval in which the condition keeps its one variable, or null. */
function constraintInterval(condition: Expr): Interval | null {
  let x: string | null = null;
  let lo = Number.NEGATIVE_INFINITY;
  let hi = Number.POSITIVE_INFINITY;
  for (const each of conjunctsOf(condition)) {
    if (each.k !== "rel" || each.op === "=" || each.op === "≠") continue;
    const isTurned = each.b.k === "sym" && isConstant(each.a);
    const [side, bound] = isTurned ? [each.b, each.a] : [each.a, each.b];
    if (side.k !== "sym" || !isConstant(bound)) continue;
    if (x !== null && x !== side.s) return null;
    x = side.s;
    const value = evalReal(bound);
    if (!Number.isFinite(value)) continue;
    const op = isTurned ? mirrored(each.op) : each.op;
    if (op === "<" || op === "≤") hi = Math.min(hi, value);
    else lo = Math.max(lo, value);
  }
  return x !== null && Number.isFinite(lo) && Number.isFinite(hi) ? { x, lo, hi } : null;
}

/** The members of a general solution x = f(n) inside the interval, or null when it is none or has too many. */
function expandGeneralSolutions(equation: Expr, interval: Interval, isInteger: IsInteger): Equation[] | null {
  if (!isAssignment(equation) || equation.a.s !== interval.x) return null;
  const [parameter, ...others] = freeVars(equation.b).filter(isInteger);
  if (parameter === undefined || others.length > 0) return null;
  const members = membersBetween(equation.b, [interval.lo, interval.hi], parameter);
  if (members === null || members.length > MOST_MEMBERS) return null;
  return members.map((value) => relOf("=", equation.a, value) as Equation);
}

/** 0 ≤ x as x ≥ 0, so that it can limit a solution like the others. */
const variableFirst = (x: Expr): Expr =>
  x.k === "rel" && x.b.k === "sym" && isConstant(x.a) ? relOf(mirrored(x.op), x.b, x.a) : x;

/** A comparison that holds, or fails, for all values of its letters: −√a > 0 never does. */
function decided(condition: Expr): Expr {
  if (condition.k !== "rel") return mapChildren(condition, decided);
  const difference = subtract(condition.a, condition.b);
  const sign = provenSign(difference);
  if (sign !== null) return simplifyRelation(condition.op, exactNum(sign), zeroExpr);
  const truth = truthOfSide(condition.op, weakSign(difference));
  return truth === null ? condition : boolOf(truth);
}

type Values = ReadonlyMap<string, Expr>;

/** null where letters in the values decide. What is assumed about the letters may still settle it. */
function truthOf(condition: Expr, values: Values, assumed: Values): boolean | null {
  try {
    const given = autoSimplify(substitute(condition, values));
    const truth =
      given.k === "bool" ? given : autoSimplify(decided(autoSimplify(substitute(given, assumed))));
    return truth.k === "bool" ? truth.v : null;
  } catch {
    return null;
  }
}

/** Only what the values certainly contradict fails. */
const satisfiesConstraint = (condition: Expr, values: Values, assumed: Values): boolean =>
  truthOf(condition, values, assumed) !== false;

/** Drops values that an earlier one equals, and sorts by value where that is asked for. */
function distinct<Item>(items: readonly Item[], toValue: (item: Item) => Expr, isSorted: boolean): Item[] {
  const kept: { item: Item; value: number }[] = [];
  for (const item of items) {
    const value = evalReal(toValue(item));
    const isKnown = kept.some(
      (other) => Math.abs(other.value - value) <= TOLERANCE * Math.max(1, Math.abs(value)),
    );
    if (!isKnown) kept.push({ item, value });
  }
  if (isSorted) kept.sort((a, b) => a.value - b.value || 0);
  return kept.map(({ item }) => item);
}

/** −√a ≥ 0 holds for a = 0 only, where √a says the same. */
function isRepeated(value: Expr, others: readonly Expr[], x: string, condition: Expr): boolean {
  return conjunctsOf(condition).some((each) => {
    if (each.k !== "rel" || each.a.k !== "sym" || each.a.s !== x) return false;
    const wrongSide = each.op === "≥" ? -1 : each.op === "≤" ? 1 : null;
    const distance = subtract(value, each.b);
    if (isConstant(distance) || wrongSide === null || weakSign(distance) !== wrongSide) return false;
    return others.some((other) => isIdenticallyZero(add(distance, subtract(other, each.b))));
  });
}

function filterZeros(
  zeros: ListNode,
  condition: Expr,
  variable: Expr | undefined,
  isInteger: IsInteger,
  assumed: Values,
): Expr {
  const names = freeVars(condition).filter((name) => !isInteger(name));
  const x = variable?.k === "sym" ? variable.s : names[0];
  if (x === undefined || !names.includes(x)) return zeros;
  const interval = constraintInterval(condition);
  const equations = zeros.a.flatMap((item) => {
    const equation = relOf("=", sym(x), item);
    return (interval && expandGeneralSolutions(equation, interval, isInteger)) ?? [equation];
  });
  const candidates = equations.map(({ b }) => b);
  const kept = candidates
    .filter((value) => satisfiesConstraint(condition, new Map([[x, value]]), assumed))
    .filter((value, _, all) => !isRepeated(value, all, x, condition));
  return listOf(distinct(kept, (value) => value, interval !== null));
}

/**
 * The answers that a condition leaves. `expression` is what stood before the bar: a list of zeros is
 * filtered item by item, any other list is a value of its own.
 */
export function filterByConstraint(
  value: Expr,
  condition: Expr,
  expression: Expr,
  isInteger: IsInteger,
  assumed: Values,
): Expr {
  if (condition.k === "bool") return condition.v ? value : undefExpr;
  if (value.k === "list" && expression.k === "fn" && (expression.f === "zeros" || expression.f === "czeros"))
    return filterZeros(value, condition, expression.a[1], isInteger, assumed);

  const alternatives = value.k === "logic" && value.op === "or" ? value.a : [value];
  const isSolution = (each: Expr): boolean => {
    const parts = conjunctsOf(each);
    return parts.some(isAssignment) && parts.every((part) => isAssignment(part) || isLimit(part));
  };
  if (!alternatives.every(isSolution)) {
    const isGeneral = isInequality(value) && freeVars(value).some(isInteger);
    return isGeneral ? simplifyLogic("and", [value, ...conjunctsOf(condition).map(variableFirst)]) : value;
  }
  let isExpanded = false;
  const kept = alternatives.flatMap((alternative) => {
    const parts = conjunctsOf(alternative);
    const equations = parts.filter(isAssignment);
    const conditions = simplifyLogic("and", [
      ...parts.filter(isLimit),
      ...conjunctsOf(condition).map(variableFirst),
    ]);
    const interval = constraintInterval(conditions);
    const truthFor = (assignments: readonly Equation[]): boolean | null =>
      truthOf(conditions, new Map(assignments.map(({ a, b }) => [a.s, b])), assumed);
    const [only, ...more] = equations;
    const members =
      interval && only && more.length === 0 ? expandGeneralSolutions(only, interval, isInteger) : null;
    if (members === null) {
      const truth = truthFor(equations);
      const isGeneral = equations.some(({ b }) => freeVars(b).some(isInteger));
      if (truth === null && isGeneral) return [simplifyLogic("and", [...equations, conditions])];
      return truth === false ? [] : [alternative];
    }
    isExpanded = true;
    return members.filter((member) => truthFor([member]) !== false);
  });
  if (!isExpanded) {
    const turned = simplifyLogic("and", conjunctsOf(condition).map(variableFirst));
    const values = kept.flatMap((each) => (isAssignment(each) ? [each.b] : []));
    const isNew = (each: Expr): boolean =>
      !isAssignment(each) || !isRepeated(each.b, values, each.a.s, turned);
    return simplifyLogic("or", kept.filter(isNew));
  }
  return simplifyLogic(
    "or",
    distinct(kept, (each) => (isAssignment(each) ? each.b : undefExpr), true),
  );
}
