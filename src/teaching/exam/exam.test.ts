/*
 * Checks the exam practice without a browser: starting and ending it, reading it back from
 * storage, its clock, and the switch to decimal answers. A map stands in for localStorage. The
 * running exam is state of the imported module and outlasts a test, so each test has to leave none
 * behind.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Machine } from "../../machines/contract.ts";
import { clampExamMinutes } from "./clock.ts";
import {
  endExam,
  examFallbackModel,
  examHiddenModels,
  getExam,
  isFeatureAllowed,
  isModelAllowed,
  startExam,
  subscribeExam,
} from "./currentExam.ts";
import { setExamDecimalOnly } from "./decimalOnly.ts";
import { examClock, formatClock } from "./runningClock.ts";
import { parseExamState } from "./savedExam.ts";

const stored = new Map<string, string>();

beforeEach(() => {
  stored.clear();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
    removeItem: (key: string) => stored.delete(key),
  });
});
afterEach(() => {
  // Ending the exam removes its stored key, so it must come before the stub is taken away.
  endExam();
  vi.unstubAllGlobals();
});

test("an exam hides the model in use and gives it back at the end", () => {
  const seen: (string | undefined)[] = [];
  const stop = subscribeExam((exam) => seen.push(exam?.preset));
  const exam = startExam({ preset: "sat", currentModel: "nspire", now: 1000 });
  expect([isModelAllowed("nspire"), examFallbackModel("nspire"), examHiddenModels()]).toEqual([
    false,
    "ti84",
    ["nspire"],
  ]);
  expect(["library", "history", "exact", "arrange"].map((name) => isFeatureAllowed(name as "exact"))).toEqual(
    [false, true, true, false],
  );
  // What was written must survive the way through JSON and the parser unchanged.
  expect(parseExamState(JSON.parse(stored.get("varnolt:exam")!))).toEqual(exam);
  expect(endExam()).toEqual({ prevModel: "nspire" });
  expect([getExam(), stored.size, isFeatureAllowed("arrange")]).toEqual([null, 0, true]);
  // This preset doesn't hide the model in use here, so there is none to return to.
  expect(startExam({ preset: "sat", currentModel: "ti84" })).not.toHaveProperty("prevModel");
  // Unsubscribing comes before the last end, so the list below has three entries and not four.
  stop();
  endExam();
  expect(seen).toEqual(["sat", undefined, "sat"]);
});

test("a stored exam is read field by field", () => {
  const rules = { noHistory: false, decimalOnly: "yes", noCas: false };
  const saved = {
    v: 1,
    preset: "ib",
    rules,
    startedAt: 5,
    timer: { kind: "x", minutes: 601 },
    prevModel: "x",
  };
  // The rules follow the preset, not the record: noHistory is stored as false but comes back true.
  // The unknown timer kind becomes up, 601 minutes become 600, and the strict comparison also
  // demands that prevModel is gone.
  expect(parseExamState(saved)).toStrictEqual({
    v: 1,
    preset: "ib",
    rules: { noCas: true, noLibrary: true, noGraphExamples: true, noHistory: true, decimalOnly: false },
    timer: { kind: "up", minutes: 600 },
    startedAt: 5,
  });
  expect(parseExamState({ ...saved, preset: "custom" })?.rules).toMatchObject({
    noCas: false,
    noHistory: false,
    decimalOnly: false,
  });
  // Every object inherits toString, so a plain lookup in the preset table would take it for a
  // preset.
  for (const change of [{ v: 2 }, { preset: "toString" }, { startedAt: "5" }]) {
    expect(parseExamState({ ...saved, ...change })).toBeNull();
  }
});

test.each([
  ["down", 0, 60_000, false],
  ["down", 59_001, 999, false],
  ["down", 60_000, 0, true],
  ["down", 90_000, 0, true],
  ["down", -5, 60_000, false],
  ["up", 90_000, 90_000, false],
] as const)("a minute counted %s shows, after %d ms, %d ms", (kind, elapsed, ms, over) => {
  const exam = startExam({ preset: "sat", timer: { kind, minutes: 1 }, now: 1e6 });
  // At 59,001 ms there are 999 ms left and time isn't up; it is at exactly 60,000. A page clock
  // set back by 5 ms still shows the full minute, not more.
  expect(examClock(exam, 1e6 + elapsed)).toEqual({ ms, over });
});

test("clock texts and minutes", () => {
  // Started seconds are cut off, not rounded: 999 ms is still 00:00. Hours appear only when there
  // are some.
  expect([999, 65_000, 3_725_000].map(formatClock)).toEqual(["00:00", "01:05", "1:02:05"]);
  expect(["", 0, 601, 2.5, "x"].map(clampExamMinutes)).toEqual([1, 1, 600, 3, 60]);
});

test("only the one machine answers in decimals, and only until the rule ends", () => {
  class Natural {
    readonly fmt = "own";
    dispOpts(exact: boolean) {
      return { exact, fracOnly: true, fmt: this.fmt };
    }
  }
  const [machine, other] = [new Natural(), new Natural()];
  const asMachine = machine as unknown as Machine;
  // Switching on twice must not wrap the method twice, or switching off once would leave a wrapper
  // behind.
  expect([setExamDecimalOnly(asMachine, true), setExamDecimalOnly(asMachine, true)]).toEqual([true, true]);
  expect(machine.dispOpts(true)).toEqual({ exact: false, fracOnly: false, fmt: "own" });
  expect(other.dispOpts(true).exact).toBe(true);
  expect(setExamDecimalOnly(asMachine, false)).toBe(false);
  expect(machine.dispOpts(true)).toEqual({ exact: true, fracOnly: true, fmt: "own" });
  // A machine without display options can't be switched, so the answer is false although true was
  // asked for.
  expect(setExamDecimalOnly({} as Machine, true)).toBe(false);
});
