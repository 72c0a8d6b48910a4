/*
 * Turns results into plain records that survive JSON, and turns such records back into results.
 * The field k picks the shape in both directions, and lists recurse through the same functions for
 * their items. Reading takes unknown data: a record of no known kind becomes DONE_VALUE, but a bad
 * number or a missing list of items raises an error that the caller has to catch.
 */
import { isOneOf, isRecord, isText } from "../../base/checks.ts";
import {
  type CalcValue,
  checkRange,
  DecNum,
  DONE_VALUE,
  isNumeric,
  listValue,
  matrixValue,
  type NumericValue,
  raiseCalcError,
  stringValue,
  type ValueHint,
  withHint,
} from "../../numeric/index.ts";

/** A result as saved states keep it: its numbers as decimal texts, so that no digit is lost. */
export type SavedValue =
  | { readonly k: "r"; readonly v: string; readonly h?: ValueHint }
  | { readonly k: "c"; readonly re: string; readonly im: string; readonly h?: ValueHint }
  | { readonly k: "l"; readonly v: readonly SavedValue[] }
  | { readonly k: "m"; readonly v: readonly (readonly string[])[] }
  | { readonly k: "s"; readonly v: string }
  | { readonly k: "d" };

/**
 * A hint outside this list is dropped on reading while its value stays, so a new hint has to be
 * added here too.
 */
const isHint = isOneOf<ValueHint>("frac", "dec", "dms", "rect", "polar");

/**
 * This overload promises a record for a value that is present, which lets the list case below
 * recurse without checking for null.
 */
export function toSavedValue(value: CalcValue): SavedValue;
export function toSavedValue(value: CalcValue | null | undefined): SavedValue | null;
export function toSavedValue(value: CalcValue | null | undefined): SavedValue | null {
  if (!value) return null;
  switch (value.k) {
    case "real":
      // Without a hint the spread adds nothing, so the record has no h at all.
      return { k: "r", v: value.v.toString(), ...(value.hint && { h: value.hint }) };
    case "cplx":
      return {
        k: "c",
        re: value.re.toString(),
        im: value.im.toString(),
        ...(value.hint && { h: value.hint }),
      };
    case "list":
      return { k: "l", v: value.v.map((item) => toSavedValue(item)) };
    case "mat":
      return { k: "m", v: value.v.map((row) => row.map((entry) => entry.toString())) };
    case "str":
      return { k: "s", v: value.v };
    case "done":
      return { k: "d" };
  }
}

/** Fails for a number that no calculator could have saved: an endless one would hang the display. */
function readDecimal(stored: unknown): DecNum {
  // A JSON number is refused too, since numbers are saved as texts.
  return isText(stored) ? checkRange(new DecNum(stored)) : raiseCalcError("DATA TYPE");
}

function readItems(stored: unknown): readonly unknown[] {
  return Array.isArray(stored) ? stored : raiseCalcError("DATA TYPE");
}

/**
 * One item that is null or not numeric fails the whole list, as leaving it out would shift the
 * items behind it.
 */
function readNumeric(stored: unknown): NumericValue {
  const value = fromSavedValue(stored);
  return value && isNumeric(value) ? value : raiseCalcError("DATA TYPE");
}

/** The saved result, or null where none was saved. Throws when a number in it cannot be read. */
export function fromSavedValue(stored: unknown): CalcValue | null {
  if (stored === null || stored === undefined) return null;
  if (!isRecord(stored)) return DONE_VALUE;
  const hint = isHint(stored.h) ? stored.h : undefined;
  switch (stored.k) {
    case "r":
      return withHint({ k: "real", v: readDecimal(stored.v) }, hint);
    case "c":
      return withHint({ k: "cplx", re: readDecimal(stored.re), im: readDecimal(stored.im) }, hint);
    case "l":
      return listValue(readItems(stored.v).map(readNumeric));
    case "m": {
      const rows = readItems(stored.v).map((row) => readItems(row).map(readDecimal));
      // Rows of unequal length, such as [["1","2"],["3"]], give DONE_VALUE instead of a matrix.
      // Without any rows the check holds and rows[0] is never read.
      return rows.every((row) => row.length === rows[0]!.length) ? matrixValue(rows) : DONE_VALUE;
    }
    case "s":
      return stringValue(isText(stored.v) ? stored.v : "");
    default:
      return DONE_VALUE;
  }
}
