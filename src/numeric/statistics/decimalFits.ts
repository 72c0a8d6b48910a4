import { requireDomain } from "../analysis/requirements.ts";
import { numlibFail } from "../errors.ts";
import { Dec80, toDec80 } from "./dec80.ts";
import { type ExactFit, fitExactly } from "./exactFit.ts";
import { type ExactList, exactDecimals, exactDoubles } from "./exactList.ts";
import { exactLogarithms } from "./exactLogarithms.ts";
import { checkWeights } from "./summation.ts";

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

const NEGLIGIBLE = new Dec80("1e-30");

function fitOrFail(
  xs: ExactList,
  ys: ExactList,
  freq: readonly number[] | undefined,
  degree: number,
): ExactFit {
  const weights = exactDoubles(checkWeights(xs.integers.length, freq));
  const found = fitExactly(xs, ys, weights, degree);
  if (!found) numlibFail("STAT");
  return found;
}

/** The least-squares polynomial of any degree. */
export function polyFit(
  xs: readonly number[],
  ys: readonly number[],
  freq: readonly number[] | undefined,
  degree: number,
): PolyFitResult {
  const { coefficients, sse, syy, r, total } = fitOrFail(exactDoubles(xs), exactDoubles(ys), freq, degree);
  return {
    c: coefficients.map((value) => value.toNumber()),
    sse: sse.toNumber(),
    syy: syy.toNumber(),
    r: degree === 1 ? r : Number.NaN,
    n: total.toNumber(),
  };
}

/** Doubles, with 0 for a coefficient that is only what rounded logarithms or reciprocals left over. */
function cleanCoefficients(coefficients: readonly Dec80[]): number[] {
  const limit = Dec80.max(...coefficients.map((value) => value.abs())).times(NEGLIGIBLE);
  return coefficients.map((value) => (value.abs().lte(limit) ? 0 : value.toNumber()));
}

function lineFit(xs: ExactList, ys: ExactList, freq: readonly number[] | undefined): TwoParamFit {
  const { coefficients, r } = fitOrFail(xs, ys, freq, 1);
  const [a, b] = cleanCoefficients(coefficients) as [number, number];
  return { a, b, r };
}

/** y = a + b/x. */
export function inverseFit(
  xs: readonly number[],
  ys: readonly number[],
  freq?: readonly number[],
): TwoParamFit {
  requireDomain(!xs.includes(0));
  const reciprocals = xs.map((x) => new Dec80(1).div(toDec80(x)));
  return lineFit(exactDecimals(reciprocals), exactDoubles(ys), freq);
}

/** "ln": y = a + b·ln x. "exp": y = a·e^(bx). "pow": y = a·x^b. */
export function transformedFit(
  kind: "ln" | "exp" | "pow",
  xs: readonly number[],
  ys: readonly number[],
  freq?: readonly number[],
): TwoParamFit {
  const line = lineFit(
    kind === "exp" ? exactDoubles(xs) : exactLogarithms(xs),
    kind === "ln" ? exactDoubles(ys) : exactLogarithms(ys),
    freq,
  );
  return kind === "ln" ? line : { ...line, a: toDec80(line.a).exp().toNumber() };
}
