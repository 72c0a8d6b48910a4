/*
 * Plays short scripts of key names into a MathEditor and checks the text with its cursor, the
 * source for the evaluator, the computed value and the layout tree. `typed` turns a script into
 * calls on a new editor, and `shown` marks the cursor in the rendered text with a bar. The scripts
 * reach the editor's methods directly, so an exponent or root is left only where a step such as
 * `right` or `exit` says so, or where `insert` itself leaves a power of ten.
 */
import { expect, test } from "vitest";
import { createEnv, evaluateSource } from "../../../numeric/index.ts";
import { readItems, templateItem, tokenItem } from "./items.ts";
import { MathEditor } from "./mathEditor.ts";
import { isTemplateKind } from "./templates.ts";

/**
 * What the evaluator reads where it differs from what is drawn. `neg` needs its own source sign,
 * because the slot of `e10` recognises a sign by its source: in `5 e10 neg 2 + 1` the sign stays
 * in the exponent, and the + behind the 2 leaves it.
 */
const signs: Readonly<Record<string, string>> = { "×": "*", "−": "-", neg: "‾" };

/** Plays cursor moves and deletions by their names, templates by their kinds; everything else is typed. */
function typed(steps: string): MathEditor {
  const editor = new MathEditor();
  const moves: Readonly<Record<string, () => unknown>> = {
    left: () => editor.left(),
    right: () => editor.right(),
    up: () => editor.vertical("up"),
    down: () => editor.vertical("down"),
    exit: () => editor.exitScript(),
    back: () => editor.backspace(),
    del: () => editor.deleteForward(),
    home: () => editor.home(),
    // A plain `frac` doesn't take a closing parenthesis as its numerator and would open an empty
    // one here.
    group: () => editor.insertFracAfterGroup(templateItem("frac")),
    x: () => editor.insert(tokenItem("x", " X ", "X")),
  };
  for (const step of steps.split(" ")) {
    // Moves come first, then templates, then numbers. A number is split into one token per digit,
    // as on a keypad, so that `12 home del` leaves 2; `sin(` or `⁻¹` stays a single token.
    if (moves[step]) moves[step]();
    else if (isTemplateKind(step)) editor.insert(templateItem(step));
    else if (/^[0-9.]+$/.test(step)) editor.insertAll([...step].map((digit) => tokenItem(digit)));
    else editor.insert(tokenItem(step, signs[step] ?? step));
  }
  return editor;
}

/** The line as text, with "|" where the cursor stands. */
function shown(editor: MathEditor): string {
  const { text, col } = editor.render(true);
  return `${text.slice(0, col)}|${text.slice(col)}`;
}

// Unfilled slots remain as empty parentheses in the source, as in `x frac 3`, where the fraction
// doesn't take the x. In `pow ( 2 exit` the open parenthesis keeps the cursor in the exponent.
test.each([
  ["1 + frac 2 down 3", "1+2/3|", "1+((2)/(3))"],
  ["34 frac 5", "34/5|", "((34)/(5))"],
  ["2 π frac 3", "(2π)/3|", "((2π)/(3))"],
  ["x frac 3", "x3|/", " X ((3)/())"],
  ["x pow 2 right frac 3", "(x^2)/3|", "(( X  ^(2))/(3))"],
  ["sin( 30 ) group 2", "(sin(30))/2|", "((sin(30))/(2))"],
  ["sin( 30 frac 2", "sin(30/2|", "sin(((30)/(2))"],
  ["frac sin( 30 down 2", "(sin(30))/2|", "((sin(30))/(2))"],
  ["frac 1 + 2 down ( 3 + 4 )", "(1+2)/(3+4)|", "((1+2)/((3+4)))"],
  ["5 pow x + 1 exit × 2", "5^(x+1)×2|", "5 ^( X +1)*2"],
  ["root 3 exit 8", "3ˣ√8|", "xroot((3),(8))"],
  ["pow ( 2 exit", "^((2|)", " ^((2))"],
  // The 5 belongs to the number before the power of ten, not to a name.
  ["π 5 e10 6", "π5ᴇ6|", "π5ᴇ6 "],
  ["int x right 0 up 1", "∫(x,0,1|)", "nsInt(( X ),(0),(1))"],
  ["frac 1 down 2 right left up", "1|/2", "((1)/(2))"],
])("%s shows %s", (steps, text, source) => {
  const editor = typed(steps);
  expect(shown(editor)).toBe(text);
  expect(editor.linearize()).toBe(source);
});

// Backspace behind a filled template only enters its last slot. At the start of a later slot it
// steps back without deleting, and at the start of the first slot it dissolves the template: 34/5
// becomes 345.
test.each([
  ["34 frac 5 left left back", "3|/5"],
  ["34 frac 5 left back", "34|/5"],
  ["34 frac 5 home right back", "|345"],
  ["12 frac right back", "12/|"],
  ["frac right right back", "|"],
  ["5 pow 2 home right del", "5^|2"],
  ["5 pow 2 home right del del", "5^|"],
  ["12 home del", "|2"],
  ["12 del", "1|"],
  ["12 home back", "|12"],
])("deleting: %s leaves %s", (steps, text) => {
  expect(shown(typed(steps))).toBe(text);
});

// None of these scripts types a ×. The text adds it between factors, but behind ÷ it uses
// parentheses, since 1÷√4×3 would divide by √4 alone.
test.each([
  ["2 pow 3 right 4", "2^3×4|"],
  ["2 tenpow 1", "2×10^1|"],
  ["3 sqrt 8", "3√8|"],
  ["3 e10 2 right 4", "3ᴇ2×4|"],
  ["3 pow 2 right !", "(3^2)!|"],
  ["2 x pow ( 1 + 2 ) right ² %", "2(x^((1+2))²)%|"],
  ["exp 3 right ²", "(e^3)²|"],
  ["2 ² ⁻¹ ²", "((2²)⁻¹)²|"],
  ["2 pow 3 right ² ²", "2^3²²|"],
  ["2 ³ sqrt 8", "2³×√8|"],
  ["x exp 2", "x×e^2|"],
  ["2 pow 3 ( 5 right 2", "2^(3(5))2|"],
  ["sqrt x right x", "√x×x|"],
  ["5 ÷ 3 ⌟ 1 tenpow 2", "5÷3⌟(1)10^2|"],
  ["frac 3 down 4 right pow 2", "(3/4)^2|"],
  ["2 ÷ frac 3 down 4", "2÷(3/4|)"],
  ["frac 1 down 2 right x", "1/2×x|"],
  ["frac 1 down ( 3 + 4 ) right 5", "1/(3+4)×5|"],
  ["1 ÷ sqrt 4 right 3", "1÷(√4)3|"],
  ["1 ÷ x frac 1 down 2", "1÷x(1/2|)"],
])("%s reads %s, as it is computed", (steps, text) => {
  expect(shown(typed(steps))).toBe(text);
});

test("what a template shows is what it means", () => {
  // The values tell the possible readings apart: `10 pow 2 right pow 3` is 10^(2^3) = 1e8, not
  // 100^3 = 1e6, and `3 pow 2 right !` is 9!, not 3^(2!) = 9.
  const cases: [steps: string, value: number][] = [
    ["mixed neg 1 right 1 right 2", -1.5],
    ["mixed 2 right 3 right 4", 2.75],
    ["3 e10 5 × 2", 600_000],
    ["2 e10 3 frac 4", 500],
    ["5 e10 neg 2 + 1", 1.05],
    ["logb 2 right 8", 3],
    ["10 pow 2 right pow 3", 1e8],
    ["e pow 2 right pow 3", 2980.9579870417],
    ["3 e10 2 right 4", 1200],
    ["3 pow 2 right !", 362_880],
    ["3 pow 2 right ² %", 0.81],
    ["2 ( 1 + 2 ) pow 2 right !", 725_760],
  ];
  for (const [steps, value] of cases) {
    const result = evaluateSource(typed(steps).linearize(), createEnv());
    // A result that isn't real passes `false` on, which fails the case; the steps name the row, as
    // all cases share one test.
    expect(result.k === "real" && result.v.toNumber(), steps).toBeCloseTo(value, 12);
  }
});

test("the textbook layout holds the cursor, groups and bases of powers", () => {
  const cursor = { t: "cursor" };
  // These rows use `row`, `sup` and `frac`, which are declared further down. That works inside the
  // callback, which runs after the module has loaded; a `test.each` table up here would read them
  // too early.
  const cases: [steps: string, layout: unknown][] = [
    ["1 + frac 2 down 3", row("1", "+", { t: "frac", n: "2", d: row("3", cursor) })],
    ["( 1 ) pow 2", { t: "sup", b: row("(", "1", ")"), e: row("2", cursor) }],
    ["12 pow 3 left left", { t: "sup", b: row("12", cursor), e: "3" }],
    ["12 left", row("1", cursor, "2")],
    // Computed as 2^(3^5), 2^(3²), (2²)^3, (e^2)^3 and (e^3)²; an exponent rises from the whole 2! or [1].
    ["2 pow 3 right pow 5", sup("2", sup("3", row("5", cursor)))],
    ["2 pow 3 right ²", row(sup("2", row("3", "²")), cursor)],
    ["2 ² pow 3", sup(row("(", row("2", "²"), ")"), row("3", cursor))],
    ["2 ³ sqrt 8", row("2", "³", " ", { t: "sqrt", c: row("8", cursor) })],
    ["2 ² ²", row(row("(", row("2", "²"), ")"), "²", cursor)],
    ["exp 2 right pow 3", sup(row("(", sup("e", "2"), ")"), row("3", cursor))],
    ["exp 3 right ²", row(row("(", sup("e", "3"), ")"), "²", cursor)],
    ["2 ! pow 3", sup(row("2", "!"), row("3", cursor))],
    ["[ 1 ] pow 2", sup(row("[", "1", "]"), row("2", cursor))],
    // Not 21¾, 2¾ and 210³; behind ÷ some models take 2(1¾) first.
    ["2 mixed 1 right 3 right 4", row("2", "×", row("1", frac("3", row("4", cursor))))],
    ["frac 3 down 4 home 2", row("2", cursor, "×", frac("3", "4"))],
    ["2 tenpow 3 right ²", row("2", "×", row("(", sup("10", "3"), ")"), "²", cursor)],
    [
      "8 ÷ 2 mixed 1 right 3 right 4",
      row("8", "÷", "2", row("(", row("1", frac("3", row("4", cursor))), ")")),
    ],
  ];
  for (const [steps, layout] of cases) expect(typed(steps).render(true).math, steps).toEqual(layout);
  const empty = new MathEditor();
  // A list with a single node is that node itself, not a row around it.
  expect(empty.render(true)).toEqual({ text: "", col: 0, math: cursor });
  expect(empty.render(false).math).toBe("□");
});

const row = (...c: unknown[]) => ({ t: "row", c });
const sup = (b: unknown, e: unknown) => ({ t: "sup", b, e });
const frac = (n: unknown, d: unknown) => ({ t: "frac", n, d });

test("variables are listed once, in the order met", () => {
  const editor = typed("x frac x");
  editor.insert(tokenItem("y", " Y ", "Y"));
  expect(editor.vars()).toEqual(["X", "Y"]);
  editor.clear();
  // The x in the first slot is the integrand's own variable and isn't listed, while the a in a
  // limit is.
  editor.insert(templateItem("int", [[tokenItem("x", " X ", "X")], [], [tokenItem("a", " A ", "A")]]));
  expect(editor.vars()).toEqual(["A"]);
});

test("stored items come back; damaged ones cost only themselves", () => {
  const items = typed("1 frac x right mixed 2").items();
  expect(readItems(JSON.parse(JSON.stringify(items)))).toEqual(items);
  // Every plain object inherits `toString`, so looking the kind up as a bare property would accept
  // it.
  const damaged = [{ k: "tok", d: 1 }, tokenItem("2"), { k: "tpl", kind: "toString", slots: [] }, null];
  expect(readItems(damaged)).toEqual([tokenItem("2")]);
  // A template of a known kind survives damaged slots and gets empty ones instead.
  expect(readItems([{ k: "tpl", kind: "frac", slots: [null] }])).toEqual([templateItem("frac")]);
});
