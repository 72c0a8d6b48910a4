import { numlibFail } from "../errors.ts";
import { openBound } from "./intervalProbability.ts";
import { requireDomain } from "./requirements.ts";
import { type RealFunction, safeEval } from "./safeEval.ts";
import { snapDecimal } from "./shortDecimal.ts";

export interface IntegrationPanel {
  readonly a: number;
  readonly b: number;
  /** The 15-point Kronrod estimate. */
  readonly k: number;
  /** Its distance from the 7-point Gauss estimate. */
  readonly err: number;
}

export interface IntegralResult {
  readonly value: number;
  readonly error: number;
  readonly evaluations: number;
}

/** Abscissa, Kronrod weight, Gauss weight (0 where the Gauss rule has no point). */
const NODES: readonly (readonly [x: number, kronrod: number, gauss: number])[] = [
  [0.9914553711208126, 0.022935322010529224, 0],
  [0.9491079123427585, 0.06309209262997856, 0.1294849661688697],
  [0.8648644233597691, 0.10479001032225019, 0],
  [0.7415311855993945, 0.14065325971552592, 0.27970539148927664],
  [0.5860872354676911, 0.1690047266392679, 0],
  [0.4058451513773972, 0.19035057806478542, 0.3818300505051189],
  [0.20778495500789848, 0.20443294007529889, 0],
];
const CENTRE_KRONROD = 0.20948214108472782;
const CENTRE_GAUSS = 0.4179591836734694;
const MOST_PANELS = 4000;
/** How much of the summed panel sizes is rounding when f returns full doubles. */
const DOUBLE_NOISE = 1e-15;

export function gaussKronrodPanel(f: RealFunction, a: number, b: number): IntegrationPanel {
  const centre = (a + b) / 2;
  const half = (b - a) / 2;
  const inside = (x: number) => (x > a && x < b ? f(x) : 0);
  const middle = f(centre);
  let kronrod = middle * CENTRE_KRONROD;
  let gauss = middle * CENTRE_GAUSS;
  for (const [x, kronrodWeight, gaussWeight] of NODES) {
    const outermost = x > 0.99;
    const left = outermost ? a + half * (1 - x) : centre - half * x;
    const right = outermost ? b - half * (1 - x) : centre + half * x;
    const pair = inside(left) + inside(right);
    kronrod += pair * kronrodWeight;
    // A zero weight must not meet an infinite value.
    if (gaussWeight > 0) gauss += pair * gaussWeight;
  }
  return { a, b, k: kronrod * half, err: Math.abs(kronrod * half - gauss * half) };
}

const MOST_PIECES = 20;

/**
 * Where an interval is cut before the first look at it: the points of a single panel agree by chance on a staircase,
 * or all miss a narrow bell. Functions that people type jump at whole numbers, and those of a wide interval live
 * near 0.
 */
function firstCuts(a: number, b: number): number[] {
  let step = 1;
  for (let i = 0; b - a > MOST_PIECES * step; i++) step *= i % 3 === 1 ? 2.5 : 2;
  const cuts = [Math.ceil(a), Math.floor(b)];
  for (let size = 1; size < step; size *= 10) cuts.push(-size, size);
  for (let i = 0; i < MOST_PIECES; i++) cuts.push((Math.ceil(a / step) + i) * step);
  return cuts;
}

let integralsBegun = 0;

/** There each point is so dear that the first look has to do with few. */
function holdsIntegral(f: RealFunction, x: number): boolean {
  const before = integralsBegun;
  safeEval(f, x);
  return integralsBegun > before;
}

function adaptiveIntegrate(
  f: RealFunction,
  a: number,
  b: number,
  tol: number,
  noise = DOUBLE_NOISE,
): IntegralResult {
  integralsBegun++;
  // A singular end may be left out, but only the very end: a margin would give 1/x a finite integral from 0.
  const guarded = (x: number) => {
    const value = f(x);
    return (x === a || x === b) && !Number.isFinite(value) ? 0 : value;
  };
  const inside = holdsIntegral(f, (a + b) / 2) ? [] : firstCuts(a, b).filter((x) => x > a && x < b);
  const places = [...new Set([a, ...inside, b])].sort((p, q) => p - q);
  const panels = places.slice(1).map((to, i) => gaussKronrodPanel(guarded, places[i]!, to));
  for (let evaluations = 15 * panels.length; ; evaluations += 30) {
    let value = 0;
    let magnitude = 0;
    let error = 0;
    let worst = 0;
    for (let i = 0; i < panels.length; i++) {
      const panel = panels[i]!;
      value += panel.k;
      magnitude += Math.abs(panel.k);
      error += panel.err;
      if (panel.err > panels[worst]!.err) worst = i;
    }
    if (!Number.isFinite(value)) numlibFail("DIVIDE BY 0");
    const target = Math.max(Math.min(tol, 1e-10 * magnitude), noise * magnitude, 1e-300);
    const { a: left, b: right } = panels[worst]!;
    // At the roundest place near the middle: a staircase is exact between its steps, and only there.
    const middle = snapDecimal((left + right) / 2, (right - left) / 4);
    const canSplit = panels.length < MOST_PANELS && middle > left && middle < right;
    if (error <= target || !canSplit) {
      if (error > target && error > tol) numlibFail("TOL NOT MET");
      // What is left of parts that cancel, as those of a full wave do, is rounding.
      return { value: Math.abs(value) < 10 * noise * magnitude ? 0 : value, error, evaluations };
    }
    panels.splice(
      worst,
      1,
      gaussKronrodPanel(guarded, left, middle),
      gaussKronrodPanel(guarded, middle, right),
    );
  }
}

/**
 * The integral between any limits, infinite ones included. An f that returns rounded values needs their relative
 * error as `noise`: splitting panels never brings the estimate below it.
 */
export function integrate(
  f: RealFunction,
  a: number,
  b: number,
  tol = 1e-5,
  noise = DOUBLE_NOISE,
): IntegralResult {
  requireDomain(tol > 0 && !Number.isNaN(a) && !Number.isNaN(b));
  if (a === b) return { value: 0, error: 0, evaluations: 0 };
  if (a > b) {
    const forward = integrate(f, b, a, tol, noise);
    return { ...forward, value: 0 - forward.value };
  }
  if (a === Number.NEGATIVE_INFINITY || b === Number.POSITIVE_INFINITY) {
    return integrateOpen(f, a, b, tol, noise);
  }
  return integrateStandIn(f, a, b, tol, noise) ?? integrateClosed(f, a, b, tol, noise);
}

/**
 * People type ±1E99 for an open end. Taken by the letter, every sample of e^(−x²) is 0 there and so would be
 * the answer; an integral that exists only up to 1E99 still gets its value by the letter.
 */
function integrateStandIn(
  f: RealFunction,
  a: number,
  b: number,
  tol: number,
  noise: number,
): IntegralResult | undefined {
  const from = openBound(a);
  const to = openBound(b);
  if (from === a && to === b) return undefined;
  try {
    return integrateOpen(f, from, to, tol, noise);
  } catch {
    return undefined;
  }
}

function integrateClosed(f: RealFunction, a: number, b: number, tol: number, noise: number): IntegralResult {
  try {
    return adaptiveIntegrate(f, a, b, tol, noise);
  } catch (failure) {
    try {
      return adaptiveIntegrate(clusteredAtEnds(f, a, b), 0, 1, tol, noise);
    } catch {
      throw failure;
    }
  }
}

export function integrateValue(f: RealFunction, a: number, b: number, tol = 1e-5): number {
  return integrate(f, a, b, tol).value;
}

/** Where f has died out, the infinite weight of a far point must not revive it. */
function weighted(value: number, weight: number): number {
  return value === 0 ? 0 : value * weight;
}

function integrateOpen(f: RealFunction, a: number, b: number, tol: number, noise: number): IntegralResult {
  if (Number.isFinite(a)) {
    return integrate((t) => weighted(f(a + t / (1 - t)), 1 / (1 - t) ** 2), 0, 1, tol, noise);
  }
  if (Number.isFinite(b)) return integrateOpen((x) => f(-x), -b, Number.POSITIVE_INFINITY, tol, noise);
  const overLine = (t: number) => {
    const shrink = (1 - t) * (1 + t);
    return weighted(f(t / shrink), (1 + t * t) / shrink ** 2);
  };
  return integrate(overLine, -1, 1, tol, noise);
}

/** f over [0, 1] through x = a + (b − a)·t²·(3 − 2t), which crowds the points at both ends. */
function clusteredAtEnds(f: RealFunction, a: number, b: number): RealFunction {
  const length = b - a;
  return (t) => {
    const rest = 1 - t;
    const x = t <= 0.5 ? a + length * t * t * (3 - 2 * t) : b - length * rest * rest * (3 - 2 * rest);
    // Points that round onto an end hide what f does there; a divergent integral would seem to settle.
    if (x === a || x === b) return Number.NaN;
    return weighted(f(x), 6 * length * t * rest);
  };
}
