/*
 * Gathers the command families into one lookup table when the module loads, and finds the command
 * that a typed word means. A word is first resolved to its main name, and that name then leads to
 * the command.
 */
import { algebraCommands } from "./algebra.ts";
import { arithmeticCommands } from "./arithmetic.ts";
import { arrayCommands } from "./arrays.ts";
import type { Command, CommandFamily } from "./command.ts";
import { comparisonCommands } from "./comparisons.ts";
import { evaluationCommands } from "./evaluation.ts";
import { functionCommands } from "./functions.ts";
import { listProgramCommands } from "./listPrograms.ts";
import { listCommands, stringCommands } from "./lists.ts";
import { modeCommands } from "./modes.ts";
import { numberCommands } from "./numbers.ts";
import { realFunctionCommands } from "./realFunctions.ts";
import { stackCommands } from "./stack.ts";
import { statisticsCommands } from "./statistics.ts";
import { variableCommands } from "./variables.ts";

/** One row for each family of commands. */
const families: readonly CommandFamily[] = [
  stackCommands,
  arithmeticCommands,
  functionCommands,
  realFunctionCommands,
  comparisonCommands,
  modeCommands,
  listCommands,
  stringCommands,
  listProgramCommands,
  arrayCommands,
  variableCommands,
  evaluationCommands,
  statisticsCommands,
  numberCommands,
  algebraCommands,
];

/**
 * Keys here are main names only; other spellings lead to them through `commandAliases`.
 */
const commandTable = new Map<string, Command>();
const commandAliases = new Map<string, string>();

for (const family of families) {
  for (const [names, command] of Object.entries(family)) {
    // A key lists its spellings between spaces, the main one first: "STO ▶ STO▶" is STO with two
    // aliases.
    const [name = "", ...aliases] = names.split(" ");
    commandTable.set(name, command);
    // An arrow in the main name can also be typed as ->, so →HMS is found as ->HMS.
    for (const alias of [...aliases, name.replace("→", "->")]) commandAliases.set(alias, name);
  }
}

/**
 * Takes a main name, as `lookupCommand` returns it; an alias finds nothing.
 */
export const commandOf = (name: string): Command | undefined => commandTable.get(name);

export const commandNames = (): readonly string[] => [...commandTable.keys()];

const canonicalName = (word: string): string | undefined =>
  commandTable.has(word) ? word : commandAliases.get(word);

/** The command that a typed word means. Small letters do too, but a lone letter is a name. */
export function lookupCommand(word: string): string | undefined {
  // Used only after the word as typed has failed: dup means DUP, while x stays a name and i is
  // found as it stands.
  const isInSmallLetters = word.length > 1 && /[a-z]/.test(word);
  return canonicalName(word) ?? (isInSmallLetters ? canonicalName(word.toUpperCase()) : undefined);
}
