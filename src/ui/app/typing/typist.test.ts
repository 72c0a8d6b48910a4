/*
 * Types text sign by sign on real calculator engines and compares the display, the history, the
 * program text or the notices with what is expected. The shared helper builds machine and typist
 * together. What goes through `type` reaches the typist, while `pressKeys` and `machine.press` act
 * on the machine directly, so a test that clicks in the middle of typing first tells the typist
 * with `leave`. Long tables of rows carry much of the coverage, and the smaller tests set up
 * modes, menus, pauses or keyboard languages that a plain row can't express.
 */
import { expect, test, vi } from "vitest";
import { screenTexts } from "../../../machines/journeys.ts";
import { pressKeys } from "../../../machines/playing.ts";
import { cursorLine } from "./display.ts";
import { calculator, lastLine } from "./testTypist.ts";

/** Typed lines of one calculator, one after the other: `line ==> result`, and behind `!` what is told. */
const lines = {
  ti84: `
    150*18% ==> 27
    7/5% ==> 140
    %18*150 ==> 0 ! 18%*150
    3²+4² ==> 25
    √9 ==> 3
    5! ==> 120
    2³ ==> 8
    5<3 ==> 0
    5->A ==> 5
    3-2 ==> 1
    7−2 ==> 5
    7·2 ==> 14
    ७×８ ==> 56
    5€3 ==> 53 ! €
    1 250+350 ==> 1600
    1'250'000+3'500.5 ==> 1253500.5
    ln(5) ==> 1.609437912
    log(100) ==> 2
    lg(100) ==> 2
    sqrt(16)+1 ==> 5
    (1+√(9))/2 ==> 2
    2pi ==> 6.283185307
    0xFF+1 ==> 1 ! 255+1
    {1,2}->L2 ==> {1 2}
    2L2+1 ==> {3 5}
    sinh(0) ==> 0
    arsinh(0) ==> 0
    1.5e3 ==> 12.23226823 ! 1.5E3
    1.5e+3 ==> 7.077422743
    1e-3 ==> ⁻.2817181715 ! 1E-3
    log(3,2*10^-4) ==> ⁻.1289875977 ! log(3.2*10^-4)
    log(8,2) ==> 3
    gcd(12,18)+5 nCr 2 ==> 16
    exp(1)/2 ==> 1.359140914
    Ans+3 ==> 4.359140914
  `,
  ti30: `
    1 1/2 ==> 11/2 ! ␣ 1+1/2
    sin(30) ==> 1/2
    arcsin(0.5) ==> 30
    √16 ==> 4
    12:4 ==> 3
    2 x 3.5 ==> 0 ! 2*3.5
    log(3,2*10) ==> 0.3667257913 ! log(3.2*10)
    1 1/2 ==> 11/2 ! ␣ 1+1/2
    1 250 ==> 1250
    ١٬٢٥٠ ==> 1250
    6.022 140 76 ==> 6.02214076
    ta ==> 0.1054949492
    100e^(-2)+1 ==> 14.53352832
    5*(1-e^-0.5) ==> 1.967346701
    2e-3*e^2 ==> 0.0147781122
    SQRT(9)+16 ==> 19
    Ans+3 ==> 22
    sinh(0)+abs(-2)+3 ==> 5
    exp(1)(2) ==> 5.436563657
    exp(3)^2 ==> 403.4287935
    e^(3)^2 ==> 8103.083928
    2^(3)^2 ==> 512
    2^(3)! ==> 64
    1/0 ==> ◄ ► to edit
    25*4 ==> 100
    1/0 ==> ◄ ► to edit
    gcd(12,18) ==> 6
  `,
  casio991: `
    cos(60) ==> 1/2
    tg(45) ==> 1
    30°15'20" ==> 30°15'20"
    2π ==> 2π
    e^(1)/2 ==> 1.359140914
    exp(1)(2) ==> 5.436563657
    Ans+3 ==> 8.436563657
    1/0 ==> [◀][▶]:Goto
    +5 ==> 5
    35°24'36"/2 ==> 17.705
    1'250/2 ==> 625
  `,
  casiocg: `
    150*18% ==> 27
    log(100) ==> 2
    3! ==> 6
    100*e^(-2) ==> 13.53352832
    sinh(0)+lcm(4,6) ==> 12
    1'250+5'+3 ==> 1258 ! '
    sqrt(9)+16 ==> 19
    Ans+3 ==> 22
    ANS+3 ==> 25
    1/0 ==> Press:[EXIT]
    +5 ==> 30
    1/0 ==> Press:[EXIT]
    lcm(4,6) ==> 12
  `,
  nspire: `
    7/5% ==> 140.
    2×3÷4 ==> 3/2
    1.6E-19*2 ==> 3.2E-19
    2^1.5E-2*3 ==> 3.03135
    1.5e-3 ==> 1.07742 ! 1.5E-3
    log(3,2*5) ==> log(3) ! log(3.2*5)
    2+ ==> Press any key to continue
    25*4 ==> 100
  `,
  ba2: `
    12:4 ==> 3.00
    2x3 ==> 6.00
    1.250,50 ==> 1,250.50
    2.500*1.255 ==> 3.14 ! point
    1.234.567*2 ==> 2,469,134.00
    1.3806*10 ==> 13.81
    45,000*2 ==> 90,000.00 ! comma
    0,125*8 ==> 1.00
    10^-4 ==> 6.00 ! -
    5+3 ==> 8.00
    1 250+350 ==> 1,600.00
    000 250 ==> 250.00
    12345678901 ==> 1,234,567,890 ! 1
    100.00 ==> 100.00
    10n6y-5000p ==> -5,000.00
    -1000 ==> -6,000.00
    5! ==> 120.00
    2l ==> 0.69
    2ln ==> 2.00 ! ln
    30sin ==> 30.00 ! sin
    1/0 ==> Error 2
    11 ==> Error 2
  `,
  hp42s: `
    2l ==> x: 0.6931
    2ln ==> x: 2.0000 ! ln
    2s ==> x: 2.0000
    2sin ==> x: 2.0000 ! sin
    2exp ==> x: 2.0000 ! exp
    2pi ==> x: 3.1416
  `,
  hp15c: `
    5 ==> 5.0000
    2ln ==> 2.0000 ! ln
    2cos ==> 2.0000 ! cos
  `,
  hp12c: `
    3 4+ ==> 34.00 ! ␣
    5! ==> 120.00
    2e100 ==> 2.00 ! 0
    0.005 ==> 0.01
    √ ==> 0.01 ! √
    2n ==> 2.00
    5.02!26 ==> 26.00
    5.02!! ==> 5.02
  `,
};

// The rows of a model share one machine, so a row may rest on the one before it: on ti84, `Ans+3`
// gives 4.359140914 because `exp(1)/2` left 1.359140914. Adding, moving or removing a row can
// change results further down.
test.each(Object.entries(lines))("%s: what is typed means what it means on paper", async (model, table) => {
  const { machine, type, said } = await calculator(model);
  for (const row of table.trim().split("\n")) {
    // A row is split at the arrow alone, so the notices stay in the second half: `5€3 ==> 53 ! €`
    // gives the line `5€3` and `53 ! €`, the form that is rebuilt below for the comparison.
    const [line = "", shown = ""] = row.trim().split(" ==> ");
    // Emptied in place, because the typist's callback goes on pushing into this very array.
    said.length = 0;
    // Spreading a string yields one entry per code point, so ७ or √ counts as one key, while
    // "Enter" stays whole as the name of a key.
    type([...line, "Enter"]);
    // With no notice there is no suffix either, so a row without `!` also asserts that nothing was
    // told.
    const told = said.length > 0 ? ` ! ${said.join(" ")}` : "";
    expect(`${line} ==> ${lastLine(machine)}${told}`, model).toBe(`${line} ==> ${shown}`);
  }
});

/**
 * Spellings of many countries and of other programs, with their value on paper. Behind it stands what comes of them on
 * ti84, ti30, casio991, casiocg and nspire: = the value, ? a question that leads to it, ! only that a sign can't be typed,
 * - an error of the calculator.
 */
const spellings = `
  SQRT(16)          4     =====
  WURZEL(16)        4     ?????
  RAIZ(16)          4     ??=??
  LOG(1000)         3     =====
  ABS(-2)           2     =====
  |3-5|*2           4     ????=
  10C3              120   ?????
  nCr(10;3)         120   ?????
  COMBIN(10;3)      120   ?!!??
  5P2               20    ?????
  FAKULTÄT(5)       120   ?!???
  sin²(0)+cos²(0)   1     ?????
  cos-1(1)+2        2     ?????
  arctg(0)+1        1     ====?
  sen 0 + 1         1     ????=
  SİN(0)+sın(0)+1   1     =====
  sec(0)+1          2     ????=
  log2(8)           3     ?????
  log₂(8)           3     ?????
  lb(8)             3     ?????
  ln 1 + 1          1     ?????
  log 100 + 1       3     ?????
  ∛27               3     ??==?
  root(27,3)        3     ????=
  2,5*4             10    ?????
  1.250,50*2        2501  ?????
  2.500+100         2600  ?????
  3**2              9     ?????
  10⁻³*5000         5     ?????
  2 1/2*2           5     ?????
  ½*8               4     ?????
  80-10%            72    ?????
  %18*150           27    ?????
  1e3               1000  ?===?
  2e-3*1000         2     ?===?
  3 x 5             15    ?????
  12:4              3     ====?
  7 mod 3           1     ??!!?
  floor(7/2)        3     ????=
  MAX(2;3)          3     ??!??
  POTENZ(2;3)       8     ?!???
  pow(2,3)          8     ?????
  =2+3              5     ?==??
  2+3=              5     ?==??
  0xFF+1            256   ?????
  tan(44°59'60")    1     ===??
  1.5^2x100         225   ?????
`;

/**
 * The order is that of the columns in `spellings`: the first sign of an outcome belongs to ti84,
 * the fifth to nspire. Reorder both together.
 */
const textbookModels = ["ti84", "ti30", "casio991", "casiocg", "nspire"];

/**
 * Sorts one spelling into the sign of its column, on a calculator of its own so that no earlier
 * answer or error carries over. The order of the checks counts: a right value wins even if
 * something was told, and a question is tried before a mere notice. The two worded answers match
 * no column and thus fail the row.
 */
async function outcome(model: string, line: string, value: number): Promise<string> {
  const { machine, type, said, asked } = await calculator(model);
  // A function, since the history is read again after a question has been typed. `Number` can't
  // read the raised minus, so it is replaced first. An empty history becomes NaN, which equals no
  // value.
  const isRight = () => Number(machine.history().at(-1)?.result.replace("⁻", "-")) === value;
  type([...line, "Enter"]);
  if (isRight()) return "=";
  // The first question is typed back as it was asked and has to give the value: `10C3` passes with
  // `?` only if the line asked for comes to 120.
  if (asked[0] !== undefined) {
    // On the same calculator, whose error may still be on show.
    type([...asked[0], "Enter"]);
    return isRight() ? "?" : "wrong question";
  }
  if (said.length > 0) return "!";
  // A history entry at this point means a wrong value was taken without a word, which fails. With
  // no entry, the calculator accepted nothing.
  return machine.history().length > 0 ? "wrong value" : "-";
}

test.each(textbookModels)("%s: whoever types as at school gets the value or is asked", async (model) => {
  for (const row of spellings.trim().split("\n")) {
    // The first group is lazy and the last two are tied to the end, so a line may hold blanks and
    // digits: `ln 1 + 1`, value 1, outcomes `?????`. A row that doesn't fit falls back to the
    // defaults, expects `undefined` and fails instead of being skipped.
    const [, line = "", value, outcomes = ""] = /^ *(.+?) +(\d+) +(\S+)$/.exec(row) ?? [];
    const expected = outcomes[textbookModels.indexOf(model)];
    expect(`${line} ${await outcome(model, line, Number(value))}`).toBe(`${line} ${expected}`);
  }
});

/** What somebody has typed, with `#` before a key that is clicked, and pauses. `asked` is the question that comes of it. */
test.each([
  ["ti84", "1 0 C 4 Backspace 3 Enter", "10 nCr 3"],
  ["ti84", "1 0 C #3 Enter", ""],
  ["ti84", "1 0 3 ArrowLeft C Enter", ""],
  ["ti84", "#math #right 1 0 C 3 Enter", ""],
  ["ti84", "#yeq 1 0 C 3 Enter", ""],
  ["ti84", "2 + + Enter 1 pause 1 0 C 3 Enter", "10 nCr 3"],
  // An error's menu takes 1 and 2 for a choice, and the others for nothing.
  ["ti84", "7 / 0 Enter 2 5 * 4 Enter", "25*4"],
  ["ti84", "7 / 0 Enter 1 2 * 3 Enter", "12*3"],
  ["ti84", "7 / 0 Enter 3 6 + 6 Enter 3 6 + 6 Enter", "36+6"],
  ["ti84", "7 / 0 Enter 2 pause * 4 Enter", ""],
  ["ti84", "7 / 0 Enter s i n ( 0 ) Enter", ""],
  ["ti30", "2 + + Enter 1 0 C 3 Enter", "10 nCr 3"],
  ["casio991", "2 + + Enter | 3 - 5 | Enter", "| | abs(3-5)"],
  ["ti30", "1 Enter ArrowUp 1 0 C 3 Enter", ""],
  ["casio991", "1 0 C 3 =", "10 nCr 3"],
  ["casio991", "e ^ Backspace 5 * 2 Enter", ""],
])("on %s, what is asked of %j is %j", async (model, keys, asked) => {
  const { machine, typist, type, said } = await calculator(model);
  for (const key of keys.split(" ")) {
    if (key.startsWith("#")) {
      // The typist hears of the click before the machine gets the key. The slice drops the `#`, so
      // `#3` clicks the key 3.
      typist.leave(key.slice(1));
      pressKeys(machine, [key.slice(1)]);
    } else if (key === "pause") vi.useFakeTimers({ now: Date.now() + 1500 });
    else type([key]);
  }
  // A pause sets a standing clock 1500 ms ahead, more than the 1000 ms after which `TypedLine`
  // forgets a lone digit chosen from an error's menu. That is why `2 pause * 4` asks nothing. The
  // keys behind the pause need this clock, so it is put back after the last of them and before the
  // next row.
  vi.useRealTimers();
  expect(said.join(" ")).toBe(asked);
});

// Without the pause, `2ln` is refused as a name and x stays 2.0000, as in the table above. Here l
// stands for itself and gives 0.6931, and n, coming 1500 ms later, changes the sign.
test("behind a pause, a letter is a shortcut again and goes on with no name", async () => {
  const { machine, type, said } = await calculator("hp42s");
  type([..."2l"]);
  vi.useFakeTimers({ now: Date.now() + 1500 });
  type(["n"]);
  vi.useRealTimers();
  expect([lastLine(machine), ...said]).toEqual(["x: -0.6931"]);
});

test("a new result is seen in a history that is full", async () => {
  const { machine, type, said } = await calculator("ti84");
  // These keys go past the typist and fill the history. Once it is full, its length no longer
  // grows with a new result, so length alone can't show that `10C3` was entered.
  for (let count = 0; count < 201; count++) pressKeys(machine, ["1", "enter"]);
  type([..."10C3", "Enter"]);
  expect(said).toEqual(["10 nCr 3"]);
});

test("a name takes a wrong first key back and leaves what stands beside it", async () => {
  // First the line after plain typing, then the one after Insert, where that differs. With the
  // cursor between 3 and 4 of 12345, ti84 writes `ln(` over the 4 and keeps the 5, whereas the
  // other two push 45 along.
  const beside = { ti84: ["123ln(", "123ln(45"], ti30: ["123log(45"], casio991: ["123log(45"] };
  for (const [model, [shown, inserted]] of Object.entries(beside)) {
    const { machine, type } = await calculator(model);
    const name = model === "ti84" ? "ln" : "log";
    type([..."12345", "ArrowLeft", "ArrowLeft", ...name]);
    // There a typed key overwrites, unless somebody inserts.
    expect(lastLine(machine), model).toBe(model === "ti84" ? `${shown}5` : shown);
    if (!inserted) continue;
    type(["Escape", ..."12345", "ArrowLeft", "ArrowLeft", "Insert", ...name]);
    expect(lastLine(machine), model).toBe(inserted);
  }
});

// After `ta` the name could still become tan, so the a is held back. `leave` without a key ends
// the wait and the a turns into Ans. In the same way `ta` and Enter in the ti30 table take the
// tangent of the result before it.
test("letters that could still make a name wait for the next key or click", async () => {
  const { machine, typist, type } = await calculator("ti30");
  type([..."5", "Enter", ..."ta"]);
  expect(lastLine(machine)).toBe("tan(");
  typist.leave();
  expect(lastLine(machine)).toBe("tan(Ans");
});

test.each([
  ["7/2", "3"],
  ["1.5+1", "Syntax ERROR"],
  ["2^3", "Syntax ERROR"],
  ["3²", "Syntax ERROR"],
  ["0xFF", "Syntax ERROR"],
])("no sign of %s vanishes among whole numbers of other bases", async (line, shown) => {
  const { machine, type } = await calculator("casio991");
  // In this mode 7/2 gives the whole part 3. A point or a power that was silently dropped would
  // turn `1.5+1` into 15+1 and `2^3` into 23, so an error is the wanted outcome for those.
  pressKeys(machine, ["menu", "3"]);
  type([...line, "Enter"]);
  expect(screenTexts(machine.screen())).toContain(shown);
});

test("a program is typed as it is listed", async () => {
  const { machine, type } = await calculator("ti84");
  pressKeys(machine, ["prgm", "right", "right", "enter", "math", "enter"]);
  // The same signs mean different things by their place: `5>A` as a statement stores, while `S>I`
  // behind Disp compares. Letters in quotes and behind Lbl or Goto make no commands, and `IS+1` is
  // a sum although `IS` also begins a command.
  const typed = [
    'Input "Side if DISP",S',
    "For (I,1,10)",
    "if S>=5 and I!=3",
    "Then:Disp S>I,(S>I)->T",
    "IS+1->I:DS<(I,5):5>A",
    "Lbl IF:Goto IF",
    "randInt(1,6)->D",
    "End:Repeat getKey=105:ClrHome",
  ];
  type(typed.flatMap((line) => [...line, "Enter"]));
  expect(machine.getPrograms?.()[0]?.text.split("\n")).toEqual([
    'Input "SIDE IF DISP",S',
    "For(I,1,10)",
    "If S≥5 and I≠3",
    "Then:Disp S>I,(S>I)→T",
    "IS+1→I:DS<(I,5):5→A",
    "Lbl IF:Goto IF",
    "randInt(1,6)→D",
    "End:Repeat getKey=105:ClrHome",
  ]);
});

test.each([
  ["casio991", "shift menu 1 3"],
  ["casiocg", "shift menu f2 exit"],
])("on %s, powers and roots end as on paper where formulas stand in one line, too", async (model, keys) => {
  const { machine, type } = await calculator(model);
  pressKeys(machine, keys.split(" "));
  // A typed exponent ends where paper ends it: `2^(1+2)/4` is 8/4 = 2, not 2 to the power 3/4.
  // Stacked powers go from the right, so `2^3^2` is 2^9 = 512 and `e^(3)^2` is e^9.
  for (const [line, result] of [
    ["sqrt(9)+16", "19"],
    ["√ (9)+16", "19"],
    ["√9+16", "19"],
    ["exp(0)+16", "17"],
    ["e^0+16", "17"],
    ["e^(3)^2", "8103.083928"],
    ["2^3+1", "9"],
    ["2^-1*4", "2"],
    ["2^(1+2)/4", "2"],
    ["2^3^2", "512"],
  ] as const) {
    type([...line, "Enter"]);
    expect(machine.history().at(-1)?.result, line).toBe(result);
  }
  // On the keypad, the bracket that the key brings stays open.
  pressKeys(machine, ["2", "pow", "3", "add", "1", model === "casiocg" ? "exe" : "eq"]);
  // Pressed on the keypad, the same keys mean 2^(3+1) = 16, where the typed `2^3+1` above gave 9.
  expect(machine.history().at(-1)?.result).toBe("16");
});

test("among complex numbers, a typed i is their unit", async () => {
  const { machine, type } = await calculator("casio991");
  pressKeys(machine, ["menu", "2"]);
  type([..."2i*3i", "Enter"]);
  expect(lastLine(machine)).toBe("-6");
});

test("behind a shift key and in ALPHA, letters are no names and signs stay what they are", async () => {
  const { machine, type } = await calculator("ti84");
  pressKeys(machine, ["2nd", "alpha"]);
  type([..."sinEX2"]);
  expect(lastLine(machine)).toBe("SINEX2");
  // Leaves ALPHA, empties the line and then keeps 2nd pending, so that the next typed sign meets a
  // shift that is already on.
  pressKeys(machine, ["alpha", "clear", "2nd"]);
  type([..."√9"]);
  expect(lastLine(machine)).toBe("√(9");
});

test("letters are digits in HEX and name a variable behind STO", async () => {
  const { machine, type } = await calculator("casio991");
  pressKeys(machine, ["menu", "3", "pow"]);
  // In HEX, the small letters c and a are digits: 4E8 + CA = 5B2. The `/0x2` that follows goes on
  // from this result, and its prefix adds nothing to the number: 5B2 / 2 = 2D9.
  type([..."4E8+ca", "Enter"]);
  expect(lastLine(machine)).toBe("000005B2");
  type([..."/0x2", "Enter"]);
  expect(lastLine(machine)).toBe("000002D9");
  pressKeys(machine, ["menu", "1", "5", "shift", "rcl"]);
  type([..."a"]);
  // No Enter is typed: the letter itself completes the storing.
  expect(machine.history().at(-1)).toMatchObject({ input: "5→A" });
});

test("a number behind the x of a function is an exponent", async () => {
  const { machine, type, said } = await calculator("ti84");
  pressKeys(machine, ["yeq"]);
  type([..."3x2+1", "Enter", ..."abs(X)+3X2", "Enter"]);
  expect(said).toEqual(["3x²", "3x²"]);
  // The notice only asks. The line is entered as it was typed, with the 2 still behind the X.
  expect(screenTexts(machine.screen())).toContain("■Y2=abs(X)+3X2");
});

test("a comma is taken for a decimal one only where it can part nothing", async () => {
  const { machine, typist, type, said } = await calculator("ti84");
  type([..."{1,2}", "Enter", ..."2+1,5", "Enter"]);
  expect(said).toEqual(["2+1.5"]);
  type(["Escape"]);
  // Here the opening bracket comes from clicks and not from typing, yet the comma typed next has
  // to count as one between arguments.
  for (const key of ["math", "left", "left", "5"]) {
    typist.leave(key);
    pressKeys(machine, [key]);
  }
  type([..."1,6)"]);
  expect(lastLine(machine)).toBe("randInt(1,6)");
  // Taking back the 1 leaves the brace open, so the next comma still parts the items of a list.
  type(["Enter", ..."{1", "Backspace", ..."2,3}"]);
  typist.leave("math");
  pressKeys(machine, ["math"]);
  type(["ArrowLeft", "ArrowLeft", "Enter", ..."1,6)"]);
  // Still the single question about `2+1,5`: the three commas typed since then brought no other.
  expect(said).toHaveLength(1);
});

test("in a program, each digit is a step and none is lost", async () => {
  const { machine, type, said } = await calculator("hp12c");
  pressKeys(machine, ["f", "rs"]);
  type([..."120.5*"]);
  // `120.5*` has six signs and has to become six steps. In the table above, `2e100` reports a
  // digit that was not taken, so the empty `said` matters here as well.
  expect(machine.getPrograms?.()[0]?.text.split("\n")).toHaveLength(6);
  expect(said).toEqual([]);
});

test("what was clicked belongs to no typed number", async () => {
  const { machine, typist, type, said } = await calculator("ba2");
  type([..."1.5"]);
  // Parts the digits before the click from those behind it. Run together they would read 1.5.5, a
  // number with two points.
  typist.leave("sto");
  machine.press("sto");
  type([...".5"]);
  expect(said).toEqual([]);
});

test.each([
  ["zh-CN", "Shift+Digit9 Digit1 Shift+Equal Digit2 Shift+Digit0 Shift+Digit8 Digit3 Enter"],
  ["ja", "Shift+Digit8 Digit1 Shift+Semicolon Digit2 Shift+Digit9 Shift+Quote Digit3 Enter"],
  ["ja", "Shift+Digit8 1 Add 2 Shift+Digit9 Multiply 3 Enter"],
])("in %s, keys that an input method keeps to itself type their signs: %s", async (language, keys) => {
  // Key codes name places on the keyboard, and the language decides their signs: the opening
  // bracket is Shift+Digit9 in zh-CN but Shift+Digit8 in ja. All three rows spell (1+2)*3 = 9.
  vi.stubGlobal("navigator", { language });
  const { machine, type } = await calculator("nspire");
  type(keys.split(" "));
  // Undone before the assertion, so a failing row doesn't leave its language to the next one.
  vi.unstubAllGlobals();
  expect(lastLine(machine)).toBe("9");
});

/** Keys to the menus of functions, those that choose there, and keys to lines of each kind. */
test.each([
  [
    "ti30",
    "math, math right, math left, prb, prb right, 2nd prb, 2nd prb right, 2nd pi",
    "1 2 3 4 5 6 7 8",
    ", table, data",
    29,
  ],
  ["casio991", "optn, optn 1, optn 2", "1 2 3 4 5 6 7 8 9", ", menu 9, menu neg 2 2", 14],
  ["casio991", "menu 2 optn", "1 2 3 4 5 6 7", "menu 2", 5],
  ["casio991", "menu 3 optn", "1 2 3 4 5 6", "menu 3", 6],
  ["casio991", "menu 4 optn", "3 4 5 6 7 8 9 neg", "menu 4", 8],
  ["casiocg", "f1, f1 f6, f1 f6 f6, f2, f2 f6, f2 f6 f6", "f1 f2 f3 f4 f5", ", menu 3, menu 2", 27],
  ["casiocg", "f3, f5, f6 f1, f6 f2, f6 f2 f6, f6 f3", "f1 f2 f3 f4 f5 f6", ", menu 3, menu 5 f3", 20],
])("%s: what the menus behind %j list can be typed by name", async (model, menus, choices, places, count) => {
  // Gives the line with the cursor after some keys and typed text, on a new calculator per call,
  // so no menu or mode carries over. The closing `leave` settles letters that still wait to become
  // a name.
  const lineBehind = async (keys: string, typed = "") => {
    const { machine, typist, type } = await calculator(model);
    pressKeys(machine, keys.split(" ").filter(Boolean));
    type([...typed]);
    typist.leave();
    return cursorLine(machine.screen())?.text ?? "";
  };
  // A set, so a name found in several menus counts once.
  const listed = new Set<string>();
  for (const menu of menus.split(", "))
    for (const choice of choices.split(" ")) {
      const name = (await lineBehind(`${model === "casiocg" ? "optn " : ""}${menu} ${choice}`)).trim();
      // Templates show no name. The typed one of Abs opens |…|, too.
      if (/\p{L}{2}/u.test(name) && !/[,|_]|^Abs/.test(name)) listed.add(name);
    }
  // The exact count guards the loops below: if the key paths no longer led to the menus, the set
  // would be empty and the loops would pass without checking a thing.
  expect(listed.size).toBe(count);
  // The leading comma in a list such as `, table, data` yields an empty place first, which is the
  // plain line before any key.
  for (const place of places.split(", "))
    for (const name of listed) {
      // The arrows in listed names are typed as > and <, the signs a keyboard has.
      const typed = name.replace(/[►→]/g, ">").replaceAll("◄", "<");
      expect(await lineBehind(place, typed), `${place} ${typed}`).toContain(name);
    }
});

/** Keys, what is then typed, and the end of the display. */
test.each([
  // Alone, A and S are ALPHA and SHIFT. Before a sign they are variables, and no letter stays locked.
  ["casio991", "", "5->A⏎(2+A)*3+C+2A⏎", "31"],
  ["casio991", "", "5->A⏎2.5E2+Ans+A", "2.5ᴇ2+Ans+"],
  ["casio991", "", "25->8⌫C⏎C/5⏎", "5"],
  ["casio991", "", "2+max(3", "2+(3"],
  // An operator that is taken back leaves neither the last answer nor an exponent that has ended.
  ["nspire", "", "9⏎+⌫2^3+⌫⌫4⏎", "16"],
  ["ti30", "", "5->A⏎2A+C⏎", "10"],
  ["casiocg", "", "SI+sin(0)", "SI+sin(0)"],
  ["casio991", "", "2Asin(30)", "2Asin(30)"],
  // Behind an error, the first number counts.
  ["hp15c", "", "/pi", "3.1416"],
  ["casiocg", "", "SIN(0)+COS(0", "sin(0)+cos(0"],
  ["casiocg", "", "Frac(3.7)^2⏎", "49/100"],
  ["casiocg", "", "Int 3.7*2⏎", "6"],
  ["casiocg", "", "INT(3.7)⏎", "3"],
  ["casiocg", "menu 3 xt sq exe menu 1", "Y1(4)/2+max(3,5)⏎", "13"],
  ["casiocg", "", "d/dx(x^2,3)⏎", "6"],
  ["ti30", "", "5->y⏎MAX(y,3)+TAN(45)⏎", "6"],
  ["ti30", "", "35°24'36\"⏎", "35.41"],
  ["casio991", "", "12.5⏎>DMS⏎", "12°30'0\""],
  ["casio991", "menu 3", "0b101+hF⏎", "20"],
  ["casio991", "menu", "a", "2:Polynomial"],
  ["casio991", "menu", "b", "on this model"],
])("on %s behind %j, %j leads to %j", async (model, keys, typed, shown) => {
  const { machine, type } = await calculator(model);
  pressKeys(machine, keys.split(" ").filter(Boolean));
  // ⏎ and ⌫ become names of keys and other signs pass as they are. In `9⏎+⌫2^3+⌫⌫4⏎`, the first ⌫
  // has to take the last answer along with the plus, and the later two remove + and 3 but stay in
  // the exponent, so 2^4 = 16.
  type(Array.from(typed, (sign) => ({ "⏎": "Enter", "⌫": "Backspace" })[sign] ?? sign));
  expect(lastLine(machine)).toBe(shown);
});
