import { solveColumns } from "./leastSquares.ts";

export interface WaveFit {
  readonly A: number;
  readonly B: number;
  readonly D: number;
  readonly sse: number;
}

/** The best A·sin(ωx) + B·cos(ωx) + D for a fixed ω. */
export function fitAtFrequency(xs: readonly number[], ys: readonly number[], omega: number): WaveFit {
  const count = xs.length;
  const sines = new Float64Array(count);
  const cosines = new Float64Array(count);
  for (let i = 0; i < count; i++) {
    sines[i] = Math.sin(omega * xs[i]!);
    cosines[i] = Math.cos(omega * xs[i]!);
  }
  // At the highest frequency all x can be zeros of the sine: what is left of it is rounding noise, which a
  // factor of 1e16 would "fit" to anything.
  const waves = [sines, cosines].filter((wave) => wave.some((value) => Math.abs(value) > 1e-9));
  const columns = [...waves.map((wave) => wave.slice()), new Float64Array(count).fill(1)];
  try {
    const solution = solveColumns(columns, new Float64Array(ys));
    const factorOf = (wave: (typeof waves)[number]) => solution[waves.indexOf(wave)] ?? 0;
    const [A, B, D] = [factorOf(sines), factorOf(cosines), solution[waves.length]!];
    let sse = 0;
    for (let i = 0; i < count; i++) sse += (ys[i]! - (A * sines[i]! + B * cosines[i]! + D)) ** 2;
    return { A, B, D, sse };
  } catch {
    return { A: 0, B: 0, D: 0, sse: Number.POSITIVE_INFINITY };
  }
}

const SCAN_STEPS = 4000;
/** More than the estimate of an explained share can be wrong by. */
const SHARE_MARGIN = 1e-5;

/**
 * The frequency whose wave fits best among 4001 between the two ends. Fitting them all takes a quarter of a
 * second for 999 points, so an estimate first drops those that cannot win.
 */
export function scanFrequencies(
  xs: readonly number[],
  ys: readonly number[],
  lowest: number,
  highest: number,
): number {
  // Every wave of no height fits a constant, and none could be dropped.
  if (ys.every((y) => y === ys[0])) return lowest;
  const omegas = Array.from(
    { length: SCAN_STEPS + 1 },
    (_, i) => lowest * (highest / lowest) ** (i / SCAN_STEPS),
  );
  const points = pointsInRounds(xs, ys);
  let most = 0;
  const explained = omegas.map((omega) => {
    const share = explainedShare(points, omega, most - 2 * SHARE_MARGIN);
    if (share <= 1) most = Math.max(most, share);
    return share;
  });
  let best = lowest;
  let bestSse = Number.POSITIVE_INFINITY;
  omegas.forEach((omega, i) => {
    if (explained[i]! < most - SHARE_MARGIN) return;
    const { sse } = fitAtFrequency(xs, ys, omega);
    if (sse < bestSse) [best, bestSse] = [omega, sse];
  });
  return best;
}

const ROUNDS = 4;

interface RoundedPoints {
  readonly x: Float64Array;
  /** Measured from their mean. */
  readonly y: Float64Array;
  /** The sum of y² over all points. */
  readonly variation: number;
}

/** Every fourth point, then the points after these, and so on: the first round already shows the whole curve. */
function pointsInRounds(xs: readonly number[], ys: readonly number[]): RoundedPoints {
  const mean = ys.reduce((sum, value) => sum + value, 0) / ys.length;
  const order = Array.from({ length: ROUNDS }, (_, round) =>
    Array.from(xs.keys()).filter((i) => i % ROUNDS === round),
  ).flat();
  const y = Float64Array.from(order, (i) => ys[i]! - mean);
  const variation = y.reduce((sum, value) => sum + value * value, 0);
  return { x: Float64Array.from(order, (i) => xs[i]!), y, variation };
}

const TURN_PARTS = 4096;
const PART = (2 * Math.PI) / TURN_PARTS;
const SINES = Float64Array.from({ length: TURN_PARTS }, (_, i) => Math.sin(i * PART));
const COSINES = Float64Array.from({ length: TURN_PARTS }, (_, i) => Math.cos(i * PART));

/**
 * The share of the variation of y that a frequency's wave explains, right to about nine digits. NaN where
 * sine and cosine are nearly the same column, and the sums can't tell.
 *
 * What some of the points leave unexplained, all of them leave at least: as soon as the share can't reach
 * `enough` any more, its upper limit is the answer and the other points stay unread.
 */
function explainedShare({ x, y, variation }: RoundedPoints, omega: number, enough: number): number {
  const parts = omega / PART;
  let share = Number.NaN;
  let s = 0;
  let c = 0;
  let ss = 0;
  let sc = 0;
  let sy = 0;
  let cy = 0;
  let ySum = 0;
  let yy = 0;
  let i = 0;
  for (let round = 1; round <= ROUNDS; round++) {
    const count = Math.ceil((x.length * round) / ROUNDS);
    for (; i < count; i++) {
      const turned = parts * x[i]!;
      const whole = Math.floor(turned);
      const rest = (turned - whole) * PART;
      const near = whole & (TURN_PARTS - 1);
      const shrink = 1 - (rest * rest) / 2;
      const sine = SINES[near]! * shrink + COSINES[near]! * rest;
      const cosine = COSINES[near]! * shrink - SINES[near]! * rest;
      const value = y[i]!;
      s += sine;
      c += cosine;
      ss += sine * sine;
      sc += sine * cosine;
      sy += sine * value;
      cy += cosine * value;
      ySum += value;
      yy += value * value;
    }
    const varianceS = ss - (s * s) / count;
    const varianceC = count - ss - (c * c) / count;
    const covariance = sc - (s * c) / count;
    const determinant = varianceS * varianceC - covariance * covariance;
    share = Number.NaN;
    if (!(determinant > 1e-4 * count * count)) continue;
    const withS = sy - (s * ySum) / count;
    const withC = cy - (c * ySum) / count;
    const square = withS * withS * varianceC - 2 * withS * withC * covariance + withC * withC * varianceS;
    const unexplained = yy - (ySum * ySum) / count - square / determinant;
    share = 1 - unexplained / variation;
    if (share < enough) break;
  }
  return share;
}
