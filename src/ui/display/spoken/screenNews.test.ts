/*
 * Runs one table of screen changes through `screenNews` and compares the words that come out.
 * Small builders make the screens from plain lines, so a case shows little beyond what matters to
 * it. Some titles read on from the case above, but nothing is carried over: each case brings its
 * own pair of screens.
 */
import { expect, test } from "vitest";
import type { Screen, ScreenLine } from "../../../machines/screen.ts";
import { screenNews } from "./screenNews.ts";

/**
 * A plain string becomes a line without cursor, inverse mark or alignment. `ind` stays empty, so
 * no setting can be news unless `withWords` adds one.
 */
const text = (...lines: (string | ScreenLine)[]): Screen => ({
  kind: "text",
  ind: {},
  lines: lines.map((line) => (typeof line === "string" ? { text: line } : line)),
});
/**
 * Having a `cursorCol` at all is what makes a line the edited one, even column 0 of an empty line.
 * By default the cursor stands behind the text, at column 3 for "7−9".
 */
const typing = (line: string, cursorCol = line.length): ScreenLine => ({ text: line, cursorCol });
const atRight = (line: string): ScreenLine => ({ text: line, align: "right" });
const chosen = (line: string): ScreenLine => ({ text: line, inverse: true });
/**
 * The header has two columns even where a row holds one cell, which is why a missing value is
 * expected as "L2 " with nothing behind it.
 */
const table = (cells: string[][], row: number, below: string, col = 0): Screen => ({
  kind: "table",
  ind: {},
  header: ["L1", "L2"],
  rows: cells,
  selected: { row, col },
  bottom: [{ text: below }],
});

/**
 * The result is padded with blanks, not aligned right, so `answerText` finds nothing and the words
 * come from `screenSummary`. Its raised minus is expected back as an ordinary one.
 */
const home = text("7−9", "     ⁻2", typing(""));
const menu = text("[MATH] NUM", chosen("1:►Frac"), "2:►Dec", "7↓fMax(");
/**
 * The brackets take up columns too: 7 is the 0 between them and 9 the 1 behind them. The text
 * never differs, so only the cursor tells the two screens apart.
 */
const modes = (column: number) =>
  text("[NORMAL] SCI ENG", typing("FLOAT [0]123456789", column), "[RADIAN] DEGREE");
/**
 * If the current line is fresh, all fresh lines are heard. The case with "?5" leaves its last line
 * unmarked, so the question is not repeated.
 */
const fresh = (line: ScreenLine): ScreenLine => ({ ...line, fresh: true });
const withWords = (screen: Screen, ind: Screen["ind"]): Screen => ({ ...screen, ind });
/**
 * `keys` is what sets this line apart from a chosen item, which is inverse as well. Such lines are
 * taken out before a result is looked for, and empty labels are not spoken.
 */
const menuKeys = (...keys: string[]): ScreenLine => ({ text: keys.join(" "), inverse: true, keys });

// The screen before decides much of what is expected. After an error, "3E" is left out where it
// was already typed and heard where it is new. On the longer page, "n=5  ↑" and "minX=1" count as
// known because arrows at the end are ignored, so "Med=3  ↓" alone remains.
test.each<[string, Screen, Screen, string]>([
  ["a result, its sign included", text(typing("7−9")), home, "−2"],
  ["the same result once more", text("5", "  5", typing("")), text("5", "  5", "5", "  5", typing("")), "5"],
  ["nothing, while the display stays as it was", home, text("7−9", "     ⁻2", typing("")), ""],
  [
    "an error before its ways out",
    home,
    text("ERR:SYNTAX", chosen("1:Quit"), "2:Goto"),
    "ERR:SYNTAX, 1:Quit",
  ],
  [
    "an error above the stack instead of its lowest level",
    text("RAD  { HOME }", "3:", "2: 1", "1: 5", typing("0")),
    text("RAD  { HOME }", "/ Error:", "Infinite Result", "2: 5", "1: 0"),
    "/ Error: Infinite Result",
  ],
  [
    "an error that leaves the typed line as it is",
    text("4:", "3: 1", "2: 7", "1: 5", typing("3E")),
    text("Error:", "Invalid Syntax", "2: 7", "1: 5", typing("3E")),
    "Error: Invalid Syntax",
  ],
  [
    "the error behind what was typed in a burst",
    text("4:", "3: 1", "2: 7", "1: 5"),
    text("Error:", "Invalid Syntax", "2: 7", "1: 5", typing("3E")),
    "Error: Invalid Syntax 3E",
  ],
  ["the lowest level", text("y: 3.0000", typing("x: 4_")), text("y: 0.0000", "x: 7.0000"), "x: 7.0000"],
  [
    "an error in place of y",
    text("y: 1.0000", typing("x: 0_")),
    text("Divide by 0", "x: 0.0000"),
    "Divide by 0",
  ],
  ["a menu's title and its chosen item", home, menu, "[MATH] NUM, 1:►Frac"],
  ["then only the item", menu, text("[MATH] NUM", "1:►Frac", chosen("2:►Dec"), "7↓fMax("), "2:►Dec"],
  ["the equation that is edited", home, text("■Y1=X²", typing("■Y2=3"), "■Y3="), "■Y2=3"],
  ["the option that the cursor comes to", modes(7), modes(9), "1"],
  ["a page of results as a whole", home, text("1-Var Stats", "x̄=3", "n=5"), "1-Var Stats, x̄=3, n=5"],
  [
    "results under the title of the form that asked for them",
    text("Z-Test", "n:36", typing("Calculate Draw", 0)),
    text("Z-Test", "z=1.6", "n=36"),
    "Z-Test, z=1.6, n=36",
  ],
  [
    "results under an inverse title",
    text("LinReg", chosen("DATA: [L1] L2")),
    text(chosen("y=ax+b"), "1:a=2", "2:b=1"),
    "y=ax+b, 1:a=2, 2:b=1",
  ],
  [
    "only what a longer page goes on with",
    text("1-Var Stats", "x̄=3", "n=5", "minX=1  ↓"),
    text("1-Var Stats", "n=5  ↑", "minX=1", "Med=3  ↓"),
    "Med=3  ↓",
  ],
  [
    "an error in place of a table",
    table([["1"]], 0, "L1(1)=1/0"),
    text("Math ERROR", "Press:[EXIT]"),
    "Math ERROR, Press:[EXIT]",
  ],
  [
    "every row of a matrix",
    text("5", atRight("5"), typing("[A]")),
    text("[A]", atRight("[[1 2]"), atRight(" [3 4]]"), typing("")),
    "[[1 2], [3 4]]",
  ],
  ["the option at a sign", text("[DEG] ▸RAD GRAD"), text("[DEG] RAD ▸GRAD"), "GRAD"],
  ["what is typed into a cell", table([["1"], []], 1, "L1(2)="), table([["1"], []], 1, "L1(2)=4"), "L1(2)=4"],
  ["the row that is moved to", table([["1"], ["4"]], 1, "4"), table([["1"], ["4"]], 0, "1"), "L1 1, L2 "],
  [
    "the cell of another column",
    table([["1"], ["4"]], 1, "L1(2)=4"),
    table([["1"], ["4"]], 0, "L2(1)=", 1),
    "L2(1)=",
  ],
  [
    "a result instead of the menu keys below it",
    text(typing("7−9"), menuKeys("JUMP", "")),
    text("7−9", "⁻2", menuKeys("JUMP", "")),
    "−2",
  ],
  ["a menu above which less is left", text("y: 1", "x: 2"), text("x: 2", menuKeys("SIN", "COS")), "SIN, COS"],
  [
    "a menu in place of the next step of a program",
    text("00▸{ 0-Step }", "01 .END."),
    text("00▸{ 0-Step }", menuKeys("LBL", "RTN")),
    "LBL, RTN",
  ],
  [
    "all that a program has written before it asks",
    text(typing("prgmAREA")),
    text("prgmAREA", fresh({ text: "HOW LONG?" }), fresh(typing("?"))),
    "HOW LONG?, ?",
  ],
  [
    "then only the answer",
    text("prgmAREA", fresh({ text: "HOW LONG?" }), fresh(typing("?"))),
    text("prgmAREA", fresh({ text: "HOW LONG?" }), typing("?5")),
    "?5",
  ],
  [
    "a setting that changes nothing else",
    withWords(home, { angle: "DEG", extra: ["FIX"] }),
    withWords(home, { angle: "RAD", extra: ["FIX", "BEGIN"] }),
    "RAD, BEGIN",
  ],
  ["no key that waits for another", home, withWords(home, { shift: true, extra: ["2ND"] }), ""],
  [
    "menu keys that have changed",
    text("1", menuKeys("JUMP", "")),
    text("1", menuKeys("TOP", "", "END")),
    "TOP, END",
  ],
])("a blind person hears %s", (_, before, screen, expected) => {
  // The new screen is the first argument, the reverse of the order in the table. An empty
  // expectation means that nothing is said.
  expect(screenNews(screen, before)).toBe(expected);
});
