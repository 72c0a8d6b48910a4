import { mirrored, simplifyLogic } from "../simplify/relations.ts";
import { realOnly } from "../solve/answer.ts";
import { isInequality } from "../solve/inequalities.ts";
import { inOrder } from "../solve/inequalitiesWithLetters.ts";
import { solveEquation } from "../solve/solveEquation.ts";
import { type Expr, type FnNode, falseExpr, listOf, relOf, sym, zeroExpr } from "../tree/expr.ts";
import { containsSymbol, freeVars } from "../tree/traversal.ts";
import { assumedNames, assumedRanges, withAssumedSigns } from "./assumedSigns.ts";
import { commandOf } from "./commands.ts";
import { conjunctsOf, filterByConstraint } from "./constraints.ts";
import type { BoundNames, CasEvaluator } from "./evaluator.ts";
import { namesIn, ownVariables } from "./ownVariables.ts";
import { isIntegerParameter } from "./parameterNames.ts";
import { withoutPowersOfZero } from "./powersOfZero.ts";
import { withDiceThrown } from "./randomBodies.ts";

/** The variables that a command solved for: a condition on them isn't about the value stored under the name. */
function solvedVariables(expression: Expr, value: Expr): string[] {
  const command = expression.k === "fn" ? commandOf(expression.f) : undefined;
  const own = command && expression.k === "fn" ? ownVariables(command, expression.a) : [];
  const relations = value.k === "logic" ? value.a.flatMap(conjunctsOf) : [value];
  const assigned = relations.flatMap((each) => (each.k === "rel" && each.a.k === "sym" ? [each.a.s] : []));
  return [...own, ...assigned];
}

/** The same for zeros that can only be found between bounds. */
function zerosTogether({ a: [f, x] }: FnNode, constraint: Expr): Expr | null {
  if (f === undefined || x?.k !== "sym" || freeVars(listOf([f, constraint])).length > 1) return null;
  const solved = solveEquation(simplifyLogic("and", [relOf("=", f, zeroExpr), constraint]), x, realOnly);
  const roots = solved.k === "logic" && solved.op === "or" ? solved.a : solved === falseExpr ? [] : [solved];
  const values = roots.flatMap((root) => (root.k === "rel" && root.op === "=" ? [root.b] : []));
  return values.length === roots.length ? listOf(values) : null;
}

/** x>1 under x<a and a>3 is x>1 and x<a: what the condition says of the solved variable belongs to the answer. */
function withBounds(value: Expr, constraint: Expr, solved: readonly string[]): Expr {
  const bounds = conjunctsOf(constraint).filter((each) => solved.some((name) => containsSymbol(each, name)));
  const variableFirst = (each: Expr): Expr =>
    each.k === "rel" && each.b.k === "sym" && solved.includes(each.b.s)
      ? relOf(mirrored(each.op), each.b, each.a)
      : each;
  return inOrder("and", [...conjunctsOf(value), ...bounds.map(variableFirst)]);
}

/**
 * The solutions that a condition on the variable leaves, where they are no list of values to choose from: an
 * inequality, or an equation that can only be solved between bounds. null for any other answer.
 */
function solveTogether(
  expression: Expr,
  value: Expr,
  constraint: Expr,
  solved: readonly string[],
  isInteger: (name: string) => boolean,
): Expr | null {
  if (value.k === "fn" && value.f === "zeros") return zerosTogether(value, constraint);
  const isOpen = value.k === "fn" && value.f === "solve" && value.a.length > 1;
  if (!isOpen && (expression.k !== "fn" || expression.f !== "solve")) return null;
  const [x, ...others] = freeVars(isOpen ? listOf([value.a[1]!, constraint]) : listOf([value, constraint]));
  if (x === undefined || !(isOpen || isInequality(value))) return null;
  if (others.length > 0)
    return isOpen || freeVars(value).some(isInteger) ? null : withBounds(value, constraint, solved);
  const condition = simplifyLogic("and", [isOpen ? value.a[0]! : value, constraint]);
  return solveEquation(condition, sym(x), realOnly);
}

const holdsAny = (values: ReadonlyMap<string, Expr>): boolean =>
  [...values.values()].some((value) => [...values.keys()].some((name) => containsSymbol(value, name)));

/** The values put into each other: x=y and y=2 says that x is 2. In x=x+1 the names never leave the values. */
function withoutEachOther(
  evaluator: CasEvaluator,
  values: Map<string, Expr>,
  bound: BoundNames,
): Map<string, Expr> {
  let resolved = values;
  for (let k = 0; k < values.size && holdsAny(resolved); k++)
    resolved = new Map([...resolved].map(([name, value]) => [name, evaluator.replace(value, values, bound)]));
  return holdsAny(resolved) ? values : resolved;
}

/** expression | condition: equations give values to names, what remains chooses among the answers. */
export function withConditions(evaluator: CasEvaluator, args: readonly Expr[], bound: BoundNames): Expr {
  const [typed, condition] = args as [Expr, Expr];
  // It may be worked out more than once below.
  const expression = withDiceThrown(evaluator, typed, new Set([...bound, ...namesIn(condition)]));
  const written = new Map<string, Expr>();
  const conditions: Expr[] = [];
  for (const each of conjunctsOf(condition))
    if (each.k === "rel" && each.op === "=" && each.a.k === "sym")
      written.set(each.a.s, evaluator.ev(each.b, bound));
    else conditions.push(each);

  const values = withoutEachOther(evaluator, written, bound);
  // Where the values hold the names themselves, as in x=x+1, they are put in once, at the end.
  const isMixed = holdsAny(values);
  const evaluateWith = (known: ReadonlyMap<string, Expr>): Expr =>
    evaluator.under(conditions, () => {
      const open = isMixed
        ? evaluator.evAwaiting(expression, [...values.keys()], bound)
        : evaluator.evGiven(expression, new Map([...values, ...known]), bound);
      return evaluator.replace(open, values, bound);
    });
  const plain = evaluateWith(new Map());
  if (conditions.length === 0) return plain;
  const solved = solvedVariables(expression, plain);
  const inner = new Set([...bound, ...solved]);
  const apart = new Set([...inner, ...values.keys(), ...evaluator.givenNames]);
  const ranges = assumedRanges(evaluator, conditions, apart);
  const signed = isMixed
    ? plain
    : withAssumedSigns(evaluator, expression, plain, ranges, apart, evaluateWith);
  const value = withoutPowersOfZero(signed, conditions, apart);
  const constraint = simplifyLogic(
    "and",
    conditions.map((each) => evaluator.evGiven(each, values, inner)),
  );
  const isInteger = (name: string): boolean => isIntegerParameter(name, evaluator.env);
  const together =
    constraint.k === "bool" ? null : solveTogether(expression, value, constraint, solved, isInteger);
  return together ?? filterByConstraint(value, constraint, expression, isInteger, assumedNames(ranges).given);
}
