import { termsOf } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { type Expr, exactNum, flt } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { containsSymbol, hasFloat, isConstant, substitute } from "../../tree/traversal.ts";
import { complexSize } from "../../values/complex.ts";
import { evalComplex, evalReal } from "../../values/evaluate.ts";
import { type SolveOptions, valueOrNone } from "../answer.ts";
import { integersIn } from "../parameters.ts";
import { domainOk } from "../realDomain.ts";
import { checkNumber, isRealValue } from "../rootCheck.ts";
import { solveConstant } from "../solveZero.ts";
import type { Solution } from "./linearSystem.ts";

/** A value that others were worked out from passes on more than its own rounding. */
const LAST_DIGITS = 1e-7;

/** The terms of an equation with rounded values add up to nothing beside their own sizes. */
export function almostBalances(e: Expr, solution: Solution, tolerance = 1e-9): boolean {
  const sizes = termsOf(e).map((term) => complexSize(evalComplex(substitute(term, solution))));
  const rest = complexSize(evalComplex(substitute(e, solution)));
  return rest <= tolerance * sizes.reduce((sum, size) => sum + size, 0);
}

/** The last digits of a rounded value change e by more than is left: 1/(x + y) for nearly opposite numbers. */
function isWithinRounding(e: Expr, solution: Solution): boolean {
  const valueAt = (values: Solution): number => evalReal(substitute(e, values));
  const rest = valueAt(solution);
  return [...solution].some(([name, value]) => {
    if (!hasFloat(value)) return false;
    const beside = valueAt(new Map([...solution, [name, flt(evalReal(value) * (1 + LAST_DIGITS))]]));
    return Math.abs(rest) <= Math.abs(beside - rest);
  });
}

/** Whether numbers solve an equation: the last variable in it is tried after the others have their values. */
function solvesEquation(e: Expr, solution: Solution, options: SolveOptions): boolean | null {
  const names = [...solution.keys()].filter((name) => containsSymbol(e, name));
  const last = names.pop();
  if (last === undefined) return true;
  const known = new Map(names.map((name) => [name, solution.get(name)!]));
  const [rest, value] = [known, solution].map((values) =>
    valueOrNone(() => autoSimplify(substitute(e, values))),
  );
  // 0/y loses its y before y = 0 could be noticed.
  if (!rest || !value) return false;
  if (!containsSymbol(rest, last)) {
    const truth = solveConstant(rest);
    return truth && truth === "all";
  }
  if (hasFloat(value))
    return (
      (almostBalances(e, solution) || isWithinRounding(e, solution)) &&
      (options.complex || domainOk(rest, last, solution.get(last)!))
    );
  return checkNumber({ e: rest, denominator: numDen(rest)[1], x: last }, solution.get(last)!, options);
}

function isSolution(equations: readonly Expr[], solution: Solution, options: SolveOptions): boolean | null {
  if (!options.complex && [...solution.values()].some((value) => isRealValue(value) === false)) return false;
  const verdicts = equations.map((equation) => solvesEquation(equation, solution, options));
  return verdicts.includes(false) ? false : verdicts.includes(null) ? null : true;
}

const MEMBERS = [0, 1, -1, 2];

/** Members of a general solution stand for all of them. */
function checkSolution(
  equations: readonly Expr[],
  solution: Solution,
  options: SolveOptions,
): boolean | null {
  const integers = new Set([...solution.values()].flatMap(integersIn));
  const verdicts = MEMBERS.slice(0, integers.size === 0 ? 1 : undefined).flatMap((k) => {
    const member = new Map([...integers].map((name) => [name, exactNum(k)]));
    const values = new Map<string, Expr>();
    for (const [name, value] of solution) {
      const own = valueOrNone(() => autoSimplify(substitute(value, member)));
      // √(8 − 2πn) is real for some members only; the others are no solutions.
      if (own === null) return [];
      values.set(name, own);
    }
    // Letters in a value can't be tried; the steps that led there were equivalent.
    return [[...values.values()].every(isConstant) ? isSolution(equations, values, options) : true];
  });
  return verdicts.length > 0 && verdicts.every((verdict) => verdict === verdicts[0]) ? verdicts[0]! : null;
}

function isSame(a: Solution, b: Solution): boolean {
  if (a.size !== b.size) return false;
  return [...a].every(([name, value]) => {
    const other = b.get(name);
    if (other === undefined || sameExpr(value, other)) return other !== undefined;
    if (!isConstant(value) || !isConstant(other)) return false;
    const [p, q] = [evalComplex(value), evalComplex(other)];
    return Math.hypot(p.re - q.re, p.im - q.im) <= 1e-9 * Math.hypot(p.re, p.im);
  });
}

/** The solutions that hold in the system as it was entered, each once; null when one leaves a doubt. */
export function checkSolutions(
  equations: readonly Expr[],
  names: readonly string[],
  solutions: readonly Solution[],
  options: SolveOptions,
): readonly Solution[] | null {
  const kept: Solution[] = [];
  for (const solution of solutions) {
    const holds = checkSolution(equations, solution, options);
    if (holds === null) return null;
    if (holds && !kept.some((other) => isSame(other, solution)))
      kept.push(
        new Map(names.flatMap((name) => (solution.has(name) ? [[name, solution.get(name)!] as const] : []))),
      );
  }
  return kept;
}
