/*
 * Pins the printed text of limits, row by row: a function of x and a point are read, handed to
 * computeLimit with a side, and the answer is compared as text. Three outcomes are kept apart: a
 * value or ±∞, undef where no limit exists, and the limit call itself where nothing can be told.
 * The complex mode and the angle unit are switched around whole checks, so reading and searching
 * both see them.
 */
import { expect, test } from "vitest";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { toText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { callOf, flt, sym } from "../tree/expr.ts";
import { withSettings } from "../tree/settings.ts";
import { substitute } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { computeLimit } from "./computeLimit.ts";

/**
 * Simplifies before the limit is taken, so a call that comes back shows the simplified form:
 * x*(1+sin(x)) returns as x*(sin(x)+1).
 */
const read = (text: string) => autoSimplify(parse(text));

/**
 * Side −1 approaches from below, 1 from above, and 0 from both.
 */
type Case = [f: string, point: string, side: -1 | 0 | 1, result: string];

function check(cases: readonly Case[]): void {
  for (const [f, point, side, result] of cases)
    expect(toText(computeLimit(read(f), "x", read(point), side)), `${f} at ${point}, side ${side}`).toBe(
      result,
    );
}

test("a value, approached from both sides or from one", () => {
  check([
    ["x^2+1", "3", 0, "10"],
    ["(x^2-1)/(x-1)", "1", 0, "2"],
    ["sin(x)/x", "0", 0, "1"],
    ["x*cot(x)", "0", 0, "1"],
    ["(x-sin(x))/x^3", "0", 0, "1/6"],
    ["(sin(tan(x))-tan(sin(x)))/x^7", "0", 0, "-1/30"],
    ["1/x-1/(e^x-1)", "0", 0, "1/2"],
    ["(1+x)^(1/x)", "0", 0, "e"],
    ["(π-2x)*tan(x)", "π/2", 0, "2"],
    ["acos(x)/√(1-x)", "1", -1, "√2"],
    ["x*ln(x)", "0", 1, "0"],
    ["x*sin(1/x)", "0", 0, "0"],
    ["e^(1/x)", "0", -1, "0"],
    ["floor(x)", "2", -1, "1"],
    ["piecewise(x^2,x<1,2x)", "1", -1, "1"],
    // Functions that are real on one side only.
    ["√x", "0", 0, "0"],
    ["1/√x", "0", 0, "∞"],
    ["√x*e^(1/x)", "0", 0, "∞"],
    ["integral(sin(t^2),t,0,x)/x^3", "0", 0, "1/3"],
    ["x^(1/3)", "0", -1, "0"],
    ["√x", "10^(-12)", -1, "1/1000000"],
    ["(√(t+x-273)-√(t-273))/x", "0", 0, "1/(2*√(t-273))"],
  ]);
});

// The call comes back here, not undef. √(-x^2) is real at 0 alone, so neither side has values to
// follow.
test("a side without real values has no limit", () => {
  check([
    ["√x", "0", -1, "limit(√x,x,0,-1)"],
    ["√(x-a)", "a", -1, "limit(√(x-a),x,a,-1)"],
    ["asin(x)", "1", 1, "limit(sin⁻¹(x),x,1,1)"],
    ["√(-x^2)", "0", 0, "limit(√(-x^2),x,0)"],
    ["ln(x)-e^(-x)", "-∞", 0, "limit(ln(x)-e^(-x),x,-∞)"],
    ["ln(x)*e^x", "-∞", 0, "limit(ln(x)*e^x,x,-∞)"],
  ]);
  // With complex values allowed, √x left of 0 is imaginary and shrinks to 0.
  withSettings({ complex: "rect" }, () => check([["√x", "0", -1, "0"]]));
});

// For large x, √(x^2+x) is x+1/2 plus terms that vanish, so taking x away leaves 1/2.
test("far out, the fastest growth decides", () => {
  check([
    ["(3x^2+1)/(2x^2-x)", "∞", 0, "3/2"],
    ["√(x^2+x)-x", "∞", 0, "1/2"],
    ["√(4x^2+x)+2x", "-∞", 0, "-1/4"],
    ["x*(√(x^2+1)-x)", "∞", 0, "1/2"],
    ["(1+2/x)^(3x)", "∞", 0, "e^6"],
    ["x^100*e^(-x)", "∞", 0, "0"],
    ["(3^x+5^x)^(1/x)", "∞", 0, "5"],
    ["ln(2x+1)-ln(3x+2)", "∞", 0, "ln(2/3)"],
    ["e^(x+e^(-x))-e^x", "∞", 0, "1"],
    ["ln(ln(x))/ln(x)", "∞", 0, "0"],
    ["x!/(x^x*e^(-x)*√x)", "∞", 0, "√2*√π"],
    // Waves and steps stay within bounds.
    ["x^2-x+sin(x)", "∞", 0, "∞"],
    ["floor(x)/x", "∞", 0, "1"],
    ["sin(√(x+1))-sin(√x)", "∞", 0, "0"],
    ["(-1)^x/x", "∞", 0, "0"],
  ]);
});

// 1/x falls to −∞ on the left of 0 and rises to ∞ on the right, so the sides disagree; sin(1/x)
// fails differently, by never settling.
test("where there is no limit", () => {
  check([
    ["1/x", "0", 0, "undef"],
    ["abs(x)/x", "0", 0, "undef"],
    ["floor(x)", "2", 0, "undef"],
    ["piecewise(x^2,x<1,2x)", "1", 0, "undef"],
    ["sin(1/x)", "0", 0, "undef"],
    ["x*sin(x)", "∞", 0, "undef"],
    ["tan(x)", "∞", 0, "undef"],
    ["x-floor(x)", "∞", 0, "undef"],
  ]);
});

// The answer a/2 holds for either sign of a, whereas -a*x goes to ∞ or −∞ depending on it.
test("a symbol may have any sign, and what depends on it stays as entered", () => {
  check([
    ["-a*x", "∞", 0, "limit(-a*x,x,∞)"],
    ["e^(-s*x)", "∞", 0, "limit(e^(-s*x),x,∞)"],
    ["a/x", "0", 1, "limit(a/x,x,0,1)"],
    ["x^a", "0", 1, "limit(x^a,x,0,1)"],
    ["floor(x)", "a", 0, "limit(floor(x),x,a)"],
    ["x*(1+sin(x))", "∞", 0, "limit(x*(sin(x)+1),x,∞)"],
    ["√(x^2+a*x)-x", "∞", 0, "a/2"],
    ["(x^2-a^2)/(x-a)", "a", 0, "2*a"],
    ["(a^2+1)*x", "∞", 0, "∞"],
  ]);
  expect(toText(computeLimit(read("(tan(x+h)-tan(x))/h"), "h", read("0")))).toBe("1/(cos(x))^2");
  const unknown = callOf("f", [sym("x")]);
  expect(toText(computeLimit(unknown, "x", read("2")))).toBe("limit(f(x),x,2)");
});

test("degrees, decimals and numbers without a name", () => {
  withSettings({ angle: "DEG" }, () => {
    check([
      ["sin(x)/x", "0", 0, "π/180"],
      ["atan(x)", "∞", 0, "90"],
    ]);
  });
  // With h = 0.1 the quotient equals x+0.1, which gives 0.2 at the point; the float in the input
  // makes the answer a float too.
  const slope = substitute(parse("(x^2-h^2)/(x-h)"), new Map([["h", flt(0.1)]]));
  expect(toText(computeLimit(slope, "x", flt(0.1)))).toBe("0.2");
  // The slope of x! at 0 is −γ.
  expect(evalReal(computeLimit(read("(x!-1)/x"), "x", read("0")))).toBeCloseTo(-0.5772156649, 8);
});
