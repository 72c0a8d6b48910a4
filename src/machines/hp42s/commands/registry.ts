import { plainName } from "../../rpn/spellings.ts";
import { alphaCommands } from "./alpha.ts";
import { arithmeticCommands } from "./arithmetic.ts";
import { baseIntegerCommands } from "./baseIntegers.ts";
import type { Command, CommandTable } from "./command.ts";
import { conditionCommands } from "./conditions.ts";
import { conversionCommands } from "./conversions.ts";
import { indexedMatrixCommands } from "./indexedMatrix.ts";
import { matrixCommands } from "./matrices.ts";
import { modeCommands } from "./modes.ts";
import { programCommands } from "./programs.ts";
import { solvingCommands } from "./solving.ts";
import { stackCommands } from "./stack.ts";
import { statisticsCommands } from "./statistics.ts";
import { storageCommands } from "./storage.ts";

/** Everything that a program line can do. */
const commands: CommandTable = {
  ...stackCommands,
  ...arithmeticCommands,
  ...conversionCommands,
  ...modeCommands,
  ...baseIntegerCommands,
  ...storageCommands,
  ...conditionCommands,
  ...alphaCommands,
  ...statisticsCommands,
  ...matrixCommands,
  ...indexedMatrixCommands,
  ...programCommands,
  ...solvingCommands,
};

/** Lines that are what they show: a number or a text. */
const literals: readonly string[] = ["num", "str", "astr"];

export function findCommand(op: string): Command | undefined {
  return Object.hasOwn(commands, op) ? commands[op] : undefined;
}

const uncatalogued: readonly string[] = [...literals, "LBL", "MVAR", "ENTER"];

/** The names of the FCN catalog, which XEQ also runs by name. */
export const catalogNames: readonly string[] = Object.keys(commands)
  .filter((op) => !uncatalogued.includes(op))
  .sort();

const namesBySpelling: ReadonlyMap<string, string> = new Map(
  Object.keys(commands)
    .filter((op) => !literals.includes(op))
    .map((op) => [plainName(op), op]),
);

/** The command that a person has typed, as x^2 for X↑2. */
export const commandTyped = (name: string): string | undefined => namesBySpelling.get(plainName(name));
