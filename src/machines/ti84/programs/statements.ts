import { quotedTokens } from "../entryText.ts";
import { Ti84Error } from "../errors.ts";
import { partOf, placeOf } from "../tokenPlace.ts";
import { isTextMark } from "../tokenSource.ts";
import type { Token } from "../tokens.ts";
import { kindOf, type StatementKind } from "./keywords.ts";

export interface ProgramStatement {
  readonly kind: StatementKind;
  /** The keyword first. Error positions count from here. */
  readonly toks: readonly Token[];
  /** The tokens behind the keyword. */
  readonly rest: readonly Token[];
  /** Index of the program's line. */
  readonly line: number;
  /** Index of the first token in that line. */
  readonly off: number;
}

/** Adds the statements of one line to a list. */
export function splitStatements(
  tokens: readonly Token[],
  line: number,
  statements: ProgramStatement[],
): void {
  const quoted = quotedTokens(tokens);
  const add = (from: number, to: number): void => {
    const toks = tokens.slice(from, to);
    statements.push({ kind: kindOf(toks[0]), toks, rest: partOf(toks, 1), line, off: from });
  };
  let start = 0;
  for (let end = 0; end <= tokens.length; end++) {
    if (end < tokens.length && (tokens[end] !== ":" || quoted[end])) continue;
    while (start < end && tokens[start] === " ") start++;
    if (start < end) {
      // DelVar ADelVar BDisp 5 needs no colons.
      const isDeletion = kindOf(tokens[start]) === "delvar";
      const next = isDeletion ? start + delVarLength(tokens.slice(start, end)) : end;
      add(start, next);
      if (next < end) add(next, end);
    }
    start = end + 1;
  }
}

const DELETED_BY_ONE_TOKEN = /^([A-Zθ]|L[1-6]|Str[0-9]|\[[A-J]\])$/;

/** How many tokens belong to the deletions that a statement begins with. */
function delVarLength(tokens: readonly Token[]): number {
  let at = 0;
  while (kindOf(tokens[at]) === "delvar") {
    at++;
    while (tokens[at] === " ") at++;
    if (!DELETED_BY_ONE_TOKEN.test(tokens[at] ?? "")) return tokens.length;
    at++;
  }
  return at;
}

/**
 * The arguments of a statement. `closed`: its keyword has opened a parenthesis, which may stay open or be
 * closed by the last token.
 */
export function splitProgramArgs(tokens: readonly Token[], closed = true): Token[][] {
  const outside = closed ? 1 : 0;
  const args: Token[][] = [];
  let depth = outside;
  let inText = false;
  let start = 0;
  let end = tokens.length;
  tokens.forEach((token, index) => {
    if (isTextMark(tokens, index, inText)) {
      inText = !inText;
    } else if (inText) {
      return;
    } else if (token === "," && depth === outside) {
      args.push(partOf(tokens, start, index));
      start = index + 1;
    } else if (token.endsWith("(") || token === "{" || token === "[") {
      depth++;
    } else if (token === ")" || token === "}" || token === "]") {
      depth--;
      if (!closed || depth > 0) return;
      if (index < tokens.length - 1) throw new Ti84Error("SYNTAX", placeOf(tokens) + index + 1);
      end = index;
    }
  });
  const last = partOf(tokens, start, end);
  return args.length === 0 && last.length === 0 ? [] : [...args, last];
}

/** The label that tokens name; an empty text when they name none. */
export function labelName(tokens: readonly Token[]): string {
  const name = tokens.join("").trim();
  return /^[A-Z0-9θ]{1,2}$/.test(name) ? name : "";
}
