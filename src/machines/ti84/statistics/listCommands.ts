/*
 * Sorts and clears the lists in `machine.env.lists`. Arguments are turned into list names first,
 * and an argument that names no list stops the command before any list is changed. Changes to the
 * lists go along with a higher `machine.gver`.
 */
import type { DecNum, NumericValue } from "../../../numeric/index.ts";
import { Ti84Error } from "../errors.ts";
import type { CommandResult, LineCommand } from "../extension.ts";
import { withoutClosing } from "../lineExecution.ts";
import { isStandardList, listNameIn } from "../listFormulas.ts";
import type { Ti84Machine } from "../machine.ts";
import { clearAllLists } from "../menus.ts";
import { DONE, plainCommand } from "../plainCommand.ts";
import { placeOf } from "../tokenPlace.ts";
import type { Token } from "../tokens.ts";

/**
 * A standard list counts as existing even without an entry in `env.lists`; the sort then reads it
 * as empty.
 */
const listExists = (machine: Ti84Machine, name: string): boolean =>
  isStandardList(name) || Object.hasOwn(machine.env.lists, name);

/**
 * Items that aren't real have no sort key here, so one of them in the first list ends the sort
 * with an error before anything is written.
 */
function sortKey(item: NumericValue, place: number): DecNum {
  if (item.k !== "real") throw new Ti84Error("DATA TYPE", place);
  return item.v;
}

/** Sorts the first list and takes the elements of the others along. */
function sortListsCommand(
  machine: Ti84Machine,
  args: readonly (readonly Token[])[],
  direction: 1 | -1,
): CommandResult {
  const lists = args.map((arg) => {
    const name = listNameIn(arg.join(""));
    if (!name || !listExists(machine, name)) throw new Ti84Error("DATA TYPE", placeOf(arg));
    return { name, items: machine.env.lists[name] ?? [], place: placeOf(arg) };
  });
  // The first list sets the length for all the others. The error points at the first list that
  // differs.
  const [first] = lists;
  const different = lists.find(({ items }) => items.length !== first?.items.length);
  if (different) throw new Ti84Error("DIM MISMATCH", different.place);
  // Sorts indices instead of values, so that one order serves all lists. {3,1,2} ascending gives
  // the indices 1, 2, 0, which turns a second list {7,8,9} into {8,9,7}. Elements with equal keys
  // keep their order, in both directions.
  const order = (first?.items ?? [])
    .map((item, index) => ({ key: sortKey(item, first?.place ?? 0), index }))
    .sort((a, b) => direction * a.key.cmp(b.key));
  for (const { name, items } of lists) {
    machine.env.lists[name] = order.flatMap(({ index }) => items[index] ?? []);
  }
  machine.gver++;
  return DONE;
}

const sortCommand = (tok: Token, direction: 1 | -1): LineCommand => ({
  tok,
  // With fewer than two arguments the tokens are evaluated as an expression and its value is
  // shown; no list is rewritten here.
  run: (machine, args, tokens) =>
    args.length < 2
      ? { out: machine.fmtValue(machine.evalToks(tokens)) }
      : sortListsCommand(machine, withoutClosing(args), direction),
});

const clearLists: LineCommand = {
  tok: "ClrList ",
  run: (machine, args) => {
    if (args.length === 0) throw new Ti84Error("ARGUMENT");
    const names = args.map((arg) => {
      const name = listNameIn(arg.join(""));
      if (!name) throw new Ti84Error("SYNTAX", placeOf(arg));
      return { name, place: placeOf(arg) };
    });
    // Existence is checked list by list: the lists named before an undefined one are already empty
    // when the error comes.
    for (const { name, place } of names) {
      if (!listExists(machine, name)) throw new Ti84Error("UNDEFINED", place);
      machine.env.lists[name] = [];
      machine.gver++;
    }
    return DONE;
  },
};

export const listCommands: readonly LineCommand[] = [
  sortCommand("SortA(", 1),
  sortCommand("SortD(", -1),
  clearLists,
  plainCommand("ClrAllLists", (machine) => {
    clearAllLists(machine);
    return undefined;
  }),
];
