/*
 * Holds four functions with their expansions around 0 and turns one of them, cut off at a chosen
 * degree, into numbers or LaTeX. Coefficients and written formula take signs and denominators from
 * the same table entry, so they agree; the coefficients run from the lowest power up, as polyEval
 * expects.
 */
import type { LabFunction } from "../../widgets/index.ts";

interface Series {
  readonly f: LabFunction;
  readonly latex: string;
  /** Read aloud. */
  readonly name: string;
  /** How far from 0 it converges. */
  readonly radius: number;
  /** Of the term x^k. */
  readonly sign: (k: number) => -1 | 0 | 1;
  /** The term x^k is divided by k, not by k!. */
  readonly isHarmonic?: boolean;
  readonly window: readonly [x0: number, x1: number, y0: number, y1: number];
}

const wave = [-2 * Math.PI, 2 * Math.PI, -2.5, 2.5] as const;
const wholeLine = Number.POSITIVE_INFINITY;

export const taylorSeries = {
  sin: {
    f: Math.sin,
    latex: "\\sin x",
    name: "sin x",
    radius: wholeLine,
    sign: (k) => ([0, 1, 0, -1] as const)[k % 4]!,
    window: wave,
  },
  cos: {
    f: Math.cos,
    latex: "\\cos x",
    name: "cos x",
    radius: wholeLine,
    sign: (k) => ([1, 0, -1, 0] as const)[k % 4]!,
    window: wave,
  },
  exp: { f: Math.exp, latex: "e^x", name: "e^x", radius: wholeLine, sign: () => 1, window: [-4, 3, -2, 12] },
  ln1p: {
    f: (x) => (x > -1 ? Math.log1p(x) : Number.NaN),
    latex: "\\ln(1+x)",
    name: "ln(1 + x)",
    radius: 1,
    // The term x^0 has to be 0 here, because taylorCoefficients would otherwise divide by k = 0.
    sign: (k) => (k === 0 ? 0 : k % 2 === 1 ? 1 : -1),
    isHarmonic: true,
    window: [-1.2, 3, -3, 2.5],
  },
} as const satisfies Readonly<Record<string, Series>>;

export type TaylorFunction = keyof typeof taylorSeries;
export const taylorFunctions = Object.keys(taylorSeries) as TaylorFunction[];
export const seriesOf = (id: TaylorFunction): Series => taylorSeries[id];

/** From x^0 to x^n. */
export function taylorCoefficients(id: TaylorFunction, n: number): number[] {
  const { sign, isHarmonic } = seriesOf(id);
  let factorial = 1;
  return Array.from({ length: n + 1 }, (_, k) => {
    // Runs before the sign is looked at, so that skipped powers count too: sin to degree 3 gives
    // 0, 1, 0, -1/6.
    if (k > 0) factorial *= k;
    return sign(k) === 0 ? 0 : sign(k) / (isHarmonic ? k : factorial);
  });
}

/**
 * Horner's scheme, from the highest power down: 1, 2, 3 at x = 2 gives 3, then 8, then 17. An
 * empty list gives 0.
 */
export const polyEval = (coefficients: readonly number[], x: number): number =>
  coefficients.reduceRight((value, coefficient) => value * x + coefficient, 0);

const mostTerms = 6;

/** The polynomial as it is written in class, with factorials. */
export function taylorLatex(id: TaylorFunction, n: number): string {
  const { sign, isHarmonic } = seriesOf(id);
  const terms: string[] = [];
  for (let k = 0; k <= n && terms.length < mostTerms; k++) {
    if (sign(k) === 0) continue;
    const power = ["1", "x"][k] ?? `x^{${k}}`;
    const term = k < 2 ? power : `\\frac{${power}}{${isHarmonic ? k : `${k}!`}}`;
    terms.push(`${sign(k) < 0 ? "-" : terms.length > 0 ? "+" : ""}${term}`);
    // Only the terms written count towards the limit: sin to degree 13 stops after x^11 and ends
    // in dots.
    if (terms.length === mostTerms && k < n) terms.push("+\\cdots");
  }
  return terms.join(" ") || "0";
}
