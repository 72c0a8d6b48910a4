/*
 * Tests factoring over the rationals together with its helpers: the search for rational roots, the
 * search for a factor through divisors of values, and Newton interpolation. Some tables compare
 * the text of the result, including the order of factors. The large products are instead
 * multiplied back and compared by coefficient, which doesn't depend on that order.
 */
import { expect, test } from "vitest";
import { rat, ratEq, ratText } from "../numbers/rational.ts";
import { fromQPoly, toQPoly } from "../polynomials/coefficients.ts";
import { FACTOR_PRIMES } from "../polynomials/modularPoly.ts";
import { polyDegree, polyEval, polyMul, polyPow, type QPoly } from "../polynomials/rationalPoly.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { toText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { factorQPoly } from "./factorQPoly.ts";
import { kroneckerFactor, newtonInterpolate } from "./interpolation.ts";
import { rationalRoots } from "./rationalRoots.ts";

const poly = (text: string): QPoly => toQPoly(autoSimplify(parse(text)), "x")!;
const text = (p: QPoly): string => toText(fromQPoly(p, "x"));

function factored(input: string): string {
  // The constant is always written first, even when it is 1. Constant polynomials have no factors,
  // so "0" and "7" show nothing else.
  const { c, fs } = factorQPoly(poly(input));
  return [ratText(c), ...fs.map(([f, m]) => (m === 1 ? text(f) : `(${text(f)})^${m}`))].join(" · ");
}

test("a polynomial falls into its irreducible factors, those of rational roots first", () => {
  const cases: [string, string][] = [
    ["0", "0"],
    ["7", "7"],
    ["x^4+1", "1 · x^4+1"],
    ["x^4-1", "1 · x+1 · x-1 · x^2+1"],
    ["2x^3-3x^2-3x+2", "1 · x+1 · 2*x-1 · x-2"],
    ["x^3*(x+1)^2", "1 · (x)^3 · (x+1)^2"],
    ["x^2/2-1/2", "1/2 · x+1 · x-1"],
    ["-3x^4-12", "-3 · x^2+2*x+2 · x^2-2*x+2"],
    ["(x^2+x+3)^2*(3x^3-x+5)/7", "1/7 · 3*x^3-x+5 · (x^2+x+3)^2"],
    // Splits into quadratics or less modulo every prime, and yet not at all over the rationals.
    ["x^8-40x^6+352x^4-960x^2+576", "1 · x^8-40*x^6+352*x^4-960*x^2+576"],
  ];
  for (const [input, result] of cases) expect(factored(input), input).toBe(result);
});

test("the factors of large products multiply back to them", () => {
  // The linear part has a root beyond the integers that a double holds exactly, so precision lost
  // on the way would show in the product.
  const parts = ["x^5+x+7", "x^6-3x+11", "2x^7+5x^3-1", "x-12345678901234567890", "x^4+4x^2+9"].map(poly);
  const product = parts.reduce(polyMul);
  const { c, fs } = factorQPoly(product);
  // The default sort compares as text, which is enough here because each degree has a single
  // digit.
  expect(fs.map(([f]) => polyDegree(f)).sort()).toEqual([1, 4, 5, 6, 7]);
  // Starts from the constant c, so a wrong constant fails the comparison as well.
  const back = fs.reduce<QPoly>((whole, [f, m]) => polyMul(whole, polyPow(f, m)), [c]);
  expect(back.every((coefficient, k) => ratEq(coefficient, product[k]!))).toBe(true);
});

test("a leading coefficient that rules out the usual primes doesn't hide the factors", () => {
  // The product of all the usual primes vanishes modulo each of them, so the degree would drop and
  // none can be used.
  const lead = FACTOR_PRIMES.reduce((product, p) => product * BigInt(p), 1n);
  expect(factorQPoly(polyMul([rat(5), rat(1), rat(0), rat(lead)], poly("x^3+7x^2+3"))).fs).toHaveLength(2);
});

// Roots are listed in ascending order and once each, whatever their multiplicity: the factor
// (x-3)^4 contributes a single 3.
test("rational roots", () => {
  const cases: [string, string][] = [
    ["0", ""],
    ["7", ""],
    ["x^2", "0"],
    ["6x^2+5x+1", "-1/2,-1/3"],
    ["(x-3)^4*(x^2+1)^3*(7x+2)^2*x", "-2/7,0,3"],
    ["x^3-2", ""],
    // Too many divisors to try them all.
    [`(x-${10n ** 40n})*(${3n ** 40n}x-1)*(x^2+x+1)`, `1/${3n ** 40n},${10n ** 40n}`],
  ];
  for (const [input, roots] of cases)
    expect(rationalRoots(poly(input)).map(ratText).join(), input).toBe(roots);
});

// A budget of 10 gives null although x^4+4 does have a factor of degree 2. The values 5, 5 and 4
// at 1, -1 and 0 have 2, 2 and 3 divisors, and with both signs at all but the first point that
// makes 2·4·6 = 48 combinations.
test("a factor is found from the divisors of values", () => {
  expect(text(kroneckerFactor(poly("x^4+4"), 2)!)).toBe("x^2+2*x+2");
  expect(kroneckerFactor(poly("x^4+1"), 2)).toBeNull();
  expect(kroneckerFactor(poly("x^4+4"), 2, 10)).toBeNull();
  const cubic = poly("x^3/2-x+5");
  // Four points determine a cubic, so interpolating its own values must give it back, with the
  // coefficient 1/2 intact. The points needn't be in order.
  const xs = [0, 1, -2, 3].map((x) => rat(x));
  expect(
    text(
      newtonInterpolate(
        xs,
        xs.map((x) => polyEval(cubic, x)),
      ),
    ),
  ).toBe(text(cubic));
});
