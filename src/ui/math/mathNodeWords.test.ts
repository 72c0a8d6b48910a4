/*
 * Checks the two ways a tree becomes words: mathNodeText for copying and mathNodeSpeech for screen
 * readers. The first table expects both results for a node, the second just the copied text of
 * rows in which a fraction has neighbours.
 */
import { expect, test } from "vitest";
import type { MathNode } from "../../base/mathNode.ts";
import { mathNodeSpeech } from "./mathNodeSpeech.ts";
import { mathNodeText } from "./mathNodeText.ts";

const third: MathNode = { t: "frac", n: "1", d: "3" };
const row = (...c: MathNode[]): MathNode => ({ t: "row", c });

// A case is a name, the node, the copied text and the spoken one. A row as exponent gets brackets,
// so "1" and "0" become x^(10); θ gets them too, because operand leaves no Greek letter but π
// bare.
test.each<[string, MathNode, string, string]>([
  ["a fraction", { t: "frac", n: "1", d: "2" }, "1/2", "1 over 2"],
  ["a sum over 2", { t: "frac", n: "a+b", d: "2" }, "(a+b)/2", "a plus b over 2"],
  ["a Greek numerator", { t: "frac", n: "θ", d: "π" }, "(θ)/π", "theta over pi"],
  ["an empty numerator", { t: "frac", n: "", d: "2" }, "/2", "over 2"],
  ["a square", { t: "sup", b: "x", e: "2" }, "x^2", "x squared"],
  ["a long exponent", { t: "sup", b: "x", e: row("1", "0") }, "x^(10)", "x to the power of 10"],
  ["a subscript", { t: "sub", b: "a", s: "n" }, "a_n", "a sub n"],
  [
    "a sum",
    row({ t: "sub", b: { t: "sup", b: "Σ", e: "4" }, s: row("x=", "1") }, "x"),
    "Σ_(x=1)^4x",
    "sum from x equals 1 to 4 of x",
  ],
  ["a square root", { t: "sqrt", c: "1+x" }, "√(1+x)", "square root of 1 plus x"],
  ["a cube root", { t: "root", i: "3", c: "27" }, "root(3, 27)", "root 3 of 27"],
  ["an absolute value", { t: "abs", c: "−5" }, "|−5|", "absolute value of minus 5"],
  ["an inverse", "x⁻¹", "x⁻¹", "x inverse"],
  ["an entry with its cursor", row("3×", { t: "cursor" }), "3×", "3 times"],
  ["a highlighted part alone", { t: "hl", c: "5" }, "", ""],
])("%s is copied and spoken", (_, node, text, speech) => {
  expect([mathNodeText(node), mathNodeSpeech(node)]).toEqual([text, speech]);
});

// Nested rows and an empty cursor must not hide that 2 and 1/3 touch, while the + in 2+1/3x needs
// no blank.
test.each<[MathNode, string]>([
  [row("2", third), "2 1/3"],
  [row(row("2"), { t: "cursor" }, row(third)), "2 1/3"],
  [row(third, "5"), "1/3 5"],
  [row(third, third), "1/3 1/3"],
  [row({ t: "sup", b: "2", e: "3" }, third), "2^3 1/3"],
  [row("2+", third, "x"), "2+1/3x"],
])("a fraction never runs into a digit beside it: %#", (node, text) => {
  expect(mathNodeText(node)).toBe(text);
});
