/*
 * Plays whole programs on a real machine, by pressing keys and comparing what the screen then
 * shows. Most cases go through `started`, which stores a listing, starts it from the program menu
 * and plays further keys, and `shown`, which joins the rows below the starting line with bars.
 * Tests about slices, the error menu or marked rows look at the screen directly.
 */
import { expect, test } from "vitest";
import { keyboardMap } from "../../../packs/keyboardMap.ts";
import pack from "../../../packs/ti84.ts";
import type { Machine } from "../../contract.ts";
import { play, screenTexts } from "../../journeys.ts";
import { create } from "../index.ts";

/** A machine with the program on the screen; further programs are called by their names. */
function started(text: string, keys = "", programs: Readonly<Record<string, string>> = {}): Machine {
  // The listing under test is stored as A0, ahead of the programs it calls, so that item 1 of the
  // menu starts it.
  const machine = create();
  machine.setProgram?.("A0", text);
  for (const [name, listing] of Object.entries(programs)) machine.setProgram?.(name, listing);
  play(machine, `prgm 1 enter ${keys}`);
  return machine;
}

/** What the program has written below the line that started it. */
const shown = (machine: Machine): string =>
  screenTexts(machine.screen())
    .map((text) => text.trim())
    .join("|")
    .replace(/^prgmA0\|/, "")
    .replace(/\|+$/, "");

// These programs need no key after their start. A run whose last statement is an expression shows
// its value, others show Done. A For variable ends one step past its limit, so 1 to 3 leaves 4.
// The steps of .1 must add up to exactly .3: binary fractions would overshoot, skip the last round
// and leave .3 instead of .4. In the first jump, Lbl A stands behind the End of the For loop, so
// that loop is dropped and the last End has no block to close.
test.each<[text: string, shown: string]>([
  // Loops
  ["For(I,1,3):Disp I:End:I", "1|2|3|4"],
  ["For(I,5,1):Disp I:End:I", "5"],
  ["For(I,3,1,⁻1):Disp I:End", "3|2|1|Done"],
  ["For(I,0,.3,.1):End:I", ".4"],
  ["Repeat 1:Disp 1:End:While 0:Disp 2:End", "1|Done"],
  ["0→A:While A<3:A+1→A:End:A", "3"],
  // Decisions
  ["If 0:Disp 1:Disp 2", "2|Done"],
  ["If 1=1:Then:Disp 1:Else:Disp 2:End:Disp 3", "1|3|Done"],
  ["If 0\nThen\nDisp 1\nElse\nIf 1:Then:Disp 2:End\nDisp 3\nEnd", "2|3|Done"],
  ["If 0:Then:Disp 1:End:Disp 2", "2|Done"],
  ["5→A:IS>(A,5):Disp 1:DS<(A,5):Disp A", "5|Done"],
  // Jumps leave the blocks that don't hold the label
  ["For(I,1,9):If I=2:Then:Goto A:End:End:Lbl A:Disp I:End", "ERR:SYNTAX|1:Quit|2:Goto"],
  ["0→I:Lbl A:I+1→I:If I<3:Goto A:I", "3"],
  ["Goto 1:Lbl 1:Disp 1:Stop:Lbl 1:Disp 2", "1|Done"],
  // Values, texts and variables
  ['Disp 5,"HI",{1,2}:Disp', "5|HI|{1 2}|Done"],
  ['"AB→Str1:Disp Str1+":→"', "ERR:SYNTAX|1:Quit|2:Goto"],
  ['"AB→Str1:Disp Str1+"C:D"', "ABC:D|Done"],
  ["1→A:2→B:DelVar ADelVar BDisp A+B", "0|Done"],
  ["{1,2}→L1:DelVar L1:dim(L1)", "0"],
  ["3→Xmin:Xmin+1→Xmax:Xmax-Xmin", "1"],
  ['"X+A"→Y1:2→A:Y1(3)', "5"],
  ["{2,1}→L1:SortA(L1):L1(1)", "1"],
  ["2→R:πR²", "12.56637061"],
  ["{1,2,6}→L1:1-Var Stats:x̄", "3"],
  ["2→A:3→B:[[A][B]]", "[[2]|[3]]"],
  // Residuals follow the line, also when it is found anew
  ['{0,1}→L1:{2,4}→L2:LinReg(ax+b) L1,L2,Y1:"L2−Y1(L1)"→L3:{5,6}→L2:LinReg(ax+b) L1,L2,Y1:L3', "{0 0}"],
  ['{0,1}→L1:{2,4}→L2:LinReg(ax+b) L1,L2:"L2−RegEQ"→L3:{5,6}→L2:LinReg(ax+b) L1,L2:L3', "{0 1}"],
  ["12°30'15\":Disp 1", "1|Done"],
  ['sub("HELLO",2,3)+toString(1/3)', "ELL.3333333333"],
  ['{inString("BANANA","AN",3),inString("AB","C"),length("∟AB"),expr("2+3")}', "{4 0 3 5}"],
  ["toString({1,⁻2ᴇ12})", "{1,⁻2E12}"],
  // Placed text
  ['ClrHome:Output(8,25,"ABCD")', "|||||AB|Done"],
  ['ClrHome:Output(1,25,"ABCD":Output(1,1,"X', "X                       AB|CD|Done"],
])("%s", (text, expected) => {
  expect(shown(started(text))).toBe(expected);
});

// An empty ENTER leaves a number prompt waiting, while a string variable takes the typed text
// unevaluated, so 2+3 stays 2+3. In the menu, moving up from the first item reaches the last.
// getKey gives ten times the row plus the column: 2nd is first in row 2, hence 21, and ENTER is
// fifth in row 10, hence 105.
test.each<[text: string, keys: string, shown: string]>([
  // Prompts
  ["Prompt A,B:A−B", "7 enter 2 enter", "A=?7|B=?2|5"],
  ['Input "AGE ",A:Disp A+1', "1 2 enter", "AGE 12|13|Done"],
  ["Input A:Disp A", "enter enter 4 sto alpha apps enter", "?4→B|4|Done"],
  ['Input Str1:Str1+"="', "2 add 3 enter", "?2+3|2+3="],
  ["Input L1:Input L1(2):L1", "2nd lparen 1 comma 5 enter 7 enter", "?{1,5|?7|{1 7}"],
  ["Input Xmin:Xmin", "neg 3 enter", "?⁻3|⁻3"],
  ["Input A", "vars 1 2", "?Xmax"],
  ["Input A", "alpha add 1 enter", "ERR:DATA TYPE|1:Quit|2:Goto"],
  ["Input A", "2nd mode", "ERR:BREAK|1:Quit|2:Goto"],
  ["Input A", "math on", "ERR:BREAK|1:Quit|2:Goto"],
  // Pauses and menus
  ["Disp 1:Pause :Disp 2", "5 2nd mode", "1"],
  ["Disp 1:Pause 3:Disp 2", "enter", "1|3|2|Done"],
  ['Menu("M","ONE",1,"TWO",2):Lbl 1:Disp 1:Stop:Lbl 2:Disp 2', "", "M|1:ONE|2:TWO"],
  ['Menu("M","ONE",1,"TWO",2):Lbl 1:Disp 1:Stop:Lbl 2:Disp 2', "2", "2|Done"],
  ['Menu("M","ONE",1,"TWO",2):Lbl 1:Disp 1:Stop:Lbl 2:Disp 2', "up enter", "2|Done"],
  ['Menu("M","ONE",9)', "1", "ERR:LABEL|1:Quit|2:Goto"],
  // Keys
  ["Repeat K:getKey→K:End:K", "2nd", "21"],
  ["Repeat K:getKey→K:End:K", "enter", "105"],
])("%s with %s", (text, keys, expected) => {
  expect(shown(started(text, keys))).toBe(expected);
});

/**
 * Presses the keys with no tick between them, so that a test decides itself when a run gets its
 * next slice.
 */
const press = (machine: Machine, keys: string): void => {
  for (const key of keys.split(" ")) machine.press(key);
};

test("an endless loop gives the page its turns, and ON ends it between two statements", () => {
  const machine = create();
  machine.setProgram?.("A0", "0→A:Lbl A\nA+1→A:Goto A");
  press(machine, "prgm 1 enter 2nd mode");
  machine.tick?.();
  // The keys for QUIT, pressed while the loop was at work, have neither ended it nor left the
  // shift on.
  expect(machine.screen().ind).toMatchObject({ busy: true, shift: false });
  press(machine, "on");
  expect(screenTexts(machine.screen())[0]).toBe("ERR:BREAK");
  // Item 2 of the error menu opens the editor, where the colons inside a line stay and a new line
  // starts only at a line break.
  press(machine, "2");
  expect(screenTexts(machine.screen())).toEqual(["PROGRAM:A0", ":0→A:Lbl A", ":A+1→A:Goto A"]);
});

// Each listing runs as SUB, called from A0, so the editor must open the called program and not its
// caller. The cursor column counts the line's mark as column 0: in `:Disp 1,1/0` the division sign
// stands at 9. A For loop with a step of zero is marked at the start of its statement, column 1.
test("Goto opens the program that failed, on the mistake", () => {
  const cases: [listing: string, line: string, cursor: number][] = [
    ["Disp 1\nDisp 2:Disp 3+*4", ":Disp 2:Disp 3+*4", 15],
    ["Disp 1,1/0", ":Disp 1,1/0", 9],
    ["If n:Then:End", ":If n:Then:End", 4],
    ["Output(1,1,5)+1", ":Output(1,1,5)+1", 14],
    ["For(I,1,2,0):End", ":For(I,1,2,0):End", 1],
    ["Repeat A+n:End", ":Repeat A+n:End", 10],
  ];
  for (const [listing, line, cursor] of cases) {
    const lines = started("prgmSUB", "2", { SUB: listing }).screen();
    expect(lines).toMatchObject({ lines: expect.arrayContaining([{ text: "PROGRAM:SUB" }]) });
    // Only the row being edited carries a cursor column, which picks it out from the other lines.
    const edited = lines.kind === "text" && lines.lines.find((row) => row.cursorCol !== undefined);
    expect(edited).toMatchObject({ text: line, cursorCol: cursor });
  }
});

// A call fails with MEMORY once 40 programs are open, the first one included. Return ends just the
// called program, so the caller still shows 3, whereas Stop ends the caller too.
test("a program that calls itself ends when too many are open", () => {
  expect(shown(started("A+1→A:prgmA0"))).toBe("ERR:MEMORY|1:Quit|2:Goto");
  expect(shown(started("prgmSUB:Disp 3", "", { SUB: "Disp 1:Return:Disp 2" }))).toBe("1|3|Done");
  expect(shown(started("prgmSUB:Disp 3", "", { SUB: "Disp 1:Stop" }))).toBe("1|Done");
});

// The 1 written by Disp appears on the screen but not in the history, which keeps the starting
// line with the value of the last expression. The two rows of 7 are the next entry and its answer.
test("a program leaves its text on the home screen and its outcome in the history", () => {
  const machine = started("Disp 1\n2+3");
  press(machine, "7 enter");
  expect(screenTexts(machine.screen())).toEqual(["prgmA0", "1", "5", "7", "7", ""]);
  expect(machine.history().map(({ input, result }) => [input, result])).toEqual([
    ["prgmA0", "5"],
    ["7", "7"],
  ]);
});

// MODE opens another screen while the prompt waits. Back on the home screen nothing of the run is
// left, and it has no entry in the history.
test("a program left by a key that shows another screen is over", () => {
  const machine = started("Input A:Disp 1", "mode 2nd mode");
  expect(screenTexts(machine.screen())).toEqual([""]);
  expect(machine.history()).toEqual([]);
});

// Pause, and Input without a variable, wait with the graph in view; Disp brings the text back once
// the program goes on.
test("graph and table stay in view while the program pauses", () => {
  const cases: [text: string, keys: string, kind: string][] = [
    ["DispGraph:Pause :Disp 1", "", "graph"],
    ["DispGraph:Input :Disp 1", "", "graph"],
    ["DispGraph:Pause :Disp 1", "enter", "text"],
    ["DispGraph:Disp 1:Pause ", "", "text"],
    ["Line(0,0,1,1)", "", "graph"],
    ["DispTable:Disp 1", "down", "table"],
    ["DispTable", "enter", "table"],
  ];
  for (const [text, keys, kind] of cases) {
    // The listing and keys stand on both sides so that a failure tells which case it was.
    expect([text, keys, started(text, keys).screen().kind]).toEqual([text, keys, kind]);
  }
});

// Values stand on the right, so the shorter row needs a blank behind it: `[[1 2]` has 6 cells and
// ` [3 4]]` has 7. Without the blank the first row would shift one column to the right.
test("the rows of a printed matrix stand under each other", () => {
  const screen = started("Disp [[1,2][3,4]]").screen();
  const rows = screen.kind === "text" ? screen.lines.map(({ text }) => text.padStart(26)) : [];
  expect(rows.slice(1, 3)).toEqual([`${" ".repeat(19)}[[1 2] `, `${" ".repeat(19)} [3 4]]`]);
});

test("a sign typed on the computer is that sign, and chooses nothing where no menu opens", () => {
  const keyboard = keyboardMap(pack);
  const typed = (machine: Machine, signs: string): string => {
    // One sign can take several keys, and each press is told which sign was typed.
    for (const sign of signs)
      for (const id of keyboard.get(sign) ?? []) machine.press(id, { source: "keyboard", typed: sign });
    return screenTexts(machine.screen()).join("|");
  };
  const menu = 'Menu("M","ONE",1,"TWO",2):Lbl 1:Disp 1:Stop:Lbl 2:Disp 2';
  // MATH enters the letter A at the name prompt, and ENTER then opens the editor for the new
  // program A.
  expect(typed(play(create(), "prgm right right enter math enter"), "A=5:A<7")).toBe("PROGRAM:A|:A=5:A<7");
  expect(typed(play(create(), "prgm right right enter math"), "=<")).toBe("PROGRAM|Name=A");
  expect(typed(started(menu), "=<!")).toBe("M|1:ONE|2:TWO");
  expect(typed(started("Input A"), "2=2")).toBe("prgmA0|?2=2");
});

// After the answer 5, the screen has been cleared and just AREA, 25 and the empty entry row are
// new. In the last case getKey settles what was written before it, so BOARD is no longer marked
// when the run ends.
test("what a program has written since its last answer is marked until the next key", () => {
  const marked = (machine: Machine): string[] => {
    const screen = machine.screen();
    return screen.kind === "text"
      ? screen.lines.filter(({ fresh }) => fresh).map(({ text }) => text.trim())
      : [];
  };
  const program = 'Disp "LENGTH?":Input L:ClrHome:Disp "AREA":L²';
  expect(marked(started(program))).toEqual(["LENGTH?", "?"]);
  expect(marked(started(program, "5 enter"))).toEqual(["AREA", "25", ""]);
  expect(marked(started(program, "5 enter 2 add 3 enter"))).toEqual([]);
  // A game is heard as it goes on.
  expect(marked(started('Output(1,1,"BOARD"):getKey→K', ""))).toEqual(["Done", ""]);
});
