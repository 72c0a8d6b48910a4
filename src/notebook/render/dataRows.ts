/*
 * Turns a data table into headers and rows of text for display.
 */
import type { DataTable, DataValue } from "../data/dataTable.ts";
import { tableRows } from "../data/dataTable.ts";
import type { TextTable } from "../evaluate/cellOutput.ts";

export function formatCellValue(value: DataValue): string {
  if (typeof value === "string") return value;
  // NaN becomes an empty cell.
  if (Number.isNaN(value)) return "";
  // Ten digits hide rounding noise: 0.1 + 0.2 shows as 0.3. Integers skip the rounding.
  return String(Number.isInteger(value) ? value : Number(value.toPrecision(10)));
}

export function dataTableRows(table: DataTable): TextTable {
  return {
    headers: table.columns.map(({ label }) => label),
    rows: tableRows(table).map((row) => row.map(formatCellValue)),
  };
}
