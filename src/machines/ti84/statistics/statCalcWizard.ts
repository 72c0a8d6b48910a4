/*
 * Turns a table of rows into a form and, on Calculate, joins the texts of the filled rows with
 * commas and runs them behind the command's name on the home screen. Commands that the table
 * doesn't list get the four regression rows. The form and the calculation share one memory key, so
 * what is typed in the rows is what the line is made of.
 */
import type { Ti84Machine } from "../machine.ts";
import { type FormField, FormScreen } from "../screens/form.ts";
import { type Token, tokenizeEntry } from "../tokens.ts";
import { type WizardRow, wizardRows, wizardTexts } from "./wizardRows.ts";

const xList: WizardRow = ["x", "Xlist:", "L1"];
const yList: WizardRow = ["y", "Ylist:", "L2"];
const frequencies: WizardRow = ["freq", "FreqList:"];
const equationSlot: WizardRow = ["regEq", "Store RegEQ:"];

const regressionRows: readonly WizardRow[] = [xList, yList, frequencies, equationSlot];

/** In the order in which the command takes its arguments. */
const commandRows: Readonly<Record<string, readonly WizardRow[]>> = {
  "1-Var Stats": [["x", "List:", "L1"], frequencies],
  "2-Var Stats": [xList, yList, frequencies],
  Logistic: [xList, yList, equationSlot],
  SinReg: [["iterations", "Iterations:", "3"], xList, yList, ["period", "Period:"], equationSlot],
};

/** Asks for the arguments of a command of the STAT menu's CALC tab and runs it as a line. */
export class StatCalcWizard extends FormScreen {
  constructor(machine: Ti84Machine, command: string) {
    const memory = `calc:${command}`;
    const rows = commandRows[command] ?? regressionRows;
    const calculate = (): void => {
      // An empty row leaves no stray comma: L1, L2, an empty FreqList and Y1 become `L1,L2,Y1`.
      const args = wizardTexts(machine, memory, rows).filter((text) => text !== "");
      const line: Token[] = [`${command} `, ...tokenizeEntry(args.join(","))];
      machine.goHome();
      machine.home().execToks(line, true);
    };
    const fields = (): FormField[] => [
      ...wizardRows(machine, memory, rows),
      { k: "action", label: "", opts: ["Calculate"], run: calculate },
    ];
    super(machine, "statwiz", fields, { title: () => command });
  }
}
