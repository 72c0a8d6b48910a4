/*
 * Reads an equation in two named variables as three rational numbers and writes such a row back as
 * an equation. Callers do their arithmetic on rows and build a tree again when a line is to be
 * shown.
 */
import { expandExpr } from "../../factor/expand.ts";
import { type Rational, rat, ratIsZero, ratMul, ratNeg } from "../../numbers/rational.ts";
import { coeffList, toQPoly } from "../../polynomials/coefficients.ts";
import { mul } from "../../simplify/product.ts";
import { simplifySum } from "../../simplify/sum.ts";
import { type Expr, minusOneExpr, numOf, productOf, sumOf, sym, zeroExpr } from "../../tree/expr.ts";
import { tryExactValue } from "../engine.ts";
import { coefAt, equationOf } from "./sides.ts";
import { lcmOfDenominators } from "./tidySides.ts";

export type TwoNames = readonly [string, string];
/** a, b and c of ax + by = c. */
export type EquationRow = readonly [a: Rational, b: Rational, c: Rational];

/** [a, b, k] when e is ax + by + k. */
function linearCoefficients(e: Expr, [x, y]: TwoNames): EquationRow | null {
  // The expanded value is first read as a polynomial in x; what is left without x is then read as
  // one in y.
  const value = tryExactValue(e);
  const list = value && coeffList(expandExpr(value), x);
  if (!list || list.length > 2) return null;
  const [rest, slope = zeroExpr] = list as readonly [Expr, Expr?];
  const p = toQPoly(rest, y);
  // The slope must be a plain number, which refuses x*y: there the slope of x is y.
  return slope.k === "num" && p && p.length < 3 ? [slope.q, coefAt(p, 1), coefAt(p, 0)] : null;
}

export function rowOf(equation: Expr, names: TwoNames): EquationRow | null {
  if (equation.k !== "rel" || equation.op !== "=") return null;
  // Everything moves to the left, so the constant changes sign on its way back: y=2x+1 gives -2, 1
  // and -1, hence the row -2, 1, 1.
  const found = linearCoefficients(sumOf([equation.a, productOf([minusOneExpr, equation.b])]), names);
  // With both coefficients 0 there is no variable to solve for.
  if (!found || (ratIsZero(found[0]) && ratIsZero(found[1]))) return null;
  const [a, b, k] = found;
  return [a, b, ratNeg(k)];
}

/** What an equation has to be multiplied by to clear its fractions. */
export const clearingFactor = (row: EquationRow): Rational => rat(lcmOfDenominators(row));

export const scaledRow = ([a, b, c]: EquationRow, factor: Rational): EquationRow => [
  ratMul(a, factor),
  ratMul(b, factor),
  ratMul(c, factor),
];

export const leftSide = ([a, b]: EquationRow, [x, y]: TwoNames): Expr =>
  simplifySum([mul(numOf(a), sym(x)), mul(numOf(b), sym(y))]);

export const rowEquation = (row: EquationRow, names: TwoNames): Expr =>
  equationOf(leftSide(row, names), numOf(row[2]));
