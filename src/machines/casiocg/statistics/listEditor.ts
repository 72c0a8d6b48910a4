import { expectReal, realValue } from "../../../numeric/index.ts";
import type { MathEditor } from "../../natural/editor/mathEditor.ts";
import { type GridView, gridAction, gridContent } from "../../natural/views/grid.ts";
import type { Screen } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { type SoftKeyItem, softKeyBar } from "../softKeys.ts";
import { CgView } from "../views/cgView.ts";
import { calculationItems } from "./calculations.ts";
import { distributionItems } from "./distributions.ts";
import { graphItems } from "./graphs.ts";
import { intervalItems } from "./intervals.ts";
import { changeList, LIST_COUNT, listItems } from "./lists.ts";
import { testItems } from "./tests.ts";

const numbers = Array.from({ length: LIST_COUNT }, (_, i) => i + 1);

/** The six lists, and everything that is computed from them: the first screen of Statistics. */
export class ListEditor extends CgView {
  private readonly machine: CasioCgMachine;
  private readonly grid: GridView;

  constructor(machine: CasioCgMachine) {
    super();
    this.machine = machine;
    const list = (col: number) => listItems(machine, col + 1);
    const grid: GridView = {
      kind: "grid",
      header: numbers.map((n) => `List ${n}`),
      row: 0,
      col: 0,
      ed: null,
      rowsCount: () => Math.max(...numbers.map((n) => listItems(machine, n).length)),
      cell: (row, col) => {
        const item = list(col)[row];
        return item ? machine.fmtShort(item).text : "";
      },
      set: (row, col, value) => {
        const item = realValue(expectReal(value));
        const items = list(col);
        // A list has no gaps: below its end a value is appended, and the cursor follows it there.
        grid.row = Math.min(row, items.length);
        changeList(machine, col + 1, [...items.slice(0, grid.row), item, ...items.slice(grid.row + 1)]);
      },
      delRow: () => this.deleteItem(),
      label: (row, col) => `List ${col + 1}[${row + 1}]`,
      // MENU leaves the application; there is nothing here to go back to.
      onKey: (action) => machine.isBack(action),
    };
    this.grid = grid;
    this.bar = softKeyBar(this.items());
  }

  private items(): SoftKeyItem[] {
    const { machine, grid } = this;
    return [
      { label: "GRAPH", sub: graphItems(machine) },
      { label: "CALC", sub: calculationItems(machine) },
      { label: "TEST", sub: testItems(machine) },
      { label: "INTR", sub: intervalItems(machine) },
      { label: "DIST", sub: distributionItems(machine) },
      { label: "DEL", run: () => this.deleteItem() },
      {
        label: "DEL-ALL",
        run: () => {
          changeList(machine, grid.col + 1, []);
          grid.row = 0;
        },
      },
      { label: "INS", run: () => this.insertZero() },
    ];
  }

  private deleteItem(): void {
    const { machine, grid } = this;
    const items = listItems(machine, grid.col + 1);
    changeList(
      machine,
      grid.col + 1,
      items.filter((_, i) => i !== grid.row),
    );
  }

  private insertZero(): void {
    const { machine, grid } = this;
    const items = listItems(machine, grid.col + 1);
    if (grid.row > items.length) return;
    changeList(machine, grid.col + 1, [...items.slice(0, grid.row), realValue(0), ...items.slice(grid.row)]);
  }

  /** A value that is still being typed counts for what the F key does. */
  override beforeF(): void {
    const { grid, machine } = this;
    const { ed, row, col } = grid;
    if (ed && !ed.isEmpty()) grid.set(row, col, machine.evalSrc(ed.linearize()));
    grid.ed = null;
  }

  override get changingPart(): GridView {
    return this.grid;
  }

  typedLine(): MathEditor | undefined {
    return this.grid.ed ?? undefined;
  }

  key(action: string): void {
    const { grid } = this;
    // EXIT gives up a value that is being typed, as AC does.
    gridAction(this.machine, grid, grid.ed && action === "back" ? "clear" : action);
  }

  screen(): Screen {
    const { machine, grid } = this;
    // Lists may have become shorter.
    grid.row = Math.min(grid.row, grid.rowsCount());
    return { ...gridContent(grid, machine.rows), ind: machine.indicators() };
  }
}
