/*
 * Finds the eigenvalues of a small square matrix as the complex roots of its characteristic
 * polynomial, and lists them in ascending order with repeats. The work runs through exact
 * fractions, and a matrix whose roots can't be found comes back as an unevaluated eig call.
 */
import { expandExpr } from "../../factor/expand.ts";
import { requireSquare } from "../../matrices/algebra.ts";
import { determinant } from "../../matrices/determinant.ts";
import { fromQPoly, toQPoly } from "../../polynomials/coefficients.ts";
import { squareFreeSplit } from "../../polynomials/squareFree.ts";
import { subtract } from "../../simplify/sum.ts";
import { solveZero } from "../../solve/solveZero.ts";
import { casFail } from "../../tree/errors.ts";
import { callOf, type Expr, listOf, matOf, sym } from "../../tree/expr.ts";
import { casSettings, withSettings } from "../../tree/settings.ts";
import { evalComplex } from "../../values/evaluate.ts";
import { throughFractions } from "../approximate.ts";
import { registerCommand } from "../commands.ts";

const LARGEST_SIZE = 4;
const EIGENVALUE = "eigenvalue#";

/** The roots of the characteristic polynomial, each as often as it counts; null when they can't be found. */
function rootsOf(polynomial: Expr): Expr[] | null {
  const known = toQPoly(polynomial, EIGENVALUE);
  // A solver names each root once, so the multiplicity comes from the split: (x-2)^2·(x-3) gives 2
  // twice and 3 once.
  const parts: (readonly [Expr, number])[] = known
    ? squareFreeSplit(known).map(([part, multiplicity]) => [fromQPoly(part, EIGENVALUE), multiplicity])
    : [[polynomial, 1]];
  const roots: Expr[] = [];
  for (const [part, multiplicity] of parts) {
    const found = solveZero(part, EIGENVALUE, { complex: true });
    if (found === null) return null;
    if (found === "all") return casFail("Argument error");
    for (const root of found) roots.push(...Array<Expr>(multiplicity).fill(root));
  }
  return roots;
}

function eigenvalues(matrix: Expr): Expr {
  const rows = requireSquare(matrix);
  if (rows.length > LARGEST_SIZE) casFail("Too complex");
  const shifted = rows.map((row, i) =>
    row.map((entry, j) => (i === j ? subtract(entry, sym(EIGENVALUE)) : entry)),
  );
  // Complex settings apply only while solving. The check below needs the user's own setting, which
  // is back in force by then.
  const roots = withSettings({ complex: "rect" }, () => rootsOf(expandExpr(determinant(matOf(shifted)))));
  if (roots === null) return callOf("eig", [matrix]);
  const ranked = roots.map((root) => ({ root, ...evalComplex(root) }));
  // The tolerance grows with the real part, to forgive rounding. Written as a negation, the test
  // counts a NaN as real.
  const isReal = ranked.every(({ re, im }) => !(Math.abs(im) > 1e-12 * Math.max(1, Math.abs(re))));
  if (!isReal && casSettings.complex === "real") casFail("Non-real result");
  // A comparison that comes to NaN falls back to 0, which leaves those roots in the order found.
  ranked.sort((a, b) => a.re - b.re || a.im - b.im || 0);
  return listOf(ranked.map(({ root }) => root));
}

export function registerEigenvalues(): void {
  // In doubles a value that counts twice would be found once, or as two that differ by rounding.
  registerCommand("eig", (call) => throughFractions([call.value(0)], (matrix) => eigenvalues(matrix!)));
}
