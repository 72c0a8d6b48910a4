/*
 * Checks what prettifyMath lays out and which values looksLikeMath accepts. read turns the React
 * tree into a short string without rendering it, so a case is just a text and its expected
 * drawing.
 */
import { isValidElement, type ReactNode } from "react";
import { expect, test } from "vitest";
import { looksLikeMath, prettifyMath } from "./prettifyMath.tsx";

/** What a drawing shows, in letters: F(n|d) a fraction, R(x) a radical, ^(x) and _(x) scripts, M(..) a matrix. */
function read(node: ReactNode): string {
  if (Array.isArray(node)) return node.map(read).join("");
  if (!isValidElement<Record<string, ReactNode>>(node)) return typeof node === "string" ? node : "";
  const { props, type } = node;
  // Views such as FractionView are still unrendered elements here, so they are told apart by their
  // props.
  if (typeof type === "function" && type.name !== "Fragment") {
    if (props.num) return `F(${read(props.num)}|${read(props.den)})`;
    if (props.body) return `R(${read(props.body)})`;
    if (props.sign) return ` ${String(props.sign)} `;
    return `${read(props.base)}${props.sup ? `^(${read(props.sup)})` : `_(${read(props.sub)})`}`;
  }
  const inner = read(props.children);
  // drawMatrix calls MatrixView as a plain function, so its span is already in the tree.
  return String(props.className) === "mmatrix" ? `M${inner}` : inner;
}

// In "3/4+1/2" the + has no blanks and stays in the run 4+1, which becomes a denominator; that
// fraction is then the numerator over 2.
test.each([
  ["1/2", "F(1|2)"],
  ["1 / 2", "F(1|2)"],
  ["1  /  2", "F(1|2)"],
  ["1,000/3", "F(1,000|3)"],
  ["3/4+1/2", "F(F(3|4+1)|2)"],
  ["sin(θ)/cos(θ)", "F(sin(θ)|cos(θ))"],
  ["2 1/3", "2 F(1|3)"],
  ["/2", "/2"],
  ["x^2y", "x^(2)y"],
  ["2^-3", "2^(-3)"],
  ["10^1,000", "10^(1,000)"],
  ["e^(2x)", "e^(2x)"],
  ["(x+1)^2", "(x+1)^(2)"],
  ["e^sin(x)", "e^(sin(x))"],
  ["2^(1/2)", "2^(F(1|2))"],
  ["x_1^2", "x_(1)^(2)"],
  ["log_2(8) = 3", "log_(2)(8) = 3"],
  ["m_e·v^2/2", "F(m_(e)·v^(2)|2)"],
  ["x_12!+a_(n+1)", "x_(12)!+a_(n+1)"],
  ["√(x+1)", "R(x+1)"],
  ["2√", "2√"],
  ["1+√3i", "1+R(3)i"],
  ["√2·√ab", "R(2)·R(ab)"],
  ["√πx²", "R(π)x²"],
  ["√x²", "R(x²)"],
  ["[[1,2],[3,4]]", "M1234"],
  ["[[1,2],[3]]", "[[1,2],[3]]"],
  ["(1+2", "(1+2"],
  ["5) + 1", "5) + 1"],
  [")", ")"],
  ["a - b", "a − b"],
  ["a-b", "a-b"],
  ["(√3/2, 1/2)", "(F(R(3)|2),F(1|2))"],
])("%s is laid out", (text, drawing) => {
  expect(read(prettifyMath(text))).toBe(drawing);
});

// Each passes the limit of 24 in its own way: 40 brackets, 40 slashes, 30 fractions in brackets,
// and nine brackets with nine slashes each, which add up to 81.
test.each([
  `${"(".repeat(40)}1/2${")".repeat(40)}`,
  "1/".repeat(40),
  `${"1/(".repeat(30)}x${")".repeat(30)}`,
  `${`(1${"/2".repeat(9)}+`.repeat(9)}x${")".repeat(9)}`,
])("text nested deeper than anyone writes stays plain: %s", (text) => {
  expect(read(prettifyMath(text))).toBe(text);
});

// A slash counts only behind a digit or a closing bracket, so km/h is no math.
test.each([
  ["x = 3", true],
  ["(2)/x", true],
  ["x²", true],
  ["km/h", false],
  ["plain words, 3.5", false],
  [17, false],
])("%s looks like math: %s", (value, math) => {
  expect(looksLikeMath(value)).toBe(math);
});
