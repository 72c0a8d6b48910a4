/*
 * Carries out the commands that solve equations, find zeros and polynomial roots, and search for a
 * root numerically. The exact commands share one wrapper, which solves in fractions and, for the
 * complex variants, switches the settings before anything is evaluated. They then hand the
 * condition to the solver together with the domain of the expression as it was typed, since
 * simplifying can hide where it had no value. The numeric search instead gets a wish: an interval,
 * a guess and a test that each candidate root has to pass.
 */
import { expandExpr } from "../../factor/expand.ts";
import { filledMatrix } from "../../matrices/algebra.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { power } from "../../simplify/power.ts";
import { mul } from "../../simplify/product.ts";
import { simplifyLogic } from "../../simplify/relations.ts";
import { simplifySum } from "../../simplify/sum.ts";
import { realOnly } from "../../solve/answer.ts";
import { conjuncts, variableBounds } from "../../solve/inequalities.ts";
import { nSolve, type RootWish } from "../../solve/nSolve.ts";
import { areMet } from "../../solve/realDomain.ts";
import { solveEquation } from "../../solve/solveEquation.ts";
import { equationToZero, zerosOf } from "../../solve/zerosOf.ts";
import { attempt, casFail } from "../../tree/errors.ts";
import {
  callOf,
  type Expr,
  exactNum,
  flt,
  listOf,
  type RelNode,
  sym,
  trueExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { withSettings } from "../../tree/settings.ts";
import { containsSymbol, isConstant, substitute } from "../../tree/traversal.ts";
import { evalReal, evalTruth } from "../../values/evaluate.ts";
import { type CommandCall, dimArg, stamp } from "../commandCall.ts";
import { type CommandRule, registerCommand } from "../commands.ts";
import { conditionInFractions, solvedInFractions } from "../decimalEquations.ts";
import { splitPiecewise } from "../splitPiecewise.ts";
import { domainOfBranches, typedDomain } from "../typedDomain.ts";
import { asksForParts, solveByParts, withParts } from "./complexUnknown.ts";
import { domainOfFactorials, mergeFactorials } from "./factorials.ts";

type Kind = "real" | "complex";

/** Complex solving also reads its expression as complex, whatever the settings say. */
function command(kind: Kind, run: (call: CommandCall, kind: Kind) => Expr): CommandRule {
  // The wrapped rule is built once, at registration. The settings are changed around the whole
  // call, because arguments are evaluated inside it and must already be read as complex.
  const solved = solvedInFractions((call) => run(call, kind));
  return (call) =>
    kind === "complex" ? withSettings({ complex: "rect" }, () => solved(call)) : solved(call);
}

/** n!/(n−2)! is n·(n−1), but only for those n that have factorials. */
function solveFactorials(condition: Expr, x: string, merged: Expr): Expr {
  // The merged equation can have roots that the factorials don't allow. For n!/(n-2)!=6 it is
  // n·(n-1)=6 with the roots 3 and -2; 3 makes the typed condition true, as 6/1=6, and -2 is
  // dropped because negative whole numbers have no factorial.
  const solution = solveEquation(merged, sym(x), realOnly);
  const alternatives = solution.k === "logic" && solution.op === "or" ? solution.a : [solution];
  const isRoot = (each: Expr): each is RelNode => each.k === "rel" && each.op === "=" && isConstant(each.b);
  // Only a condition that simplifies to true itself passes, so a root for which the check fails or
  // stays undecided is dropped.
  const holdsAt = (value: Expr): boolean =>
    attempt(() => autoSimplify(substitute(condition, new Map([[x, value]])))) === trueExpr;
  // Alternatives that aren't a constant root, such as an inequality, can't be checked by
  // substitution and are kept.
  return simplifyLogic(
    "or",
    alternatives.filter((each) => !isRoot(each) || holdsAt(each.b)),
  );
}

function solve(call: CommandCall, kind: Kind): Expr {
  const condition = call.expression(1);
  const variables = call.args[1] ?? sym(call.varArg(1, condition));
  // This has to look at the raw argument: in the evaluated one conj(z) has already become z.
  if (kind === "complex" && variables.k === "sym" && asksForParts(call.raw(0), variables.s)) {
    const values = solveByParts(call, variables.s);
    // Without a finite set of constant solutions the call is returned unsolved, with the parts of
    // the unknown still written out.
    if (values === null) return callOf(call.name, [withParts(call, variables.s), variables]);
    return simplifyLogic(
      "or",
      values.map((value) => stamp(value, variables.s)),
    );
  }
  const merged = variables.k === "sym" && kind === "real" ? mergeFactorials(condition) : condition;
  // The comparison is by identity, so mergeFactorials must return the very same object when it has
  // nothing to merge. A rebuilt but equal expression would take the factorial path needlessly.
  if (variables.k === "sym" && merged !== condition) return solveFactorials(condition, variables.s, merged);
  // With a single unknown, piecewise branches are split into plain cases, and the domain of the
  // branches is joined to them as a further condition.
  const cases =
    variables.k === "sym"
      ? simplifyLogic("and", [splitPiecewise(condition, variables.s), domainOfBranches(call, variables.s)])
      : condition;
  const options = { complex: kind === "complex" };
  // Several unknowns arrive joined by "and"; parts that aren't plain names contribute nothing
  // here.
  const names = conjuncts(variables).flatMap((each) => (each.k === "sym" ? [each.s] : []));
  const isEquation = condition.k === "rel" && condition.op === "=";
  const asked = isEquation && kind === "real" ? domainOfFactorials(condition, names) : [];
  return solveEquation(cases, variables, options, [...typedDomain(call, names, options), ...asked]);
}

/** zeros(2,3) is a matrix of zeros; any other argument is an expression whose zeros are meant. */
function zeroMatrix(call: CommandCall): Expr | null {
  // A name as second argument settles the meaning: zeros(a,x) asks for zeros, even if a has a
  // whole value.
  if (call.args.length > 2 || call.args[1]?.k === "sym") return null;
  const rows = dimArg(call.value(0));
  // A single size gives a square matrix. Without a usable row count the second argument isn't
  // evaluated at all.
  const columns = rows === null ? null : dimArg(call.optional(1) ?? exactNum(rows));
  return rows && columns ? filledMatrix(rows, columns, zeroExpr) : null;
}

function zeros(call: CommandCall, kind: Kind): Expr {
  // Only the real command doubles as a matrix constructor, so the complex one treats numbers as
  // expressions.
  const matrix = kind === "real" ? zeroMatrix(call) : null;
  if (matrix) return matrix;
  const expression = call.expression(1);
  const variable = call.varArg(1, expression);
  if (kind === "complex" && asksForParts(call.raw(0), variable)) {
    const values = solveByParts(call, variable);
    return values ? listOf(values) : callOf(call.name, [withParts(call, variable), sym(variable)]);
  }
  const options = { complex: kind === "complex" };
  return zerosOf(expression, variable, options, typedDomain(call, [variable], options));
}

const HIGHEST_DEGREE = 200;
/** The variable of a polynomial that is given by its coefficients. */
const UNNAMED = "polynomial#";

function polynomialRoots(call: CommandCall, kind: Kind): Expr {
  const given = call.expression(1);
  const options = { complex: kind === "complex" };
  if (given.k === "list") {
    // Coefficients run from the highest power down, so n of them mean degree n-1: {1,-3,2} stands
    // for x^2-3x+2, with the roots 1 and 2.
    const highest = given.a.length - 1;
    if (highest > HIGHEST_DEGREE) casFail("Argument error");
    const x = sym(UNNAMED);
    const terms = given.a.map((coefficient, i) => mul(coefficient, power(x, exactNum(highest - i))));
    const roots = zerosOf(simplifySum(terms), UNNAMED, options);
    return roots.k === "list" ? roots : callOf(call.name, [given]);
  }
  const variable = call.varArg(1, given);
  // The coefficients serve only as a test that this is a polynomial in the variable; the solver
  // gets the expression as given. One that doesn't contain the variable is refused as well.
  const polynomial = coeffList(expandExpr(given), variable, HIGHEST_DEGREE);
  if (polynomial === null || !containsSymbol(given, variable)) casFail("Argument error");
  return zerosOf(given, variable, options);
}

const EVERYWHERE = [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY];

/** What a condition behind the bar, and the equation as it was typed, ask of a root. */
function wishOf(call: CommandCall, expression: Expr, variable: string, bounds: readonly number[]): RootWish {
  // The search interval is the overlap of the typed bounds with those behind the bar, and the
  // typed ones may come in either order. An interval can't express x≠0 or an open end, so allows
  // checks each root against the conditions again. Comparing with false lets a root through when a
  // condition can't be decided.
  const conditions = call.conditionsOn(variable);
  const domain = typedDomain(call, [variable], realOnly, expression);
  const [least, most] = variableBounds(conditions, variable);
  return {
    lo: Math.max(least, Math.min(...bounds)),
    hi: Math.min(most, Math.max(...bounds)),
    allows: (root) =>
      evalTruth(conditions, new Map([[variable, root]])) !== false &&
      areMet(domain, variable, flt(root)) !== false,
  };
}

/** ln(x−x) = ln(2−2) holds, but neither side has a real value. */
function hasNoSides(call: CommandCall, variable: string): boolean {
  const typed = call.raw(0);
  if (typed.k !== "rel") return false;
  // The side is evaluated with the variable bound, so a value stored under its name can't replace
  // it.
  const side = call.evaluator.ev(typed.a, call.bindArg(variable));
  return !containsSymbol(side, variable) && !Number.isFinite(evalReal(side));
}

/** nsolve(equation, x=guess) or nsolve(equation, x, guess) or nsolve(equation, x, lower, upper). */
function numericSolve(call: CommandCall): Expr {
  // Fractions matter here: in doubles 0.1+0.2 isn't 0.3, so 0.1x+0.2x=0.3x would seem to hold only
  // at 0. In fractions it is true everywhere, and the guess 4 comes back as the answer.
  const expression = equationToZero(conditionInFractions(call));
  const variable = call.varArg(1, expression);
  const hasBounds = call.args.length > 3;
  const bounds = hasBounds ? [call.numArg(2), call.numArg(3)] : EVERYWHERE;
  const given = call.pointOf(1);
  // The point in x=guess goes first, and a third argument is a guess only when no fourth makes it
  // a lower bound.
  const guess = given ? evalReal(given) : call.args.length === 3 ? call.numArg(2) : undefined;
  // A missing guess is undefined, which Number.isNaN doesn't count as NaN; only a guess without a
  // real value is refused.
  if (Number.isNaN(guess)) casFail("Argument error");
  // An equation that reduces to true would accept any x, so sides that have no real value must be
  // caught before the search.
  if (expression === trueExpr && hasNoSides(call, variable)) casFail("No solution found");
  const wish = { ...wishOf(call, expression, variable, bounds), guess: hasBounds ? undefined : guess };
  // An expression that still holds an unevaluated command is given to the search with a function
  // of its own for computing values.
  const byCommands = call.evaluator.holdsCommand(expression)
    ? call.realFunction(expression, variable)
    : undefined;
  return stamp(nSolve(expression, variable, wish, byCommands), variable);
}

export function registerEquations(): void {
  registerCommand("solve", command("real", solve), [1]);
  registerCommand("csolve", command("complex", solve), [1]);
  registerCommand("zeros", command("real", zeros), [1]);
  registerCommand("czeros", command("complex", zeros), [1]);
  registerCommand("polyroots", command("real", polynomialRoots), [1]);
  registerCommand("cpolyroots", command("complex", polynomialRoots), [1]);
  registerCommand("nsolve", numericSolve, [1]);
}
