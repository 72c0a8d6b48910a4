import { brentRoot } from "../../../numeric/analysis/index.ts";
import { differentiate } from "../../calculus/differentiate.ts";
import { simplifySum } from "../../simplify/sum.ts";
import { type Expr, flt } from "../../tree/expr.ts";
import { containsSymbol, freeVars, isConstant } from "../../tree/traversal.ts";
import { compileReal, evalReal, numericSign } from "../../values/evaluate.ts";
import { weakSign } from "../../values/range.ts";
import type { SolveOptions } from "../answer.ts";
import { sortRoots } from "../families.ts";
import { domainBoundaries, domainOk, hasJumps, signAt } from "../realDomain.ts";
import { shortDecimal } from "../shortDecimal.ts";
import { intervalsBetween, testPoint } from "../signChart.ts";
import type { SolveMethod } from "../solveCascade.ts";
import { solveZero } from "../solveZero.ts";
import { containsAbs } from "./absoluteValue.ts";
import { FLAT_ROOT, snapRoot } from "./snapRoot.ts";

const DEEPEST = 6;
const LARGEST_SIZE = 400;
const certain: SolveOptions = { complex: false, certain: true };

/** How often a distance is halved or doubled on the way to an end, with growing strides. */
const STRIDES = [0, 1, 2, 3, 5, 8, 12, 18, 27, 40, 60, 90, 135, 200, 300, 450, 675, 1000];
/** Relative change from one stride to the next below which a function counts as settled. */
const SETTLED = 1e-6;
/** Strides after which that says something: beside 10^20, x + ln(x) seems to stand still for long. */
const SETTLED_AT_END = 20;
const SETTLED_FAR_OUT = 100;

/** A function that only rises or only falls between two ends. */
class MonotonePiece {
  private readonly f: (t: number) => number;
  /** The function without its constant terms. */
  private readonly moving: (t: number) => number;
  private readonly signOf: (t: number) => number | null;

  constructor(e: Expr, x: string) {
    this.f = compileReal(e, x);
    this.moving =
      e.k === "add" ? compileReal(simplifySum(e.a.filter((term) => containsSymbol(term, x))), x) : this.f;
    this.signOf = (t) => numericSign(e, new Map([[x, t]]));
  }

  /** The zero between a place and an end; undefined when there is none, null when that stays open. */
  zeroToward(end: number, isDefinedThere: boolean, from: number, sign: number): number | null | undefined {
    const endSign = isDefinedThere ? this.signOf(end) : null;
    if (endSign === sign) return undefined;
    if (endSign === -sign) return brentRoot(this.f, from, end);
    const placeAt = (k: number): number => {
      if (!Number.isFinite(end)) return from + Math.sign(end) * Math.max(1, Math.abs(from)) * (2 ** k - 0.5);
      return end + (from - end) * 2 ** -(k + 1);
    };
    let last = this.f(from);
    let lastK = -1;
    let lastPlace = from;
    const settledFrom = Number.isFinite(end) ? SETTLED_AT_END : SETTLED_FAR_OUT;
    for (const k of STRIDES) {
      const t = placeAt(k);
      if (!Number.isFinite(t) || t === end) break;
      const value = this.f(t);
      const next = this.signOf(t);
      if (next === -sign) return this.refine(placeAt, lastK, k, from, sign);
      if (next !== sign || Number.isNaN(value)) return null;
      // Away from zero there is none: the function can't turn back.
      if (Math.abs(value) > Math.abs(last) * (1 + SETTLED)) return undefined;
      const isStill = Math.abs(value - last) <= SETTLED * Math.abs(value);
      const isOnItsWay = !Number.isFinite(end) && this.approachesZero(lastPlace, t, sign);
      if (k > settledFrom && isStill && !isOnItsWay) return undefined;
      last = value;
      lastK = k;
      lastPlace = t;
    }
    return null;
  }

  /** Beside 10^70, √x seems to stand still until it has come as far. */
  private approachesZero(from: number, to: number, sign: number): boolean {
    const after = this.moving(to);
    return sign * (this.moving(from) - after) > SETTLED * Math.abs(after);
  }

  private refine(
    placeAt: (k: number) => number,
    low: number,
    high: number,
    from: number,
    sign: number,
  ): number | null {
    let [before, after] = [low, high];
    while (after - before > 1) {
      const middle = Math.floor((before + after) / 2);
      if (this.signOf(placeAt(middle)) === sign) before = middle;
      else after = middle;
    }
    let near = before < 0 ? from : placeAt(before);
    let beyond = placeAt(after);
    while (!Number.isFinite(this.f(beyond))) {
      const middle = (near + beyond) / 2;
      // In ln(x⁶) it is only x⁶ that leaves the doubles there, and no zero.
      if (middle === near || middle === beyond) return null;
      if (Math.sign(this.f(middle)) === sign) near = middle;
      else beyond = middle;
    }
    return brentRoot(this.f, near, beyond);
  }
}

/**
 * Between the places where its derivative vanishes or its domain ends, a function passes through zero at most
 * once. So this finds all roots, or shows that there are none: e^x = x + 1000 has two and ln(x) = x has none.
 */
export const monotonePieces: SolveMethod = ({ e, x, options, depth }) => {
  if (options.complex || depth > DEEPEST || e.size > LARGEST_SIZE) return null;
  // An absolute value may be flat along a whole piece.
  if (freeVars(e).length > 1 || hasJumps(e, x) || containsAbs(e, x)) return null;
  const slope = differentiate(e, x);
  // A cube root has no slope at its zero, where its square turns back.
  const ends = [e, slope].map((each) => domainBoundaries(each, x, certain));
  const edges = ends.includes(null) ? null : (ends as readonly (readonly Expr[])[]).flat();
  const turns = edges && (weakSign(slope) !== null ? [] : solveZero(slope, x, certain, depth + 2));
  if (!edges || !turns || turns === "all" || ![...edges, ...turns].every(isConstant)) return null;
  const points = sortRoots([...edges, ...turns]);
  const isDefined = points.map((point) => domainOk(e, x, point) === true);
  const isRoot = points.map((point, k) => isDefined[k] === true && signAt(e, x, point) === 0);
  const roots = points.filter((_, k) => isRoot[k]);
  const piece = new MonotonePiece(e, x);
  for (const [k, [left, right]] of intervalsBetween(points).entries()) {
    const place = testPoint(left, right);
    if (isRoot[k - 1] || isRoot[k] || domainOk(e, x, place) !== true) continue;
    const sign = signAt(e, x, place);
    if (sign === null) return null;
    if (sign === 0) {
      roots.push(place);
      continue;
    }
    for (const [end, isDefinedThere] of [
      [left, isDefined[k - 1] === true],
      [right, isDefined[k] === true],
    ] as const) {
      const zero = piece.zeroToward(end, isDefinedThere, evalReal(place), sign);
      if (zero === null) return null;
      if (zero === undefined) continue;
      const short = shortDecimal(zero);
      const candidates = [snapRoot(e, x, flt(short), FLAT_ROOT), flt(short), flt(zero)];
      // Beside the zero of a cube root the next one may lie nearer than doubles do.
      const root = candidates.find((each) => evalReal(each) > left && evalReal(each) < right);
      if (root === undefined) return null;
      roots.push(root);
    }
  }
  return roots;
};
