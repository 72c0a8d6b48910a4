/*
 * Plays key sequences on fresh calculators and compares what can be seen from outside: screen,
 * history, program listing and saved text. A sequence is one string of key names separated by
 * spaces. The `after` helper plays it on a new machine, so no test depends on another, and `shown`
 * reads the last text of the screen. Longer sessions stand in case files next to this one, and the
 * listing tests go through `setProgram` and `getPrograms`.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import type { Machine } from "../contract.ts";
import { play, runJourneys, screenTexts } from "../journeys.ts";
import { create, pack } from "./index.ts";
import { type Command, listingSpec } from "./keys.ts";

const after = (keys: string) => play(create(), keys);

const shown = (machine: Machine): string => screenTexts(machine.screen()).at(-1)?.trim() ?? "";

test.each(["calculator", "finance", "program"])("journeys: %s", (name) => {
  // Resolved against the module, so the working directory of the test run doesn't matter.
  const cases = readFileSync(new URL(`./${name}.cases.txt`, import.meta.url), "utf8");
  expect(runJourneys(cases, create)).toEqual([]);
});

test("every legend of the keyboard has its command", () => {
  const silent = pack.rows
    .flat()
    .flatMap(({ id, shift, alpha }) => [shift && `f ${id}`, alpha && `g ${id}`])
    .filter((keys) => keys && !commandOf(keys));
  // GTO waits for its line.
  expect(silent).toEqual(["g rdn"]);
});

function commandOf(keys: string): Command | undefined {
  // A new parser for each call, so no prefix is left over. The fold keeps just the answer to the
  // last key: "f n" gives nothing for f, then AMORT for n.
  const feed = listingSpec.parser(false);
  return keys.split(" ").reduce<Command | undefined>((_, key) => feed(key), undefined);
}

test("the indicators tell the prefix and the settings", () => {
  expect(after("f").screen().ind).toEqual({ shift: true, alpha: false, extra: [] });
  // BEG, D.MY, STO EEX and f R/S each switch one indicator on; the last g stays waiting, which is
  // why `alpha` is true.
  expect(after("g 7 g 4 sto eex f rs g").screen().ind).toEqual({
    shift: false,
    alpha: true,
    extra: ["BEGIN", "D.MY", "C", "PRGM"],
  });
});

test("the history names what was pressed", () => {
  // The 7 that CLx wipes out leaves no trace in the history, and neither does f 4, but the CLx
  // after 6 belongs to a calculation and is kept.
  const machine = after(
    "7 clx 2 enter 3 add 5 9 chs sto add 1 g mul 1 2 n 1 i f 4 5 0 pv 0 fv pmt 4 enter 6 clx add",
  );
  expect(machine.history().map(({ input, result }) => [input, result])).toEqual([
    ["2 ENTER 3 +", "5.00"],
    ["-59 STO + 1 x²", "3,481.00"],
    ["12 n 1 i 50 PV 0 FV PMT", "-4.4424"],
    ["4 ENTER 6 CLx +", "4.0000"],
  ]);
});

test("a program is listed in key codes and names, and read back from either", () => {
  const machine = after("f rs 2 mul sto add dot 5 g rdn 0 1 f 4 g swap");
  const listing = machine.getPrograms?.()[0]?.text ?? "";
  expect(listing.split("\n")).toEqual([
    "01  2          2",
    "02  20         ×",
    "03  44,40,.5   STO + .5",
    "04  43,33,0,1  GTO 01",
    "05  42,4       FIX 4",
    "06  43,34      x≤y",
  ]);
  // The same six steps with remarks, one line number, names in other letter case and bare key
  // codes. Both texts must give the very same program.
  const names = "# doubles\n2 ; two\n×\nsto + .5\n4: GTO 01\nFIX 4\n43,34";
  for (const text of [listing, names]) {
    const copy = create();
    copy.setProgram?.("PROGRAM", text);
    expect(copy.getPrograms?.()).toEqual(machine.getPrograms?.());
  }
});

/**
 * Strips the line number and the key codes from each step and joins the names that are left.
 */
const listed = (text: string): string => {
  const machine = create();
  machine.setProgram?.("", text);
  const steps = machine.getPrograms?.()[0]?.text.split("\n") ?? [];
  return steps.map((step) => step.replace(/^\d+ +\S+ +/, "")).join(" ");
};

test.each([
  ["12\n÷\nGTO 00", "1 2 ÷ GTO 00"],
  ["3.5\n*\n-1.5E-3\n-", "3 . 5 × 1 . 5 CHS EEX 3 CHS −"],
  ["1 ENTER\n2 /\n3 GTO 00", "ENTER ÷ GTO 00"],
  ["01 12\n02 x^2\n03 x<=y\n04 1/x\n05 R/S", "1 2 x² x≤y 1/x R/S"],
  ["1/x\ng x<=y\ng GTO 00", "1/x x≤y GTO 00"],
  ["y^x\nsqrt\nx<>y\n–\n12×", "yˣ √x x⇄y − 12×"],
  ["36\n20\n43,33,0,0", "ENTER × GTO 00"],
  ["01 20 ×\n02 20\n03 ×", "× 2 0 ×"],
  ["01- 36 copies it\n02- 20 x\n03- x", "ENTER × ×"],
  ["01  22     1/x\n02  44,10,8  STO ÷ 8\n03-44 10 8", "1/x STO ÷ 8 STO ÷ 8"],
  ["01-   36\n02-   43 20\n03-44,40, 1 STO+1\n04-43,33 00 g GTO 00", "ENTER x² STO + 1 GTO 00"],
])("the program %j is read as %s", (text, steps) => {
  // A number can be read in several ways: 20 is × next to its name or in a list of codes, but the
  // digits 2 and 0 when it stands alone behind a line number.
  expect(listed(text)).toBe(steps);
});

test("a listing with mistakes is refused whole, and each of them is named", () => {
  const machine = after("f rs 2 mul");
  const before = machine.getPrograms?.();
  // SST is not programmable, and "1 ENTER" stands on the third line. The old program has to
  // survive both refusals.
  expect(() => machine.setProgram?.("", "2\nSST\n1 ENTER")).toThrow("2: SST\n3: 1 ENTER");
  expect(() => machine.setProgram?.("", "36\n".repeat(100))).toThrow("> 99");
  expect(machine.getPrograms?.()).toEqual(before);
});

test("a program that never ends is stopped without an error", () => {
  expect(shown(after("f rs add g rdn 0 1 f rs 7 rs"))).toBe("7.00");
});

test("the hundredth line is refused", () => {
  const machine = after(`f rs ${"1 ".repeat(100)}`);
  expect(shown(machine)).toBe("Error 4");
  play(machine, "clx sst");
  expect(shown(machine)).toBe("00-");
});

const busy = "1 2 n 1 i 1 0 0 0 pv g 7 1 f n 1 2 3 4 5 . 6 sigma f rs 1 add f rs 9 g pmt 2 enter 3 dot 5";

test("a saved calculator goes on where it was, in the middle of a number", () => {
  const machine = after(busy);
  const copy = create();
  copy.restore(machine.serialize());
  expect(copy.serialize()).toBe(machine.serialize());
  // The 7 must continue the unfinished 3.5 on both machines; the program run, the recall and AMORT
  // then use the restored stack, registers and settings.
  for (const same of [machine, copy]) play(same, "7 rs rcl pv 1 f n");
  expect(copy.screen()).toEqual(machine.screen());
});

test("after a reload between two financial keys the second one still computes", () => {
  const copy = create();
  // X holds the 0 of FV. Without the saved `finFlag`, PMT would store that 0 instead of computing
  // the payment.
  copy.restore(after("3 6 0 n 6 g i 2 0 0 0 0 0 pv 0 fv").serialize());
  play(copy, "pmt");
  expect(shown(copy)).toBe("-1,199.10");
});

test.each([
  ["no JSON", "{"],
  ["another version", JSON.stringify({ v: 2 })],
  ["no record", "[]"],
])("a text that is no state changes nothing: %s", (_, text) => {
  const machine = after("5 enter");
  machine.restore(text);
  expect(shown(machine)).toBe("5.00");
});

test("damaged fields of a saved state are dropped", () => {
  const saved = JSON.parse(after("4 enter 5").serialize());
  const damaged = {
    ...saved,
    entry: { mant: 7 },
    hist: [3],
    prog: [{ op: "add" }, { op: "add", keys: ["x"] }],
  };
  const machine = create();
  machine.restore(JSON.stringify(damaged));
  expect([shown(machine), machine.history(), machine.getPrograms?.()]).toEqual(["5.00", [], []]);
  // An unreadable register makes the whole read fail, so the machine is reset. The saved program
  // is empty here, which makes the result equal to a new calculator.
  machine.restore(JSON.stringify({ ...saved, regs: ["abc"] }));
  expect(machine.serialize()).toBe(create().serialize());
});
