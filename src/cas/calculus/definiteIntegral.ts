import { computeLimit } from "../limits/computeLimit.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { infinitySign, signedInfinity } from "../simplify/infinitySign.ts";
import { mul, negate, simplifyProduct } from "../simplify/product.ts";
import { simplifySum, subtract } from "../simplify/sum.ts";
import { attempt } from "../tree/errors.ts";
import { callOf, type Expr, flt, isZero, sym, undefExpr, zeroExpr } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { withSearchTime } from "../tree/searchTime.ts";
import { casSettings } from "../tree/settings.ts";
import {
  children,
  containsCall,
  containsKind,
  containsSymbol,
  freeOf,
  freeVars,
  hasImaginary,
  substitute,
} from "../tree/traversal.ts";
import { compileReal, evalReal } from "../values/evaluate.ts";
import { antiderivative } from "./antiderivative.ts";
import { type AreaSign, areaBeside, areaByAntiderivative } from "./definite/areaBeside.ts";
import { complexIntegral } from "./definite/complexIntegral.ts";
import { fourierIntegral } from "./definite/fourierIntegral.ts";
import { gaussianIntegral } from "./definite/gaussianIntegral.ts";
import { leavesRealNumbers } from "./definite/leavesRealNumbers.ts";
import { isNeverReal } from "./definite/neverReal.ts";
import { bridgedFunction, jumpsInside, numericIntegral } from "./definite/numericIntegral.ts";
import { piecewiseDefinite } from "./definite/piecewiseDefinite.ts";
import { type PoleCandidate, poleCandidates } from "./definite/poleCandidates.ts";
import { decidedByPoles } from "./definite/polesBetweenLetters.ts";
import { withoutRootsOfWaves } from "./definite/rootsOfWaves.ts";
import { sineQuotientIntegral } from "./definite/sineQuotientIntegral.ts";
import { polePlaces, tangentCalls, trigPoles } from "./definite/trigPoles.ts";
import { snapToExact } from "./snapToExact.ts";

const MARGIN = 1e-12;
/** For all pieces together. */
const SEARCH_MILLISECONDS = 4000;
const MOST_CUTS = 40;
/** Near and far ones, so that no wave has the same sign at all of them. */
const UNEVEN_PLACES = Array.from({ length: 40 }, (_, i) => (i % 2 === 0 ? 3 + 1.7 * i : 1.37 ** i));

/** One integral with what the roads to its value share. */
interface Task {
  readonly f: Expr;
  readonly x: string;
  /** The bounds in ascending order, where their order is known. */
  readonly low: Expr;
  readonly high: Expr;
  readonly lo: number;
  readonly hi: number;
  readonly compiled: (t: number) => number;
  /** The letters have other values, too: an infinite area counts although these leave a gap. */
  readonly isSample: boolean;
  /** Found when somebody asks for it. */
  readonly antiderivative: () => Expr | null;
}

const isDefined = (e: Expr): boolean => !containsKind(e, "undef") && !containsCall(e, "limit");
const isBounded = (e: Expr): boolean => isDefined(e) && !containsSymbol(e, "∞");

function evaluateAt(F: Expr, x: string, point: Expr): Expr | null {
  return attempt(() => autoSimplify(substitute(F, new Map([[x, point]]))));
}

/** 0^(1 − p) is 0 or infinite, as the letter decides. */
const hasPowerOfZero = (e: Expr): boolean =>
  (e.k === "pow" && isZero(e.b)) || (e.k !== "num" && children(e).some(hasPowerOfZero));

/** F at a bound: its value, or what it tends to from inside the interval. */
function valueAtBound(F: Expr, x: string, bound: Expr, side: -1 | 1): Expr {
  if (infinitySign(bound) !== 0) return computeLimit(F, x, bound);
  const value = evaluateAt(F, x, bound);
  return value && isBounded(value) && !hasPowerOfZero(value) ? value : computeLimit(F, x, bound, side);
}

/** The integral from low to high by an antiderivative that may jump at the given points. */
function sumOverPieces(F: Expr, { x, low, high }: Task, points: readonly Expr[]): Expr | null {
  const parts: Expr[] = [];
  for (let i = 0; i <= points.length; i++) {
    const right = i < points.length ? computeLimit(F, x, points[i]!, -1) : valueAtBound(F, x, high, -1);
    const left = i > 0 ? computeLimit(F, x, points[i - 1]!, 1) : valueAtBound(F, x, low, 1);
    if (!isBounded(right) || !isBounded(left)) return null;
    parts.push(subtract(right, left));
  }
  return simplifySum(parts);
}

/**
 * What the singular points decide: an infinite area, or areas of both signs, which have no sum. Null when
 * every area is finite, and "unknown" when that can't be told.
 */
function divergenceSign(task: Task, points: readonly PoleCandidate[]): Expr | "unknown" | null {
  const { f, x, lo, hi, compiled } = task;
  const signs = new Set<AreaSign>();
  for (const [i, singular] of points.entries())
    for (const side of [-1, 1] as const) {
      const end = side < 0 ? (points[i - 1]?.value ?? lo) : (points[i + 1]?.value ?? hi);
      const room = Math.min(1, Math.abs(end - singular.value));
      if (room <= MARGIN * Math.max(1, Math.abs(singular.value))) continue;
      const exact = (): AreaSign => byAntiderivative(task, singular.point, side);
      signs.add(areaBeside(f, compiled, x, singular, side, room, exact) ?? exact());
      if (signs.has(1) && signs.has(-1)) return undefExpr;
    }
  if (signs.has(1) || signs.has(-1)) {
    const sign = signs.has(1) ? 1 : -1;
    if (lo === Number.NEGATIVE_INFINITY) signs.add(areaFarOut(task, task.low, sign));
    if (hi === Number.POSITIVE_INFINITY) signs.add(areaFarOut(task, task.high, sign));
    if (signs.has(1) && signs.has(-1)) return undefExpr;
  }
  if (signs.has(null)) return "unknown";
  return signs.has(1) ? signedInfinity(1) : signs.has(-1) ? signedInfinity(-1) : null;
}

/** Without an antiderivative: an integrand that keeps the sign of an infinite area can't take it back. */
function areaFarOut(task: Task, end: Expr, sign: 1 | -1): AreaSign {
  const known = byAntiderivative(task, end, 0);
  if (known !== null) return known;
  const direction = infinitySign(end);
  return UNEVEN_PLACES.every((place) => task.compiled(direction * place) * sign >= 0) ? 0 : null;
}

function byAntiderivative(task: Task, point: Expr, side: -1 | 0 | 1): AreaSign {
  const F = task.antiderivative();
  return F && areaByAntiderivative(F, task.x, point, side);
}

/**
 * The places where an antiderivative with a tangent in it jumps, though the integrand may have no pole there.
 * Null when they can't be listed.
 */
function tangentJumps(F: Expr, { f, x, lo, hi }: Task): number[] | null {
  const calls = tangentCalls(F, x);
  if (calls.length === 0) return [];
  if (Number.isFinite(lo) && Number.isFinite(hi)) return trigPoles(F, x, lo, hi);
  if (!Number.isNaN(lo)) return null;
  // Between bounds without a value there must be no jumps but at the poles of the integrand itself.
  const places = calls.map((call) => polePlaces(call, x)?.place(0));
  const areOwnPoles = places.every(
    (pole) => pole === undefined || poleCandidates(f, x, pole - 0.1, pole + 0.1).length > 0,
  );
  return areOwnPoles ? [] : null;
}

/** The exact value by the fundamental theorem, in pieces where the antiderivative or the integrand needs them. */
function byFundamentalTheorem(task: Task, inner: readonly PoleCandidate[]): Expr | null {
  const { x, lo, hi, compiled } = task;
  const F = task.antiderivative();
  const jumps = F === null || containsKind(F, "undef") ? null : tangentJumps(F, task);
  if (F === null || jumps === null) return null;
  const cuts = inner.map(({ point, value }) => ({ point, value }));
  for (const jump of jumps)
    if (!cuts.some(({ value }) => Math.abs(value - jump) <= 1e-9 * Math.max(1, Math.abs(jump))))
      cuts.push({ point: snapToExact(flt(jump)), value: jump });
  cuts.sort((p, q) => p.value - q.value);
  if (cuts.length > MOST_CUTS || cuts.some(({ point }) => point.k === "flt")) return null;

  const places = [lo, ...cuts.map(({ value }) => value), hi];
  const G = compileReal(F, x);
  if (places.slice(1).some((place, i) => jumpsInside(G, compiled, places[i]!, place))) return null;
  if (cuts.length > 0)
    return sumOverPieces(
      F,
      task,
      cuts.map(({ point }) => point),
    );
  const ends = [valueAtBound(F, x, task.high, -1), valueAtBound(F, x, task.low, 1)] as const;
  if (ends.every(isDefined)) return subtract(...ends);
  // Waves that never settle, as sin(x) on the way to ∞.
  const isOpen = [hi === Number.POSITIVE_INFINITY, lo === Number.NEGATIVE_INFINITY];
  return ends.some((end, i) => end.k === "undef" && isOpen[i]) ? undefExpr : null;
}

/** The value from low to high, or null when it can't be told. */
function integrateUpwards(task: Task): Expr | null {
  const { f, x, low, high, lo, hi, compiled } = task;
  const singular = poleCandidates(f, x, lo, hi);
  const isReal = hasImaginary(f) || !leavesRealNumbers(f, x, lo, hi);
  const hasGap = !isReal && casSettings.complex === "real";
  if (hasGap && !task.isSample) return null;
  const verdict = divergenceSign(task, singular);
  if (verdict === "unknown") return withoutConstants(task);
  if (verdict !== null) return verdict;
  const inner = singular.filter(({ value }) => value > lo + MARGIN && value < hi - MARGIN);

  const known =
    gaussianIntegral(f, x, low, high) ??
    sineQuotientIntegral(f, x, low, high) ??
    attempt(() => fourierIntegral(f, x, low, high));
  if (known !== null) return known;
  if (hasGap) return null;
  const exact = byFundamentalTheorem(task, inner);
  if (!isReal) {
    const hasModulus = containsCall(task.antiderivative() ?? zeroExpr, "abs");
    return complexIntegral(f, x, lo, hi, exact) ?? (hasModulus ? null : exact);
  }
  if (exact !== null) return exact;
  if (Number.isNaN(lo) || Number.isNaN(hi) || freeVars(f).some((name) => name !== x)) return null;
  const value = numericIntegral(compiled, [lo, ...inner.map((point) => point.value), hi]);
  return value === null ? null : flt(value);
}

/** A factor without a value hides the growth of the rest; a finite rest settles the matter for any value. */
function withoutConstants({ f, x, low, high }: Task): Expr | null {
  const constants = f.k === "mul" ? f.a.filter((factor) => freeOf(factor, x)) : [];
  if (f.k !== "mul" || constants.every((factor) => freeVars(factor).length === 0)) return null;
  const rest = definiteIntegral(
    simplifyProduct(f.a.filter((factor) => !constants.includes(factor))),
    x,
    low,
    high,
  );
  return isBounded(rest) && !containsCall(rest, "integral") ? mul(...constants, rest) : null;
}

function findIntegral(given: Expr, x: string, a: Expr, b: Expr, isSample = false): Expr {
  const f = autoSimplify(withoutRootsOfWaves(given, x));
  const pieces = piecewiseDefinite(f, x, a, b, definiteIntegral);
  if (pieces !== null) return pieces;
  const mustBeReal = casSettings.complex === "real" && !hasImaginary(f);
  if (mustBeReal && isNeverReal(f, x, a, b)) return callOf("integral", [given, sym(x), a, b]);
  const decided = decidedByPoles(f, x, a, b, (...sample) => findIntegral(...sample, true));
  if (decided !== null) return decided === "open" ? callOf("integral", [given, sym(x), a, b]) : decided;
  const [A, B] = [evalReal(a), evalReal(b)];
  const isReversed = B < A;
  let found: Expr | null | undefined;
  const value = integrateUpwards({
    f,
    x,
    low: isReversed ? b : a,
    high: isReversed ? a : b,
    lo: Math.min(A, B),
    hi: Math.max(A, B),
    compiled: bridgedFunction(f, x),
    isSample,
    antiderivative: () => {
      if (found === undefined) found = antiderivative(f, x);
      return found;
    },
  });
  if (value === null) return callOf("integral", [given, sym(x), a, b]);
  return isReversed ? negate(value) : value;
}

/** ∫ f from a to b: exact where that can be found, a float where only numbers tell, else the call itself. */
export function definiteIntegral(f: Expr, variable: string, a: Expr, b: Expr): Expr {
  if (sameExpr(a, b)) return zeroExpr;
  return withSearchTime(SEARCH_MILLISECONDS, () => findIntegral(f, variable, a, b));
}
