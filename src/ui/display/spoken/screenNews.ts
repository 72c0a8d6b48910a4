import { withSpokenMinus } from "../../../base/spokenMinus.ts";
import type { Screen, ScreenIndicators, ScreenLine } from "../../../machines/screen.ts";
import { indicatorWords, screenReaderLines } from "../screenText.ts";
import { screenSummary } from "./screenSummary.ts";

type Lines = readonly ScreenLine[];

/** The inverse first line of a page of results looks like the chosen item of a menu or of the history. */
function isTitle(line: ScreenLine, next: ScreenLine | undefined): boolean {
  const isAnswered = line.align === "right" || next?.align === "right";
  return (
    line.cursorCol === undefined && !isAnswered && !/^\d+:/.test(line.text) && /=/.test(next?.text ?? "")
  );
}

/** The line with the cursor or the chosen item of a menu, else -1. A long list may mark its item by an arrow. */
function currentRow(lines: Lines): number {
  const row = lines
    .map(({ text, cursorCol, inverse }) => cursorCol !== undefined || inverse || text.startsWith("►"))
    .lastIndexOf(true);
  return row === 0 && isTitle(lines[0]!, lines[1]) ? -1 : row;
}

/** One digit, or all up to the next blank: in a row of options the one that Enter would take. */
function textAtCursor({ text, cursorCol }: ScreenLine): string {
  const rest = [...text].slice(cursorCol).join("");
  return /^\[?(\d|[^\s\]]+)/.exec(rest)?.[1] ?? "";
}

/** The levels of a stack name themselves, down to the lowest. */
const isLevel = ({ text }: ScreenLine): boolean => /^(\d+:(\s|$)|[xy]:\s)/.test(text);

const spoken = (lines: Lines): string =>
  lines
    .map(({ text }) => text.trim())
    .filter((text) => text !== "")
    .join(", ");

/** An error takes the place of upper levels. The lowest alone would sound like a result. */
function stackMessage(lines: Lines, before: Lines): string {
  const isNews = (line: ScreenLine) => !isLevel(line) && !before.some((old) => old.text === line.text);
  return lines
    .filter((line, row) => {
      const above = lines[row - 1];
      return isNews(line) || (above !== undefined && isNews(above) && above.text.endsWith(":"));
    })
    .map(({ text }) => text.trim())
    .join(" ");
}

/** What stands at the right answers the line above it. A matrix takes several lines. */
function answerText(lines: Lines): string {
  const written = lines.filter(({ text }) => text.trim() !== "");
  let start = written.length;
  while (written[start - 1]?.align === "right") start -= 1;
  return spoken(written.slice(start));
}

/** A page of results is heard as a whole; one that only goes on, such as a longer list, from what has come. */
function pageNews(lines: Lines, before: Lines): string {
  const row = currentRow(before);
  // An arrow at the end says that the list is longer.
  const bare = ({ text }: ScreenLine) => text.replace(/\s*[↑↓]$/, "");
  if (row < 0) return spoken(lines.filter((line) => !before.some((old) => bare(old) === bare(line))));
  const isCalculation = lines[row]?.text === before[row]?.text;
  return spoken(isCalculation ? lines.slice(row + 1) : lines);
}

function textNews(screen: Screen, lines: Lines, before: Lines): string {
  const row = currentRow(lines);
  const [line, old] = [lines[row], before[row]];
  // The last line alone may be a bare "?".
  if (line?.fresh) return spoken(lines.filter(({ fresh }) => fresh));
  if (!line) {
    const news = lines.some(isLevel)
      ? stackMessage(lines, before)
      : answerText(lines) || pageNews(lines, before);
    return news || screenSummary(screen);
  }
  const text = line.text.trim();
  if (text === "") return answerText(lines) || screenSummary(screen);
  if (line.cursorCol === undefined) {
    const item = text.replace(/^►/, "");
    return lines[0]?.text !== before[0]?.text && row > 0 ? `${lines[0]?.text.trim()}, ${item}` : item;
  }
  const isTyped = line.text !== old?.text || old.cursorCol === undefined;
  const isMoved = !isTyped && line.cursorCol !== old.cursorCol;
  // An error may leave what was typed as it is. What stands above the levels is no news.
  const mayHaveFailed = lines.some(isLevel) || !(isTyped || isMoved);
  const top = Math.max(0, before.findIndex(isLevel));
  const message = mayHaveFailed ? stackMessage(lines.slice(top), before) : "";
  return message || (isMoved ? textAtCursor(line) : text);
}

function newsOf(screen: Screen, before: Screen): string {
  if (screen.kind === "text")
    return textNews(screen, screen.lines, before.kind === "text" ? before.lines : []);
  const summary = screenSummary(screen);
  if (screen.kind === "graph") return summary || screenReaderLines(screen).join(", ");
  if (screen.kind !== "table") return summary;
  // What is typed into a cell stands below the table until it is entered. In another column it names the cell.
  const isOtherColumn = before.kind === "table" && before.selected?.col !== screen.selected?.col;
  const isCellNews = isOtherColumn || summary === screenSummary(before);
  return (isCellNews && (screen.bottom ?? []).map(({ text }) => text.trim()).join(", ")) || summary;
}

function contentOf(screen: Screen): string {
  const lines = screen.kind === "text" ? screen.lines : [];
  const row = currentRow(lines);
  return [row, lines[row]?.cursorCol, ...screenReaderLines(screen)].join("\n");
}

const isNoMenu = (line: ScreenLine): boolean => line.keys === undefined;

/** Some models write a sign where others have the cursor. */
function withCursor(line: ScreenLine): ScreenLine {
  const [start = "", rest] = line.text.split(/ ?▸/);
  if (rest === undefined) return line;
  const before = start && `${start} `;
  return { text: before + rest, cursorCol: before.length };
}

/** The labels of the menu keys stand on every screen: they would be heard in place of each result. */
function withoutMenuKeys(screen: Screen): Screen {
  switch (screen.kind) {
    case "text":
      return { ...screen, lines: screen.lines.filter(isNoMenu).map(withCursor) };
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

/** On a low display a menu takes the place of an upper line. */
function isShrunk(screen: Screen, before: Screen): boolean {
  if (screen.kind !== "text" || before.kind !== "text") return false;
  const [current, last] = [screen, before].map(({ lines }) => lines[currentRow(lines)]?.text);
  if (current !== last) return false;
  const known = screenReaderLines(before);
  return screenReaderLines(screen).every((text) => known.includes(text));
}

/** Keys that wait for another one. Whoever presses them has heard their names. */
const prefixWords: ReadonlySet<string> = new Set(["2ND", "INV", "HYP", "COMPUTE", "STO", "A-LOCK", "α"]);

/** A setting such as RAD may change nothing else. */
function indicatorNews(ind: ScreenIndicators, before: ScreenIndicators): string {
  const known = indicatorWords(before);
  const isNews = (word: string) => /\p{L}/u.test(word) && !known.includes(word) && !prefixWords.has(word);
  return indicatorWords(ind).filter(isNews).join(", ");
}

/**
 * What a person who can't see the display has to hear of its change: the new result, the line that is edited, the
 * chosen item of a menu, the option that the cursor has come to, or else a new small word. Empty when nothing has
 * changed.
 */
export const screenNews = (screen: Screen, before: Screen): string =>
  contentNews(screen, before) || indicatorNews(screen.ind, before.ind);

function contentNews(screen: Screen, before: Screen): string {
  if (contentOf(screen) === contentOf(before)) return "";
  const [shown, shownBefore] = [withoutMenuKeys(screen), withoutMenuKeys(before)];
  const labels = menuKeysText(screen);
  const isNewMenu = labels !== menuKeysText(before);
  const isSame = contentOf(shown) === contentOf(shownBefore) || (isNewMenu && isShrunk(shown, shownBefore));
  const news = (!isSame && newsOf(shown, shownBefore)) || (isNewMenu ? labels : "");
  return withSpokenMinus(news);
}
