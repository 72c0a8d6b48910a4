import { DecNum, integrate, isCalcError, raiseCalcError, toCalcError } from "../../../numeric/index.ts";
import type { FunctionOfX } from "./functionOfX.ts";

/** The integrand seen from one end of the interval: `t` is the distance walked from there. */
type Half = (t: number) => number;

interface PowerLaw {
  readonly exponent: number;
  /** The value at the point where the law was fitted. */
  readonly value: number;
}

/** A half that holds a singularity between its ends, which the interval has to be split at. */
interface SplitAt {
  readonly offset: number;
}

const TOLERANCE = 1e-12;
/** An integral or derivative within the integrand has 13 digits: its rounding is no reason to look closer. */
const ROUNDING = 1e-13;
const MOST_SPLITS = 4;
const SCANNED_POINTS = 2048;
const CANCELLATION_POINTS = 256;
/** |x|⁻¹ and steeper has no area. */
const STEEPEST_EXPONENT = -1 + 1e-6;
/** Calculators type ±1E99 where they mean an open end. */
const OPEN_END = 1e99;
/** Failures that a singularity can be behind. */
const SINGULAR_KINDS: readonly string[] = ["TOL NOT MET", "DIVIDE BY 0", "OVERFLOW", "DOMAIN"];

function areaOf(f: (x: number) => number, from: number, to: number): number {
  return integrate(f, from, to, TOLERANCE, ROUNDING).value;
}

function valueAt(g: Half, t: number): number | undefined {
  try {
    return g(t);
  } catch {
    return undefined;
  }
}

/** Fits value·(t/x)^exponent to g near 0; nothing where g is no such power. */
function powerLawFit(g: Half, x: number): PowerLaw | undefined {
  const [far, value, near] = [100 * x, x, x / 100].map((t) => valueAt(g, t) ?? Number.NaN) as [
    number,
    number,
    number,
  ];
  const comparable = [far, near].every((other) => Number.isFinite(other) && other * Math.sign(value) > 0);
  if (!comparable || !Number.isFinite(value)) return undefined;
  const outer = Math.log(value / far) / Math.log(0.01);
  const inner = Math.log(near / value) / Math.log(0.01);
  return Math.abs(inner - outer) > 0.02 * Math.max(1, Math.abs(inner))
    ? undefined
    : { exponent: inner, value };
}

/** Where a power law is looked for: as close to the end as its digits allow. */
function probeStep(h: number, scale: number): number {
  const size = Math.abs(h);
  return Math.min(size * 1e-6, 1e-16 * Math.max(1, scale, size));
}

function walkingForward(g: Half, h: number): Half {
  const direction = Math.sign(h);
  return (t) => g(direction * t);
}

/** The area of a half that begins at a singularity, over the logarithm of the distance from it. */
function singularEndIntegral(g: Half, h: number, scale: number): number {
  const size = Math.abs(h);
  const s = walkingForward(g, h);
  const start = probeStep(h, scale);
  const law = powerLawFit(s, start);
  if (law && law.exponent <= STEEPEST_EXPONENT) return raiseCalcError("DOMAIN");
  const atStart = law ? (law.value * start) / (law.exponent + 1) : (valueAt(s, start) ?? 0) * start;
  const near = Number.isFinite(atStart) ? atStart : 0;
  const span = Math.log(size / start);
  const far = areaOf(
    (u) => {
      const x = start * Math.exp(span * u);
      const value = s(x);
      return value === 0 ? 0 : value * x * span;
    },
    0,
    1,
  );
  return Number.isFinite(far) ? Math.sign(h) * (far + near) : raiseCalcError("DOMAIN");
}

/** The same, or nothing where another way may still succeed. */
function trySingularEnd(g: Half, h: number, scale: number): number | undefined {
  try {
    return singularEndIntegral(g, h, scale);
  } catch (thrown) {
    if (isCalcError(thrown) && thrown.kind === "DOMAIN") throw thrown;
    return undefined;
  }
}

interface EdgeProbe {
  readonly outer: number;
  readonly inner: number;
  readonly looksSingular: boolean;
}

/** Distance times height on both sides of a point, far and near: where it doesn't shrink, the area is infinite. */
function probeEdge(g: Half, at: number, h: number): EdgeProbe {
  const most = (distance: number): number => {
    const heights = [at + distance, at - distance]
      .map((t) => valueAt(g, t))
      .filter((value) => value !== undefined)
      .map((value) => (Number.isFinite(value) ? Math.abs(value) * distance : Number.POSITIVE_INFINITY));
    return Math.max(0, ...heights);
  };
  const outer = most(Math.abs(h) * 1e-5);
  const inner = most(Math.abs(h) * 1e-10);
  const looksSingular = inner === Number.POSITIVE_INFINITY || (outer > 0 && inner >= 0.5 * outer);
  return { outer, inner, looksSingular };
}

/** Where |g| is largest between the ends, or has no value. */
function steepestPoint(g: Half, h: number): number | undefined {
  let highest = -1;
  let found: number | undefined;
  for (let k = 1; k < SCANNED_POINTS; k++) {
    const value = valueAt(g, (h * k) / SCANNED_POINTS);
    if (value === undefined) continue;
    if (!Number.isFinite(value)) {
      found = k;
      break;
    }
    if (Math.abs(value) > highest) [highest, found] = [Math.abs(value), k];
  }
  if (found === undefined) return undefined;
  const height = (t: number): number => {
    const value = valueAt(g, t);
    if (value === undefined) return Number.POSITIVE_INFINITY;
    return Number.isNaN(value) ? -1 : Math.abs(value);
  };
  let left = (h * (found - 1)) / SCANNED_POINTS;
  let right = (h * Math.min(found + 1, SCANNED_POINTS)) / SCANNED_POINTS;
  for (let round = 0; round < 120 && left !== right; round++) {
    const third = (right - left) / 3;
    const [first, second] = [left + third, right - third];
    if (height(first) < height(second)) left = first;
    else right = second;
  }
  return (left + right) / 2;
}

function findInteriorSingularity(g: Half, h: number): SplitAt | undefined {
  const size = Math.abs(h);
  const at = steepestPoint(g, h);
  if (at === undefined) return undefined;
  const { outer, inner, looksSingular } = probeEdge(g, at, h);
  if (looksSingular) {
    const step = Math.min(size * 1e-6, Math.abs(at) * 1e-6) || size * 1e-6;
    const laws = [1, -1].map((side) => powerLawFit((t) => g(at + side * t), step)).filter((law) => law);
    if (laws.length === 0 || laws.some((law) => law!.exponent <= -0.9999)) return raiseCalcError("DOMAIN");
  }
  if (!(outer > 0 && inner > 1e-4 * outer && Math.abs(at) > 1e-9 * size)) return undefined;
  return { offset: Math.abs(h - at) <= 1e-9 * size ? h : at };
}

function fallbackIntegral(g: Half, h: number, failure: unknown, scale: number): number | SplitAt {
  const { outer, inner, looksSingular } = probeEdge(g, 0, h);
  if (inner > 0.001 * outer || looksSingular) {
    const law = powerLawFit(walkingForward(g, h), probeStep(h, scale));
    if (law ? law.exponent <= STEEPEST_EXPONENT : looksSingular) return raiseCalcError("DOMAIN");
    const area = trySingularEnd(g, h, scale);
    if (area !== undefined) return area;
  }
  const split = findInteriorSingularity(g, h);
  if (split) return split;
  throw failure;
}

/** `end` is the x, or −x, where t is 0: functions jump at whole numbers of x, where the integrator looks for it. */
function integrateHalf(g: Half, h: number, scale: number, end: number): number | SplitAt {
  const law = powerLawFit(walkingForward(g, h), probeStep(h, scale));
  const area = law && law.exponent < -0.25 ? trySingularEnd(g, h, scale) : undefined;
  if (area !== undefined) return area;
  try {
    return areaOf((x) => g(x - end), end, end + h);
  } catch (thrown) {
    const failure = thrown instanceof RangeError ? toCalcError(thrown) : thrown;
    if (!isCalcError(failure) || !SINGULAR_KINDS.includes(failure.kind)) throw failure;
    return fallbackIntegral(g, h, failure, scale);
  }
}

/** The number that a person would type for a singular point which was found by search: 0.5 for 0.49999999999998. */
function typedPoint(f: FunctionOfX, found: DecNum): DecNum {
  const tolerance = found.abs().plus(1).times(1e-12);
  for (let digits = 1; digits <= 15; digits++) {
    const short = found.toSignificantDigits(digits);
    if (short.minus(found).abs().gt(tolerance)) continue;
    try {
      if (Number.isFinite(f(short))) continue;
    } catch {
      // No value there: this is the point.
    }
    return short;
  }
  return found;
}

/** True when the area is only what rounding left of parts that cancel, as for sin over a full turn. */
function cancels(halves: readonly Half[], h: number, area: number): boolean {
  if (area === 0 || Math.abs(area) >= 1e-9 * Math.max(1, Math.abs(h))) return false;
  let total = 0;
  let finite = 0;
  for (const g of halves) {
    for (let k = 0; k < CANCELLATION_POINTS; k++) {
      const value = valueAt(g, ((k + 0.5) * h) / CANCELLATION_POINTS);
      if (value === undefined || !Number.isFinite(value)) continue;
      total += Math.abs(value);
      finite++;
    }
  }
  const size = (total * Math.abs(h)) / CANCELLATION_POINTS;
  return finite > CANCELLATION_POINTS && Math.abs(area) < 1e-12 * size;
}

/**
 * The integral of f from a to b. Both halves are walked from their ends inwards in distances from there, which
 * keep their digits however close a singular end is; a singularity inside splits the interval.
 */
export function nsIntegrate(f: FunctionOfX, a: DecNum, b: DecNum, depth = 0): number {
  if (a.eq(b)) return 0;
  if (DecNum.max(a.abs(), b.abs()).gte(OPEN_END)) {
    return areaOf((x) => f(new DecNum(x)), a.toNumber(), b.toNumber());
  }
  const h = b.minus(a).div(2).toNumber();
  const scale = Math.max(Math.abs(a.toNumber()), Math.abs(b.toNumber()));
  const fromLeft: Half = (t) => f(a.plus(t));
  const fromRight: Half = (t) => f(b.minus(t));

  const splitAt = (point: DecNum): number => {
    if (depth >= MOST_SPLITS) return raiseCalcError("TOL NOT MET");
    const middle = typedPoint(f, point);
    const isInside = middle.gt(DecNum.min(a, b)) && middle.lt(DecNum.max(a, b));
    if (!isInside) return raiseCalcError("TOL NOT MET");
    return nsIntegrate(f, a, middle, depth + 1) + nsIntegrate(f, middle, b, depth + 1);
  };

  const left = integrateHalf(fromLeft, h, scale, a.toNumber());
  if (typeof left === "object") return splitAt(a.plus(left.offset));
  const right = integrateHalf(fromRight, h, scale, -b.toNumber());
  if (typeof right === "object") return splitAt(b.minus(right.offset));
  const area = left + right;
  return cancels([fromLeft, fromRight], h, area) ? 0 : area;
}
