/*
 * Solves an equation for one variable and shows the root with the difference of its sides.
 * solvePrompt picks the unknown and opens a form; its answers go to solve, which finds the root,
 * stores it and hands over to showRoot. From that page one can go back to the line or start
 * solvePrompt again, so the three form a loop.
 */
import { DecNum, formatNumber, realValue } from "../../numeric/index.ts";
import type { EditItems } from "../natural/editor/items.ts";
import { variablesOf } from "../natural/editor/variables.ts";
import { difference, type Equation, equationOf, findRoot } from "../natural/equationRoot.ts";
import { shownItems } from "./evaluation.ts";
import type { Casio991Machine } from "./machine.ts";
import { displayName, setVariable, setVariables, variableField } from "./memory.ts";
import { settingsFormat } from "./settings.ts";

/** What the page shows as L−R: 0 where the sides differ only by rounding. */
function remainder(equation: Equation, root: DecNum): DecNum {
  const rest = difference(equation, root);
  const sides = equation.right ? [equation.left(root), equation.right(root)] : [];
  // The limit grows with the sides but not below that for 1: sides near 1000 may differ by 1e-10,
  // sides near 0 by 1e-13.
  const size = DecNum.max(1, ...sides.map((side) => side.abs()));
  const isRounding = rest.abs().lte(size.times(equation.right ? 1e-13 : 1e-14));
  return isRounding ? new DecNum(0) : rest.toSignificantDigits(10);
}

function solve(machine: Casio991Machine, items: EditItems, unknown: string, guess: number): void {
  // Root and remainder come before the assignments, so an error raised while finding them leaves
  // the unknown, Ans and the line as they were.
  const equation = equationOf(machine.env, items, unknown);
  const root = findRoot(equation, guess);
  const rest = remainder(equation, root);
  setVariable(machine, unknown, realValue(root));
  machine.env.ans = realValue(root);
  machine.closeAll();
  machine.res = null;
  machine.ed.load(items);
  showRoot(machine, `${displayName(unknown)}=`, root, rest);
}

function showRoot(machine: Casio991Machine, name: string, root: DecNum, rest: DecNum): void {
  const format = settingsFormat(machine.set);
  const solution = name + formatNumber(root, format);
  const { text, math } = machine.ed.render(false);
  machine.remember(text, solution);
  machine.info(
    [
      machine.mathIn ? { text, math } : { text },
      { text: solution, align: "left" },
      { text: `L−R=${formatNumber(rest, format)}`, align: "left" },
    ],
    (action) => {
      // Left and right only close the page, and the line that solve loaded is there to edit.
      if (action === "left" || action === "right") {
        machine.pop();
        return true;
      }
      if (action !== "enter" && action !== "solve") return false;
      machine.pop();
      solvePrompt(machine);
      return true;
    },
  );
}

/** SOLVE: asks for the other variables and for a first guess. */
export function solvePrompt(machine: Casio991Machine): void {
  const items = shownItems(machine);
  // Base-N lines have no variables, and the hexadecimal A1 is no A×1.
  if (items.length === 0 || machine.app === "base") return;
  const names = variablesOf(items);
  // X wins wherever it occurs; otherwise the first name does, so a line with just A and B is
  // solved for A and asks for B.
  const unknown = names.includes("X") ? "X" : (names[0] ?? "X");
  const others = names.filter((name) => name !== unknown);
  const fields = [
    ...others.map((name) => variableField(machine, name)),
    variableField(machine, unknown, "Solve for "),
  ];
  // The unknown's field comes last, so the last value is the guess, and 0 replaces one that isn't
  // real. The other variables must be stored first, because solve builds the equation from
  // machine.env.
  machine.form(undefined, fields, (values) => {
    setVariables(machine, others, values);
    const guess = values.at(-1);
    solve(machine, items, unknown, guess?.k === "real" ? guess.v.toNumber() : 0);
  });
}
