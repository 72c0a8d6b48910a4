/*
 * Turns a typed filter into one test per clause and keeps the rows that pass them all. The filter
 * is split at "and" or "&&", and `readClause` looks up the column and the operator once, so that
 * its answer only has to look at a row. A clause that can't be used throws before any row is
 * tested.
 */
import { numberOf, readTypedNumber } from "../../numeric/typed/typedNumber.ts";
import { readDataNumber } from "./dataNumber.ts";
import {
  type DataRow,
  type DataTable,
  type DataValue,
  findColumn,
  tableFromRows,
  tableRows,
} from "./dataTable.ts";

/** The message is the part of the filter that can't be used. */
export class FilterError extends Error {
  constructor(part: string) {
    super(part);
    this.name = "FilterError";
  }
}

/**
 * NaN stands for an empty number, so such a cell passes "≠" and fails the other five when it is
 * compared with a number.
 */
const comparisons = {
  "=": (a, b) => a === b,
  "≠": (a, b) => a !== b,
  "<": (a, b) => a < b,
  "≤": (a, b) => a <= b,
  ">": (a, b) => a > b,
  "≥": (a, b) => a >= b,
} satisfies Record<string, (a: DataValue, b: DataValue) => boolean>;
type Comparison = keyof typeof comparisons;

const spellings = new Map<string, Comparison>([
  ["==", "="],
  ["!=", "≠"],
  ["<=", "≤"],
  [">=", "≥"],
]);

/** An empty cell among numbers holds no text either. */
const cellText = (cell: DataValue): string => (Number.isNaN(cell) ? "" : String(cell));

type Test = (row: DataRow) => boolean;

// clause: column (operator | "contains") value
const clausePattern = /^([^<>=!≠≤≥]+?)\s*(==|=|!=|≠|<=|≤|>=|≥|<|>|contains)\s*(.+)$/i;

function readClause(clause: string, table: DataTable): Test {
  // In the pattern the longer operators stand before the shorter ones: otherwise "<= 5" would be
  // read as "<" with the value "= 5".
  const parts = clausePattern.exec(clause);
  if (!parts) throw new FilterError(clause);
  const [, column = "", operator = "", written = ""] = parts;
  const place = findColumn(table, column);
  if (place < 0) throw new FilterError(column.trim());
  const value = written.trim().replace(/^["']/, "").replace(/["']$/, "");
  const text = value.toLowerCase();
  const textOf = (row: DataRow) => cellText(row[place]!).toLowerCase();
  if (operator.toLowerCase() === "contains") return (row) => textOf(row).includes(text);
  // Other spellings are mapped first, "!=" to "≠" for example; an operator that isn't in the map
  // is already a key of `comparisons`.
  const compare = comparisons[spellings.get(operator) ?? (operator as Comparison)];
  const typed = readTypedNumber(value, "measured");
  const number = typed ? numberOf(typed) : readDataNumber(value);
  // Numbers are compared only when both sides are numbers. Otherwise both are lower-case texts, in
  // the order of their characters: "bo 10" is less than "bo 2".
  return (row) =>
    typeof row[place] === "number" && number !== undefined
      ? compare(row[place], number)
      : compare(textOf(row), text);
}

/** The rows that pass every clause. Throws a `FilterError`. */
export function filterDataTable(table: DataTable, filter: string): DataTable {
  const expression = filter.trim();
  if (expression === "") return table;
  const tests = expression.split(/\s+and\s+|\s*&&\s*/i).map((clause) => readClause(clause.trim(), table));
  return tableFromRows(
    table,
    tableRows(table).filter((row) => tests.every((test) => test(row))),
  );
}
