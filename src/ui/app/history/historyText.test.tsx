/*
 * Checks how a calculation's text is prepared for drawing and for line breaks, and which results
 * count as values to use again. For the drawings, a helper renders the text to static markup and
 * folds its spans back into plain letters, so a table can state the expected fractions, exponents
 * and roots as strings. The other tests ask drawableText, HeardText and isValue directly.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { drawableText, HeardText, MathInline } from "../../math/index.ts";
import { isValue } from "./isValue.ts";

/** The drawing in letters: {n|d} a fraction, ^{x} an exponent, √{x} a root. A text that isn't drawn stays. */
function drawn(text: string): string {
  const drawable = drawableText(text);
  if (drawable === null) return text;
  const marks: Readonly<Record<string, string>> = {
    "mfrac-num": "{",
    "mfrac-den": "|",
    mfrac: "",
    msup: "^{",
    "msqrt-body": "√{",
  };
  // An end tag doesn't tell its class, so each opening span leaves its closing mark here. In 1/2
  // the numerator leaves an empty one and the denominator a brace, which gives {1|2}.
  const ends: string[] = [];
  return renderToStaticMarkup(<MathInline>{drawable}</MathInline>)
    .replace(/<svg.*?<\/svg>/g, "")
    .replace(/<(\/?)span(?: class="([^"]*)")?[^>]*>/g, (_, isEnd: string, name = "") => {
      if (isEnd) return ends.pop() ?? "";
      ends.push(["mfrac-den", "msup", "msqrt-body"].includes(name) ? "}" : "");
      return marks[name] ?? "";
    })
    .replace(/\s/g, "");
}

// Where both strings are equal, the text must come back as typed, as for 2^3^2. Repeated division
// nests from the left: 8/2/2 has the fraction 8/2 as its numerator.
test.each([
  ["6/2(1+2)", "{6|2}(1+2)"],
  ["1/2X", "{1|2}X"],
  ["1/2X^2/3", "{1|2}{X^{2}|3}"],
  ["12/18►Frac", "{12|18}►Frac"],
  ["1/sin(X)²+1", "{1|sin(X)²}+1"],
  ["1/Xsin⁻¹(X)", "1/Xsin⁻¹(X)"],
  ["2/X(3)", "{2|X}(3)"],
  ["2/X^2(3)", "{2|X^{2}}(3)"],
  ["1/√(2)√(3)", "{1|√{2}}×√{3}"],
  ["1/2*3", "{1|2}×3"],
  ["8/2/2", "{{8|2}|2}"],
  ["X⁻¹-1/⁻2", "X⁻¹−{1|⁻2}"],
  ["{1/2,300}", "{{1|2},300}"],
  ["(1/2(3", "(1/2(3"],
  ["3/4i", "{3|4}i"],
  ["2^3^2", "2^3^2"],
  ["2^3²", "2^3²"],
  ["X²^3", "X²^3"],
  ["2^XY", "2^{X}Y"],
  ["2^X(3)", "2^{X}(3)"],
  ["2^-(3)", "2^-(3)"],
  ["2^sin⁻¹(1)", "2^sin⁻¹(1)"],
  ["2^⁻sin(X)", "2^⁻sin(X)"],
  ["2^sin(X)Y", "2^{sin(X)}Y"],
  ["e^(2X)/3", "{e^{2X}|3}"],
  ["-5 ^ 2", "-5 ^ 2"],
  ["12/4 nCr 2", "12/4 nCr 2"],
  ["1/2:3/4", "1/2:3/4"],
  ["√3π/3", "{√{3}π|3}"],
  ["-1⌟1/2", "-1{1|2}"],
  ["7/4►n/d◄►Un/d", "{7|4}►n⁄d◄►Un⁄d"],
  ["3⌟4÷3⌟4", "3⌟4÷3⌟4"],
  ["[3/2 -1/2]]", "[{3|2}{-1|2}]]"],
  ["f(x):=x^2/3", "f(x)≔{x^{2}|3}"],
])("%s is drawn as it was computed", (text, drawing) => {
  expect(drawn(text)).toBe(drawing);
});

test("a decimal comma gets no gap behind it", () => {
  // The first two texts use the comma as decimal sign, and drawableText must answer null for them;
  // the others have a decimal point, so their comma separates values.
  const texts = ["FV=-85128,98", "(1,50 + 2,00)×3,00", "{1.5,2}=L₁", "round(1.25,1)×2"];
  expect(texts.filter((text) => drawableText(text) === null)).toEqual(texts.slice(0, 2));
});

test("a long line wraps before a sign, never inside a number", () => {
  const markup = renderToStaticMarkup(<HeardText>{"333.33+−2−1.5E-7+4ᴇ⁻3*(x)-5"}</HeardText>);
  const lines = markup.replace(/<\/?span[^>]*>/g, "").split("<wbr/>");
  expect(lines).toEqual(["333.33", "+−2", "−1.5E-7", "+4ᴇ⁻3", "*(x)", "-5"]);
});

test("signs between operands stand apart, signs of a number don't", () => {
  expect(drawableText("2x²-3 =-5")).toBe("2x² - 3 = -5");
  expect(drawableText("1.5E-7÷2.-E+1")).toBe("1.5E-7÷2. - E + 1");
});

// Letters right before ⁻ or a bracket pass as a function's name, as in sin⁻¹(x), while Done counts
// as a word.
test.each([
  ["-.5", true],
  ["1.5ᴇ⁻7", true],
  ["2√(3)/3+i", true],
  ["{1 2 3}", true],
  ["[[1 2]\n [3 4]]", true],
  ["sin⁻¹(x)", true],
  ["hFFFFFFFF", true],
  ["000000FF", true],
  ["[[1 2]", false],
  ["Done", false],
  ["x̄=2\nn=3", false],
  ["3\n5", false],
  ["", false],
])("%j can be used again: %s", (result, isUsable) => {
  expect(isValue(result)).toBe(isUsable);
});
