/*
 * Shows a titled list of rows to set, choose, run or edit, with one row selected. The rows are not
 * kept: each use asks the rows option again, so a change made through a row's callback appears on
 * the next display. Keys arrive in command, which acts according to the kind of row; finished
 * typing goes through store to the row. Moving the selection closes the editor and renews the soft
 * keys, since a row of choices brings its own.
 */
import { clamp } from "../../../base/clamp.ts";
import type { CalcValue } from "../../../numeric/index.ts";
import type { EditItems } from "../../natural/editor/items.ts";
import { MathEditor } from "../../natural/editor/mathEditor.ts";
import type { Screen, ScreenLine } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { type SoftKeyItem, softKeyBar } from "../softKeys.ts";
import { expressionLine, typedLine } from "./typedLine.ts";
import { type MoveAction, TypingView } from "./typingView.ts";

interface ValueRow {
  readonly label: string;
  readonly value: string;
  /** Takes a typed value, or fails and leaves what was there. */
  readonly set: (value: CalcValue) => void;
}

interface ChoiceRow {
  readonly label: string;
  readonly choices: readonly string[];
  /**
   * An index into choices, counted from 0.
   */
  readonly choice: number;
  readonly choose: (choice: number) => void;
}

interface ActionRow {
  readonly label: string;
  /** Shown behind the label. */
  readonly info?: string;
  readonly run: () => void;
}

interface ExpressionRow {
  readonly label: string;
  readonly items: EditItems;
  readonly store: (items: EditItems) => void;
}

/**
 * The kinds have no tag; they are told apart by the property only they have: set, choices, run or
 * items. A further kind needs one too, with branches in command, store and shownRow.
 */
export type ParameterRow = ValueRow | ChoiceRow | ActionRow | ExpressionRow;

export interface ParameterListOptions {
  readonly title: string;
  /** Asked anew whenever the rows are needed, so that they always show what holds now. */
  readonly rows: () => readonly ParameterRow[];
  /** The soft keys, except on a row of choices, which shows those. */
  readonly items?: readonly SoftKeyItem[];
}

/** A list of settings, values and actions: most forms of this model. */
export class ParameterList extends TypingView {
  readonly title: string;
  sel = 0;
  private readonly options: ParameterListOptions;
  private top = 0;

  constructor(machine: CasioCgMachine, options: ParameterListOptions) {
    super(machine);
    this.options = options;
    this.title = options.title;
    this.showKeys();
  }

  /**
   * Undefined if the list is empty or has become shorter than the selection.
   */
  private get row(): ParameterRow | undefined {
    return this.options.rows()[this.sel];
  }

  private showKeys(): void {
    const { row } = this;
    const { items } = this.options;
    if (row && "choices" in row) {
      // The row is looked up again when the key is pressed, because rows are built anew and the
      // one seen here may be out of date by then.
      const choose = (choice: number) => () => {
        const current = this.row;
        if (current && "choices" in current) current.choose(choice);
      };
      this.bar = softKeyBar(row.choices.map((label, choice) => ({ label, run: choose(choice) })));
    } else {
      this.bar = items && softKeyBar(items);
    }
  }

  private select(place: number): void {
    // The selection stops at both ends; in an empty list it stays at 0.
    this.sel = clamp(place, 0, Math.max(0, this.options.rows().length - 1));
    // Whatever is still in the editor is dropped here, so it has to be stored before the selection
    // moves.
    this.ed = undefined;
    this.showKeys();
  }

  protected store(ed: MathEditor): void {
    const { row } = this;
    // An expression is stored even when empty, which allows clearing it; an empty entry on a value
    // row keeps the old value.
    if (row && "items" in row) row.store(ed.items());
    else if (row && "set" in row && !ed.isEmpty()) row.set(this.machine.evalSrc(ed.linearize()));
  }

  protected moveOn(action: MoveAction): void {
    // Anything but "up" goes down, including EXE.
    this.select(this.sel + (action === "up" ? -1 : 1));
  }

  protected command(action: string): void {
    const { row, machine } = this;
    const isSideways = action === "left" || action === "right";
    // The order of the branches counts: EXE runs an action row before the general branch would
    // move on, and a row of choices takes all remaining keys, of which only left and right do
    // something.
    if (machine.isBack(action)) {
      machine.removeView(this);
    } else if (action === "enter" && row && "run" in row) {
      row.run();
    } else if (action === "up" || action === "down" || action === "enter") {
      this.moveOn(action);
    } else if (row && "choices" in row) {
      const { choice, choices } = row;
      const step = action === "left" ? -1 : 1;
      // Adding the length keeps the remainder from going negative: with 3 choices, left from 0
      // gives (0 - 1 + 3) % 3 = 2, and right from 2 gives 0.
      if (isSideways) row.choose((choice + step + choices.length) % choices.length);
    } else if (row && "items" in row && isSideways) {
      // Left and right open the existing expression for editing, while other keys reach type
      // below.
      this.ed = new MathEditor();
      this.ed.load(row.items);
    } else if (row && !("run" in row)) {
      this.type(action);
    }
  }

  private rowLine(row: ParameterRow, isSelected: boolean): ScreenLine {
    if (isSelected && this.ed) return typedLine(`${row.label}:`, this.ed);
    return { ...shownRow(row), ...(isSelected && { inverse: true }) };
  }

  screen(): Screen {
    const { machine, title } = this;
    const rows = this.options.rows();
    // A choice may have taken rows away.
    if (this.sel >= rows.length) this.sel = Math.max(0, rows.length - 1);
    // One line is taken by the title.
    const room = machine.rows - 1;
    // Scrolls no further than needed to show the selected row: with room for 7 and row 9 selected,
    // top is at least 9 - 7 + 1 = 3 and at most 9.
    this.top = clamp(this.top, Math.max(0, this.sel - room + 1), this.sel);
    const lines = rows
      .slice(this.top, this.top + room)
      .map((row, offset) => this.rowLine(row, this.top + offset === this.sel));
    return { kind: "text", ind: machine.indicators(), lines: [{ text: title }, ...lines] };
  }
}

function shownRow(row: ParameterRow): ScreenLine {
  if ("items" in row) return expressionLine(`${row.label}:`, row.items);
  if ("choices" in row) return { text: `${row.label}:${row.choices[row.choice]}` };
  if ("set" in row) return { text: `${row.label}:${row.value}` };
  // Only action rows are left here; without info the label stands alone, with no colon.
  return { text: row.info === undefined ? row.label : `${row.label}:${row.info}` };
}
