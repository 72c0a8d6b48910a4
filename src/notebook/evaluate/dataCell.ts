import { type Expr, exactNum, flt, listOf } from "../../cas/index.ts";
import { readDataNumber } from "../data/dataNumber.ts";
import { type DataTable, type DataTableColumn, parseDataTable } from "../data/dataTable.ts";
import { FilterError, filterDataTable } from "../data/filterDataTable.ts";
import { sortDataTable } from "../data/sortDataTable.ts";
import { DEFAULT_TABLE_NAME, type NotebookCell } from "../document/notebook.ts";
import type { DataOutput } from "./cellOutput.ts";
import { gapsOf } from "./gappedColumns.ts";
import type { Hint } from "./hint.ts";
import { columnName, columnVariable, type NotebookRun } from "./notebookRun.ts";

const LARGEST_EXACT = 1e15;

const toExpr = (value: number): Expr =>
  Number.isInteger(value) && Math.abs(value) < LARGEST_EXACT ? exactNum(value) : flt(value);

/** Why a column holds no numbers. */
function whyText({ values }: Extract<DataTableColumn, { numeric: false }>): Hint["text"] {
  const hasCommas = values.every(
    (cell) => cell === "" || readDataNumber(cell.replace(",", ".")) !== undefined,
  );
  return hasCommas && values.join("") !== "" ? "grapher.hint.decimal" : "nb.hint.texts";
}

function applyFilter(
  table: DataTable,
  filter: string,
): { readonly table: DataTable; readonly error?: string } {
  try {
    return { table: filterDataTable(table, filter) };
  } catch (failure) {
    const error = failure instanceof FilterError ? `Filter: ${failure.message}` : "Filter error";
    return { table, error };
  }
}

/** Reads a table and leaves each column of numbers as a list for the cells after it. */
export function evaluateDataCell({ src, name, data }: NotebookCell, run: NotebookRun): DataOutput {
  const tableName = (name || DEFAULT_TABLE_NAME).toLowerCase();
  const whole = parseDataTable(src);
  const { table: filtered, error } = applyFilter(whole, data?.filter ?? "");
  const table = data?.sortBy ? sortDataTable(filtered, data.sortBy, data.sortDir) : filtered;
  const columns = table.columns
    .filter(({ numeric }) => numeric)
    .map(({ label, key, values }) => {
      const cells = values.map((value) => (Number.isNaN(value) ? undefined : toExpr(Number(value))));
      return { label, key, variable: columnVariable(tableName, key), cells };
    });
  const hasGaps = columns.some(({ cells }) => cells.includes(undefined));
  run.store(
    columns.map(({ variable, cells }) => [variable, listOf(cells.filter((cell) => cell !== undefined))]),
  );
  for (const { variable, cells } of columns)
    run.gappedColumns.set(variable, hasGaps ? gapsOf(cells) : undefined);
  // A column headed "Höhe" has the key hohe, and can be written as either. Of two, the key goes first. Beside a time t,
  // the temperature T has the key t2, and is found as it is written. "Mass, kg" can do without its unit.
  const names = [
    ...columns.flatMap(({ label, key }) => [[columnName(label), key] as const, [label, key] as const]),
    ...columns.map(({ label, key }) => [columnName(label.replace(/,.*/, "")), key] as const),
  ];
  run.tables.set(tableName, new Map([...names.reverse(), ...columns.map(({ key }) => [key, key] as const)]));
  const others = table.columns.flatMap((column) =>
    column.numeric
      ? []
      : [column.key, columnName(column.label)].map((name) => [name, whyText(column)] as const),
  );
  run.textColumns.set(tableName, new Map(others));
  const bound = columns.map(({ key }) => `${tableName}.${key}`);
  return { kind: "data", table, total: whole.rows, bound, error };
}
