import { type Rational, ratInv, ratIsZero, ratMul, ratOne, ratSub, ratZero } from "../numbers/rational.ts";
import { fromQPoly, toQPoly } from "../polynomials/coefficients.ts";
import {
  polyDegree,
  polyDivMod,
  polyMul,
  polyPow,
  polyScale,
  polyTrim,
  type QPoly,
} from "../polynomials/rationalPoly.ts";
import { simplifyPower } from "../simplify/power.ts";
import { simplifyProduct } from "../simplify/product.ts";
import { simplifySum } from "../simplify/sum.ts";
import { type Expr, exactNum } from "../tree/expr.ts";
import { freeVars } from "../tree/traversal.ts";
import { expandExpr } from "./expand.ts";
import { factorQPoly } from "./factorQPoly.ts";
import { numDen } from "./numDen.ts";
import { eachSide, hasNegativePower } from "./rationalExpressions.ts";

/** num / f^j with an irreducible f and a numerator of lower degree. */
export interface PartialFractionTerm {
  readonly num: QPoly;
  readonly f: QPoly;
  readonly j: number;
}

export interface PartialFractions {
  readonly quotient: QPoly;
  readonly terms: readonly PartialFractionTerm[];
}

/** The solution of A·x = b by Gauss–Jordan elimination, or null when a variable stays undetermined. */
export function solveRationalLinear(
  A: readonly (readonly Rational[])[],
  b: readonly Rational[],
): Rational[] | null {
  const rows = A.map((row, i) => [...row, b[i]!]);
  const width = A[0]?.length ?? 0;
  let pivots = 0;
  for (let column = 0; column < width && pivots < rows.length; column++) {
    const found = rows.findIndex((row, i) => i >= pivots && !ratIsZero(row[column]!));
    if (found < 0) return null;
    const pivot = rows[found]!;
    rows[found] = rows[pivots]!;
    rows[pivots] = pivot;
    const inverse = ratInv(pivot[column]!);
    for (let k = column; k <= width; k++) pivot[k] = ratMul(pivot[k]!, inverse);
    for (const row of rows) {
      const factor = row[column]!;
      if (row === pivot || ratIsZero(factor)) continue;
      for (let k = column; k <= width; k++)
        if (!ratIsZero(pivot[k]!)) row[k] = ratSub(row[k]!, ratMul(factor, pivot[k]!));
    }
    pivots++;
  }
  return pivots < width ? null : rows.slice(0, width).map((row) => row[width]!);
}

/** N / D as a polynomial and fractions over the powers of the irreducible factors of D. */
export function partialFractionsPoly(N: QPoly, D: QPoly): PartialFractions | null {
  if (polyDegree(D) < 1) return null;
  const [quotient, remainder] = polyDivMod(N, D);
  const { c, fs } = factorQPoly(D);
  const whole = fs.reduce<QPoly>((product, [f, m]) => polyMul(product, polyPow(f, m)), [ratOne]);
  const slots = fs.flatMap(([f, multiplicity]) => {
    let cofactor = whole;
    return Array.from({ length: multiplicity }, (_, k) => {
      cofactor = polyDivMod(cofactor, f)[0];
      return { f, j: k + 1, cofactor };
    });
  });
  const size = polyDegree(whole);
  // One unknown for each coefficient of each numerator, one equation for each power of the variable.
  const unknowns = slots.flatMap(({ f, cofactor }) =>
    Array.from({ length: polyDegree(f) }, (_, shift) => ({ cofactor, shift })),
  );
  const equations = Array.from({ length: size }, (_, power) =>
    unknowns.map(({ cofactor, shift }) => cofactor[power - shift] ?? ratZero),
  );
  const numerator = polyScale(remainder, ratInv(c));
  const solution = solveRationalLinear(
    equations,
    equations.map((_, power) => numerator[power] ?? ratZero),
  );
  if (solution === null) return null;
  let used = 0;
  const terms = slots.map(({ f, j }) => {
    const num = polyTrim(solution.slice(used, used + polyDegree(f)));
    used += polyDegree(f);
    return { num, f, j };
  });
  return { quotient, terms: terms.filter(({ num }) => num.length > 0) };
}

/** A rational function of x as a sum of partial fractions, or null when it is none. */
export function partialFractions(e: Expr, x: string): Expr | null {
  const [N, D] = numDen(e).map((part) => toQPoly(expandExpr(part), x)) as [QPoly | null, QPoly | null];
  const parts = N && D && partialFractionsPoly(N, D);
  if (!parts) return null;
  const fractions = parts.terms.map(({ num, f, j }) =>
    simplifyProduct([fromQPoly(num, x), simplifyPower(fromQPoly(f, x), exactNum(-j))]),
  );
  return simplifySum([...fractions, fromQPoly(parts.quotient, x)]);
}

/** The `expand` command: expansion, with partial fractions where the variable is known. */
export function expandCommand(e: Expr, x?: string): Expr {
  const sides = eachSide(e, (side) => expandCommand(side, x));
  if (sides !== null) return sides;
  const expanded = expandExpr(e);
  const names = x === undefined ? freeVars(expanded) : [x];
  const variable = names.length === 1 ? names[0]! : null;
  if (variable === null || !hasNegativePower(expanded, variable)) return expanded;
  return partialFractions(expanded, variable) ?? expanded;
}
