/*
 * Turns lists of numbers into one-variable statistics, two-variable statistics and a one-way
 * ANOVA. Each command reads its arguments, computes inside `guardNumeric`, stores the results as
 * statistics variables and then builds the lines to show. Storing comes after computing, so a
 * calculation that throws leaves the earlier statistics as they were. The regressions share
 * `listArgument` and `twoVariableValues`, so their default lists and variable names follow from
 * here.
 */
import {
  anova,
  type OneVarResult,
  oneVarStats,
  type TwoVarResult,
  twoVarStats,
} from "../../../numeric/index.ts";
import { guardNumeric } from "../errors.ts";
import type { LineCommand } from "../extension.ts";
import { withoutClosing } from "../lineExecution.ts";
import type { Ti84Machine } from "../machine.ts";
import type { Token } from "../tokens.ts";
import { evalNumbers, optionalFrequencies, requireAtMost } from "./data.ts";
import { resultOf, type StatisticValues, statLine, statLines, storeStatistics } from "./results.ts";

/**
 * The keys are the names of the stored variables and also the labels on the screen. `statLines`
 * walks them in this order, so moving a key moves its line.
 */
const oneVariableValues = (stats: OneVarResult): StatisticValues => ({
  x̄: stats.mean,
  Σx: stats.sumX,
  "Σx²": stats.sumX2,
  Sx: stats.Sx,
  σx: stats.sigmaX,
  n: stats.n,
  minX: stats.minX,
  Q1: stats.Q1,
  Med: stats.med,
  Q3: stats.Q3,
  maxX: stats.maxX,
});

export const twoVariableValues = (stats: TwoVarResult): StatisticValues => ({
  x̄: stats.xMean,
  Σx: stats.sumX,
  "Σx²": stats.sumX2,
  Sx: stats.Sx,
  σx: stats.sigmaX,
  n: stats.n,
  ȳ: stats.yMean,
  Σy: stats.sumY,
  "Σy²": stats.sumY2,
  Sy: stats.Sy,
  σy: stats.sigmaY,
  Σxy: stats.sumXY,
  minX: stats.minX,
  maxX: stats.maxX,
  minY: stats.minY,
  maxY: stats.maxY,
});

/** The data of an argument, or those of the list that stands for a missing one. */
export const listArgument = (
  machine: Ti84Machine,
  argument: readonly Token[] | undefined,
  defaultList: Token,
): number[] => evalNumbers(machine, argument && argument.length > 0 ? argument : [defaultList]);

const oneVariable: LineCommand = {
  tok: "1-Var Stats ",
  run: (machine, args) => {
    requireAtMost(args, 2);
    const data = listArgument(machine, args[0], "L1");
    const frequencies = optionalFrequencies(machine, args[1], data.length);
    const values = oneVariableValues(guardNumeric(() => oneVarStats(data, frequencies)));
    storeStatistics(machine, values);
    return resultOf(machine, "1-Var Stats", statLines(machine, values));
  },
};

const twoVariables: LineCommand = {
  tok: "2-Var Stats ",
  run: (machine, args) => {
    requireAtMost(args, 3);
    // Each list has its own default: with no arguments the pairs come from L1 and L2, with one
    // argument it gives the x values and L2 still gives the y values.
    const xs = listArgument(machine, args[0], "L1");
    const ys = listArgument(machine, args[1], "L2");
    const frequencies = optionalFrequencies(machine, args[2], xs.length);
    const values = twoVariableValues(guardNumeric(() => twoVarStats(xs, ys, frequencies)));
    storeStatistics(machine, values);
    return resultOf(machine, "2-Var Stats", statLines(machine, values));
  },
};

const varianceAnalysis: LineCommand = {
  tok: "ANOVA(",
  run: (machine, args) => {
    // Every argument is a group of its own, so `ANOVA(L1,L2,L3)` compares three.
    const groups = withoutClosing(args).map((arg) => evalNumbers(machine, arg));
    const { F, p, factor, error, Sxp } = guardNumeric(() => anova(...groups));
    const sources = [
      ["Factor", factor],
      ["Error", error],
    ] as const;
    // F and p alone become variables here. The rows of both sources and Sxp are shown without
    // being stored.
    storeStatistics(machine, { F, p });
    return resultOf(machine, "One-way ANOVA", [
      ...statLines(machine, { F, p }),
      ...sources.flatMap(([name, source]) => [
        name,
        ...statLines(machine, { " df": source?.df, " SS": source?.SS, " MS": source?.MS }),
      ]),
      statLine(machine, "Sxp", Sxp),
    ]);
  },
};

export const descriptiveCommands: readonly LineCommand[] = [oneVariable, twoVariables, varianceAnalysis];
