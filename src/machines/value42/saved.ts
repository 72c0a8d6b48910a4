/*
 * Turns values into records that JSON can hold, and back again. Decimals travel as text, so no
 * digit is lost to a double. Loading accepts unknown input, chooses the kind by its t field and
 * neither rounds the numbers nor limits their range.
 */
import { isRecord, storedList } from "../../base/checks.ts";
import { DecNum } from "../../numeric/index.ts";
import { type Value42, v42Zero } from "./value.ts";

/** A value as the saved states hold it: the same fields with every number as text. */
export type Value42Record =
  | { readonly t: "r"; readonly v: string }
  | { readonly t: "c"; readonly re: string; readonly im: string }
  | { readonly t: "m"; readonly r: number; readonly c: number; readonly d: readonly string[] }
  | { readonly t: "s"; readonly s: string };

export function v42Save(a: Value42): Value42Record {
  switch (a.t) {
    case "r":
      return { t: "r", v: a.v.toString() };
    case "c":
      return { t: "c", re: a.re.toString(), im: a.im.toString() };
    case "m":
      return { t: "m", r: a.r, c: a.c, d: a.d.map(String) };
    case "s":
      return a;
  }
}

/** Throws on a text that is no finite number. Missing parts are empty or 0. */
export function v42Load(record: unknown): Value42 {
  if (!isRecord(record)) return v42Zero;
  switch (record.t) {
    case "s":
      return { t: "s", s: typeof record.s === "string" ? record.s : "" };
    case "c":
      return { t: "c", re: storedNumber(record.re), im: storedNumber(record.im) };
    case "m": {
      const entries = storedList(record.d).map(storedNumber);
      return { t: "m", r: storedCount(record.r), c: storedCount(record.c), d: entries };
    }
    // An unknown t is read as a real number too, and a missing v counts as 0.
    default:
      return { t: "r", v: storedNumber(record.v ?? "0") };
  }
}

function storedNumber(text: unknown): DecNum {
  // Whatever is not text becomes NaN, so the check below rejects it along with infinities.
  const number = new DecNum(typeof text === "string" ? text : Number.NaN);
  if (!number.isFinite()) throw new RangeError("not a stored number");
  return number;
}

function storedCount(count: unknown): number {
  // A count that is missing or no number gives NaN, which becomes 0.
  return Math.trunc(Number(count)) || 0;
}
