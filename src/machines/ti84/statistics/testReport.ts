import type { TestResult } from "../../../numeric/index.ts";
import { guardNumeric } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import { type StatisticValues, statLines, storeStatistics } from "./results.ts";
import type { TestContext } from "./testContext.ts";

export interface TestReport {
  readonly lines: readonly string[];
  /** What Draw shows. */
  readonly draw: TestResult;
}

/** The names of a result's numbers on the screen and among the statistics variables. */
const fields = {
  z: "z",
  t: "t",
  "χ²": "chi2",
  F: "F",
  p: "p",
  df: "df",
  lower: "lower",
  upper: "upper",
  x̄: "xbar",
  x̄1: "xbar1",
  x̄2: "xbar2",
  Sx: "Sx",
  Sx1: "Sx1",
  Sx2: "Sx2",
  Sxp: "Sxp",
  p̂1: "phat1",
  p̂2: "phat2",
  p̂: "phat",
  n: "n",
  n1: "n1",
  n2: "n2",
  a: "a",
  b: "b",
  s: "s",
  "r²": "r2",
  r: "r",
} as const satisfies Readonly<Record<string, keyof TestResult>>;

function valuesOf(result: TestResult, names: string): StatisticValues {
  const present = names
    .split(" ")
    .map((name) => [name, result[fields[name as keyof typeof fields]]] as const)
    .filter(([, value]) => value !== undefined);
  return Object.fromEntries(present);
}

const intervalLine = (machine: Ti84Machine, { lower = 0, upper = 0 }: TestResult): string =>
  `(${machine.numFit(lower, 11)},${machine.numFit(upper, 11)})`;

interface ReportSettings {
  compute(context: TestContext): TestResult;
  /** The lines above the numbers. */
  heading?(context: TestContext, result: TestResult): readonly string[];
  readonly isInterval?: true;
  /** Names of the numbers, separated by blanks; those that a result lacks are left out. */
  readonly shown: string;
  /** Names of the statistics variables that change. */
  readonly stored?: string;
  /** What else a successful test leaves behind. */
  store?(context: TestContext, result: TestResult): void;
  /** The lines below the numbers. */
  ending?(context: TestContext, result: TestResult): readonly string[];
}

/** How a test runs: nothing is stored before everything has been computed. */
export const report =
  ({ compute, heading, isInterval, shown, stored, store, ending }: ReportSettings) =>
  (context: TestContext): TestReport => {
    const { machine } = context;
    const result = guardNumeric(() => compute(context));
    const lines = [
      ...(heading?.(context, result) ?? []),
      ...(isInterval ? [intervalLine(machine, result)] : []),
      ...statLines(machine, valuesOf(result, shown)),
      ...(ending?.(context, result) ?? []),
    ];
    if (stored) storeStatistics(machine, valuesOf(result, stored));
    store?.(context, result);
    return { lines, draw: result };
  };
