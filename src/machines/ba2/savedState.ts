/*
 * Turns a machine into JSON text and back. Reading checks each part by itself, and what doesn't
 * fit gives way to a default or is left out, so one bad field doesn't cost the rest. The state
 * takes two passes: mergeValidated compares kinds with the defaults, then repaired brings values
 * into range. It must be in place before restoreDisplay, which takes the operator order and the
 * number format from it.
 */
import { isNumber, isRecord, storedRecord } from "../../base/checks.ts";
import { clamp } from "../../base/clamp.ts";
import { toDec } from "../../numeric/index.ts";
import type { HistoryEntry, SavedForm } from "../contract.ts";
import { isBinaryOperator } from "./arithmetic.ts";
import { FLOATING } from "./format.ts";
import type { Ba2Machine, NumberEntry, OpenWorksheet, View } from "./machine.ts";
import type { PendingMark, SavedOperations } from "./operatorStack.ts";
import { type Ba2State, defaultState, MOST_FLOWS, MOST_POINTS } from "./state.ts";
import { DEPRECIATION_METHODS } from "./worksheets/depreciation.ts";
import { isWorksheetId } from "./worksheets/registry.ts";
import { STATISTICS_METHODS } from "./worksheets/statistics.ts";

/** Worksheets and memories belong together, so nothing is merged by name. */
export const savedForm: SavedForm = {
  version: 1,
  named: [],
  unfinished: ["ui"],
  chosen: (
    "s.dec s.angle s.dateEU s.sepEU s.aos s.tvm.PY s.tvm.CY s.tvm.bgn s.mem " +
    "s.cf s.data s.bond s.depr s.brk s.prof s.iconv s.pch s.date ui.entry ui.calc"
  ).split(" "),
  joined: { parts: ["s", "stars"], groups: [["s.mem"]], histories: { hist: "" }, marks: ["dv"] },
};

/** Version 2 put SLF at index 1 of the depreciation methods. */
const METHODS_VERSION = 2;
const SAVED_HISTORY = 50;

type StoredRecord = Readonly<Record<string, unknown>>;

/**
 * Prefixes, a pending STO or RCL, a waiting CPT, the K constant and the reset question aren't
 * written, so a restored machine has none of them.
 */
export function savedText(machine: Ba2Machine): string {
  const { s, stars, ans, rng, hist, x, entry, view, ws, calc, afterOp, operand, error } = machine;
  return JSON.stringify({
    v: savedForm.version,
    dv: METHODS_VERSION,
    s,
    stars: Object.fromEntries([...stars].map((marker) => [marker, true])),
    ans: ans.toString(),
    rng: rng.state(),
    hist: hist.slice(-SAVED_HISTORY),
    ui: { x: x.toString(), entry, view, ws, calc: calc.save(), afterOp, operand, error },
  });
}

/** Fills a machine fresh from `reset` with whatever of the text is usable. Throws when the text is no state. */
export function restoreState(machine: Ba2Machine, text: string): void {
  const saved: unknown = JSON.parse(text);
  if (!isRecord(saved)) throw new Error("not a saved state");
  machine.s = repaired(mergeValidated(defaultState(), saved.s) as Ba2State, saved.dv === METHODS_VERSION);
  machine.stars = new Set(
    Object.entries(storedRecord(saved.stars))
      .filter(([, marked]) => marked === true)
      .map(([marker]) => marker),
  );
  if (isNumberText(saved.ans)) machine.ans = toDec(saved.ans.trim());
  if (isNumber(saved.rng)) machine.rng.setState(saved.rng);
  if (Array.isArray(saved.hist)) machine.hist = saved.hist.flatMap(historyEntry).slice(-SAVED_HISTORY);
  restoreDisplay(machine, storedRecord(saved.ui));
}

function restoreDisplay(machine: Ba2Machine, ui: StoredRecord): void {
  // Besides emptying the stack, this copies s.aos into it; the saved operations don't hold the
  // order of precedence themselves.
  machine.resetCalc();
  if (isNumberText(ui.x)) machine.x = toDec(ui.x.trim());
  machine.entry = typedNumber(ui.entry);
  if (isRecord(ui.view)) machine.view = viewOf(ui.view);
  machine.ws = openWorksheet(ui.ws);
  const operations = pendingOperations(ui.calc);
  if (operations) {
    // The tape isn't saved but printed anew from the loaded operations, so the load comes first.
    machine.calc.load(operations);
    machine.resumeTape();
  }
  // Only an operator can be replaced by the next one.
  machine.afterOp = ui.afterOp === true && machine.calc.top() !== undefined;
  machine.operand = ui.operand === true;
  machine.error = isNumber(ui.error) ? ui.error : null;
}

/**
 * Decimal text with an optional exponent, such as "-5.", ".5" or "1e5", below 1e100 in size. Empty
 * text, "NaN" and "Infinity" fail. Blanks around the number pass, which is why callers trim what
 * they take.
 */
function isNumberText(value: unknown): value is string {
  if (typeof value !== "string") return false;
  const plain = /^-?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i.test(value.trim());
  return plain && Math.abs(Number(value)) < 1e100;
}

/** Takes each stored field that has the kind of its default. */
function mergeValidated(fallback: unknown, stored: unknown): unknown {
  // Tested ahead of the typeof check at the end, which would let any string replace a number:
  // "abc" stored for "0" keeps "0".
  if (isNumberText(fallback)) return isNumberText(stored) ? stored.trim() : fallback;
  if (typeof fallback === "number") return isNumber(stored) ? stored : fallback;
  if (Array.isArray(fallback)) {
    if (!Array.isArray(stored) || !stored.every(isNumberText)) return fallback;
    // A default list with entries fixes the length; an empty one takes a list of any length.
    const fits = fallback.length === 0 || fallback.length === stored.length;
    return fits ? stored.map((text) => text.trim()) : fallback;
  }
  if (isRecord(fallback)) {
    // Only fields of the default come through; a missing one is compared as undefined and keeps
    // its default.
    const record = storedRecord(stored);
    return Object.fromEntries(
      Object.entries(fallback).map(([field, value]) => [
        field,
        mergeValidated(value, Object.hasOwn(record, field) ? record[field] : undefined),
      ]),
    );
  }
  // Booleans and other strings are checked by type alone, so an angle of "X" passes here and
  // becomes "DEG" in repaired.
  return typeof stored === typeof fallback ? stored : fallback;
}

const clampedWhole = (value: number, most: number): number => clamp(Math.trunc(value), 0, most);
const positiveOr1 = (text: string): string => (Number(text) > 0 ? text : "1");

/** Brings values of the right kind into the range that the keys would have kept. */
function repaired(state: Ba2State, knowsAllMethods: boolean): Ba2State {
  const { cf, data, depr, stat, tvm, bond, date } = state;
  const flows = cf.c.slice(0, MOST_FLOWS);
  // An x and a y make one point, so the longer list loses its end: 5 and 3 values leave at most 3
  // points.
  const points = Math.min(data.x.length, data.y.length, MOST_POINTS);
  // The method put in at index 1 moved the later ones up: an old 1 is now 2, while 0 stays.
  const method = depr.m >= 1 && !knowsAllMethods ? depr.m + 1 : depr.m;
  const fallback = defaultState();
  const usable = (stored: typeof date.d1): typeof date.d1 =>
    isPlausibleDate(stored) ? stored : fallback.date.d1;
  return {
    ...state,
    angle: state.angle === "RAD" ? "RAD" : "DEG",
    dec: clampedWhole(state.dec, FLOATING),
    cf: { ...cf, c: flows, f: flows.map((_, index) => repeats(cf.f[index])) },
    data: { x: data.x.slice(0, points), y: data.y.slice(0, points) },
    depr: { ...depr, m: clampedWhole(method, DEPRECIATION_METHODS - 1) },
    stat: { ...stat, m: clampedWhole(stat.m, STATISTICS_METHODS - 1) },
    tvm: { ...tvm, PY: positiveOr1(tvm.PY), CY: positiveOr1(tvm.CY) },
    bond: { ...bond, sdt: usable(bond.sdt), rdt: usable(bond.rdt) },
    date: { ...date, d1: usable(date.d1), d2: usable(date.d2) },
  };
}

/**
 * Keeps a count of one to four digits that is at least 1. "0", "3.5" and the undefined of a list f
 * that is shorter than c become "1".
 */
function repeats(text: string | undefined): string {
  return text !== undefined && /^\d{1,4}$/.test(text) && Number(text) >= 1 ? text : "1";
}

function isPlausibleDate({ y, m, d }: Ba2State["date"]["d1"]): boolean {
  const within = (value: number, most: number) => Number.isInteger(value) && value >= 1 && value <= most;
  return within(y, 9999) && within(m, 12) && within(d, 31);
}

/**
 * Answers an array for flatMap, so an unusable entry adds nothing. A missing time becomes 0.
 */
function historyEntry(stored: unknown): HistoryEntry[] {
  const { input, result, at } = storedRecord(stored);
  if (typeof input !== "string" || typeof result !== "string") return [];
  return [{ input, result, at: isNumber(at) ? at : 0 }];
}

/**
 * Digits with at most one point; "" and "." pass too, which the machine's val reads as zero.
 */
function typedNumber(stored: unknown): NumberEntry | null {
  const { neg, s, isWritten } = storedRecord(stored);
  if (typeof s !== "string" || !/^\d*\.?\d*$/.test(s)) return null;
  return { neg: neg === true, s, ...(isWritten === true && { isWritten }) };
}

function viewOf({ eq, star, label, text, dow, isStored }: StoredRecord): View {
  return {
    eq: eq === true,
    star: star === true,
    ...(typeof label === "string" && { label }),
    ...(typeof text === "string" && { text }),
    ...(typeof dow === "string" && { dow }),
    ...(isStored === true && { isStored }),
  };
}

/**
 * An unknown id closes the worksheet; a bad index only goes back to item 0.
 */
function openWorksheet(stored: unknown): OpenWorksheet | null {
  const { id, idx } = storedRecord(stored);
  if (!isWorksheetId(id)) return null;
  return { id, idx: typeof idx === "number" && Number.isInteger(idx) && idx >= 0 ? idx : 0 };
}

/** Operations without their operands would fail at a later key, so they are taken whole or not at all. */
function pendingOperations(stored: unknown): SavedOperations | undefined {
  const { nums, ops } = storedRecord(stored);
  if (!Array.isArray(nums) || !Array.isArray(ops)) return undefined;
  const isMark = (mark: unknown): mark is PendingMark =>
    mark === "(" || (typeof mark === "string" && isBinaryOperator(mark));
  if (!nums.every(isNumberText) || !ops.every(isMark)) return undefined;
  const operands = nums.map((text) => text.trim());
  // Each operator has its left operand waiting, and a parenthesis has none: 2 + ( 3 × holds 2
  // numbers and 3 marks, of which 2 are operators.
  return operands.length === ops.filter((mark) => mark !== "(").length ? { nums: operands, ops } : undefined;
}
