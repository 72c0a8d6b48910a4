/*
 * Opens the SET UP list on top of the current screen, one row for each setting.
 */
import type { CasioCgMachine } from "./machine.ts";
import { type SettingRow, settingRows } from "./settings.ts";
import { ParameterList, type ParameterRow } from "./views/parameterList.ts";

const TITLE = "SET UP";

function settingRow(machine: CasioCgMachine, { name, label, choices }: SettingRow): ParameterRow {
  // Choices are handled by position: with the angle at "DEG" the choice is 1, and choosing 2
  // changes the angle to "GRAD".
  return {
    label,
    choices: choices.map(([shown]) => shown),
    choice: choices.findIndex(([, value]) => value === machine.set[name]),
    choose: (choice) => machine.change({ [name]: choices[choice]![1] }),
  };
}

export function openSetUp(machine: CasioCgMachine): void {
  const top = machine.top();
  // Pressing the key again mustn't stack a second list on the first.
  if (top instanceof ParameterList && top.title === TITLE) return;
  const rows = () => settingRows.map((row) => settingRow(machine, row as SettingRow));
  machine.push(new ParameterList(machine, { title: TITLE, rows }));
}
