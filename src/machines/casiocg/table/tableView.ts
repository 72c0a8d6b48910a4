/*
 * Tabulates the selected Y functions over evenly spaced x values and lets the user set the range,
 * type over an x or plot the points. Opening the table reads the range, prepares the columns and
 * evaluates every row once; the display, the bottom line and the plot then work from those stored
 * rows. Typing an x recalculates its row alone and leaves the table setting as it is. A range
 * error or a lack of functions is raised in the constructor, so the view is never pushed.
 */
import { clamp } from "../../../base/clamp.ts";
import { type CalcValue, DecNum, expectReal, raiseCalcError } from "../../../numeric/index.ts";
import type { MathEditor } from "../../natural/editor/mathEditor.ts";
import { sourceOf } from "../../natural/editor/source.ts";
import { visibleRows } from "../../natural/views/scrolling.ts";
import type { GraphPoint, Screen, ScreenLine } from "../../screen.ts";
import { drawGraph, GraphScreen } from "../graph/graphScreen.ts";
import { type ExactFunction, exactFunction, withinTime } from "../graph/plot.ts";
import type { CasioCgMachine } from "../machine.ts";
import { noKey, softKeyBar } from "../softKeys.ts";
import { cellText } from "../views/cellGrid.ts";
import { ParameterList } from "../views/parameterList.ts";
import { typedLine } from "../views/typedLine.ts";
import { type MoveAction, TypingView } from "../views/typingView.ts";

/**
 * A table of exactly 999 rows is still built; one more ends in MEMORY.
 */
const MOST_ROWS = 999;
/** An end that is a whole number of steps away is reached, although 2÷(2/3) is 2.9999999 in doubles. */
const STEP_ALLOWANCE = 1e-9;

export function openTableSetting(machine: CasioCgMachine): void {
  const row = (label: string, name: "start" | "end" | "step") => ({
    label,
    value: machine.num(machine.g.tbl[name]),
    // The value is converted before the assignment, so one that isn't real fails and leaves the
    // old range in place.
    set: (value: CalcValue) => {
      machine.g.tbl = { ...machine.g.tbl, [name]: expectReal(value).toNumber() };
    },
  });
  const rows = () => [row("Start", "start"), row("End", "end"), row("Step", "step")];
  machine.push(new ParameterList(machine, { title: "Table Setting", rows }));
}

export const openTable = (machine: CasioCgMachine): void => {
  machine.push(new TableView(machine));
};

/**
 * Goes from start towards end in steps and includes end only if a step lands on it. Start 1, end
 * 5, step 2 gives 4÷2 + 1 = 3 rows: 1, 3, 5. End 6 gives the same rows, as 2.5 is rounded down. A
 * negative step works too: 5 to 1 by -2 gives 5, 3, 1.
 */
function xValues({ g }: CasioCgMachine): DecNum[] {
  const { start, end, step } = g.tbl;
  if (step === 0 || ![start, end, step].every(Number.isFinite)) return raiseCalcError("Range");
  const [first, distance] = [new DecNum(start), new DecNum(step)];
  const count = new DecNum(end).minus(first).div(distance).plus(STEP_ALLOWANCE).floor().toNumber() + 1;
  // A step that leads away from the end gives too small a count: 1 to 5 by -1 makes -4 + 1 = -3.
  // Equal ends give one row.
  if (count < 1) return raiseCalcError("Range");
  if (count > MOST_ROWS) return raiseCalcError("MEMORY");
  // Three steps of 2/3 are 2, not a little less.
  return Array.from({ length: count }, (_, i) => first.plus(distance.times(i)).toSignificantDigits(14));
}

interface TableColumn {
  readonly name: string;
  readonly exact: ExactFunction;
}

function columnsOf(machine: CasioCgMachine): TableColumn[] {
  // The name comes from the place in the full function list, before unselected ones drop out: with
  // Y1 and Y3 selected, the second column is still Y3.
  return machine.g.fns.flatMap(({ on, type, items }, i) =>
    on && type === "Y" && items.length > 0
      ? [{ name: `Y${i + 1}`, exact: exactFunction(machine, sourceOf(items), "X") }]
      : [],
  );
}

interface TableRow {
  readonly x: DecNum;
  /** Nothing where a function has no value. */
  readonly values: readonly (DecNum | undefined)[];
}

/** The values of the selected functions. The x of a row can be typed over. */
class TableView extends TypingView {
  private readonly columns: readonly TableColumn[];
  private rows: readonly TableRow[];
  private r = 0;
  private c = 0;

  constructor(machine: CasioCgMachine) {
    super(machine);
    // The order matters: a bad range is reported before missing functions, and rowAt needs the
    // columns to be set.
    const xs = xValues(machine);
    this.columns = columnsOf(machine);
    if (this.columns.length === 0) raiseCalcError("Not Found");
    this.rows = withinTime(() => xs.map((x) => this.rowAt(x)));
    this.bar = softKeyBar([
      { label: "FORM", run: () => machine.removeView(this) },
      noKey,
      noKey,
      noKey,
      { label: "G-CON", run: () => drawGraph(machine, true) },
      { label: "G-PLT", run: () => this.plot() },
    ]);
  }

  private rowAt(x: DecNum): TableRow {
    return { x, values: this.columns.map(({ exact }) => exact(x)) };
  }

  private plot(): void {
    // Cells without a value give no point. A zero does give one, because a DecNum is an object and
    // therefore truthy.
    const points = this.rows.flatMap(({ x, values }) =>
      values.flatMap((y): GraphPoint[] => (y ? [{ x: x.toNumber(), y: y.toNumber(), mark: "box" }] : [])),
    );
    this.machine.push(new GraphScreen(this.machine, { points: () => points }));
  }

  private select(row: number, column: number): void {
    this.r = clamp(row, 0, this.rows.length - 1);
    // The limit is columns.length without subtracting 1, because column 0 is x: two functions
    // allow 0, 1 and 2.
    this.c = clamp(column, 0, this.columns.length);
  }

  /** Puts the typed x into its row. */
  protected store(ed: MathEditor): void {
    if (ed.isEmpty()) return;
    // The new row is complete before it replaces the old one, so a failing entry changes nothing.
    // It keeps its place; rows are not sorted by x.
    const row = this.rowAt(expectReal(this.machine.evalSrc(ed.linearize())));
    this.rows = this.rows.map((old, i) => (i === this.r ? row : old));
  }

  /** What isn't real stays to be corrected. */
  protected override commit(): void {
    // If store throws, the next line isn't reached and the editor stays open with what was typed.
    if (this.ed) this.store(this.ed);
    this.ed = undefined;
  }

  protected moveOn(action: MoveAction): void {
    // After EXE the selection stays on the row, so the recalculated values remain in view.
    if (action !== "enter") this.command(action);
  }

  protected command(action: string): void {
    const { machine, r, c } = this;
    switch (action) {
      case "up":
      case "down":
        this.select(r + (action === "up" ? -1 : 1), c);
        break;
      case "left":
      case "right":
        this.select(r, c + (action === "left" ? -1 : 1));
        break;
      case "back":
        machine.removeView(this);
        break;
      case "gt":
        drawGraph(machine, true);
        break;
      default:
        // Typing starts only in the x column, since function values are results.
        if (c === 0) this.type(action);
    }
  }

  private bottomLine(): ScreenLine {
    const { machine, ed, rows, r, c } = this;
    if (ed) return typedLine("X=", ed);
    const { x, values } = rows[r]!;
    // Column 1 holds the first function, hence the shift by one.
    const value = c === 0 ? x : values[c - 1];
    return { text: value ? machine.numD(value) : "ERROR" };
  }

  screen(): Screen {
    const { machine, columns, r, c } = this;
    const { first, shown } = visibleRows(this.rows, r, machine.rows);
    return {
      kind: "table",
      ind: machine.indicators(),
      header: ["X", ...columns.map(({ name }) => name)],
      rows: shown.map(({ x, values }) =>
        [x, ...values].map((value) => (value ? cellText(machine, value) : "ERROR")),
      ),
      selected: { row: r - first, col: c },
      bottom: [this.bottomLine()],
    };
  }
}
