/*
 * Lets the user type an equation, edit the values of its variables and solve it for one of them.
 * The rows are computed from machine.solver at each call, so the variables listed follow from the
 * equation stored there. SOLVE takes the variable of the selected row, starts the search from its
 * stored value, overwrites that value with the root and pushes a page with both sides.
 */
import {
  type CalcValue,
  DEC_ZERO,
  type DecNum,
  isNumeric,
  raiseCalcError,
  realValue,
} from "../../../numeric/index.ts";
import { variablesOf } from "../../natural/editor/variables.ts";
import { equationOf, findRoot } from "../../natural/equationRoot.ts";
import type { CasioCgMachine } from "../machine.ts";
import { noKey } from "../softKeys.ts";
import { PageView } from "../views/page.ts";
import { ParameterList, type ParameterRow } from "../views/parameterList.ts";

/** An equation of any form, solved for the variable of the selected row. */
export function openSolver(machine: CasioCgMachine): void {
  const current = (name: string) => machine.env.vars[name] ?? realValue(0);
  const variables = () => variablesOf(machine.solver).sort();
  const rows = (): ParameterRow[] => [
    {
      label: "Eq",
      items: machine.solver,
      store: (items) => {
        machine.solver = items;
      },
    },
    ...variables().map((name) => ({
      label: name,
      value: machine.fmtShort(current(name)).text,
      set: (value: CalcValue) => {
        // An error is raised before the assignment, so the old value stays.
        machine.env.vars[name] = isNumeric(value) ? value : raiseCalcError("DATA TYPE");
      },
    })),
  ];
  const solve = (): void => {
    const names = variables();
    // Row 0 is the equation, so names[-1] is undefined there and X or the first name is taken.
    // With A, B, X and row 2 selected, names[1] gives B.
    const selected = names[list.sel - 1] ?? (names.includes("X") ? "X" : names[0]);
    solveFor(machine, selected ?? raiseCalcError("SYNTAX"));
  };
  const items = [noKey, noKey, noKey, noKey, noKey, { label: "SOLVE", run: solve }];
  const list: ParameterList = new ParameterList(machine, { title: "Solver", rows, items });
  machine.push(list);
}

function solveFor(machine: CasioCgMachine, unknown: string): void {
  const { env } = machine;
  const equation = equationOf(env, machine.solver, unknown);
  const before = env.vars[unknown];
  const root = findRoot(equation, before?.k === "real" ? before.v.toNumber() : 0);
  // Stored after the search, so a failed one leaves the variable as it was.
  env.vars[unknown] = realValue(root);
  const shown = (x: DecNum): string => machine.numD(x.toSignificantDigits(12));
  machine.push(
    new PageView(
      machine,
      [
        "Solver",
        `${unknown}=${machine.numD(root)}`,
        `Lft=${shown(equation.left(root))}`,
        `Rgt=${shown(equation.right?.(root) ?? DEC_ZERO)}`,
      ].map((text) => ({ text })),
    ),
  );
}
