import { CasError } from "../../cas/index.ts";
import { expReg, linRegAXB, quadReg } from "../../numeric/index.ts";
import type { PlotFunction } from "../plots/plotSpec.ts";

export type FitKind = "lin" | "quad" | "exp";

export interface NotebookFit {
  readonly kind: FitKind;
  readonly f: PlotFunction;
  readonly coef: readonly number[];
  readonly r2: number;
  /** The function of x for the symbolic engine. */
  readonly expr: string;
  /** The equation for people. */
  readonly label: string;
}

const largest = (values: readonly number[]): number =>
  values.reduce((size, value) => Math.max(size, Math.abs(value)), 0);

const FIT_DIGITS = 10;

/** A number in the input language, as short as its digits allow. */
function fitNumberText(value: number, digits: number): string {
  if (!Number.isFinite(value)) return "undef";
  const rounded = Number(value.toPrecision(Math.min(17, digits)));
  const text = String(rounded).replace("e", "E").replace("+", "");
  return rounded < 0 ? `(${text})` : text;
}

/** A number in a label: a reader gets four digits. */
function fitLabelNumber(value: number): string {
  return Number.isFinite(value) ? String(Number(value.toPrecision(4))).replace("-", "−") : "?";
}

const signedTerm = (value: number): string => ` ${value < 0 ? "−" : "+"} ${fitLabelNumber(Math.abs(value))}`;

interface FittedCurve {
  readonly f: PlotFunction;
  readonly coef: readonly number[];
  readonly r2: number | undefined;
}

interface FitModel {
  readonly fewestPoints: number;
  readonly fit: (xs: readonly number[], ys: readonly number[]) => FittedCurve;
  readonly expr: (...numbers: string[]) => string;
  readonly label: (a: number, b: number, c: number) => string;
  /** How much larger than the answer the numbers on the way to it are: as many more digits they need. */
  readonly spread: (coef: readonly number[], xs: readonly number[], ys: readonly number[]) => number;
}

/** The share of each term of a polynomial in its largest value. */
function shares(coef: readonly number[], xs: readonly number[], ys: readonly number[]): number[] {
  const [x, y] = [largest(xs), largest(ys)];
  return coef.map((value, place) => (Math.abs(value) * x ** (coef.length - 1 - place)) / y);
}

/** What rounding has left of a coefficient that is 0 would show as a term. */
const NOISE = 1e-12;

function withoutNoise(coef: readonly number[], xs: readonly number[], ys: readonly number[]): number[] {
  const sizes = shares(coef, xs, ys);
  return coef.map((value, place) => (sizes[place]! < NOISE ? 0 : value));
}

const polynomialSpread: FitModel["spread"] = (...fit) => largest(shares(...fit));

const models: Readonly<Record<FitKind, FitModel>> = {
  lin: {
    fewestPoints: 2,
    fit: (xs, ys) => {
      const { coef, r2 } = linRegAXB(xs, ys);
      const [a = 0, b = 0] = withoutNoise([coef.a!, coef.b!], xs, ys);
      return { f: (x) => a * x + b, coef: [a, b], r2 };
    },
    expr: (a, b) => `(${a}*x+${b})`,
    label: (a, b) => `y = ${fitLabelNumber(a)}x${signedTerm(b)}`,
    spread: polynomialSpread,
  },
  quad: {
    fewestPoints: 3,
    fit: (xs, ys) => {
      const { coef, eq, R2 } = quadReg(xs, ys);
      // Far from 0 the terms cancel each other, so the curve is drawn from the regression's own form.
      const isLevel = Number.isNaN(R2);
      return { f: eq, coef: withoutNoise([coef.a!, coef.b!, coef.c!], xs, ys), r2: isLevel ? 1 : R2 };
    },
    expr: (a, b, c) => `(${a}*x^2+${b}*x+${c})`,
    label: (a, b, c) => `y = ${fitLabelNumber(a)}x²${signedTerm(b)}x${signedTerm(c)}`,
    spread: polynomialSpread,
  },
  exp: {
    fewestPoints: 2,
    fit: (xs, ys) => {
      const { coef, eq, r2 } = expReg(xs, ys);
      return { f: eq, coef: [coef.a!, coef.b!], r2 };
    },
    expr: (a, b) => `(${a}*${b}^x)`,
    label: (a, b) => `y = ${fitLabelNumber(a)}·${fitLabelNumber(b)}^x`,
    spread: (_coef, xs) => largest(xs),
  },
};

export function fitNotebookRegression(
  kind: FitKind,
  xs: readonly number[],
  ys: readonly number[],
): NotebookFit {
  if (xs.length !== ys.length) throw new CasError("Dimension mismatch");
  const isKept = xs.map((x, i) => Number.isFinite(x) && Number.isFinite(ys[i]));
  const keptXs = xs.filter((_, i) => isKept[i]);
  const keptYs = ys.filter((_, i) => isKept[i]);
  const model = models[kind];
  if (keptXs.length < model.fewestPoints) throw new CasError("Not enough data");
  let curve: FittedCurve;
  try {
    curve = model.fit(keptXs, keptYs);
  } catch {
    const needsLogarithms = kind === "exp" && keptYs.some((y) => y <= 0);
    throw new CasError(needsLogarithms ? "Exponential fit needs y > 0" : "Fit failed");
  }
  const { f, coef, r2 = Number.NaN } = curve;
  const [a = 0, b = 0, c = 0] = coef;
  const lost = Math.ceil(Math.log10(Math.max(1, model.spread(coef, keptXs, keptYs) || 1)));
  const numbers = coef.map((value) => fitNumberText(value, FIT_DIGITS + lost));
  return { kind, f, coef, r2, expr: model.expr(...numbers), label: model.label(a, b, c) };
}

/** Points of equal height leave nothing to explain, so their fit has no r². */
export function r2Text({ r2 }: NotebookFit): string {
  return `r² = ${Number.isNaN(r2) ? "undef" : r2.toFixed(4)}`;
}
