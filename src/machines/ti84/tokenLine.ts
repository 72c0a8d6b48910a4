import type { CursorKind, ScreenLine } from "../screen.ts";
import { cellCount, cellsOf, type Token } from "./tokens.ts";

export const SCREEN_COLUMNS = 26;
export const SCREEN_ROWS = 8;

/** The text in pieces of `width` cells; an empty text gives one empty piece. */
export function splitCells(text: string, width: number): string[] {
  const cells = cellsOf(text);
  const pieces: string[] = [];
  for (let at = 0; at < cells.length || at === 0; at += width) {
    pieces.push(cells.slice(at, at + width).join(""));
  }
  return pieces;
}

/** The first `width` cells. */
export const cutCells = (text: string, width: number = SCREEN_COLUMNS): string =>
  cellsOf(text).slice(0, width).join("");

/** The text, or what fits of it with an ellipsis in the last cell. */
export const fitCells = (text: string, width: number = SCREEN_COLUMNS): string =>
  cellCount(text) <= width ? text : `${cutCells(text, width - 1)}…`;

export interface TokenLineOptions {
  /** Index of the token under the cursor. */
  readonly cur?: number;
  /** The line shows a value that the first typed token replaces. */
  readonly fresh?: boolean;
}

/** A blank keeps 3 and 10^( from reading as 310^(. */
const shownToken = (token: Token, index: number, tokens: readonly Token[]): string =>
  token === "10^(" && /^[\d.]$/.test(tokens[index - 1] ?? "") ? ` ${token}` : token;

/** An entry line: whole tokens, a cursor that moves from token to token. */
export class TokenLine {
  toks: Token[];
  cur: number;
  /** Insert mode; false means overwrite. */
  ins = false;
  fresh: boolean;

  constructor(tokens: readonly Token[] = [], options: TokenLineOptions = {}) {
    this.toks = [...tokens];
    this.fresh = options.fresh ?? false;
    this.cur = options.cur ?? (this.fresh ? 0 : this.toks.length);
  }

  /** Answers what brings the line back as it is now. */
  remember(): () => void {
    const fields = { ...this, toks: [...this.toks] };
    return () => {
      Object.assign(this, fields, { toks: [...fields.toks] });
    };
  }

  beforeCursor(): readonly Token[] {
    return this.toks.slice(0, this.cur);
  }

  text(): string {
    return this.toks.join("");
  }

  shownText(): string {
    return this.toks.map(shownToken).join("");
  }

  empty(): boolean {
    return this.toks.length === 0;
  }

  set(tokens: readonly Token[]): void {
    this.toks = [...tokens];
    this.cur = this.toks.length;
    this.fresh = false;
    this.ins = false;
  }

  insert(token: Token): void {
    this.dropFreshValue();
    const replaced = this.ins || this.cur >= this.toks.length ? 0 : 1;
    this.toks.splice(this.cur, replaced, token);
    this.cur++;
  }

  /** Inserts all tokens at the cursor and replaces none, whatever the mode. */
  insertAll(tokens: readonly Token[]): void {
    this.dropFreshValue();
    this.toks.splice(this.cur, 0, ...tokens);
    this.cur += tokens.length;
  }

  private dropFreshValue(): void {
    if (!this.fresh) return;
    this.toks = [];
    this.cur = 0;
    this.fresh = false;
  }

  del(): void {
    this.fresh = false;
    if (this.cur < this.toks.length) {
      this.toks.splice(this.cur, 1);
    } else {
      this.toks.pop();
      this.cur = this.toks.length;
    }
  }

  clear(): void {
    this.set([]);
  }

  left(): boolean {
    return this.step(-1);
  }

  right(): boolean {
    return this.step(1);
  }

  private step(delta: -1 | 1): boolean {
    this.fresh = false;
    this.ins = false;
    const next = this.cur + delta;
    if (next < 0 || next > this.toks.length) return false;
    this.cur = next;
    return true;
  }

  home(): void {
    this.fresh = false;
    this.cur = 0;
  }

  end(): void {
    this.fresh = false;
    this.cur = this.toks.length;
  }

  cursorCell(): number {
    return cellCount(this.toks.slice(0, this.cur).map(shownToken).join(""));
  }

  /** Puts the cursor on the token that covers a cell, or at the end when the text is shorter. */
  toCell(cell: number): void {
    let end = 0;
    const covering = this.toks.map(shownToken).findIndex((shown) => {
      end += cellCount(shown);
      return end > cell;
    });
    this.cur = covering < 0 ? this.toks.length : covering;
  }
}

/** The editing keys that every screen with an entry line shares. True when the command was one of them. */
export function editLine(line: TokenLine, command: string): boolean {
  switch (command) {
    case "del":
      line.del();
      return true;
    case "ins":
      line.ins = !line.ins;
      return true;
    case "left":
      line.left();
      return true;
    case "right":
      line.right();
      return true;
    case "home":
      line.home();
      return true;
    case "end":
      line.end();
      return true;
    case "clear":
      line.clear();
      return true;
    default:
      return false;
  }
}

/**
 * The screen lines of an entry: prefix and text cut at `width` cells, with the cursor when a kind is given.
 * A cursor behind a full last line stands on an empty line of its own.
 */
export function wrapEntry(
  line: TokenLine | undefined,
  prefix: string,
  width: number = SCREEN_COLUMNS,
  cursorKind?: CursorKind,
  text = "",
): ScreenLine[] {
  const lines: ScreenLine[] = splitCells(prefix + (line?.shownText() ?? text), width).map((piece) => ({
    text: piece,
  }));
  if (!line || !cursorKind) return lines;
  const cell = cellCount(prefix) + line.cursorCell();
  const row = Math.floor(cell / width);
  while (lines.length <= row) lines.push({ text: "" });
  lines[row] = { text: lines[row]?.text ?? "", cursorCol: cell % width, cursorKind };
  return lines;
}
