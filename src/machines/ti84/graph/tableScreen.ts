import { type DecNum, EVALUATION_MILLISECONDS, withTimeBudget } from "../../../numeric/index.ts";
import type { Screen, ScreenLine } from "../../screen.ts";
import { opensMenu, type Ti84Screen } from "../extension.ts";
import type { KeyAction } from "../keys.ts";
import type { Ti84Machine } from "../machine.ts";
import { decimalOf } from "../numberText.ts";
import { scrolledTo } from "../scrolledTo.ts";
import type { TableSettings } from "../state.ts";
import { cutCells, editLine, SCREEN_COLUMNS, TokenLine, wrapEntry } from "../tokenLine.ts";
import { valueAt } from "./position.ts";
import { rulingSlot, slotNames, type YSlot } from "./slots.ts";

const ROWS = 6;
const FUNCTION_COLUMNS = 3;
const CELL_WIDTH = 7;

const isFilled = (slot: YSlot | undefined): boolean => slot !== undefined && slot.toks.length > 0;

/** The values of the graphed functions, for values of x that the machine counts up or the user types. */
export class TableScreen implements Ti84Screen {
  readonly id = "table";
  private readonly machine: Ti84Machine;
  /** Index of the top row's x value. */
  private first = 0;
  private row = 0;
  /** 0 is the x column, others are function columns. */
  private col = 0;
  /** How many function columns have scrolled out on the left. */
  private colOff = 0;
  /** A value being typed on the x column. */
  private entry: TokenLine | undefined;
  /** The cells that were asked for, where values are shown only then. */
  private readonly shown = new Set<string>();

  constructor(machine: Ti84Machine) {
    this.machine = machine;
  }

  /** The slots with a column, in the order of the Y= editor. */
  private columns(): string[] {
    const { yeq, mode } = this.machine;
    return slotNames[mode.graph].filter((name) => {
      const ruling = yeq[rulingSlot(name)];
      return ruling?.on && isFilled(ruling);
    });
  }

  private xAt(row: number): DecNum | undefined {
    const { tbl, tblAsk } = this.machine;
    const index = this.first + row;
    if (!tbl.indAuto) {
      const typed = tblAsk[index];
      return typed === undefined ? undefined : decimalOf(typed);
    }
    return decimalOf(tbl.start).plus(decimalOf(tbl.step).times(index));
  }

  private cellKey(x: DecNum, name: string): string {
    return `${x} ${name}`;
  }

  /** What a function's cell says; `format` shows its number. */
  private cellText(x: DecNum | undefined, name: string, format: (value: DecNum) => string): string {
    const { machine } = this;
    if (!x || (!machine.tbl.depAuto && !this.shown.has(this.cellKey(x, name)))) return "";
    const value = valueAt(machine, name, x);
    return value ? format(value) : "ERROR";
  }

  target(): TokenLine | undefined {
    return this.entry;
  }

  key(action: KeyAction): boolean {
    if (this.entry) return this.editEntry(this.entry, action);
    if (action.t === "tok") {
      if (this.col === 0) this.entry = new TokenLine([action.v]);
      return true;
    }
    switch (action.v) {
      case "up":
        this.moveUp();
        return true;
      case "down":
        this.moveDown();
        return true;
      case "left":
      case "right":
        this.goToColumn(this.col + (action.v === "left" ? -1 : 1));
        return true;
      case "del":
        this.removeTyped();
        return true;
      case "enter":
        this.reveal();
        return true;
      case "clear":
        this.machine.goHome();
        return true;
      default:
        return false;
    }
  }

  private editEntry(entry: TokenLine, action: KeyAction): boolean {
    if (action.t === "tok") {
      entry.insert(action.v);
      return true;
    }
    switch (action.v) {
      case "xt":
        entry.insert(this.machine.xtToken());
        return true;
      case "clear":
        this.entry = undefined;
        return true;
      case "enter":
      case "up":
      case "down":
        this.enterValue(entry);
        if (action.v !== "up") this.moveOn();
        return true;
      default:
        if (editLine(entry, action.v)) return true;
        // A menu opens above the entry and pastes into it; everything else leaves it.
        if (!opensMenu(action.v)) this.entry = undefined;
        return false;
    }
  }

  /** Stores a typed value so that it stands on the selected row. */
  private enterValue(entry: TokenLine): void {
    this.entry = undefined;
    if (entry.empty()) return;
    const { machine } = this;
    const value = machine.evalDec(entry.toks);
    const index = this.first + this.row;
    if (machine.tbl.indAuto) {
      this.changeSettings({ start: value.minus(decimalOf(machine.tbl.step).times(index)).toNumber() });
      return;
    }
    const typed = [...machine.tblAsk];
    while (typed.length < index) typed.push(undefined);
    typed[index] = value.toNumber();
    machine.tblAsk = typed;
  }

  private changeSettings(changes: Partial<TableSettings>): void {
    this.machine.tbl = { ...this.machine.tbl, ...changes };
    this.machine.gver++;
  }

  private moveOn(): void {
    if (this.row < ROWS - 1) this.row++;
    else if (!this.machine.tbl.indAuto) this.first++;
  }

  private moveDown(): void {
    const { tbl, tblAsk } = this.machine;
    if (this.row < ROWS - 1) this.row++;
    // Below the last typed value one empty row waits for the next.
    else if (tbl.indAuto || this.first + ROWS <= tblAsk.length) this.first++;
  }

  private moveUp(): void {
    const { tbl } = this.machine;
    if (this.row > 0) this.row--;
    else if (this.first > 0) this.first--;
    else if (tbl.indAuto) {
      this.changeSettings({ start: decimalOf(tbl.start).minus(decimalOf(tbl.step)).toNumber() });
    }
  }

  private goToColumn(column: number): void {
    if (column < 0 || column > this.columns().length) return;
    this.col = column;
    this.colOff = column === 0 ? 0 : scrolledTo(column - 1, this.colOff, FUNCTION_COLUMNS);
  }

  private removeTyped(): void {
    const { machine } = this;
    if (machine.tbl.indAuto || this.col !== 0) return;
    const index = this.first + this.row;
    machine.tblAsk = machine.tblAsk.filter((_, place) => place !== index);
  }

  private reveal(): void {
    const name = this.columns()[this.col - 1];
    const x = this.xAt(this.row);
    if (name !== undefined && x) this.shown.add(this.cellKey(x, name));
  }

  private bottomLines(): ScreenLine[] {
    const { machine, entry } = this;
    const variable = machine.xtToken();
    if (entry) return wrapEntry(entry, `${variable}=`, SCREEN_COLUMNS, machine.cursorKind(entry));
    const x = this.xAt(this.row);
    const name = this.columns()[this.col - 1];
    const text =
      name === undefined
        ? `${variable}=${x ? machine.num(x) : ""}`
        : `${name}=${this.cellText(x, name, (value) => machine.num(value))}`;
    return [{ text: cutCells(text) }];
  }

  screen(): Screen {
    const { machine } = this;
    const names = this.columns().slice(this.colOff, this.colOff + FUNCTION_COLUMNS);
    const cellNumber = (value: DecNum): string => machine.numFit(value, CELL_WIDTH);
    // One time for all cells: slow functions end as errors instead of holding the page.
    return withTimeBudget(EVALUATION_MILLISECONDS, () => ({
      kind: "table",
      ind: machine.ind(),
      header: [machine.xtToken(), ...names],
      rows: Array.from({ length: ROWS }, (_, row) => {
        const x = this.xAt(row);
        return [x ? cellNumber(x) : "", ...names.map((name) => this.cellText(x, name, cellNumber))];
      }),
      selected: { row: this.row, col: this.col === 0 ? 0 : this.col - this.colOff },
      bottom: this.bottomLines(),
    }));
  }
}
