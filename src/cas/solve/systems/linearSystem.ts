import { approximate, inFractions } from "../../evaluate/approximate.ts";
import { expandExpr } from "../../factor/expand.ts";
import { factorExpr } from "../../factor/factorExpr.ts";
import { cancelCommonFactor } from "../../factor/rationalExpressions.ts";
import { determinantOf } from "../../matrices/determinant.ts";
import { isIdenticallyZero } from "../../matrices/zeroTest.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { simplifySum, subtract } from "../../simplify/sum.ts";
import { attempt } from "../../tree/errors.ts";
import { type Expr, isZero, zeroExpr } from "../../tree/expr.ts";
import { containsSymbol, freeVars, hasFloat, substitute } from "../../tree/traversal.ts";
import { freeParameter } from "../parameters.ts";
import { solveConstant } from "../solveZero.ts";

/** The values of the variables by their names. */
export type Solution = ReadonlyMap<string, Expr>;

interface LinearForm {
  readonly slopes: readonly Expr[];
  readonly constant: Expr;
}

/** a·x + b·y + … + c by its coefficients, or null when e is no such sum. */
function linearForm(e: Expr, names: readonly string[]): LinearForm | null {
  const expanded = expandExpr(e);
  const slopes: Expr[] = [];
  for (const name of names) {
    const list = coeffList(expanded, name, 1);
    if (list === null || list.length > 2) return null;
    const slope = list[1] ?? zeroExpr;
    if (names.some((other) => containsSymbol(slope, other))) return null;
    slopes.push(slope);
  }
  const constant = autoSimplify(substitute(expanded, new Map(names.map((name) => [name, zeroExpr]))));
  return { slopes, constant };
}

const LARGEST_FACTORED = 80;

/** A quotient in lowest terms, as far as its factors show them. */
export function reduceFraction(e: Expr): Expr {
  if (freeVars(e).length < 2) return cancelCommonFactor(expandExpr(e));
  if (e.size > LARGEST_FACTORED) return e;
  const factored = attempt(() => factorExpr(e)) ?? e;
  return factored.size < e.size ? autoSimplify(factored) : e;
}

type Row = readonly Expr[];

const clean = (e: Expr): Expr => (isIdenticallyZero(e) ? zeroExpr : cancelCommonFactor(expandExpr(e)));

/** Gauss–Jordan elimination; answers the rows and the row in which each variable was solved for. */
function eliminate(
  given: readonly Row[],
  width: number,
): { rows: readonly Row[]; pivots: readonly number[] } {
  let rows = given.map((row) => row.map(clean));
  const pivots: number[] = [];
  let done = 0;
  for (let column = 0; column < width; column++) {
    const found = rows.findIndex((row, i) => i >= done && !isZero(row[column]!));
    pivots.push(found < 0 ? -1 : done);
    if (found < 0) continue;
    const pivotRow = rows[found]!;
    const pivot = pivotRow[column]!;
    const scaled = pivotRow.map((entry) => clean(divide(entry, pivot)));
    rows = rows.map((row, i) => (i === found ? rows[done]! : row));
    rows = rows.map((row, i) => {
      if (i === done) return scaled;
      const factor = row[column]!;
      return isZero(factor) ? row : row.map((entry, j) => clean(subtract(entry, mul(factor, scaled[j]!))));
    });
    done++;
  }
  return { rows, pivots };
}

const LARGEST_SYMBOLIC = 6;

/** Cramer's rule: with letters among the coefficients it keeps the fractions as short as they can be. */
function byDeterminants(rows: readonly Row[], names: readonly string[]): Solution | null {
  const size = names.length;
  if (
    rows.length !== size ||
    size > LARGEST_SYMBOLIC ||
    rows.every((row) => row.every((e) => freeVars(e).length === 0))
  )
    return null;
  const below = expandExpr(determinantOf(rows.map((row) => row.slice(0, size))));
  if (isIdenticallyZero(below)) return null;
  return new Map(
    names.map((name, column) => {
      const above = determinantOf(
        rows.map((row) => row.slice(0, size).map((e, j) => (j === column ? row[size]! : e))),
      );
      return [name, reduceFraction(divide(expandExpr(above), below))];
    }),
  );
}

type LinearAnswer = readonly Solution[] | "nonlinear" | null;

/**
 * The solution of a linear system, with free parameters when it has many: one or none. "nonlinear" is no
 * answer, and null means that letters decide whether there is a solution.
 */
export function eliminateLinear(equations: readonly Expr[], names: readonly string[]): LinearAnswer {
  if (!equations.some(hasFloat)) return eliminateExact(equations, names);
  // Among doubles nobody could tell a coefficient of 1.6E-19 from the rest of a difference.
  const answer = eliminateExact(equations.map(inFractions), names);
  if (answer === null || answer === "nonlinear") return answer;
  return answer.map(
    (solution) => new Map([...solution].map(([name, value]) => [name, approximate(value)] as const)),
  );
}

function eliminateExact(equations: readonly Expr[], names: readonly string[]): LinearAnswer {
  const forms = equations.map((equation) => linearForm(equation, names));
  if (forms.includes(null)) return "nonlinear";
  const given = (forms as readonly LinearForm[]).map(({ slopes, constant }) => [...slopes, negate(constant)]);
  const unique = byDeterminants(given, names);
  if (unique !== null) return [unique];
  const { rows, pivots } = eliminate(given, names.length);
  const solved = pivots.filter((row) => row >= 0).length;
  for (const row of rows.slice(solved)) {
    const rest = solveConstant(row[names.length]!);
    if (rest !== "all") return rest === null ? null : [];
  }
  const parameters = new Map<number, Expr>();
  pivots.forEach((row, column) => {
    if (row < 0) parameters.set(column, freeParameter(parameters.size + 1));
  });
  const solution = new Map<string, Expr>();
  names.forEach((name, column) => {
    const row = rows[pivots[column]!];
    if (row === undefined) solution.set(name, parameters.get(column)!);
    else {
      const free = [...parameters].map(([place, parameter]) => negate(mul(row[place]!, parameter)));
      solution.set(name, clean(simplifySum([row[names.length]!, ...free])));
    }
  });
  return [solution];
}
