import type { Machine } from "../../../machines/contract.ts";
import { loadEngine } from "../../../machines/loader.ts";
import { losesWork } from "../../../machines/losesWork.ts";
import { readWrittenNumber } from "../../../numeric/typed/writtenNumber.ts";
import {
  type DataColumn,
  type DelimitedOptions,
  type DelimitedTable,
  detectHeader,
  parseDelimited,
  type Rows,
  workbookMarks,
} from "../delimited/index.ts";

/** {1 2 3} as calculators copy a list, and the [1, 2, 3] and L1 = c(1,2,3) of other programs. */
const listInBrackets =
  /^[^\d([{]{0,40}\d?[^\d([{]{0,40}[([{]{1,2}((?=[^()[\]{}\s,;]*[\s,;])[^()[\]{}]*)[)\]}]{1,2};?$/;

/** A table of pasted text. Numbers in one line are one list, not a table of one row. */
export function pastedTable(typed: string, options: DelimitedOptions): DelimitedTable {
  const text = readWrittenNumber(typed)?.isPrice ? typed : (listInBrackets.exec(typed.trim())?.[1] ?? typed);
  const table = parseDelimited(text, options);
  const [line = []] = table.rows;
  if (table.rows.length !== 1 || table.hasHeader) return table;
  return { ...table, rows: line.map((cell) => [cell]) };
}

/** A table of a workbook's sheet. */
export function sheetTable(rows: Rows, { hasHeader }: DelimitedOptions, locale?: string): DelimitedTable {
  const marks = workbookMarks(rows, locale);
  return { ...marks, rows, delimiter: ",", hasHeader: hasHeader ?? detectHeader(rows, marks) };
}

/** A column's name as this model's lists can be called. */
function listNameOf(column: string): string {
  return column
    .toLowerCase()
    .replace(/[^a-z0-9_]/g, "")
    .replace(/^[^a-z]+/, "")
    .slice(0, 16);
}

/** The lists of named columns. A time t and a temperature T become t and t2. */
function listNamesOf(columns: readonly string[]): readonly string[] {
  const taken = new Set([""]);
  return columns.map((column) => {
    const name = listNameOf(column);
    let free = name;
    for (let count = 2; name !== "" && taken.has(free); count++) free = `${name}${count}`;
    taken.add(free);
    return free;
  });
}

/** Models whose lists people name themselves. */
const hasNamedLists = (modelId: string): boolean => modelId === "nspire";

/** The lists that columns can go into. */
export function importTargets(machine: Machine, modelId: string, columnNames: readonly string[]): string[] {
  const lists = Object.keys(machine.getLists?.() ?? {});
  const made = hasNamedLists(modelId) ? listNamesOf(columnNames).filter((name) => name !== "") : [];
  return [...new Set([...lists, ...made])];
}

const comparable = (name: string): string => name.toLowerCase().replace(/[\s∟]/g, "");

/**
 * For each column the list it goes into unless the person says otherwise: the one of its own name, which brings an
 * exported file back to where it came from, or else the next free one. A column without numbers takes none: with
 * the names of people in x, what was measured would become y. Nothing else becomes frequencies than a column of
 * that name.
 */
export function defaultTargets(
  modelId: string,
  columns: readonly Pick<DataColumn, "name" | "values">[],
  targets: readonly string[],
  hasHeader = true,
): readonly (string | undefined)[] {
  const free = new Set(targets);
  const take = (target: string | undefined) => {
    if (target !== undefined) free.delete(target);
    return target;
  };
  const hasNumbers = columns.map(({ values }) => values.length > 0);
  const listNames = listNamesOf(columns.map(({ name }) => name));
  const named = columns.map(({ name }, index) => {
    if (!hasNumbers[index]) return undefined;
    // Without a header the names are only letters that count the columns, and a list A is none of them.
    const wanted = hasNamedLists(modelId) ? listNames[index] : hasHeader ? comparable(name) : undefined;
    return take([...free].find((target) => comparable(target) === wanted));
  });
  free.delete("Freq");
  return named.map((target, index) => target ?? (hasNumbers[index] ? take([...free][0]) : undefined));
}

/**
 * Puts lists into the calculator; answers the name of the first one that it didn't take in whole. Models with few
 * rows store what fits, which must not pass for a whole import.
 */
export function storeLists(
  machine: Machine,
  lists: Readonly<Record<string, readonly number[]>>,
): string | undefined {
  machine.setLists?.(lists);
  const stored = machine.getLists?.() ?? {};
  return Object.keys(lists).find((name) => (stored[name]?.length ?? 0) < lists[name]!.length);
}

/**
 * Whether lists that came in have taken the place of the person's work since the machine's text `before`: of other
 * lists, their frequencies, or a variable of the same name.
 */
export async function hasReplacedWork(machine: Machine, modelId: string, before: string): Promise<boolean> {
  const { savedForm, create } = await loadEngine(modelId);
  return losesWork(savedForm, { before, after: machine.serialize(), onNew: create().serialize() });
}

type Targets = readonly (string | undefined)[];

/** The rows with a gap in an imported column. Below a column's last number there is none, the column is shorter. */
function rowsWithGaps(columns: readonly DataColumn[], targets: Targets): ReadonlySet<number> {
  const gaps = new Set<number>();
  columns.forEach(({ places }, index) => {
    if (targets[index] === undefined) return;
    let next = 0;
    for (const place of places) {
      for (; next < place; next++) gaps.add(next);
      next++;
    }
  });
  return gaps;
}

/**
 * For each column the values to import, none where it has no target. Rows stay together: one with a gap is left out of
 * all columns.
 */
export function importedValues(
  columns: readonly DataColumn[],
  targets: Targets,
): readonly (readonly number[])[] {
  const gaps = rowsWithGaps(columns, targets);
  return columns.map(({ values, places }, index) =>
    targets[index] === undefined ? [] : values.filter((_, at) => !gaps.has(places[at]!)),
  );
}

/** How many rows have numbers to import, and how many of them are imported. */
export function countRows(
  columns: readonly DataColumn[],
  targets: Targets,
): { readonly shown: number; readonly total: number } {
  const gaps = rowsWithGaps(columns, targets);
  const rows = new Set(columns.flatMap(({ places }, index) => (targets[index] === undefined ? [] : places)));
  return { shown: [...rows].filter((row) => !gaps.has(row)).length, total: rows.size };
}
