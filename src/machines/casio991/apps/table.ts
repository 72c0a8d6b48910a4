/*
 * Tabulates one or two functions of X over a range. A form collects the functions and the limits;
 * the limits are checked and the number of rows is settled before any cell is computed, and the
 * finished texts then go to a table page. The function editors belong to the machine rather than
 * to the form, so Enter or a back key on the table leads to a form that still holds what was
 * typed.
 */
import {
  type CalcValue,
  checkTimeBudget,
  type DecNum,
  EVALUATION_MILLISECONDS,
  Evaluator,
  expectReal,
  formatNumber,
  isCalcError,
  parseInEnv,
  raiseCalcError,
  realValue,
  settleDec,
  withTimeBudget,
} from "../../../numeric/index.ts";
import type { MathEditor } from "../../natural/editor/mathEditor.ts";
import { type FormField, rawField, valueField } from "../../natural/views/form.ts";
import type { Casio991Machine } from "../machine.ts";
import { settingsFormat } from "../settings.ts";

/** How many rows fit, by the number of functions. */
const MOST_ROWS = [0, 45, 30] as const;

function valueAt(machine: Casio991Machine, source: string, x: DecNum): string {
  try {
    const value = new Evaluator(machine.env).withVar("X", realValue(x), () => machine.evalSrc(source));
    return machine.fmtShort(value).text;
  } catch (thrown) {
    if (!isCalcError(thrown)) throw thrown;
    // Running out of time may also arrive as a calculation error, so the budget is asked again
    // before a cell settles for ERROR.
    checkTimeBudget();
    return "ERROR";
  }
}

function showTable(
  machine: Casio991Machine,
  functions: readonly (readonly [name: string, source: string])[],
  [start, end, step]: readonly [DecNum, DecNum, DecNum],
): void {
  // This has to come before the division by the step.
  if (step.isZero()) raiseCalcError("DOMAIN");
  if (functions.length === 0) raiseCalcError("SYNTAX");
  // A step of 2/3 has no end in decimals: 2 would be just out of reach.
  const count = settleDec(end.minus(start).div(step)).floor().plus(1);
  // From 1 to 5 by 1, 4 steps and the first row make 5 rows. From 5 to 1 by 1 gives −4 + 1 = −3
  // and is refused, but a step of −1 gives 5 rows again.
  if (count.lt(1)) raiseCalcError("DOMAIN");
  if (count.gt(MOST_ROWS[functions.length]!)) raiseCalcError("MEMORY");
  // Every row would only say that there is an error.
  for (const [, source] of functions) parseInEnv(source, machine.env);
  const format = settingsFormat(machine.set);
  const rows = withTimeBudget(EVALUATION_MILLISECONDS, () =>
    Array.from({ length: count.toNumber() }, (_, i) => {
      // Multiplying from the start keeps rounding errors from adding up row by row.
      const x = start.plus(step.times(i));
      return [formatNumber(x, format), ...functions.map(([, source]) => valueAt(machine, source, x))];
    }),
  );
  // The form closes only once all rows exist, so an error above leaves it open.
  machine.closeAll();
  machine.push({
    kind: "table",
    header: ["x", ...functions.map(([name]) => name)],
    rows,
    sel: 0,
    ...(functions.length > 1 && { col: 1 }),
    bottom: (row, col) => rows[row]?.[col] ?? "",
    onKey: (action) => {
      if (action !== "enter" && !machine.isBack(action)) return false;
      tableSetup(machine);
      return true;
    },
  });
}

export function tableSetup(machine: Casio991Machine): void {
  machine.closeAll();
  const editors: [name: string, editor: MathEditor][] = [["f(x)", machine.tableFn]];
  if (machine.set.table === "fg") editors.push(["g(x)", machine.tableG]);
  for (const [, editor] of editors) editor.end();
  const range = [valueField("Start", "1"), valueField("End", "5"), valueField("Step", "1")] as const;
  const fields: FormField[] = [...editors.map(([name, editor]) => rawField(name, editor)), ...range];
  machine.form(undefined, fields, (values) => {
    // The limits are the last three values, whether one or two functions stand before them.
    const limits = (values.slice(-range.length) as CalcValue[]).map((value) => expectReal(value));
    const functions = editors
      .filter(([, editor]) => !editor.isEmpty())
      .map(([name, editor]) => [name, editor.linearize()] as const);
    showTable(machine, functions, limits as [DecNum, DecNum, DecNum]);
  });
}
