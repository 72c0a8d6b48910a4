import {
  type CalcValue,
  expectReal,
  listToNumbers,
  type NumericValue,
  numbersToList,
  raiseCalcError,
  stripHint,
} from "../../numeric/index.ts";
import type { EditItems } from "../natural/editor/items.ts";
import { MathEditor } from "../natural/editor/mathEditor.ts";
import { sourceOf } from "../natural/editor/source.ts";
import { rawField } from "../natural/views/form.ts";
import type { Ti30Machine } from "./machine.ts";

export const listNumbers = [1, 2, 3] as const;

type ListNumber = (typeof listNumbers)[number];

export const listNames = listNumbers.map((n) => `L${n}`);

export const listItems = ({ env }: Ti30Machine, n: number): readonly NumericValue[] =>
  env.lists[`L${n}`] ?? [];

/** Replaces a list. Typed values don't follow a formula any more, so its formula goes. */
export function changeList(machine: Ti30Machine, n: number, items: readonly NumericValue[]): void {
  removeFormula(machine, n);
  machine.env.lists[`L${n}`] = items;
  refreshFormulas(machine);
}

export function removeFormula(machine: Ti30Machine, n: number): void {
  const { [n]: _removed, ...others } = machine.frm;
  machine.frm = others;
}

/** Fills the lists that have formulas. */
export function refreshFormulas(machine: Ti30Machine): void {
  // A formula may read a list that another formula fills, whichever comes first.
  for (let pass = 0; pass < 2; pass++) {
    for (const [n, items] of Object.entries(machine.frm)) {
      const value = valueOrNothing(machine, sourceOf(items));
      if (value?.k === "list") machine.env.lists[`L${n}`] = value.v.map(stripHint);
    }
  }
}

/** A formula whose lists have meanwhile changed may fail; its list then stays as it is. */
function valueOrNothing(machine: Ti30Machine, source: string): CalcValue | undefined {
  try {
    return machine.evalSrc(source);
  } catch {
    return undefined;
  }
}

/** The lists that a formula reads. */
const listsIn = (formula: EditItems | undefined): number[] =>
  [...sourceOf(formula ?? []).matchAll(/L([123])/g)].map(([, n]) => Number(n));

function isCircular(machine: Ti30Machine, formula: EditItems, n: ListNumber): boolean {
  const seen = new Set<number>();
  const waiting = listsIn(formula);
  for (let next = waiting.pop(); next !== undefined; next = waiting.pop()) {
    if (next === n) return true;
    if (seen.has(next)) continue;
    seen.add(next);
    waiting.push(...listsIn(machine.frm[next]));
  }
  return false;
}

/** Opens the formula of a list. `after` runs once it has been stored or removed. */
export function editFormula(machine: Ti30Machine, n: ListNumber, after: () => void): void {
  const editor = new MathEditor();
  editor.load(machine.frm[n] ?? []);
  machine.frmView = machine.form(undefined, [rawField(`L${n}`, editor)], () => {
    if (editor.isEmpty()) {
      removeFormula(machine, n);
    } else {
      if (isCircular(machine, editor.items(), n)) raiseCalcError("SYNTAX");
      if (machine.evalSrc(editor.linearize()).k !== "list") raiseCalcError("DATA TYPE");
      machine.frm = { ...machine.frm, [n]: editor.items() };
    }
    machine.pop();
    machine.frmView = null;
    refreshFormulas(machine);
    after();
  });
}

/** Offers the names of the lists for a formula. */
export function listMenu(machine: Ti30Machine, editor: MathEditor): void {
  machine.menu(
    undefined,
    listNames.map((name) => ({ label: name, run: () => editor.insert({ k: "tok", d: name, s: name }) })),
  );
}

/** The values of a list for the statistics library. */
export function listDoubles(machine: Ti30Machine, n: number): number[] {
  refreshFormulas(machine);
  return listItems(machine, n).map((item) => expectReal(item).toNumber());
}

export const getLists = (machine: Ti30Machine): Record<string, number[]> =>
  Object.fromEntries(listNumbers.map((n) => [`L${n}`, listToNumbers(listItems(machine, n))]));

/** Takes the lists that the model has. */
export function setLists(machine: Ti30Machine, lists: Readonly<Record<string, readonly number[]>>): void {
  for (const [name, numbers] of Object.entries(lists)) {
    const place = listNames.indexOf(name.trim().toUpperCase());
    if (place >= 0) changeList(machine, place + 1, numbersToList(numbers));
  }
}
