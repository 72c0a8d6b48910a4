/*
 * Holds a stored program as a list of token lines, with one of them open in a TokenLine that takes
 * the keys. After a key, `save` copies that TokenLine back into the list, joins the lines into the
 * program's text on the machine and scrolls to the cursor. The open line in the list may lag
 * behind `ed` in between, so whatever leaves a line must copy it back first, as `go` does. Drawing
 * reads the same list but takes the open line from `ed`.
 */
import { clamp } from "../../../base/clamp.ts";
import type { Screen, ScreenLine } from "../../screen.ts";
import type { Ti84Screen } from "../extension.ts";
import type { KeyAction } from "../keys.ts";
import type { Ti84Machine } from "../machine.ts";
import { scrolledTo } from "../scrolledTo.ts";
import { cutCells, editLine, SCREEN_COLUMNS, SCREEN_ROWS, TokenLine, wrapEntry } from "../tokenLine.ts";
import { cellCount, type Token } from "../tokens.ts";
import { programLines, programText } from "./programText.ts";

const TEXT_ROWS = SCREEN_ROWS - 1;
/** Stands before every line and takes the first cell. */
const LINE_MARK = ":";

const ignored = new Set(["solve", "rcl", "entry"]);

/** Edits a program line by line; every key leaves the program stored. */
export class ProgramEditor implements Ti84Screen {
  readonly id = "prgmedit";
  readonly statements = "program";
  private readonly m: Ti84Machine;
  private readonly name: string;
  private lines: (readonly Token[])[] = [];
  /** Index of the line that `ed` edits. */
  private li = 0;
  private ed = new TokenLine();
  /** The first display row shown. */
  private scroll = 0;

  constructor(machine: Ti84Machine, name: string, line = 0, cursor = 0) {
    this.m = machine;
    this.name = name;
    this.open(line, cursor);
  }

  /**
   * Even an empty text gives one line, so there is a line to edit. Both places are cut to what the
   * text holds, since a stored program lacks the blank lines that stood at its end.
   */
  private open(line: number, cursor: number): void {
    const { programs } = this.m;
    this.lines = programLines(Object.hasOwn(programs, this.name) ? (programs[this.name] ?? "") : "");
    this.li = Math.min(line, this.lines.length - 1);
    const tokens = this.lines[this.li] ?? [];
    this.ed = new TokenLine(tokens, { cur: Math.min(cursor, tokens.length) });
    this.showCursor();
  }

  reread(): void {
    this.open(this.li, this.ed.cur);
  }

  target(): TokenLine {
    return this.ed;
  }

  afterPaste(): void {
    this.save();
  }

  key(action: KeyAction): boolean {
    if (action.t === "tok") this.ed.insert(action.v);
    const isUsed = action.t === "tok" || this.command(action.v);
    this.save();
    return isUsed;
  }

  private save(): void {
    // The copy keeps later edits of `ed` out of the list. Blank last lines stay in the list
    // although `programText` drops them from the stored text, so a line just added by ENTER
    // remains on the display.
    this.lines[this.li] = [...this.ed.toks];
    this.m.programs = { ...this.m.programs, [this.name]: programText(this.lines) };
    this.showCursor();
  }

  private command(command: string): boolean {
    switch (command) {
      case "enter":
        this.enter();
        return true;
      case "del":
        // An empty line goes as a whole, except when it is the only one, as the list must never
        // run empty.
        if (this.ed.empty() && this.lines.length > 1) this.removeLine();
        else this.ed.del();
        return true;
      case "left":
        if (!this.ed.left()) this.go(this.li - 1, "end");
        return true;
      case "right":
        if (!this.ed.right()) this.go(this.li + 1, 0);
        return true;
      case "up":
        this.up();
        return true;
      case "down":
        this.down();
        return true;
      case "xt":
        this.ed.insert(this.m.xtToken());
        return true;
      default:
        return ignored.has(command) || editLine(this.ed, command);
    }
  }

  /** Edits another line, if there is one, with the cursor at a cell of its text. */
  private go(line: number, cell: number | "end"): void {
    const tokens = this.lines[line];
    if (!tokens) return;
    // Must come before `li` changes, or the edits made to the line being left would be lost.
    this.lines[this.li] = [...this.ed.toks];
    this.li = line;
    this.ed = new TokenLine(tokens);
    // Callers subtract the mark from a display cell, which gives -1 for the first column.
    if (cell !== "end") this.ed.toCell(Math.max(0, cell));
  }

  private enter(): void {
    const { ed, li } = this;
    const { ins } = ed;
    // In insert mode the tokens from the cursor on move to a new line: AB with the cursor on B
    // becomes A and B. Otherwise ENTER just steps down, and adds an empty line only behind the
    // last one.
    if (ins || li === this.lines.length - 1) this.lines.splice(li + 1, 0, ins ? ed.toks.splice(ed.cur) : []);
    this.go(li + 1, 0);
    this.ed.ins = ins;
  }

  /**
   * Doesn't use `go`, which would write the removed line's tokens over the line that took its
   * place.
   */
  private removeLine(): void {
    this.lines.splice(this.li, 1);
    this.li = Math.min(this.li, this.lines.length - 1);
    this.ed = new TokenLine(this.lines[this.li], { cur: 0 });
  }

  /** The cursor's cell on the display, counted from the line's mark. */
  private cursorCell(): number {
    return LINE_MARK.length + this.ed.cursorCell();
  }

  /**
   * Moves one display row, not one program line. With 26 columns, display cell 30 is column 4 of a
   * line's second row, so the cursor goes to text cell 30 - 26 - 1 = 3, which is column 4 of the
   * first.
   */
  private up(): void {
    const cell = this.cursorCell();
    if (cell >= SCREEN_COLUMNS) {
      this.ed.toCell(cell - SCREEN_COLUMNS - LINE_MARK.length);
      return;
    }
    const above = this.lines[this.li - 1] ?? [];
    const lastRow = Math.floor((LINE_MARK.length + cellCount(above.join(""))) / SCREEN_COLUMNS);
    this.go(this.li - 1, lastRow * SCREEN_COLUMNS + cell - LINE_MARK.length);
  }

  private down(): void {
    const cell = this.cursorCell();
    const rowOf = (place: number): number => Math.floor(place / SCREEN_COLUMNS);
    // Compares the row where the text ends with the cursor's row; only from the last row does the
    // cursor pass to the next line, keeping its column.
    if (rowOf(LINE_MARK.length + cellCount(this.ed.shownText())) > rowOf(cell)) {
      this.ed.toCell(cell + SCREEN_COLUMNS - LINE_MARK.length);
    } else {
      this.go(this.li + 1, (cell % SCREEN_COLUMNS) - LINE_MARK.length);
    }
  }

  private rows(): ScreenLine[] {
    return this.lines.flatMap((tokens, index) =>
      index === this.li
        ? wrapEntry(this.ed, LINE_MARK, SCREEN_COLUMNS, this.m.cursorKind(this.ed))
        : wrapEntry(undefined, LINE_MARK, SCREEN_COLUMNS, undefined, tokens.join("")),
    );
  }

  private showCursor(): void {
    const rows = this.rows();
    // Only the open line is wrapped with a cursor, so one search over the rows finds it.
    const cursorRow = rows.findIndex((row) => row.cursorCol !== undefined);
    const first = scrolledTo(cursorRow, this.scroll, TEXT_ROWS);
    this.scroll = clamp(first, 0, rows.length - 1);
  }

  screen(): Screen {
    return {
      kind: "text",
      ind: this.m.ind(),
      lines: [
        { text: cutCells(`PROGRAM:${this.name}`) },
        ...this.rows().slice(this.scroll, this.scroll + TEXT_ROWS),
      ],
    };
  }
}
