/*
 * Integrates expressions with cases, absolute values, steps, max, min or mod by cutting the
 * interval where their formula may change. A search walks the tree and collects these places with
 * their numeric values. Each piece then gets the plain formula that holds at its middle, which
 * goes to the integrator passed in by the caller, and the areas are added. What can't be split
 * throws an exception that the entry function turns into null.
 */
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, type FnNode, isZero, zeroExpr } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { isSearchOver } from "../../tree/searchTime.ts";
import { children, containsCall, freeOf, freeVars, isConstant, mapChildren } from "../../tree/traversal.ts";
import { evalReal, evalTruth, numericSign } from "../../values/evaluate.ts";
import { type NumericRule, realFunction } from "../../values/functions.ts";
import { functionTable } from "../../values/functionTable.ts";
import { linearParts } from "../linearParts.ts";
import { poleCandidates } from "./poleCandidates.ts";
import { zerosBetween } from "./zerosBetween.ts";

/**
 * Breakpoints closer than this to each other or to a bound are dropped, which avoids pieces of no
 * width.
 */
const MARGIN = 1e-12;
/**
 * Limits the breakpoints in total as well as the levels that a linear argument may pass.
 */
const MOST_STEPS = 400;
/** Each of them costs a search for zeros. */
const MOST_CURVED_STEPS = 40;
/** For the range of a curve. */
const SAMPLES = 400;

/** A part of the integrand that these rules can't split. */
class Unsplittable extends Error {}

/**
 * The return type never lets a call stand in for a missing value, as in `?? decline()`.
 */
const decline = (): never => {
  throw new Unsplittable();
};

/**
 * The point goes into the bounds of the pieces as an expression; the value serves to sort, to
 * compare and to find the middle.
 */
interface Breakpoint {
  readonly point: Expr;
  readonly value: number;
}

class BreakpointSearch {
  /**
   * In order of discovery, strictly inside the interval and free of duplicates. It must be sorted
   * before the pieces are formed.
   */
  readonly found: Breakpoint[] = [];
  /** The pieces are given by different formulas. */
  isPiecewise = false;
  private readonly x: string;
  /**
   * The caller passes the smaller bound as lo; either may be infinite.
   */
  private readonly lo: number;
  private readonly hi: number;

  constructor(x: string, lo: number, hi: number) {
    this.x = x;
    this.lo = lo;
    this.hi = hi;
  }

  /** Where u has the given value. */
  private offerRoots(u: Expr, target: Expr): void {
    // Roots are steep at 0: what they are taken of shows its zeros more clearly.
    const isRoot = isZero(target) && u.k === "pow" && numericSign(u.e) === 1;
    const difference = isRoot ? u.b : subtract(u, target);
    if (freeOf(difference, this.x)) return;
    const parts = linearParts(difference, this.x);
    const isOpen = !Number.isFinite(this.lo) || !Number.isFinite(this.hi);
    // With a second letter the roots have no numeric place. An open interval needs a polynomial,
    // since a wave such as sin(x) has zeros without end there.
    if (freeVars(difference).length > 1 || (isOpen && coeffList(difference, this.x) === null)) decline();
    const roots = parts
      ? [divide(negate(parts[1]), parts[0])]
      : [
          ...zerosBetween(difference, this.x, this.lo, this.hi),
          // The sign changes at a pole, too.
          ...poleCandidates(difference, this.x, this.lo, this.hi).map(({ point }) => point),
        ];
    for (const point of roots) {
      const value = evalReal(point);
      if (Number.isNaN(value)) decline();
      const isInside = value > this.lo + MARGIN && value < this.hi - MARGIN;
      if (isInside && !this.found.some((other) => Math.abs(other.value - value) <= MARGIN))
        this.found.push({ point, value });
    }
    if (this.found.length > MOST_STEPS) decline();
  }

  /**
   * A comparison can only change where its sides meet, or at a pole of their difference, and a
   * logical combination only where one of its parts does.
   */
  private condition(e: Expr): void {
    if (e.k === "logic" || e.k === "not") for (const part of children(e)) this.condition(part);
    else if (e.k === "rel") this.offerRoots(e.a, e.b);
    else if (e.k !== "bool") decline();
  }

  /** Every place where u passes a whole number, or a half one for `round`. */
  private steps(u: Expr, offset: Expr): void {
    // A line has its extremes at the two ends, so two values are enough; a curve is sampled at 401
    // places.
    const isLine = linearParts(u, this.x) !== null;
    const samples = isLine ? 1 : SAMPLES;
    const values = Array.from({ length: samples + 1 }, (_, k) =>
      evalReal(u, new Map([[this.x, this.lo + ((this.hi - this.lo) * k) / samples]])),
    );
    // One level more on either side allows for a peak between two samples. For floor(x) from 0 to
    // 3 the levels run from −1 to 4, and only the roots 1 and 2 lie inside and are kept.
    const first = Math.ceil(Math.min(...values) - MARGIN) - 1;
    const last = Math.floor(Math.max(...values) + MARGIN) + 1;
    // Negated so that NaN declines as well, which a plain "greater than" would let through.
    if (!(last - first <= (isLine ? MOST_STEPS : MOST_CURVED_STEPS) + 2)) decline();
    for (let m = first; m <= last; m++) this.offerRoots(u, simplifySum([exactNum(m), offset]));
  }

  walk(e: Expr): void {
    if (freeOf(e, this.x)) return;
    if (e.k === "fn") {
      const isWhen = e.f === "when";
      if (isWhen || e.f === "piecewise") {
        // Set even if no breakpoint turns up inside: |x| from 1 to 2 is a single piece, but still
        // needs its plain formula.
        this.isPiecewise = true;
        e.a.forEach((arg, i) => {
          // `when` has its condition first, `piecewise` has them at the odd places after their
          // values. A last value without a condition is the default.
          if (isWhen ? i === 0 : i % 2 === 1) this.condition(arg);
          else this.walk(arg);
        });
        return;
      }
      const [u, v] = e.a as [Expr, Expr?];
      if (v === undefined && (e.f === "abs" || e.f === "sign")) {
        this.isPiecewise = true;
        this.offerRoots(u, zeroExpr);
      } else if (v === undefined && (stepOf(e.f) || e.f === "fpart")) {
        this.isPiecewise = true;
        this.steps(u, exactNum(e.f === "round" ? 1 : 0, 2));
      } else if (v !== undefined && e.a.length === 2 && (e.f === "max" || e.f === "min")) {
        this.isPiecewise = true;
        this.offerRoots(u, v);
      } else if (v !== undefined && e.f === "mod") {
        // A modulus that changes with x would have no evenly spaced steps.
        if (!isConstant(v)) decline();
        this.isPiecewise = true;
        this.steps(divide(u, v), zeroExpr);
      }
    }
    // Arguments are searched too, because a nested function adds breakpoints of its own.
    for (const child of children(e)) this.walk(child);
  }
}

/** The value of a function that is flat between its jumps. */
function stepOf(name: string): NumericRule | undefined {
  return functionTable.get(name)?.breaks === "steps" ? realFunction(name) : undefined;
}

function chosenValue(e: FnNode, at: ReadonlyMap<string, number>): Expr {
  const truthOf = (condition: Expr): boolean => evalTruth(condition, at) ?? decline();
  if (e.f === "when") return (truthOf(e.a[0]!) ? e.a[1] : e.a[2]) ?? decline();
  // The first true condition wins, so the order of the cases matters. If none holds, there is no
  // formula here and the split is given up.
  for (let i = 0; i < e.a.length; i += 2)
    if (e.a[i + 1] === undefined || truthOf(e.a[i + 1]!)) return e.a[i]!;
  return decline();
}

/** The one formula that holds around a point. */
function formulaAt(f: Expr, x: string, t: number): Expr {
  const at = new Map([[x, t]]);
  const numberAt = (e: Expr): number => {
    const value = evalReal(e, at);
    return Number.isFinite(value) ? value : decline();
  };
  const walk = (e: Expr): Expr => {
    if (freeOf(e, x)) return e;
    if (e.k === "fn") {
      // The chosen case may itself contain cases or steps, so it is walked again.
      if (e.f === "when" || e.f === "piecewise") return walk(chosenValue(e, at));
      const [u, v] = e.a as [Expr, Expr?];
      const isSingle = v === undefined;
      if (isSingle && (e.f === "abs" || e.f === "sign")) {
        const sign = Math.sign(numberAt(u));
        if (e.f === "sign") return exactNum(sign);
        return sign < 0 ? negate(walk(u)) : walk(u);
      }
      const step = isSingle ? stepOf(e.f) : undefined;
      if (step) return exactNum(step([numberAt(u)]));
      // Truncation goes towards 0: around −1.25 the result is u + 1, which gives −0.25.
      if (isSingle && e.f === "fpart") return subtract(walk(u), exactNum(Math.trunc(numberAt(u))));
      // Around x = 4.5, mod(x, 3) becomes x − 3·1.
      if (v !== undefined && e.f === "mod")
        return subtract(walk(u), mul(v, exactNum(Math.floor(numberAt(u) / numberAt(v)))));
      // The comparison is evaluated before `===`: u is taken if it is larger for max, or if it
      // isn't larger for min.
      if (v !== undefined && e.a.length === 2 && (e.f === "max" || e.f === "min"))
        return walk(numberAt(u) > numberAt(v) === (e.f === "max") ? u : v);
    }
    return mapChildren(e, walk);
  };
  return autoSimplify(walk(f));
}

/** A point well inside a piece that may be open on either side. */
function insideOf(from: number, to: number): number {
  if (Number.isFinite(from) && Number.isFinite(to)) return (from + to) / 2;
  // One unit past the finite end is inside, as no further breakpoint was found on the open side.
  if (Number.isFinite(from)) return from + 1;
  return Number.isFinite(to) ? to - 1 : 0;
}

type Definite = (f: Expr, x: string, a: Expr, b: Expr) => Expr;

/** Splits an integrand with cases, steps or signs at its breakpoints; null when it has none or can't be split. */
export function piecewiseDefinite(f: Expr, x: string, a: Expr, b: Expr, integrate: Definite): Expr | null {
  // Without numeric bounds the breakpoints can't be put in order.
  const [from, to] = [evalReal(a), evalReal(b)];
  if (Number.isNaN(from) || Number.isNaN(to)) return null;
  const [low, high] = from <= to ? [a, b] : [b, a];
  const search = new BreakpointSearch(x, Math.min(from, to), Math.max(from, to));
  try {
    // The walk has to come first: it fills both the flag and the list that are read below.
    search.walk(f);
    if (!search.isPiecewise) return null;
    const points = [
      { point: low, value: Math.min(from, to) },
      ...search.found.sort((p, q) => p.value - q.value),
      { point: high, value: Math.max(from, to) },
    ];
    const pieces: Expr[] = [];
    for (let i = 1; i < points.length; i++) {
      if (isSearchOver()) return null;
      const [left, right] = [points[i - 1]!, points[i]!];
      const middle = insideOf(left.value, right.value);
      const piece = formulaAt(f, x, middle);
      // A breakpoint that the search has missed would spoil the answer.
      const isOne = [left.value, right.value].every(
        (end) => !Number.isFinite(end) || sameExpr(formulaAt(f, x, middle + 0.9 * (end - middle)), piece),
      );
      // The formula is probed nine tenths of the way from the middle to each finite end, at 0.1
      // and 1.9 for a piece from 0 to 2.
      if (!isOne) return null;
      const area = integrate(piece, x, left.point, right.point);
      // One unsolved piece discards the whole split, so that no answer mixes areas with open
      // integrals.
      if (containsCall(area, "integral")) return null;
      pieces.push(area);
    }
    const sum = simplifySum(pieces);
    // The pieces were added from low to high, so reversed bounds turn the sign.
    return to < from ? negate(sum) : sum;
  } catch (failure) {
    // Only the module's own signal means "can't be split"; other errors pass through to the
    // caller.
    if (failure instanceof Unsplittable) return null;
    throw failure;
  }
}
