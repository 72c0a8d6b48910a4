import { expandExpr } from "../factor/expand.ts";
import { ratSign } from "../numbers/rational.ts";
import { coeffList } from "../polynomials/coefficients.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { negate } from "../simplify/product.ts";
import { simplifySum } from "../simplify/sum.ts";
import { attempt } from "../tree/errors.ts";
import { type Expr, zeroExpr } from "../tree/expr.ts";
import { isSearchOver } from "../tree/searchTime.ts";
import { containsSymbol, freeOf } from "../tree/traversal.ts";
import { joinAnswers, type SolveOptions, type SolverAnswer } from "./answer.ts";
import { kernelsOf } from "./kernels.ts";
import { solveByCases } from "./methods/absoluteValue.ts";
import {
  commonExponentialBase,
  hyperbolicAsExponential,
  powerOfItself,
  twoExponentials,
} from "./methods/exponentials.ts";
import { factorKernels } from "./methods/factorKernels.ts";
import { isolate } from "./methods/isolate.ts";
import { combineLogarithms } from "./methods/logarithms.ts";
import { monotonePieces } from "./methods/monotonePieces.ts";
import { searchLine } from "./methods/numericScan.ts";
import { polynomialRoots } from "./methods/polynomialRoots.ts";
import { eliminateRadical, substituteRoot } from "./methods/radicals.ts";
import { singleKernel } from "./methods/singleKernel.ts";
import { solveTrigWithCollect } from "./methods/trigPolynomial.ts";
import { equalFunctions, sineAndCosine } from "./methods/twoFunctions.ts";
import { unlessFlat } from "./stretches.ts";

/** What every method of the cascade works on: e = 0, with the parts that make it more than a polynomial. */
export interface Problem {
  readonly e: Expr;
  readonly x: string;
  readonly kernels: readonly Expr[];
  readonly options: SolveOptions;
  readonly depth: number;
}

/** Answers null where it doesn't apply or can't decide; then the next method has its turn. */
export type SolveMethod = (problem: Problem) => SolverAnswer;

const HIGHEST_DEGREE = 200;
/** For a loan that is paid back in 360 months. (1 + r)^360 = 2 by itself has a formula, though. */
const HIGHEST_LONG_DEGREE = 400;

const longPolynomial: SolveMethod = ({ e, x, kernels, options, depth }) => {
  if (options.complex || kernels.length > 0) return null;
  const coefficients = coeffList(expandExpr(e), x, HIGHEST_LONG_DEGREE);
  return coefficients?.every((each) => each.k === "num")
    ? polynomialRoots(coefficients, x, options, depth)
    : null;
};

/** A sum in which x occurs in one term: the others go to the right side. */
const singleTerm: SolveMethod = ({ e, x, options, depth }) => {
  if (e.k !== "add") return null;
  const [term, ...others] = e.a.filter((each) => containsSymbol(each, x));
  if (term === undefined || others.length > 0) return null;
  if (term.k === "mul" && term.a.filter((factor) => containsSymbol(factor, x)).length > 1) return null;
  const rest = negate(simplifySum(e.a.filter((each) => each !== term)));
  return isolate(term, rest, x, options, depth);
};

/** A function, because the files of the methods need this one and may be loaded after it. */
const methods = (): readonly SolveMethod[] => [
  hyperbolicAsExponential,
  commonExponentialBase,
  twoExponentials,
  powerOfItself,
  singleKernel,
  sineAndCosine,
  equalFunctions,
  factorKernels,
  substituteRoot,
  eliminateRadical,
  combineLogarithms,
  singleTerm,
  ({ e, x, options, depth }) => isolate(e, zeroExpr, x, options, depth),
  longPolynomial,
  ({ e, x, options, depth }) => solveTrigWithCollect(e, x, options, depth),
  solveByCases,
  unlessFlat(monotonePieces),
  unlessFlat(searchLine),
];

/** A power is zero where its base is; one with a number below and x above never is. */
function solvePower(b: Expr, exponent: Expr, x: string, options: SolveOptions, depth: number): SolverAnswer {
  if (exponent.k === "num" && ratSign(exponent.q) < 0) return [];
  return freeOf(b, x) ? [] : solveCascade(b, x, options, depth + 1);
}

/** The roots of e by the first method that applies. They are neither checked nor in order. */
export function solveCascade(given: Expr, x: string, options: SolveOptions, depth: number): SolverAnswer {
  const e = autoSimplify(given);
  if (e.k === "mul")
    return joinAnswers(
      e.a
        .filter((factor) => containsSymbol(factor, x))
        .map((factor) => solveCascade(factor, x, options, depth + 1)),
    );
  if (e.k === "pow" && containsSymbol(e, x)) return solvePower(e.b, e.e, x, options, depth);
  const coefficients = attempt(() => coeffList(expandExpr(e), x, HIGHEST_DEGREE));
  const roots = coefficients && polynomialRoots(coefficients, x, options, depth);
  // Multiplied out, (x − a)³ = b has no formula, but as it stands it is simple.
  if (roots !== null || coefficients?.every((each) => each.k === "num")) return roots;
  const problem: Problem = { e, x, kernels: kernelsOf(e, x), options, depth };
  for (const method of methods()) {
    if (isSearchOver()) return null;
    const answer = attempt(() => method(problem));
    if (answer !== null) return answer;
  }
  return null;
}
