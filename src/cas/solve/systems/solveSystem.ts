/*
 * Solves a system of expressions that must all be zero by recursion. Each call of solve drops
 * denominators and settled equations and tries linear elimination; after that come the reductions,
 * which rewrite the system, often into several cases, and call solve again. Values are put back on
 * the way out of the recursion. Null means undecided and an empty list means no solution, and the
 * steps keep the two apart. Dropped denominators and squared roots can let in too many candidates,
 * so solveSystem passes the result to checkSolutions together with the equations as they were
 * entered.
 */
import { expandExpr } from "../../factor/expand.ts";
import { factorPolynomialExpr } from "../../factor/factorExpr.ts";
import { numDen } from "../../factor/numDen.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { power } from "../../simplify/power.ts";
import { divide, negate } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import { attempt } from "../../tree/errors.ts";
import { type Expr, exactNum, twoExpr, zeroExpr } from "../../tree/expr.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { baseExp } from "../../tree/order.ts";
import { isSearchOver, withSearchTime } from "../../tree/searchTime.ts";
import { containsSymbol, hasFloat, isConstant, replaceSubexpr, substitute } from "../../tree/traversal.ts";
import { provenSign } from "../../values/range.ts";
import { type SolveOptions, valueOrNone } from "../answer.ts";
import { kernelsOf } from "../kernels.ts";
import { isolate } from "../methods/isolate.ts";
import { solveConstant, solveZero } from "../solveZero.ts";
import { eliminateVariable } from "./eliminateVariable.ts";
import { eliminateLinear, reduceFraction, type Solution } from "./linearSystem.ts";
import { almostBalances, checkSolutions } from "./systemCheck.ts";

/**
 * Null stands for undecided, an empty list for no solution, and a list with one empty map for a
 * system that puts no condition on the names. A name that is missing from a map is free.
 */
type Solutions = readonly Solution[] | null;

/**
 * Some reductions add equations or unknowns, as removeRoots does, so a system doesn't have to
 * shrink on the way down and the recursion needs a bound.
 */
const DEEPEST = 12;
/**
 * One budget for the whole recursion and the check after it, not for each call of solve.
 */
const SYSTEM_TIME = 2000;
/** Roots that a search finds have 12 digits. */
const ROUNDING = 1e-11;

/**
 * Compares by identity: an equation has to be the very object from the list, since an equal copy
 * would remove nothing.
 */
const without = <Item>(items: readonly Item[], item: Item): Item[] => items.filter((each) => each !== item);

/**
 * One undecided case makes the union undecided, because its solutions would be missing from a list
 * that counts as complete: [[a], []] gives [a], but [[a], null] gives null.
 */
function join(branches: readonly Solutions[]): Solutions {
  return branches.includes(null) ? null : (branches as readonly (readonly Solution[])[]).flat();
}

function substituteSimplify(e: Expr, values: Solution): Expr {
  return autoSimplify(substitute(e, values));
}

/** What rounded values leave of a difference is 0: no later step could tell that it isn't a small number. */
function isRoundedZero(value: Expr, solution: Solution): boolean {
  // Exact values leave no rounding behind, so with them a zero has to come out of the
  // simplification itself.
  if (![...solution.values()].some(hasFloat)) return false;
  const numerator = numDen(value)[0];
  // With a free variable left in the numerator there is no number to measure, so such a value
  // never counts as zero here.
  return isConstant(substitute(numerator, solution)) && almostBalances(numerator, solution, ROUNDING);
}

/**
 * A kernel, the symbol that takes its place, and the equation that ties the two together.
 */
interface RootUnknown {
  readonly kernel: Expr;
  readonly unknown: Expr & { k: "sym" };
  readonly equation: Expr;
}

function rootEquation(kernel: Expr): RootUnknown | null {
  const unknown = freshSymbol("r");
  // The equation says unknown^order = value, written as a difference that must be zero.
  const equals = (order: Expr, value: Expr) => ({
    kernel,
    unknown,
    equation: subtract(power(unknown, order), value),
  });
  if (kernel.k === "fn" && kernel.f === "abs") return equals(twoExpr, power(kernel.a[0]!, twoExpr));
  if (kernel.k !== "pow" || kernel.e.k !== "num") return null;
  // The denominator of the exponent goes to the unknown and the numerator to the base: u^(2/3)
  // gives r³ = u², and u^(−1/2) gives r² = u^(−1), whose denominator solve clears in the next
  // call.
  return equals(exactNum(kernel.e.q.d), power(kernel.b, exactNum(kernel.e.q.n)));
}

class SystemSolver {
  private readonly options: SolveOptions;

  constructor(options: SolveOptions) {
    this.options = options;
  }

  solve(given: readonly Expr[], names: readonly string[], depth: number): Solutions {
    // Running out of depth or time proves nothing about the system, so the answer is null and not
    // an empty list.
    if (depth > DEEPEST || isSearchOver()) return null;
    const equations: Expr[] = [];
    for (const equation of given) {
      // A fraction is zero only where its numerator is. Points where the denominator vanishes too
      // may pass here; checkSolutions sorts them out later.
      const numerator = autoSimplify(numDen(autoSimplify(equation))[0]);
      if (names.some((name) => containsSymbol(numerator, name))) {
        equations.push(numerator);
        continue;
      }
      // None of the names is left in this equation. If it holds it drops out, if it fails the
      // whole system has no solution, and if its truth is unknown the system is undecided.
      const truth = solveConstant(numerator);
      if (truth !== "all") return truth === null ? null : [];
    }
    // Nothing is left to satisfy. The empty map lets the callers add the values they substituted,
    // whereas an empty list would throw those away.
    if (equations.length === 0) return [new Map()];
    const linear = eliminateLinear(equations, names);
    if (linear !== "nonlinear") return linear;
    // The order matters. The first substitution opens no second case; the later one, with isSafe
    // false, may. removeRoots adds an unknown, and solveForOne leaves variables free, so it comes
    // last.
    const reductions = [
      () => this.substituteLinear(equations, names, depth, true),
      () => this.splitFactors(equations, names, depth),
      () => this.solveSingle(equations, names, depth),
      () => this.substituteLinear(equations, names, depth, false),
      () => this.divide(equations, names, depth),
      () => this.replaceKernels(equations, names, depth),
      () => this.removeRoots(equations, names, depth),
      () => this.solveForOne(equations, names),
    ];
    for (const reduce of reductions) {
      // Null hands the system to the next reduction, while an empty list is an answer and ends the
      // loop.
      const solutions = attempt(reduce);
      if (solutions !== null) return solutions;
    }
    return null;
  }

  /** Solves for a variable that occurs to the first power. A coefficient with variables may also be zero. */
  private substituteLinear(
    equations: readonly Expr[],
    names: readonly string[],
    depth: number,
    isSafe: boolean,
  ): Solutions {
    const contains = (e: Expr): boolean => names.some((name) => containsSymbol(e, name));
    for (const equation of equations)
      for (const name of names) {
        const list = coeffList(expandExpr(equation), name, 1);
        if (list?.length !== 2) continue;
        // The constant comes before the slope: 3·x + y − 6 in x has constant y − 6 and slope 3, so
        // the value below is (6 − y)/3.
        const [constant, slope] = list as [Expr, Expr];
        // A slope that holds variables may be zero, and dividing by it needs the second case
        // below. The first pass leaves such equations alone.
        if (isSafe && contains(slope)) continue;
        const others = without(equations, equation);
        const value = reduceFraction(negate(divide(constant, slope)));
        const rest = others.map((other) => substituteSimplify(other, new Map([[name, value]])));
        const solutions = this.complete(this.solve(rest, without(names, name), depth + 1), name, value);
        if (!contains(slope) || provenSign(slope)) return solutions;
        // Where the slope is zero, the equation asks only for a zero constant, and the name stays
        // among the unknowns. For x·y − x in y, the slope is x and the constant −x: one case gives
        // y = 1, the other x = 0 with y free.
        return join([solutions, this.solve([slope, constant, ...others], names, depth + 1)]);
      }
    return null;
  }

  /** Adds the value of a variable, which may hold the others. Where it has none there is no solution. */
  private complete(solutions: Solutions, name: string, value: Expr): Solutions {
    if (solutions === null) return null;
    return solutions.flatMap((solution) => {
      const own = isRoundedZero(value, solution)
        ? zeroExpr
        : valueOrNone(() => reduceFraction(substituteSimplify(value, solution)));
      // The name goes in last, behind those its value was worked out from. solvesEquation in
      // systemCheck.ts tries the last key of the map after the others, so this order matters
      // there.
      return own === null ? [] : [new Map([...solution, [name, own]])];
    });
  }

  /** An equation that is a product holds where one of its factors is zero. */
  private splitFactors(equations: readonly Expr[], names: readonly string[], depth: number): Solutions {
    for (const equation of equations) {
      // Equations with a single variable are left to solveSingle, which can take their roots
      // directly.
      if (names.filter((name) => containsSymbol(equation, name)).length < 2) continue;
      const factored = attempt(() => factorPolynomialExpr(equation, "rational")) ?? equation;
      const factors = (factored.k === "mul" ? factored.a : [factored])
        .map((factor) => baseExp(factor)[0])
        .filter((factor) => names.some((name) => containsSymbol(factor, name)));
      // Exponents and factors without names are gone by now: 3·(x − y)²·(x + y) leaves x − y and x
      // + y, while 3·(x − y)² leaves one factor and so nothing to split.
      if (factors.length < 2) continue;
      const others = without(equations, equation);
      return join(factors.map((factor) => this.solve([factor, ...others], names, depth + 1)));
    }
    return null;
  }

  /** An equation with one variable gives the values for all the others. */
  private solveSingle(equations: readonly Expr[], names: readonly string[], depth: number): Solutions {
    for (const equation of equations) {
      const [name, ...more] = names.filter((each) => containsSymbol(equation, each));
      if (name === undefined || more.length > 0) continue;
      const roots = solveZero(equation, name, this.options, 1);
      // Neither an undecided equation nor one that holds for all values gives a root to
      // substitute.
      if (roots === null || roots === "all") continue;
      const others = without(equations, equation);
      return join(
        roots.map((root) => {
          const rest = others.map((other) =>
            valueOrNone(() => substituteSimplify(other, new Map([[name, root]]))),
          );
          // Another equation has no value at this root, as ln(x) has none at x = 0, so the root
          // belongs to no solution. Null would make the other roots undecided as well.
          if (rest.includes(null)) return [];
          return this.complete(this.solve(rest as Expr[], without(names, name), depth + 1), name, root);
        }),
      );
    }
    return null;
  }

  /** Polynomial division of one equation by another until only one of them holds the variable. */
  private divide(equations: readonly Expr[], names: readonly string[], depth: number): Solutions {
    for (const name of names) {
      const step = eliminateVariable(equations, name);
      if (step === null) continue;
      // Only the dividend is exchanged; the divisor stays in the system, so the number of
      // equations and the names are the same one level down.
      const divided = equations.map((equation, place) =>
        place === step.dividend ? step.remainder : equation,
      );
      const solutions = this.solve(divided, names, depth + 1);
      if (!names.some((each) => containsSymbol(step.lead, each)) || provenSign(step.lead)) return solutions;
      // The remainder replaces the dividend only for a lead that isn't zero. The other case takes
      // lead = 0 as an equation, puts the tail in the place of the divisor and starts from
      // equations again, so the dividend is back as it was.
      const special = equations.map((equation, place) => (place === step.divisor ? step.tail : equation));
      return join([solutions, this.solve([step.lead, ...special], names, depth + 1)]);
    }
    return null;
  }

  /** In 2^x + 3^y = 17 and 2^x − 3^y = −1 the powers are the unknowns first. */
  private replaceKernels(equations: readonly Expr[], names: readonly string[], depth: number): Solutions {
    const kernels = new Map<string, { kernel: Expr; name: string }>();
    let replaced = equations;
    for (const name of names) {
      const [kernel, ...more] = equations.flatMap((equation) => kernelsOf(equation, name));
      if (kernel === undefined) continue;
      const unknown = freshSymbol("y");
      replaced = replaced.map((equation) => autoSimplify(replaceSubexpr(equation, kernel, unknown)));
      // One unknown has to take over all of the name. If the name still occurs after the
      // replacement, the system would hold both, and this reduction gives up.
      if (more.length > equations.length || replaced.some((equation) => containsSymbol(equation, name)))
        return null;
      kernels.set(unknown.s, { kernel, name });
    }
    if (kernels.size === 0) return null;
    // Names without a kernel go into the inner system as they are.
    const plain = names.filter((name) => ![...kernels.values()].some((each) => each.name === name));
    // In the example above the unknowns come out as 8 and 9, and the loop below turns them back
    // into x = 3 and y = 2, one kernel for each round.
    let solutions = this.solve(replaced, [...kernels.keys(), ...plain], depth + 1);
    for (const [unknown, { kernel, name }] of kernels)
      solutions = join(
        (solutions ?? [null]).map((solution) => {
          // An unknown that stayed free has no value to isolate from, which makes the result
          // undecided, not empty. An undecided inner system comes in as a single null and takes
          // the same way.
          const value = solution?.get(unknown);
          const roots = value && isolate(kernel, value, name, this.options, 1);
          if (!roots) return null;
          const rest = [...solution!].filter(([key]) => key !== unknown);
          return roots.map((root) => new Map([...rest, [name, root]]));
        }),
      );
    return solutions;
  }

  /** √u and |u| as unknowns of their own: r² = u and r² = u². The check at the end drops the negative ones. */
  private removeRoots(equations: readonly Expr[], names: readonly string[], depth: number): Solutions {
    const kernels = equations.flatMap((equation) => names.flatMap((name) => kernelsOf(equation, name)));
    // Only the first usable kernel is replaced here; further ones are left to the deeper calls.
    const root = kernels.map(rootEquation).find((each) => each !== null);
    if (!root) return null;
    const replaced = equations.map((equation) =>
      autoSimplify(replaceSubexpr(equation, root.kernel, root.unknown)),
    );
    // √x + 2 = 0 becomes r + 2 = 0 with r² = x. That gives r = −2 and x = 4, which the final check
    // drops because √4 + 2 isn't 0.
    const solutions = this.solve([root.equation, ...replaced], [...names, root.unknown.s], depth + 1);
    // The final check can't try values with letters in them, so a wrong sign of the root would go
    // unnoticed there. Such solutions are given up here; an empty list passes.
    if (!solutions?.every((solution) => [...solution.values()].every(isConstant))) return null;
    return solutions.map((solution) => new Map([...solution].filter(([name]) => name !== root.unknown.s)));
  }

  /** One equation for several variables: one of them in terms of the others, which stay free. */
  private solveForOne(equations: readonly Expr[], names: readonly string[]): Solutions {
    const [equation, ...others] = equations;
    if (others.length > 0) return null;
    for (const name of names) {
      const roots = solveZero(equation!, name, this.options, 1);
      if (roots !== null && roots !== "all") return roots.map((root) => new Map([[name, root]]));
    }
    return null;
  }
}

/** All solutions of a system of expressions that must be zero, or null when that could not be decided. */
export function solveSystem(
  equations: readonly Expr[],
  names: readonly string[],
  options: SolveOptions,
): Solutions {
  return withSearchTime(SYSTEM_TIME, () => {
    const solutions = attempt(() => new SystemSolver(options).solve(equations, names, 0));
    // An empty list is truthy and passes through the check unchanged; only null skips it.
    return solutions && checkSolutions(equations, names, solutions, options);
  });
}
