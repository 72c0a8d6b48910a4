/*
 * Pushes a grid view that shows and edits the three lists, and opens a tabbed menu for clearing
 * them and their formulas. The grid holds no items of its own: header, cells and row counts are
 * read from the machine when asked for, so a change needs no new view. Changed items go through
 * changeList, which also drops that list's formula and refreshes the others.
 */
import { raiseCalcError, realValue } from "../../numeric/index.ts";
import type { GridView } from "../natural/views/grid.ts";
import { changeList, editFormula, listItems, listNumbers, refreshFormulas, removeFormula } from "./lists.ts";
import type { Ti30Machine } from "./machine.ts";
import { statMenu } from "./statistics.ts";

/** Marks a list that follows a formula. */
const FORMULA_MARK = "♦";

/** The lists L1 to L3 side by side. */
export function dataEditor(machine: Ti30Machine): void {
  refreshFormulas(machine);
  const lengthOf = (col: number) => listItems(machine, col + 1).length;
  const view: GridView = machine.push({
    kind: "grid",
    get header() {
      return listNumbers.map((n) => `L${n}${machine.frm[n] ? FORMULA_MARK : ""}`);
    },
    row: 0,
    col: 0,
    ed: null,
    rowsCount: () => Math.max(...listNumbers.map((_, col) => lengthOf(col))),
    rowLimit: lengthOf,
    cell: (row, col) => {
      const item = listItems(machine, col + 1)[row];
      return item ? machine.fmtShort(item).text : "";
    },
    label: (row, col) => `L${col + 1}(${row + 1})`,
    set: (row, col, value) => {
      if (value.k !== "real") return raiseCalcError("DATA TYPE");
      const items = [...listItems(machine, col + 1)];
      // Fills a gap with zeros: writing row index 3 of a one-item list first adds zeros at 1 and
      // 2.
      while (items.length < row) items.push(realValue(0));
      items[row] = realValue(value.v);
      changeList(machine, col + 1, items);
    },
    delRow: (row) => {
      const items = listItems(machine, view.col + 1);
      if (row < items.length) {
        changeList(
          machine,
          view.col + 1,
          items.filter((_, index) => index !== row),
        );
      }
    },
    onKey: (action) => {
      if (action === "data") operationsMenu(machine, view);
      else if (action === "stat") statMenu(machine);
      else return false;
      return true;
    },
  });
}

function operationsMenu(machine: Ti30Machine, view: GridView): void {
  const toData = () => {
    // Clearing can shorten the list under the cursor. An index equal to the length stays allowed,
    // as the free place for a new item; an empty list gives row 0.
    view.row = Math.min(view.row, listItems(machine, view.col + 1).length);
  };
  const item = (label: string, change: () => void) => ({
    label,
    run: () => {
      change();
      toData();
    },
  });
  const clear = (n: number) => changeList(machine, n, []);
  machine.tabs([
    {
      title: "CLEAR",
      items: [
        ...listNumbers.map((n) => item(`Clear L${n}`, () => clear(n))),
        item("ClrAllLists", () => {
          machine.frm = {};
          listNumbers.forEach(clear);
        }),
      ],
    },
    {
      title: "FORMULA",
      items: [
        { label: "Add/Edit Frmla", run: () => editFormula(machine, listNumbers[view.col] ?? 1, toData) },
        ...listNumbers.map((n) => item(`Clear L${n} Frmla`, () => removeFormula(machine, n))),
        item("ClearALL Frmla", () => {
          // The values that the formulas last gave stay in the lists as ordinary items.
          machine.frm = {};
        }),
      ],
    },
  ]);
}
