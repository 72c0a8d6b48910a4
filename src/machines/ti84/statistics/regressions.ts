/*
 * Fits a chosen model to two lists, stores its results and shows them. The table `regressions`
 * describes each model, and `runRegression` is the one path that all commands take: read the
 * arguments, fit, clear rounding noise, check the coefficients, then store the statistics and the
 * equation. The coefficients travel as an object whose key order matters, since their values are
 * passed on by position as a, b, c, d. Errors in the fit or the check come before the first change
 * to the machine.
 */
import {
  cubicReg,
  expReg,
  linRegABX,
  linRegAXB,
  lnReg,
  logisticReg,
  medMedLine,
  pwrReg,
  quadReg,
  quartReg,
  type RegressionResult,
  type SinusoidalOptions,
  sinReg,
  twoVarStats,
} from "../../../numeric/index.ts";
import { guardNumeric, Ti84Error } from "../errors.ts";
import type { CommandResult, LineCommand } from "../extension.ts";
import type { Ti84Machine } from "../machine.ts";
import { editableNumber } from "../numberText.ts";
import type { Token } from "../tokens.ts";
import { optionalFrequencies, requireAtMost } from "./data.ts";
import { listArgument, twoVariableValues } from "./descriptiveCommands.ts";
import { isRegressionSlot, polyRegText, regTermsText, storeRegEq } from "./regressionEquation.ts";
import { resultOf, type StatisticValues, statLines, storeStatistics } from "./results.ts";

type Fit = Pick<RegressionResult, "coef" | "r" | "r2" | "R2">;

interface Regression {
  /** The title, where it isn't the command's name. */
  readonly title?: string;
  readonly form: string;
  /** Whether the points may have frequencies. */
  readonly weighted: boolean;
  /**
   * Which measure of fit is stored and, with diagnostics on, shown. Models without it have
   * neither.
   */
  readonly correlation?: "r" | "R²";
  /**
   * All models are called with the same four arguments, and each uses those it needs.
   */
  fit(
    xs: readonly number[],
    ys: readonly number[],
    frequencies: readonly number[] | undefined,
    options: SinusoidalOptions,
  ): Fit;
  /** This and the equation are absent for polynomials from the highest power down. */
  readonly curve?: (x: number, a: number, b: number, c: number, d: number) => number;
  readonly equation?: (a: number, b: number, c: number, d: number) => string;
}

const lit = editableNumber;

const regressions: Readonly<Record<string, Regression>> = {
  "Med-Med": {
    form: "y=ax+b",
    weighted: true,
    // The result of `medMedLine` is itself the set of coefficients, so it is wrapped as `coef`.
    // This fit has no correlation.
    fit: (xs, ys, frequencies) => ({ coef: { ...medMedLine(xs, ys, frequencies) } }),
  },
  "LinReg(ax+b)": { title: "LinReg", form: "y=ax+b", weighted: true, correlation: "r", fit: linRegAXB },
  QuadReg: { form: "y=ax²+bx+c", weighted: true, correlation: "R²", fit: quadReg },
  CubicReg: { form: "y=ax³+bx²+cx+d", weighted: true, correlation: "R²", fit: cubicReg },
  QuartReg: { form: "y=ax⁴+bx³+…+e", weighted: true, correlation: "R²", fit: quartReg },
  "LinReg(a+bx)": {
    title: "LinReg",
    form: "y=a+bx",
    weighted: true,
    correlation: "r",
    fit: linRegABX,
    // The constant comes first in this form, so the fallback for polynomials, which reads the
    // highest power first, would swap a and b. Hence its own curve and equation.
    curve: (x, a, b) => a + b * x,
    equation: (a, b) =>
      regTermsText([
        [a, ""],
        [b, "X"],
      ]),
  },
  LnReg: {
    form: "y=a+blnx",
    weighted: true,
    correlation: "r",
    fit: lnReg,
    curve: (x, a, b) => a + b * Math.log(x),
    equation: (a, b) =>
      regTermsText([
        [a, ""],
        [b, "ln(X)"],
      ]),
  },
  ExpReg: {
    form: "y=a*b^x",
    weighted: true,
    correlation: "r",
    fit: expReg,
    curve: (x, a, b) => a * b ** x,
    equation: (a, b) => `${lit(a)}*${lit(b)}^X`,
  },
  PwrReg: {
    form: "y=a*x^b",
    weighted: true,
    correlation: "r",
    fit: pwrReg,
    curve: (x, a, b) => a * x ** b,
    equation: (a, b) => `${lit(a)}*X^${lit(b)}`,
  },
  Logistic: {
    form: "y=c/(1+ae^(-bx))",
    weighted: false,
    // Frequencies aren't passed on, in keeping with `weighted: false`, which limits the command to
    // two lists.
    fit: (xs, ys) => logisticReg(xs, ys),
    curve: (x, a, b, c) => c / (1 + a * Math.exp(-b * x)),
    equation: (a, b, c) => `${lit(c)}/(1+${lit(a)}*e^(⁻${lit(b)}*X))`,
  },
  SinReg: {
    form: "y=a*sin(bx+c)+d",
    weighted: false,
    fit: (xs, ys, _frequencies, options) => sinReg(xs, ys, options),
    curve: (x, a, b, c, d) => a * Math.sin(b * x + c) + d,
    // A negative number behind a plus would give `+⁻`; it becomes a single minus, so
    // `sin(2X+⁻3)+⁻1` reads `sin(2X−3)−1`.
    equation: (a, b, c, d) => `${lit(a)}*sin(${lit(b)}X+${lit(c)})+${lit(d)}`.replaceAll("+⁻", "−"),
  },
};

/**
 * The 14 digits of data leave an intercept of 2ᴇ⁻14 in y=πx: a coefficient without which the curve stays the
 * same is zero. Its size alone says nothing; a growth by 2% a year since 1900 begins at 1ᴇ⁻15.
 */
function withoutNoise(
  coefficients: Readonly<Record<string, number>>,
  curve: Regression["curve"],
  xs: readonly number[],
  ys: readonly number[],
): Record<string, number> {
  // Without a curve the coefficients are a polynomial from the highest power down, evaluated by
  // Horner's rule: 2, −3, 1 at x=2 goes 2, 1, 3.
  const valueAt = (x: number, values: Readonly<Record<string, number>>): number => {
    const [a = 0, b = 0, c = 0, d = 0] = Object.values(values);
    return curve?.(x, a, b, c, d) ?? Object.values(values).reduce((sum, value) => sum * x + value, 0);
  };
  // Measured against the largest y: with 500 as the largest, a change of up to 5ᴇ⁻10 counts as
  // none. If all y are 0, the curve may not change at all.
  const tolerance = ys.reduce((largest, y) => Math.max(largest, Math.abs(y)), 0) * 1e-12;
  // Each coefficient is set to zero on its own, with the others as fitted, and must make no
  // difference at any x. A comparison with NaN is false, so such a coefficient is kept.
  const isNoise = (letter: string): boolean =>
    xs.every(
      (x) => Math.abs(valueAt(x, { ...coefficients, [letter]: 0 }) - valueAt(x, coefficients)) <= tolerance,
    );
  return Object.fromEntries(
    Object.entries(coefficients).map(([letter, value]) => [letter, isNoise(letter) ? 0 : value]),
  );
}

/**
 * An infinite coefficient would read as a row of variables in the equation, and one below 1ᴇ⁻99 as 0. Steep growth
 * since the year 0 begins even below the doubles, which leaves 0 times an infinite power.
 */
function requireWritable(
  coefficients: Readonly<Record<string, number>>,
  { curve }: Regression,
  xs: readonly number[],
): void {
  const values = Object.values(coefficients);
  const [a = 0, b = 0, c = 0, d = 0] = values;
  // Zero is allowed explicitly, as it would fail the lower limit.
  const isWritable = values.every(
    (value) => Number.isFinite(value) && (value === 0 || Math.abs(value) >= 1e-99),
  );
  // Catches finite coefficients whose curve still has no value at some x, as with 0 times
  // infinity.
  const isCurve = !curve || xs.every((x) => !Number.isNaN(curve(x, a, b, c, d)));
  if (!isWritable || !isCurve) throw new Ti84Error("OVERFLOW");
}

/**
 * Spread before the new coefficients, so that a fit with just a and b removes the c, d and e of an
 * earlier one.
 */
const noCoefficients: StatisticValues = {
  a: undefined,
  b: undefined,
  c: undefined,
  d: undefined,
  e: undefined,
};

/**
 * Where a fit gives r without r², the square is computed: r=−0.9 gives 0.81. A missing r makes it
 * NaN, which `storeStatistics` removes instead of storing.
 */
function correlationValues(kind: Regression["correlation"], fit: Fit): StatisticValues {
  if (kind === "R²") return { "R²": fit.R2 };
  return kind === "r" ? { "r²": fit.r2 ?? (fit.r ?? Number.NaN) ** 2, r: fit.r } : {};
}

interface SinusoidalArguments {
  readonly lists: readonly (readonly Token[])[];
  readonly options: SinusoidalOptions;
}

/** `SinReg [iterations,]x,y[,period]` */
function sinusoidalArguments(machine: Ti84Machine, args: readonly (readonly Token[])[]): SinusoidalArguments {
  // Three arguments can mean two things, and the value of the first decides. `SinReg 5,L1,L2`
  // begins with a real number, so it has 5 iterations; in `SinReg L1,L2,6` the first is a list, so
  // 6 is the period and the iterations are 3.
  const first = args.length >= 3 && args[0] ? machine.evalToks(args[0], false) : undefined;
  const hasIterations = first?.k === "real";
  const lists = hasIterations ? args.slice(1) : args;
  const period = lists[2];
  // Just the period is taken out. Anything typed behind it stays in `lists`, where the limit of
  // two arguments catches it.
  return {
    lists: lists.filter((_, index) => index !== 2),
    options: {
      iterations: hasIterations ? first.v.toNumber() : 3,
      ...(period && period.length > 0 && { period: machine.evalNum(period) }),
    },
  };
}

/** Fits a curve to two lists. The machine changes only once everything has been computed. */
function runRegression(
  machine: Ti84Machine,
  name: string,
  regression: Regression,
  args: readonly (readonly Token[])[],
): CommandResult {
  // A last argument that is a single token from Y0 to Y9 names the slot for the equation. It is
  // cut off before the rest is read, so it isn't taken for a list or a period.
  const last = args.at(-1);
  const slot = last?.length === 1 && isRegressionSlot(last[0] ?? "") ? last[0] : undefined;
  const given = slot ? args.slice(0, -1) : args;
  const { lists, options } =
    name === "SinReg" ? sinusoidalArguments(machine, given) : { lists: given, options: {} };
  requireAtMost(lists, regression.weighted ? 3 : 2);
  const xs = listArgument(machine, lists[0], "L1");
  const ys = listArgument(machine, lists[1], "L2");
  // Checked after the defaults are filled in, so a single typed list is compared with L2.
  if (xs.length !== ys.length) throw new Ti84Error("DIM MISMATCH");
  const frequencies = optionalFrequencies(machine, lists[2], xs.length);

  // The two-variable statistics are computed here too, so that a failure in them also comes before
  // anything is stored.
  const [fit, statistics] = guardNumeric(() => [
    regression.fit(xs, ys, frequencies, options),
    twoVarStats(xs, ys, frequencies),
  ]);
  const coefficients = withoutNoise(fit.coef, regression.curve, xs, ys);
  requireWritable(coefficients, regression, xs);
  const [a = 0, b = 0, c = 0, d = 0] = Object.values(fit.coef);
  const equation = regression.equation?.(a, b, c, d) ?? polyRegText(Object.values(coefficients));
  const correlation = correlationValues(regression.correlation, fit);

  storeStatistics(machine, {
    ...noCoefficients,
    ...coefficients,
    ...correlation,
    ...twoVariableValues(statistics),
  });
  storeRegEq(machine, equation, slot);
  const title = regression.title ?? name;
  // The correlation is stored in any case, but its lines appear only in diagnostics mode.
  const lines = [
    regression.form,
    ...statLines(machine, coefficients),
    ...(machine.mode.diag ? statLines(machine, correlation) : []),
  ];
  // The history gets the title as its first line; the scrollable view receives it separately.
  return resultOf(machine, title, lines, [title, ...lines]);
}

export const regressionCommands: readonly LineCommand[] = Object.entries(regressions).map(
  ([name, regression]) => ({
    tok: `${name} `,
    run: (machine, args) => runRegression(machine, name, regression, args),
  }),
);
