import { DEC_ZERO, dayNumber } from "../../numeric/index.ts";
import { equals, storeValue } from "./calculationKeys.ts";
import { dayName, formatDate, parseDateEntry } from "./dates.ts";
import { wrapLibrary } from "./errors.ts";
import type { Ba2Machine } from "./machine.ts";
import type { FinancialWorksheet, WorksheetItem } from "./worksheets/items.ts";
import { sheet, type WorksheetId } from "./worksheets/registry.ts";

export interface CurrentItem {
  readonly worksheet: FinancialWorksheet;
  readonly items: readonly WorksheetItem[];
  readonly item: WorksheetItem;
  readonly idx: number;
  /** The key of the item's computed marker. */
  readonly marker: string;
}

/** The item on the display, or nothing outside a worksheet. */
export function cur({ ws, s }: Ba2Machine): CurrentItem | undefined {
  if (!ws) return undefined;
  const worksheet = sheet(ws.id, s);
  const { items } = worksheet;
  // Deleting a cash flow shortens the list under the index.
  const idx = Math.min(ws.idx, items.length - 1);
  const item = items[idx]!;
  return { worksheet, items, item, idx, marker: `${ws.id}.${item.id}` };
}

export function openWs(machine: Ba2Machine, id: WorksheetId): void {
  machine.ws = { id, idx: 0 };
  showItem(machine);
}

export function showItem(machine: Ba2Machine): void {
  const current = cur(machine);
  if (!current) return;
  const { item, marker } = current;
  machine.resetCalc();
  if (item.kind === "set") {
    machine.view = { eq: false, star: false, text: item.text() };
    return;
  }
  const shown = { label: item.label, eq: true, star: machine.stars.has(marker), isStored: "set" in item };
  if (item.kind === "date") {
    const date = item.get();
    const dow = dayName(wrapLibrary(() => dayNumber(date)));
    machine.view = { ...shown, text: formatDate(date, machine.s.dateEU), dow };
    return;
  }
  machine.x = item.get();
  machine.view = { ...shown, star: shown.star || item.auto === true };
}

/** Shows the item, or only its label and 0 when its value cannot be computed. */
export function showItemSafe(machine: Ba2Machine): void {
  try {
    showItem(machine);
  } catch {
    const item = cur(machine)?.item;
    machine.x = DEC_ZERO;
    machine.view = { eq: false, star: false, label: item?.kind === "set" ? undefined : item?.label };
  }
}

/** To the next or the previous item, around either end. */
export function move(machine: Ba2Machine, step: 1 | -1): void {
  const current = cur(machine);
  if (!machine.ws || !current) return;
  const { length } = current.items;
  machine.ws = { ...machine.ws, idx: (current.idx + step + length) % length };
  showItem(machine);
}

/** ENTER: stores the value shown in the item. Outside a worksheet it is "=". */
export function enter(machine: Ba2Machine): void {
  const current = cur(machine);
  if (current) enterItem(machine, current);
  else equals(machine);
}

function enterItem(machine: Ba2Machine, { item, marker }: CurrentItem): void {
  if (item.kind === "set" || !item.set) return;
  if (item.kind === "num") item.set(storeValue(machine));
  // A date still standing there is confirmed as it is: the number behind it belongs to another item.
  else if (!machine.view.eq) item.set(parseDateEntry(storeValue(machine), machine.s.dateEU));
  machine.stars.delete(marker);
  showItem(machine);
}

/** CPT: computes the item. Outside a worksheet it waits for the key of a TVM variable. */
export function compute(machine: Ba2Machine): void {
  const current = cur(machine);
  if (!current) {
    machine.commitEntry();
    machine.cptPending = true;
    return;
  }
  const { item, marker } = current;
  if (item.kind === "set" || !item.cpt) return;
  machine.resetCalc();
  item.cpt();
  if (item.kind === "date" || !item.counter) machine.stars.add(marker);
  showItem(machine);
  machine.view = { ...machine.view, isStored: false };
  if (item.kind === "num") machine.ans = machine.x;
  machine.push(`CPT ${item.label}`, machine.view.text ?? `${item.label}= ${machine.fmt(machine.x)}`);
}

export function toggleSetting(machine: Ba2Machine): void {
  const item = cur(machine)?.item;
  if (item?.kind !== "set") return;
  item.toggle();
  showItem(machine);
}

export function deleteEntry(machine: Ba2Machine): void {
  const item = cur(machine)?.item;
  if (item?.kind !== "num" || !item.edit) return;
  item.edit.del();
  showItem(machine);
}

export function insertEntry(machine: Ba2Machine): void {
  const item = cur(machine)?.item;
  if (item?.kind !== "num" || !item.edit) return;
  item.edit.ins();
  showItem(machine);
}

/** CLR WORK: the open worksheet starts afresh. */
export function clearWorksheet(machine: Ba2Machine): void {
  const current = cur(machine);
  if (!machine.ws || !current) return;
  const { id } = machine.ws;
  current.worksheet.clear();
  machine.stars = new Set([...machine.stars].filter((marker) => !marker.startsWith(`${id}.`)));
  openWs(machine, id);
}
