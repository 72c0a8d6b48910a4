/*
 * Checks how texts with markup are split, how TeX becomes plain text, and what a search gets from
 * the two together.
 */
import { expect, test } from "vitest";
import { manualPlainText, sectionText, splitManualText, texToPlain } from "./manualText.ts";

test("markup is told from text", () => {
  // Two spaces between key ids separate them like one, while empty braces and openers without an
  // end fall through into the text.
  expect(splitManualText("{{2nd  sin}}\\(x^2\\) then {{}} and {{ and \\(")).toEqual([
    { keys: ["2nd", "sin"] },
    { math: "x^2" },
    { text: " then {{}} and {{ and \\(" },
  ]);
  expect(splitManualText("a \\( x\n+1 \\) b")).toEqual([{ text: "a " }, { math: "x\n+1" }, { text: " b" }]);
  expect(splitManualText("")).toEqual([]);
});

// The second row needs fractions replaced before roots, because the root's pattern accepts no
// braces inside its own.
test.each([
  ["\\frac{1}{2}", "(1)/(2)"],
  ["\\sqrt{\\frac{1}{2}}", "√((1)/(2))"],
  ["x^{2} \\\\[0.8em] y", "x^2 y"],
  ["\\left( x \\right)", "( x )"],
  ["a \\leq b \\qquad c \\neq d", "a ≤ b c ≠ d"],
  ["\\int_0^\\infty \\mathrm{d}x \\to \\pi \\times \\sin \\theta", "∫_0^∞ dx → π × sin θ"],
])("%s reads %s", (tex, plain) => {
  expect(texToPlain(tex)).toBe(plain);
});

test("a search finds keys by their legends, and captions without their markup", () => {
  expect(manualPlainText("ti84", "Press {{2nd sin}} for \\(x^{2}\\).")).toBe("Press 2nd [sin⁻¹] for x^2.");
  const section = {
    id: "s",
    title: "S",
    blocks: [{ math: "\\pi r^{2}", caption: "With {{2nd pow}}" }, { see: ["algebra"] }],
  };
  expect(sectionText("ti84", section)).toBe("π r^2 With 2nd [π]");
});
