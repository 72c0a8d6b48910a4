import type { SortDirection } from "../document/notebook.ts";
import { type DataTable, type DataValue, findColumn, tableFromRows, tableRows } from "./dataTable.ts";

/** Item 2 comes before item 10. */
const texts = new Intl.Collator(undefined, { numeric: true });

/** Empty cells of a column of numbers come last in both directions. */
function compare(a: DataValue, b: DataValue, sign: 1 | -1): number {
  if (typeof a === "string" || typeof b === "string") return sign * texts.compare(String(a), String(b));
  if (Number.isNaN(a) || Number.isNaN(b)) return Number(Number.isNaN(a)) - Number(Number.isNaN(b));
  return sign * (a - b);
}

/** The table as it is when there is no such column. */
export function sortDataTable(
  table: DataTable,
  columnName: string,
  direction: SortDirection = "asc",
): DataTable {
  const place = findColumn(table, columnName);
  if (place < 0) return table;
  const sign = direction === "desc" ? -1 : 1;
  return tableFromRows(
    table,
    tableRows(table).sort((a, b) => compare(a[place]!, b[place]!, sign)),
  );
}
