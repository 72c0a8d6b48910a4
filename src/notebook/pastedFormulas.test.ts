/*
 * Pins down how copied formulas, in LaTeX or with Markdown signs, turn into the lines that a math
 * cell reads, and which ones have to stay untouched because they can't be read.
 */
import { expect, test } from "vitest";
import { pastedFormulas } from "./pastedFormulas.ts";

// Brackets around a power go just where the meaning survives: e^(x)y and 2^(3)4 keep theirs, as
// e^xy and 2^34 would be other powers.
test.each([
  [String.raw`\( \frac{1}{2} \cdot 3 \)`, "( ((1)/(2)) * 3 )"],
  [String.raw`\(x^2\)`, "(x^2)"],
  [String.raw`a\(b+c)`, String.raw`a\(b+c)`],
  [String.raw`$\sin^2 x + \log_{2}(8)$`, "sin(x)^2 + log(8,2)"],
  [String.raw`\int_0^1 x^{2}\,dx`, "integral((x^2), x, 0, 1)"],
  [String.raw`\int x^2 dx`, "integral(x^2,x)"],
  [String.raw`\sin^{-1}(x)\log_2 8`, "arcsin(x) log(8,2)"],
  [String.raw`\ln 2 + \cos 2\theta`, "ln(2) + cos(2 theta)"],
  [String.raw`\cos^{2}x+\tan^{-1}x`, "cos(x)^2+ arctan(x)"],
  ["x_{1}x_{2}", "x_1 x_2"],
  ["e^{-x^{2}}", "e^(-x^2)"],
  ["e^{x}y+2^{3}4", "e^(x)y+2^(3)4"],
  ["**2**3**", "2^3"],
  ["1. 3 × 4\n2. 5²", "3 × 4\n5²"],
  ["{1,2}^{3,4}", "{1,2}^{3,4}"],
  // A word for these would be a factor, so they stay and are refused.
  [String.raw`\frac{d}{dx} x^2`, String.raw`\frac{d}{dx} x^2`],
  [String.raw`\sum k`, String.raw`\sum k`],
  [String.raw`\lim_{x \to 0} x`, String.raw`\lim_{x \to 0} x`],
])("%s arrives as %s", (copied, line) => {
  expect(pastedFormulas(copied)).toBe(line);
});
