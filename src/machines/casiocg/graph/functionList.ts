/*
 * Shows the function slots as lines that can be typed into, and offers soft keys to switch,
 * delete, retype and colour them. A slot can take more than one line, so the selection counts
 * lines and is translated to a slot and one of its two expressions. Edits go through one method
 * that replaces the slot, raises the graph version and applies the change to the machine. Graph
 * and Table share the list and differ in their last two keys, the title and what they open.
 */
import { clamp } from "../../../base/clamp.ts";
import type { EditItems } from "../../natural/editor/items.ts";
import { MathEditor } from "../../natural/editor/mathEditor.ts";
import type { Screen, ScreenLine } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { noKey, type SoftKeyItem, softKeyBar } from "../softKeys.ts";
import { openTable, openTableSetting } from "../table/tableView.ts";
import { expressionLine, typedLine } from "../views/typedLine.ts";
import { type MoveAction, TypingView } from "../views/typingView.ts";
import { drawGraph } from "./graphScreen.ts";
import { type GraphSlot, type SlotType, slotTypeNames, slotTypes, toolColors } from "./slots.ts";
import { openViewWindow } from "./viewWindow.ts";

/**
 * One line of the list, which stands for one expression of a slot.
 */
interface ListRow {
  readonly name: string;
  /** The index of the slot. */
  readonly slot: number;
  readonly half: "items" | "items2";
}

/**
 * In the order of a slot type's names: the first name belongs to items, the second to items2.
 */
const halves = ["items", "items2"] as const;

/**
 * Slots count from 0 but names from 1: a type with two names in slot 2 gives two lines ending in
 * 3.
 */
const rowsOf = (slots: readonly GraphSlot[]): ListRow[] =>
  slots.flatMap(({ type }, slot) =>
    slotTypes[type].names.map((name, i) => ({ name: `${name}${slot + 1}`, slot, half: halves[i]! })),
  );

/** The functions to draw or tabulate: the first screen of Graph and of Table. */
export class FunctionList extends TypingView {
  private readonly app: "graph" | "table";
  /**
   * Counts lines, not slots; top is the first line shown.
   */
  private sel = 0;
  private top = 0;

  constructor(machine: CasioCgMachine, app: "graph" | "table") {
    super(machine);
    this.app = app;
    this.showRootKeys();
  }

  private get rows(): readonly ListRow[] {
    return rowsOf(this.machine.g.fns);
  }

  private get row(): ListRow {
    const { rows } = this;
    // The selection can lie past the end when a slot type with fewer lines was chosen, so the last
    // line stands in.
    return rows[Math.min(this.sel, rows.length - 1)]!;
  }

  private get slot(): GraphSlot {
    return this.machine.g.fns[this.row.slot]!;
  }

  /**
   * Puts a new slot in a new array instead of altering the old one. The raised version is what
   * tells a graph screen to compute its curves again.
   */
  private change(change: Partial<GraphSlot>): void {
    const { g } = this.machine;
    const { slot } = this.row;
    g.fns = g.fns.map((old, i) => (i === slot ? { ...old, ...change } : old));
    g.ver++;
    this.machine.apply();
  }

  private showRootKeys(): void {
    const { machine } = this;
    const last: readonly SoftKeyItem[] =
      this.app === "graph"
        ? [noKey, { label: "DRAW", run: () => this.show() }]
        : [
            { label: "SET", run: () => openTableSetting(machine) },
            { label: "TABLE", run: () => this.show() },
          ];
    // SELECT flips whether the slot is on; its expressions stay.
    this.bar = softKeyBar([
      { label: "SELECT", run: () => this.change({ on: !this.slot.on }) },
      // Or the next function typed here would stay invisible after the one before was switched off.
      { label: "DELETE", run: () => this.change({ items: [], items2: [], on: true }) },
      {
        label: "TYPE",
        sub: slotTypeNames.map((type) => ({
          label: slotTypes[type].label,
          run: () => this.changeType(type),
        })),
      },
      {
        label: "TOOL",
        sub: toolColors.map(([label, color]) => ({
          label,
          run: () => {
            // The colour menu is replaced by the first keys once a colour is chosen.
            this.change({ color });
            this.showRootKeys();
          },
        })),
      },
      ...last,
    ]);
  }

  private changeType(type: SlotType): void {
    const { slot } = this.row;
    // Choosing the type that the slot already has keeps its second expression.
    if (this.slot.type !== type) {
      this.change({ type, items2: [] });
      // A parametric function had two lines, so the lines below it have moved.
      this.sel = this.rows.findIndex((row) => row.slot === slot);
    }
    // Needed in both cases, as the type menu is still open.
    this.showRootKeys();
  }

  private show(): void {
    if (this.app === "graph") drawGraph(this.machine);
    else openTable(this.machine);
  }

  private select(place: number): void {
    this.sel = clamp(place, 0, this.rows.length - 1);
  }

  /**
   * Writes to the expression of the selected line, so it has to run before the selection moves.
   */
  protected store(ed: MathEditor): void {
    this.change({ [this.row.half]: ed.items() });
  }

  protected moveOn(action: MoveAction): void {
    // Everything but up moves down, EXE included. The ends don't wrap, because select clamps.
    this.select(this.sel + (action === "up" ? -1 : 1));
  }

  override key(action: string): void {
    // Set before the key is handled, so that the variable fits the type of the selected function.
    this.machine.xtVar = slotTypes[this.slot.type].variable;
    // These leave the line, so that what was typed there counts.
    if (["vwin", "gt", "trace"].includes(action)) this.commit();
    super.key(action);
  }

  protected command(action: string): void {
    switch (action) {
      case "up":
      case "down":
      case "enter":
        this.moveOn(action);
        break;
      case "vwin":
        openViewWindow(this.machine);
        break;
      case "gt":
      case "trace":
        this.show();
        break;
      case "left":
      case "right":
        // Opens the stored expression for editing; other keys that reach the default case go to
        // type.
        this.ed = new MathEditor();
        this.ed.load(this.slot[this.row.half]);
        break;
      default:
        this.type(action);
    }
  }

  screen(): Screen {
    const { machine, rows } = this;
    // The slots may have changed since the last key, so the selection is brought into range before
    // scrolling.
    this.select(this.sel);
    // One row goes to the header.
    const room = machine.rows - 1;
    this.top = clamp(this.top, Math.max(0, this.sel - room + 1), this.sel);
    const lines = rows
      .slice(this.top, this.top + room)
      .map((row, offset) => this.rowLine(row, this.top + offset === this.sel));
    const title = this.app === "graph" ? "Graph" : "Table";
    const header = `${title} Func  :${slotTypes[this.slot.type].label}`;
    return { kind: "text", ind: machine.indicators(), lines: [{ text: header }, ...lines] };
  }

  private rowLine({ name, slot, half }: ListRow, isSelected: boolean): ScreenLine {
    const label = `${name}=`;
    // During typing the line shows the editor, as the slot still holds the expression stored last.
    if (isSelected && this.ed) return typedLine(label, this.ed);
    const { on, [half]: items } = this.machine.g.fns[slot]!;
    // A function that is switched off is dimmed, but an empty line isn't.
    return {
      ...expressionLine(label, items as EditItems),
      ...(isSelected && { inverse: true }),
      ...(!on && items.length > 0 && { dim: true }),
    };
  }
}
