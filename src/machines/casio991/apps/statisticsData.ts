/*
 * Maps the statistics columns to lists of the environment and turns them into the plain numbers
 * that the calculations take, lined up with x.
 */
import { expectReal, listToNumbers, type NumericValue, raiseCalcError } from "../../../numeric/index.ts";
import type { Casio991Machine } from "../machine.ts";
import type { StatData } from "./statisticsValues.ts";

/** The columns of the editor are lists of the environment. */
export const columnLists = { x: "L1", y: "L2", Freq: "L3" } as const;

export const column = ({ env }: Casio991Machine, name: keyof typeof columnLists): readonly NumericValue[] =>
  env.lists[columnLists[name]] ?? [];

/** What a missing item of a column counts as. */
export const emptyItem = { x: 0, y: 0, Freq: 1 } as const;

export function statData(machine: Casio991Machine): StatData {
  const [xItems, yItems] = [column(machine, "x"), column(machine, "y")];
  const x = xItems.map((item) => expectReal(item).toNumber());
  // Empty data end here, so the calculations get at least one point.
  if (x.length === 0) return raiseCalcError("STAT");
  const given = yItems.map((item) => expectReal(item).toNumber());
  const frequencies = listToNumbers(column(machine, "Freq"));
  // Surplus y are dropped and missing ones become 0. A frequency that is missing or NaN counts as
  // 1, and with the Freq setting off, stored frequencies have no effect.
  return {
    x,
    y: x.map((_, i) => given[i] ?? emptyItem.y),
    f: machine.set.freq
      ? x.map((_, i) => (Number.isNaN(frequencies[i] ?? Number.NaN) ? emptyItem.Freq : frequencies[i]!))
      : undefined,
  };
}
