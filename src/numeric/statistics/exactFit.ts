import { Dec80 } from "./dec80.ts";
import type { ExactList } from "./exactList.ts";
import { exactPoints } from "./exactSums.ts";

/** A least-squares polynomial, worked out in whole numbers: only the results are rounded. */
export interface ExactFit {
  /** The coefficients in powers of x, constant first. */
  readonly coefficients: Dec80[];
  /** The middle of the x, and the coefficients in powers of the distance from it. */
  readonly centre: Dec80;
  readonly centred: Dec80[];
  /** Weighted sum of the squared residuals. */
  readonly sse: Dec80;
  /** Weighted sums of the squares of x and of y about their means. */
  readonly sxx: Dec80;
  readonly syy: Dec80;
  /** The correlation of x and y; NaN when one of them doesn't vary. */
  readonly r: number;
  /** Total weight. */
  readonly total: Dec80;
}

function fraction(numerator: bigint, denominator: bigint, exponent: number): Dec80 {
  return new Dec80(`${numerator}e${exponent}`).div(`${denominator}`);
}

/** Undefined when the points have too few different x. Weights of 0 leave a point out. */
export function fitExactly(x: ExactList, y: ExactList, w: ExactList, degree: number): ExactFit | undefined {
  const size = degree + 1;
  let total = 0n;
  let sumX = 0n;
  w.integers.forEach((weight, i) => {
    total += weight;
    sumX += weight * x.integers[i]!;
  });
  if (total === 0n) return undefined;
  // Any whole number serves as the centre; one in the middle keeps the powers short.
  const centre = sumX / total;

  const powers = new Array<bigint>(2 * degree + 1).fill(0n);
  const targets = new Array<bigint>(size).fill(0n);
  let sumYY = 0n;
  w.integers.forEach((weight, i) => {
    if (weight === 0n) return;
    const u = x.integers[i]! - centre;
    const v = y.integers[i]!;
    sumYY += weight * v * v;
    let power = weight;
    for (let k = 0; k < powers.length; k++) {
      if (k > 0) power *= u;
      powers[k]! += power;
      if (k < size) targets[k]! += power * v;
    }
  });

  const solution = solveExactly(
    targets.map((target, i) => [...targets.map((_, j) => powers[i + j]!), target]),
  );
  if (!solution) return undefined;
  const { numerators, denominator } = solution;
  const coefficient = (numerator: bigint, power: number) =>
    fraction(numerator, denominator, y.exponent - power * x.exponent);
  const explained = numerators.reduce((sum, numerator, k) => sum + numerator * targets[k]!, 0n);
  const squareExponent = w.exponent + 2 * y.exponent;
  const [, sumU = 0n, sumUU = 0n] = powers;
  const [sumY = 0n, sumUY = 0n] = targets;
  const varianceX = total * sumUU - sumU * sumU;
  const varianceY = total * sumYY - sumY * sumY;
  const product = new Dec80(`${varianceX * varianceY}`).sqrt();
  return {
    coefficients: shiftExactly(numerators, -centre).map(coefficient),
    centre: new Dec80(`${centre}e${x.exponent}`),
    centred: numerators.map(coefficient),
    sse: fraction(denominator * sumYY - explained, denominator, squareExponent),
    sxx: fraction(varianceX, total, w.exponent + 2 * x.exponent),
    syy: fraction(varianceY, total, squareExponent),
    r: product.isZero() ? Number.NaN : new Dec80(`${total * sumUY - sumU * sumY}`).div(product).toNumber(),
    total: new Dec80(`${total}e${w.exponent}`),
  };
}

/** The same for plain data. A value that is no finite number makes the whole fit unknown, as it does any sum. */
export function fitPoints(
  xs: readonly number[],
  ys: readonly number[],
  weights: readonly number[],
  degree: number,
): ExactFit | undefined {
  const points = exactPoints(xs, ys, weights);
  if (points) return fitExactly(points.x, points.y, points.w, degree);
  const unknown = new Dec80(Number.NaN);
  const coefficients = new Array<Dec80>(degree + 1).fill(unknown);
  return {
    coefficients,
    centred: coefficients,
    centre: unknown,
    sse: unknown,
    sxx: unknown,
    syy: unknown,
    r: Number.NaN,
    total: unknown,
  };
}

/** Bareiss elimination: every division comes out even, so no fraction is ever needed on the way. */
function solveExactly(rows: bigint[][]): { numerators: bigint[]; denominator: bigint } | undefined {
  const size = rows.length;
  let divisor = 1n;
  for (let c = 0; c < size; c++) {
    const pivotRow = rows.findIndex((row, i) => i >= c && row[c] !== 0n);
    if (pivotRow < 0) return undefined;
    [rows[c], rows[pivotRow]] = [rows[pivotRow]!, rows[c]!];
    const pivot = rows[c]![c]!;
    rows.forEach((row, i) => {
      if (i === c) return;
      const factor = row[c]!;
      rows[i] = row.map((value, k) => (value * pivot - factor * rows[c]![k]!) / divisor);
    });
    divisor = pivot;
  }
  return { numerators: rows.map((row) => row[size]!), denominator: divisor };
}

/** The coefficients of p(x + shift), constant first like those of p. */
function shiftExactly(coefficients: readonly bigint[], shift: bigint): bigint[] {
  const shifted = [...coefficients];
  for (let first = shifted.length - 1; first > 0; first--) {
    for (let i = first - 1; i < shifted.length - 1; i++) shifted[i]! += shift * shifted[i + 1]!;
  }
  return shifted;
}
