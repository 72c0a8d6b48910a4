/*
 * Carries out the storing of a value into a variable, list, matrix, string, formula, single
 * element or dimension. `storeValue` settles the value and passes it without its hint to
 * `storePlain`, which chooses by the kind of the target node and calls a helper for the harder
 * ones. The helpers write straight into the evaluator's environment. They raise their errors
 * before they write, so a refused store leaves the old content in place.
 */
import type { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import type { CalcValue, NumericValue, RealValue } from "../values.ts";
import { DEC_ZERO, stripHint } from "../values.ts";
import { MAX_LIST_LENGTH } from "./environment.ts";
import type { Evaluator } from "./evaluator.ts";
import {
  expectInteger,
  expectList,
  expectListLength,
  expectMatrixSize,
  expectNumeric,
  expectReal,
  expectText,
  listReals,
} from "./expectations.ts";
import type { CallNode, ExprNode, IndexNode } from "./nodes.ts";

const ZERO: RealValue = { k: "real", v: DEC_ZERO };

function storeListItem(
  { env }: Evaluator,
  name: string,
  indices: readonly number[],
  item: NumericValue,
): void {
  if (indices.length !== 1) raiseCalcError("ARGUMENT");
  const index = indices[0]!;
  // Works on a copy, so a list value that was handed out earlier keeps its items.
  const items = [...(env.lists[name] ?? [])];
  // One place behind the end is allowed and appends: a list of three takes index 4 but not 5. An
  // undefined list counts as empty, so storing at index 1 creates it.
  if (index < 1 || index > items.length + 1 || index > MAX_LIST_LENGTH) raiseCalcError("INVALID DIM");
  items[index - 1] = item;
  env.lists[name] = items;
}

function storeMatrixEntry({ env }: Evaluator, name: string, indices: readonly number[], entry: DecNum): void {
  if (indices.length !== 2) raiseCalcError("ARGUMENT");
  const rows = env.mats[name] ?? raiseCalcError("UNDEFINED");
  // Indices count from 1, so index 0 looks up row -1, finds nothing and raises the same error as
  // one that is too large.
  const row = rows[indices[0]! - 1] ?? raiseCalcError("INVALID DIM");
  const column = indices[1]! - 1;
  // Entries are objects, so this test fails for a missing column but not for an entry that is
  // zero.
  if (!row[column]) raiseCalcError("INVALID DIM");
  // Writes into the stored row itself, unlike the list version. This relies on `storePlain` having
  // copied the rows when the matrix was stored.
  row[column] = entry;
}

function storeElement(evaluator: Evaluator, { target, args }: IndexNode, value: CalcValue): void {
  const indices = args.map((argument) => expectInteger(evaluator.ev(argument)));
  if (target.t === "listref") storeListItem(evaluator, target.name, indices, expectNumeric(value));
  else storeMatrixEntry(evaluator, target.name, indices, expectReal(value));
}

function resizeList({ env }: Evaluator, name: string, length: number): void {
  expectListLength(length);
  const items = env.lists[name] ?? [];
  // Keeps what fits and fills up with zeros: {1,2} becomes {1,2,0} at length 3 and {1} at length
  // 1. An undefined list starts as zeros.
  env.lists[name] = Array.from({ length }, (_, index) => items[index] ?? ZERO);
}

function resizeMatrix({ env }: Evaluator, name: string, size: CalcValue): void {
  const sizes = listReals(size).map((x) => x.toNumber());
  if (sizes.length !== 2 || !sizes.every(Number.isInteger)) raiseCalcError("INVALID DIM");
  // Both sizes must pass before the rows are built, or a huge one would be allocated first.
  sizes.forEach(expectMatrixSize);
  const before = env.mats[name] ?? [];
  // Entries keep their row and column: [[1,2],[3,4]] resized to {3,1} gives [[1],[3],[0]]. The
  // optional access covers rows that didn't exist before.
  env.mats[name] = Array.from({ length: sizes[0]! }, (_, r) =>
    Array.from({ length: sizes[1]! }, (_, c) => before[r]?.[c] ?? DEC_ZERO),
  );
}

function storeIntoCall(evaluator: Evaluator, { name, args }: CallNode, value: CalcValue): void {
  // Storing into `rand` seeds the generator and leaves the stores alone. It has to be handled
  // before the next test, which refuses any name but `dim`.
  if (name === "rand") {
    evaluator.env.rng.seed(expectReal(value).toNumber());
    return;
  }
  if (name !== "dim") raiseCalcError("SYNTAX");
  // The argument of `dim` is taken as a node and not evaluated, because the name of the list or
  // matrix is needed, not its content.
  const target = args.length === 1 ? args[0]! : raiseCalcError("ARGUMENT");
  if (target.t === "listref") resizeList(evaluator, target.name, expectInteger(value));
  else if (target.t === "matref") resizeMatrix(evaluator, target.name, value);
  else raiseCalcError("DATA TYPE");
}

function storeFormula({ env }: Evaluator, name: string, src: string): void {
  // A new object: the old one belongs to whoever defined the function, and its text may be computed.
  const { indep, on } = env.yfuncs[name] ?? {};
  // A property that isn't set gets no key at all, so a formula stored under a new name holds just
  // its `src`.
  env.yfuncs[name] = { src, ...(indep !== undefined && { indep }), ...(on !== undefined && { on }) };
}

function storePlain(evaluator: Evaluator, target: ExprNode, value: CalcValue): void {
  const { env } = evaluator;
  switch (target.t) {
    case "var":
      env.vars[target.name] = expectNumeric(value);
      return;
    case "listref": {
      const items = expectList(value);
      expectListLength(items.length);
      env.lists[target.name] = [...items];
      return;
    }
    case "matref":
      if (value.k !== "mat") raiseCalcError("DATA TYPE");
      // Copies each row, not just the outer array: `storeMatrixEntry` changes rows in place and
      // would otherwise also change the value this matrix came from.
      env.mats[target.name] = value.v.map((row) => [...row]);
      return;
    case "strref":
      env.strs[target.name] = expectText(value);
      return;
    case "yref":
      // Y1 can be stored into as a whole, but Y1(3) is a value of the function and no place to
      // store.
      if (target.arg) raiseCalcError("SYNTAX");
      storeFormula(evaluator, target.name, expectText(value));
      return;
    case "index":
      storeElement(evaluator, target, value);
      return;
    case "call":
      storeIntoCall(evaluator, target, value);
      return;
    default:
      raiseCalcError("SYNTAX");
  }
}

/** Stores a value as it will be handed out; the result is that value with its hint. */
export function storeValue(evaluator: Evaluator, value: CalcValue, target: ExprNode): CalcValue {
  if (value.k === "done") return raiseCalcError("DATA TYPE");
  const stored = evaluator.settle(value);
  // The hint is removed for the store alone; the caller gets the settled value with it.
  storePlain(evaluator, target, stripHint(stored));
  return stored;
}
