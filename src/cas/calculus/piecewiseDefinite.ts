/*
 * Computes definite integrals of integrands with cases, steps or signs by cutting the interval
 * where the formula changes. BreakpointSearch walks the integrand and gathers the interior
 * breakpoints, formulaAt picks the formula valid between two neighbours by testing a point inside,
 * and the integrate callback handles the pieces, whose areas are added. Whatever the rules can't
 * split throws Unsplittable through decline, which piecewiseDefinite turns into null. The choice
 * by a single test point is only right if the search has found the breakpoints in between.
 */
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { divide, negate } from "../simplify/product.ts";
import { simplifySum, subtract } from "../simplify/sum.ts";
import { type Expr, exactNum, type FnNode, minusOneExpr, oneExpr } from "../tree/expr.ts";
import { children, containsCall, freeOf, isConstant, mapChildren } from "../tree/traversal.ts";
import { evalReal, evalTruth } from "../values/evaluate.ts";
import { linearParts } from "./linearParts.ts";
import { isSearchOver } from "./searchTime.ts";

const MARGIN = 1e-12;
const MOST_STEPS = 400;

/** A part of the integrand that these rules can't split. */
class Unsplittable extends Error {}

/**
 * Typed never, so it can stand on the right of ?? or ?: and leave the other branch's type intact.
 */
const decline = (): never => {
  throw new Unsplittable();
};

/**
 * The exact point serves as a limit of integration, while the float value is for comparing,
 * sorting and choosing test points.
 */
interface Breakpoint {
  readonly point: Expr;
  readonly value: number;
}

class BreakpointSearch {
  readonly found: Breakpoint[] = [];
  /** The pieces are given by different formulas. Sums of |x| have an antiderivative as they are. */
  isPiecewise = false;
  private readonly x: string;
  private readonly lo: number;
  private readonly hi: number;

  constructor(x: string, lo: number, hi: number) {
    this.x = x;
    this.lo = lo;
    this.hi = hi;
  }

  /** Where a·x + b has the given value. */
  private offerRoot(u: Expr, target: Expr): void {
    const parts = linearParts(u, this.x);
    const [slope, offset] = parts?.every(isConstant) ? parts : decline();
    const point = divide(subtract(target, offset), slope);
    const value = evalReal(point);
    if (Number.isNaN(value)) decline();
    // Roots at or beyond the ends are dropped, since they would add pieces of no width. A root
    // within MARGIN of one already found is dropped for the same reason.
    const isInside = value > this.lo + MARGIN && value < this.hi - MARGIN;
    if (isInside && !this.found.some((other) => Math.abs(other.value - value) <= MARGIN))
      this.found.push({ point, value });
  }

  private condition(e: Expr): void {
    if (e.k === "logic" || e.k === "not") for (const part of children(e)) this.condition(part);
    else if (e.k === "rel") this.offerRoot(subtract(e.a, e.b), exactNum(0));
    else if (e.k !== "bool") decline();
  }

  /** Every place where a·x + b passes a whole number, or a half one for `round`. */
  private steps(u: Expr, offset: Expr): void {
    const values = [this.lo, this.hi].map((t) => evalReal(u, new Map([[this.x, t]]))).sort((a, b) => a - b);
    // One target more on either side than the range of u needs, as a shift by ½ may move one into
    // the interval; offerRoot discards those outside. For floor(2·x) on [0, 2], m runs from −1 to
    // 5 and the points 0.5, 1 and 1.5 remain.
    const first = Math.ceil(values[0]! - MARGIN) - 1;
    const last = Math.floor(values[1]! + MARGIN) + 1;
    // Written as a negated comparison so that NaN, or the infinite count of an open interval, is
    // declined too. The 2 allows for the extra targets.
    if (!(last - first <= MOST_STEPS + 2)) decline();
    for (let m = first; m <= last; m++) this.offerRoot(u, simplifySum([exactNum(m), offset]));
  }

  walk(e: Expr): void {
    if (freeOf(e, this.x)) return;
    if (e.k === "fn") {
      const isWhen = e.f === "when";
      if (isWhen || e.f === "piecewise") {
        this.isPiecewise = true;
        e.a.forEach((arg, i) => {
          // In `when` the condition comes first; in `piecewise` values and conditions alternate,
          // starting with a value. A last value without a condition has an even index and is
          // walked as a value.
          if (isWhen ? i === 0 : i % 2 === 1) this.condition(arg);
          else this.walk(arg);
        });
        return;
      }
      if (e.a.length === 1 && (e.f === "abs" || e.f === "sign")) {
        this.offerRoot(e.a[0]!, exactNum(0));
        if (e.f === "sign") this.isPiecewise = true;
        return;
      }
      if (e.a.length === 1 && steps.has(e.f)) {
        this.isPiecewise = true;
        // round changes at m + ½, the other step functions at m.
        this.steps(e.a[0]!, exactNum(e.f === "round" ? 1 : 0, 2));
        return;
      }
    }
    for (const child of children(e)) this.walk(child);
  }
}

const steps: ReadonlyMap<string, (v: number) => number> = new Map([
  ["floor", Math.floor],
  ["ceiling", Math.ceil],
  ["ipart", Math.trunc],
  ["round", (v) => Math.floor(v + 0.5)],
]);

/**
 * Returns the branch that holds at the point. In `piecewise` the first true condition wins and a
 * value without one is the default. An undecidable condition, or no matching branch, declines the
 * whole integral.
 */
function chosenValue(e: FnNode, at: ReadonlyMap<string, number>): Expr {
  const truthOf = (condition: Expr): boolean => evalTruth(condition, at) ?? decline();
  if (e.f === "when") return (truthOf(e.a[0]!) ? e.a[1] : e.a[2]) ?? decline();
  for (let i = 0; i < e.a.length; i += 2)
    if (e.a[i + 1] === undefined || truthOf(e.a[i + 1]!)) return e.a[i]!;
  return decline();
}

/** The one formula that holds around a point. */
function formulaAt(f: Expr, x: string, t: number): Expr {
  const at = new Map([[x, t]]);
  const walk = (e: Expr): Expr => {
    if (freeOf(e, x)) return e;
    if (e.k === "fn") {
      if (e.f === "when" || e.f === "piecewise") return walk(chosenValue(e, at));
      const isSingle = e.a.length === 1;
      if (isSingle && (e.f === "abs" || e.f === "sign")) {
        const isNegative = evalReal(e.a[0]!, at) < 0;
        if (e.f === "sign") return isNegative ? minusOneExpr : oneExpr;
        return isNegative ? negate(walk(e.a[0]!)) : walk(e.a[0]!);
      }
      const step = isSingle ? steps.get(e.f) : undefined;
      // A step function is constant between its breakpoints, so its value at the test point stands
      // for the whole piece.
      if (step) return exactNum(step(evalReal(e.a[0]!, at)));
    }
    return mapChildren(e, walk);
  };
  return autoSimplify(walk(f));
}

/** A point well inside a piece that may be open on either side. */
function insideOf(from: number, to: number): number {
  // Midpoint of a bounded piece, one unit inside a half-open one, and 0 when both ends are
  // infinite.
  if (Number.isFinite(from) && Number.isFinite(to)) return (from + to) / 2;
  if (Number.isFinite(from)) return from + 1;
  return Number.isFinite(to) ? to - 1 : 0;
}

type Definite = (f: Expr, x: string, a: Expr, b: Expr) => Expr;

/** Splits an integrand with cases, steps or signs at its breakpoints; null when it has none or can't be split. */
export function piecewiseDefinite(f: Expr, x: string, a: Expr, b: Expr, integrate: Definite): Expr | null {
  const [from, to] = [evalReal(a), evalReal(b)];
  if (Number.isNaN(from) || Number.isNaN(to)) return null;
  // Pieces are integrated from left to right whatever the order of the limits; the sign is turned
  // at the end if b lies below a.
  const [low, high] = from <= to ? [a, b] : [b, a];
  const search = new BreakpointSearch(x, Math.min(from, to), Math.max(from, to));
  try {
    search.walk(f);
    if (!search.isPiecewise) return null;
    const points = [
      { point: low, value: Math.min(from, to) },
      ...search.found.sort((p, q) => p.value - q.value),
      { point: high, value: Math.max(from, to) },
    ];
    // For sign(x) from −1 to 2 the points are −1, 0 and 2, the test points −0.5 and 1, the
    // formulas −1 and 1, and the areas −1 and 2 add up to 1.
    const pieces: Expr[] = [];
    for (let i = 1; i < points.length; i++) {
      if (isSearchOver()) return null;
      const [left, right] = [points[i - 1]!, points[i]!];
      const piece = formulaAt(f, x, insideOf(left.value, right.value));
      const area = integrate(piece, x, left.point, right.point);
      // One piece left as an unevaluated integral makes the whole split useless, so partial
      // results are discarded.
      if (containsCall(area, "integral")) return null;
      pieces.push(area);
    }
    const sum = simplifySum(pieces);
    return to < from ? negate(sum) : sum;
  } catch (failure) {
    if (failure instanceof Unsplittable) return null;
    throw failure;
  }
}
