import { entryText } from "../entryText.ts";
import { type Token, tokenizeEntry } from "../tokens.ts";

/** The lines of a listing; a colon before a line is left out. */
export const programLines = (text: string): Token[][] =>
  text.split(/\r\n?|\n/).map((line) => tokenizeEntry(line.replace(/^:/, "")));

export const programText = (lines: readonly (readonly Token[])[]): string =>
  lines.map(entryText).join("\n").replace(/\n+$/, "");
