/*
 * Computes one-variable statistics or a fitted curve from the data points, as the method number
 * stat.m selects. For a curve, the points pass through straightened, which takes the logarithms it
 * needs, and then go to the library for sums and a line. The line's coefficients are turned back
 * into those of the curve for display and used as they are for predictions. Only the predictions
 * X' and Y' are written to the state.
 */
import { type DecNum, linearFit, oneVarStats, twoVarStats } from "../../../numeric/index.ts";
import { ba2Normalize } from "../arithmetic.ts";
import { raise, wrapLibrary } from "../errors.ts";
import type { Ba2State } from "../state.ts";
import { autoItem, choiceItem, type FinancialWorksheet, type NumberItem, numberItem } from "./items.ts";

/** A curve that is a line once the logarithm of x, of y, or of both is taken. */
interface Curve {
  readonly name: string;
  readonly logX: boolean;
  readonly logY: boolean;
  /** The slope of the line is shown as its power of e, since y = a·bˣ. */
  readonly slopeIsBase?: boolean;
}

/**
 * The position in this list is the method number in stat.m, so reordering the curves would change
 * what a stored number means.
 */
const curves: readonly Curve[] = [
  { name: "LIN", logX: false, logY: false },
  { name: "Ln", logX: true, logY: false },
  { name: "EXP", logX: false, logY: true, slopeIsBase: true },
  { name: "PWR", logX: true, logY: true },
];
const ONE_VARIABLE = "1-V";
/**
 * The one-variable method comes after the curves, so its number 4 finds no entry in curves, which
 * is how statisticsSheet recognizes it.
 */
const names = [...curves.map((curve) => curve.name), ONE_VARIABLE];

export const STATISTICS_METHODS = names.length;

/** What the lines show; what cannot be computed is missing or not a number. */
interface Results {
  readonly n: number;
  readonly xm: number;
  readonly Sx: number;
  readonly sx: number;
  readonly Sigx: number;
  readonly Sigx2: number;
  readonly ym?: number;
  readonly Sy?: number;
  readonly sy?: number;
  readonly Sigy?: number;
  readonly Sigy2?: number;
  readonly Sigxy?: number;
  readonly a?: number;
  readonly b?: number;
  readonly r?: number;
}

interface Line {
  readonly slope: number;
  readonly intercept: number;
  readonly r: number;
}

/**
 * A single value of zero or less stops the whole computation, because it has no real logarithm.
 */
const logarithm = (value: number): number => (value > 0 ? Math.log(value) : raise("invalid"));

/**
 * Without data there is nothing to compute, so both the statistics and the predictions end in an
 * error here.
 */
function points({ data }: Ba2State): { xs: number[]; ys: number[] } {
  if (data.x.length === 0) raise("invalid");
  return { xs: data.x.map(Number), ys: data.y.map(Number) };
}

/** The points in which the curve is a line. */
function straightened(state: Ba2State, { logX, logY }: Curve): { xs: number[]; ys: number[] } {
  const { xs, ys } = points(state);
  return { xs: logX ? xs.map(logarithm) : xs, ys: logY ? ys.map(logarithm) : ys };
}

function fittedLine(xs: readonly number[], ys: readonly number[]): Line | undefined {
  try {
    return linearFit(xs, ys);
  } catch (error) {
    // Too few points, or all at one x: there are means, but there is no line.
    if (error instanceof RangeError) return undefined;
    throw error;
  }
}

function oneVariable(state: Ba2State): Results {
  const { xs, ys: frequencies } = points(state);
  // With one variable the y column holds how often each x occurs: 0 and 3 are accepted, 0.5 and −1
  // are errors.
  if (!frequencies.every((count) => Number.isInteger(count) && count >= 0)) raise("invalid");
  const stats = oneVarStats(xs, frequencies);
  return {
    n: stats.n,
    xm: stats.mean,
    Sx: stats.Sx,
    sx: stats.sigmaX,
    Sigx: stats.sumX,
    Sigx2: stats.sumX2,
  };
}

/**
 * Means, deviations and sums are those of the straightened points: with Ln, x̄ is the mean of ln
 * x. If there is no line, a, b and r are left out and the other results are still returned.
 */
function twoVariables(state: Ba2State, curve: Curve): Results {
  const { xs, ys } = straightened(state, curve);
  const stats = twoVarStats(xs, ys);
  const line = fittedLine(xs, ys);
  return {
    n: stats.n,
    xm: stats.xMean,
    Sx: stats.Sx,
    sx: stats.sigmaX,
    Sigx: stats.sumX,
    Sigx2: stats.sumX2,
    ym: stats.yMean,
    Sy: stats.Sy,
    sy: stats.sigmaY,
    Sigy: stats.sumY,
    Sigy2: stats.sumY2,
    Sigxy: stats.sumXY,
    ...(line && {
      a: curve.logY ? Math.exp(line.intercept) : line.intercept,
      b: curve.slopeIsBase ? Math.exp(line.slope) : line.slope,
      r: line.r,
    }),
  };
}

/**
 * A prediction cannot do without the line, so here its absence is an error, while twoVariables
 * merely omits the coefficients.
 */
function lineOf(state: Ba2State, curve: Curve): Line {
  const { xs, ys } = straightened(state, curve);
  return fittedLine(xs, ys) ?? raise("invalid");
}

/**
 * For EXP with y = 2·3ˣ the intercept is ln 2 and the slope ln 3; x = 2 gives ln 2 + 2·ln 3 = ln
 * 18, and the exponential brings back 18.
 */
function predictY(state: Ba2State, curve: Curve): DecNum {
  const { slope, intercept } = lineOf(state, curve);
  const x = Number(state.stat.xp);
  const y = intercept + slope * (curve.logX ? logarithm(x) : x);
  return ba2Normalize(curve.logY ? Math.exp(y) : y);
}

/**
 * Runs predictY backwards: for LIN with intercept 1 and slope 2, y = 7 gives (7 − 1) / 2 = 3.
 */
function predictX(state: Ba2State, curve: Curve): DecNum {
  const { slope, intercept } = lineOf(state, curve);
  // On a flat line every x has the same y, so no single x belongs to it, and the division below
  // would be by 0.
  if (slope === 0) raise("invalid");
  const y = Number(state.stat.yp);
  const x = ((curve.logY ? logarithm(y) : y) - intercept) / slope;
  return ba2Normalize(curve.logX ? Math.exp(x) : x);
}

export function statisticsSheet(state: Ba2State): FinancialWorksheet {
  const { stat } = state;
  const curve = curves[stat.m];
  const shown = (id: keyof Results, label: string): NumberItem =>
    autoItem(id, label, () => {
      // Each line computes the full set of results and picks its own, so one bad point affects the
      // means as well as the coefficients.
      const value = wrapLibrary(() => (curve ? twoVariables(state, curve) : oneVariable(state)))[id];
      // A coefficient that was left out and a value such as NaN both become an error instead of
      // being shown.
      return value !== undefined && Number.isFinite(value) ? value : raise("invalid");
    });

  const predictions = (fitted: Curve): NumberItem[] => [
    {
      ...numberItem("XP", "X'", stat, "xp"),
      cpt() {
        // X' is computed from the stored Y', and Y' below from the stored X'; each overwrites only
        // its own field.
        stat.xp = wrapLibrary(() => predictX(state, fitted)).toString();
      },
    },
    {
      ...numberItem("YP", "Y'", stat, "yp"),
      cpt() {
        stat.yp = wrapLibrary(() => predictY(state, fitted)).toString();
      },
    },
  ];

  return {
    items: [
      choiceItem("M", stat, "m", names),
      shown("n", "n"),
      shown("xm", "x̄"),
      shown("Sx", "Sx"),
      shown("sx", "σx"),
      ...(curve
        ? [
            shown("ym", "ȳ"),
            shown("Sy", "Sy"),
            shown("sy", "σy"),
            shown("a", "a"),
            shown("b", "b"),
            shown("r", "r"),
            ...predictions(curve),
          ]
        : []),
      shown("Sigx", "Σx"),
      shown("Sigx2", "Σx²"),
      ...(curve ? [shown("Sigy", "Σy"), shown("Sigy2", "Σy²"), shown("Sigxy", "Σxy")] : []),
    ],
    // The method and the data points stay; only the two prediction fields are reset.
    clear() {
      stat.xp = "0";
      stat.yp = "0";
    },
  };
}
