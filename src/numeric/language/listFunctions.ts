/*
 * Implements calculator functions that measure, fold, accumulate, join, sort and generate lists,
 * some of which take matrices too. The exported table pairs each name with its argument limits and
 * an implementation. Eager implementations receive values; the lazy ones, for sorting and
 * sequences, receive expression nodes and evaluate them through the evaluator. That lets a sort
 * write back to named lists in the environment, and a sequence evaluate one expression many times.
 */
import type { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import type { CalcValue, NumericValue } from "../values.ts";
import {
  addDec,
  addValues,
  DEC_ONE,
  DEC_ZERO,
  DONE_VALUE,
  listValue,
  matrixValue,
  mulValues,
  realValue,
  settleDec,
  subValues,
} from "../values.ts";
import { MAX_LIST_LENGTH } from "./environment.ts";
import type { Evaluator } from "./evaluator.ts";
import {
  expectInteger,
  expectList,
  expectListLength,
  expectMatrixSize,
  expectNumeric,
  expectReal,
  listReals,
} from "./expectations.ts";
import { columnCount } from "./matrixKernel.ts";
import type { ExprNode } from "./nodes.ts";
import type { EagerFunctionSpec, FunctionSpec, LazyFunctionSpec } from "./registry.ts";

const ZERO = realValue(DEC_ZERO);
const ONE = realValue(DEC_ONE);

const dimensions: EagerFunctionSpec = {
  min: 1,
  max: 1,
  impl: ([value]) => {
    if (value!.k === "list") return realValue(value!.v.length);
    if (value!.k !== "mat") return raiseCalcError("DATA TYPE");
    // Rows come first: a matrix of 2 rows with 3 entries each gives {2, 3}.
    return listValue([realValue(value!.v.length), realValue(columnCount(value!.v))]);
  },
};

/** Combines the items of a list, or of a part of it, from the first to the last. */
function foldFunction(first: NumericValue, combine: typeof addValues): EagerFunctionSpec {
  return {
    min: 1,
    max: 3,
    impl: ([list, from, to]) => {
      const items = expectList(list);
      const start = from ? expectInteger(from) : 1;
      const end = to ? expectInteger(to) : items.length;
      // Positions count from 1 and include both ends. A start just past the end is allowed and
      // selects nothing, so an empty list folds to `first`; with 4 items, from 5 gives `first`
      // too, while from 6 is an error.
      if (start < 1 || end > items.length || start > end + 1) return raiseCalcError("INVALID DIM");
      return items.slice(start - 1, end).reduce(combine, first);
    },
  };
}

const runningSums: EagerFunctionSpec = {
  min: 1,
  max: 1,
  impl: ([value]): CalcValue => {
    if (value!.k === "mat") {
      let above: readonly DecNum[] | undefined;
      const rows = value!.v.map((row) => {
        // `above` carries the sums down the columns: a column 1, 2, 3 becomes 1, 3, 6. The first
        // row has nothing above it and is taken as it is.
        above = above ? row.map((entry, column) => addDec(above![column]!, entry)) : row;
        return above;
      });
      return matrixValue(rows);
    }
    let sum: NumericValue = ZERO;
    return listValue(
      expectList(value).map((item) => {
        sum = addValues(sum, item);
        return sum;
      }),
    );
  },
};

const differences: EagerFunctionSpec = {
  min: 1,
  max: 1,
  impl: ([value]) => {
    const items = expectList(value);
    if (items.length < 2) return raiseCalcError("INVALID DIM");
    // After slice(1) the same index points at the item before: {1, 4, 9} gives {3, 5}, one item
    // shorter than the input.
    return listValue(items.slice(1).map((item, index) => subValues(item, items[index]!)));
  },
};

const augment: EagerFunctionSpec = {
  min: 2,
  max: 2,
  impl: ([a, b]) => {
    if (a!.k === "list" && b!.k === "list") {
      expectListLength(a!.v.length + b!.v.length);
      return listValue([...a!.v, ...b!.v]);
    }
    if (a!.k !== "mat" || b!.k !== "mat") return raiseCalcError("DATA TYPE");
    const [left, right] = [a!.v, b!.v];
    if (left.length !== right.length) return raiseCalcError("DIM MISMATCH");
    expectMatrixSize(columnCount(left) + columnCount(right));
    return matrixValue(left.map((row, index) => [...row, ...right[index]!]));
  },
};

/** The positions of the items in sorted order; equal items keep theirs. */
function sortedPositions(keys: readonly DecNum[], direction: 1 | -1): number[] {
  // The direction flips the comparison instead of reversing the result, so ties also keep their
  // order when sorting downwards.
  return [...keys.keys()].sort((a, b) => direction * keys[a]!.cmp(keys[b]!));
}

function sortTogether(args: readonly ExprNode[], { env }: Evaluator, direction: 1 | -1): CalcValue {
  const names = args.map((node) => (node.t === "listref" ? node.name : raiseCalcError("DATA TYPE")));
  const lists = names.map((name) => env.lists[name] ?? raiseCalcError("UNDEFINED"));
  const [keys] = lists;
  if (lists.some((list) => list.length !== keys!.length)) return raiseCalcError("DIM MISMATCH");
  const order = sortedPositions(keys!.map(expectReal), direction);
  // Lengths and keys are checked before the first write, so a failed check leaves the lists as
  // they were. The first list decides the order for the others: {3, 1, 2} sorted upwards gives
  // positions 1, 2, 0, which turn a second list {7, 8, 9} into {8, 9, 7}.
  names.forEach((name, index) => {
    env.lists[name] = order.map((position) => lists[index]![position]!);
  });
  return DONE_VALUE;
}

function sortFunction(direction: 1 | -1): LazyFunctionSpec {
  return {
    min: 1,
    max: 99,
    lazy: true,
    impl: (args, evaluator) => {
      const [only] = args;
      // Named lists are replaced in the environment and the call answers DONE_VALUE; another
      // single expression is evaluated and gives a new sorted list.
      if (args.length > 1 || only!.t === "listref") return sortTogether(args, evaluator, direction);
      const items = listReals(evaluator.ev(only!));
      return listValue(sortedPositions(items, direction).map((position) => realValue(items[position]!)));
    },
  };
}

const sequence: LazyFunctionSpec = {
  min: 4,
  max: 5,
  lazy: true,
  impl: ([expression, variable, ...range], evaluator) => {
    if (variable!.t !== "var") return raiseCalcError("SYNTAX");
    const { name } = variable!;
    const [start, end, step = DEC_ONE] = range.map((node) => expectReal(evaluator.ev(node)));
    if (step.isZero()) return raiseCalcError("DOMAIN");
    // Whole steps that fit in the range: from 1 to 10 by 4, 9/4 floors to 2, giving the three
    // items at 1, 5 and 9. A step that leads away from the end makes this negative, and the list
    // is empty.
    const steps = settleDec(end!.minus(start!).div(step)).floor();
    // There is one item more than there are steps, so a count equal to the maximum is already too
    // long. The test comes before the array is built.
    if (steps.gte(MAX_LIST_LENGTH)) return raiseCalcError("INVALID DIM");
    const items = Array.from({ length: Math.max(0, steps.toNumber() + 1) }, (_, index) => {
      // Each position is worked out from the start, not from the position before, so rounding does
      // not add up along the list.
      const at = realValue(start!.plus(step.times(index)));
      return expectNumeric(evaluator.withVar(name, at, () => evaluator.ev(expression!)));
    });
    return listValue(items);
  },
};

export const listFunctions: Readonly<Record<string, FunctionSpec>> = {
  dim: dimensions,
  sum: foldFunction(ZERO, addValues),
  prod: foldFunction(ONE, mulValues),
  cumSum: runningSums,
  deltaList: differences,
  sortA: sortFunction(1),
  sortD: sortFunction(-1),
  augment,
  seq: sequence,
};
