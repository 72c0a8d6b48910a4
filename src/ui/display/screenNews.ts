import type { Screen, ScreenLine } from "../../machines/screen.ts";
import { lastWrittenLine, screenReaderLines, screenSummary } from "./screenText.ts";

type Lines = readonly ScreenLine[];

/** The line with the cursor or the chosen item of a menu, else -1. A long list may mark its item by an arrow. */
function currentRow(lines: Lines): number {
  return lines
    .map(({ text, cursorCol, inverse }) => cursorCol !== undefined || inverse || text.startsWith("►"))
    .lastIndexOf(true);
}

/** One digit, or all up to the next blank: in a row of options the one that Enter would take. */
function textAtCursor({ text, cursorCol }: ScreenLine): string {
  const rest = [...text].slice(cursorCol).join("");
  return /^\[?(\d|[^\s\]]+)/.exec(rest)?.[1] ?? "";
}

/** The levels of a stack name themselves, down to the lowest. */
function isStack(lines: Lines): boolean {
  return /^[1x]:/.test(lastWrittenLine(lines)?.text ?? "");
}

/** An error takes the place of upper levels. The lowest alone would sound like a result. */
function stackMessage(lines: Lines, before: Lines): string {
  const isNews = ({ text }: ScreenLine) =>
    !/^(\d+|[xy]):/.test(text) && !before.some((old) => old.text === text);
  return lines
    .filter(isNews)
    .map(({ text }) => text.trim())
    .join(" ");
}

function textNews(screen: Screen, lines: Lines, before: Lines): string {
  const row = currentRow(lines);
  const [line, old] = [lines[row], before[row]];
  const isNewPage = lines[0]?.text !== before[0]?.text;
  if (!line) {
    if (isStack(lines)) return stackMessage(lines, before) || screenSummary(screen);
    // A page of results is read as a whole; a display of one line never had a cursor.
    const isOpened = isNewPage && currentRow(before) >= 0;
    return isOpened ? screenReaderLines(screen).join(", ") : screenSummary(screen);
  }
  const text = line.text.trim();
  if (text === "") return screenSummary(screen);
  if (line.cursorCol === undefined) {
    const item = text.replace(/^►/, "");
    return isNewPage && row > 0 ? `${lines[0]?.text.trim()}, ${item}` : item;
  }
  return line.text === old?.text && old.cursorCol !== undefined ? textAtCursor(line) : text;
}

function newsOf(screen: Screen, before: Screen): string {
  if (screen.kind === "text")
    return textNews(screen, screen.lines, before.kind === "text" ? before.lines : []);
  const summary = screenSummary(screen);
  if (screen.kind === "graph") return summary || screenReaderLines(screen).join(", ");
  // What is typed into a cell stands below the table until it is entered.
  const isTyping = screen.kind === "table" && screen.bottom && summary === screenSummary(before);
  return isTyping ? screen.bottom.map(({ text }) => text.trim()).join(", ") : summary;
}

function contentOf(screen: Screen): string {
  const lines = screen.kind === "text" ? screen.lines : [];
  const row = currentRow(lines);
  return [row, lines[row]?.cursorCol, ...screenReaderLines(screen)].join("\n");
}

const isNoMenu = (line: ScreenLine): boolean => line.keys === undefined;

/** The labels of the menu keys stand on every screen: they would be heard in place of each result. */
function withoutMenuKeys(screen: Screen): Screen {
  switch (screen.kind) {
    case "text":
      return { ...screen, lines: screen.lines.filter(isNoMenu) };
    case "graph":
    case "table":
      return screen.bottom ? { ...screen, bottom: screen.bottom.filter(isNoMenu) } : screen;
    case "rpn":
      return screen;
  }
}

function menuKeysText(screen: Screen): string {
  const lines = screen.kind === "text" ? screen.lines : screen.kind === "rpn" ? [] : (screen.bottom ?? []);
  return lines.flatMap(({ keys = [] }) => keys.filter((label) => label !== "")).join(", ");
}

/**
 * What a person who can't see the display has to hear of its change: the new result, the line that is edited, the
 * chosen item of a menu, or the option that the cursor has come to. Empty when nothing has changed.
 */
export function screenNews(screen: Screen, before: Screen): string {
  if (contentOf(screen) === contentOf(before)) return "";
  const [shown, shownBefore] = [withoutMenuKeys(screen), withoutMenuKeys(before)];
  const isNewMenu = contentOf(shown) === contentOf(shownBefore);
  const news = isNewMenu ? menuKeysText(screen) : newsOf(shown, shownBefore);
  // Voices leave out the small sign of a negative number, and say the opposite.
  return news.replace(/⁻(?!¹)/g, "−");
}
