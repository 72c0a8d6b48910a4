/*
 * Pins where one formula ends and the next begins when several lines are pasted. Expected formulas
 * are separated by |, and the lines that make up one formula by a blank.
 */
import { expect, test } from "vitest";
import { pastedLines } from "./pastedLines.ts";

// For example, x²-4 below y=2x+1 begins a formula, but x+1 below a lone 2 does not: that 2 may be
// an exponent.
test.each([
  ["f(x)=2x+1\ng(x)=x²", "f(x)=2x+1 | g(x)=x²"],
  ["2x+3y=7\r\n\r\n-x+y=1\r\n", "2x+3y=7 | -x+y=1"],
  ["f(x)=x²\n- 4x\n+3\ng(x)=(x-1)\n(x+2)", "f(x)=x² - 4x +3 | g(x)=(x-1) (x+2)"],
  ["f(x)=x\n2\n−4x+3", "f(x)=x 2 −4x+3"],
  ["f(x)={x<1: x-1,\nx≥1: x+1}", "f(x)={x<1: x-1, x≥1: x+1}"],
  ["y=(x<0)(2x)\n+(x≥0)(3x)", "y=(x<0)(2x) +(x≥0)(3x)"],
  ["0 <\nx < 3", "0 < x < 3"],
  ["y\n= 2x", "y = 2x"],
  ["2x+1\nx²-4\n-x+3\n(2cos t, sin t)", "2x+1 | x²-4 | -x+3 | (2cos t, sin t)"],
  ["x²\n- 4x", "x² - 4x"],
  ["x\n2\n−4x+3", "x 2 −4x+3"],
  ["(x+1\n+2)(x-1)", "(x+1 +2)(x-1)"],
  ["y=2x+1\nx²-4\n(1, 2)\n(3, 4)", "y=2x+1 | x²-4 | (1, 2) | (3, 4)"],
  ["f(x)=x\n2\nx+1", "f(x)=x 2 x+1"],
  ["y=sin\n2x", "y=sin 2x"],
  ["1. y=x²\n2. -x+3", "y=x² | -x+3"],
  ["• f(x)=x²\n• (x+2)", "f(x)=x² | (x+2)"],
  ["1. f(x)=x²\n- 4x\n2. x+3", "1. f(x)=x² - 4x | 2. x+3"],
  ["2x+1", "2x+1"],
])("%j holds %s", (text, formulas) => {
  expect(pastedLines(text).join(" | ")).toBe(formulas);
});
