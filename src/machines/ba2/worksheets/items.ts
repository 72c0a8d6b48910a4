import { type DecNum, type FinDate, toDec } from "../../../numeric/index.ts";
import { ba2Normalize } from "../arithmetic.ts";
import { raise } from "../errors.ts";

interface ValueItem {
  /** Names the item's computed marker in stored states. */
  readonly id: string;
  readonly label: string;
}

export interface NumberItem extends ValueItem {
  readonly kind: "num";
  /** Throws when an automatic value cannot be computed. */
  get(): DecNum;
  /** What ENTER does, where it may store. */
  set?(value: DecNum): void;
  /** What CPT does, where the item can be computed. */
  cpt?(): void;
  /** Computed whenever it is shown. */
  readonly auto?: boolean;
  /** CPT steps the value, so that it gets no marker of a computed result. */
  readonly counter?: boolean;
  /** An entry of a list, which DEL and INS change. */
  readonly edit?: { del(): void; ins(): void };
}

export interface DateItem extends ValueItem {
  readonly kind: "date";
  get(): FinDate;
  set(date: FinDate): void;
  cpt?(): void;
}

/** Shows a text of its own instead of a label and a value; SET switches it. */
export interface SettingItem {
  readonly id: string;
  readonly kind: "set";
  text(): string;
  toggle(): void;
}

export type WorksheetItem = NumberItem | DateItem | SettingItem;

/** Built anew over the machine's state for every key, since the lists grow with their data. */
export interface FinancialWorksheet {
  readonly items: readonly WorksheetItem[];
  /** CLR WORK. */
  clear(): void;
}

/** Accepts an entered value, or raises the error that refuses it. */
export type ValueCheck = (value: DecNum) => void;

/** An enterable number that is kept as a decimal text. */
export function numberItem<K extends PropertyKey>(
  id: string,
  label: string,
  record: { [P in K]: string },
  key: K,
  check?: ValueCheck,
): NumberItem & { set(value: DecNum): void } {
  return {
    id,
    label,
    kind: "num",
    get: () => toDec(record[key]),
    set(value) {
      check?.(value);
      record[key] = value.toString();
    },
  };
}

/** A number that is worked out whenever it is shown. */
export function autoItem(id: string, label: string, value: () => DecNum | number): NumberItem {
  return { id, label, kind: "num", auto: true, get: () => ba2Normalize(value()) };
}

/** A setting with two states. */
export function switchItem<K extends PropertyKey>(
  id: string,
  record: { [P in K]: boolean },
  key: K,
  texts: readonly [off: string, on: string],
): SettingItem {
  return {
    id,
    kind: "set",
    text: () => texts[record[key] ? 1 : 0],
    toggle() {
      record[key] = !record[key];
    },
  };
}

/** A setting that goes through a list of names and starts over. */
export function choiceItem<K extends PropertyKey>(
  id: string,
  record: { [P in K]: number },
  key: K,
  names: readonly string[],
): SettingItem {
  return {
    id,
    kind: "set",
    text: () => names[record[key]]!,
    toggle() {
      record[key] = (record[key] + 1) % names.length;
    },
  };
}

export function wholeInRange(value: DecNum | string, low: number, high: number): number {
  const number = toDec(value);
  return number.isInteger() && number.gte(low) && number.lte(high) ? number.toNumber() : raise("invalid");
}

export const positive: ValueCheck = (value) => {
  if (!value.isPos()) raise("invalid");
};
