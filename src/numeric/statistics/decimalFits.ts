import { Dec80, toDec80 } from "./dec80.ts";
import { logarithm80 } from "./logarithm80.ts";

export interface PolyFitResult {
  /** The coefficients, constant first. */
  c: number[];
  /** Weighted sum of the squared residuals. */
  sse: number;
  /** Weighted sum of the squares of y about its mean. */
  syy: number;
  /** The correlation coefficient of a straight line; NaN for other degrees. */
  r: number;
  /** Total weight. */
  n: number;
}

export interface TwoParamFit {
  a: number;
  b: number;
  r: number;
}

const ZERO = new Dec80(0);
const NEGLIGIBLE_COEFFICIENT = new Dec80("1e-30");
const NEGLIGIBLE_RESIDUAL = new Dec80("1e-100");

function weights80(count: number, freq?: readonly number[]): Dec80[] {
  if (!freq) return new Array<Dec80>(count).fill(new Dec80(1));
  if (freq.length !== count) throw new RangeError("DIM MISMATCH");
  return freq.map((weight) => {
    if (!(weight >= 0)) throw new RangeError("DOMAIN");
    return toDec80(weight);
  });
}

interface CoreFit {
  coefficients: Dec80[];
  sse: Dec80;
  syy: Dec80;
  r: number;
  total: Dec80;
}

const sumOf = (terms: readonly Dec80[]): Dec80 => terms.reduce((sum, term) => sum.plus(term), ZERO);

/** True when the values hold at least `count` different ones. */
function hasDistinct(values: readonly Dec80[], count: number): boolean {
  const found: Dec80[] = [];
  for (const value of values) {
    if (found.length === count) break;
    if (!found.some((known) => known.eq(value))) found.push(value);
  }
  return found.length === count;
}

function fitCore80(
  allXs: readonly Dec80[],
  allYs: readonly Dec80[],
  allWeights: readonly Dec80[],
  degree: number,
): CoreFit {
  const used = allWeights.map((_, i) => i).filter((i) => !allWeights[i]!.isZero());
  const [xs, ys, weights] = [allXs, allYs, allWeights].map((values) => used.map((i) => values[i]!)) as [
    Dec80[],
    Dec80[],
    Dec80[],
  ];
  if (!hasDistinct(xs, degree + 1)) throw new RangeError("STAT");
  const total = sumOf(weights);
  const meanOf = (values: readonly Dec80[]) => sumOf(values.map((v, i) => v.times(weights[i]!))).div(total);
  // Centres of 15 digits serve as well as the full means, and keep most products short.
  const centre = meanOf(xs).toSignificantDigits(15);
  const yCentre = meanOf(ys).toSignificantDigits(15);
  const us = xs.map((x) => x.minus(centre));
  const vs = ys.map((y) => y.minus(yCentre));

  const size = degree + 1;
  const powerSums = new Array<Dec80>(2 * degree + 1).fill(ZERO);
  const targets = new Array<Dec80>(size).fill(ZERO);
  for (const [i, u] of us.entries()) {
    let power = weights[i]!;
    for (let k = 0; k < powerSums.length; k++) {
      if (k > 0) power = power.times(u);
      powerSums[k] = powerSums[k]!.plus(power);
      if (k < size) targets[k] = targets[k]!.plus(power.times(vs[i]!));
    }
  }
  const matrix = targets.map((_, i) => targets.map((__, j) => powerSums[i + j]!));
  const centred = gaussSolve80(matrix, targets);

  const residuals = us.map((u, i) =>
    vs[i]!.minus(centred.reduceRight((sum, value) => sum.times(u).plus(value))),
  );
  const squares = (values: readonly Dec80[]) =>
    sumOf(values.map((value, i) => value.times(value).times(weights[i]!)));
  const syy = squares(vs).minus(targets[0]!.times(targets[0]!).div(total));
  const coefficients = shiftPolynomial80(centred, centre);
  coefficients[0] = coefficients[0]!.plus(yCentre);
  const r = degree === 1 ? correlation80(powerSums, targets, syy) : Number.NaN;
  return { coefficients, sse: squares(residuals), syy, r, total };
}

/** The correlation from the sums of 1, u and u² and of v and u·v, whatever the centres of u and v. */
function correlation80(powerSums: readonly Dec80[], targets: readonly Dec80[], syy: Dec80): number {
  const [total, su, suu] = powerSums as [Dec80, Dec80, Dec80];
  const [sv, suv] = targets as [Dec80, Dec80];
  const sxx = suu.minus(su.times(su).div(total));
  const sxy = suv.minus(su.times(sv).div(total));
  return sxx.isZero() || syy.isZero() ? Number.NaN : sxy.div(sxx.times(syy).sqrt()).toNumber();
}

/** Gaussian elimination with partial pivoting. */
function gaussSolve80(matrix: readonly (readonly Dec80[])[], targets: readonly Dec80[]): Dec80[] {
  const size = targets.length;
  const rows = matrix.map((row, i) => [...row, targets[i]!]);
  for (let c = 0; c < size; c++) {
    let pivotRow = c;
    for (let i = c + 1; i < size; i++) {
      if (rows[i]![c]!.abs().gt(rows[pivotRow]![c]!.abs())) pivotRow = i;
    }
    [rows[c], rows[pivotRow]] = [rows[pivotRow]!, rows[c]!];
    const pivot = rows[c]![c]!;
    if (pivot.isZero()) throw new RangeError("STAT");
    for (let i = c + 1; i < size; i++) {
      const factor = rows[i]![c]!.div(pivot);
      if (factor.isZero()) continue;
      for (let k = c; k <= size; k++) rows[i]![k] = rows[i]![k]!.minus(factor.times(rows[c]![k]!));
    }
  }
  const solution = new Array<Dec80>(size).fill(ZERO);
  for (let i = size - 1; i >= 0; i--) {
    let rest = rows[i]![size]!;
    for (let k = i + 1; k < size; k++) rest = rest.minus(rows[i]![k]!.times(solution[k]!));
    solution[i] = rest.div(rows[i]![i]!);
  }
  return solution;
}

/** The coefficients in powers of x of a polynomial in powers of x − centre, both constant first. */
function shiftPolynomial80(centred: readonly Dec80[], centre: Dec80): Dec80[] {
  const expanded = new Array<Dec80>(centred.length).fill(ZERO);
  for (const [e, value] of centred.entries()) {
    let term = value;
    for (let t = e; t >= 0; t--) {
      expanded[t] = expanded[t]!.plus(term);
      term = term
        .times(centre)
        .times(-t)
        .div(e - t + 1);
    }
  }
  return expanded;
}

/** Doubles, with 0 for a coefficient that is only what 80 digits left over. */
function cleanCoefficients(coefficients: readonly Dec80[]): number[] {
  const limit = Dec80.max(...coefficients.map((value) => value.abs())).times(NEGLIGIBLE_COEFFICIENT);
  return coefficients.map((value) => (value.abs().lte(limit) ? 0 : value.toNumber()));
}

/** The least-squares polynomial of any degree. */
export function polyFit(
  xs: readonly number[],
  ys: readonly number[],
  freq: readonly number[] | undefined,
  degree: number,
): PolyFitResult {
  const weights = weights80(xs.length, freq);
  const fit = fitCore80(xs.map(toDec80), ys.map(toDec80), weights, degree);
  return {
    c: cleanCoefficients(fit.coefficients),
    sse: fit.sse.lte(fit.syy.times(NEGLIGIBLE_RESIDUAL)) ? 0 : fit.sse.toNumber(),
    syy: fit.syy.toNumber(),
    r: fit.r,
    n: fit.total.toNumber(),
  };
}

function lineFit(
  xs: readonly Dec80[],
  ys: readonly Dec80[],
  freq: readonly number[] | undefined,
): TwoParamFit {
  const { coefficients, r } = fitCore80(xs, ys, weights80(xs.length, freq), 1);
  const [a, b] = cleanCoefficients(coefficients) as [number, number];
  return { a, b, r };
}

/** y = a + b/x. */
export function inverseFit(
  xs: readonly number[],
  ys: readonly number[],
  freq?: readonly number[],
): TwoParamFit {
  if (xs.includes(0)) throw new RangeError("DOMAIN");
  const reciprocals = xs.map((x) => new Dec80(1).div(toDec80(x)));
  return lineFit(reciprocals, ys.map(toDec80), freq);
}

function positiveLogarithm(x: number): Dec80 {
  if (!(x > 0 && x < Number.POSITIVE_INFINITY)) throw new RangeError("DOMAIN");
  return logarithm80(x);
}

/** "ln": y = a + b·ln x. "exp": y = a·e^(bx). "pow": y = a·x^b. */
export function transformedFit(
  kind: "ln" | "exp" | "pow",
  xs: readonly number[],
  ys: readonly number[],
  freq?: readonly number[],
): TwoParamFit {
  const fit = lineFit(
    xs.map(kind === "exp" ? toDec80 : positiveLogarithm),
    ys.map(kind === "ln" ? toDec80 : positiveLogarithm),
    freq,
  );
  return kind === "ln" ? fit : { ...fit, a: toDec80(fit.a).exp().toNumber() };
}
