/*
 * Checks `mergeSync` with a table of situations for a single item, and `syncHash` with two known
 * values. Each case describes the two sides in a short notation, which `stateText` turns into
 * stored texts; the test builds the arguments from them, runs one merge and writes the resulting
 * plan back in the same notation. A case thus compares the moves, their times and the agreement
 * that is recorded afterwards.
 */
import { expect, test } from "vitest";
import type { SavedForm } from "../../../machines/contract.ts";
import { mergeSync, type SyncMeta } from "./mergeSync.ts";
import type { StoredItem } from "./syncBackend.ts";
import { syncHash } from "./syncHash.ts";

/**
 * The clock of each run. A move at 1000 got its time from here, because nothing else told when the
 * content was made.
 */
const now = 1000;
const id = "model:ti84";
/**
 * Notes are joined name by name; `rest` isn't listed, so one side's value is taken whole.
 */
const form: SavedForm = { version: 1, named: ["notes"], unfinished: [] };

/** "a" is a state; "a+x" one with a note of the name x, which is merged. */
function stateText(short: string): string {
  // "c+x" becomes `rest` "c" with `notes` of {"x": 1}; "a" has empty notes.
  const [rest, ...notes] = short.split("+");
  return JSON.stringify({ v: 1, rest, notes: Object.fromEntries(notes.map((name) => [name, 1])) });
}

interface MergeCase {
  readonly local?: string;
  /** What both sides last agreed on, and when it was made. */
  readonly agreed?: readonly [string, number];
  /**
   * Without it a full run finds an empty cloud.
   */
  readonly remote?: readonly [string, number];
  /** The text whose write has had no answer. */
  readonly sent?: readonly [string, number];
  /**
   * Passes null in place of the cloud's records, so `remote` has no effect then.
   */
  readonly quick?: true;
  /** When this device noticed the present content. */
  readonly changedAt?: number;
  /** `push` or `pull` with the time that goes with the content. */
  readonly moves: string;
  /** The time of the cloud's copy that is then known here. */
  readonly agreedAt?: number;
}

/**
 * In "notes on both sides" `old` was in the agreed text and is gone here, so it stays removed,
 * while x and y are both kept; the time is the later of 1000 and 8. With the clock ahead, the
 * change gets 5001, one more than the agreed 5000, though it is only 1000 here. A state that is
 * too long moves nowhere and leaves no agreement either.
 */
const cases: Readonly<Record<string, MergeCase>> = {
  "an item from another device": { remote: ["b", 5], moves: "pull 5", agreedAt: 5 },
  "an item that only this device has": { local: "a", moves: "push 1000" },
  "the cloud lost an unchanged item": { local: "a", agreed: ["a", 7], moves: "push 7", agreedAt: 7 },
  "the first sync of different contents": { local: "a", remote: ["b", 5], moves: "pull 5", agreedAt: 5 },
  "the same content on both sides": {
    local: "a",
    agreed: ["a", 7],
    remote: ["a", 9],
    moves: "",
    agreedAt: 9,
  },
  "a newer copy": { local: "a", agreed: ["a", 7], remote: ["b", 8], moves: "pull 8", agreedAt: 8 },
  "another copy of the same time": {
    local: "a",
    agreed: ["a", 7],
    remote: ["b", 7],
    moves: "pull 7",
    agreedAt: 7,
  },
  "changes on both sides": {
    local: "c",
    agreed: ["a", 7],
    remote: ["b", 8],
    moves: "push 1000",
    agreedAt: 8,
  },
  "notes on both sides": {
    local: "c+x",
    agreed: ["a+old", 7],
    remote: ["b+old+y", 8],
    moves: "push 1000 c+x+y,pull 1000 c+x+y",
    agreedAt: 8,
  },
  "work from before the first sync, and a newer change of it": {
    local: "c+x",
    changedAt: 9,
    remote: ["b+y", 8],
    moves: "push 9 c+x+y,pull 9 c+x+y",
    agreedAt: 8,
  },
  "a change after one by a device whose clock is ahead": {
    local: "c",
    agreed: ["b", 5000],
    remote: ["b", 5000],
    moves: "push 5001",
    agreedAt: 5000,
  },
  "a quick run with a change": {
    local: "b",
    agreed: ["a", 7],
    quick: true,
    moves: "push 1000",
    agreedAt: 7,
  },
  "a quick run without a change": { local: "a", agreed: ["a", 7], quick: true, moves: "", agreedAt: 7 },
  "a quick run before the first full one": { local: "a", quick: true, moves: "" },
  "a quick run with an item that is new here": {
    local: "a",
    changedAt: 9,
    quick: true,
    moves: "push 9",
  },
  "a change after a write without an answer": {
    local: "c",
    agreed: ["a", 7],
    sent: ["b", 9],
    quick: true,
    moves: "push 9 b",
    agreedAt: 7,
  },
  "a write that has arrived without an answer": {
    local: "c",
    agreed: ["a", 7],
    sent: ["b", 9],
    remote: ["b", 9],
    moves: "push 1000",
    agreedAt: 9,
  },
  "a state that is too long to send": { local: "a".repeat(600_001), moves: "" },
  "a newer copy of a state that is too long": { local: "a".repeat(600_001), remote: ["b", 2000], moves: "" },
};

test.each(Object.entries(cases))("%s", (_, sides) => {
  const { local, agreed, remote, sent, quick, changedAt, moves, agreedAt } = sides;
  const agreedText = agreed && stateText(agreed[0]);
  // The agreement holds just a hash and a time. The text behind it goes in separately as a base,
  // without which a removed note would look like one that was never here.
  const meta: SyncMeta = agreedText ? { [id]: { hash: syncHash(agreedText), updatedAt: agreed[1] } } : {};
  const records: Record<string, StoredItem> = remote
    ? { [id]: { blob: stateText(remote[0]), updatedAt: remote[1] } }
    : {};
  const plan = mergeSync(
    local === undefined ? {} : { [id]: stateText(local) },
    meta,
    quick ? null : records,
    now,
    {
      forms: { [id]: form },
      bases: agreedText ? { [id]: agreedText } : {},
      sent: sent ? { [id]: [{ blob: stateText(sent[0]), updatedAt: sent[1] }] } : {},
      changedAt: changedAt ? { [id]: changedAt } : {},
    },
  );
  const shown = (move: string, { blob, updatedAt }: StoredItem) => {
    const { rest, notes } = JSON.parse(blob);
    // The content is spelled out only when it equals neither side. A missing side is skipped, so a
    // resent "b" beside a local "c" gives "push 9 b", and a plain copy just "pull 5".
    const isMerged = [local, remote?.[0]].every((side) => side === undefined || stateText(side) !== blob);
    return [move, updatedAt, ...(isMerged ? [[rest, ...Object.keys(notes)].join("+")] : [])].join(" ");
  };
  // Pushes come first, whatever the order in which the plan is carried out.
  const moved = [
    ...plan.push.map((item) => shown("push", item)),
    ...plan.pull.map((item) => shown("pull", item)),
  ];
  expect(moved.join()).toBe(moves);
  // A case without `agreedAt` expects that no agreement is recorded at all.
  expect(plan.meta[id]?.updatedAt).toBe(agreedAt);
});

// These hashes are compared with stored ones, so a different result would make unchanged items
// look changed. The empty text gives the starting value of FNV-1a, 811c9dc5, and the length 0.
test("the hash is 32-bit FNV-1a with the length", () => {
  expect(["", "abc"].map(syncHash)).toEqual(["811c9dc5:0", "1a47e90b:3"]);
});
