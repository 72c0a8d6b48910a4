/*
 * Checks indefinite integrals in three ways. A table of pairs fixes the exact text of the result,
 * a long list of integrands is integrated, differentiated back and compared by number, and a short
 * list has to give null. The table guards the form a reader sees, while the comparison by number
 * accepts whatever form comes out and so suits integrands whose result has no obvious best form.
 */
import { expect, test } from "vitest";
import "../solve/solveZero.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { toText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { type AngleMode, withSettings } from "../tree/settings.ts";
import { evalReal } from "../values/evaluate.ts";
import { antiderivative } from "./antiderivative.ts";
import { differentiate } from "./differentiate.ts";

const read = (text: string) => autoSimplify(parse(text));

test("standard integrals show their textbook form", () => {
  const cases: [string, string][] = [
    ["5", "5*x"],
    ["(2x+1)^3", "(2*x+1)^4/8"],
    ["1/(3x-1)", "ln(|3*x-1|)/3"],
    ["x^n", "x^(n+1)/(n+1)"],
    ["2^x", "2^x/ln(2)"],
    ["1/√(4-x^2)", "sin⁻¹(x/2)"],
    ["1/(x^2+1)", "tan⁻¹(x)"],
    ["2x/(x^2+1)", "ln(x^2+1)"],
    ["tan(x)^2", "-x+tan(x)"],
    ["x*e^x", "(x-1)*e^x"],
    ["2x*cos(x^2)", "sin(x^2)"],
    ["x/(x^4+1)", "tan⁻¹(x^2)/2"],
    ["1/(1+cos(x))", "tan(x/2)"],
    ["cos(x)/(1+cos(x))", "x-tan(x/2)"],
    ["1/(x^2+a^2)", "tan⁻¹(x/a)/a"],
    ["√x/(1+x)", "2*√x-2*tan⁻¹(√x)"],
    ["tan(x)^3*sec(x)", "1/(3*(cos(x))^3)-1/cos(x)"],
    ["1/(x^2*√(x^2+4))", "-√(x^2+4)/(4*x)"],
    ["cos(ln(x))", "x*(cos(ln(x))+sin(ln(x)))/2"],
    ["x*e^x/(x+1)^2", "e^x/(x+1)"],
    ["x*abs(x)", "x^2*|x|/3"],
    ["1/(x+i)", "ln(x+i)"],
    ["1/√(x^2-2x+1)", "ln(|x-1|)*sign(x-1)"],
    ["√(1+cos(x))", "2*sin(x)/√(cos(x)+1)"],
    ["e^x/x^2-e^x/x", "-e^x/x"],
    ["abs(x^2-4)", "(x^3/3-4*x)*sign(x^2-4)+16*sign(x-2)/3+16*sign(x+2)/3"],
  ];
  for (const [input, result] of cases) expect(toText(antiderivative(read(input), "x")!), input).toBe(result);
});

/** One line for each method, and for the branches in which a sign or a factor is easily lost. */
const integrands = `
1/(x^2-2) 1/(x^2+x+1)^2 (x^5+3)/(x^4-1) 1/(x^4+1) x^2/(x^6+1) 1/(x^3*(x+1)^2)
√(x^2+4) √(1-x^2/9) x^2*√(3-2x-x^2) (x^2+2x+5)^(3/2) 1/√(x^2+2x)
sin(x)^4 cos(2x)^5 sec(x)^3 csc(x)^3 tan(x)^3 sin(x)^(-4) cosh(x)^3 sinh(x)^2
ln(x)^3 atan(x^2) x^2*asin(x) ln(x)/x^2 x^2*sin(3x) x^3*cosh(2x) x^2*e^(-x) e^(2x)*sin(3x) acos(2x-1)^2
e^(√x) 1/(e^x+e^(-x)) x^3*e^(x^2) x*√(x+1) sin(3x)*cos(x) sin(x)*sin(2x)*sin(3x)
1/(1+tan(x)) 1/(1+sin(x)^2) 1/(2+sin(x)) 1/(3+5cos(x)) e^x*sinh(2x)
x/((x-a)*(x-b)^2) (x^3+1)/((x^2+a^2)*(x^2+b^2)) √(a^2-x^2/9) 1/(x^2+1)^(5/2) 1/((x-3)^2*√(x^2+x+1)) x/(x+√(x^2+1))
1/((x^2+2)*√(x^2+1)) √((3-x)/(1+x)) 1/(√x+x^(1/3)) √(tan(x/3)) sin(2x)/(1+sin(x)^2) cos(x)^3/√(sin(x))
x*sin(x)^2 x*sec(x)^2 tanh(x)^3 x*asinh(x) atan(1/x) ln(x+√(x^2+1)) x^a*ln(x) 2^x*3^x e^(abs(x-1)) x*atan(x)/(1+x^2)^2
x*e^x*sin(x) √(x+1)/x 1/(x*√(x^2-4)) √(x^2+1)/x √x*ln(x)^2 log(3x) abs(2x-1) e^(a*x)*cos(b*x)
1/(x^3+2) (x^2+x)/(3-2x^3) 1/(x^4-2) (x^3+1)/(x^4-3x^2+1) abs(x^2-3) x*abs(x^3-x) √(1+cos(x)) √(2-2sin(3x))
e^x/x^2-e^x/x x^2+e^x/x+e^x*ln(x) x/√(4x^2-4x+1) 1/(x*√(x^2-2x+1)) (x^2-2x+1)^(-3/2) 1/abs(x-2)
`;

test("the derivative of every antiderivative is the integrand, in every angle mode", () => {
  for (const angle of ["RAD", "DEG", "GRAD"] as AngleMode[])
    withSettings({ angle }, () => {
      // The list is split at white space, so an integrand written with a space inside would turn
      // into two inputs.
      for (const input of integrands.trim().split(/\s+/)) {
        // Read inside withSettings, so that simplifying, integrating and differentiating all
        // happen under the same angle mode.
        const f = read(input);
        const F = antiderivative(f, "x");
        expect(F, input).not.toBeNull();
        const back = differentiate(F!, "x");
        // The points are spread out because some domains are narrow: 1/(x*√(x^2-4)) is real at 2.7
        // alone.
        const errors = [0.13, 0.62, 0.9, 2.7].map((t) => {
          const at = new Map([
            ["x", t],
            ["a", 1.3],
            ["b", 0.7],
          ]);
          const value = evalReal(f, at);
          // The added 1 makes this an absolute error near a zero of the integrand and a relative
          // one for large values: at a value of 1000 a difference of about 0.0001 still passes.
          return Math.abs(evalReal(back, at) - value) / (1 + Math.abs(value));
        });
        // Outside the domain of the integrand there is nothing to compare.
        const known = errors.filter(Number.isFinite);
        // Needed before the next check: Math.max of an empty list is -Infinity, which would pass
        // as a tiny error.
        expect(known.length, input).toBeGreaterThan(0);
        expect(Math.max(...known), `${input} in ${angle}`).toBeLessThan(1e-7);
      }
    });
});

// 1/(x^2+a) belongs here because the sign of a decides between an arctangent and a logarithm,
// whereas 1/(x^2+a^2) in the table has one answer.
test("what has no elementary antiderivative is left alone", () => {
  for (const input of ["e^(x^2)", "sin(x)/x", "x^x", "√(tan(x))*ln(x)", "1/(-1)^x", "1/(x^2+a)"])
    expect(antiderivative(read(input), "x"), input).toBeNull();
});
