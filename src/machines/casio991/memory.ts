import {
  addValues,
  type CalcValue,
  isNumeric,
  negValue,
  raiseCalcError,
  realValue,
  stripHint,
} from "../../numeric/index.ts";
import { type EditItems, tokenItem } from "../natural/editor/items.ts";
import { variablesOf } from "../natural/editor/variables.ts";
import { type ValueField, valueField } from "../natural/views/form.ts";
import { evaluate, shownItems } from "./evaluation.ts";
import type { Casio991Machine } from "./machine.ts";
import { isVariableName, type VariableName, variableNames } from "./variables.ts";

const answer: EditItems = [tokenItem("Ans")];
const zero = realValue(0);

export const displayName = (name: string): string => (isVariableName(name) ? variableNames[name] : name);

/** A field that begins with the variable's value, all of its digits. */
export function variableField(machine: Casio991Machine, name: string, prefix = ""): ValueField {
  const value = machine.env.vars[name] ?? zero;
  return valueField(prefix + displayName(name), machine.fmtShort(value).text, value);
}

export function setVariable({ env }: Casio991Machine, name: string, value: CalcValue): void {
  env.vars[name] = isNumeric(value) ? stripHint(value) : raiseCalcError("DATA TYPE");
}

/** The values of the variables that a form asked for, in their order. */
export function setVariables(
  machine: Casio991Machine,
  names: readonly string[],
  values: readonly CalcValue[],
): void {
  for (const [i, name] of names.entries()) setVariable(machine, name, values[i]!);
}

/** CALC: asks for every variable of the line and evaluates it. */
export function calcPrompt(machine: Casio991Machine): void {
  const items = shownItems(machine);
  if (items.length === 0) return;
  const names = variablesOf(items);
  if (names.length === 0) {
    evaluate(machine, false, items);
    return;
  }
  const fields = names.map((name) => variableField(machine, name));
  machine.form(undefined, fields, (values) => {
    setVariables(machine, names, values);
    machine.closeAll();
    evaluate(machine, false, items);
  });
}

/** STO: the result on show, or the value of the entry. */
export function store(machine: Casio991Machine, name: VariableName): void {
  const { res, ed } = machine;
  const stored = res || ed.isEmpty() ? answer : ed.items();
  if (machine.app === "base") {
    // Its lines know no variables, but other applications do.
    evaluate(machine, false, stored);
    setVariable(machine, name, machine.env.ans);
    return;
  }
  evaluate(machine, false, [...stored, tokenItem(`→${variableNames[name]}`, `→ ${name} `)]);
}

/** M+ and M−. */
export function addToMemory(machine: Casio991Machine, sign: 1 | -1): void {
  if (!machine.res) evaluate(machine, false, machine.ed.isEmpty() ? answer : machine.ed.items());
  const value = machine.res?.value;
  if (value?.k !== "real") raiseCalcError("DATA TYPE");
  const { vars } = machine.env;
  setVariable(machine, "M", addValues(vars.M ?? zero, sign === 1 ? value : negValue(value)));
}

const recalled: readonly (readonly VariableName[])[] = [
  ["A", "B"],
  ["C", "D"],
  ["E", "F"],
  ["X", "Y"],
  ["M"],
];

/** RCL: a page with all variables. */
export function recallPage(machine: Casio991Machine): void {
  const valueText = (name: VariableName): string => machine.fmtShort(machine.env.vars[name] ?? zero).text;
  machine.info(
    recalled.map((names) => ({
      text: names.map((name) => `${variableNames[name]}=${valueText(name)}`).join("  "),
    })),
  );
}
