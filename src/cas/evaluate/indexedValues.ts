/*
 * Reads and replaces entries of lists and matrices by their place. Both entry points receive
 * unevaluated arguments and evaluate them with the evaluator they are given. Typed places count
 * from 1: reading shifts them to 0 at once, while writing keeps them until an item is replaced.
 * Writing builds a new array and puts it under the name, so other holders of the old one see no
 * change.
 */
import { type IndexList, indexValue } from "../matrices/indexing.ts";
import { casFail } from "../tree/errors.ts";
import { callOf, type Expr, listOf, matOf, smallInt } from "../tree/expr.ts";
import { children } from "../tree/traversal.ts";
import type { BoundNames, CasEvaluator } from "./evaluator.ts";
import { nameParameters } from "./parameterNames.ts";

/**
 * Has to be tested before an argument is evaluated, because evaluating "_all" is a syntax error.
 */
const isWhole = (x: Expr): boolean => x.k === "fn" && x.f === "_all";
const toIndex = (x: Expr): number => smallInt(x) ?? casFail("Invalid index");

/** value[index] and value[row,column]; an index may be a list of places or ":" for all of them. */
export function readIndexed(evaluator: CasEvaluator, args: readonly Expr[], bound: BoundNames): Expr {
  const value = evaluator.ev(args[0]!, bound);
  const isArray = value.k === "mat" || value.k === "list";
  // In sum(a[k],k,1,3) the place gets its number later, in f(l):=l[2] the list. An undefined h of h(x,2) stays none.
  if (evaluator.isOpen(isArray ? listOf(args) : args[0]!, bound))
    return callOf("_index", [
      value,
      ...args.slice(1).map((arg) => (isWhole(arg) ? arg : evaluator.ev(arg, bound))),
    ]);
  if (!isArray) casFail("Data type");
  // Null stands for a whole row or column, and a single index becomes a list of one. So [:,2]
  // gives null and [1], and the index {1,3} gives [0,2].
  const indices = args.slice(1).map((arg): IndexList => {
    if (isWhole(arg)) return null;
    const index = evaluator.ev(arg, bound);
    const items = index.k === "list" || index.k === "mat" ? children(index) : [index];
    return items.map((item) => toIndex(item) - 1);
  });
  return indexValue(value, indices);
}

/**
 * Copies the items with one changed. Places run from 1 to the length, so an array can't grow by a
 * write to the place after its end.
 */
function replaceItem<Item>(items: readonly Item[], index: number, change: (item: Item) => Item): Item[] {
  if (index < 1 || index > items.length) casFail("Invalid index");
  return items.map((item, i) => (i === index - 1 ? change(item) : item));
}

function withEntry(array: Expr, indices: readonly number[], value: Expr): Expr {
  // The cast promises no count: the lengths are checked below before either index is used.
  const [first, second] = indices as [number, number?];
  if (array.k === "list")
    return indices.length === 1 ? listOf(replaceItem(array.a, first, () => value)) : casFail("Invalid index");
  if (array.k !== "mat") return casFail("Data type");
  const { rows } = array;
  // The inner call replaces the entry in its row, the outer one that row in the matrix; each
  // checks its own range.
  const place = (row: number, column: number) =>
    matOf(replaceItem(rows, row, (entries) => replaceItem(entries, column, () => value)));
  if (indices.length === 2) return place(first, second!);
  if (indices.length !== 1) return casFail("Invalid index");
  // One index is enough for a single row or column: 2 means row 1, column 2 in the first case and
  // row 2, column 1 in the second.
  if (rows.length === 1) return place(1, first);
  return rows[0]!.length === 1 ? place(first, 1) : casFail("Invalid index");
}

/** name[index] := value */
export function storeIndexed(evaluator: CasEvaluator, args: readonly Expr[], bound: BoundNames): Expr {
  // The target is not evaluated, since its name is needed and not its value.
  const [target, indexList, body] = args as [Expr, Expr, Expr];
  const { vars } = evaluator.env;
  const name = target.k === "sym" ? target.s : casFail("Syntax error");
  const array = vars.get(name) ?? casFail("Data type");
  const value = evaluator.ev(body, bound);
  const indices = children(indexList).map((arg) =>
    isWhole(arg) ? casFail("Invalid index") : toIndex(evaluator.ev(arg, bound)),
  );
  // The only write, after every check has passed: a failure leaves the old array in place.
  vars.set(name, withEntry(array, indices, nameParameters(value, evaluator.env)));
  return value;
}
