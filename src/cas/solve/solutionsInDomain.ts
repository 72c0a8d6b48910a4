import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifyLogic } from "../simplify/relations.ts";
import { attempt } from "../tree/errors.ts";
import { type Expr, falseExpr, oneExpr, relOf, sym, trueExpr, zeroExpr } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { hasFloat, substitute } from "../tree/traversal.ts";
import { provenSign } from "../values/range.ts";
import type { SolveOptions } from "./answer.ts";
import { conjuncts, solveCondition } from "./inequalities.ts";
import { isMet, type Requirement } from "./realDomain.ts";
import { checkRoots } from "./rootCheck.ts";
import { solveZero } from "./solveZero.ts";

/** What an equation asked of its unknowns before it was simplified: e^(ln(x)) is x, but only for x > 0. */
export type TypedDomain = readonly Requirement[];

const OPERATORS = { positive: ">", notNegative: "≥", notZero: "≠" } as const;

export const asRelation = ({ of, is }: Requirement): Expr => relOf(OPERATORS[is], of, zeroExpr);

/** The condition together with its domain, for an answer that is solved again later. */
export function withDomain(condition: Expr, domain: TypedDomain): Expr {
  const isPart = domain.length > 0;
  return isPart ? simplifyLogic("and", [...conjuncts(condition), ...domain.map(asRelation)]) : condition;
}

/** The roots that lie in the domain; null when that can't be decided. */
export function rootsInDomain(
  roots: readonly Expr[],
  x: string,
  domain: TypedDomain,
  options: SolveOptions,
): readonly Expr[] | null {
  return domain.length === 0
    ? roots
    : checkRoots({ e: zeroExpr, denominator: oneExpr, x, domain }, roots, options);
}

/** The whole domain as a condition: single exceptions as x ≠ 1, anything else as intervals. */
export function wholeDomain(required: TypedDomain, x: string, options: SolveOptions): Expr | null {
  const domain = required.filter(
    (each, i) =>
      (!options.complex || each.is === "notZero") &&
      required.findIndex((other) => other.is === each.is && sameExpr(other.of, each.of)) === i,
  );
  if (domain.some(({ is }) => is !== "notZero"))
    return solveCondition(simplifyLogic("and", domain.map(asRelation)), x);
  const exceptions = domain.map(({ of }) => solveZero(of, x, options));
  if (exceptions.includes("all")) return falseExpr;
  if (exceptions.includes(null)) return null;
  return simplifyLogic(
    "and",
    (exceptions as readonly (readonly Expr[])[]).flat().map((place) => relOf("≠", sym(x), place)),
  );
}

/** The part of a solution for x that lies in the domain; null when that can't be decided. */
export function solutionInDomain(
  solution: Expr,
  x: string,
  domain: TypedDomain,
  options: SolveOptions,
): Expr | null {
  if (domain.length === 0 || solution === falseExpr) return solution;
  if (solution === trueExpr) return wholeDomain(domain, x, options);
  const kept: Expr[] = [];
  for (const alternative of solution.k === "logic" && solution.op === "or" ? solution.a : [solution]) {
    const [equation, ...exceptions] = conjuncts(alternative);
    if (equation?.k !== "rel" || equation.op !== "=")
      return solveCondition(simplifyLogic("and", [solution, ...domain.map(asRelation)]), x);
    const roots = rootsInDomain([equation.b], x, domain, options);
    if (roots === null) return null;
    kept.push(...roots.map((root) => simplifyLogic("and", [relOf("=", sym(x), root), ...exceptions])));
  }
  return simplifyLogic("or", kept);
}

/** Whether a solution of a system certainly lies outside the domain. */
function isOutside(solution: Expr, domain: TypedDomain): boolean {
  const values = new Map<string, Expr>();
  for (const each of conjuncts(solution))
    if (each.k === "rel" && each.a.k === "sym") values.set(each.a.s, each.b);
  return domain.some((each) => {
    const value = attempt(() => autoSimplify(substitute(each.of, values)));
    return value !== null && !hasFloat(value) && isMet(each, provenSign(value)) === false;
  });
}

export function systemInDomain(solutions: Expr, domain: TypedDomain): Expr {
  if (domain.length === 0 || solutions.k === "bool") return solutions;
  const alternatives = solutions.k === "logic" && solutions.op === "or" ? solutions.a : [solutions];
  return simplifyLogic(
    "or",
    alternatives.filter((each) => !isOutside(each, domain)),
  );
}
