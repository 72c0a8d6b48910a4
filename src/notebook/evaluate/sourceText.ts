import { closingBracket } from "../../base/closingBracket.ts";

/** A line that is only for the reader. */
export const isCommentLine = (line: string): boolean => /^\s*(?:#|\/\/)/.test(line);

/** A cell's source in one line, without its comments. */
export function plotSource(source: string): string {
  return source
    .split(/\r?\n/)
    .filter((line) => !isCommentLine(line))
    .join(" ")
    .trim();
}

/** The pieces between the commas that stand outside quotes and brackets. */
export function splitArgs(text: string): string[] {
  const pieces: string[] = [];
  let piece = "";
  let depth = 0;
  let isQuoted = false;
  for (const character of text) {
    if (character === '"') isQuoted = !isQuoted;
    else if (!isQuoted && "([{".includes(character)) depth++;
    else if (!isQuoted && ")]}".includes(character)) depth--;
    if (character === "," && depth === 0 && !isQuoted) {
      pieces.push(piece.trim());
      piece = "";
    } else piece += character;
  }
  if (piece.trim() !== "" || pieces.length > 0) pieces.push(piece.trim());
  return pieces;
}

export interface SourceCall {
  /** In lower case. */
  readonly name: string;
  readonly inner: string;
}

/** Reads a text that is one call and nothing else; its last parenthesis may be missing. */
export function matchCall(text: string): SourceCall | null {
  const start = /^\s*([A-Za-z]\w*)\s*\(/.exec(text);
  if (!start) return null;
  const open = start[0].length - 1;
  const close = closingBracket(text, open, text.length);
  if (text.slice(close + 1).trim() !== "") return null;
  return { name: start[1]!.toLowerCase(), inner: text.slice(open + 1, close) };
}

const plotCommands = new Set(["plot", "plot3d", "scatter", "hist"]);

export function isPlotCommand(text: string): boolean {
  return plotCommands.has(matchCall(plotSource(text))?.name ?? "");
}
