/*
 * Builds the two lines of text and the indicators that show the state of the machine. Menu labels
 * decide the layout: when there are some, they take the lower line and everything else competes
 * for the single line above; otherwise both lines serve for values, program lines or typing. Text
 * being typed takes precedence over stored values, and its line is fitted so that its end stays in
 * sight.
 */
import type { ScreenIndicators, ScreenLine, TextScreen } from "../../screen.ts";
import { LETTER_GROUPS } from "../alpha.ts";
import type { Hp42s } from "../machine.ts";
import { topMenu } from "../menus/menuStack.ts";
import { currentRow } from "../menus/registry.ts";
import { promptItems } from "../prompts.ts";
import type { NumberBase } from "../state.ts";
import { readLine, typedLine } from "./fitLine.ts";
import { MARK, MENU_ITEMS, menuLine } from "./menuLine.ts";
import { programLine, typedProgramLine } from "./programLines.ts";
import { promptText } from "./promptText.ts";
import { entryText, lineText, yText } from "./valueText.ts";

const baseNames: Readonly<Record<NumberBase, readonly string[]>> = {
  2: ["BIN"],
  8: ["OCT"],
  10: [],
  16: ["HEX"],
};

const questions: Readonly<Record<string, string | undefined>> = {
  "solve.sel": "Select Solve Program",
  "integ.sel": "Select ∫f(x) Program",
};

function indicators(m: Hp42s): ScreenIndicators {
  return {
    shift: m.shift,
    alpha: m.alphaOn,
    // A program ends within the key press that started it.
    busy: false,
    ...(m.angle !== "DEG" && { angle: m.angle }),
    extra: [...(m.prgm ? ["PRGM"] : []), ...baseNames[m.base], ...(m.polar ? ["∠"] : [])],
  };
}

/** "ABCDE" as "A-E". */
const groupLabel = (letters: string): string => `${letters[0]}-${letters.at(-1)}`;

function alphaLabels({ alphaSub }: Hp42s): readonly string[] {
  return alphaSub === null ? LETTER_GROUPS.map(groupLabel) : [...LETTER_GROUPS[alphaSub]!];
}

/** What the menu keys offer, if anything. */
function menuLabels(m: Hp42s): readonly string[] | undefined {
  if (m.alphaOn) return alphaLabels(m);
  if (m.prompt) {
    const items = promptItems(m, m.prompt);
    // An empty list becomes undefined, so a prompt without choices gets the layout without a menu
    // instead of six blank labels.
    return items.length > 0 ? items : undefined;
  }
  if (m.menus.length === 0) return undefined;
  return currentRow(m).map(({ label, isMarked }) => (isMarked?.(m) ? label + MARK : label));
}

/** The line that is being typed in, if there is one. */
function typedText(m: Hp42s): string | undefined {
  if (m.prompt) return promptText(m.prompt);
  const programText = typedProgramLine(m);
  if (programText !== undefined) return programText;
  return m.alphaOn ? `${m.alpha}_` : undefined;
}

/** X, or what is being done with it. */
function valueLine(m: Hp42s): ScreenLine {
  const typed = entryText(m);
  const { editor } = m;
  // The index counts from 0 row by row, the label from 1: with 3 columns, element 4 shows as
  // "2:2=".
  const name = editor ? `${Math.floor(editor.i / editor.m.c) + 1}:${(editor.i % editor.m.c) + 1}=` : "x: ";
  return typed === null ? readLine(lineText(m, name, m.st.x)) : typedLine(name + typed);
}

function lineAboveMenu(m: Hp42s): ScreenLine {
  if (m.msg !== null) return readLine(m.msg);
  const typed = typedText(m);
  if (typed !== undefined) return typedLine(typed);
  if (m.prgm) return readLine(programLine(m, m.pc, true));
  if (entryText(m) !== null) return valueLine(m);
  const question = questions[topMenu(m) ?? ""];
  // An open matrix editor suppresses the question of the menu, so that its element stays visible.
  const text = m.inputPrompt?.label ?? (m.editor ? undefined : question);
  return text === undefined ? valueLine(m) : readLine(text);
}

function linesWithoutMenu(m: Hp42s): readonly ScreenLine[] {
  const typed = typedText(m);
  const message = m.msg ?? m.inputPrompt?.label;
  if (!m.prgm) {
    return [readLine(message ?? yText(m)), typed === undefined ? valueLine(m) : typedLine(typed)];
  }
  const first = readLine(m.msg ?? programLine(m, m.pc, typed === undefined));
  return [first, typed === undefined ? readLine(programLine(m, m.pc + 1, false)) : typedLine(typed)];
}

export function screenOf(m: Hp42s): TextScreen {
  const labels = menuLabels(m);
  // Pads to six places, because the menu line derives each position from a label's index; five
  // letters leave the sixth key blank.
  const keys = labels && Array.from({ length: MENU_ITEMS }, (_, key) => labels[key] ?? "");
  const lines = keys ? [lineAboveMenu(m), { text: menuLine(keys), keys }] : linesWithoutMenu(m);
  return { kind: "text", ind: indicators(m), lines };
}
