import { type TokenItem, tokenItem } from "../natural/editor/items.ts";

/** The model's variables and how the display writes them. */
export const variableNames = {
  A: "A",
  B: "B",
  C: "C",
  D: "D",
  E: "E",
  F: "F",
  X: "x",
  Y: "y",
  M: "M",
} as const;

export type VariableName = keyof typeof variableNames;

export const isVariableName = (name: string): name is VariableName => Object.hasOwn(variableNames, name);

/** The blanks keep the name from joining the letters beside it. */
export const variableItem = (name: VariableName): TokenItem =>
  tokenItem(variableNames[name], ` ${name} `, name);

/** The variable that a letter means in a text: "x" and "X" alike, but the small e and i are constants. */
export function variableOfLetter(letter: string): TokenItem | undefined {
  const name = letter.toUpperCase();
  return letter !== "e" && letter !== "i" && isVariableName(name) ? variableItem(name) : undefined;
}
