import { clamp } from "../../../base/clamp.ts";
import type { Screen, ScreenLine } from "../../screen.ts";
import type { Ti84Screen } from "../extension.ts";
import type { KeyAction } from "../keys.ts";
import type { Ti84Machine } from "../machine.ts";
import { scrolledTo } from "../scrolledTo.ts";
import { cutCells, editLine, SCREEN_COLUMNS, SCREEN_ROWS, TokenLine } from "../tokenLine.ts";
import { cellCount, type Token } from "../tokens.ts";

/** A value to type. */
export interface EditField {
  readonly k: "edit";
  readonly id?: string;
  readonly label: string;
  get(): readonly Token[];
  /** The value with all its digits, where `get` shows it rounded. */
  getWhole?(): readonly Token[] | undefined;
  /** Stores a typed value; may throw. */
  set(tokens: readonly Token[]): void;
}

/** Options of which one is set. */
export interface ChoiceField {
  readonly k: "choice";
  readonly id?: string;
  readonly label: string;
  readonly opts: readonly string[];
  get(): number;
  set(index: number): void;
  /** Stands between the options; a blank when absent. */
  readonly sep?: string;
  /** Shows only the set option, which ◀ and ▶ change at once. */
  readonly compact?: boolean;
}

/** Buttons. */
export interface ActionField {
  readonly k: "action";
  readonly label: string;
  readonly opts: readonly string[];
  run(index: number): void;
}

/** A line of text that can't take the focus. */
export interface InfoField {
  readonly k: "info";
  readonly label: string;
}

export type FormField = EditField | ChoiceField | ActionField | InfoField;

export interface FormOptions {
  readonly title?: () => string;
  /** The row on which the form opens. */
  readonly focus?: number;
  /** alpha ENTER on a row. */
  readonly onSolve?: (field: FormField) => void;
}

interface RowText {
  readonly text: string;
  /** First cell of each option. */
  readonly optionCells: readonly number[];
}

function choiceText(field: ChoiceField | ActionField): RowText {
  if (field.k === "choice" && field.compact) {
    return {
      text: `${field.label}◀${field.opts[field.get()] ?? ""}▶`,
      optionCells: [cellCount(field.label)],
    };
  }
  const chosen = field.k === "choice" ? field.get() : -1;
  const separator = field.k === "choice" ? (field.sep ?? " ") : " ";
  let text = field.label;
  const optionCells = field.opts.map((option, index) => {
    if (index > 0) text += separator;
    const cell = cellCount(text);
    // Blanks that belong to an option stay outside its brackets.
    text += index === chosen ? `[${option.trimEnd()}]${option.slice(option.trimEnd().length)}` : option;
    return cell;
  });
  return { text, optionCells };
}

/** A screen of rows: values to type, options, buttons and text. */
export class FormScreen implements Ti84Screen {
  readonly id: string;
  protected readonly machine: Ti84Machine;
  /** Asked at every key and drawing, so that rows may come and go with the state. */
  protected readonly fields: () => readonly FormField[];
  protected readonly options: FormOptions;
  /** Index among the rows that can take the focus. */
  protected focus: number;
  /** The option under the cursor of a choice or action row. */
  protected opt = 0;
  /** The open line of an edit row. */
  protected ed: TokenLine | undefined;
  /** The line's text when it was opened or last stored. */
  private shown = "";
  private scroll = 0;

  constructor(
    machine: Ti84Machine,
    id: string,
    fields: () => readonly FormField[],
    options: FormOptions = {},
  ) {
    this.machine = machine;
    this.id = id;
    this.fields = fields;
    this.options = options;
    this.focus = options.focus ?? 0;
    this.enter();
  }

  protected focusable(): FormField[] {
    return this.fields().filter((field) => field.k !== "info");
  }

  protected focused(): FormField | undefined {
    return this.focusable()[this.focus];
  }

  target(): TokenLine | undefined {
    return this.ed;
  }

  /** Opens the focused row. */
  protected enter(): void {
    const field = this.focused();
    this.ed = field?.k === "edit" ? new TokenLine(field.get(), { fresh: true }) : undefined;
    this.shown = this.ed?.text() ?? "";
    this.opt = field?.k === "choice" ? field.get() : 0;
  }

  reread(): void {
    this.focus = Math.min(this.focus, Math.max(0, this.focusable().length - 1));
    // A value that is being typed stays.
    if (!this.ed || this.ed.text() === this.shown) this.enter();
  }

  /** What is edited rather than typed anew must not lose the digits that the display rounds away. */
  private editWhole(): void {
    const field = this.focused();
    const whole = field?.k === "edit" && this.ed?.fresh ? field.getWhole?.() : undefined;
    if (!whole) return;
    this.ed = new TokenLine(whole, { cur: 0 });
    this.shown = this.ed.text();
  }

  /** Stores the focused row if its value was changed. */
  commit(): void {
    const field = this.focused();
    if (field?.k !== "edit" || !this.ed || this.ed.text() === this.shown) return;
    const typed = this.ed.toks;
    this.ed = new TokenLine(typed, { fresh: true });
    field.set(typed);
    this.shown = this.ed.text();
  }

  protected move(delta: number): void {
    if (this.focusable().length === 0) return;
    this.commit();
    // Storing a value may have changed the rows.
    this.focus = clamp(this.focus + delta, 0, this.focusable().length - 1);
    this.enter();
  }

  key(action: KeyAction): boolean {
    if (action.t === "tok") {
      this.ed?.insert(action.v);
      return true;
    }
    switch (action.v) {
      case "xt":
        this.ed?.insert(this.machine.xtToken());
        return true;
      case "up":
        this.move(-1);
        return true;
      case "down":
        this.move(1);
        return true;
      case "left":
      case "right":
        this.moveSideways(action.v);
        return true;
      case "enter":
        this.pressEnter();
        return true;
      case "clear":
        if (this.ed) this.ed.clear();
        else this.machine.goHome();
        return true;
      case "del":
      case "ins":
      case "home":
      case "end":
        this.editWhole();
        if (this.ed) editLine(this.ed, action.v);
        return true;
      case "solve":
        return this.solve();
      default:
        return false;
    }
  }

  private solve(): boolean {
    const field = this.focused();
    if (!this.options.onSolve || !field) return false;
    this.commit();
    this.options.onSolve(field);
    return true;
  }

  private moveSideways(command: "left" | "right"): void {
    const field = this.focused();
    const delta = command === "left" ? -1 : 1;
    if (this.ed) {
      this.editWhole();
      editLine(this.ed, command);
    } else if (field?.k === "choice" && field.compact) {
      field.set((field.get() + delta + field.opts.length) % field.opts.length);
    } else if (field?.k === "choice" || field?.k === "action") {
      this.opt = clamp(this.opt + delta, 0, field.opts.length - 1);
    }
  }

  private pressEnter(): void {
    const field = this.focused();
    if (field?.k === "edit") {
      this.move(1);
    } else if (field?.k === "choice") {
      if (!field.compact) field.set(this.opt);
      this.focus = Math.min(this.focus, this.focusable().length - 1);
    } else if (field?.k === "action") {
      field.run(this.opt);
    }
  }

  private rowLine(field: FormField, isFocused: boolean): ScreenLine {
    if (field.k === "info") return { text: cutCells(field.label) };
    if (field.k === "edit") {
      if (!isFocused || !this.ed) return { text: cutCells(field.label + field.get().join("")) };
      return {
        text: cutCells(field.label + this.ed.shownText()),
        cursorCol: Math.min(SCREEN_COLUMNS - 1, cellCount(field.label) + this.ed.cursorCell()),
        cursorKind: this.machine.cursorKind(this.ed),
      };
    }
    const { text, optionCells } = choiceText(field);
    if (!isFocused) return { text: cutCells(text) };
    if (field.k === "action" && field.opts.length === 1) return { text: cutCells(text), inverse: true };
    const cell = optionCells[Math.min(this.opt, optionCells.length - 1)] ?? 0;
    return { text: cutCells(text), cursorCol: Math.min(SCREEN_COLUMNS - 1, cell), cursorKind: "overwrite" };
  }

  screen(): Screen {
    const focused = this.focused();
    const fields = this.fields();
    const title: ScreenLine[] = this.options.title ? [{ text: cutCells(this.options.title()) }] : [];
    const visible = SCREEN_ROWS - title.length;
    // The rows are made anew at every call, so the focused one is found by its place.
    let place = -1;
    const focusRow = fields.findIndex((field) => field.k !== "info" && ++place === this.focus);
    const row = focused ? focusRow : 0;
    this.scroll = scrolledTo(row, this.scroll, visible);
    const lines = fields.map((field, index) => this.rowLine(field, index === focusRow));
    return {
      kind: "text",
      ind: this.machine.ind(),
      lines: [...title, ...lines.slice(this.scroll, this.scroll + visible)],
    };
  }
}
