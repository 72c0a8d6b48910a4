/*
 * Runs the presenter's pure view functions, the bus and its receiver against small made-up states
 * in which a key's time doubles as its name. The first three tests fold states into a view and
 * read the times left in its log. The fourth loads the bus twice to act as two windows, so its
 * steps depend on each other: what is published before a subscription decides what that
 * subscription hears. The last test feeds the message guard both good and broken values.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { KeyLogEntry, PresenterState } from "./presenterBus.ts";
import { isPresenterState } from "./presenterReceiver.ts";
import { clearLog, emptyView, mergeKeyLog, receiveState, toggleFreeze } from "./presenterView.ts";

afterEach(() => vi.unstubAllGlobals());

/**
 * The id defaults to the time, so two keys of one moment differ only when ids are passed.
 */
const key = (at: number, id = String(at)): KeyLogEntry => ({ id, label: id, at });
const keys = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, n) => key(from + n));
/**
 * Lists at most eight keys, ending at the given time: `stateAfter(20)` carries 13 to 20,
 * `stateAfter(2)` only 1 and 2.
 */
const stateAfter = (at: number): PresenterState => ({
  type: "state",
  modelId: "ti84",
  modelName: "Classic Graphing 84",
  family: "ti",
  screenSpec: { kind: "pixel", cols: 16, rows: 8 },
  screen: { kind: "text", ind: {}, lines: [] },
  lastKeys: keys(Math.max(1, at - 7), at),
  skin: "graphite",
  at,
});
const times = (log: readonly KeyLogEntry[]) => log.map(({ at }) => at);

test("the key history takes each key once, also two of one moment", () => {
  const log = mergeKeyLog([], keys(1, 8));
  // `toBe` asks for the same array, not an equal one: with nothing to add or take back, the log
  // itself is returned.
  expect(mergeKeyLog(log, keys(1, 8))).toBe(log);
  expect(times(mergeKeyLog(log, keys(3, 10)))).toEqual(times(keys(1, 10)));
  // A key as old as the newest one is still let in, and the id then tells "sin" from the "2nd"
  // already there.
  expect(mergeKeyLog([key(5, "2nd")], [key(5, "2nd"), key(5, "sin")])).toHaveLength(2);
  // Of 54 to 61 only 61 is new; that makes 61 entries, and the limit of 60 drops the oldest.
  expect(times(mergeKeyLog(keys(1, 60), keys(54, 61)))).toEqual(times(keys(2, 61)));
  // The letters of a typed name give way to the name.
  const letter = { ...key(2), isTakenBack: true };
  expect(times(mergeKeyLog(keys(1, 2), [key(1), letter, key(3, "L1")]))).toEqual([1, 3]);
});

test("a frozen view stands still, and then catches up with the last eight keys", () => {
  const frozen = toggleFreeze(receiveState(emptyView, stateAfter(2)));
  const later = receiveState(frozen, stateAfter(20));
  expect([later.shown?.at, times(later.log)]).toEqual([2, [1, 2]]);
  const thawed = toggleFreeze(later);
  // Keys 3 to 12 are lost for good: nothing is logged while frozen, and state 20 reaches back only
  // to 13.
  expect([thawed.shown?.at, times(thawed.log)]).toEqual([20, [1, 2, 13, 14, 15, 16, 17, 18, 19, 20]]);
});

test("cleared keys don't come back with the next one", () => {
  // The clearing time is passed in because the keys count from 1; with the real clock, key 9 would
  // look older than the clearing.
  const cleared = clearLog(receiveState(emptyView, stateAfter(8)), 8);
  expect(cleared.log).toEqual([]);
  expect(times(receiveState(cleared, stateAfter(9)).log)).toEqual([9]);
  // Thawing first catches up with state 12, whose keys are all at or before the clearing at 12, so
  // only 13 gets in.
  const whileFrozen = clearLog(receiveState(toggleFreeze(cleared), stateAfter(12)), 12);
  expect(times(receiveState(toggleFreeze(whileFrozen), stateAfter(13)).log)).toEqual([13]);
});

test("a presenter that opens late gets the current state, and the shell's queue is emptied", async () => {
  // Resetting the registry before each import gives both sides their own copy of the bus, with
  // separate `last` and channel. In a shared copy the hello would go unanswered, since a
  // BroadcastChannel doesn't deliver to the object that posted.
  vi.resetModules();
  const calculator = await import("./presenterBus.ts");
  vi.resetModules();
  const window = await import("./presenterReceiver.ts");
  calculator.publishPresenterState(stateAfter(3));

  const seen: number[] = [];
  globalThis.__varnoltPresenterQueue = [stateAfter(1), stateAfter(2)];
  const stop = window.subscribePresenter(({ at }) => seen.push(at));
  // State 2 is taken from the queue at once, as its newest entry; 3 comes later over the channel,
  // in answer to the hello, hence the polling.
  await expect.poll(() => seen).toEqual([2, 3]);
  expect(globalThis.__varnoltPresenterQueue).toEqual([]);
  stop();
  expect(globalThis.__varnoltPresenter).toBeUndefined();

  const local: number[] = [];
  // The trailing call ends the subscription at once, so the watcher gets the stored state 3 but
  // not 4.
  calculator.subscribePresenterLocal(({ at }) => local.push(at))();
  calculator.publishPresenterState(stateAfter(4));
  expect(local).toEqual([3]);

  calculator.publishPresenterAway();
  const away: unknown[] = [];
  // Ended before an answer to its hello can arrive, and the queue is empty, so the one entry comes
  // from the local subscription below.
  window.subscribePresenter(({ at, isAway }) => away.push([at, isAway]))();
  calculator.subscribePresenterLocal(({ at, isAway }) => away.push([at, isAway]))();
  expect(away).toEqual([[4, true]]);
});

test("only what can be drawn is taken from the channel", () => {
  const state = stateAfter(3);
  const graph = { kind: "graph", ind: {}, window: {}, curves: [{ segments: [[[0, 1]]] }] };
  expect([state, { ...state, screen: graph }].every(isPresenterState)).toBe(true);
  const others = [
    null,
    { type: "state" },
    { ...state, lastKeys: undefined },
    { ...state, family: "toString" },
    { ...state, screen: { kind: "text", ind: {}, lines: ["42"] } },
    { ...state, screen: { kind: "sketch", ind: {}, lines: [] } },
    { ...state, screen: { ...graph, curves: [{}] } },
  ];
  expect(others.filter(isPresenterState)).toEqual([]);
});
