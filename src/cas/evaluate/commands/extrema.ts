import { poleCandidates } from "../../calculus/definite/poleCandidates.ts";
import { differentiate } from "../../calculus/differentiate.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { simplifyRelation } from "../../simplify/relations.ts";
import { subtract } from "../../simplify/sum.ts";
import { realOnly, type SolverAnswer } from "../../solve/answer.ts";
import { membersBetween } from "../../solve/families.ts";
import { conjuncts, solveCondition } from "../../solve/inequalities.ts";
import { integersIn } from "../../solve/parameters.ts";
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
import { children, freeOf, freeVars, replaceSubexpr, substitute } from "../../tree/traversal.ts";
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
function symbolicExtremum(call: CommandCall, direction: 1 | -1, f: Expr, x: string): Expr {
  const roots = inDomainOf(realOnly, () => solveZero(differentiate(f, x), x, realOnly));
  const [place, ...others] = roots === null || roots === "all" ? [] : roots;
  const curvature = place && provenSign(call.at(differentiate(differentiate(f, x), x), x, place));
  return curvature === direction && others.length === 0 ? stamp(place!, x) : callOf(call.name, [f, sym(x)]);
}

const CHOOSING = new Set(["max", "min", "when", "piecewise"]);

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

/** null when they can't be told. Between two bounds a search along the line finds those without a formula. */
function turningPoints(direction: 1 | -1, f: Expr, x: string, interval: Interval): Expr[] | null {
  const [lo, hi] = boundsOf(interval);
  const options = Number.isFinite(hi - lo) ? { ...realOnly, within: { x, lo, hi } } : realOnly;
  const { pieces, edges } = formulasOf(f, x);
  const zeros = [...pieces.map((piece) => differentiate(piece, x)), ...edges].map(
    (e) => solveZero(e, x, realOnly) ?? solveZero(e, x, options),
  );
  if (zeros.includes(null)) return null;
  return (zeros as Exclude<SolverAnswer, null>[])
    .flatMap((roots) => (roots === "all" ? [] : roots))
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
function isExceeded(direction: 1 | -1, f: Expr, x: string, interval: Interval, height: number): boolean {
  const [lo, hi] = boundsOf(interval);
  if (!Number.isFinite(hi - lo)) return false;
  const value = compileReal(f, x);
  const noise = 1e-9 * Math.max(1, Math.abs(height));
  const even = Array.from({ length: SAMPLES - 1 }, (_, k) => lo + ((k + 1) / SAMPLES) * (hi - lo));
  // Beside a pole that is narrower than the steps.
  const besidePoles = poleCandidates(f, x, lo, hi).flatMap(({ value }) => [value - BESIDE, value + BESIDE]);
  const places = [lo + BESIDE * (hi - lo), ...even, hi - BESIDE * (hi - lo), ...besidePoles];
  return places.some((t) => t > lo && t < hi && direction * value(t) < height - noise);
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
    const ends = intervals.flatMap((interval) => endPlaces(direction, value, interval));
    let best: { place: Expr; height: number } | undefined;
    for (const place of [...(places as Expr[][]).flat(), ...ends]) {
      const height = direction * value(evalReal(place));
      if (Number.isFinite(height) && (best === undefined || height < best.height)) best = { place, height };
    }
    const found = best;
    const isBest = found && !intervals.some((each) => isExceeded(direction, f, x, each, found.height));
    return isBest ? stamp(found.place, x) : casFail("No solution found");
  };

export function registerExtrema(): void {
  registerCommand("fmin", extremum(1), [1]);
  registerCommand("fmax", extremum(-1), [1]);
}
