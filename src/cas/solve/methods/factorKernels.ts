/*
 * Factors an expression with its kernels treated like unknowns of a polynomial, and joins the
 * roots that the cascade finds for each factor with x.
 */
import { containsSymbol, isConstant } from "../../tree/traversal.ts";
import { joinAnswers } from "../answer.ts";
import { factorAsPolynomial } from "../factorAsPolynomial.ts";
import type { SolveMethod } from "../solveCascade.ts";
import { solveCascade } from "../solveCascade.ts";

const LARGEST_SIZE = 60;

/** x²·e^x − e^x is e^x·(x² − 1), which is zero where a factor is. */
export const factorKernels: SolveMethod = ({ e, x, kernels, options, depth }) => {
  if (kernels.length === 0 || e.size > LARGEST_SIZE) return null;
  const factored = factorAsPolynomial(e);
  if (factored.k !== "mul") return null;
  const factors = factored.a.filter((factor) => !isConstant(factor));
  // With a single factor left nothing has become simpler, and solving it would only repeat the
  // same problem.
  if (factors.length === 1) return null;
  const unknown = factors.filter((factor) => containsSymbol(factor, x));
  return joinAnswers(unknown.map((factor) => solveCascade(factor, x, options, depth + 1)));
};
