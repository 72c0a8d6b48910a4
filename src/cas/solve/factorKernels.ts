/*
 * Solves a sum by factoring it as a polynomial in which letters stand for its kernels and
 * irrational constants. The factors get their real parts back, and those with x are passed to the
 * cascade one level deeper, whose answers are joined. null leaves the equation to be solved some
 * other way.
 */
import { freshSymbol } from "../calculus/freshSymbol.ts";
import { termsOf } from "../factor/expand.ts";
import { factorPolynomialExpr } from "../factor/factorExpr.ts";
import { factorsOf } from "../simplify/product.ts";
import type { Expr } from "../tree/expr.ts";
import { ExprIndex } from "../tree/exprMap.ts";
import { baseExp } from "../tree/order.ts";
import { containsSymbol, isConstant, replaceSubexpr, substitute } from "../tree/traversal.ts";
import { joinAnswers } from "./answer.ts";
import type { SolveMethod } from "./solveCascade.ts";
import { solveCascade } from "./solveCascade.ts";

const LARGEST_SIZE = 60;

/** Constants such as ln(2) and π: factoring knows rational numbers and letters only. */
function irrationalsOf(e: Expr): readonly Expr[] {
  const found = new ExprIndex();
  for (const factor of termsOf(e).flatMap(factorsOf)) {
    const [base] = baseExp(factor);
    if (isConstant(base) && base.k !== "num" && found.indexOf(base) < 0) found.push(base);
  }
  return found.items;
}

/** x²·e^x − e^x is e^x·(x² − 1): with letters for powers and calls such a sum is a polynomial with factors. */
export const factorKernels: SolveMethod = ({ e, x, kernels, options, depth }) => {
  if (kernels.length === 0 || e.size > LARGEST_SIZE) return null;
  const values = new Map<string, Expr>();
  let polynomial = e;
  // Kernels go before constants: if ln(2) were replaced first, a kernel that contains it would no
  // longer be found in the sum.
  for (const part of [...kernels, ...irrationalsOf(e)]) {
    const letter = freshSymbol("k");
    values.set(letter.s, part);
    polynomial = replaceSubexpr(polynomial, part, letter);
  }
  const factored = factorPolynomialExpr(polynomial, "rational");
  if (factored.k !== "mul") return null;
  // The parts are put back before the filter, because a letter that stands for π doesn't look
  // constant.
  const factors = factored.a
    .map((factor) => substitute(factor, values))
    .filter((factor) => factor.k !== "num" && !isConstant(factor));
  const unknown = factors.filter((factor) => containsSymbol(factor, x));
  // A single factor left means that only a constant was split off, so solving it would be no
  // easier than before.
  if (factors.length === 1) return null;
  return joinAnswers(unknown.map((factor) => solveCascade(factor, x, options, depth + 1)));
};
