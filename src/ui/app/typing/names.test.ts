import { expect, test } from "vitest";
import { screenTexts } from "../../../machines/journeys.ts";
import { pressKeys } from "../../../machines/playing.ts";
import { catalogTokens } from "../../../machines/ti84/catalog.ts";
import { lineCommands } from "../../../machines/ti84/extension.ts";
import { menuDefs } from "../../../machines/ti84/menus.ts";
import { PROGRAM_KEYWORDS } from "../../../machines/ti84/programs/keywords.ts";
import { stateOf } from "./pressedKey.ts";
import { calculator, lastLine } from "./testTypist.ts";

/** The keys to each kind of line. */
const lines = {
  home: "clear",
  program: "prgm right right enter math enter",
  "Y=": "yeq",
  list: "stat 1",
  matrix: "2nd inv right right 1 down",
  solver: "math up enter",
  window: "window",
};

const keysOf = (keys: string) => keys.split(" ").filter((key) => key !== "");

test.each(Object.entries(lines))(
  "whatever a menu of ti84 lists can be typed by name: %s",
  async (kind, keys) => {
    const { machine, type, typist } = await calculator("ti84");
    pressKeys(machine, keysOf(keys));
    const items = Object.values(menuDefs).flatMap((menu) =>
      menu.tabs().flatMap(({ items: listed }) => listed),
    );
    const tokens = new Set([...items.flatMap(({ paste = [] }) => paste), ...catalogTokens()]);
    const missing: string[] = [];
    for (const token of tokens) {
      const typed = token.trim().replace(/►/g, ">").replace("◄", "<");
      // Greek letters and a lone one have no name, and r1 is a root.
      const isName = /^(?!r\d)[ -~]{2,}$/.test(typed);
      const isCommand = PROGRAM_KEYWORDS.has(token) || lineCommands.has(token);
      if (!isName || (isCommand && kind !== "home" && kind !== "program")) continue;
      type(["Escape", ...typed]);
      typist.leave();
      if (!screenTexts(machine.screen()).some((line) => line.includes(token.trim()))) missing.push(token);
    }
    expect(tokens.size).toBeGreaterThan(300);
    expect(missing).toEqual([]);
  },
);

const home = "";
const program = lines.program;
const parametric = "mode down down down down right enter 2nd mode";

/** Keys before a line that is typed, with ⌫ for Backspace, ⏎ for Enter and ↑ for ArrowUp, and the line that comes of it. */
test.each([
  // A name is corrected.
  [home, "{1,2,6}->L1⏎mea⌫an(L1)", "mean(L1)"],
  [program, "Dips⌫⌫sp 5", ":Disp 5"],
  [home, "5sin⌫+2", "5+2"],
  [home, "5m⌫7", "57"],
  [home, "sin8⌫(30)+1", "sin(30)+1"],
  [program, "Emd⌫⌫nd:r8⌫and", ":End:rand"],
  // Capitals are variables, unless a bracket or a blank shows that no product is meant.
  [home, "4ABS(-2)+Sin(0)", "4abs(−2)+sin(0)"],
  [home, "Asin(3)+L*I+IS+1", "Asin(3)+L*I+IS+1"],
  [home, "xmin(3,4)+l2", "Xmin(3,4)+log(2"],
  [home, "Xmax(6,4)", "Xmax(6,4)"],
  [home, "randmax(3,4)+TMAX", "randmax(3,4)+TMAX"],
  [home, "tmax(3,4)+5ncr2", "tan(max(3,4)+5 nCr 2"],
  [program, "PROMPT A", ":Prompt A"],
  [home, "degree", "Degree"],
  [home, "RADIAN", "Radian"],
  [home, "Sin 30+RandInt(1,6)", "sin(30+randInt(1,6)"],
  [home, "A Xor B>frac", "A xor B►Frac"],
  [program, "THEN:CLRHOME:END", ":Then:ClrHome:END"],
  [program, "Disp OR:IF+2:ENDX", ":Disp OR:IF+2:ENDX"],
  [program, 'IF(A):PAUSE:DISP"50%"', ':If (A):Pause :Disp "50%"'],
  [program, "⏎STOP↑", ":Stop"],
  // E is a power of ten behind a digit alone, X the variable of the mode in equations alone.
  [home, "AE+2E3+[E]->E", "AE+2ᴇ3+[E]→E"],
  [parametric, 'X+"EXIT"', 'X+"EXIT"'],
  [`${parametric} ${program}`, 'Disp "Exit",X', ':Disp "EXIT",X'],
  // A text may be a formula.
  [program, '"Hello"->Str1', ':"HELLO"→Str1'],
  [program, '"2sin(pi*x)+e^x"->Y1', ':"2sin(π*X)+e^X"→Y1'],
  [program, '"A->B, pi', ':"A−>B, PI'],
  // > stores or compares.
  [home, "√2>A", "√(2→A"],
  [home, "5>3", "5>3"],
  [home, "5>4⌫3", "5>3"],
  [home, "(A>5)*sum(L1>=3)", "(A>5)*sum(L1≥3)"],
  ["yeq", "(X>0)(X+1)+SIN(x)", "■Y1=(X>0)(X+1)+sin(X)"],
  [home, ".75>Frac", ".75►Frac"],
  [home, "5!=120", "5!=120"],
  // Other names begin with a name.
  [home, "Y10+Y1(3)", "Y10+Y1(3)"],
  [home, "7/0⏎max(3,5)", "max(3,5)"],
  [home, "7/0⏎randInt(1,6)", "randInt(1,6)"],
])("on ti84 behind %j, %j becomes %j", async (keys, typed, shown) => {
  const { machine, type } = await calculator("ti84");
  pressKeys(machine, keysOf(keys));
  type(Array.from(typed, (sign) => ({ "⌫": "Backspace", "⏎": "Enter", "↑": "ArrowUp" })[sign] ?? sign));
  expect(screenTexts(machine.screen())).toContain(shown);
});

test.each([
  ["ti30", "m", "mode", "ax(3,5)", "max(3,5)"],
  ["ti84", "E", "2nd comma", "+1", "E+1"],
])("on %s, the page has pressed the first key of %s itself: %s", async (model, sign, keys, typed, shown) => {
  const { machine, type, typist } = await calculator(model);
  const pressed = { screen: machine.screen(), undo: stateOf(machine) };
  pressKeys(machine, keysOf(keys));
  typist.take({ sign, ids: keysOf(keys) }, pressed);
  type([...typed]);
  expect(lastLine(machine)).toBe(shown);
});

test("the line that begins with it is asked about like every other", async () => {
  const { machine, said, type, typist } = await calculator("ti84");
  const pressed = { screen: machine.screen(), undo: stateOf(machine) };
  pressKeys(machine, ["2"]);
  typist.take({ sign: "2", ids: ["2"] }, pressed);
  type([..."+1,5", "Enter"]);
  expect(said).toEqual(["2+1.5"]);
});
