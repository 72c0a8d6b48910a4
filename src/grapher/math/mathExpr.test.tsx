/*
 * Checks the typesetting of whole lines by rendering them to static markup and reducing that to
 * its visible signs. The order follows the markup, which is why an upper limit stands before its
 * Σ.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { MathExpr } from "./MathExpr.tsx";

/** The signs in reading order, with "/" for a fraction's rule and "^" before an exponent. */
function signsOf(text: string): string {
  const markup = renderToStaticMarkup(<MathExpr text={text} userFns={new Set(["f"])} />);
  // The two marks must go in before the remaining tags are stripped, and &lt; is decoded last, or
  // the sign in x<0 would be taken for the start of a tag.
  return markup
    .replace(/<span class="gm-den-part">/g, "/")
    .replace(/<sup[^>]*>/g, "^")
    .replace(/<[^>]*>/g, "")
    .replace(/&lt;/g, "<")
    .replace(/&gt;/g, ">");
}

// The long rows probe the nesting limits: 60 fractions exceed 50 boxes and 900 factors exceed 200
// terms, so both stay as typed, while 100 factors are still typeset with dots.
test.each([
  ["2x", "2x"],
  ["x*2", "x·2"],
  ["(a+b)/(c-d)", "a+b/c−d"],
  ["(a+b)^2", "(a+b)^2"],
  ["2^(x+1)", "2^x+1"],
  ["y=-2x+5", "y=−2x+5"],
  ["3-(-2x)+(-2x)", "3−(−2x)+(−2x)"],
  ["a+(-b+c)", "a+(−b+c)"],
  ["x(-2)y", "x(−2)y"],
  ["(-sin(x))y", "(−sinx)y"],
  ["(-2)^x", "(−2)^x"],
  ["a-(b+c)", "a−(b+c)"],
  ["a+(b+c)", "a+b+c"],
  ["-(x^2)", "−x^2"],
  ["-(a+b)", "−(a+b)"],
  ["sin(x)", "sinx"],
  ["sin(2x)", "sin(2x)"],
  ["sin(x)^2", "(sinx)^2"],
  ["2sin(x)*3", "(2sinx)·3"],
  ["sin(x)cos(x) {x>0}", "sinxcosx{x>0}"],
  ["int(t,t,0,x)^2", "(x∫0tdt)^2"],
  ["f'(x)", "f′(x)"],
  ["y(x)=2x", "y(x)=2x"],
  ["(1.6E-19)^2x+1E25", "(1.6·10^−19)^2x+1·10^25"],
  ["y=x^2 {x>0}", "y=x^2{x>0}"],
  ["{x<0: -x, x}", "{−xx<0xotherwise"],
  ["sum(n^2,n,1,10)", "10Σn=1n^2"],
  ["(x", "(x"],
  [`x${"/2".repeat(60)}`, `x${"/2".repeat(60)}`],
  [`x${"*2".repeat(100)}`, `x${"·2".repeat(100)}`],
  [`x${"*2".repeat(900)}`, `x${"*2".repeat(900)}`],
])("%s is typeset as %s", (text, signs) => {
  expect(signsOf(text)).toBe(signs);
});
