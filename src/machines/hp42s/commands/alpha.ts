/*
 * Commands that edit the machine's alpha text and carry it to and from the stack and the
 * registers. Text is spread into whole characters before it is counted or cut, so a character of
 * two UTF-16 units isn't split. Whatever is added passes through append, which keeps the last 44
 * characters, while a text that replaces the old one keeps its first 44.
 */
import type { Value42 } from "../../value42/index.ts";
import { getTarget, setTarget } from "../addresses.ts";
import { ALPHA_SIZE, characterOf, codeOf, lastOf } from "../alphaText.ts";
import { fail } from "../errors.ts";
import type { Hp42s } from "../machine.ts";
import { fmt } from "../screen/valueText.ts";
import { type Command, type CommandTable, plain, realX, recorded, wholeNumber } from "./command.ts";

const STORED_CHARACTERS = 6;

const change = (edit: (characters: readonly string[], m: Hp42s) => readonly string[]): Command =>
  plain((m) => {
    // The result isn't cut to size, so an edit must not return more characters than it was given.
    m.alpha = edit([...m.alpha], m).join("");
  });

function append(m: Hp42s, text: string): void {
  m.alpha = lastOf(m.alpha + text);
}

/** A text stands for itself, a number for the character with that code. */
function textOf(value: Value42): string {
  switch (value.t) {
    case "s":
      return value.s;
    case "r":
      return characterOf(value.v.trunc().toNumber());
    case "m":
      return value.d.map((element) => characterOf(element.trunc().toNumber())).join("");
    case "c":
      return fail("Invalid Type");
  }
}

function positionOf(m: Hp42s, value: Value42): number {
  // Refused here because textOf would turn a matrix into a text.
  if (value.t === "m") return fail("Invalid Type");
  const text = textOf(value);
  // Without a match split gives back the whole text, hence -1. In "ABCB" the text "B" leaves "A"
  // before it, so the answer is 1, counted from 0.
  const before = text === "" ? undefined : m.alpha.split(text, 1)[0];
  return before === undefined || before === m.alpha ? -1 : [...before].length;
}

/** To the left; a negative number of places turns to the right. */
function rotated(characters: readonly string[], m: Hp42s): readonly string[] {
  // The 1 keeps an empty text from dividing by zero. With "ABCD", 1 gives "BCDA" and -1 gives
  // "DABC".
  const places = realX(m).trunc().mod(Math.max(1, characters.length)).toNumber();
  return [...characters.slice(places), ...characters.slice(0, places)];
}

export const alphaCommands: CommandTable = {
  str: plain((m, { arg = "" }) => {
    m.alpha = [...arg].slice(0, ALPHA_SIZE).join("");
  }),
  astr: plain((m, { arg = "" }) => append(m, arg)),
  CLA: change(() => []),
  ARCL: plain((m, { arg }) => {
    const value = getTarget(m, arg);
    append(m, value.t === "s" ? value.s : fmt(m, value));
  }),
  ASTO: plain((m, { arg }) => {
    const text = [...m.alpha].slice(0, STORED_CHARACTERS).join("");
    setTarget(m, arg, { t: "s", s: text });
  }),
  ATOX: plain((m) => {
    const [first, ...rest] = m.alpha;
    m.st.push(wholeNumber(first === undefined ? 0 : codeOf(first)));
    m.alpha = rest.join("");
  }),
  XTOA: plain((m) => append(m, textOf(m.st.x))),
  POSA: recorded((m) => m.st.unary((x) => wholeNumber(positionOf(m, x)))),
  ALENG: plain((m) => m.st.push(wholeNumber([...m.alpha].length))),
  AROT: change(rotated),
  ASHF: change((characters) => characters.slice(STORED_CHARACTERS)),
  AON: plain((m) => {
    // Does nothing while a program is being written.
    if (m.prgm) return;
    m.alphaOn = true;
    m.alphaSub = null;
    m.alphaFresh = false;
  }),
  AOFF: plain((m) => {
    m.alphaOn = false;
  }),
};
