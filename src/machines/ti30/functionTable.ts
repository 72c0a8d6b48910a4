/*
 * Asks for a function, a start and a step, then shows the function's values as a table that grows
 * when the user goes down from its last row. Errors in the setup are raised before the form is
 * closed, while an error at a single x only marks that row. The table key leads from the table
 * back to the setup.
 */
import {
  type DecNum,
  Evaluator,
  expectReal,
  formatNumber,
  parseInEnv,
  raiseCalcError,
  realValue,
} from "../../numeric/index.ts";
import { rawField, valueField } from "../natural/views/form.ts";
import type { TableView } from "../natural/views/table.ts";
import type { Ti30Machine } from "./machine.ts";
import { settingsFormat } from "./settings.ts";

const FIRST_ROWS = 30;

export function tableSetup(machine: Ti30Machine): void {
  machine.tableFn.end();
  const fields = [rawField("y", machine.tableFn), valueField("Start", "0"), valueField("Step", "1")] as const;
  machine.form("TABLE SETUP", fields, ([y, startValue, stepValue]) => {
    const [start, step] = [expectReal(startValue), expectReal(stepValue)];
    if (step.isZero()) raiseCalcError("DOMAIN");
    if (y.isEmpty()) raiseCalcError("SYNTAX");
    const source = y.linearize();
    // Every row would only say that there is an error.
    parseInEnv(source, machine.env);
    // Each x is counted from the start, not from the row before: start 1 and step 0.5 give 2.5 at
    // index 3.
    showTable(machine, (index) => tableRow(machine, source, start.plus(step.times(index))));
  });
}

function tableRow(machine: Ti30Machine, source: string, x: DecNum): readonly string[] {
  return [formatNumber(x, settingsFormat(machine.set)), valueText(machine, source, x)];
}

/** The function's value; a place without one doesn't stop the table. */
function valueText(machine: Ti30Machine, source: string, x: DecNum): string {
  try {
    // evalSrc has to run inside the callback, where X stands for this row's number.
    const value = new Evaluator(machine.env).withVar("X", realValue(x), () => machine.evalSrc(source));
    return machine.fmtShort(value).text;
  } catch {
    return "Error";
  }
}

function showTable(machine: Ti30Machine, rowAt: (index: number) => readonly string[]): void {
  machine.closeAll();
  const view: TableView = machine.push({
    kind: "table",
    header: ["x", "y"],
    rows: Array.from({ length: FIRST_ROWS }, (_, index) => rowAt(index)),
    sel: 0,
    bottom: (row) => `y=${view.rows[row]?.[1]}`,
    onKey: (action) => {
      if (action === "table") {
        machine.closeAll();
        tableSetup(machine);
        return true;
      }
      // Adds one row at the end; returning false afterwards leaves the key to the view, which then
      // has a row to move to.
      if (action === "down" && view.sel === view.rows.length - 1) {
        view.rows = [...view.rows, rowAt(view.rows.length)];
      }
      return false;
    },
  });
}
