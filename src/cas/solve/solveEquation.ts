/*
 * Turns a condition, or a list of them, into a logical expression in the wanted variables, such as
 * x = 1 or x = 3. Constants that need names are dealt with first; then the condition is split into
 * conjuncts and goes one of three ways: as an inequality, as one equation in one variable, or as a
 * system. On the way back null means undecided, and the last step turns it into the unevaluated
 * command. The typed domain is applied only to a decided answer, and the whole search shares one
 * time limit.
 */
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifyLogic } from "../simplify/relations.ts";
import { casFail } from "../tree/errors.ts";
import {
  callOf,
  type Expr,
  falseExpr,
  isZero,
  relOf,
  reservedSymbols,
  sym,
  trueExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { withSearchTime } from "../tree/searchTime.ts";
import { freeVars, hasImaginary, substitute } from "../tree/traversal.ts";
import { realOnly, type SolveOptions } from "./answer.ts";
import { asAbsoluteValues } from "./asAbsoluteValues.ts";
import { cleanRoot } from "./cleanRoot.ts";
import { solveWithExceptions } from "./exceptions.ts";
import { solveSystemByHalves } from "./halves.ts";
import { conjuncts, isInequality, solveCondition } from "./inequalities.ts";
import { solveWithLetters } from "./inequalitiesWithLetters.ts";
import { containsAbs, solveAbsEquation } from "./methods/absoluteValue.ts";
import { resetGeneralCounter } from "./parameters.ts";
import { requirements } from "./realDomain.ts";
import {
  solutionInDomain,
  systemInDomain,
  type TypedDomain,
  wholeDomain,
  withDomain,
} from "./solutionsInDomain.ts";
import { solveZero } from "./solveZero.ts";
import { solveSteps } from "./stepFunctions.ts";
import { zerosByStretches } from "./stretches.ts";
import { holdsForAll, type NamedConstants, nameConstants } from "./unknownConstants.ts";
import { equationToZero, inDomainOf } from "./zerosOf.ts";

/**
 * A reserved symbol, or anything that isn't a symbol, fails here, so a bad argument ends the
 * command before the search starts.
 */
const nameOf = (variable: Expr): string =>
  variable.k === "sym" && !reservedSymbols.has(variable.s) ? variable.s : casFail("Argument error");

const equals = (name: string, value: Expr): Expr => relOf("=", sym(name), value);

/**
 * The solver for letters has its turn only after the first one gives null, and only when the
 * condition holds a symbol besides x.
 */
const solveInequality = (condition: Expr, x: string): Expr | null =>
  solveCondition(condition, x) ?? (freeVars(condition).length > 1 ? solveWithLetters(condition, x) : null);

/** null stands for an answer that could not be decided. */
function solveOne(equation: Expr, x: string, options: SolveOptions): Expr | null {
  if (equation.k === "bool") return equation;
  if (equation.k === "rel" && equation.op !== "=" && equation.op !== "≠") return solveInequality(equation, x);
  const left = equationToZero(equation);
  // 0^g is 0 for every positive g, and nothing else.
  if (left.k === "pow" && isZero(left.b)) return solveCondition(relOf(">", left.e, zeroExpr), x);
  // An imaginary part in the equation rules out the methods for real numbers, even when options
  // ask for real answers.
  const isReal = !options.complex && !hasImaginary(left);
  const withAbs = isReal ? asAbsoluteValues(left, x) : left;
  if (isReal && containsAbs(withAbs, x)) {
    // null only means that the cases led nowhere; the steps below then start again from left, not
    // from withAbs.
    const byCases = solveAbsEquation(withAbs, x, options);
    if (byCases !== null) return byCases;
  }
  const byStep = solveSteps(left, x, options);
  if (byStep !== null) return byStep;
  const roots = solveZero(left, x, options);
  if (roots === null)
    return (isReal ? zerosByStretches(left, x) : null) ?? solveWithExceptions(left, x, options);
  if (roots === "all") return trueExpr;
  return simplifyLogic(
    "or",
    roots.map((root) => equals(x, cleanRoot(root, options))),
  );
}

/** Whether the conditions hold for a solution; not a truth value where letters decide. */
function truthAt(conditions: readonly Expr[], solution: ReadonlyMap<string, Expr>): Expr {
  return autoSimplify(substitute(simplifyLogic("and", conditions), solution));
}

function solveSeveral(
  equations: readonly Expr[],
  names: readonly string[],
  options: SolveOptions,
): Expr | null {
  // Truth values are compared by identity with the shared constants. One false equation settles
  // the system, while true ones are dropped because they restrict nothing.
  if (equations.some((equation) => equation === falseExpr)) return falseExpr;
  const open = equations.filter((equation) => equation !== trueExpr);
  const conditions = open.filter(isInequality);
  const toZero = open.filter((equation) => !conditions.includes(equation)).map(equationToZero);
  const solutions = solveSystemByHalves(toZero, names, options);
  const truths = solutions?.map((solution) => truthAt(conditions, solution));
  // One condition that letters leave open makes the whole system undecided, since its solution
  // could be neither kept nor dropped. An empty list of solutions passes this test and leaves
  // nothing to keep.
  if (!solutions || !truths?.every((truth) => truth.k === "bool")) return null;
  const kept = solutions.filter((_, k) => truths[k] === trueExpr);
  return simplifyLogic(
    "or",
    kept.map((solution) =>
      simplifyLogic(
        "and",
        [...solution].map(([name, value]) => equals(name, cleanRoot(value, options))),
      ),
    ),
  );
}

/** Only what holds for any values of the constants is an answer: of x² = −erf(1) nobody knows whether it has roots. */
function solveWithConstants(
  given: Expr,
  variables: Expr,
  domain: TypedDomain,
  { named, constants }: NamedConstants,
): Expr {
  const solution = solveEquation(named, variables, realOnly, domain);
  const equations = conjuncts(named).flatMap((each) => (isInequality(each) ? [] : [equationToZero(each)]));
  const alternatives = solution.k === "logic" && solution.op === "or" ? solution.a : [solution];
  const isProven = alternatives.every((alternative) => {
    // x = 2 and y = 3 becomes a map from x to 2 and from y to 3. An alternative without such
    // equations, such as false, gives an empty map, so the equations are then tested as they
    // stand.
    const assigned = conjuncts(alternative).flatMap((each): [string, Expr][] =>
      each.k === "rel" && each.op === "=" && each.a.k === "sym" ? [[each.a.s, each.b]] : [],
    );
    return holdsForAll(equations, new Map(assigned), constants);
  });
  // The constants go back in only once every alternative is proven; otherwise the command is built
  // from given, which still has them.
  return isProven
    ? autoSimplify(substitute(solution, constants))
    : callOf("solve", [withDomain(given, domain), variables]);
}

/** Milliseconds for the whole command; what isn't decided by then stays open. */
const SOLVE_TIME = 3000;

/**
 * The `solve` and `csolve` commands: a condition on the variables that says what the given one says. What
 * can't be decided comes back as the command itself.
 */
export function solveEquation(
  given: Expr,
  variables: Expr,
  options: SolveOptions,
  domain: TypedDomain = [],
): Expr {
  const constants = nameConstants(given);
  if (constants !== null && !options.complex) return solveWithConstants(given, variables, domain, constants);
  resetGeneralCounter();
  const condition = given.k === "list" ? simplifyLogic("and", given.a) : given;
  // The set drops repeated names, so asking for x and x counts as one variable and isSingle holds.
  const names = [...new Set(conjuncts(variables).map(nameOf))];
  const [x, ...others] = names;
  if (x === undefined) casFail("Argument error");
  const isSingle = others.length === 0;
  const equations = conjuncts(condition);
  const solve = (): Expr | null => {
    // An "or" or a "not" can't be taken apart into equations that must all hold, so with one real
    // variable it goes to the inequality solver whole.
    const isCombined = condition.k === "not" || (condition.k === "logic" && condition.op === "or");
    if (isSingle && !options.complex && (isCombined || (condition.k === "logic" && isInequality(condition))))
      return solveInequality(condition, x);
    // Two equations in one variable, such as x² = 1 and x³ = 1, are solved as a system too.
    return isSingle && equations.length === 1
      ? solveOne(equations[0]!, x, options)
      : solveSeveral(equations, names, options);
  };
  const solveInDomain = (): Expr | null => {
    const solution = solve();
    if (solution === null) return null;
    if (!isSingle) return systemInDomain(solution, domain);
    // 3/(x−1) = 6/(2x−2) holds for every x, but not for 1.
    if (solution === trueExpr && condition.k === "rel")
      return wholeDomain([...domain, ...requirements(condition, x)], x, options);
    return solutionInDomain(solution, x, domain, options);
  };
  return (
    withSearchTime(SOLVE_TIME, () => inDomainOf(options, solveInDomain)) ??
    callOf(options.complex ? "csolve" : "solve", [withDomain(given, domain), variables])
  );
}
