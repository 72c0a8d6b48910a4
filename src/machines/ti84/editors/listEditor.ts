/*
 * Shows lists from `env.lists` as columns and edits them in place. Keys arrive through the `key`
 * method of CellEditor, which stores an open entry with `store` before `command` moves the cursor
 * or changes the list. The cursor is `first + row`, so scrolling and moving share one position,
 * and row −1 means the list's name. Changes to the elements go through `setItems`, which checks
 * the length and raises `gver`.
 */
import { clamp } from "../../../base/clamp.ts";
import {
  expectListLength,
  isNumeric,
  type NumericValue,
  realValue,
  roundValue,
  stripHint,
} from "../../../numeric/index.ts";
import type { Screen } from "../../screen.ts";
import { entryText } from "../entryText.ts";
import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import { scrolledTo } from "../scrolledTo.ts";
import { defaultEditorLists } from "../state.ts";
import { cutCells, SCREEN_COLUMNS, TokenLine } from "../tokenLine.ts";
import { type Token, tokenizeEntry } from "../tokens.ts";
import { CellEditor, VISIBLE_COLUMNS, VISIBLE_ROWS } from "./cellEditor.ts";

const CELL_WIDTH = 6;
/** The row of the lists' names, above the elements. */
const NAME_ROW = -1;

/** STAT EDIT: the lists as columns, each with an empty place after its last element. */
export class ListEditor extends CellEditor {
  readonly id = "statedit";
  /** The current column, as an index into the names. */
  private col = 0;
  /** The first visible column. */
  private colOff = 0;
  /**
   * Counted from the top visible row: −1 on the name, otherwise 0 to 5. It is −1 only while
   * `first` is 0, because `moveUp` scrolls back to the top before it reaches the name.
   */
  private row = 0;
  /** Index of the element on the top row. */
  private first = 0;

  constructor(machine: Ti84Machine) {
    super(machine);
    this.openColumn(0);
  }

  private names(): readonly string[] {
    const { editorLists } = this.machine;
    return editorLists.length > 0 ? editorLists : defaultEditorLists;
  }

  private name(): string {
    return this.names()[this.col] ?? "L1";
  }

  private items(): readonly NumericValue[] {
    return this.machine.env.lists[this.name()] ?? [];
  }

  /**
   * The length is checked before the list is replaced, so if the check throws, the old list stays.
   */
  private setItems(items: readonly NumericValue[]): void {
    expectListLength(items.length);
    this.machine.env.lists[this.name()] = items;
    this.machine.gver++;
  }

  /** Puts an element in place of `replaced` others. */
  private splice(index: number, replaced: number, ...inserted: readonly NumericValue[]): void {
    // Builds a new array instead of changing the old one. With 5, 6, 7 and index 1, replacing one
    // element by 9 gives 5, 9, 7; replacing none and inserting 0 gives 5, 0, 6, 7.
    const items = this.items();
    this.setItems([...items.slice(0, index), ...inserted, ...items.slice(index + replaced)]);
  }

  /** Index of the selected element; the list's length on the empty place at its end. */
  private index(): number {
    return this.first + this.row;
  }

  /**
   * Creates the list if it is missing. The row is kept, so moving sideways stays at the same
   * height unless the new list is too short.
   */
  private openColumn(col: number): void {
    this.col = clamp(col, 0, this.names().length - 1);
    this.colOff = scrolledTo(this.col, this.colOff, VISIBLE_COLUMNS);
    this.machine.env.lists[this.name()] ??= [];
    this.returnToList();
  }

  /** Another column, or a menu that cleared the lists, may leave the cursor below the end of its list. */
  private returnToList(): void {
    const { length } = this.items();
    if (this.index() <= length) return;
    // Puts the empty place on the bottom row where the list is long enough: length 10 gives first
    // 5 and row 5, length 2 gives first 0 and row 2.
    this.first = Math.max(0, length - VISIBLE_ROWS + 1);
    this.row = length - this.first;
  }

  protected store(tokens: readonly Token[]): void {
    // On the name, a leading quotation mark makes the entry a formula; anything else there must
    // evaluate to a whole list.
    if (this.row !== NAME_ROW) this.storeElement(tokens);
    else if (tokens[0] === '"') this.storeFormula(tokens);
    else this.storeList(tokens);
  }

  private storeElement(tokens: readonly Token[]): void {
    const value = this.machine.evalToks(tokens, false);
    if (!isNumeric(value)) throw new Ti84Error("DATA TYPE");
    // An index equal to the length is allowed and appends: with 3 elements, index 3 adds a fourth,
    // while index 4 would leave a gap.
    if (this.index() > this.items().length) throw new Ti84Error("INVALID DIM");
    this.splice(this.index(), 1, stripHint(roundValue(value)));
  }

  private storeList(tokens: readonly Token[]): void {
    const value = this.machine.evalToks(tokens, false);
    if (value.k !== "list") throw new Ti84Error("DATA TYPE");
    this.setItems(roundValue(value).v);
    // Detached only after the new elements are accepted, so a refused list keeps its formula.
    this.machine.detachFormula(this.name());
  }

  private storeFormula(tokens: readonly Token[]): void {
    // The closing quotation mark may be missing, but if present it must be the last token: "L1+1
    // and "L1+1" give the same formula, "L1"+1 is a syntax error. Nothing between the marks
    // detaches the formula.
    const closing = tokens.indexOf('"', 1);
    if (closing >= 0 && closing !== tokens.length - 1) throw new Ti84Error("SYNTAX");
    const formula = tokens.slice(1, closing < 0 ? undefined : closing);
    if (formula.length > 0) this.machine.attachFormula(this.name(), formula);
    else this.machine.detachFormula(this.name());
  }

  protected command(command: string, typed: boolean): boolean {
    // The entry has been stored by now and may have changed the list, so the cursor is brought
    // back into range before any step uses it.
    this.returnToList();
    switch (command) {
      case "enter":
        if (typed) this.moveDown();
        else this.editValue();
        return true;
      case "down":
        this.moveDown();
        return true;
      case "up":
        this.moveUp();
        return true;
      case "left":
        this.openColumn(this.col - 1);
        return true;
      case "right":
        this.openColumn(this.col + 1);
        return true;
      case "del":
        // The empty place at the end has nothing to delete.
        if (this.row !== NAME_ROW && this.index() < this.items().length) this.splice(this.index(), 1);
        return true;
      case "ins":
        // Inserts a zero before the selected element; on the empty place this appends it.
        if (this.row !== NAME_ROW) this.splice(this.index(), 0, realValue(0));
        return true;
      case "clear":
        this.clear();
        return true;
      default:
        return false;
    }
  }

  private moveDown(): void {
    // The empty place after the last element is the lowest stop. Above it the cursor first moves
    // down to row 5, then the table scrolls under it.
    if (this.index() >= this.items().length && this.row !== NAME_ROW) return;
    if (this.row < VISIBLE_ROWS - 1) this.row++;
    else this.first++;
  }

  private moveUp(): void {
    if (this.row > 0 || this.first === 0) this.row = Math.max(NAME_ROW, this.row - 1);
    else this.first--;
  }

  private clear(): void {
    if (this.row === NAME_ROW) {
      this.setItems([]);
      this.machine.detachFormula(this.name());
    } else {
      // Only opens an empty entry. Leaving it empty keeps the old element, because `commit`
      // doesn't store empty entries.
      this.ed = new TokenLine();
    }
  }

  private formulaText(): string | undefined {
    const formula = this.machine.listFrm[this.name()];
    return formula && `"${entryText(formula.toks)}"`;
  }

  /** Opens the selected value as it would be typed, with all its digits. */
  private editValue(): void {
    if (this.row === NAME_ROW) {
      this.ed = new TokenLine(tokenizeEntry(this.formulaText() ?? ""));
      return;
    }
    const item = this.items()[this.index()];
    this.ed = new TokenLine(item ? tokenizeEntry(this.editableText(item)) : [], { fresh: true });
  }

  private editableText(item: NumericValue): string {
    const { machine } = this;
    if (item.k === "real") return machine.lit(item.v);
    // The sign is written separately and the imaginary part made positive, so that 3−2i doesn't
    // get a second sign.
    return `${machine.lit(item.re)}${item.im.isNeg() ? "−" : "+"}${machine.lit(item.im.abs())}i`;
  }

  private displayText(item: NumericValue): string {
    return this.machine.fmtValue(item).join("");
  }

  private cellText(item: NumericValue | undefined): string {
    if (!item) return "";
    return item.k === "real"
      ? this.machine.numFit(item.v, CELL_WIDTH)
      : cutCells(this.displayText(item), CELL_WIDTH);
  }

  private listText(): string {
    // More elements than the line has cells can't show.
    const shown = this.items().slice(0, SCREEN_COLUMNS);
    return shown.length > 0 ? `{${shown.map((item) => this.displayText(item)).join(",")}}` : '"';
  }

  private bottom() {
    const name = this.name();
    if (this.row === NAME_ROW) return this.bottomLines(name, () => this.formulaText() ?? this.listText());
    const item = this.items()[this.index()];
    return this.bottomLines(`${name}(${this.index() + 1})`, () => (item ? this.displayText(item) : ""));
  }

  screen(): Screen {
    // Not while an entry is open: it will be stored at the cursor, which therefore must not move
    // under it.
    if (!this.ed) this.returnToList();
    const { env, listFrm } = this.machine;
    const names = this.names().slice(this.colOff, this.colOff + VISIBLE_COLUMNS);
    return {
      kind: "table",
      ind: this.machine.ind(),
      header: names.map((name) => (listFrm[name] ? `${name}♦` : name)),
      rows: Array.from({ length: VISIBLE_ROWS }, (_, row) =>
        names.map((name) => this.cellText(env.lists[name]?.[this.first + row])),
      ),
      selected: { row: this.row, col: this.col - this.colOff },
      bottom: this.bottom(),
    };
  }
}
