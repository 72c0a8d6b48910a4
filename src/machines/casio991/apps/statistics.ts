/*
 * Runs the statistics application: choosing a model, editing the data in a grid, showing result
 * pages and building the OPTN menu. The data live in the environment's lists, read through column
 * and replaced through changeColumn. machine.statType, an index into statModels, decides which
 * columns, pages and names appear. The x column sets the number of rows; edits and imports here
 * keep y and Freq either empty or as long as x.
 */
import {
  type CalcValue,
  listToNumbers,
  type NumericValue,
  numbersToList,
  raiseCalcError,
  realValue,
} from "../../../numeric/index.ts";
import { tokenItem } from "../../natural/editor/items.ts";
import type { GridView } from "../../natural/views/grid.ts";
import type { MenuItem } from "../../natural/views/menu.ts";
import type { ScreenLine } from "../../screen.ts";
import { continuing, submenu, typing } from "../entry.ts";
import type { Casio991Machine } from "../machine.ts";
import { numberText } from "../results.ts";
import { type EstimateName, estimateItem, estimateNames } from "./estimates.ts";
import { column, columnLists, emptyItem, statData } from "./statisticsData.ts";
import { regression, statMeasure, statModels, statVariables } from "./statisticsValues.ts";

type ColumnName = keyof typeof columnLists;
const columnNames = Object.keys(columnLists) as ColumnName[];

const hasPairs = ({ statType }: Casio991Machine): boolean => statModels[statType]?.regression !== undefined;

export function statTypeMenu(machine: Casio991Machine): void {
  machine.menu(
    undefined,
    statModels.map(({ name }, type) => ({
      label: name,
      run: () => {
        machine.statType = type;
        statEditor(machine);
      },
    })),
  );
}

function changeColumn(
  machine: Casio991Machine,
  name: ColumnName,
  change: (items: readonly NumericValue[]) => readonly NumericValue[],
): void {
  // The lists object is replaced as a whole, and change has to return a new array, since the one
  // it gets is read-only.
  machine.env.lists = { ...machine.env.lists, [columnLists[name]]: change(column(machine, name)) };
}

/** The items up to a length, filled with what a missing one counts as. */
function padded(name: ColumnName, items: readonly NumericValue[], length: number): readonly NumericValue[] {
  // Filling y from one item to three adds two zeros, while Freq gets ones. Items beyond the length
  // stay, so a caller that wants them gone must cut them itself.
  const missing = Math.max(0, length - items.length);
  return [...items, ...Array.from({ length: missing }, () => realValue(emptyItem[name]))];
}

/** x has every row. The other columns stay empty until something is typed there. */
const isFilled = (machine: Casio991Machine, name: ColumnName): boolean =>
  name === "x" || column(machine, name).length > 0;

/** A row begins in all columns at once, whichever is typed first. */
function setCell(machine: Casio991Machine, name: ColumnName, row: number, value: CalcValue): void {
  // This check comes before any column changes, so a refused value leaves the data as they were.
  if (value.k !== "real") raiseCalcError("DATA TYPE");
  // Typing in the row below the last one makes the data a row longer. Typing in an earlier row
  // keeps the length.
  const rows = Math.max(column(machine, "x").length, row + 1);
  for (const each of columnNames) {
    if (each === name || isFilled(machine, each))
      changeColumn(machine, each, (items) => padded(each, items, rows));
  }
  // The padding above has made sure that this row exists. With three x and no y, a y typed in the
  // second row turns 0, 0, 0 into 0, y, 0.
  changeColumn(machine, name, (items) => items.map((item, i) => (i === row ? value : item)));
}

function shownColumns(machine: Casio991Machine): readonly ColumnName[] {
  // A column that isn't shown keeps its data, so switching Freq off and on again loses nothing.
  const isShown = { x: true, y: hasPairs(machine), Freq: machine.set.freq };
  return columnNames.filter((name) => isShown[name]);
}

export function statEditor(machine: Casio991Machine): void {
  // A position past the shown columns counts as x, so a column that disappears leaves no cell
  // without a name.
  const nameOf = (col: number): ColumnName => shownColumns(machine)[col] ?? "x";
  /** Who has typed all x goes on with the first y: below the last x, the y would begin points of their own. */
  const goToNextColumn = (): boolean => {
    // The grid is assigned further down, which works because this runs on a key press, after push
    // has returned.
    const next = shownColumns(machine)[grid.col + 1];
    const isBelowAll = grid.row === grid.rowsCount();
    // The jump needs the cursor on the blank row below the data and a next column that is still
    // empty. Otherwise the cursor stays where it is.
    if (!next || !isBelowAll || isFilled(machine, next)) return false;
    grid.col++;
    grid.row = 0;
    return true;
  };
  const grid: GridView = machine.push({
    kind: "grid",
    // Imported data can add a column to the open editor.
    get header() {
      return shownColumns(machine);
    },
    row: 0,
    col: 0,
    ed: null,
    // Only x is counted, as no other column may be longer.
    rowsCount: () => column(machine, "x").length,
    cell: (row, col) => {
      const name = nameOf(col);
      // An empty column shows what its items count as, so Freq reads 1 before anything is typed
      // there.
      return machine.fmtShort(column(machine, name)[row] ?? realValue(emptyItem[name])).text;
    },
    set: (row, col, value) => setCell(machine, nameOf(col), row, value),
    delRow: (row) => {
      // Columns that aren't shown lose the row too; otherwise their items would slip to a
      // neighbouring point.
      for (const name of columnNames)
        changeColumn(machine, name, (items) => items.filter((_, i) => i !== row));
    },
    label: (row, col) => `${nameOf(col)}${row + 1}`,
    onKey: (action) => {
      if (action === "right") return goToNextColumn();
      if (action !== "optn") return false;
      machine.menu(undefined, statOptions(machine));
      return true;
    },
  });
}

/**
 * The names are split at single spaces and looked up in statVariables, so each must match an entry
 * there exactly.
 */
const resultPages = {
  single: "x̄ Σx Σx² σ²x σx s²x sx n min(x) Q1 Med Q3 max(x)",
  pair: "x̄ Σx Σx² σ²x σx s²x sx n ȳ Σy Σy² σ²y σy s²y sy Σxy Σx³ Σx²y Σx⁴ min(x) max(x) min(y) max(y)",
} as const;

/** A page of values. One that the data don't have, such as sx of a single value, costs only its own line. */
function showValues(
  machine: Casio991Machine,
  values: readonly (readonly [string, number])[],
  title?: string,
): void {
  const lines = values.map(([name, value]): ScreenLine => {
    const text = `${name}=${numberText(machine, value)}`;
    return { text, math: text };
  });
  machine.info(title === undefined ? lines : [{ text: title, inverse: true }, ...lines]);
}

function showStatistics(machine: Casio991Machine, page: keyof typeof resultPages): void {
  // Without any x this raises an error, so no page opens.
  const data = statData(machine);
  const names = resultPages[page].split(" ");
  showValues(
    machine,
    names.map((name) => [name, statMeasure(name, machine.statType, data)] as const),
  );
}

function showRegression(machine: Casio991Machine): void {
  const { a, b, c, r } = regression(machine.statType, statData(machine));
  // The parabola has c and no r; the other models have r. An r that the fit leaves out becomes
  // NaN, so its line stays on the page.
  const last = c === undefined ? (["r", r ?? Number.NaN] as const) : (["c", c] as const);
  showValues(machine, [["a", a], ["b", b], last], statModels[machine.statType]!.name);
}

const isEstimate = (name: string): name is EstimateName =>
  estimateNames.some((estimate) => estimate === name);

/** A name that goes into the home entry, also from the editor. */
function nameItem(machine: Casio991Machine, name: string): MenuItem {
  // The source holds the place in statVariables: n follows the seven x measures, so it becomes
  // nsStv(7). Estimates are not in that list and get −1, which goes unused because they take the
  // other branch.
  const place = statVariables.findIndex((variable) => variable.name === name);
  const item = isEstimate(name)
    ? continuing(machine, name, estimateItem(name))
    : typing(machine, name, tokenItem(name, `nsStv(${place})`));
  return {
    ...item,
    run: () => {
      machine.closeAll();
      item.run();
    },
  };
}

const namesMenu = (machine: Casio991Machine, label: string, names: string): MenuItem =>
  submenu(
    machine,
    label,
    names.split(" ").map((name) => nameItem(machine, name)),
  );

function regressionNames({ statType }: Casio991Machine): string {
  // A model that can be solved for a single x offers r and x̂. The parabola can't, so it offers c
  // and the two solutions x̂₁ and x̂₂.
  return statModels[statType]?.regression?.x ? "a b r x̂ ŷ" : "a b c x̂₁ x̂₂ ŷ";
}

function deleteData(machine: Casio991Machine): void {
  // Emptied columns count as unfilled again, so y and Freq stay out of new rows until something is
  // typed in them.
  for (const name of columnNames) changeColumn(machine, name, () => []);
  machine.closeAll();
  statEditor(machine);
}

export function statOptions(machine: Casio991Machine): MenuItem[] {
  // Open screens are closed first, so that choosing a type or the editor again doesn't stack a
  // second one on top.
  const reopen = (open: (machine: Casio991Machine) => void) => () => {
    machine.closeAll();
    open(machine);
  };
  const common = (calculation: MenuItem): MenuItem[] => [
    { label: "Select Type", run: reopen(statTypeMenu) },
    { label: "Editor", run: reopen(statEditor) },
    calculation,
    { label: "Delete All", run: () => deleteData(machine) },
  ];
  if (!hasPairs(machine)) {
    return [
      ...common({ label: "1-Variable Calc", run: () => showStatistics(machine, "single") }),
      namesMenu(machine, "Summation", "Σx Σx²"),
      namesMenu(machine, "Variable", "x̄ σ²x σx s²x sx n"),
      namesMenu(machine, "Min/Max", "min(x) Q1 Med Q3 max(x)"),
    ];
  }
  return [
    ...common({ label: "Regression Calc", run: () => showRegression(machine) }),
    { label: "2-Variable Calc", run: () => showStatistics(machine, "pair") },
    namesMenu(machine, "Summation", "Σx Σx² Σy Σy² Σxy Σx³ Σx²y Σx⁴"),
    namesMenu(machine, "Variable", "x̄ σ²x σx s²x sx n ȳ σ²y σy s²y sy"),
    namesMenu(machine, "Min/Max", "min(x) max(x) min(y) max(y)"),
    namesMenu(machine, "Regression", regressionNames(machine)),
  ];
}

/** The columns as data import and export know them. */
export function getLists(machine: Casio991Machine): Record<string, number[]> {
  // Exported columns are equally long: with three x and no frequencies, Freq comes out as 1, 1, 1
  // and an empty y as three zeros.
  const rows = column(machine, "x").length;
  return Object.fromEntries(
    columnNames.map((name) => [name, listToNumbers(padded(name, column(machine, name), rows))]),
  );
}

export function setLists(machine: Casio991Machine, lists: Readonly<Record<string, readonly number[]>>): void {
  // Names match without regard to case or outer spaces. If two become the same, the later one
  // counts.
  const given = new Map(Object.entries(lists).map(([name, numbers]) => [name.trim().toLowerCase(), numbers]));
  for (const name of columnNames) {
    const numbers = given.get(name.toLowerCase());
    if (numbers) changeColumn(machine, name, () => numbersToList(numbers));
  }
  // Type 1 is the straight line y=a+bx. A model that already takes pairs is kept.
  if (given.has("y") && !hasPairs(machine)) machine.statType = 1;
  if (given.has("freq")) machine.set = { ...machine.set, freq: true };
  // Frequencies belong to the rows that they were typed for.
  else if (given.has("x") || given.has("y")) changeColumn(machine, "Freq", () => []);
  // x decides the length once all columns are in: with three x, five y are cut to three and two y
  // gain a 0.
  const rows = column(machine, "x").length;
  for (const name of columnNames) {
    if (isFilled(machine, name))
      changeColumn(machine, name, (items) => padded(name, items, rows).slice(0, rows));
  }
}
