import { numDen } from "../factor/numDen.ts";
import { cancelCommonFactor } from "../factor/rationalExpressions.ts";
import { registerRootFinder } from "../factor/rootFinder.ts";
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { attempt } from "../tree/errors.ts";
import type { Expr } from "../tree/expr.ts";
import { isSearchOver, withSearchTime } from "../tree/searchTime.ts";
import { freeOf, hasImaginary, isConstant } from "../tree/traversal.ts";
import { complexSize } from "../values/complex.ts";
import { evalComplex } from "../values/evaluate.ts";
import { provenSign } from "../values/range.ts";
import type { SolveOptions, SolverAnswer } from "./answer.ts";
import { tidyRoots } from "./families.ts";
import { solveHalves } from "./halves.ts";
import { withoutHyperbolics } from "./methods/exponentials.ts";
import { checkRoots } from "./rootCheck.ts";
import { solveCascade } from "./solveCascade.ts";
import { failsSomewhere } from "./stretches.ts";

const DEEPEST = 8;
/** Milliseconds for one equation with all that it leads to. */
const SOLVE_TIME = 1500;

/** The answer for an equation without the unknown: it holds for every value, for none, or who knows. */
export function solveConstant(e: Expr): SolverAnswer {
  if (isIdenticallyZero(e)) return "all";
  const sign = provenSign(e);
  if (sign !== null) return sign === 0 ? "all" : [];
  return isConstant(e) && complexSize(evalComplex(e)) > 0 ? [] : null;
}

function solveFraction(e: Expr, x: string, options: SolveOptions, depth: number): SolverAnswer {
  const simplified = autoSimplify(e);
  // Among the complex numbers hyperbolic functions are periodic, which only e^x shows.
  const equation = options.complex ? withoutHyperbolics(simplified, x) : simplified;
  if (freeOf(equation, x)) return solveConstant(equation);
  // The methods would find single roots of asin(x) + acos(x) − π/2, such as the ends of its domain.
  if (isIdenticallyZero(equation)) return !options.complex && failsSomewhere(equation, x) ? null : "all";
  const [numerator, denominator] = numDen(equation);
  const found = solveCascade(cancelCommonFactor(autoSimplify(numerator)), x, options, depth);
  if (found === null || found === "all") return found;
  const roots = checkRoots({ e: equation, denominator, x }, found.map(autoSimplify), options);
  return roots && tidyRoots(roots);
}

/** The values of x for which e is zero. */
export function solveZero(e: Expr, x: string, options: SolveOptions, depth = 0): SolverAnswer {
  if (depth > DEEPEST || isSearchOver()) return null;
  const solveWhole = (): SolverAnswer => solveFraction(e, x, options, depth);
  const hasHalves = !options.complex && hasImaginary(e);
  return withSearchTime(SOLVE_TIME, () =>
    attempt(() => (hasHalves ? solveHalves(e, x, options, depth, solveWhole) : solveWhole())),
  );
}

// Factoring over the real and the complex numbers asks for exact roots.
registerRootFinder((e, x) => {
  const roots = solveZero(e, x, { complex: true });
  return roots === "all" ? null : roots;
});
