/*
 * Lets the user edit the equation slots of the current graph mode and toggle the stat plots.
 * Actions enter through `key`, which moves between rows and columns, edits the open `TokenLine` or
 * changes how a slot is marked and drawn; `screen` turns the same state into lines. A line is open
 * only while the column is `eq`, and its changed tokens must go through `store` to reach the
 * machine's slots. Mark, color and style are read from the ruling slot, which can differ from the
 * current one.
 */
import { clamp } from "../../../base/clamp.ts";
import type { Screen, ScreenLine } from "../../screen.ts";
import type { Ti84Screen } from "../extension.ts";
import type { KeyAction } from "../keys.ts";
import type { Ti84Machine } from "../machine.ts";
import { scrolledTo } from "../scrolledTo.ts";
import { cutCells, editLine, SCREEN_COLUMNS, SCREEN_ROWS, TokenLine, wrapEntry } from "../tokenLine.ts";
import { cellCount, type Token } from "../tokens.ts";
import { type CurveStyle, curvePalette, paletteColor, rulingSlot, slotNames, type YSlot } from "./slots.ts";

/** From right to left, as ◀ reaches them. */
const columns = ["eq", "sign", "color", "style"] as const;
type Column = (typeof columns)[number];

const PLOT_ROW = -1;
/**
 * One row of the screen is taken by the line of the plots, which doesn't scroll with the slots.
 */
const SLOT_ROWS = SCREEN_ROWS - 1;

const styleNames: Readonly<Record<CurveStyle, string>> = { line: "THIN", thick: "THICK", dot: "DOTTED" };
const nextStyles: Readonly<Record<CurveStyle, CurveStyle>> = { line: "thick", thick: "dot", dot: "line" };

/** The Y= editor: the equations of the graph mode, below a line that switches the stat plots. */
export class YEditor implements Ti84Screen {
  readonly id = "yeq";
  private readonly machine: Ti84Machine;
  /** Index of the current slot; −1 is the line of the plots. */
  private row: number;
  private col: Column = "eq";
  /** The chosen plot on the line of the plots. */
  private plot = 0;
  /** The open equation. */
  private ed: TokenLine | undefined;
  private scroll = 0;

  constructor(machine: Ti84Machine, slot?: string, cursor?: number) {
    this.machine = machine;
    // An unknown name gives −1 from `indexOf`, which would mean the line of the plots, so it is
    // raised to the first slot.
    this.row = Math.max(0, slot === undefined ? 0 : this.names().indexOf(slot));
    this.openEquation(cursor);
  }

  private names(): readonly string[] {
    return slotNames[this.machine.mode.graph];
  }

  private name(): string {
    return this.names()[this.row] ?? "";
  }

  private openEquation(cursor = 0): void {
    const tokens = this.machine.yeq[this.name()]?.toks;
    this.col = "eq";
    // The cursor is cut to the length because the slot's tokens may have become fewer since the
    // position was taken.
    this.ed = tokens && new TokenLine(tokens, { cur: Math.min(cursor, tokens.length) });
  }

  /**
   * Takes over what has changed in the machine: another graph mode may have fewer slots, and the
   * open line must show the slot's present tokens. A closed line stays closed, so the column is
   * kept.
   */
  reread(): void {
    this.row = Math.min(this.row, this.names().length - 1);
    if (this.ed) this.openEquation(this.ed.cur);
  }

  target(): TokenLine | undefined {
    return this.ed;
  }

  /**
   * The line handed out by `target()` is changed from outside, so its tokens are written to the
   * slot here, as after typing.
   */
  afterPaste(): void {
    this.store();
  }

  private store(): void {
    // The slot gets its own array, so later edits of the open line can't change the stored tokens
    // unnoticed.
    if (this.ed) this.machine.changeSlot(this.name(), { toks: [...this.ed.toks] });
  }

  key(action: KeyAction): boolean {
    const isTyping = action.t === "tok" || action.v === "xt";
    if (isTyping) {
      this.type(action.t === "tok" ? action.v : this.machine.xtToken());
      return true;
    }
    switch (action.v) {
      case "up":
        this.goToRow(this.row - 1);
        return true;
      case "down":
        this.goToRow(this.row + 1);
        return true;
      case "left":
      case "right":
        // The choice stops at the first and the third plot instead of going round.
        if (this.row === PLOT_ROW) this.plot = clamp(this.plot + (action.v === "left" ? -1 : 1), 0, 2);
        else this.moveSideways(action.v);
        return true;
      case "enter":
        this.pressEnter();
        return true;
      case "clear":
      case "del":
      case "ins":
      case "home":
      case "end":
        if (this.ed) editLine(this.ed, action.v);
        // The other three commands leave the tokens as they are, so there is nothing to store.
        if (action.v === "clear" || action.v === "del") this.store();
        return true;
      default:
        return false;
    }
  }

  private type(token: Token): void {
    if (this.row === PLOT_ROW) return;
    // On the sign, color or style no line is open. Opening it puts the cursor at 0, so the token
    // lands before the equation.
    if (!this.ed) this.openEquation();
    this.ed?.insert(token);
    this.store();
  }

  private goToRow(row: number): void {
    // A move past either end is ignored, so ENTER on the last equation stays there.
    if (row < PLOT_ROW || row >= this.names().length) return;
    this.row = row;
    this.openEquation();
  }

  /**
   * Within the equation the cursor moves first. Only a ◀ that can't move any further leaves it,
   * for the sign; ▶ at the end does nothing.
   */
  private moveSideways(command: "left" | "right"): void {
    if (this.ed) {
      const hasMoved = command === "left" ? this.ed.left() : this.ed.right();
      if (hasMoved || command === "right") return;
    }
    // `columns` runs from right to left, so ◀ adds 1. From the sign (1), ▶ gives 0 and reopens the
    // equation; from the style (3), ◀ gives 4, which has no entry, and the column stays.
    const next = columns.indexOf(this.col) + (command === "left" ? 1 : -1);
    if (next === 0) {
      this.openEquation();
      return;
    }
    this.col = columns[next] ?? this.col;
    this.ed = undefined;
  }

  private pressEnter(): void {
    const { machine } = this;
    if (this.row === PLOT_ROW) {
      machine.plots = machine.plots.map((plot, index) =>
        index === this.plot ? { ...plot, on: !plot.on } : plot,
      );
      machine.gver++;
      return;
    }
    // The mark, color and style belong to the ruling slot, so a press on a slot that another one
    // rules acts on that one.
    const slot = machine.yeq[rulingSlot(this.name())];
    if (this.col === "eq" || !slot) this.goToRow(this.row + 1);
    else if (this.col === "sign") machine.changeSlot(rulingSlot(this.name()), { on: !slot.on });
    else if (this.col === "color")
      this.changeLook({ color: paletteColor(curvePalette.indexOf(slot.color) + 1) });
    else this.changeLook({ style: nextStyles[slot.style] });
  }

  private changeLook(look: Partial<YSlot>): void {
    // The ruling slot and the current one get the same look. The set keeps a slot that rules
    // itself from being changed twice.
    for (const name of new Set([rulingSlot(this.name()), this.name()])) this.machine.changeSlot(name, look);
  }

  private plotLine(): ScreenLine {
    const texts = this.machine.plots.map(({ on }, index) => (on ? `[Plot${index + 1}]` : `Plot${index + 1}`));
    const text = texts.join(" ");
    if (this.row !== PLOT_ROW) return { text };
    // The brackets count too: with the first plot on, `[Plot1] ` puts eight characters before the
    // second, otherwise `Plot1 ` puts six.
    const before = texts.slice(0, this.plot).map((plot) => `${plot} `);
    return { text, cursorCol: cellCount(before.join("")), cursorKind: "overwrite" };
  }

  private slotLines(name: string, isCurrent: boolean): ScreenLine[] {
    const { machine } = this;
    const ruling = machine.yeq[rulingSlot(name)];
    // A slot ruled by another never shows the mark itself, even when the pair is on.
    const marker = ruling?.on && name === rulingSlot(name) ? "■" : " ";
    const prefix = `${marker}${name}=`;
    const equation = machine.yeq[name]?.toks.join("") ?? "";
    const column = isCurrent ? this.col : undefined;
    switch (column) {
      case "eq":
        return wrapEntry(this.ed, prefix, SCREEN_COLUMNS, machine.cursorKind(this.ed));
      case "color":
        return [this.lookLine(`${marker}${name}: COLOR ${ruling?.color.toUpperCase()}`)];
      case "style":
        return [this.lookLine(`${marker}${name}: LINE ${styleNames[ruling?.style ?? "line"]}`)];
      default: {
        const lines = wrapEntry(undefined, prefix, SCREEN_COLUMNS, undefined, equation);
        const [first, ...others] = lines;
        if (column !== "sign" || !first) return lines;
        // The last cell of the prefix is the equals sign, and the cursor stands there to switch
        // the slot.
        return [{ ...first, cursorCol: cellCount(prefix) - 1, cursorKind: "overwrite" }, ...others];
      }
    }
  }

  private lookLine(text: string): ScreenLine {
    return { text: cutCells(text), cursorCol: 0, cursorKind: "overwrite" };
  }

  screen(): Screen {
    const lines: ScreenLine[] = [];
    // Counts lines, not slots, since a long equation wraps. It stays 0 on the line of the plots,
    // where no slot is current.
    let firstLine = 0;
    this.names().forEach((name, index) => {
      if (index === this.row) firstLine = lines.length;
      lines.push(...this.slotLines(name, index === this.row));
    });
    // The start of the equation is shown, and its cursor, which wins where both have no room.
    const cursorLine = Math.max(
      firstLine,
      lines.findIndex((line) => line.cursorCol !== undefined),
    );
    // Drawing changes state: `scroll` carries over to the next call.
    for (const line of [firstLine, cursorLine]) this.scroll = scrolledTo(line, this.scroll, SLOT_ROWS);
    return {
      kind: "text",
      ind: this.machine.ind(),
      lines: [this.plotLine(), ...lines.slice(this.scroll, this.scroll + SLOT_ROWS)],
    };
  }
}
