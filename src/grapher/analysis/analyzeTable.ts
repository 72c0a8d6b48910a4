/*
 * Turns the columns of a table into points to draw, with the first column as x. A later column
 * headed by a bare name takes its numbers from its cells, and one headed by an expression is
 * computed from the first column. Names and values come from the document's definitions, so a
 * clash over a name shows up at its column. A separate step uses the column results to find typed
 * cells that gave no number.
 */
import type { TableItem } from "../document/graphDocument.ts";
import {
  type Cell,
  cellAccessor,
  compileNode,
  evaluateNode,
  type GraphPoint,
  newEvalEnv,
  readCellNumber,
  startEvaluation,
  toNumber,
  toNumberList,
} from "../evaluate/index.ts";
import { type GraphNode, isIdNode } from "../language/index.ts";
import { type Definitions, isDefined } from "./definitions.ts";
import type { ItemError, TableColumnResult } from "./itemAnalysis.ts";
import { failureOf } from "./lineError.ts";
import type { ParsedLine } from "./parsedLine.ts";

function pairRows(xs: readonly number[], ys: readonly number[]): readonly GraphPoint[] {
  // The shorter column limits the number of points, and a row without a finite x and y is left
  // out.
  return xs.slice(0, ys.length).flatMap((x, row) => {
    const y = ys[row]!;
    return Number.isFinite(x) && Number.isFinite(y) ? [{ x, y }] : [];
  });
}

/** The heading's expression for every row: the first column's name stands for the value in its row. */
function computeColumn(node: GraphNode, firstName: string, xs: readonly number[], definitions: Definitions) {
  const { scope } = definitions;
  // A first column that has a value in the scope is used as a whole list: 2x_1 over [1, 2, 4] is
  // evaluated once and gives [2, 4, 8].
  if (isDefined(firstName) && scope.consts.has(firstName)) return toNumberList(evaluateNode(node, scope));
  const cell: Cell = { v: Number.NaN };
  // Otherwise, as with the heading x, the compiled expression reads that name from the cell, which
  // has to be refilled before each run.
  const run = compileNode(node, { scope, locals: new Map([[firstName, cellAccessor(cell, true)]]) });
  const env = newEvalEnv();
  return xs.map((x) => {
    cell.v = x;
    startEvaluation();
    return toNumber(run(env));
  });
}

/** For each column with cells of its own, the rows whose text can't be drawn. */
export function findWrongCells(
  { cols }: TableItem,
  results: readonly TableColumnResult[],
  { scope }: Definitions,
): readonly (readonly number[])[] {
  return cols.map(({ cells }, col) => {
    const { computed, cells: read = [] } = results.find((result) => result.col === col) ?? {};
    // The first column, or one whose heading failed, brings no numbers along, so its text is read
    // again here. A computed column keeps what it has, even when that is nothing.
    const values = read.length > 0 || computed ? read : cells.map((cell) => readCellNumber(cell, scope));
    const isWrong = (row: number) => cells[row]!.trim() !== "" && !Number.isFinite(values[row]);
    return computed ? [] : [...cells.keys()].filter(isWrong);
  });
}

/** The columns of a table after the first, and the first when something is wrong with it. */
export function analyzeTable(
  { id, cols }: TableItem,
  definitions: Definitions,
  readHead: (head: string) => ParsedLine,
): readonly TableColumnResult[] {
  const { scope } = definitions;
  const valuesOf = (cells: readonly string[]) => cells.map((cell) => readCellNumber(cell, scope));
  const nameOf = (node: GraphNode | undefined) => (node && isIdNode(node) ? node.name : undefined);
  const [first, ...others] = cols;
  if (!first) return [];
  const xs = valuesOf(first.cells);
  const firstName = nameOf(readHead(first.head).node);
  const firstFailure = firstName === undefined ? undefined : definitions.failureOf(firstName);
  const results: TableColumnResult[] = [];
  // Reported at column 0 when the name belongs to another item, as when a line says x_1 = 3.
  if (firstFailure && definitions.ownerOf(firstName!) !== id) {
    results.push({ col: 0, points: [], error: firstFailure.error, cells: [] });
  }
  others.forEach(({ head, cells }, index) => {
    const col = index + 1;
    const { node, failure } = readHead(head);
    const empty = (error: ItemError): TableColumnResult => ({ col, points: [], error, cells: [] });
    const name = nameOf(node);
    if (name !== undefined) {
      const values = valuesOf(cells);
      const problem = definitions.failureOf(name);
      // The points stay even when the name has a problem, as the numbers in the cells don't depend
      // on it.
      results.push({
        col,
        points: pairRows(xs, values),
        cells: values,
        ...(problem && { error: problem.error }),
      });
    } else if (node && firstName !== undefined) {
      // A heading that can't be evaluated fails for its own column, and the loop goes on with the
      // next.
      try {
        const values = computeColumn(node, firstName, xs, definitions);
        results.push({ col, points: pairRows(xs, values), cells: values, computed: true });
      } catch (thrown) {
        results.push({ ...empty(failureOf(thrown).error), computed: true });
      }
    } else results.push(empty(failure?.error ?? { key: "grapher.err.tableHead", vars: {} }));
  });
  return results;
}
