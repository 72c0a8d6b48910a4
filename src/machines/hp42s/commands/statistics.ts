import { DEC_ONE, DEC_ZERO, type DecNum } from "../../../numeric/index.ts";
import {
  type Matrix42,
  type Value42,
  v42Real,
  v42Round,
  v42WithinRange,
  v42Zero,
} from "../../value42/index.ts";
import { numberArgument } from "../addresses.ts";
import { fail } from "../errors.ts";
import type { Hp42s } from "../machine.ts";
import { type CurveModel, FLAG } from "../state.ts";
import {
  type Action,
  type Command,
  type CommandTable,
  plain,
  real,
  realOf,
  recorded,
  wholeNumber,
} from "./command.ts";

/** The sums in the order of their registers. The first six are the linear ones. */
const SUMS = [
  "x",
  "xx",
  "y",
  "yy",
  "xy",
  "n",
  "lnX",
  "lnXlnX",
  "lnY",
  "lnYlnY",
  "lnXlnY",
  "xLnY",
  "yLnX",
] as const;
const LINEAR_SUMS = 6;

type SumName = (typeof SUMS)[number];

/** The sums of a fit, of whatever the model takes for x and y. */
interface FitSums {
  readonly n: DecNum;
  readonly x: DecNum;
  readonly xx: DecNum;
  readonly y: DecNum;
  readonly yy: DecNum;
  readonly xy: DecNum;
}

interface Line {
  readonly slope: DecNum;
  readonly intercept: DecNum;
  /** Nothing when all y are the same. */
  readonly correlation: DecNum | undefined;
}

/** What rounded logarithms leave of a difference between their sums. Sums of the numbers themselves have all digits. */
const ROUNDING_ERROR = "1e-28";

const keepsAllSums = (m: Hp42s): boolean => m.flags[FLAG.allSums] === true;
const sumNames = (m: Hp42s): readonly SumName[] => SUMS.slice(0, keepsAllSums(m) ? SUMS.length : LINEAR_SUMS);

function sum(m: Hp42s, name: SumName): DecNum {
  const value = m.regs[m.sigReg + SUMS.indexOf(name)] ?? fail("Nonexistent");
  return value.t === "r" ? value.v : fail("Invalid Type");
}

/** What one point adds to each sum. A logarithm that doesn't exist adds nothing. */
function termsOf(x: DecNum, y: DecNum): Partial<Record<SumName, DecNum>> {
  const lnX = x.gt(0) ? x.ln() : undefined;
  const lnY = y.gt(0) ? y.ln() : undefined;
  return {
    x,
    xx: x.times(x),
    y,
    yy: y.times(y),
    xy: x.times(y),
    n: DEC_ONE,
    ...(lnX && { lnX, lnXlnX: lnX.times(lnX), yLnX: y.times(lnX) }),
    ...(lnY && { lnY, lnYlnY: lnY.times(lnY), xLnY: x.times(lnY) }),
    ...(lnX && lnY && { lnXlnY: lnX.times(lnY) }),
  };
}

/**
 * The sums keep all their digits: of 1234567, 1234568 and 1234569, twelve digits of the squares would leave no deviation.
 * Whoever recalls a sum rounds it.
 */
function accumulate(m: Hp42s, x: DecNum, y: DecNum, direction: 1 | -1): void {
  if (direction < 0 && sum(m, "n").lte(0)) fail("Stat Math Error");
  const names = sumNames(m);
  if (m.sigReg + names.length > m.regs.length) fail("Nonexistent");
  const terms = termsOf(x, y);
  const sums = names.map((name) => {
    const term = terms[name];
    const old = sum(m, name);
    return v42Real(term ? v42WithinRange(old.plus(term.times(direction))) : old);
  });
  m.regs.splice(m.sigReg, sums.length, ...sums);
  if (!keepsAllSums(m)) return;
  if (!terms.lnX) m.flags[FLAG.noLogarithmicModel] = true;
  if (!terms.lnY) m.flags[FLAG.noExponentialModel] = true;
  if (!terms.lnXlnY) m.flags[FLAG.noPowerModel] = true;
}

/** Each row is a point: x and then y. All of them are taken, or none. */
function accumulateRows(m: Hp42s, matrix: Matrix42, direction: 1 | -1): void {
  if (matrix.c !== 2) fail("Dimension Error");
  const [regs, flags] = [[...m.regs], [...m.flags]];
  try {
    for (let place = 0; place < matrix.d.length; place += 2) {
      accumulate(m, matrix.d[place]!, matrix.d[place + 1]!, direction);
    }
  } catch (failure) {
    m.regs = regs;
    m.flags = flags;
    throw failure;
  }
}

const accumulation =
  (direction: 1 | -1): Action =>
  (m) => {
    const { st } = m;
    if (st.x.t === "m") accumulateRows(m, st.x, direction);
    else {
      const x = realOf(st.x);
      accumulate(m, x, realOf(st.y), direction);
    }
    st.lastX = st.x;
    st.x = real(sum(m, "n"));
    // The count is only a message: the next point takes its place.
    st.lift = false;
  };

const invalidModelFlags: Readonly<Record<Exclude<CurveModel, "LIN">, number>> = {
  LOG: FLAG.noLogarithmicModel,
  EXP: FLAG.noExponentialModel,
  PWR: FLAG.noPowerModel,
};

/** For each model the sums that stand for n, x, x², y, y² and xy. */
const modelSums: Readonly<Record<CurveModel, Readonly<Record<keyof FitSums, SumName>>>> = {
  LIN: { n: "n", x: "x", xx: "xx", y: "y", yy: "yy", xy: "xy" },
  LOG: { n: "n", x: "lnX", xx: "lnXlnX", y: "y", yy: "yy", xy: "yLnX" },
  EXP: { n: "n", x: "x", xx: "xx", y: "lnY", yy: "lnYlnY", xy: "xLnY" },
  PWR: { n: "n", x: "lnX", xx: "lnXlnX", y: "lnY", yy: "lnYlnY", xy: "lnXlnY" },
};

function fitSums(m: Hp42s, model: CurveModel): FitSums {
  if (model !== "LIN" && (!keepsAllSums(m) || m.flags[invalidModelFlags[model]])) {
    fail("Invalid Forecast Model");
  }
  const names = modelSums[model];
  return {
    n: sum(m, names.n),
    x: sum(m, names.x),
    xx: sum(m, names.xx),
    y: sum(m, names.y),
    yy: sum(m, names.yy),
    xy: sum(m, names.xy),
  };
}

/** n·Σx² − (Σx)², n² times the variance. */
function spreadOf(n: DecNum, total: DecNum, squares: DecNum): DecNum {
  const largest = n.times(squares);
  const spread = largest.minus(total.times(total));
  return spread.abs().lte(largest.abs().times(ROUNDING_ERROR)) ? DEC_ZERO : spread;
}

function regress(m: Hp42s, model = m.fit): Line {
  const { n, x, xx, y, yy, xy } = fitSums(m, model);
  if (n.lte(1)) return fail("Stat Math Error");
  const spreadX = spreadOf(n, x, xx);
  const spreadY = spreadOf(n, y, yy);
  const together = n.times(xy).minus(x.times(y));
  if (spreadX.lte(0)) return fail("Stat Math Error");
  const slope = together.div(spreadX);
  return {
    slope,
    intercept: y.minus(slope.times(x)).div(n),
    correlation: spreadY.gt(0) ? together.div(spreadX.times(spreadY).sqrt()) : undefined,
  };
}

const takesLogarithmOfX = (model: CurveModel): boolean => model === "LOG" || model === "PWR";
const takesLogarithmOfY = (model: CurveModel): boolean => model === "EXP" || model === "PWR";

function logarithm(value: DecNum): DecNum {
  return value.gt(0) ? value.ln() : fail("Invalid Data");
}

function forecastY(m: Hp42s, x: DecNum): DecNum {
  const { slope, intercept } = regress(m);
  const y = intercept.plus(slope.times(takesLogarithmOfX(m.fit) ? logarithm(x) : x));
  return takesLogarithmOfY(m.fit) ? y.exp() : y;
}

function forecastX(m: Hp42s, y: DecNum): DecNum {
  const { slope, intercept } = regress(m);
  if (slope.isZero()) return fail("Stat Math Error");
  const x = (takesLogarithmOfY(m.fit) ? logarithm(y) : y).minus(intercept).div(slope);
  return takesLogarithmOfX(m.fit) ? x.exp() : x;
}

const otherModels: readonly CurveModel[] = ["LOG", "EXP", "PWR"];

/** How close the points lie to a curve. Every model fits two points, but rounding leaves some of them short of 1. */
function closeness(m: Hp42s, model: CurveModel): DecNum | undefined {
  const { correlation } = regress(m, model);
  return correlation && v42Round(correlation.abs());
}

/** The model whose points lie closest to its curve. */
function bestFit(m: Hp42s): CurveModel {
  let best: CurveModel = "LIN";
  let closest = closeness(m, "LIN");
  // No curve comes closer to points on a level line.
  if (!closest) return best;
  for (const model of otherModels) {
    let correlation: DecNum | undefined;
    try {
      correlation = closeness(m, model);
    } catch {
      // These points have no such model.
    }
    if (correlation?.gt(closest)) {
      best = model;
      closest = correlation;
    }
  }
  return best;
}

/** Of x and of y. */
function deviations(m: Hp42s): [ofX: DecNum, ofY: DecNum] {
  const n = sum(m, "n");
  if (n.lte(1)) return fail("Stat Math Error");
  const deviation = (total: DecNum, squares: DecNum): DecNum => {
    const spread = spreadOf(n, total, squares);
    return spread.isNeg() ? fail("Stat Math Error") : spread.div(n.times(n.minus(1))).sqrt();
  };
  return [deviation(sum(m, "x"), sum(m, "xx")), deviation(sum(m, "y"), sum(m, "yy"))];
}

function means(m: Hp42s): [ofX: DecNum, ofY: DecNum] {
  const n = sum(m, "n");
  return n.isZero() ? fail("Stat Math Error") : [sum(m, "x").div(n), sum(m, "y").div(n)];
}

function weightedMean(m: Hp42s): DecNum {
  const weights = sum(m, "y");
  return weights.isZero() ? fail("Stat Math Error") : sum(m, "xy").div(weights);
}

const pushes = (compute: (m: Hp42s) => DecNum): Command => recorded((m) => m.st.push(real(compute(m))));

/** X above Y, as the points were entered. */
const pushesBoth = (compute: (m: Hp42s) => readonly [ofX: DecNum, ofY: DecNum]): Command =>
  recorded((m) => {
    const [ofX, ofY] = compute(m).map(real) as [Value42, Value42];
    m.st.push2(ofY, ofX);
  });

const forecast = (compute: (m: Hp42s, value: DecNum) => DecNum): Command =>
  recorded((m) => m.st.unary((x) => real(compute(m, realOf(x)))));

const model = (choose: (m: Hp42s) => CurveModel): Command =>
  plain((m) => {
    m.fit = choose(m);
  });

const allSums = (wanted: boolean): Command =>
  plain((m) => {
    m.flags[FLAG.allSums] = wanted;
  });

export const statisticsCommands: CommandTable = {
  "Σ+": plain(accumulation(1)),
  "Σ-": plain(accumulation(-1)),
  CLΣ: plain((m) => {
    const end = m.sigReg + sumNames(m).length;
    m.regs = m.regs.map((value, register) => (register >= m.sigReg && register < end ? v42Zero : value));
    for (const invalid of Object.values(invalidModelFlags)) m.flags[invalid] = false;
  }),
  SUM: pushesBoth((m) => [sum(m, "x"), sum(m, "y")]),
  MEAN: pushesBoth(means),
  SDEV: pushesBoth(deviations),
  WMN: pushes(weightedMean),
  SLOPE: pushes((m) => regress(m).slope),
  YINT: pushes((m) => {
    const { intercept } = regress(m);
    return takesLogarithmOfY(m.fit) ? intercept.exp() : intercept;
  }),
  CORR: pushes((m) => {
    const correlation = regress(m).correlation ?? fail("Stat Math Error");
    return correlation.abs().gt(1) ? correlation.trunc() : correlation;
  }),
  FCSTX: forecast(forecastX),
  FCSTY: forecast(forecastY),
  ALLΣ: allSums(true),
  LINΣ: allSums(false),
  ΣREG: plain((m, { arg }) => {
    m.sigReg = numberArgument(m, arg, m.regs.length - 1);
  }),
  "ΣREG?": plain((m) => m.st.push(wholeNumber(m.sigReg))),
  LINF: model(() => "LIN"),
  LOGF: model(() => "LOG"),
  EXPF: model(() => "EXP"),
  PWRF: model(() => "PWR"),
  BEST: model(bestFit),
};
