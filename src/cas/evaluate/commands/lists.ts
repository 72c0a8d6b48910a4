/*
 * Turns a call's values into a statistic, a sorted list, running totals or an extreme. Most
 * handlers come from small factories that fix a name or a direction at registration and read the
 * arguments only when the command runs. Arguments of the wrong kind end in casFail, and the actual
 * arithmetic and comparison are left to the shared helpers.
 */
import { simplifyFunction } from "../../simplify/functions.ts";
import { add } from "../../simplify/sum.ts";
import { casFail } from "../../tree/errors.ts";
import { type Expr, listOf } from "../../tree/expr.ts";
import { children } from "../../tree/traversal.ts";
import type { CommandCall } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";
import { type StatisticName, sortByValue, statistic } from "../statistic.ts";

const STATISTICS: readonly StatisticName[] = ["mean", "median", "stdevsamp", "stdevpop", "varsamp", "varpop"];

const statisticOf =
  (name: StatisticName) =>
  (call: CommandCall): Expr => {
    const value = call.value(0);
    // A single value counts as a sample of one, so only a list or matrix without children reaches
    // the argument error.
    const items = value.k === "list" || value.k === "mat" ? children(value) : [value];
    return items.length === 0 ? casFail("Argument error") : statistic(name, items);
  };

const sorted =
  (direction: 1 | -1) =>
  (call: CommandCall): Expr => {
    const value = call.value(0);
    if (value.k !== "list") return casFail("Argument error");
    if (direction > 0) return listOf(sortByValue(value.a));
    // Turned round before and after, equal values keep their order.
    return listOf(sortByValue([...value.a].reverse()).reverse());
  };

function runningSums(call: CommandCall): Expr {
  const value = call.value(0);
  if (value.k !== "list") return casFail("Data type");
  const sums: Expr[] = [];
  // Each sum builds on the one before: 1, 2, 3 gives 1, 3, 6. The first item is taken as it is,
  // and an empty list stays empty.
  for (const item of value.a) sums.push(sums.length === 0 ? item : add(sums.at(-1)!, item));
  return listOf(sums);
}

const extreme =
  (name: "max" | "min") =>
  (call: CommandCall): Expr => {
    const values = call.values();
    const [only] = values;
    // A lone matrix is handed on as one list of its children; several arguments, or a lone list,
    // go on unchanged.
    return simplifyFunction(
      name,
      values.length === 1 && only?.k === "mat" ? [listOf(children(only))] : values,
    );
  };

export function registerLists(): void {
  for (const name of STATISTICS) registerCommand(name, statisticOf(name));
  registerCommand("sorta", sorted(1));
  registerCommand("sortd", sorted(-1));
  registerCommand("cumulativesum", runningSums);
  registerCommand("max", extreme("max"));
  registerCommand("min", extreme("min"));
}
