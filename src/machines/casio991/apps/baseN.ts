import {
  type EditItem,
  type EditItems,
  isDigitItem,
  isToken,
  tokenItem,
} from "../../natural/editor/items.ts";
import type { MenuItem } from "../../natural/views/menu.ts";
import { continuing, typing } from "../entry.ts";
import type { Casio991Machine } from "../machine.ts";

const typedActions = new Set("add sub mul div neg lparen rparen ans left right del".split(" "));

/**
 * The keys that mean something in a line of whole numbers. Any other sign that was typed on a computer stands in the
 * line, which then is an error: left out, it would make 15 of 1.5.
 */
export function editBase(machine: Casio991Machine, action: string): void {
  const { ed, typed = "" } = machine;
  const before = ed.allBefore();
  // Programmers write 0b101, which would be a product with 0.
  if (action === "b" && isToken(before.at(-1), "0") && !isDigitItem(before.at(-2))) ed.backspace();
  const isTyped = /^[0-9]$|^hex:/.test(action) || typedActions.has(action) || machine.named(action);
  if (typed === "/") machine.editAction(ed, "div");
  else if (isTyped) machine.editAction(ed, action);
  else if (typed && machine.itemFor(action, ed)) ed.insert(tokenItem(typed));
}

const operators = ["and", "or", "xor", "xnor"] as const;

const prefixes = [
  ["d (decimal)", "d"],
  ["h (hex)", "h"],
  ["b (binary)", "b"],
  ["o (octal)", "o"],
] as const;

const prefixItem = (letter: string): EditItem => tokenItem(letter, `#${letter}`);

const typedSigns: ReadonlyMap<string, EditItem> = new Map([
  ["*", tokenItem("×", "*")],
  ["-", tokenItem("-", "‾")],
  // A division would cut 1/3 down to 0; a fraction is an error here.
  ["/", tokenItem("⌟")],
  ...prefixes.map(([, letter]) => [letter, prefixItem(letter)] as const),
]);

/** A result of the history as this application's keys type it. */
export const baseItems = (text: string): EditItems =>
  Array.from(text, (character) => typedSigns.get(character) ?? tokenItem(character));

export const baseOptions = (machine: Casio991Machine): MenuItem[] => [
  ...operators.map((name) => continuing(machine, name, tokenItem(` ${name} `))),
  typing(machine, "Not("),
  typing(machine, "Neg("),
  ...prefixes.map(([label, letter]) => typing(machine, label, prefixItem(letter))),
];
