/*
 * Offers the statistics calculations as soft keys and shows their results as lists of label and
 * value. The lists to work on come from machine.st.set, which the SET key's rows change, so a
 * calculation uses what is chosen there when its key is pressed. The numeric work runs inside
 * statGuard, while the lists are fetched by helpers shared with the graphs.
 */
import { oneVarStats, raiseCalcError, twoVarStats } from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import type { SoftKeyItem } from "../softKeys.ts";
import { ParameterList, type ParameterRow } from "../views/parameterList.ts";
import { statGuard } from "./guard.ts";
import { expectFrequencyList, expectList, frequencies, listLabel, listNumbers } from "./lists.ts";
import { pairedData } from "./pairedData.ts";
import { regressionItems } from "./regressions.ts";
import { showResults } from "./results.ts";
import type { StatSettings } from "./state.ts";

function oneVariable(machine: CasioCgMachine): void {
  const { x1, f1 } = machine.st.set;
  const xs = listNumbers(machine, x1);
  // Checked before the statistics are computed, so an empty list ends in a STAT error and no
  // result screen opens.
  if (xs.length === 0) raiseCalcError("STAT");
  // The frequencies are asked for with the length of the data, as each one belongs to the value at
  // the same position.
  const result = statGuard(() => oneVarStats(xs, frequencies(machine, f1, xs.length)));
  showResults(machine, "1-Variable", [
    ["x̄", result.mean],
    ["Σx", result.sumX],
    ["Σx²", result.sumX2],
    ["σx", result.sigmaX],
    ["sx", result.Sx],
    ["n", result.n],
    ["minX", result.minX],
    ["Q1", result.Q1],
    ["Med", result.med],
    ["Q3", result.Q3],
    ["maxX", result.maxX],
  ]);
}

function twoVariables(machine: CasioCgMachine): void {
  const { xs, ys, weights } = pairedData(machine);
  const result = statGuard(() => twoVarStats(xs, ys, weights));
  showResults(machine, "2-Variable", [
    ["x̄", result.xMean],
    ["Σx", result.sumX],
    ["Σx²", result.sumX2],
    ["σx", result.sigmaX],
    ["sx", result.Sx],
    ["n", result.n],
    ["ȳ", result.yMean],
    ["Σy", result.sumY],
    ["Σy²", result.sumY2],
    ["σy", result.sigmaY],
    ["sy", result.Sy],
    ["Σxy", result.sumXY],
    ["minX", result.minX],
    ["maxX", result.maxX],
    ["minY", result.minY],
    ["maxY", result.maxY],
  ]);
}

/**
 * The names starting with "f" are frequency lists; statSetting relies on that first letter.
 */
const settingRows: readonly (readonly [label: string, name: keyof StatSettings])[] = [
  ["1Var XList", "x1"],
  ["1Var Freq", "f1"],
  ["2Var XList", "x2"],
  ["2Var YList", "y2"],
  ["2Var Freq", "f2"],
];

function statSetting(machine: CasioCgMachine): void {
  // A function, so that the labels are read from the current settings whenever the rows are asked
  // for.
  const rows = (): ParameterRow[] =>
    settingRows.map(([label, name]) => ({
      label,
      value: listLabel(machine.st.set[name]),
      set: (value) => {
        // Checked before anything is stored: if the check raises an error, the former list stays
        // chosen.
        const list = name.startsWith("f") ? expectFrequencyList(value) : expectList(value);
        // Makes a new record and leaves the old one as it was, so defaults that might be shared
        // aren't written to.
        machine.st.set = { ...machine.st.set, [name]: list };
      },
    }));
  machine.push(new ParameterList(machine, { title: "Stat Setting", rows }));
}

export const calculationItems = (machine: CasioCgMachine): SoftKeyItem[] => [
  { label: "1-VAR", run: () => oneVariable(machine) },
  { label: "2-VAR", run: () => twoVariables(machine) },
  { label: "REG", sub: () => regressionItems(machine) },
  { label: "SET", run: () => statSetting(machine) },
];
