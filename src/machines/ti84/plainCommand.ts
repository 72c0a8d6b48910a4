import { Ti84Error } from "./errors.ts";
import type { CommandResult, LineCommand } from "./extension.ts";
import type { Ti84Machine } from "./machine.ts";
import type { Token } from "./tokens.ts";

/** The outcome of a command that has nothing else to say. */
export const DONE: CommandResult = { out: ["Done"] };

/** A command that takes nothing but its name. */
export const plainCommand = (
  tok: Token,
  act: (machine: Ti84Machine) => CommandResult | undefined,
): LineCommand => ({
  tok,
  run: (machine, _args, tokens) => {
    if (tokens.length > 1) throw new Ti84Error("SYNTAX", 1);
    return act(machine) ?? DONE;
  },
});
