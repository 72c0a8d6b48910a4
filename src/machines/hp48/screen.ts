/*
 * Builds the text screen from the machine's state without changing that state. `screenOf` stacks a
 * status line, six middle rows and the menu row. Lines being typed take their rows from the stack
 * levels, and an error then covers the topmost level rows. `copiedScreenOf` picks a single content
 * instead and formats level 1 without a width limit.
 */
import type { ScreenIndicators, ScreenLine, TextScreen } from "../screen.ts";
import type { CommandLine } from "./commandLine.ts";
import { menuRow } from "./menus.ts";
import { formatRplObject } from "./objects/text.ts";
import type { RplModes } from "./runtime/runtime.ts";
import type { Stack } from "./runtime/stack.ts";
import type { Hp48State } from "./state.ts";

export const COLUMNS = 33;
/** Beside the level's number. */
const VALUE_COLUMNS = COLUMNS - "1: ".length;
/** Between the status line and the menu. */
const MIDDLE_LINES = 6;
const MOST_TYPED_LINES = 3;
const LONGEST_PATH = 25;

function cut(text: string, length: number): string {
  return text.length > length ? `${text.slice(0, length - 1)}…` : text;
}

/**
 * A base without an entry here, such as 16, adds no tag.
 */
const bases: Readonly<Record<number, string>> = { 10: "DEC", 8: "OCT", 2: "BIN" };

/** The modes that differ from those of a new machine. */
function modeTags({ fmt, polar, base }: RplModes): string[] {
  const format = fmt.mode === "std" ? "" : `${fmt.mode.toUpperCase()} ${fmt.n}`;
  return [format, polar ? "R∠Z" : "", bases[base] ?? ""].filter((tag) => tag !== "");
}

function statusLine({ r, alpha }: Hp48State): ScreenLine {
  const left = [r.modes.angle, ...modeTags(r.modes), ...(alpha === "off" ? [] : ["α"])].join(" ");
  const path = `{ ${["HOME", ...r.dirs.path].join(" ")} }`;
  // The last 21 characters include the closing " }", so a long path becomes 3 + 21 = 24 characters
  // and keeps its innermost directories.
  const right = path.length > LONGEST_PATH ? `{ …${path.slice(-21)}` : path;
  const gap = " ".repeat(Math.max(1, COLUMNS - left.length - right.length));
  // The gap is at least one space, so a long left part can push the line past 33 columns; the cut
  // then falls on the path.
  return { text: (left + gap + right).slice(0, COLUMNS) };
}

function typedLines({ text, cur }: CommandLine, cursorKind: ScreenLine["cursorKind"]): ScreenLine[] {
  // The 33 must equal `COLUMNS`, since the cursor's line is found by division. Line breaks count
  // as ordinary characters, and empty text still gives one line for the cursor.
  const lines = text.match(/[\s\S]{1,33}/g) ?? [""];
  // Behind a full line the cursor stands in the next one.
  if (cur === text.length && text.length > 0 && text.length % COLUMNS === 0) lines.push("");
  const cursorLine = Math.min(Math.floor(cur / COLUMNS), lines.length - 1);
  const first = Math.max(0, Math.min(cursorLine - 2, lines.length - MOST_TYPED_LINES));
  return lines
    .map((line, place) => {
      // One space for each whitespace character keeps the cursor's column right.
      const shown = { text: line.replace(/\s/g, " ") };
      return place === cursorLine ? { ...shown, cursorCol: cur - COLUMNS * cursorLine, cursorKind } : shown;
    })
    .slice(first, first + MOST_TYPED_LINES);
}

/** The lowest levels, level 1 first, in no more characters than a line has. */
function levelTexts(stack: Stack, count: number, modes: RplModes): string[] {
  const texts: string[] = [];
  for (let level = stack; level && texts.length < count; level = level.below) {
    // Only as much of it as a line can show: a large array is drawn again at every key.
    texts.push(cut(formatRplObject(level.object, modes, VALUE_COLUMNS).replace(/\s/g, " "), VALUE_COLUMNS));
  }
  return texts;
}

function stackLines({ r }: Hp48State, count: number): ScreenLine[] {
  const texts = levelTexts(r.st, count, r.modes);
  return Array.from({ length: count }, (_, place) => {
    // The highest level is on top: of 6 rows, place 0 is level 6, whose text is `texts[5]`.
    const level = count - place;
    const label = `${level}:`;
    const text = texts[level - 1];
    if (text === undefined) return { text: label };
    return { text: label + text.padStart(COLUMNS - label.length) };
  });
}

function errorLines({ err }: Hp48State): string[] {
  // The trim leaves "Error:" when `cmd` is empty.
  return err ? [`${err.cmd} Error:`.trim(), err.msg].map((text) => cut(text, COLUMNS)) : [];
}

/** The error, the line being typed or level 1, as long as it is. */
export function copiedScreenOf(m: Hp48State): TextScreen | undefined {
  const { r, cmd, err } = m;
  // An empty command line still counts as typed text, so level 1 is not taken in its place.
  const value = cmd?.text ?? (r.st ? formatRplObject(r.st.object, r.modes) : undefined);
  const texts = err ? errorLines(m) : value === undefined ? [] : [value];
  return texts.length > 0 ? { kind: "text", ind: {}, lines: texts.map((text) => ({ text })) } : undefined;
}

function indicators({ r, shift, alpha }: Hp48State): ScreenIndicators {
  const extra = modeTags(r.modes);
  if (alpha === "lock") extra.unshift("α");
  // Comes after the α so that the arrow stands first.
  if (shift) extra.unshift(shift === "l" ? "◀" : "▶");
  return { ...(shift && { shift: true }), ...(alpha !== "off" && { alpha: true }), extra };
}

export function screenOf(m: Hp48State, labels: readonly string[]): TextScreen {
  const cursorKind = m.alpha !== "off" ? "alpha" : m.shift ? "2nd" : "insert";
  const typed = m.cmd ? typedLines(m.cmd, cursorKind) : [];
  // At most three typed lines leave at least three level rows, enough for both error lines.
  const levels = stackLines(m, MIDDLE_LINES - typed.length);
  errorLines(m).forEach((text, place) => {
    if (place < levels.length) levels[place] = { text };
  });
  return {
    kind: "text",
    ind: indicators(m),
    lines: [statusLine(m), ...levels, ...typed, { text: menuRow(labels), keys: labels }],
  };
}
