import { expandExpr } from "../factor/expand.ts";
import { numDen } from "../factor/numDen.ts";
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { coeffList } from "../polynomials/coefficients.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { splitImaginary } from "../simplify/complexParts.ts";
import { callFunction } from "../simplify/functions.ts";
import { power } from "../simplify/power.ts";
import { divide, mul } from "../simplify/product.ts";
import { type Expr, eExpr, exactNum, iExpr, zeroExpr } from "../tree/expr.ts";
import { casSettings } from "../tree/settings.ts";
import { freeOf, freeVars, hasImaginary, isConstant, mapChildren, substitute } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { forEach, joinAnswers, type SolveOptions, type SolverAnswer } from "./answer.ts";
import { tidyRoots } from "./families.ts";
import { hyperbolicByPowers } from "./methods/exponentials.ts";
import { integersIn, isNumberFamily } from "./parameters.ts";
import { checkRoots, type Equation } from "./rootCheck.ts";
import { solveConstant, solveZero } from "./solveZero.ts";
import type { Solution } from "./systems/linearSystem.ts";
import { solveSystem } from "./systems/solveSystem.ts";

/** sinh(i·u) is i·sin(u), and so with tanh, but cosh(i·u) is cos(u). */
const CIRCULAR = new Map([
  ["sin", "sinh"],
  ["cos", "cosh"],
  ["tan", "tanh"],
]);

function functionByPowers(name: string, u: Expr): Expr | null {
  const turned = casSettings.angle === "RAD" ? CIRCULAR.get(name) : undefined;
  if (turned === undefined) return hyperbolicByPowers(name, u);
  const value = hyperbolicByPowers(turned, mul(iExpr, u))!;
  return name === "cos" ? value : divide(value, iExpr);
}

/** iˣ, 2^(i·x) and cos(i·x) by powers of e, which can be taken apart. */
function withPowersOfE(e: Expr): Expr {
  if (!hasImaginary(e)) return e;
  const written = mapChildren(e, withPowersOfE);
  if (written.k === "fn" && hasImaginary(written))
    return functionByPowers(written.f, written.a[0]!) ?? written;
  return written.k === "pow" && written.b !== eExpr && isConstant(written.b) && !isConstant(written.e)
    ? power(eExpr, mul(written.e, callFunction("ln", written.b)))
    : written;
}

/** The real and the imaginary half of an expression; null where an i sits too deep to be taken apart. */
export function halvesOf(e: Expr): readonly [Expr, Expr] | null {
  const halves = splitImaginary(expandExpr(withPowersOfE(e)));
  return halves.some(hasImaginary) ? null : halves;
}

/** Nothing else in the expression is unknown. */
const isAbout = (e: Expr, names: readonly string[]): boolean =>
  freeVars(e).every((name) => names.includes(name));

/**
 * A system with i, for real unknowns. Where other letters decide whether it has real solutions, it is solved as it
 * stands: currents in a circuit aren't real.
 */
export function solveSystemByHalves(
  equations: readonly Expr[],
  names: readonly string[],
  options: SolveOptions,
): readonly Solution[] | null {
  if (options.complex || !equations.some(hasImaginary)) return solveSystem(equations, names, options);
  const halves = equations.map((e) => (hasImaginary(e) ? halvesOf(e) : [e]));
  if (!halves.every((each) => each !== null)) return null;
  const solutions = solveSystem(halves.flat(), names, options);
  if (equations.every((e) => isAbout(e, names)) || (solutions && solutions.length > 0)) return solutions;
  const whole = solveSystem(equations, names, options);
  return whole?.length === 0 ? solutions : whole;
}

/** Common periods of waves divide it. */
const MANY_MEMBERS = 120;

/** Whether an expression goes through the same values again and again at the members of a general solution. */
function repeats({ e, x }: Equation, family: Expr): boolean {
  const valueAt = (k: number): number => {
    const member = substitute(family, new Map(integersIn(family).map((name) => [name, exactNum(k)])));
    return evalReal(substitute(e, new Map([[x, member]])));
  };
  return [0, 1].every((k) => Math.abs(valueAt(k + MANY_MEMBERS) - valueAt(k)) < 1e-6);
}

/** The roots of one half that solve the other as well; null when letters decide, or members that nobody has tried. */
function rootsOfBoth(other: Equation, roots: readonly Expr[], options: SolveOptions): readonly Expr[] | null {
  const kept = forEach(roots, (root) => {
    if (isNumberFamily(root) && isAbout(other.e, [other.x])) {
      const found = checkRoots(other, [root], options);
      return found?.length === 0 && !isConstant(root) && !repeats(other, root) ? null : found;
    }
    const truth = solveConstant(autoSimplify(substitute(other.e, new Map([[other.x, root]]))));
    return truth === "all" ? checkRoots({ ...other, e: zeroExpr }, [root], options) : truth;
  });
  return kept && tidyRoots(kept);
}

function commonRoots(
  halves: readonly [Expr, Expr],
  denominator: Expr,
  x: string,
  options: SolveOptions,
  depth: number,
): SolverAnswer {
  if (halves.every(isIdenticallyZero)) return "all";
  const [short, long] = halves[0].size <= halves[1].size ? halves : [halves[1], halves[0]];
  for (const [half, other] of [
    [short, long],
    [long, short],
  ] as const) {
    const roots = solveZero(half, x, options, depth + 1);
    const kept = roots && roots !== "all" ? rootsOfBoth({ e: other, denominator, x }, roots, options) : null;
    if (kept !== null) return kept;
  }
  return null;
}

/** A product vanishes where one of its factors does; null for anything else. */
function rootsOfFactors(
  equation: Equation,
  numerator: Expr,
  options: SolveOptions,
  depth: number,
): SolverAnswer {
  const { x } = equation;
  const factors = numerator.k === "mul" ? numerator.a.filter((factor) => !freeOf(factor, x)) : [];
  if (factors.length < 2) return null;
  const roots = joinAnswers(factors.map((factor) => solveZero(factor, x, options, depth + 1)));
  const kept = roots && roots !== "all" ? checkRoots(equation, roots, options) : null;
  return kept && tidyRoots(kept);
}

/**
 * The real roots of an equation with i: both its halves vanish there. Where these don't tell, it is solved as it
 * stands. That finds n = 0 for (1 + i)ⁿ = 1, and leaves w·z = 1 + i open, whose w may not be real either. Without halves
 * it finds all the roots of polynomials only; any other equation stays open.
 */
export function solveHalves(
  e: Expr,
  x: string,
  options: SolveOptions,
  depth: number,
  solveWhole: () => SolverAnswer,
): SolverAnswer {
  const [numerator, denominator] = numDen(autoSimplify(e));
  const byFactors = rootsOfFactors({ e, denominator, x }, numerator, options, depth);
  if (byFactors !== null) return byFactors;
  const halves = halvesOf(numerator);
  const roots = halves && commonRoots(halves, denominator, x, options, depth);
  if (roots && (roots.length > 0 || isAbout(e, [x]))) return roots;
  const mayMissRoots = halves === null && coeffList(expandExpr(numerator), x) === null;
  const whole = mayMissRoots ? null : solveWhole();
  return whole?.length === 0 ? roots : whole;
}
