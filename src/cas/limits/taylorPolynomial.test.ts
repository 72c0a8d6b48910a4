/*
 * Checks Taylor polynomials as printed text and the errors thrown where none exists. The helper
 * expands in x, about 0 unless a centre is given. Strings are compared, so the order of the powers
 * and the unexpanded (x-1) count too.
 */
import { expect, test } from "vitest";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { toText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { taylorPolynomial, taylorTerms } from "./taylorPolynomial.ts";

const read = (text: string) => autoSimplify(parse(text));
const taylor = (f: string, order: number, centre = "0") =>
  toText(taylorPolynomial(read(f), "x", order, read(centre)));

test("polynomials that follow a function near a place", () => {
  // The kink of abs(x) is at 0, so about 1 the coefficients are 1 and 1, and 1 + (x − 1) prints as
  // x.
  const cases: [f: string, order: number, centre: string, result: string][] = [
    ["sin(x)", 5, "0", "x^5/120-x^3/6+x"],
    ["sin(x)", 0, "0", "0"],
    ["tan(x)", 7, "0", "17*x^7/315+2*x^5/15+x^3/3+x"],
    ["cos(a*x)", 4, "0", "a^4*x^4/24-a^2*x^2/2+1"],
    ["sin(x)/x", 4, "0", "x^4/120-x^2/6+1"],
    ["ln(x)", 3, "1", "(x-1)^3/3-(x-1)^2/2+x-1"],
    ["e^x", 2, "1", "e*(x-1)^2/2+(x-1)*e+e"],
    ["abs(x)", 3, "1", "x"],
    // At a pole, negative powers lead.
    ["1/x^2", 1, "0", "1/x^2"],
    ["1/sin(x)", 3, "0", "7*x^3/360+x/6+1/x"],
  ];
  for (const [f, order, centre, result] of cases)
    expect(taylor(f, order, centre), `${f} at ${centre}`).toBe(result);
  // The coefficients are 2^k/k!, and the last is 8/6 = 4/3.
  expect(taylorTerms(read("e^(2x)"), "x", 3, read("0")).map(toText)).toEqual(["1", "2", "2", "4/3"]);
});

test("functions without such a polynomial", () => {
  // The last rows cross a limit: 1/x^7 has a pole above order 6, and 31 is above the highest order
  // of 30.
  const cases: [f: string, order: number, centre: string, message: string][] = [
    ["abs(x)", 3, "0", "Domain error"],
    ["√(x^2+x^4)", 3, "0", "Domain error"],
    ["floor(x)", 2, "1", "Domain error"],
    ["piecewise(x,x<0,x^2)", 2, "0", "Domain error"],
    ["ln(x)", 2, "0", "Domain error"],
    ["√x", 2, "0", "Domain error"],
    ["e^(1/x)", 2, "0", "Domain error"],
    ["1/x^7", 2, "0", "Domain error"],
    ["ln(x)", 2, "-1", "Non-real result"],
    ["x", 31, "0", "Argument error"],
  ];
  for (const [f, order, centre, message] of cases)
    expect(() => taylor(f, order, centre), `${f} at ${centre}`).toThrow(message);
});
