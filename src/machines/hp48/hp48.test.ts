/*
 * Drives whole machines through typed lines and key presses and compares what they then show, save
 * or list with the expected text. The helper after enters lines on a fresh machine, and shown
 * flattens its stack and error into one string, so a case can be a line in and a string out.
 * Larger tables of cases are read from text files beside the code.
 */
import { readFileSync } from "node:fs";
import { afterEach, expect, test, vi } from "vitest";
import { play, runJourneys, screenTexts } from "../journeys.ts";
import { UnusableProgram } from "../unusableProgram.ts";
import { commandNames, lookupCommand } from "./commands/table.ts";
import { autoClose, create, lineContext } from "./index.ts";
import { Hp48 } from "./machine.ts";
import { formatRplObject } from "./objects/text.ts";

const casesOf = (name: string) => readFileSync(new URL(`./${name}.cases.txt`, import.meta.url), "utf8");

afterEach(() => {
  vi.restoreAllMocks();
});

test("journeys", () => {
  expect(runJourneys(casesOf("keys"), create)).toEqual([]);
});

/** A machine on which these lines were entered. */
function after(...lines: readonly string[]): Hp48 {
  const machine = new Hp48();
  for (const line of lines) {
    // A blank line would open no command line, and enter would then run DUP.
    machine.input(line);
    machine.press("enter");
  }
  return machine;
}

/** The stack from the deepest level on, then the error if there is one. */
function shown(machine: Hp48): string {
  const { err, r } = machine;
  // cmd is empty when the line itself could not be read; trim then drops the blank before Error.
  const error = err ? [`${err.cmd} Error: ${err.msg}`.trim()] : [];
  const levels: string[] = [];
  // The walk starts at level 1, so unshift puts deeper levels in front, and line breaks within an
  // object become blanks.
  for (let level = r.st; level; level = level.below)
    levels.unshift(formatRplObject(level.object, r.modes).replace(/\s/g, " "));
  return [...levels, ...error].join(" | ");
}

/**
 * A row is a typed text, the mark ==> between blanks, and the stack expected. One that starts with
 * # is skipped, so a typed binary integer needs a blank before it.
 */
const typedCases = casesOf("commands")
  .split("\n")
  .filter((row) => row !== "" && !row.startsWith("#"))
  .map((row) => row.split(" ==> ") as [string, string]);

test.each(typedCases)("%s", (typed, expected) => {
  expect(shown(after(typed))).toBe(expected);
});

test("words in small letters and other spellings mean commands, a lone letter a name", () => {
  const words = ["dup", "->LIST", "R->B", "sqrt", "Σlist", "fact", "x", "E", "e", "toString"];
  expect(words.map(lookupCommand)).toEqual([
    "DUP",
    "→LIST",
    "R→B",
    "√",
    "ΣLIST",
    "!",
    undefined,
    undefined,
    "e",
    undefined,
  ]);
  expect(commandNames()).toHaveLength(230);
});

test.each([
  ["« 1 2 +", "prog", "« 1 2 + »"],
  ["[[1 2", "prog", "[[1 2 ]]"],
  ["{ 1 << 2", "prog", "{ 1 << 2 » }"],
  ["'X+(1", "alg", "'X+(1'"],
  ["« \"a' ", "str", '« "a\' " »'],
  ["{ 1 } (2", "plain", "{ 1 } (2 )"],
])("%s is recognised as %s and closed", (text, context, closed) => {
  // The innermost opening that is still open decides: { 1 << 2 stands in a program within a list,
  // and the quote in « "a' is mere text of a string.
  expect([lineContext(text), autoClose(text)]).toEqual([context, closed]);
});

test("a typed expression gets its quotes, a command line is taken as it is", () => {
  const machine = new Hp48();
  for (const text of [" X^2+1 ", "1 2 +", "« 1", " "]) machine.input(text);
  expect(machine.cmd?.text).toBe("'X^2+1' 1 2 + « 1");
  // Between the quotes that the first key writes, the expression loses its own and gets
  // parentheses, or 6/X+1 would mean another value.
  const inExpression = play(new Hp48(), "quote 6 div");
  inExpression.input("'X+1'");
  expect(screenTexts(play(inExpression, "enter").screen()).at(-2)).toContain("'6/(X+1)'");
});

test("only -> typed on a computer makes an arrow", () => {
  const machine = new Hp48();
  // Shift alone leaves the line remembered before sub untouched, so 5 still finds it and puts → in
  // place of the minus.
  for (const key of "lshift 7 sub lshift 5 spc 3 spc 2".split(" "))
    machine.press(key, { source: "keyboard" });
  play(machine, "sub lshift+5");
  expect(machine.cmd?.text).toBe("« → 3 2 - >»");
});

test("a long command line shows the lines around its cursor", () => {
  const machine = after();
  // With its quotes the text has 101 characters: three rows of 33 and 2 more. The last three of
  // these four rows are on display.
  machine.input(`"${"x".repeat(99)}"`);
  const typed = () => machine.screen().lines.slice(4, 7);
  expect(typed().map(({ text }) => text.length)).toEqual([33, 33, 2]);
  expect(typed()[2]).toMatchObject({ cursorCol: 2, cursorKind: "insert" });
  play(machine, "back back lshift");
  // Behind a full line the cursor stands in the next one.
  expect(typed()[2]).toEqual({ text: "", cursorCol: 0, cursorKind: "2nd" });
  // The shift pressed above is still pending and turns left into home, which brings the first row
  // back.
  play(machine, "left");
  expect(typed()[0]).toMatchObject({ cursorCol: 0, cursorKind: "insert" });
});

test("the history tells each entered line with its result, long ones cut", () => {
  const machine = after("1", "50 IDN");
  play(machine, "2 add");
  const entries = machine.history().map(({ input, result }) => [input, result.length]);
  expect(entries).toEqual([
    ["1", 1],
    ["50 IDN", 1000],
    ["2 +", 1],
  ]);
});

test("a copy has all of level 1, which the display cuts", () => {
  const list = `{ ${"12345 ".repeat(20)}}`;
  const copied = () => machine.copiedScreen()?.lines.map(({ text }) => text);
  const machine = after("7", list);
  expect(copied()).toEqual([list]);
  play(machine, "1 2");
  expect(copied()).toEqual(["12"]);
});

test("UNDO after a command takes back the command, then only that", () => {
  const machine = after("1 2");
  // The add key notes the stack after 3 is entered and before + runs, and UNDO returns to it.
  play(machine, "3 add lshift+hist");
  expect(shown(machine)).toBe("1 | 2 | 3");
});

test("a run ends when it takes too many steps or too much time, and nothing catches that", () => {
  const endless = "IFERR WHILE 1 REPEAT 2.5 3.7 ^ DROP END THEN 5 END";
  // Each reading moves the clock on by 100 ms, so the budget of 10 000 ms runs out without a real
  // wait.
  let now = 0;
  vi.spyOn(Date, "now").mockImplementation(() => (now += 100));
  expect(shown(after(endless))).toMatch(/Error: Interrupted$/);
  // With the real clock back, the next loop is left to the count of steps.
  vi.restoreAllMocks();
  expect(shown(after("IFERR DO UNTIL 0 END THEN 5 END"))).toBe("Error: Interrupted");
});

/**
 * Spelled just as the machine writes it, because a test below compares the listed text with it.
 */
const program = "« → a b « IF a THEN b ELSE 'a+1' END 1 2 FOR I I NEXT » »";

test("a saved machine goes on where it stopped", () => {
  const first = after(
    `1.5E300 (1,-2) "ä" [ 1 2 ] [[ (1,2) 0 ]] { 'X' :T:#1Fh } 'X/3' 'SIN(A_b)=∂(F(X),X)' 'X' DUP == ${program}`,
    "'D' CRDIR D « 1 + » 'P' STO 3 'Q' STO 12 STWS OCT GRAD 3 ENG POLAR RAND",
    "1 0 /",
  );
  play(first, "mode nxt lshift+7 2");
  const second = new Hp48();
  second.restore(first.serialize());
  expect(second.serialize()).toBe(first.serialize());
  // A part of the state that the saved text leaves out would go unnoticed above; the same keys on
  // both machines bring it to the display.
  for (const keys of ["enter eval", "var f1", "rshift+hist", "back back back enter"]) {
    play(first, keys);
    play(second, keys);
    expect(second.screen()).toEqual(first.screen());
  }
});

test("local variables called i and e stay variables after a reload", () => {
  // Both names are also constants. The saved text has to be read back with the local names known,
  // or i^2 would not give 4 and 9.
  const first = after("« 2 3 FOR i 'i^2' EVAL NEXT 5 → e 'e^2' » 'P' STO");
  const second = new Hp48();
  second.restore(first.serialize());
  second.input("P");
  play(second, "enter");
  expect(shown(second)).toBe("4 | 9 | 25");
});

test.each<[string, Readonly<Record<string, unknown>>, string]>([
  [
    "an unreadable object",
    {
      st: [
        { t: "a", e: { $e: "'X+'" } },
        { t: "r", v: { $d: "7" } },
      ],
    },
    "7",
  ],
  ["an array without all its entries", { st: [{ t: "m", r: 2, c: 3, d: [{ $d: "1" }] }] }, ""],
  ["a structure without its parts", { st: [{ t: "p", a: [{ t: "if", c: [] }] }, { t: "while" }] }, ""],
  ["a number that is none", { st: [{ t: "r", v: { $d: "x" } }, { t: "r", v: 3 }, null] }, ""],
  ["other modes", { modes: { angle: 3, fmt: { mode: "fix", n: 99 }, base: 7, ws: -1 }, menu: "NONE" }, "5"],
  ["a path to nowhere", { path: ["D", "GONE"], vars: [["D", { t: "dir", v: { $m: [] } }]] }, "5"],
  ["no text for a line", { cmd: { text: 5 }, cmdHist: [1, "2"], hist: [{}], page: "x" }, "5"],
  ["another version", { v: 2, st: [] }, ""],
])("a stored state with %s stays usable", (_name, changes, expected) => {
  // The changes replace whole fields of a sound state with 5 on the stack, so 5 is expected where
  // the stack itself is untouched.
  const saved: object = JSON.parse(after("5").serialize());
  const machine = new Hp48();
  machine.restore(JSON.stringify({ ...saved, ...changes }));
  expect(shown(machine)).toBe(expected);
  expect(screenTexts(machine.screen())).toHaveLength(8);
  play(machine, "1 enter 2 add hist var");
  expect(shown(machine).endsWith("3")).toBe(true);
});

test("a text that is no saved state leaves a new machine", () => {
  const machine = after("5");
  machine.restore("{");
  expect(shown(machine)).toBe("");
});

test("programs are exchanged as text", () => {
  // N holds a number and D is a directory, so neither is listed.
  const machine = after(`5 'N' STO ${program} 'A_1' STO 'D' CRDIR`);
  expect(machine.getPrograms()).toEqual([{ name: "A_1", text: program }]);
  const other = new Hp48();
  other.setProgram("A_1", program);
  other.setProgram("P1", "1 +");
  expect(other.getPrograms()).toEqual([
    { name: "A_1", text: program },
    { name: "P1", text: "« 1 + »" },
  ]);
  other.setProgram("P1", "@ Doubles – @ « 2 * @ twice\n “a@b” DROP »");
  expect(other.getPrograms()[1]?.text).toBe('« 2 * "a@b" DROP »');
  // The closing STO with its own name is dropped, and the given name P1 holds.
  other.setProgram("P1", "<< 3 * >>\n'TRIPLE' STO");
  expect(other.getPrograms()[1]?.text).toBe("« 3 * »");
  other.setProgram("P1", "\\<< \\-> r « r SQ \\pi × −2 ÷ “5 × 2” » \\>>");
  expect(other.getPrograms()[1]?.text).toBe('« → r « r SQ π * -2 / "5 × 2" » »');
  // Words that the machine itself uses can't name a program, in small letters either.
  for (const name of ["QUAD", "quad", "FOR"])
    expect(() => other.setProgram(name, "« 1 + »"), name).toThrow(UnusableProgram);
  expect(() => other.setProgram("1P", "1")).toThrow("Invalid name: 1P");
  // Unlike a command line, a program text gets no missing bracket added.
  expect(() => other.setProgram("P1", "« 1")).toThrow("Invalid Syntax in program P1");
  expect(() => machine.setProgram("D", "1")).toThrow("Directory Not Allowed in program D");
});
