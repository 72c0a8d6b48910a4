import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { negate } from "../../simplify/product.ts";
import { attempt } from "../../tree/errors.ts";
import { type Expr, type FnNode, minusOneExpr, oneExpr } from "../../tree/expr.ts";
import { ExprIndex } from "../../tree/exprMap.ts";
import { children, containsSymbol, freeVars, isConstant, mapChildren } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";
import { forEach, intervalOf, type SolveOptions } from "../answer.ts";
import { membersBetween, sortRoots } from "../families.ts";
import { domainOk, signAt } from "../realDomain.ts";
import { signChanges } from "../signChanges.ts";
import { buildIntervals, intervalsBetween, testPoint } from "../signChart.ts";
import type { SolveMethod } from "../solveCascade.ts";
import { solveZero } from "../solveZero.ts";

/** |u| and sign(u) are both told by the sign of u. */
const isAbs = (e: Expr, x: string): e is FnNode =>
  e.k === "fn" && (e.f === "abs" || e.f === "sign") && containsSymbol(e, x);

function valueBySign({ f, a: [u] }: FnNode, isNegative: boolean): Expr {
  if (f === "sign") return isNegative ? minusOneExpr : oneExpr;
  return isNegative ? negate(u!) : u!;
}

export function containsAbs(e: Expr, x: string): boolean {
  return isAbs(e, x) || children(e).some((child) => containsAbs(child, x));
}

/** Replaces every absolute value with x, the innermost first, by what the choice makes of its argument. */
function replaceAbs(e: Expr, x: string, choose: (call: FnNode) => Expr): Expr {
  const rebuilt = mapChildren(e, (child) => replaceAbs(child, x, choose));
  return isAbs(rebuilt, x) ? choose(rebuilt) : rebuilt;
}

/** Where e is zero: whole intervals between the points, some of the points, and places inside other intervals. */
interface ZeroSet {
  readonly points: readonly Expr[];
  readonly intervalFlags: readonly boolean[];
  readonly pointFlags: readonly boolean[];
  readonly inside: readonly Expr[];
}

/** The zeros of an expression with absolute values, case by case; null when one case can't be decided. */
export function zerosByCases(e: Expr, x: string, options: SolveOptions, depth: number): ZeroSet | null {
  const turning: Expr[] = [];
  const args = new ExprIndex();
  const collect = (part: Expr): void => {
    if (isAbs(part, x) && args.indexOf(part.a[0]!) < 0) args.push(part.a[0]!);
    for (const child of children(part)) collect(child);
  };
  collect(e);
  const interval = intervalOf(options, x);
  /** Single places; of a general solution those in the interval that was asked for. */
  const singled = (places: readonly Expr[] | null): readonly Expr[] | null => {
    if (places === null || places.every(isConstant)) return places;
    if (interval === undefined) return null;
    return forEach(places, (place) =>
      isConstant(place) ? [place] : membersBetween(place, [interval.lo, interval.hi]),
    );
  };
  for (const argument of args.items) {
    const points = singled(signChanges(argument, x, depth + 1, options));
    if (points === null) return null;
    turning.push(...points);
  }
  const points = sortRoots(turning);
  const inside: Expr[] = [];
  const intervalFlags: boolean[] = [];
  for (const [left, right] of intervalsBetween(points)) {
    const place = testPoint(left, right);
    // The sign of a·x is up to a.
    if (args.items.some((argument) => freeVars(argument).length > 1 && signAt(argument, x, place) === null))
      return null;
    const resolved = replaceAbs(e, x, (call) => valueBySign(call, signAt(call.a[0]!, x, place) === -1));
    const found = solveZero(autoSimplify(resolved), x, options, depth + 1);
    const roots = found === "all" ? found : singled(found);
    if (roots === null) return null;
    intervalFlags.push(roots === "all" && domainOk(e, x, place) === true);
    if (roots !== "all")
      inside.push(
        ...roots.filter(
          (root) => isStrictlyBetween(evalReal(root), left, right) && domainOk(e, x, root) !== false,
        ),
      );
  }
  const pointFlags = points.map((point) => signAt(e, x, point) === 0 && domainOk(e, x, point) === true);
  return { points, intervalFlags, pointFlags, inside };
}

/** A root in doubles may miss the end that it stands for by its last digits. */
function isStrictlyBetween(v: number, left: number, right: number): boolean {
  const gap = 1e-12 * Math.abs(v);
  return v > left + gap && v < right - gap;
}

/** The values for which an equation with absolute values holds, as a condition on x; null when undecided. */
export function solveAbsEquation(e: Expr, x: string, options: SolveOptions): Expr | null {
  const zeros = attempt(() => zerosByCases(e, x, options, 0));
  return zeros && buildIntervals(x, zeros.points, zeros.intervalFlags, zeros.pointFlags, zeros.inside);
}

/** The cascade's turn: an equation with absolute values that has single solutions only. */
export const solveByCases: SolveMethod = ({ e, x, options, depth }) => {
  if (options.complex || !containsAbs(e, x)) return null;
  const zeros = zerosByCases(e, x, options, depth);
  if (zeros === null || zeros.intervalFlags.includes(true)) return null;
  return [...zeros.inside, ...zeros.points.filter((_, k) => zeros.pointFlags[k])];
};
