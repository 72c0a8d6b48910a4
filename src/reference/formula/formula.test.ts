/*
 * Pins down how formula text is read, computed, refilled with values and turned into calculator
 * keys. Most cases are tables of text and expected result, run through the functions of index.ts
 * and inAngleUnit. The expected key lists are exact, so a changed label in a key family shows up
 * here.
 */
import { expect, test } from "vitest";
import type { AngleUnit } from "../../machines/screen.ts";
import { inAngleUnit } from "./angleUnits.ts";
import { compileFormula, exprNumber, formulaKeystrokes, substituteValues } from "./index.ts";

/**
 * Ten significant digits hide the last bits of double arithmetic, so that atan(3/4)*180/π can be
 * compared with 36.86989765. Infinity and NaN pass through toPrecision and Number unchanged.
 */
const computed = (text: string, values = {}) => Number(compileFormula(text)(values).toPrecision(10));

// A sign binds more loosely than a power, so -2^2 is -(2^2), and powers group from the right:
// 2^3^2 is 2^9.
test.each([
  ["-2^2", -4],
  ["2^-1", 0.5],
  ["2^3^2", 512],
  ["8/2/2", 2],
  ["-2*3+10", 4],
  ["0.1+0.2", 0.3],
  ["atan(3/4)*180/π", 36.86989765],
  ["sin(360*π/180)", 0],
  ["tan(90*π/180)", Number.POSITIVE_INFINITY],
  ["sqrt(0-1)", Number.NaN],
  ["1/0", Number.POSITIVE_INFINITY],
])("%s is %d", (text, value) => {
  // toBe compares as Object.is does: NaN equals NaN, but -0 would fail where 0 is expected.
  expect(computed(text)).toBe(value);
});

// Negative values get parentheses, and tiny ones are written without an exponent. With a blank
// before its parenthesis, sqrt is a variable without a value and becomes 0, as does the infinite
// x.
test.each([
  ["a^2+b", { a: 3, b: -1.5 }, "3^2+(-1.5)"],
  ["a*b", { a: 2.3000000000000003, b: 1e-7 }, "2.3*0.0000001"],
  ["sqrt (4)-x", { x: 1 / 0 }, "0(4)-0"],
])("%s with its values put in", (text, values, expected) => {
  expect(substituteValues(text, values)).toBe(expected);
});

// Arguments of sin, cos and tan are converted on the way in, results of asin on the way out.
test.each<[string, AngleUnit, AngleUnit, string]>([
  ["2*sin(60)/tan(45)", "DEG", "RAD", "2*sin((60)*π/180)/tan((45)*π/180)"],
  ["180-asin(2*sin(30)/3)", "DEG", "RAD", "180-(asin(2*sin((30)*π/180)/3)*180/π)"],
  ["n/tan(π/(2*3))", "RAD", "GRAD", "n/tan((π/(2*3))*200/π)"],
  ["cos(60)", "DEG", "DEG", "cos(60)"],
])("%s, written in %s, for a calculator in %s", (text, written, calculator, expected) => {
  expect(inAngleUnit(text, written, calculator)).toBe(expected);
});

// Twelve significant digits are kept, and NaN gives an empty text.
test.each([
  [1e-7 / 3, "0.0000000333333333333"],
  [-2.5e21, "(-2500000000000000000000)"],
  [Number.NaN, ""],
])("%d is sent to the calculator as %s", (value, text) => {
  expect(exprNumber(value)).toBe(text);
});

// The loop compiles and evaluates inside one function, so an error at either stage counts. The
// name "constructor" is one that {} inherits, and it must still count as missing.
test("what can't be read or computed is an error", () => {
  expect(() => compileFormula("2 # 3")).toThrow('Unexpected character "#" in "2 # 3"');
  expect(() => compileFormula("(2+3")).toThrow("Mismatched parentheses");
  expect(() => formulaKeystrokes("2+3)")).toThrow("Mismatched parentheses");
  for (const text of ["", "+2", "2**3", "1.2.3", "sqrt (4)", "constructor"])
    expect(() => compileFormula(text)({}), text).toThrow();
});

test.each([
  ["π*3^2", "2nd [π] | × | 3 | x² | ENTER", "SHIFT π | × | 3 | x² | =", "g π | 3 | g x² | ×"],
  [
    "4/3*π*3^3",
    "4 | ÷ | 3 | × | 2nd [π] | × | 3 | ^ | 3 | ENTER",
    "4 | ÷ | 3 | × | SHIFT π | × | 3 | SHIFT x²  [x³] | =",
    "4 | ENTER | 3 | ÷ | g π | × | 3 | ENTER | 3 | yˣ | ×",
  ],
  ["1-(-4)", "1 | − | ( | (−) | 4 | ) | ENTER", "1 | − | ( | (−) | 4 | ) | =", "1 | ENTER | 4 | CHS | −"],
  // Digits after a changed sign would go on with the same number.
  ["(-3)*4", "( | (−) | 3 | ) | × | 4 | ENTER", "( | (−) | 3 | ) | × | 4 | =", "3 | CHS | ENTER | 4 | ×"],
  // The cursor leaves roots and exponents.
  [
    "sqrt(2^4)+2^(3^5)-1",
    "2nd [√] | 2 | ^ | 4 | ) | + | 2 | ^ | ( | 3 | ^ | 5 | ) | − | 1 | ENTER",
    "√ | 2 | ^ | 4 | ▶ | ▶ | + | 2 | ^ | ( | 3 | ^ | 5 | ▶ | ) | ▶ | − | 1 | =",
    "2 | ENTER | 4 | yˣ | √x | 2 | ENTER | 3 | ENTER | 5 | yˣ | yˣ | + | 1 | −",
  ],
])("keys of %s", (text, classic, natural, rpn) => {
  // One call gives the lists of all three families, in the order of the table's columns.
  const keys = formulaKeystrokes(text);
  expect(keys.classic.join(" | ")).toBe(classic);
  expect(keys.natural.join(" | ")).toBe(natural);
  expect(keys.rpn.join(" | ")).toBe(rpn);
});

test("a formula too deep for four stack levels begins with its deeper side", () => {
  // Keyed as read, this would take six levels. The two outer subtractions therefore start with
  // their right side and swap with x⇄y; 3-(4-(5-6)) fits into four as it stands.
  const { rpn } = formulaKeystrokes("1-(2-(3-(4-(5-6))))");
  expect(rpn.join(" ")).toBe("3 ENTER 4 ENTER 5 ENTER 6 − − − 2 x⇄y − 1 x⇄y −");
});
