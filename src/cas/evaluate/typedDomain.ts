import { numericFunctions } from "../simplify/functions.ts";
import { simplifyPower } from "../simplify/power.ts";
import { simplifyLogic, simplifyNot } from "../simplify/relations.ts";
import { subtract } from "../simplify/sum.ts";
import type { SolveOptions } from "../solve/answer.ts";
import { conjuncts } from "../solve/inequalities.ts";
import { type Requirement, requirements, requirementsOfPart } from "../solve/realDomain.ts";
import { asRelation, type TypedDomain } from "../solve/solutionsInDomain.ts";
import { attempt } from "../tree/errors.ts";
import {
  callOf,
  type Expr,
  halfExpr,
  isInteger,
  isNegativeNumber,
  minusOneExpr,
  powOf,
  trueExpr,
} from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { children, containsSymbol, hasImaginary } from "../tree/traversal.ts";
import type { CommandCall } from "./commandCall.ts";
import { casesOf, conditionalCalls } from "./splitPiecewise.ts";

/** Calls that have a value only where all their arguments have one, unlike piecewise or a command. */
const passesOn = (name: string): boolean => numericFunctions.has(name) || ROOTS.has(name) || name === "_dec";

const ROOTS = new Set(["sqrt", "root", "exp", "tenpow"]);

const isWholePower = (part: Expr): boolean =>
  part.k === "pow" && isInteger(part.e) && !isNegativeNumber(part.e);

/** The part with the values of its arguments, itself not simplified. */
function partOnValues(part: Expr, evaluate: (x: Expr) => Expr): Expr | null {
  if (isWholePower(part)) return null;
  if (part.k === "pow") return powOf(evaluate(part.b), evaluate(part.e));
  if (part.k !== "fn") return null;
  const args = part.a.map(evaluate);
  if (part.f === "sqrt") return powOf(args[0]!, halfExpr);
  if (part.f === "root") return powOf(args[0]!, args[1] ? simplifyPower(args[1], minusOneExpr) : halfExpr);
  return callOf(part.f, args);
}

/** What a part of an argument asks of a name before it is simplified. */
function requirementsIn(given: Expr, x: string, evaluate: (x: Expr) => Expr): Requirement[] {
  const found: Requirement[] = [];
  const walk = (part: Expr): void => {
    if (!containsSymbol(part, x) || part.k === "not" || (part.k === "logic" && part.op === "or")) return;
    if (part.k === "fn" && !passesOn(part.f)) return;
    const onValues = attempt(() => partOnValues(part, evaluate));
    if (onValues !== null) found.push(...requirementsOfPart(onValues, x));
    children(part).forEach(walk);
  };
  walk(given);
  return found;
}

/** Leaves out what the simplified argument asks as well. */
function forgotten(simplified: Expr, names: readonly string[], found: readonly Requirement[]): Requirement[] {
  if (found.length === 0) return [];
  const remembered = conjuncts(simplified)
    .map((each) => (each.k === "rel" ? subtract(each.a, each.b) : each))
    .flatMap((left) => names.flatMap((x) => requirements(left, x)));
  return found.filter(({ of, is }) => !remembered.some((other) => other.is === is && sameExpr(other.of, of)));
}

const evaluatorOf = (call: CommandCall, names: readonly string[]): ((x: Expr) => Expr) => {
  const bound = call.bindArg(...names);
  return (x) => call.inOwnNames(call.evaluator.ev(x, bound), names);
};

/** What the first argument of a solving command asks of an unknown, as far as its simplified form forgot it. */
export function typedDomain(
  call: CommandCall,
  names: readonly string[],
  options: SolveOptions,
  simplified = call.expression(1),
): TypedDomain {
  const evaluate = evaluatorOf(call, names);
  const found = names.flatMap((x) => requirementsIn(call.raw(0), x, evaluate));
  // Roots and logarithms of complex numbers ask for nothing.
  return forgotten(simplified, names, found).filter(
    ({ is, of }) => is === "notZero" || !(options.complex || hasImaginary(of)),
  );
}

/** The same for the branches of a piecewise value, each under its own conditions: x/x is 1 there, but not for 0. */
export function domainOfBranches(call: CommandCall, x: string): Expr {
  const evaluate = evaluatorOf(call, [x]);
  const cases = conditionalCalls(call.raw(0), x).flatMap((each) => casesOf(each) ?? []);
  return simplifyLogic(
    "and",
    cases.map(({ value, conditions }) => {
      const asked = forgotten(call.expression(1), [x], requirementsIn(value, x, evaluate)).map(asRelation);
      if (asked.length === 0) return trueExpr;
      const isElsewhere = simplifyNot(simplifyLogic("and", conditions.map(evaluate)));
      return simplifyLogic("or", [isElsewhere, simplifyLogic("and", asked)]);
    }),
  );
}
