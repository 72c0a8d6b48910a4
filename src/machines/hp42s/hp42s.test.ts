/*
 * Drives whole calculators through keys, program listings and stored states, and compares what the
 * screen, the history or the listing then says. Most tests create a machine, give it a program
 * with setProgram, play keys through `after` and compare the text from `shown`, which joins the
 * tidied screen texts with bars. Keys change the machine that is passed in, so calls on the same
 * one build on each other. The tests of reloading go through serialize and restore.
 */
import { readFileSync } from "node:fs";
import { expect, test, vi } from "vitest";
import type { Machine } from "../contract.ts";
import { play, runJourneys, screenTexts } from "../journeys.ts";
import { keepUnfinished, mergeSaved } from "../savedWork.ts";
import { CHAR_TABLE } from "./alphaText.ts";
import { catalogNames } from "./commands/registry.ts";
import { create, pack, savedForm } from "./index.ts";
import { keyAction } from "./keys.ts";
import { menuLine } from "./screen/menuLine.ts";

const tidy = (text: string): string => text.replace(/\s+/g, " ").trim();
const shown = (machine: Machine): string => screenTexts(machine.screen()).map(tidy).join(" | ");

/**
 * The default is evaluated at each call, so without a second argument the keys start on a new
 * machine.
 */
const after = (keys: string, machine = create()) => play(machine, keys);

test.each(["calculator", "memory", "statistics", "matrices", "programs"])("journeys: %s", (name) => {
  // Resolved against this module and not the working directory, so the tests can be started from
  // any folder.
  const cases = readFileSync(new URL(`./${name}.cases.txt`, import.meta.url), "utf8");
  expect(runJourneys(cases, create)).toEqual([]);
});

test("every key and every shifted legend has its action", () => {
  // Shift is left out because it only chooses between the two legends that are checked here.
  const keys = pack.rows.flat().filter(({ id }) => id !== "shift");
  // Digits may lack an unshifted action. The next check makes no such exception, so their shifted
  // legends need one.
  expect(keys.filter(({ id }) => !/^\d$/.test(id) && !keyAction(id, false))).toEqual([]);
  expect(keys.filter(({ id }) => !keyAction(id, true))).toEqual([]);
});

test("the catalog holds every command once", () => {
  // Has to change with the command tables. LBL, MVAR, ENTER and the literal lines are not in the
  // count, and a name that two tables define would count once.
  expect(catalogNames.length).toBe(196);
  expect([...CHAR_TABLE].length).toBe(32);
});

test("the history shows each calculation, without changes of the display", () => {
  // Setting two decimals and the failing 1 ÷ 0 leave no entry below. The first result keeps the
  // four decimals it had, and the later ones have two.
  const machine = after(
    "2 enter 3 add shift eex sigma 2 enter exit 5 mul 1 enter 0 div 7 sqrt 9 9 9 shift sqrt",
  );
  const entries = machine.history().map(({ input, result }) => `${input} = ${result}`);
  expect(entries).toEqual(["2 ENTER 3 + = 5.0000", "5 × = 25.00", "7 SQRT = 2.65", "999 X↑2 = 998001.00"]);
});

test.each([
  [["ATOX", "AVIEW", "BASE+", "BASE+/-", "BASE-", "BASE×"], "ATO AVI BAS BAS BAS BAS"],
  [["FC?C", "FCSTX", "FCSTY", "FIX", "FNRM", "FP"], "FC?C FCS FCS FIX FNR FP"],
  [["ABCDEFG■", "B", "C", "D", "E", "F"], "ABCDEFG■ B C D E F"],
  [Array(6).fill("ABCDEFG■"), "ABC■ ABC■ ABC■ ABC■ ABC■ AB■"],
])("six labels share the line: %j", (labels, line) => {
  // Six labels of three characters and five blanks make 23. In the last case the blanks give way:
  // five labels of four characters and one of three make 23 as well.
  expect(menuLine(labels)).toHaveLength(23);
  // Labels that end in ■ may touch the next one, so a blank is put between them before the
  // comparison.
  expect(tidy(menuLine(labels)).replace(/■(?=\S)/g, "■ ")).toBe(line);
});

/** Runs the lines as a program and shows the message, or else X. */
function runLines(lines: string): string {
  const machine = create();
  // The table separates program lines with a semicolon and a blank; here each gets its own line
  // below the label.
  machine.setProgram?.("P", `LBL "P"\n${lines.split("; ").join("\n")}`);
  return shown(after("shift add inv sigma", machine)).split(" | ")[0]!;
}

// In the first counter case ISG makes 2 of 1, which is not past 5, so GTO 05 runs and jumps over
// the 99. From 5 it gets to 6, GTO is skipped and 99 ends up in X. DSE takes 1 down by 2 to -1 and
// skips the 99, so RCL shows the counter itself.
test.each([
  // Counters: ccc.fffii counts by ii until it has passed fff
  ["1.005; STO 00; ISG 00; GTO 05; 99; LBL 05", "x: 1.0050"],
  ["5.005; STO 00; ISG 00; GTO 05; 99; LBL 05", "x: 99.0000"],
  ["1.00002; STO 00; DSE 00; 99; RCL 00", "x: -1.0000"],
  // Subroutines, also named by a value
  ["2; 3; XEQ 07; STOP; LBL 07; ×; RTN", "x: 6.0000"],
  ["4; XEQ IND ST X; STOP; LBL 04; 9; RTN", "x: 9.0000"],
  ["5; STO 1; GTO 1; LBL 01", "Label Not Found"],
  ['"TOTAL"; ASTO 01; 42; STO "TOTAL"; CLX; RCL IND 01', "x: 42.0000"],
  ["2; STO ST Q", "Nonexistent"],
  ["CLV", "Invalid Type"],
  // Conditions skip the next line when they are false
  ["1; ENTER; 2; X<Y?; 9; X>Y?; 8", "x: 8.0000"],
  ["1; ENTER; 2; COMPLEX; STO 01; RCL 01; X=Y?; 7", "x: 7.0000"],
  ["1; ENTER; 0; BIT?; 7", "x: 7.0000"],
  // Messages
  ["90; STO 05; VIEW 05; 1", "R05=90.0000"],
  ["3E-5; ENTER; 4; COMPLEX; SCI 11; STO 05; VIEW 05", "R05=3.0000E-5 i4.0000E0"],
  ['"HI"; PROMPT; 1', "HI"],
  // Text
  ['"HELLO"; 76; POSA', "x: 2.0000"],
  ['"Σ×"; ATOX', "x: 5.0000"],
  ['"ABCDEFGH"; ASHF; ├"IJ"; ALENG', "x: 4.0000"],
  // Functions
  ["5; ENTER; 200; %CH", "x: 3,900.0000"],
  ["1E-20; LN1+X; 1E20; ×", "x: 1.0000"],
  ["3; ENTER; 4; COMPLEX; SIGN", "x: 0.6000 i0.8000"],
  ["1; ENTER; COMPLEX; SIGN; COMPLEX; FIX 11; SHOW", "0.707106781187"],
  ["1.23456; FIX 02; RND; FIX 05", "x: 1.23000"],
  ["1; ENTER; 1; ROTXY; BASE+/-", "Out of Range"],
  ["7; SEED; RAN; STO 01; 7; SEED; RAN; RCL 01; -", "x: 0.0000"],
  // A matrix keeps its first elements when its size changes
  [
    '2; ENTER; 3; NEW; STO "A"; INDEX "A"; 7; STOEL; J+; J+; J+; 8; STOEL; 2; ENTER; 2; DIM "A"; RCL "A"; RSUM; FNRM; X↑2',
    "x: 113.0000",
  ],
  ['2; ENTER; 2; NEW; 5; +; INDEX "A"', "Nonexistent"],
  ['"A"; ASTO ST X; DET', "Invalid Type"],
  ['"A"; ASTO ST X; FNRM', "Alpha Data Is Invalid"],
  ['1; ENTER; 2; NEW; STO "A"; INDEX "A"; DELR', "Dimension Error"],
  [
    '2; ENTER; 2; NEW; STO "A"; INDEX "A"; 1; ENTER; 2; NEW; 5; +; PUTM; 2; ENTER; 1; R<>R; STOIJ; RCLEL',
    "x: 5.0000",
  ],
  ['2; ENTER; 2; NEW; STO "A"; INDEX "A"; 7; STOEL; INSR; I+; 2; ENTER; 1; GETM; FNRM', "x: 7.0000"],
])("the program %s shows %s", (lines, line) => {
  expect(runLines(lines)).toBe(line);
});

test("a power of a matrix that takes too long is interrupted, and R/S begins it again", () => {
  const machine = create();
  machine.setProgram?.("P", "12\nENTER\nNEW\n1\n+\n2\nY↑X\nRNRM");
  // Each look at the clock moves it on by a second, so the time limit is reached without waiting.
  let now = Date.now();
  const clock = vi.spyOn(Date, "now").mockImplementation(() => (now += 1000));
  const interrupted = shown(after("rs", machine));
  // The real clock has to be back before the second R/S, or that run would be interrupted too.
  clock.mockRestore();
  expect(interrupted).toContain("Interrupted");
  // The matrix is 12×12 and full of ones. Each element of its square is 12, so a row adds up to 12
  // · 12 = 144.
  expect(shown(after("rs", machine))).toContain("x: 144.0000");
});

/**
 * Makes a listing whose MVAR line declares the unknown. The body is split at a comma with a blank.
 */
const variable = (name: string, body: string): string =>
  [`LBL "F"`, `MVAR "${name}"`, ...body.split(", "), "RTN"].join("\n");

/** Shift 7 opens the SOLVER, shift 8 the integrals; the first menu key chooses the program and its variable. */
test.each([
  ["a root", 'RCL "X", X↑2, 2, -', "shift 7 sigma 3 sigma 5 sigma sigma", "X=1.4142"],
  ["a pole", 'RCL "X", 2, -, 1/X', "shift 7 sigma 1 sigma 4 sigma sigma", "Sign Reversal"],
  [
    "a pole and a root elsewhere",
    'RCL "X", TAN',
    "shift 7 sigma 8 0 sigma 1 0 0 sigma sigma",
    "Sign Reversal",
  ],
  ["no root", 'RCL "X", X↑2, 1, +', "shift 7 sigma 1 sigma sigma", "Extremum"],
  ["another value each time, as it never recalls X", "X↑2, 1, +", "shift 7 sigma sigma", "Extremum"],
  ["a curve that sinks towards 0", 'RCL "X", E↑X', "shift 7 sigma 1 sigma sigma", "Extremum"],
  ["a constant", "5", "shift 7 sigma sigma", "Constant?"],
  ["no value anywhere", "-1, LOG", "shift 7 sigma sigma", "Bad Guess(es)"],
  ["no end", "LBL 01, GTO 01", "shift 7 sigma sigma", "Interrupted"],
  ["an integral", 'RCL "X", X↑2', "shift 8 sigma sigma 1 0 0 inv xeq", "∫=333,333.3333"],
  ["a limit worked out", 'RCL "X"', "shift 8 sigma sigma 1 enter 2 add inv xeq", "∫=4.5000"],
  ["a limit from further up the stack", "1", "shift 8 sigma sigma 5 enter 2 swap inv xeq", "∫=0.0000"],
  ["open limits", 'RCL "X", +/-, E↑X', "shift 8 sigma sigma 1 eex 9 9 inv xeq", "∫=1.0000"],
  ["an integral without end", "LBL 01, GTO 01", "shift 8 sigma sigma 1 inv xeq", "Interrupted"],
])("a function with %s", (_name, body, keys, message) => {
  const machine = create();
  machine.setProgram?.("F", variable("X", body));
  // The integrals of X↑2 and of X start at 0. Up to 100 the first gives 1,000,000 ÷ 3 =
  // 333,333.3333; up to 1 + 2 = 3 the second gives 9 ÷ 2 = 4.5.
  expect(shown(after(keys, machine)).split(" | ")[0]).toBe(message);
});

test("the sine of a full turn adds up to nothing", () => {
  const machine = create();
  machine.setProgram?.("F", variable("X", 'RCL "X", SIN'));
  after("shift 8 sigma sigma 3 6 0 inv xeq exit exit exit shift eex sigma 4 enter exit 1 add", machine);
  // The integral is still in X when 1 is added, so any remainder that four decimals can show would
  // appear here.
  expect(shown(machine)).toContain("x: 1.0000");
});

test("a listing is read as it was written, and a wrong one changes nothing", () => {
  const machine = create();
  const text = [
    '01 LBL "TRY"',
    "02 -1.5E-3",
    '03 "TEXT"',
    '04 ├" MORE"',
    "05 STO+ 01",
    "06 RCL IND ST X",
    "07 XEQ 01",
    "08 END",
    "09 LBL 01",
    "10 X≤Y?",
    "11 RTN",
  ];
  machine.setProgram?.("TRY", text.join("\n"));
  const programs = machine.getPrograms?.();
  expect(programs?.map(({ name }) => name)).toEqual(["TRY", "PROGRAM"]);
  // END splits the listing. The first program is listed without its END, and the second, which has
  // only a numeric label, goes by the name PROGRAM.
  expect(programs?.[0]?.text.split("\n")).toEqual(text.slice(0, 7));
  expect(() => machine.setProgram?.("A", "01 SIN\n\n05 FOO\n06 STO")).toThrow("3: 05 FOO\n4: 06 STO");
  expect(() => machine.setProgram?.("A", "ENTER\nX^2 +")).toThrow("2: X^2 +");
  expect(() => machine.setProgram?.("A", 'ENTER\nSTO "A" ; area')).toThrow('2: STO "A" ; area');
  // Each refused text began with a good line, so this also shows that nothing is stored before the
  // whole text has been read.
  expect(machine.getPrograms?.()).toEqual(programs);
  machine.setProgram?.("TRY", 'LBL "TRY"\nRTN');
  expect(machine.getPrograms?.().map(({ text }) => text)).toEqual([
    '01 LBL "TRY"\n02 RTN',
    programs?.[1]?.text,
  ]);
});

// Leading numbers that count 1, 2, 3, 4 are dropped as line numbers, while the 0, 12 and 10 before
// a command become lines of their own. What follows .END. is not read. QUAD gets quotes as a
// label, but the single letter in XEQ A stays bare.
test.each([
  ["LBL “F”\n0 STO 1\n12 ×\n–2\n-", '01 LBL "F"|02 0|03 STO 1|04 12|05 ×|06 -2|07 -'],
  ["1 x^2\n2 sto * 05\n3 x<=y\n4 y^x", "01 X↑2|02 STO× 05|03 X≤Y?|04 Y↑X"],
  ["x <> y\n1/x\n+/-\n/\n*\n10 GTO 01", "01 X<>Y|02 1/X|03 +/-|04 ÷|05 ×|06 10|07 GTO 01"],
  ["LBL QUAD\nSTO 'A'\nRCL- ind st x\nXEQ A", '01 LBL "QUAD"|02 STO "A"|03 RCL- IND ST X|04 XEQ A'],
  ["01▸LBL 01\n02 12\n03 10^x\n.END.\nsqrt\npi", "01 LBL 01|02 12|03 10↑X"],
])("the program %j is read as %s", (text, lines) => {
  const machine = create();
  machine.setProgram?.("", text);
  expect(machine.getPrograms?.()[0]?.text.replaceAll("\n", "|")).toBe(lines);
});

test("a number that is being typed into a program doesn't get into the one that replaces it", () => {
  const machine = create();
  machine.setProgram?.("A", 'LBL "A"\n5');
  // The 4 is left unfinished, with no key after it that would make it a program line.
  play(machine, "shift rs 4");
  machine.setProgram?.("A", 'LBL "A"\n7');
  expect(shown(play(machine, "enter"))).toContain("ENTER");
  expect(machine.getPrograms?.()[0]?.text).toBe('01 ENTER\n02 LBL "A"\n03 7');
});

/**
 * The new machine gets nothing but the stored text, so whatever it still knows must have been in
 * there.
 */
function reopened(machine: Machine): Machine {
  const next = create();
  next.restore(machine.serialize());
  return next;
}

test("everything is there after a reload", () => {
  const machine = after(
    "2 enter 3 shift sto sto shift enter sigma inv enter 5 sto 0 3 shift chs inv exit shift eex inv 3 enter exit 7 sqrt",
  );
  machine.setProgram?.("A", 'LBL "A"\n2\n×\nEND\nLBL "1"\n3\n×');
  const next = reopened(machine);
  expect(next.getPrograms?.()).toEqual(machine.getPrograms?.());
  // Comparing the texts also covers state that the screen, the programs and the history don't
  // show.
  expect(next.serialize()).toBe(machine.serialize());
  expect(next.screen()).toEqual(machine.screen());
  expect(next.history()).toEqual(machine.history());
  // Runs the restored program "1": 5 × 3 = 15, in the format with three decimals and an exponent
  // that was set before the reload.
  expect(shown(after("5 xeq shift enter 1 enter", next))).toContain("x: 1.500E1");
});

test("a program that waits for a value inside a subroutine goes on after a reload", () => {
  const machine = create();
  const lines = 'LBL "A", XEQ 01, RCL "R", +, RTN, LBL 01, INPUT "R", X↑2';
  machine.setProgram?.("A", lines.replaceAll(", ", "\n"));
  const next = reopened(after("rs", machine));
  expect(next.screen()).toEqual(machine.screen());
  // INPUT stores 3 in R and the subroutine squares it. Only with the stored return address does
  // the main program go on to add R: 9 + 3 = 12.
  expect(shown(after("3 rs", next))).toContain("x: 12.0000");
});

test("the value that a program waits for may be worked out first", () => {
  const machine = create();
  machine.setProgram?.("A", 'LBL "A"\nINPUT "R"\nCLX\nRCL "R"');
  expect(shown(after("rs 3 enter 4 add", machine))).toBe("R?0.0000 | x: 7.0000");
  // CLX has wiped X by then, so the 7 can only come from R.
  expect(shown(after("rs", machine))).toContain("x: 7.0000");
});

test.each([
  ["EXIT from a menu keeps the question", "rs shift mul exit 3 rs", "x: 9.0000"],
  ["EXIT without a menu drops it", "rs exit 3 rs", "Nonexistent"],
  ["SST answers it", "rs 3 shift down rs", "x: 9.0000"],
])("while a program waits for a value, %s", (_name, keys, line) => {
  const machine = create();
  machine.setProgram?.("A", 'LBL "A"\nINPUT "R"\nRCL "R"\nX↑2');
  // 3 squared is 9 when R has received the answer. Once the question is dropped, nothing stores R,
  // and RCL "R" fails.
  expect(shown(after(keys, machine))).toContain(line);
});

test("a program stored while another waits for a value ends the question", () => {
  const machine = create();
  machine.setProgram?.("A", 'LBL "A"\nINPUT "R"');
  after("rs 3", machine);
  // Makes sure that the question was there, as the last check would also pass if it had never
  // appeared.
  expect(shown(machine)).toContain("R?");
  machine.setProgram?.("B", 'LBL "B"\n7\n+');
  expect(shown(machine)).not.toContain("R?");
});

test("a matrix being edited survives a reload, and the editor stays open where it was", () => {
  // The 4 is still being typed when the state is stored.
  const edited = after("2 enter 2 shift 9 sigma xeq 1 enter 2 enter 3 enter 4");
  const before = edited.screen();
  expect(shown(after("shift 9 inv", reopened(edited)))).toContain("[ 2×2 Matrix ]");
  // The determinant 1 · 4 − 2 · 3 = -2 needs the last element, so the unfinished 4 was stored with
  // the matrix.
  expect(shown(after("shift 9 sqrt", reopened(edited)))).toContain("x: -2.0000");
  // The next digit is a new number, and not the end of the element.
  expect(shown(after("5", reopened(edited)))).toBe("y: [ 2×2 Matrix ] | x: 5_");
  expect(edited.screen()).toEqual(before);
  // Another tab has stored something: this one goes on with its matrix.
  edited.restore(edited.serialize());
  // Unlike a new machine, one that is editing keeps its editor open when it restores its own text.
  expect(edited.screen()).toEqual(before);
  expect(shown(after("exit sqrt", edited))).toContain("x: -2.0000");
});

test("a program being written stays open when another tab has brought its own", () => {
  const machine = create();
  const base = machine.serialize();
  const other = create();
  other.setProgram?.("B", 'LBL "B"\n2');
  const own = after("shift rs 5", machine).serialize();
  // Both states descend from `base`: the other machine brings program B, and this one the 5 that
  // is still being typed.
  const merged = mergeSaved(savedForm, { base, newer: other.serialize(), older: own });
  machine.restore(keepUnfinished(savedForm, merged, own));
  after("add", machine);
  expect(machine.getPrograms?.().map(({ text }) => text)).toEqual(['01 LBL "B"\n02 2', "01 5\n02 +"]);
});

test.each([
  ["no JSON", "{", "x: 5.0000"],
  ["no record", "null", "x: 5.0000"],
  ["another version", '{"v":2}', "x: 5.0000"],
  ["a damaged number", '{"v":1,"regs":[{"t":"r","v":"abc"}]}', "x: 0.0000"],
  ["a matrix without elements", '{"v":1,"st":[{"t":"m","r":1,"c":2,"d":[]}]}', "x: [ 1×2 Matrix ]"],
  [
    "wrong fields",
    '{"v":1,"disp":{"mode":"sci","n":15},"prog":[{"op":5}],"size":0,"cur":9}',
    "x: 0.00000000000E0",
  ],
])("a stored text with %s", (_name, text, line) => {
  // The 5 tells the cases apart: a text that is refused as a whole leaves it in X, and one that is
  // read replaces the stack. Of the wrong fields, 15 decimals come out as 11.
  const machine = after("5 enter");
  machine.restore(text);
  expect(shown(machine)).toContain(line);
  // Writing and running a program also uses the restored position and registers, which the first
  // screen may not touch.
  expect(() => after("shift rs 1 add shift rs sigma rs", machine).screen()).not.toThrow();
});

test("states with lists of programs and variables are read, too", () => {
  const machine = create();
  // END stands between the programs, and the last one has none. Names carry their quotes inside
  // the argument.
  const prog = [{ op: "LBL", arg: '"A"' }, { op: "END" }, { op: "LBL", arg: '"B"' }];
  machine.restore(JSON.stringify({ v: 1, vars: [["X", { t: "r", v: "7" }]], prog }));
  expect(machine.getPrograms?.().map(({ name }) => name)).toEqual(["A", "B"]);
  expect(shown(after("rcl sigma", machine))).toContain("x: 7.0000");
});
