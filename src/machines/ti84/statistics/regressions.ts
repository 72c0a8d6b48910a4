import {
  cubicReg,
  expReg,
  linRegABX,
  linRegAXB,
  lnReg,
  logisticReg,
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
import { medMedLine } from "./medMedLine.ts";
import { isRegressionSlot, polyRegText, regTermsText, storeRegEq } from "./regressionEquation.ts";
import { resultOf, type StatisticValues, statLines, storeStatistics } from "./results.ts";

type Fit = Pick<RegressionResult, "coef" | "r" | "r2" | "R2">;

interface Regression {
  /** The title, where it isn't the command's name. */
  readonly title?: string;
  readonly form: string;
  /** Whether the points may have frequencies. */
  readonly weighted: boolean;
  readonly correlation?: "r" | "R²";
  fit(
    xs: readonly number[],
    ys: readonly number[],
    frequencies: readonly number[] | undefined,
    options: SinusoidalOptions,
  ): Fit;
  /** Absent for polynomials from the highest power down. */
  readonly equation?: (a: number, b: number, c: number, d: number) => string;
}

const lit = editableNumber;

const regressions: Readonly<Record<string, Regression>> = {
  "Med-Med": {
    form: "y=ax+b",
    weighted: true,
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
    equation: (a, b) => `${lit(a)}*${lit(b)}^X`,
  },
  PwrReg: {
    form: "y=a*x^b",
    weighted: true,
    correlation: "r",
    fit: pwrReg,
    equation: (a, b) => `${lit(a)}*X^${lit(b)}`,
  },
  Logistic: {
    form: "y=c/(1+ae^(-bx))",
    weighted: false,
    fit: (xs, ys) => logisticReg(xs, ys),
    equation: (a, b, c) => `${lit(c)}/(1+${lit(a)}*e^(⁻${lit(b)}*X))`,
  },
  SinReg: {
    form: "y=a*sin(bx+c)+d",
    weighted: false,
    fit: (xs, ys, _frequencies, options) => sinReg(xs, ys, options),
    equation: (a, b, c, d) => `${lit(a)}*sin(${lit(b)}X+${lit(c)})+${lit(d)}`.replaceAll("+⁻", "−"),
  },
};

/** Coefficients so much smaller than the largest are what rounding left of a zero. */
function withoutNoise(coefficients: Readonly<Record<string, number>>): Record<string, number> {
  const largest = Math.max(...Object.values(coefficients).map(Math.abs));
  return Object.fromEntries(
    Object.entries(coefficients).map(([letter, value]) => [
      letter,
      Math.abs(value) < 1e-12 * largest ? 0 : value,
    ]),
  );
}

const noCoefficients: StatisticValues = {
  a: undefined,
  b: undefined,
  c: undefined,
  d: undefined,
  e: undefined,
};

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
  const first = args.length >= 3 && args[0] ? machine.evalToks(args[0], false) : undefined;
  const hasIterations = first?.k === "real";
  const lists = hasIterations ? args.slice(1) : args;
  const period = lists[2];
  return {
    lists: lists.filter((_, index) => index !== 2),
    options: {
      iterations: hasIterations ? first.v.toNumber() : 3,
      ...(period && period.length > 0 && { period: machine.evalNum(period) }),
    },
  };
}

/** Fits a curve to two lists. The machine changes only once everything has been computed. */
export function runRegression(
  machine: Ti84Machine,
  name: string,
  regression: Regression,
  args: readonly (readonly Token[])[],
): CommandResult {
  const last = args.at(-1);
  const slot = last?.length === 1 && isRegressionSlot(last[0] ?? "") ? last[0] : undefined;
  const given = slot ? args.slice(0, -1) : args;
  const { lists, options } =
    name === "SinReg" ? sinusoidalArguments(machine, given) : { lists: given, options: {} };
  requireAtMost(lists, regression.weighted ? 3 : 2);
  const xs = listArgument(machine, lists[0], "L1");
  const ys = listArgument(machine, lists[1], "L2");
  if (xs.length !== ys.length) throw new Ti84Error("DIM MISMATCH");
  const frequencies = optionalFrequencies(machine, lists[2], xs.length);

  const [fit, statistics] = guardNumeric(() => [
    regression.fit(xs, ys, frequencies, options),
    twoVarStats(xs, ys, frequencies),
  ]);
  // Written into an equation, such a coefficient would read as a row of variables.
  if (!Object.values(fit.coef).every(Number.isFinite)) throw new Ti84Error("OVERFLOW");
  const coefficients = withoutNoise(fit.coef);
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
  const lines = [
    regression.form,
    ...statLines(machine, coefficients),
    ...(machine.mode.diag ? statLines(machine, correlation) : []),
  ];
  return resultOf(machine, title, lines, [title, ...lines]);
}

export const regressionCommands: readonly LineCommand[] = Object.entries(regressions).map(
  ([name, regression]) => ({
    tok: `${name} `,
    run: (machine, args) => runRegression(machine, name, regression, args),
  }),
);
