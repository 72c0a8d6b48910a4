import type { MethodStep } from "../../records.ts";
import { pressed, repeatedKey, step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/* Key lists that many guides of this course share: data goes into each model's lists or sums in the same way. */

/** Numbers as they are typed. */
type Values = readonly string[];

export const oneListSample: Values = ["2", "4", "6", "8", "10"];
export const pairedX: Values = ["1", "2", "3", "4", "5"];
export const pairedY: Values = ["2", "4", "5", "4", "5"];
export const fallingY: Values = ["9", "7", "6", "3", "2"];

const signKeys: Readonly<Record<string, string>> = { ".": "dot", "-": "neg" };

function numberKeys(value: string): string[] {
  return [...value].map((sign) => signKeys[sign] ?? sign);
}

export function valueListKeys(values: Values, storeKey: string): string[] {
  return values.flatMap((value) => [...numberKeys(value), storeKey]);
}

/** `nspire`: {2,4,6}. */
export function braceListKeys(values: Values): string[] {
  const items = values.flatMap((value, index) => [...(index > 0 ? ["comma"] : []), ...numberKeys(value)]);
  return pressed("shift lparen", items, "shift rparen");
}

export function sigmaEntryKeys(values: Values): string[] {
  return valueListKeys(values, "sigma");
}

/** y is typed first: the sums take x from X and y from Y. */
export function pairSigmaKeys(xs: Values, ys: Values): string[] {
  return xs.flatMap((x, index) => [...numberKeys(ys[index] ?? ""), "enter", ...numberKeys(x), "sigma"]);
}

/** Empties L1 and L2 first. Ends in the list editor. */
export function ti84ListEntry(first: Values, second?: Values): string[] {
  return pressed(
    openers.ti84.emptyLists,
    "stat 1",
    valueListKeys(first, "enter"),
    // The editor goes to the first free line of the next list by itself.
    second ? ["right", ...valueListKeys(second, "enter")] : "",
  );
}

export const ti84QuitKeys = "2nd mode";

/*
 * The calculations of `ti84` remember the lists that they were last given. So each method names its own, and empties
 * the line for frequencies. They end on the line before Calculate.
 */
export const ti84OneVariable = "stat right 1 2nd 1 down clear";
export const ti84WithFrequencies = "stat right 1 2nd 1 down 2nd 2";
export const ti84TwoVariables = "stat right 2 2nd 1 down 2nd 2 down clear";

/** Also empties the line that would store the equation over a function. */
export function ti84Regression(item: string): string {
  return `stat right ${item} 2nd 1 down 2nd 2 down clear down clear`;
}

/** Empties the lists first. Ends in the data editor. */
export function ti30ListEntry(first: Values, second?: Values): string[] {
  return pressed(
    openers.ti30.emptyLists,
    "data",
    valueListKeys(first, "enter"),
    second ? ["right", ...repeatedKey("up", first.length), ...valueListKeys(second, "enter")] : "",
  );
}

/** Opens the table of a type, empties it and fills its first column. Ends in the table. */
export function casio991FirstColumn(type: string, values: Values): string[] {
  return pressed(`menu 6 ${type} optn 4`, valueListKeys(values, "eq"));
}

/** Goes on after `casio991FirstColumn` with as many values, and leaves the table. */
export function casio991SecondColumn(values: Values): string[] {
  return pressed("right", repeatedKey("up", values.length), valueListKeys(values, "eq"), "ac");
}

/** One list without frequencies. Leaves the table. */
export function casio991StatEntry(values: Values): string[] {
  return pressed(openers.casio991.noFrequencies, casio991FirstColumn("1", values), "ac");
}

/** Empties lists 1 and 2 first. Ends in the list editor. */
export function casiocgListEntry(first: Values, second?: Values): string[] {
  return pressed(
    openers.casiocg.emptyLists,
    "menu 2",
    valueListKeys(first, "exe"),
    second ? [...repeatedKey("up", first.length), "right", ...valueListKeys(second, "exe")] : "",
  );
}

/** Each value counts once, whatever was set for an earlier list. Ends with the results. */
export const casiocgOneVariable = "f2 f4 down 1 exe exit f1";

/** `hp15c` */
export const clearStatsStep: MethodStep = step(
  "Clear the statistics memory, so that old data stays out of the answer.",
  openers.hp15c.emptyStatistics,
);
