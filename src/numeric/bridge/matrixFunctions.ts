/*
 * Provides the row operations on matrices, random matrices, filling, and the conversions between
 * lists and matrices. The row operations take evaluated arguments and return a new matrix, leaving
 * the given one as it was. The functions marked lazy receive expression nodes instead, because
 * some of their arguments name a list or matrix to write to; they evaluate the others themselves,
 * store into the environment and return DONE_VALUE. Rows and columns count from 1 in calls and
 * from 0 inside.
 */
import type { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import {
  type CalcEnv,
  type Evaluator,
  type ExprNode,
  expectInteger,
  expectMatrix,
  expectMatrixSize,
  expectReal,
  type FunctionSpec,
  type FunctionTable,
  listReals,
} from "../language/index.ts";
import type { CalcValue, MatrixRows } from "../values.ts";
import {
  addDec,
  DEC_ONE,
  DEC_ZERO,
  DONE_VALUE,
  isNumeric,
  matrixValue,
  mulDec,
  realValue,
  round14,
  roundValue,
  stripHint,
  toDec,
} from "../values.ts";

/** The place (from 0) of a row that a person counts from 1. */
function rowIndex(rows: MatrixRows, value: CalcValue | undefined): number {
  // For three rows, 1 to 3 become 0 to 2, while 0 and 4 raise INVALID DIM.
  const row = expectInteger(value);
  return row >= 1 && row <= rows.length ? row - 1 : raiseCalcError("INVALID DIM");
}

function replaceRow(rows: MatrixRows, index: number, row: readonly DecNum[]): CalcValue {
  return matrixValue(rows.map((kept, i) => (i === index ? row : kept)));
}

/** Adds a multiple of row a to row b. */
function addMultiple(factor: DecNum, matrix: CalcValue | undefined, a?: CalcValue, b?: CalcValue): CalcValue {
  const rows = expectMatrix(matrix);
  const source = rows[rowIndex(rows, a)]!;
  const target = rowIndex(rows, b);
  // Both rows are read from the unchanged matrix, so a and b may be the same row: with factor 1
  // that doubles it.
  const sum = rows[target]!.map((entry, j) => addDec(entry, mulDec(factor, source[j]!)));
  return replaceRow(rows, target, sum);
}

const rowSwap: FunctionSpec = {
  min: 3,
  max: 3,
  impl: ([matrix, a, b]) => {
    const rows = expectMatrix(matrix);
    const [first, second] = [rowIndex(rows, a), rowIndex(rows, b)];
    // Lists which old row goes to each place: swapping rows 1 and 3 of three gives [2, 1, 0], and
    // equal rows leave the order as it is.
    const order = rows.map((_, i) => (i === first ? second : i === second ? first : i));
    return matrixValue(order.map((i) => rows[i]!));
  },
};

const rowPlus: FunctionSpec = {
  min: 3,
  max: 3,
  impl: ([matrix, a, b]) => addMultiple(DEC_ONE, matrix, a, b),
};

const mRow: FunctionSpec = {
  min: 3,
  max: 3,
  impl: ([factor, matrix, row]) => {
    const by = expectReal(factor);
    const rows = expectMatrix(matrix);
    const index = rowIndex(rows, row);
    return replaceRow(
      rows,
      index,
      rows[index]!.map((entry) => mulDec(by, entry)),
    );
  },
};

const mRowPlus: FunctionSpec = {
  min: 4,
  max: 4,
  impl: ([factor, matrix, a, b]) => addMultiple(expectReal(factor), matrix, a, b),
};

/** Random integers from −9 to 9. */
const randM: FunctionSpec = {
  min: 2,
  max: 2,
  impl: (args, { env }) => {
    const [rows, columns] = args.map(expectInteger) as [number, number];
    expectMatrixSize(rows);
    expectMatrixSize(columns);
    // With next() from 0 up to but not including 1, the floor runs from 0 to 18: 0 gives −9, 0.5
    // gives 0 and 0.99 gives 9. It is called once per entry, so the entries differ.
    const entry = () => toDec(Math.floor(env.rng.next() * 19) - 9);
    return matrixValue(Array.from({ length: rows }, () => Array.from({ length: columns }, entry)));
  },
};

/** (value, name): every item of the list or matrix becomes the value. */
const fill: FunctionSpec = {
  min: 2,
  max: 2,
  lazy: true,
  impl: ([valueNode, target], evaluator) => {
    // The value is computed once, before the target is looked at, and every item shares it.
    const value = stripHint(roundValue(evaluator.ev(valueNode!)));
    if (!isNumeric(value)) return raiseCalcError("DATA TYPE");
    const { lists, mats } = evaluator.env;
    if (target!.t === "listref") {
      // Only the existing items are replaced, so the list needs to exist already and keeps its
      // length.
      const list = lists[target.name] ?? raiseCalcError("UNDEFINED");
      lists[target.name] = list.map(() => value);
    } else if (target!.t === "matref") {
      const rows = mats[target.name] ?? raiseCalcError("UNDEFINED");
      // Matrix entries are bare decimals rather than calculator values, so the real number is
      // taken out first.
      const entry = expectReal(value);
      mats[target.name] = rows.map((row) => row.map(() => entry));
    } else {
      return raiseCalcError("DATA TYPE");
    }
    return DONE_VALUE;
  },
};

/** (list, …, matrix name): the lists become the columns of the matrix. */
const listToMatrix: FunctionSpec = {
  min: 2,
  max: 99,
  lazy: true,
  impl: (args, evaluator) => {
    const target = args[args.length - 1]!;
    if (target.t !== "matref") return raiseCalcError("DATA TYPE");
    // All lists are evaluated before the matrix is stored, so an error in one leaves the old
    // matrix in place.
    const columns = args.slice(0, -1).map((node) => listReals(evaluator.ev(node)));
    // The longest list sets the height and shorter ones are filled up with zeros: {1,2,3} and {4}
    // give the rows [1,4], [2,0] and [3,0].
    const rowCount = Math.max(...columns.map((column) => column.length));
    expectMatrixSize(rowCount);
    evaluator.env.mats[target.name] = Array.from({ length: rowCount }, (_, i) =>
      columns.map((column) => round14(column[i] ?? DEC_ZERO)),
    );
    return DONE_VALUE;
  },
};

function storeColumn(env: CalcEnv, name: string, rows: MatrixRows, column: number): void {
  env.lists[name] = rows.map((row) => realValue(round14(row[column]!)));
}

const listName = (node: ExprNode): string => (node.t === "listref" ? node.name : raiseCalcError("DATA TYPE"));

/** (matrix, list name, …) stores the columns from the first on, (matrix, column, list name) that one. */
const matrixToList: FunctionSpec = {
  min: 2,
  max: 99,
  lazy: true,
  impl: ([matrix, ...targets], evaluator: Evaluator) => {
    const rows = expectMatrix(evaluator.ev(matrix!));
    // A matrix without rows counts as having no columns, so every request below ends in INVALID
    // DIM.
    const columnCount = rows[0]?.length ?? 0;
    const [first, second] = targets;
    // Two targets fit both forms, and the first one decides: a list name means columns 1 and 2 go
    // to two lists, anything else is evaluated as a column number.
    if (targets.length === 2 && first!.t !== "listref") {
      const column = expectInteger(evaluator.ev(first!));
      if (column < 1 || column > columnCount) return raiseCalcError("INVALID DIM");
      storeColumn(evaluator.env, listName(second!), rows, column - 1);
      return DONE_VALUE;
    }
    // All names and their number are checked before the first list is written, so a bad call
    // changes none. Fewer names than columns is fine; the remaining columns are left out.
    const names = targets.map(listName);
    if (names.length > columnCount) return raiseCalcError("INVALID DIM");
    for (const [column, name] of names.entries()) storeColumn(evaluator.env, name, rows, column);
    return DONE_VALUE;
  },
};

export function registerMatrixFunctions(table: FunctionTable): void {
  table.registerFunction("Fill", fill);
  table.registerFunction("randM", randM);
  table.registerFunction("rowSwap", rowSwap);
  table.registerFunction("rowPlus", rowPlus, "row+");
  table.registerFunction("mRow", mRow, "*row");
  table.registerFunction("mRowPlus", mRowPlus, "*row+");
  table.registerFunction("ListToMatr", listToMatrix, "List►matr");
  table.registerFunction("MatrToList", matrixToList, "Matr►list");
}
