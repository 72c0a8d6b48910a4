import { poleCandidates } from "../../calculus/definite/poleCandidates.ts";
import { differentiate } from "../../calculus/differentiate.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { simplifyLogic, simplifyRelation } from "../../simplify/relations.ts";
import { subtract } from "../../simplify/sum.ts";
import { realOnly, type SolverAnswer } from "../../solve/answer.ts";
import { familyOf, membersBetween } from "../../solve/families.ts";
import { conjuncts, solveCondition } from "../../solve/inequalities.ts";
import { integersIn } from "../../solve/parameters.ts";
import { areMet, requirements, requirementsOfPart } from "../../solve/realDomain.ts";
import { asRelation, type TypedDomain } from "../../solve/solutionsInDomain.ts";
import { solveZero } from "../../solve/solveZero.ts";
import { inDomainOf } from "../../solve/zerosOf.ts";
import { casFail } from "../../tree/errors.ts";
import {
  callOf,
  type Expr,
  exactNum,
  type FnNode,
  falseExpr,
  type RelNode,
  sym,
  trueExpr,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import {
  children,
  containsCall,
  freeOf,
  freeVars,
  replaceSubexpr,
  substitute,
} from "../../tree/traversal.ts";
import { compileReal, evalReal, numericSign } from "../../values/evaluate.ts";
import { provenSign } from "../../values/range.ts";
import { type CommandCall, stamp } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";
import { typedDomain } from "../typedDomain.ts";

const NEARBY = [1e-2, 1e-3];

/** Minima and maxima take turns among them. */
const MEMBERS_BESIDE = 4;

/** Of a general solution, the members between two bounds, or else those around zero and those next to a single bound. */
function membersOf(root: Expr, [lo, hi]: readonly [lo: number, hi: number]): readonly Expr[] {
  const integers = integersIn(root);
  if (integers.length === 0) return [root];
  const members = membersBetween(root, [lo, hi]);
  if (members !== null) return members;
  const aroundZero = [0, -1, 1].map((k) =>
    autoSimplify(substitute(root, new Map(integers.map((name) => [name, exactNum(k)])))),
  );
  const reach = MEMBERS_BESIDE * Math.abs(familyOf(root)?.period ?? Number.POSITIVE_INFINITY);
  const above = membersBetween(root, [lo, lo + reach]) ?? [];
  const below = membersBetween(root, [hi - reach, hi]) ?? [];
  return [...aroundZero, ...above, ...[...below].reverse()];
}

/** Where the slope is zero the curvature decides. */
function turns(direction: 1 | -1, f: Expr, x: string, place: Expr): boolean {
  const curvature = numericSign(
    autoSimplify(substitute(differentiate(differentiate(f, x), x), new Map([[x, place]]))),
  );
  return curvature === 1 || curvature === -1 ? curvature === direction : standsOut(direction, f, x, place);
}

/** Whether the function is higher on both sides (direction 1), or lower (−1). */
function standsOut(direction: 1 | -1, f: Expr, x: string, place: Expr): boolean {
  const value = compileReal(f, x);
  const at = evalReal(place);
  return NEARBY.every((h) => {
    const rises = [-h, h].map((step) => direction * (value(at + step) - value(at)));
    return rises.every((rise) => rise >= 0) && rises.some((rise) => rise > 0);
  });
}

/** What is zero where a slope jumps or has no value, as that of |x| and of x^(2/3) for 0. */
function cornersOf(slope: Expr, x: string): readonly Expr[] {
  if (freeOf(slope, x)) return [];
  const own = slope.k === "fn" && slope.f === "sign" ? slope.a : [];
  const poles = requirementsOfPart(slope, x).flatMap(({ is, of }) => (is === "notZero" ? [of] : []));
  return [...own, ...poles, ...children(slope).flatMap((part) => cornersOf(part, x))];
}

/** With letters in it only a single turning point can be told from the others. */
function symbolicExtremum(call: CommandCall, direction: 1 | -1, f: Expr, x: string): Expr {
  const roots = inDomainOf(realOnly, () => solveZero(differentiate(f, x), x, realOnly));
  const [place, ...others] = roots === null || roots === "all" ? [] : roots;
  const curvature = place && provenSign(call.at(differentiate(differentiate(f, x), x), x, place));
  return curvature === direction && others.length === 0 ? stamp(place!, x) : callOf(call.name, [f, sym(x)]);
}

const CHOOSING_BY_CONDITION = ["when", "piecewise"];
const CHOOSING = new Set(["max", "min", ...CHOOSING_BY_CONDITION]);

/** The outermost call with x that chooses one of several formulas. */
function choiceIn(f: Expr, x: string): FnNode | null {
  if (freeOf(f, x)) return null;
  if (f.k === "fn" && CHOOSING.has(f.f)) return f;
  for (const child of children(f)) {
    const choice = choiceIn(child, x);
    if (choice !== null) return choice;
  }
  return null;
}

interface Formulas {
  /** What the function is made of, where none of its calls has to choose any more. */
  readonly pieces: readonly Expr[];
  /** Differences that are zero where one formula gives way to another. */
  readonly edges: readonly Expr[];
}

const MOST_PIECES = 16;

function formulasOf(f: Expr, x: string): Formulas {
  const choice = choiceIn(f, x);
  if (choice === null) return { pieces: [f], edges: [] };
  const isExtreme = choice.f === "max" || choice.f === "min";
  const items = choice.a.flatMap((arg) => (arg.k === "list" ? arg.a : [arg]));
  const relations = items.flatMap(conjuncts).filter((each) => each.k === "rel");
  const values = items.filter((item) => item.k !== "rel" && item.k !== "logic" && item.k !== "not");
  const edges = isExtreme
    ? values.flatMap((item, i) => values.slice(i + 1).map((other) => subtract(item, other)))
    : relations.map((each) => subtract(each.a, each.b));
  const inner = values.map((value) => formulasOf(autoSimplify(replaceSubexpr(f, choice, value)), x));
  return {
    pieces: inner.flatMap(({ pieces }) => pieces).slice(0, MOST_PIECES),
    edges: [...edges, ...inner.flatMap((each) => each.edges)].slice(0, MOST_PIECES),
  };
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
const BESIDE = 1e-9;
const FAR_STEPS = Array.from({ length: 71 }, (_, k) => 2 ** (k - 30));

/** null when they can't be told. Between two bounds a search along the line finds those without a formula. */
function turningPoints(direction: 1 | -1, f: Expr, x: string, interval: Interval): Expr[] | null {
  const [lo, hi] = boundsOf(interval);
  const options = Number.isFinite(hi - lo) ? { ...realOnly, within: { x, lo, hi } } : realOnly;
  const { pieces, edges } = formulasOf(f, x);
  const slopes = pieces.map((piece) => differentiate(piece, x));
  const zeros = [...slopes, ...edges].map((e) => solveZero(e, x, realOnly) ?? solveZero(e, x, options));
  if (zeros.includes(null)) return null;
  const corners = slopes.flatMap((slope) => cornersOf(slope, x)).map((e) => solveZero(e, x, realOnly));
  const placesOf = (answers: readonly SolverAnswer[]): readonly Expr[] =>
    answers
      .flatMap((roots) => (roots === "all" || roots === null ? [] : roots))
      .flatMap((root) => membersOf(root, boundsOf(interval)))
      .filter((place) => interval.ends.every(({ op, b }) => simplifyRelation(op, place, b) === trueExpr));
  return [
    ...placesOf(zeros).filter((place) => turns(direction, f, x, place)),
    ...placesOf(corners).filter((place) => standsOut(direction, f, x, place)),
  ];
}

/** What the function asks of x as it was typed. */
function ownDomain(call: CommandCall, f: Expr, x: string): TypedDomain {
  // Each branch has a domain of its own.
  if (CHOOSING_BY_CONDITION.some((name) => containsCall(f, name))) return [];
  return [...requirements(f, x), ...typedDomain(call, [x], realOnly)];
}

const isBounded = (interval: Interval): boolean => {
  const [lo, hi] = boundsOf(interval);
  return Number.isFinite(hi - lo);
};

const closedEnds = (intervals: readonly Interval[]): readonly Expr[] =>
  intervals.flatMap(({ ends }) => ends.filter(({ op }) => op !== "<" && op !== ">").map(({ b }) => b));

/** Places all over an interval, and next to its ends. Without an end they lie farther and farther out. */
function placesIn(lo: number, hi: number): number[] {
  if (!Number.isFinite(hi - lo)) {
    const [start, side] = Number.isFinite(lo) ? [lo, 1] : [Number.isFinite(hi) ? hi : 0, -1];
    return FAR_STEPS.map((step) => start + side * step);
  }
  const even = Array.from({ length: SAMPLES - 1 }, (_, k) => lo + ((k + 1) / SAMPLES) * (hi - lo));
  return [lo + BESIDE * (hi - lo), ...even, hi - BESIDE * (hi - lo)];
}

/** Somewhere in the interval the function goes beyond the height. */
function isExceeded(direction: 1 | -1, f: Expr, x: string, interval: Interval, height: number): boolean {
  const [lo, hi] = boundsOf(interval);
  const value = compileReal(f, x);
  const noise = 1e-9 * Math.max(1, Math.abs(height));
  // Beside a pole that is narrower than the steps.
  const besidePoles = poleCandidates(f, x, lo, hi).flatMap(({ value }) => [value - BESIDE, value + BESIDE]);
  return [...placesIn(lo, hi), ...besidePoles].some(
    (t) => t > lo && t < hi && direction * value(t) < height - noise,
  );
}

/** The place of the smallest minimum (direction 1) or of the largest maximum (−1). */
const extremum =
  (direction: 1 | -1) =>
  (call: CommandCall): Expr => {
    const f = call.expression(1);
    const x = call.varArg(1, f);
    const open = callOf(call.name, [f, sym(x)]);
    const condition = call.conditionsOn(x);
    if (freeVars(f).length > 1)
      return condition === trueExpr ? symbolicExtremum(call, direction, f, x) : open;
    const intervals = intervalsOf(condition, x);
    const places = inDomainOf(realOnly, () => intervals?.map((each) => turningPoints(direction, f, x, each)));
    if (!intervals || !places || places.includes(null)) return open;
    const value = compileReal(f, x);
    const heightAt = (place: Expr): number => direction * value(evalReal(place));
    const isBeaten = (place: Expr, within: readonly Interval[]): boolean =>
      within.some((each) => isExceeded(direction, f, x, each, heightAt(place)));
    const turning = (places as Expr[][]).flat();
    const domain = ownDomain(call, f, x);
    // √x begins at an edge; a pole is none.
    const limits = domain.filter(({ is }) => is !== "notZero").map(asRelation);
    const whole = intervalsOf(simplifyLogic("and", [condition, ...limits]), x) ?? intervals;
    // A typed bound stays among the places that are compared, or a lower hill would seem to be the highest place.
    const given = closedEnds(intervals);
    const edges = closedEnds(whole).filter(
      (edge) => given.some((each) => sameExpr(each, edge)) || !isBeaten(edge, whole),
    );
    let best: { place: Expr; height: number } | undefined;
    for (const place of [...turning, ...edges]) {
      if (areMet(domain, x, place) === false) continue;
      const height = heightAt(place);
      if (Number.isFinite(height) && (best === undefined || height < best.height)) best = { place, height };
    }
    if (best === undefined) casFail("No solution found");
    // x³ − 3x has a maximum though it grows without end. At an edge nothing turns: there only the largest value is one.
    const rivals = turning.includes(best.place) ? intervals.filter(isBounded) : whole;
    return isBeaten(best.place, rivals) ? casFail("No solution found") : stamp(best.place, x);
  };

export function registerExtrema(): void {
  registerCommand("fmin", extremum(1), [1]);
  registerCommand("fmax", extremum(-1), [1]);
}
