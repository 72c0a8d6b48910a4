import { type CalcValue, listToNumbers } from "../../../numeric/index.ts";
import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import { placeOf } from "../tokenPlace.ts";
import { type Token, tokenizeEntry } from "../tokens.ts";

function numbersIn(value: CalcValue, tokens: readonly Token[]): number[] {
  if (value.k === "real") return [value.v.toNumber()];
  // One complex value would turn a mean into nothing and a window into an empty one.
  if (value.k !== "list" || value.v.some((item) => item.k !== "real")) {
    throw new Ti84Error("DATA TYPE", placeOf(tokens));
  }
  return listToNumbers(value.v);
}

/** The data that an entry stands for: the elements of a list, or a single number. */
export const evalNumbers = (machine: Ti84Machine, tokens: readonly Token[]): number[] =>
  numbersIn(machine.evalToks(tokens, false), tokens);

/** The same for a text that a form or a plot keeps. */
export const textNumbers = (machine: Ti84Machine, text: string): number[] =>
  evalNumbers(machine, tokenizeEntry(text));

/** How often each of `count` values occurs; undefined when each occurs once. */
export function optionalFrequencies(
  machine: Ti84Machine,
  tokens: readonly Token[] | undefined,
  count: number,
): number[] | undefined {
  if (!tokens || tokens.length === 0 || tokens.join("") === "1") return undefined;
  const value = machine.evalToks(tokens, false);
  const frequencies = numbersIn(value, tokens);
  return value.k === "real" ? new Array<number>(count).fill(frequencies[0] ?? 1) : frequencies;
}

/** Throws when a command is given more than it takes: an ignored argument would look as if it had counted. */
export function requireAtMost(args: readonly (readonly Token[])[], count: number): void {
  const surplus = args[count];
  if (surplus) throw new Ti84Error("ARGUMENT", placeOf(surplus));
}
