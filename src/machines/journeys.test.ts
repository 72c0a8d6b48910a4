/*
 * Runs a small cases text on a fake machine, to test how runJourneys reads, compares and reports
 * without any real model.
 */
import { expect, test } from "vitest";
import type { Machine } from "./contract.ts";
import { runJourneys } from "./journeys.ts";

/** Shows each key on a line of its own, "wait" only after three ticks. */
function createEcho(): Machine {
  const lines: string[] = [];
  let work = 0;
  return {
    model: "echo",
    // The extra blanks and the empty line after each key must not count: "  2   key " is compared
    // as "2 key".
    press: (key) => {
      if (key === "wait") work = 3;
      else lines.push(`  ${key}   key `, "");
    },
    tick: () => {
      // Reaches 0 on the third tick after "wait"; later ticks go below it, so "done" is added
      // once.
      work--;
      if (work === 0) lines.push("done");
    },
    screen: () => ({ kind: "text", ind: { busy: work > 0 }, lines: lines.map((text) => ({ text })) }),
    history: () => [],
    serialize: () => "",
    restore: () => {},
    reset: () => {},
  };
}

test("journeys compare the last lines that a reader sees and report the others", () => {
  const text = `
# a comment
1 2 ==> 2 key
1+2 + ==> 1 key | 2 key | + key
1 wait ==> done
 ==>
1 2 ==> 1 key
1 2`;
  expect(runJourneys(text, createEcho)).toEqual([
    { line: 7, keys: "1 2", expected: "1 key", actual: "2 key" },
    { line: 8, keys: "1 2", expected: "a line with ==>", actual: "" },
  ]);
});
