/*
 * Builds the function table for expressions: the shared natural functions, the bridge functions,
 * and the conversions, filling and percentages defined here. Arguments are checked first, and a
 * bad one ends the calculation through raiseCalcError. Apart from cgFill, which can also overwrite
 * a stored matrix, the functions defined in this table only compute a new value.
 */
import {
  type CalcValue,
  DEC_ZERO,
  type DecNum,
  expectInteger,
  expectMatrix,
  expectReal,
  FunctionTable,
  listReals,
  listValue,
  matrixValue,
  raiseCalcError,
  realValue,
  registerBridgeFunctions,
  transposeRows,
} from "../../numeric/index.ts";
import { naturalFunctions, roundingFunction } from "../natural/builtIns/index.ts";
import { type CgSettings, displayRounding } from "./settings.ts";

const LONGEST_FILLED = 999;

const listOf = (numbers: readonly DecNum[]): CalcValue => listValue(numbers.map((x) => realValue(x)));

const sumOf = (numbers: readonly DecNum[]): DecNum => numbers.reduce((sum, x) => sum.plus(x), DEC_ZERO);

/** The functions of one machine's expressions: Rnd( rounds as its display does. */
export function modelFunctions(settings: () => CgSettings): FunctionTable {
  const functions = new FunctionTable(naturalFunctions);
  // Handed-in graphs call derivatives and distributions by their names.
  registerBridgeFunctions(functions);
  // The settings come through a function, so rounding can follow a display setting that changes
  // after the table was built.
  functions.registerFunctions({
    nsRnd: roundingFunction(() => displayRounding(settings())),
    /** Lists as the columns of a matrix. */
    cgL2M: {
      min: 1,
      max: 26,
      impl: (args) => {
        const columns = args.map(listReals);
        const { length } = columns[0]!;
        // The first list sets the length that the others must match; empty lists are refused too.
        if (length === 0 || columns.some((column) => column.length !== length)) {
          return raiseCalcError("DIM MISMATCH");
        }
        // Each list is a row until here: 1, 2 and 3, 4 become the rows 1, 3 and 2, 4.
        return matrixValue(transposeRows(columns));
      },
    },
    /** A column of a matrix. */
    cgM2L: {
      min: 2,
      max: 2,
      impl: ([matrix, column]) => {
        const rows = expectMatrix(matrix);
        // Columns count from 1, so column 1 is index 0 and column 0 fails the check below.
        const place = expectInteger(column) - 1;
        if (place < 0 || place >= rows[0]!.length) return raiseCalcError("DIM MISMATCH");
        return listOf(rows.map((row) => row[place]!));
      },
    },
    /** Sets every entry of a stored matrix, or makes a list of equal numbers. */
    cgFill: {
      min: 2,
      max: 2,
      lazy: true,
      // Being lazy, it gets its arguments unevaluated and can see that the target names a matrix,
      // which its value wouldn't tell.
      impl: ([number, target], evaluator) => {
        const value = expectReal(evaluator.ev(number!));
        if (target?.t === "matref") {
          const { mats } = evaluator.env;
          const rows = mats[target.name] ?? raiseCalcError("UNDEFINED");
          const filled = rows.map((row) => row.map(() => value));
          mats[target.name] = filled;
          // The rows are copied so that the result and the stored matrix share no arrays.
          return matrixValue(filled.map((row) => [...row]));
        }
        const length = expectInteger(evaluator.ev(target!));
        if (length < 1 || length > LONGEST_FILLED) return raiseCalcError("DOMAIN");
        return listOf(Array.from({ length }, () => value));
      },
    },
    /** Each item's share of the sum. */
    cgPct: {
      min: 1,
      max: 1,
      impl: ([list]) => {
        const items = listReals(list);
        const sum = sumOf(items);
        // Items such as 1 and -1 cancel out and leave no whole to take shares of.
        if (sum.isZero()) return raiseCalcError("DIVIDE BY 0");
        // For 1 and 3 the sum is 4, which gives 25 and 75.
        return listOf(items.map((x) => x.div(sum).times(100)));
      },
    },
  });
  return functions;
}
