/*
 * Handles the keys of ALPHA mode. A typed character goes to the name in an open prompt, else to
 * the program line in progStr, else to the ALPHA register, and erasing looks for its text in the
 * same order. Ending the mode completes the prompt or inserts the line.
 */
import { quoted } from "./addresses.ts";
import { ALPHA_SIZE } from "./alphaText.ts";
import { finishTyping } from "./entry.ts";
import { MENU_KEYS } from "./keys.ts";
import type { Hp42s } from "./machine.ts";
import { insertLine } from "./programs/editing.ts";
import { closePrompt, completePrompt, startPrompt } from "./prompts.ts";

/** The first menu key chooses a group, the second one its letter. */
export const LETTER_GROUPS: readonly string[] = ["ABCDE", "FGHI", "JKLM", "NOPQ", "RSTUV", "WXYZ"];

const MOST_NAME_CHARACTERS = 7;
const MOST_LINE_CHARACTERS = 15;

const typedCharacters: Readonly<Record<string, string | undefined>> = {
  swap: " ",
  dot: ".",
  add: "+",
  sub: "-",
  mul: "×",
  div: "÷",
  chs: "-",
  eex: "E",
};

/** Types into the ALPHA register, or into a program line. */
export function startAlpha(m: Hp42s): void {
  finishTyping(m);
  m.alphaOn = true;
  m.alphaSub = null;
  // The first character typed replaces the old ALPHA text; erasing first keeps the rest, and
  // typing then appends to it.
  m.alphaFresh = true;
  // An empty string means that a line is being typed, null that none is.
  if (m.prgm) m.progStr = "";
}

/**
 * Counts code points, not UTF-16 units. A full text drops further characters without an error.
 */
const withCharacter = (text: string, character: string, most: number): string =>
  [...text].length < most ? text + character : text;

const withoutLast = (text: string): string => [...text].slice(0, -1).join("");

function type(m: Hp42s, character: string): void {
  const { prompt } = m;
  if (prompt && prompt.name !== null) {
    m.prompt = { ...prompt, name: withCharacter(prompt.name, character, MOST_NAME_CHARACTERS) };
  } else if (m.progStr !== null) {
    m.progStr = withCharacter(m.progStr, character, MOST_LINE_CHARACTERS);
  } else {
    m.alpha = withCharacter(m.alphaFresh ? "" : m.alpha, character, ALPHA_SIZE);
    m.alphaFresh = false;
  }
}

function eraseLast(m: Hp42s): void {
  const { prompt } = m;
  if (prompt && prompt.name !== null) {
    m.prompt = { ...prompt, name: withoutLast(prompt.name) };
  } else if (m.progStr !== null) {
    m.progStr = withoutLast(m.progStr);
  } else {
    m.alpha = withoutLast(m.alpha);
    m.alphaFresh = false;
  }
}

function letterKey(m: Hp42s, position: number, isLower: boolean): void {
  if (m.alphaSub === null) {
    m.alphaSub = position;
    return;
  }
  // Menu keys 1 and then 2, counted from 0, give the H of "FGHI". A place past the group's end
  // types nothing but still closes the group.
  const letter = LETTER_GROUPS[m.alphaSub]?.[position];
  m.alphaSub = null;
  if (letter) type(m, isLower ? letter.toLowerCase() : letter);
}

function endAlpha(m: Hp42s): void {
  m.alphaOn = false;
  m.alphaSub = null;
  const { prompt, progStr } = m;
  if (prompt) {
    // An empty name cancels the prompt, whereas an empty program line is still inserted.
    if (prompt.name) completePrompt(m, prompt, quoted(prompt.name));
    else closePrompt(m);
  } else if (progStr !== null) {
    m.progStr = null;
    insertLine(m, { op: "str", arg: progStr });
  }
}

/** ASTO and ARCL can be keyed without leaving ALPHA mode first. */
function startTextPrompt(m: Hp42s, op: "ASTO" | "ARCL"): void {
  // Without this, endAlpha would insert an empty text line ahead of the ASTO or ARCL.
  if (m.progStr === "") m.progStr = null;
  endAlpha(m);
  startPrompt(m, op, op === "ARCL" && !m.prgm);
}

/**
 * The order of the tests matters: EXIT first closes an open letter group, then a prompt, and only
 * without either ends the mode.
 */
export function alphaKey(m: Hp42s, key: string, shifted: boolean): void {
  const character = /^\d$/.test(key) ? key : typedCharacters[key];
  if (MENU_KEYS.includes(key)) letterKey(m, MENU_KEYS.indexOf(key), shifted);
  else if (key === "exit" && m.alphaSub !== null) m.alphaSub = null;
  else if (key === "exit" && m.prompt) closePrompt(m);
  else if (key === "exit" || key === "enter") endAlpha(m);
  else if (key === "back") eraseLast(m);
  else if (!shifted && character !== undefined) type(m, character);
  else if (shifted && !m.prompt && key === "sto") startTextPrompt(m, "ASTO");
  else if (shifted && !m.prompt && key === "rcl") startTextPrompt(m, "ARCL");
}
