import {
  type CalcValue,
  expectReal,
  listToNumbers,
  type NumericValue,
  numbersToList,
  raiseCalcError,
} from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";

export const LIST_COUNT = 6;

export const listItems = ({ env }: CasioCgMachine, n: number): readonly NumericValue[] =>
  env.lists[`L${n}`] ?? [];

export function changeList(machine: CasioCgMachine, n: number, items: readonly NumericValue[]): void {
  machine.env.lists[`L${n}`] = items;
}

/** The values of a list for the statistics library. */
export const listNumbers = (machine: CasioCgMachine, n: number): number[] =>
  listItems(machine, n).map((item) => expectReal(item).toNumber());

/** The frequencies of as many values, or nothing where each value counts once. */
export function frequencies(machine: CasioCgMachine, n: number, length: number): number[] | undefined {
  if (n === 0) return undefined;
  const found = listNumbers(machine, n);
  return found.length === length ? found : raiseCalcError("DIM MISMATCH");
}

export const listLabel = (n: number): string => (n === 0 ? "1" : `List${n}`);

/** The number of a typed list. */
export function expectList(value: CalcValue): number {
  const n = expectReal(value);
  return n.isInteger() && n.gte(1) && n.lte(LIST_COUNT) ? n.toNumber() : raiseCalcError("DIM MISMATCH");
}

/** The number of a typed frequency list: 0 and 1 both mean that each value counts once. */
export function expectFrequencyList(value: CalcValue): number {
  const n = expectReal(value).isZero() ? 0 : expectList(value);
  return n === 1 ? 0 : n;
}

const listName = (n: number): string => `List ${n}`;

export const getLists = (machine: CasioCgMachine): Record<string, number[]> =>
  Object.fromEntries(
    Array.from({ length: LIST_COUNT }, (_, i) => [listName(i + 1), listToNumbers(listItems(machine, i + 1))]),
  );

/** Takes the lists that the model has, whether they are called List 2, list2 or 2. */
export function setLists(machine: CasioCgMachine, lists: Readonly<Record<string, readonly number[]>>): void {
  for (const [name, numbers] of Object.entries(lists)) {
    const [, n] = /^(?:list)?\s*([1-6])$/i.exec(name.trim()) ?? [];
    if (n) changeList(machine, Number(n), numbersToList(numbers));
  }
}
