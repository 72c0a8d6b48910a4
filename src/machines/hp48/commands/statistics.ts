/*
 * Statistics over rows of numbers kept in a variable: adding and removing points, sums, means and
 * spreads of columns, and fitting one of four curves to a pair of columns. A command reads the
 * rows, takes out the columns it needs and computes on plain arrays of decimals. Fitting turns the
 * curve into a straight line by logarithms, then stores its coefficients, and predictions read
 * them back without looking at the data. A fit must therefore come before a useful prediction.
 */
import { DEC_ZERO, DecNum } from "../../../numeric/index.ts";
import { v42Matrix, v42Round } from "../../value42/index.ts";
import { RplError, rplRaise } from "../objects/errors.ts";
import { type RplObject, realArg, realVector, rplList, rplReal, untag } from "../objects/objects.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { roundedReal } from "./arguments.ts";
import { type Command, type CommandFamily, command } from "./command.ts";

/**
 * The data stand in the variable ΣDAT, a row for each point. ΣPAR holds the two columns for pairs, the fitted line
 * and its model. Both are ordinary variables, so everything is read afresh and checked.
 */

type Row = readonly DecNum[];
type FitModel = "LINFIT" | "LOGFIT" | "EXPFIT" | "PWRFIT";

/**
 * For EXPFIT and PWRFIT `intercept` is the factor before the power, not its logarithm: y = b ·
 * exp(m · x) and y = b · x^m.
 */
interface Parameters {
  readonly x: DecNum;
  readonly y: DecNum;
  readonly intercept: DecNum;
  readonly slope: DecNum;
  readonly model: FitModel;
}

const fail = (message: string): never => {
  throw new RplError(message);
};

/**
 * Gives undefined for anything but a real array, so that each caller can raise its own error.
 * Elements lie row after row: with 2 columns, row 1 takes places 2 and 3.
 */
function rowsOf(object: RplObject): Row[] | undefined {
  const bare = untag(object);
  if (bare.t !== "m") return undefined;
  return Array.from({ length: bare.r }, (_, row) => bare.d.slice(row * bare.c, (row + 1) * bare.c));
}

/**
 * A missing variable counts as no rows, which lets Σ+ start a new set.
 */
function storedRows(rpl: RplRuntime): Row[] {
  const stored = rpl.lookup("ΣDAT");
  return stored ? (rowsOf(stored) ?? fail("Invalid Σ Data")) : [];
}

/**
 * Returns at least one row, on which the uses of `rows[0]!` elsewhere rely. `least` is for results
 * that need more points.
 */
function dataOf(rpl: RplRuntime, least = 1): Row[] {
  const rows = storedRows(rpl);
  if (rows.length === 0) return fail("Nonexistent ΣDAT");
  return rows.length < least ? fail("Insufficient Σ Data") : rows;
}

function storeRows(rpl: RplRuntime, rows: readonly Row[]): void {
  // No rows are stored as no variable, the same state that `storedRows` reads as empty.
  if (rows.length === 0) rpl.dirs.current.delete("ΣDAT");
  else rpl.store("ΣDAT", v42Matrix(rows.length, rows[0]!.length, rows.flat()));
}

const isModel = (text: string): text is FitModel => /^(LIN|LOG|EXP|PWR)FIT$/.test(text);

/**
 * A missing ΣPAR gives columns 1 and 2, zero coefficients and LINFIT. One that is no list, or has
 * fewer than four items, is an error.
 */
function parametersOf(rpl: RplRuntime): Parameters {
  const stored = rpl.lookup("ΣPAR");
  const list = stored && untag(stored);
  if (list && (list.t !== "l" || list.a.length < 4)) return fail("Invalid ΣPAR");
  const items = list?.t === "l" ? list.a.map(untag) : [];
  // An item that isn't a real number falls back to its default without an error.
  const real = (place: number, otherwise: number): DecNum => {
    const item = items[place];
    return item?.t === "r" ? item.v : new DecNum(otherwise);
  };
  const model = items[4];
  // The model may stand in the list as a command or as a name; a missing or unknown one means
  // LINFIT.
  const isKnown = (model?.t === "k" || model?.t === "n") && isModel(model.s);
  return {
    x: real(0, 1),
    y: real(1, 2),
    intercept: real(2, 0),
    slope: real(3, 0),
    model: isKnown ? (model.s as FitModel) : "LINFIT",
  };
}

function setParameters(rpl: RplRuntime, changes: Partial<Parameters>): void {
  // Unchanged entries are read back and stored again, so a broken ΣPAR raises an error here too.
  // Choosing a column or a model keeps the old coefficients until the next fit.
  const { x, y, intercept, slope, model } = { ...parametersOf(rpl), ...changes };
  const numbers = [x, y, v42Round(intercept), v42Round(slope)].map((number) => rplReal(number));
  rpl.store("ΣPAR", rplList([...numbers, { t: "k", s: model }]));
}

const sumOf = (values: Row): DecNum => values.reduce((sum, value) => sum.plus(value), DEC_ZERO);
const meanOf = (values: Row): DecNum => sumOf(values).div(values.length);
const productsOf = (a: Row, b: Row): Row => a.map((value, place) => value.times(b[place]!));

/** The sum of products of both columns' distances from their means. */
function spread(a: Row, b: Row): DecNum {
  const [meanA, meanB] = [meanOf(a), meanOf(b)];
  return a.reduce(
    (sum, value, place) => sum.plus(value.minus(meanA).times(b[place]!.minus(meanB))),
    DEC_ZERO,
  );
}

/**
 * Columns count from 1. XCOL and YCOL don't compare their number with the width of the data, so
 * one that is too large is found here, when the data are used.
 */
function columnOf(rows: readonly Row[], number: DecNum): Row {
  const isThere = number.isInteger() && number.gte(1) && number.lte(rows[0]!.length);
  return isThere ? rows.map((row) => row[number.toNumber() - 1]!) : fail("Invalid ΣPAR");
}

function pairsOf(rpl: RplRuntime, least = 1): [Row, Row] {
  const rows = dataOf(rpl, least);
  const { x, y } = parametersOf(rpl);
  // Both columns must exist, even for a command such as ΣX that uses one of them.
  return [columnOf(rows, x), columnOf(rows, y)];
}

/** One value for each column; a single one is a number. */
const eachColumn = (compute: (column: Row) => DecNum, least = 1): Command =>
  command(0, (rpl) => {
    const rows = dataOf(rpl, least);
    const results = rows[0]!.map((_, column) => v42Round(compute(rows.map((row) => row[column]!))));
    return results.length === 1 ? rplReal(results[0]!) : realVector(results);
  });

const ofPairs = (compute: (x: Row, y: Row) => DecNum, least = 1): Command =>
  command(0, (rpl) => roundedReal(compute(...pairsOf(rpl, least))));

/**
 * Division by one less than the number of points is why VAR and SDEV ask for two rows. For 1, 2, 3
 * the spread is 1 + 0 + 1 = 2, so the variance is 1 and the population variance 2/3.
 */
const variance = (column: Row): DecNum => spread(column, column).div(column.length - 1);
const populationVariance = (column: Row): DecNum => spread(column, column).div(column.length);

function addRows(rpl: RplRuntime, object: RplObject): void {
  const bare = untag(object);
  // A number is a row of one column; an array adds each of its rows.
  const added = bare.t === "r" ? [[bare.v]] : (rowsOf(bare) ?? rplRaise("Bad Argument Type"));
  const rows = [...storedRows(rpl), ...added];
  // Checked before anything is stored, so a row of another length leaves the data as they were.
  if (rows.some((row) => row.length !== rows[0]!.length)) rplRaise("Invalid Dimension");
  storeRows(rpl, rows);
}

function removeRow(rpl: RplRuntime): RplObject {
  const rows = dataOf(rpl);
  // `pop` shortens the array that `storedRows` has just built, not the stored matrix. Taking the
  // only row deletes the variable through `storeRows`.
  const last = rows.pop()!;
  storeRows(rpl, rows);
  return last.length === 1 ? rplReal(last[0]!) : realVector(last);
}

const logarithms = (values: Row): Row =>
  values.map((value) => {
    if (value.isZero()) return fail("Invalid Σ Data LN(0)");
    return value.isNeg() ? fail("Invalid Σ Data LN(Neg)") : value.ln();
  });

const onLogarithmOfX = (model: FitModel): boolean => model === "LOGFIT" || model === "PWRFIT";
const onLogarithmOfY = (model: FitModel): boolean => model === "EXPFIT" || model === "PWRFIT";

/** The columns between which the model is a straight line. */
function straightened([x, y]: [Row, Row], model: FitModel): [Row, Row] {
  // A power y = b · x^m becomes ln y = ln b + m · ln x, so it needs both logarithms; LOGFIT needs
  // only that of x, EXPFIT only that of y.
  const left = onLogarithmOfX(model) ? logarithms(x) : x;
  return [left, onLogarithmOfY(model) ? logarithms(y) : y];
}

/**
 * Least squares on the straightened columns. For (1, 3), (2, 5), (3, 7) the means are 2 and 5 and
 * the spreads 2 and 4, so the slope is 4 / 2 = 2 and the start 5 − 2 · 2 = 1.
 */
function fitModel(rpl: RplRuntime, model: FitModel): Pick<Parameters, "intercept" | "slope"> {
  const [x, y] = straightened(pairsOf(rpl, 2), model);
  const width = spread(x, x);
  // Points that all have the same x give no slope. This is raised before `setParameters`, so the
  // earlier fit stays.
  if (width.isZero()) return rplRaise("Infinite Result");
  const slope = spread(x, y).div(width);
  const start = meanOf(y).minus(slope.times(meanOf(x)));
  // The line was fitted to ln y, so its start is ln b.
  const intercept = onLogarithmOfY(model) ? start.exp() : start;
  setParameters(rpl, { model, intercept, slope });
  return { intercept, slope };
}

function correlation(x: Row, y: Row): DecNum {
  // Zero when either column is constant, where the quotient has no value.
  const size = spread(x, x).times(spread(y, y));
  return size.isZero() ? rplRaise("Infinite Result") : spread(x, y).div(size.sqrt());
}

const models: readonly FitModel[] = ["LINFIT", "LOGFIT", "EXPFIT", "PWRFIT"];

function bestModel(pairs: [Row, Row]): FitModel {
  let best: { model: FitModel; score: DecNum } | undefined;
  for (const model of models) {
    try {
      // Rounded: y = 2x is a power, too, and what is left of a logarithm's rounding would choose between them.
      const score = v42Round(correlation(...straightened(pairs, model)).abs());
      // Only a higher score replaces the best, so on a tie the earlier entry of `models` wins: for
      // y = 2x that is LINFIT before PWRFIT.
      if (!best || score.gt(best.score)) best = { model, score };
    } catch (failure) {
      // Data that a model can't describe rule it out.
      if (!(failure instanceof RplError)) throw failure;
    }
  }
  // Reached without a model when each of the four was ruled out, as when all x are equal.
  return best?.model ?? rplRaise("Infinite Result");
}

function predictedY({ intercept: b, slope: m, model }: Parameters, x: DecNum): DecNum {
  switch (model) {
    case "LINFIT":
      return b.plus(m.times(x));
    case "LOGFIT":
      return x.isPos() ? b.plus(m.times(x.ln())) : rplRaise("Bad Argument Value");
    case "EXPFIT":
      return b.times(m.times(x).exp());
    case "PWRFIT":
      return x.isNeg() ? rplRaise("Bad Argument Value") : b.times(x.pow(m));
  }
}

/**
 * Solves the equations of `predictedY` for x. With b = 1 and m = 2, LINFIT turns y = 7 into 3. For
 * LOGFIT and PWRFIT the line yields ln x, so `exp` follows.
 */
function predictedX({ intercept: b, slope: m, model }: Parameters, y: DecNum): DecNum {
  if (!onLogarithmOfY(model)) {
    if (m.isZero()) return rplRaise("Infinite Result");
    const x = y.minus(b).div(m);
    return model === "LOGFIT" ? x.exp() : x;
  }
  if (m.isZero() || b.isZero() || !y.div(b).isPos()) return rplRaise("Bad Argument Value");
  const x = y.div(b).ln().div(m);
  return model === "PWRFIT" ? x.exp() : x;
}

/**
 * Uses the coefficients as stored. Without ΣPAR they are zero, so PREDY gives 0 and PREDX raises
 * an error.
 */
const prediction = (predict: typeof predictedY): Command =>
  command(1, (rpl, object) => roundedReal(predict(parametersOf(rpl), realArg(object))));

const chooseColumn = (axis: "x" | "y"): Command =>
  command(1, (rpl, object) => {
    const bare = untag(object);
    if (bare.t !== "r" || !bare.v.isInteger() || bare.v.lt(1)) return rplRaise("Bad Argument Value");
    setParameters(rpl, { [axis]: bare.v });
  });

const chooseModel = (model: FitModel): Command => command(0, (rpl) => setParameters(rpl, { model }));

const tagged = (tag: string, x: DecNum): RplObject => ({ t: "tag", tag, o: roundedReal(x) });

export const statisticsCommands: CommandFamily = {
  "Σ+": command(1, addRows),
  "Σ- Σ−": command(0, removeRow),
  CLΣ: command(0, (rpl) => storeRows(rpl, [])),
  NΣ: command(0, (rpl) => rplReal(dataOf(rpl).length)),
  TOT: eachColumn(sumOf),
  MEAN: eachColumn(meanOf),
  VAR: eachColumn(variance, 2),
  SDEV: eachColumn((column) => variance(column).sqrt(), 2),
  PVAR: eachColumn(populationVariance),
  PSDEV: eachColumn((column) => populationVariance(column).sqrt()),
  MAXΣ: eachColumn((column) => DecNum.max(...column)),
  MINΣ: eachColumn((column) => DecNum.min(...column)),
  XCOL: chooseColumn("x"),
  YCOL: chooseColumn("y"),
  LINFIT: chooseModel("LINFIT"),
  LOGFIT: chooseModel("LOGFIT"),
  EXPFIT: chooseModel("EXPFIT"),
  PWRFIT: chooseModel("PWRFIT"),
  ΣX: ofPairs((x) => sumOf(x)),
  ΣY: ofPairs((_, y) => sumOf(y)),
  "ΣX2 ΣX²": ofPairs((x) => sumOf(productsOf(x, x))),
  "ΣY2 ΣY²": ofPairs((_, y) => sumOf(productsOf(y, y))),
  ΣXY: ofPairs((x, y) => sumOf(productsOf(x, y))),
  CORR: ofPairs(correlation, 2),
  COV: ofPairs((x, y) => spread(x, y).div(x.length - 1), 2),
  PCOV: ofPairs((x, y) => spread(x, y).div(x.length)),
  LR: command(0, (rpl) => {
    const { intercept, slope } = fitModel(rpl, parametersOf(rpl).model);
    return [tagged("Intercept", intercept), tagged("Slope", slope)];
  }),
  BESTFIT: command(0, (rpl) => {
    fitModel(rpl, bestModel(pairsOf(rpl, 2)));
  }),
  "PREDY PREDV": prediction(predictedY),
  PREDX: prediction(predictedX),
};
