/*
 * Turns a calculator environment into a JSON text and back. Saving converts each value to a tagged
 * record with `valueToSnap`. Restoring takes the parsed data as unknown and sends each field
 * through a reader that replaces a wrong shape by a default, so a partly damaged text still yields
 * a usable environment. The tags tie the two directions together: a change to one switch needs the
 * same change in the other.
 */
import { storedList, storedRecord } from "../../base/checks.ts";
import { DecNum } from "../decimal.ts";
import {
  type CalcValue,
  createRandom,
  DEC_ZERO,
  isNumeric,
  listValue,
  type MatrixRows,
  makeComplex,
  matrixValue,
  type NumericValue,
  realValue,
  stringValue,
} from "../values.ts";
import { type AngleUnit, type CalcEnv, createEnv, type YFunction } from "./environment.ts";
import { DEFAULT_PARSE, type ParseOptions } from "./nodes.ts";

/** One saved value; numbers are decimal texts, so that no digit is lost. */
export type SnapValue =
  | { readonly k: "r"; readonly v: string }
  | { readonly k: "c"; readonly re: string; readonly im: string }
  | { readonly k: "l"; readonly v: readonly SnapValue[] }
  | { readonly k: "m"; readonly v: readonly (readonly string[])[] }
  | { readonly k: "s"; readonly v: string }
  | { readonly k: "d" };

/** The text of a whole environment, as machines keep it inside their saved state. */
export type EnvSnapshot = string;

/** An exponent of more digits could ask for a text that no memory holds. */
const DECIMAL_TEXT = /^[+-]?(\d+(\.\d*)?|\.\d+)(e[+-]?\d{1,3})?$/i;

function rowTexts(rows: MatrixRows): string[][] {
  return rows.map((row) => row.map((entry) => entry.toString()));
}

/**
 * There is no default branch, so the compiler can report a new kind of value that has no case
 * here. Display hints aren't written: a third shown as 1/3 comes back as a plain decimal.
 */
function valueToSnap(value: CalcValue): SnapValue {
  switch (value.k) {
    case "real":
      return { k: "r", v: value.v.toString() };
    case "cplx":
      return { k: "c", re: value.re.toString(), im: value.im.toString() };
    case "list":
      return { k: "l", v: value.v.map(valueToSnap) };
    case "mat":
      return { k: "m", v: rowTexts(value.v) };
    case "str":
      return { k: "s", v: value.v };
    case "done":
      return { k: "d" };
  }
}

/**
 * Keeps the names and builds a new object, so the result can be changed without touching the
 * source's fields.
 */
function mapFields<In, Out>(
  fields: Readonly<Record<string, In>>,
  change: (field: In) => Out,
): Record<string, Out> {
  return Object.fromEntries(Object.entries(fields).map(([name, field]) => [name, change(field)]));
}

/**
 * Formulas are copied field by field, so anything else a function object carries stays out of the
 * text. An undefined `indep` or `on` vanishes, because JSON.stringify leaves such keys out.
 */
export function serializeEnv(env: CalcEnv): EnvSnapshot {
  return JSON.stringify({
    vars: mapFields(env.vars, valueToSnap),
    lists: mapFields(env.lists, (items) => items.map(valueToSnap)),
    mats: mapFields(env.mats, rowTexts),
    strs: env.strs,
    yfuncs: mapFields(env.yfuncs, ({ src, indep, on }) => ({ src, indep, on })),
    ans: valueToSnap(env.ans),
    angle: env.angle,
    complex: env.complex,
    parse: env.parse,
    rng: env.rng.state(),
  });
}

function textOf(stored: unknown): string {
  return typeof stored === "string" ? stored : "";
}

function readDecimal(stored: unknown): DecNum {
  // The pattern is tested before the constructor sees the text. "1e999" passes, while "1e1000",
  // "NaN" and "12x" become zero.
  return typeof stored === "string" && DECIMAL_TEXT.test(stored) ? new DecNum(stored) : DEC_ZERO;
}

function readRows(stored: unknown): DecNum[][] {
  const rows = storedList(stored).map((row) => storedList(row).map(readDecimal));
  // Rows of unequal length make the whole matrix empty instead of being padded. With no rows at
  // all `every` never calls its function, so `rows[0]` isn't read.
  return rows.every((row) => row.length === rows[0]!.length) ? rows : [];
}

function readNumeric(stored: unknown): NumericValue {
  const value = snapToValue(stored);
  // List items and variables must be numbers: a list, matrix or text found in such a place becomes
  // zero, so lists never come back nested.
  return isNumeric(value) ? value : realValue(DEC_ZERO);
}

function snapToValue(stored: unknown): CalcValue {
  const { k, v, re, im } = storedRecord(stored);
  switch (k) {
    case "c":
      return makeComplex(readDecimal(re), readDecimal(im));
    case "l":
      return listValue(storedList(v).map(readNumeric));
    case "m":
      return matrixValue(readRows(v));
    case "s":
      return stringValue(textOf(v));
    default:
      // An unknown or absent tag gives zero, and so does "d": an answer that was "done" is 0 after
      // a reload.
      return realValue(k === "r" ? readDecimal(v) : DEC_ZERO);
  }
}

function readFunction(stored: unknown): YFunction {
  // Here absent fields stay undefined instead of getting a default, which keeps "not set" apart
  // from an `on` that is false.
  const { src, indep, on } = storedRecord(stored);
  return {
    src: textOf(src),
    indep: typeof indep === "string" ? indep : undefined,
    on: typeof on === "boolean" ? on : undefined,
  };
}

function readParseOptions(stored: unknown): ParseOptions {
  // Each option is judged by itself, so one spoiled entry doesn't discard the other.
  const { powAssoc, implicitHigher } = storedRecord(stored);
  return {
    powAssoc: powAssoc === "left" || powAssoc === "right" ? powAssoc : DEFAULT_PARSE.powAssoc,
    implicitHigher: typeof implicitHigher === "boolean" ? implicitHigher : DEFAULT_PARSE.implicitHigher,
  };
}

function readAngle(stored: unknown): AngleUnit {
  // "RAD" needs no test of its own, as it is also the answer for anything unknown.
  return stored === "DEG" || stored === "GRAD" ? stored : "RAD";
}

/** A new environment from a saved text. What the text lacks gets its default; a text that is no JSON throws. */
export function restoreEnv(text: EnvSnapshot, overrides?: Partial<CalcEnv>): CalcEnv {
  const stored = storedRecord(JSON.parse(text));
  // The seed counts only when the text holds no numeric state; otherwise `setState` replaces it
  // and the series goes on where it stopped.
  const random = createRandom(0);
  if (typeof stored.rng === "number") random.setState(stored.rng);
  const fresh = createEnv();
  // The order of the spreads matters. The fresh environment supplies the fields that are never
  // saved, the stored ones replace its defaults, and the overrides come last and win. Lists are
  // merged by name into the fresh ones, so a list that the text lacks still exists; variables,
  // matrices, strings and formulas come from the text alone.
  return {
    ...fresh,
    vars: mapFields(storedRecord(stored.vars), readNumeric),
    lists: {
      ...fresh.lists,
      ...mapFields(storedRecord(stored.lists), (items) => storedList(items).map(readNumeric)),
    },
    mats: mapFields(storedRecord(stored.mats), readRows),
    strs: mapFields(storedRecord(stored.strs), textOf),
    yfuncs: mapFields(storedRecord(stored.yfuncs), readFunction),
    ans: snapToValue(stored.ans),
    angle: readAngle(stored.angle),
    complex: typeof stored.complex === "string" ? stored.complex : fresh.complex,
    parse: readParseOptions(stored.parse),
    rng: random,
    ...overrides,
  };
}
