import type { ScreenLine } from "../../screen.ts";
import { fitCells, SCREEN_COLUMNS, SCREEN_ROWS } from "../tokenLine.ts";
import { cellsOf } from "../tokens.ts";

const blankRow = (): string[] => Array.from({ length: SCREEN_COLUMNS }, () => " ");

/** What a program writes on: the home screen's rows and cells. */
export class ProgramTerminal {
  /** One text for each cell. */
  private rows: string[][] = [];
  /** Rows that hold a right-aligned line. */
  private right: boolean[] = [];
  /** Rows written since the program was started or last answered. */
  private fresh: boolean[] = [];
  /** Where the next line goes; behind the last row, it scrolls. */
  row = 0;

  constructor() {
    this.clear();
  }

  clear(): void {
    this.rows = Array.from({ length: SCREEN_ROWS }, blankRow);
    this.right = this.rows.map(() => false);
    this.row = 0;
    this.settle();
  }

  /** What stands here is no news any more. */
  settle(): void {
    this.fresh = this.rows.map(() => false);
  }

  /** The row for the next line, which scrolls into being when all are written. */
  nextRow(): number {
    if (this.row === SCREEN_ROWS) {
      this.rows = [...this.rows.slice(1), blankRow()];
      this.right = [...this.right.slice(1), false];
      this.fresh = [...this.fresh.slice(1), false];
      this.row--;
    }
    return this.row;
  }

  setRow(row: number, text: string, right: boolean): void {
    const cells = cellsOf(fitCells(text));
    const blank = blankRow().slice(cells.length);
    this.rows[row] = right ? [...blank, ...cells] : [...cells, ...blank];
    this.right[row] = right && text !== "";
    this.fresh[row] = true;
  }

  writeLine(text: string, right = false): void {
    const row = this.nextRow();
    this.setRow(row, text, right);
    this.row = row + 1;
  }

  /** Writes over what stands there; a text that reaches the edge goes on in the next row. */
  put(row: number, column: number, text: string): void {
    let last = row;
    cellsOf(text).forEach((cell, index) => {
      const place = column + index;
      const reached = row + Math.floor(place / SCREEN_COLUMNS);
      const cells = this.rows[reached];
      if (!cells) return;
      cells[place % SCREEN_COLUMNS] = cell;
      this.right[reached] = false;
      this.fresh[reached] = true;
      last = reached;
    });
    this.row = Math.max(this.row, last + 1);
  }

  /** Shows the last of the given lines. */
  load(lines: readonly ScreenLine[]): void {
    this.clear();
    for (const { text, align } of lines.slice(-SCREEN_ROWS)) this.writeLine(text, align === "right");
    this.settle();
  }

  private text(row: number): string {
    return (this.rows[row] ?? []).join("").trimEnd();
  }

  line(row: number): ScreenLine {
    // Blanks at the end of a right-aligned row hold its place under the row above.
    const cells = this.rows[row] ?? [];
    const line: ScreenLine = this.right[row]
      ? { text: cells.join("").trimStart(), align: "right" }
      : { text: this.text(row) };
    return this.fresh[row] ? { ...line, fresh: true } : line;
  }

  lines(): ScreenLine[] {
    return this.rows.map((_, row) => this.line(row));
  }

  /** The rows down to the last one written. */
  usedLines(): ScreenLine[] {
    let count = SCREEN_ROWS;
    while (count > this.row && this.text(count - 1) === "") count--;
    return this.lines().slice(0, count);
  }
}
