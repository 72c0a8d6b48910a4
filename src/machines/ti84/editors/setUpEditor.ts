/*
 * Sets the columns of the list editor from the arguments of a typed command, creating lists that
 * don't exist yet.
 */
import { Ti84Error } from "../errors.ts";
import type { LineCommand } from "../extension.ts";
import { listNameIn } from "../listFormulas.ts";
import { DONE } from "../plainCommand.ts";
import { defaultEditorLists } from "../state.ts";

const MAX_COLUMNS = 20;

/** SetUpEditor L1,∟AGE: the columns of the list editor; without names the standard lists. */
export const setUpEditor: LineCommand = {
  tok: "SetUpEditor",
  run: (machine, args) => {
    // Blank arguments are dropped before counting.
    const texts = args.map((arg) => arg.join("").trim()).filter((text) => text !== "");
    if (texts.length > MAX_COLUMNS) throw new Ti84Error("ARGUMENT");
    const names = texts.map((text) => {
      const name = listNameIn(text);
      if (!name) throw new Ti84Error("SYNTAX");
      return name;
    });
    // Runs after all names have been read, so one bad name leaves both the lists and the columns
    // unchanged.
    for (const name of names) machine.env.lists[name] ??= [];
    machine.editorLists = names.length > 0 ? names : defaultEditorLists;
    return DONE;
  },
};
