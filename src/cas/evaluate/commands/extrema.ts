import { differentiate } from "../../calculus/differentiate.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { simplifyRelation } from "../../simplify/relations.ts";
import { realOnly } from "../../solve/answer.ts";
import { membersBetween } from "../../solve/families.ts";
import { conjuncts, solveCondition } from "../../solve/inequalities.ts";
import { integersIn } from "../../solve/parameters.ts";
import { solveZero } from "../../solve/solveZero.ts";
import { inDomainOf } from "../../solve/zerosOf.ts";
import { casFail } from "../../tree/errors.ts";
import { callOf, type Expr, exactNum, falseExpr, type RelNode, sym, trueExpr } from "../../tree/expr.ts";
import { containsCall, freeVars, substitute } from "../../tree/traversal.ts";
import { compileReal, evalReal, numericSign } from "../../values/evaluate.ts";
import { provenSign } from "../../values/range.ts";
import { type CommandCall, stamp } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";

const NEARBY = [1e-2, 1e-3];

/** Of a general solution, the members between two bounds, or else those around zero. */
function membersOf(root: Expr, bounds: readonly [lo: number, hi: number]): readonly Expr[] {
  const integers = integersIn(root);
  if (integers.length === 0) return [root];
  const members = membersBetween(root, bounds);
  if (members !== null) return members;
  return [0, -1, 1].map((k) =>
    autoSimplify(substitute(root, new Map(integers.map((name) => [name, exactNum(k)])))),
  );
}

/** Where the slope is zero the curvature decides, or else the values on both sides. */
function turns(direction: 1 | -1, f: Expr, x: string, place: Expr): boolean {
  const curvature = numericSign(
    autoSimplify(substitute(differentiate(differentiate(f, x), x), new Map([[x, place]]))),
  );
  if (curvature === 1 || curvature === -1) return curvature === direction;
  const value = compileReal(f, x);
  const at = evalReal(place);
  return NEARBY.every((h) => {
    const rises = [-h, h].map((step) => direction * (value(at + step) - value(at)));
    return rises.every((rise) => rise >= 0) && rises.some((rise) => rise > 0);
  });
}

/** With letters in it only a single turning point can be told from the others. */
function symbolicExtremum(
  call: CommandCall,
  direction: 1 | -1,
  f: Expr,
  x: string,
  roots: readonly Expr[],
): Expr {
  const [place, ...others] = roots;
  const curvature = place && provenSign(call.at(differentiate(differentiate(f, x), x), x, place));
  return curvature === direction && others.length === 0 ? stamp(place!, x) : callOf(call.name, [f, sym(x)]);
}

/** The intervals that a condition leaves for x; null when they can't be told. */
function intervalsOf(condition: Expr, x: string): Interval[] | null {
  const solved = condition === trueExpr ? condition : solveCondition(condition, x);
  if (solved === null) return null;
  if (solved === trueExpr) return [{ ends: [] }];
  const pieces = solved.k === "logic" && solved.op === "or" ? solved.a : [solved];
  return solved === falseExpr
    ? []
    : pieces.map((piece) => ({ ends: conjuncts(piece) as readonly RelNode[] }));
}

/** The relations x ≥ a and x < b, or one of them, or x = a. */
interface Interval {
  readonly ends: readonly RelNode[];
}

function boundsOf({ ends }: Interval): [lo: number, hi: number] {
  const find = (...operators: RelNode["op"][]): number | undefined => {
    const end = ends.find(({ op }) => operators.includes(op));
    return end && evalReal(end.b);
  };
  return [find(">", "≥", "=") ?? Number.NEGATIVE_INFINITY, find("<", "≤", "=") ?? Number.POSITIVE_INFINITY];
}

const SAMPLES = 200;

function turningPoints(
  direction: 1 | -1,
  f: Expr,
  x: string,
  roots: readonly Expr[],
  interval: Interval,
): Expr[] {
  return roots
    .flatMap((root) => membersOf(root, boundsOf(interval)))
    .filter((place) => interval.ends.every(({ op, b }) => simplifyRelation(op, place, b) === trueExpr))
    .filter((place) => turns(direction, f, x, place));
}

/** An end that belongs to the interval, from which the function rises into it. */
function endPlaces(direction: 1 | -1, f: (t: number) => number, { ends }: Interval): Expr[] {
  return ends
    .filter(({ op }) => op !== "<" && op !== ">")
    .filter(({ op, b }) => {
      const at = evalReal(b);
      const inward = op === "≥" ? 1 : -1;
      const size = Math.max(1, Math.abs(at));
      return op === "=" || NEARBY.some((h) => direction * (f(at + inward * h * size) - f(at)) >= 0);
    })
    .map(({ b }) => b);
}

/** Somewhere between two bounds, or next to an open one, the function goes beyond the height. */
function isExceeded(
  direction: 1 | -1,
  f: (t: number) => number,
  interval: Interval,
  height: number,
): boolean {
  const [lo, hi] = boundsOf(interval);
  if (!Number.isFinite(hi - lo)) return false;
  const noise = 1e-9 * Math.max(1, Math.abs(height));
  return Array.from({ length: SAMPLES + 1 }, (_, k) => {
    const part = k === 0 ? 1e-9 : k === SAMPLES ? 1 - 1e-9 : k / SAMPLES;
    return direction * f(lo + part * (hi - lo));
  }).some((value) => value < height - noise);
}

const hasCases = (f: Expr): boolean =>
  ["max", "min", "when", "piecewise"].some((name) => containsCall(f, name));

/** The place of the smallest minimum (direction 1) or of the largest maximum (−1). */
const extremum =
  (direction: 1 | -1) =>
  (call: CommandCall): Expr => {
    const f = call.expression(1);
    const x = call.varArg(1, f);
    const condition = call.conditionsOn(x);
    const roots = inDomainOf(realOnly, () => solveZero(differentiate(f, x), x, realOnly));
    const intervals = intervalsOf(condition, x);
    const isOpen = condition !== trueExpr && freeVars(f).length > 1;
    if (roots === null || intervals === null || isOpen) return callOf(call.name, [f, sym(x)]);
    if (roots !== "all" && freeVars(f).length > 1) return symbolicExtremum(call, direction, f, x, roots);
    const value = compileReal(f, x);
    let best: { place: Expr; height: number } | undefined;
    for (const place of intervals.flatMap((interval) => [
      ...turningPoints(direction, f, x, roots === "all" ? [] : roots, interval),
      ...endPlaces(direction, value, interval),
    ])) {
      const height = direction * value(evalReal(place));
      if (Number.isFinite(height) && (best === undefined || height < best.height)) best = { place, height };
    }
    const found = best;
    const isBest = found && !intervals.some((each) => isExceeded(direction, value, each, found.height));
    if (isBest) return stamp(found.place, x);
    // A corner may be the place, and the slope tells nothing about it.
    return found && hasCases(f) ? callOf(call.name, [f, sym(x)]) : casFail("No solution found");
  };

export function registerExtrema(): void {
  registerCommand("fmin", extremum(1), [1]);
  registerCommand("fmax", extremum(-1), [1]);
}
