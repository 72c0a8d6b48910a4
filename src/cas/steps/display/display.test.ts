/*
 * Checks how states with written-out markers print as text, and which part of a displayed step
 * gets highlighted. States are built from marker constructors or parsed from typed text and
 * compared as strings.
 */
import { expect, test } from "vitest";
import { parse } from "../../text/parser.ts";
import { exactNum, powOf, sumOf, sym } from "../../tree/expr.ts";
import { boundsOf, fractionOf, groupOf, minusOf, plusMinusOf, timesOf } from "./markers.ts";
import { markFocus } from "./markFocus.ts";
import { nodeText, stepMath, stepText } from "./stepText.ts";

const x = sym("x");
const [one, two] = [exactNum(1), exactNum(2)];

test.each([
  [minusOf(powOf(x, two), one), "x^2-1"],
  [timesOf(two, x, groupOf(exactNum(-3))), "2·x·(-3)"],
  [plusMinusOf(two), "±2"],
  [plusMinusOf(x, one), "x±1"],
  [powOf(groupOf(sumOf([x, one])), two), "(x+1)^2"],
  [boundsOf(fractionOf(powOf(x, two), two), exactNum(0), two), "[(x^2)/2]^2_0"],
  [parse("√(x)=(x+1)/2 and y=|x|"), "√x=(x+1)/2, y=|x|"],
  [parse("x^2-(-7x)=0"), "x^2-(-7·x)=0"],
  [sumOf([fractionOf(one, two), timesOf(exactNum(-3), x)]), "1/2+(-3)·x"],
  [parse("integral(1/x,x,1,2)"), "∫^2_1 1/x dx"],
])("a written-out form %# is laid out as on the board", (state, expected) => {
  expect(stepText(state)).toBe(expected);
});

// The columns are the title, the displayed state, the part to find and the state with that part in
// braces.
test.each([
  ["a number stands last where it is the result", "2+x=2", "2", "2+x={2}"],
  ["a larger part is marked where it stands first", "x=2 or x=2", "x=2", "{x=2} or x=2"],
  ["some terms of a longer sum", "a+b+c+d", "b+c", "a+{b+c}+d"],
  ["a denominator", "1/(x+1)", "x+1", "1/{x+1}"],
])("%s", (_, state, target, expected) => {
  const marked = markFocus(stepMath(parse(state)), stepMath(parse(target)));
  // The trip through JSON visits nodes at any depth and turns each highlight into a row with
  // braces around its content, so that the mark can be read in plain text.
  const shown = (node: unknown): unknown =>
    JSON.parse(JSON.stringify(node), (_key, value) =>
      value?.t === "hl" ? { t: "row", c: ["{", value.c, "}"] } : value,
    );
  // The marked denominator is printed with parentheses around the braces, which are taken off
  // before comparing.
  expect(nodeText(shown(marked) as never).replace("({x+1})", "{x+1}")).toBe(expected);
});

test("of equal parts the one that just changed is marked", () => {
  // A 1 stands in the numerator and in the denominator. A single token is usually marked where it
  // stands last, but the line before had z in the numerator, so the first 1 is the place where the
  // lines begin to differ.
  const shown = markFocus(stepMath(parse("(1+y)/(x-1)")), "1", stepMath(parse("(z+y)/(x-1)")));
  expect(JSON.stringify(shown)).toContain('[{"t":"hl","c":"1"},"+","y"]');
});
