/*
 * Checks the reading, division, common divisors, square-free splitting and the integer and modular
 * arithmetic of polynomials. Formulas go in as text through the parser and simplifier and come
 * back through fromQPoly and toText, so a change in parsing, simplifying or printing can fail
 * these tests too. The integer and modular cases use coefficient arrays directly.
 */
import { expect, test } from "vitest";
import { type Rational, rat, ratText } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { toText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { coeffList, fromQPoly, toQPoly } from "./coefficients.ts";
import { bigModInverse, log10Abs, zPolyExactDiv, zPolyMul } from "./integerPoly.ts";
import { modPolyAdd, modPolyExtGcd, modPolyMul, modPolyPowMod } from "./modularPoly.ts";
import {
  polyContent,
  polyDivMod,
  polyEval,
  polyGcd,
  polyMul,
  polyPrimitive,
  type QPoly,
} from "./rationalPoly.ts";
import { squareFreeSplit } from "./squareFree.ts";

const poly = (text: string): QPoly => toQPoly(autoSimplify(parse(text)), "x")!;
const text = (p: QPoly): string => toText(fromQPoly(p, "x"));
const texts = (items: readonly Rational[]): string => items.map(ratText).join();

test("expressions are read as polynomials of one variable", () => {
  const read = (input: string, x = "x") =>
    coeffList(autoSimplify(parse(input)), x)
      ?.map(toText)
      .join("; ") ?? null;
  // In the product of two powers each factor is within the degree limit, but 30 + 31 = 61 is not.
  const cases: [string, string | null][] = [
    ["3x^2+y*x+1", "1; y; 3"],
    ["(x+a)*(x-a)", "-a^2; 0; 1"],
    ["sin(y)", "sin(y)"],
    ["x-x", "0"],
    ["x^61", null],
    ["(x+1)^30*(x+2)^31", null],
    ["1/x", null],
    ["√x", null],
    ["sin(x)", null],
  ];
  for (const [input, list] of cases) expect(read(input), input).toBe(list);
  // The root is free of x and so passes as a coefficient; the check for exact numbers in toQPoly
  // is what refuses it.
  expect(toQPoly(parse("√2*x"), "x")).toBeNull();
  expect(toQPoly(parse("0"), "x")).toEqual([]);
});

test("division, greatest common divisors and contents", () => {
  const [quotient, remainder] = polyDivMod(poly("x^4-3x+1"), poly("2x^2+1"));
  expect([text(quotient), text(remainder)]).toEqual(["x^2/2-1/4", "-3*x+5/4"]);
  expect(() => polyDivMod(poly("x"), [])).toThrow("DIVIDE BY 0");
  // Results are monic, so 3x + 1 against zero gives x + 1/3. The last pair shares x³ − 2 and x/7 +
  // 5 once each, and (x³ − 2)(x + 35) is the expected product.
  const gcds: [string, string, string][] = [
    ["x^2-1", "x-1", "x-1"],
    ["2x+2", "4x+4", "x+1"],
    ["x^2+1", "x+1", "1"],
    ["0*x", "3x+1", "x+1/3"],
    ["(x^3-2)^2*(x/7+5)*(x^5+x+1)", "(x^3-2)*(x/7+5)^3*(x^6-9)", "x^4+35*x^3-2*x-70"],
  ];
  for (const [a, b, gcd] of gcds) expect(text(polyGcd(poly(a), poly(b)))).toBe(gcd);
  // The numerators have the common divisor 2, the denominators the common multiple 3, and the
  // negative leading term gives the sign: −2/3.
  const p = poly("-2/3*x-4/3");
  expect([ratText(polyContent(p)), texts(polyPrimitive(p))]).toEqual(["-2/3", "2,1"]);
  expect(ratText(polyEval(poly("x^3-x/2+1"), rat(3, 2)))).toBe("29/8");
});

test("repeated factors are separated", () => {
  // The constant 3 is absent from the result because the split starts from the monic polynomial;
  // no factor has multiplicity 2, so that number is skipped.
  const parts = squareFreeSplit(poly("3*(x-1)*(x^2+2)^3*x^4"));
  expect(parts.map(([part, multiplicity]) => [text(part), multiplicity])).toEqual([
    ["x-1", 1],
    ["x^2+2", 3],
    ["x", 4],
  ]);
  expect(squareFreeSplit([rat(5)])).toEqual([]);
  expect(polyMul(poly("x"), [])).toEqual([]);
});

test("integer and modular polynomials", () => {
  // The leading coefficients divide, and null comes from the remainder 4 that is left at the end.
  expect(zPolyExactDiv([2n, 0n, 2n], [2n, 2n])).toBeNull();
  expect(zPolyExactDiv([-2n, 0n, 2n], [-1n, 1n])).toEqual([2n, 2n]);
  expect(zPolyMul([1n, 1n], [])).toEqual([]);
  const [a, b, p] = [[3, 0, 1, 5], [1, 2, 1], 17] as const;
  // Cofactors are checked by the identity they must satisfy, not by their own values.
  const [s, t] = modPolyExtGcd(a, b, p);
  expect(modPolyAdd(modPolyMul(s, a, p), modPolyMul(t, b, p), p)).toEqual([1]);
  // x^(p^2) = x modulo an irreducible polynomial of degree 2.
  expect(modPolyPowMod([0, 1], 49n, [1, 0, 1], 7)).toEqual([0, 1]);
  expect((bigModInverse(12345n, 10n ** 20n + 39n) * 12345n) % (10n ** 20n + 39n)).toBe(1n);
  expect(log10Abs(-(2n ** 133n))).toBeCloseTo(133 * Math.log10(2), 12);
});
