import { integrateValue, numlibCodeOf } from "../../numeric/index.ts";
import { spendSteps } from "./effort.ts";
import { type GraphEntry, type GraphValue, isList, isPoint, toNumber } from "./graphValue.ts";

type RealFunction = (x: number) => number;

/** The derivatives that are being computed around this moment; each one inside another costs ten times more. */
let depth = 0;
/** Set when a derivative was computed inside the samples of another. */
let sawInner = false;

const MOST_PASSES = 6;
const MOST_NESTED_PASSES = 3;
/** Beside the edge of a domain. */
const MOST_EDGE_PASSES = 7;
/** How much of the largest sample may be rounding. */
const NOISE = 1e-10;
/** As a share of the slope: two estimates that agree this well have no pieces between them. */
const SAME = 1e-10;
/** As a share of what f changes beside x: a slope below it is level. */
const LEVEL = 1e-6;
/** Irregular fractions of the step, where a corner can't hide behind the symmetry of the samples. */
const CHECKS = [0.3819660112501051, 0.723606797749979];

/** The slope of f at x; NaN at corners, jumps and wherever there is none. */
function slope(f: RealFunction, x: number): number {
  if (depth > 0) sawInner = true;
  depth++;
  try {
    return search(f, x);
  } finally {
    depth--;
  }
}

function search(f: RealFunction, x: number): number {
  const middle = f(x);
  if (!Number.isFinite(middle)) return Number.NaN;
  let passes = depth > 1 ? MOST_NESTED_PASSES : MOST_PASSES;
  let h = 0.001 * Math.max(1, Math.abs(x));
  let lastGap = Number.NaN;
  let found = Number.NaN;
  for (let pass = 0; pass < passes; pass++, h /= 16) {
    spendSteps(10);
    const outerSawInner = sawInner;
    sawInner = false;
    const samples = [2 * h, h, h / 2, -h / 2, -h, -2 * h].map((step) => f(x + step));
    const isNested = sawInner;
    sawInner ||= outerSawInner;
    if (isNested) passes = Math.min(passes, MOST_NESTED_PASSES);
    if (!samples.every(Number.isFinite)) {
      if (!isNested) passes = MOST_EDGE_PASSES;
      continue;
    }
    const [up2, up, upHalf, downHalf, down, down2] = samples as [
      number,
      number,
      number,
      number,
      number,
      number,
    ];
    const coarse = (8 * (up - down) - (up2 - down2)) / (12 * h);
    const fine = (8 * (upHalf - downHalf) - (up - down)) / (6 * h);
    const right = (4 * upHalf - 3 * middle - up) / h;
    const left = (3 * middle - 4 * downHalf + down) / h;
    // From a cubic on each side: these also hold where two pieces meet without a corner.
    const rightSlope = (32 * upHalf - 21 * middle - 12 * up + up2) / (6 * h);
    const leftSlope = (21 * middle - 32 * downHalf + 12 * down - down2) / (6 * h);
    const sidesMean = (rightSlope + leftSlope) / 2;
    const change = Math.max(...samples.map((value) => Math.abs(value - middle))) / h;
    const isLevel = Math.max(Math.abs(rightSlope), Math.abs(leftSlope)) < LEVEL * change;
    const third = Math.abs(up2 - 2 * up + 2 * down - down2) / (2 * h ** 3);
    const size = 0.001 * Math.max(Math.abs(coarse), Math.abs(fine));
    const largest = Math.max(Math.abs(middle), ...samples.map(Math.abs));
    const allowance = size + (NOISE * largest) / h;
    const gap = Math.abs(right - left);
    // The two sides of a flat bottom such as that of x⁴ agree ever better; at a corner they never do.
    const sidesAgree = gap <= allowance + h * h * third || gap <= lastGap / 64;
    lastGap = gap;
    const value = fine + (fine - coarse) / 15;
    const isSmooth = sidesAgree && Math.abs(coarse - fine) <= allowance;
    const holds =
      isSmooth &&
      CHECKS.every((share) => {
        const r = share * h;
        const [above, below] = [f(x + r), f(x - r)];
        const noise = (NOISE * Math.max(largest, Math.abs(above), Math.abs(below))) / r;
        return Math.abs((above - below) / (2 * r) - value) <= size + noise + r * r * third;
      });
    // Where x² goes over into x³, the estimates never agree: all that they share is the level slope.
    if (holds ? Math.abs(value) <= NOISE * change : isLevel) return 0;
    if (!holds) continue;
    const rounding = (4e-15 * largest) / h;
    if (Math.abs(value - sidesMean) <= SAME * Math.abs(value) + rounding) return value;
    // The pieces of a joint, or a fast wave: the next pass is closer.
    if (Number.isFinite(found)) return sidesMean;
    found = sidesMean;
  }
  return found;
}

/** The derivative of f at x, entry by entry for lists and coordinate by coordinate for points. */
export function graphDerivative(f: (x: number) => GraphValue, x: number): GraphValue {
  // The entries of a list share their samples.
  const known = new Map<number, GraphValue>();
  const at = (u: number) => {
    const value = known.get(u) ?? f(u);
    known.set(u, value);
    return value;
  };
  const ofEntry = (entry: GraphEntry, read: (u: number) => GraphEntry | undefined): GraphEntry => {
    const coordinate = (name: "x" | "y") => (u: number) => {
      const point = read(u);
      return isPoint(point) ? point[name] : Number.NaN;
    };
    if (isPoint(entry)) return { x: slope(coordinate("x"), x), y: slope(coordinate("y"), x) };
    return slope((u) => toNumber(read(u)), x);
  };
  const here = at(x);
  if (!isList(here)) return ofEntry(here, (u) => at(u) as GraphEntry);
  return here.map((entry, index) => ofEntry(entry, (u) => (at(u) as readonly GraphEntry[])[index]));
}

/** The same for a function that only gives numbers; `order` times. */
export function numberDerivative(f: RealFunction, x: number, order = 1): number {
  return order === 1 ? slope(f, x) : slope((u) => numberDerivative(f, u, order - 1), x);
}

/** What a formula comes near on both sides of x; NaN when the sides differ or run away. */
function limitOf(formula: RealFunction, x: number): number {
  const e = Math.max(Math.abs(x) * 2 ** -40, 1e-30);
  const values = [x - e, x + e, x + 2 * e].map(formula) as [number, number, number];
  if (values.every((value) => Math.abs(value) < 1e-10)) return 0;
  const [left, right, further] = values;
  const isSettled = Math.max(Math.abs(left - right), Math.abs(further - right)) <= 1e-9 * Math.abs(right);
  return isSettled ? (left + right) / 2 : Number.NaN;
}

/**
 * The derivative of f by its formula, which has all digits. Where the formula alone has no value, as that of x·|x|
 * has none at 0, the derivative is what it comes near.
 */
export function formulaDerivative(formula: RealFunction, f: RealFunction, x: number, order: number): number {
  const slope = formula(x);
  // The formula of ln x also has values where ln x has none.
  if (!Number.isFinite(f(x))) return Number.NaN;
  if (Number.isFinite(slope)) return slope;
  const limit = limitOf(formula, x);
  return Number.isFinite(limit) ? limit : numberDerivative(f, x, order);
}

export function graphIntegral(f: RealFunction, a: number, b: number): number {
  const counted = (x: number) => {
    spendSteps(1);
    return f(x);
  };
  try {
    const value = integrateValue(counted, a, b, 1e-9);
    return Number.isFinite(value) ? value : Number.NaN;
  } catch (thrown) {
    if (numlibCodeOf(thrown) === undefined) throw thrown;
    return Number.NaN;
  }
}
