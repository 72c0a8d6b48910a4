import { type Expr, exactNum, flt, listOf } from "../../cas/index.ts";
import { type DataTable, parseDataTable } from "../data/dataTable.ts";
import { FilterError, filterDataTable } from "../data/filterDataTable.ts";
import { sortDataTable } from "../data/sortDataTable.ts";
import { DEFAULT_TABLE_NAME, type NotebookCell } from "../document/notebook.ts";
import type { DataOutput } from "./cellOutput.ts";
import { columnVariable, type NotebookRun } from "./notebookRun.ts";

const LARGEST_EXACT = 1e15;

const toExpr = (value: number): Expr =>
  Number.isInteger(value) && Math.abs(value) < LARGEST_EXACT ? exactNum(value) : flt(value);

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
  const keys = new Set<string>();
  run.env = run.copyOfEnv();
  for (const column of table.columns) {
    if (!column.numeric) continue;
    const written = column.values.filter((value) => !Number.isNaN(value));
    run.env.vars.set(columnVariable(tableName, column.key), listOf(written.map(toExpr)));
    keys.add(column.key);
  }
  run.tables.set(tableName, keys);
  const bound = [...keys].map((key) => `${tableName}.${key}`);
  return { kind: "data", table, total: whole.rows, bound, error };
}
