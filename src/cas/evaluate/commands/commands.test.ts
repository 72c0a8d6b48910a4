/*
 * Types whole command lines into the evaluator and compares the text it shows with the text
 * expected. Each table row passes through answer, which evaluates the line in a new context and
 * turns a CasError into its message, so refusals such as "Domain error" stand in the tables beside
 * ordinary results. Rows therefore depend on neither their order nor on anything an earlier line
 * left behind. Cases that need other settings than the defaults call answer directly with those
 * options.
 */
import { expect, test } from "vitest";
import { toDisplayText } from "../../text/linearText.ts";
import { CasError } from "../../tree/errors.ts";
import { type CasOptions, defaultCasOptions, newContext } from "../context.ts";
import { evaluateText } from "../evaluateText.ts";

function answer(line: string, options: Partial<CasOptions> = {}): string {
  try {
    return toDisplayText(evaluateText(line, newContext(), { ...defaultCasOptions, ...options }).value);
  } catch (failure) {
    // A CasError is an answer the user would see. Anything else is a crash and is thrown on, so
    // that it fails the test rather than being compared as text.
    if (failure instanceof CasError) return failure.message;
    throw failure;
  }
}

function expectAnswers(cases: readonly (readonly [line: string, shown: string])[]): void {
  // The line goes along as the message of expect, since a failure inside the loop would otherwise
  // not tell which row it came from.
  for (const [line, shown] of cases) expect(answer(line), line).toBe(shown);
}

test("algebra", () => {
  // gcd keeps the common number and polyGcd drops it: 12x^2 and 18x give 6·x and x. Several nSolve
  // rows guard against false roots in doubles: e^(x-800) underflows to 0 for very negative x, and
  // 8E-8*x/(x+2E-11) only approaches 8E-8, yet neither equation has a root. A guess may lie
  // outside the real domain: 19-x^2 is negative at x=5, but the search still reaches √19 ≈ 4.3589.
  expectAnswers([
    ["factor(x^2-5x+6)", "(x-2)·(x-3)"],
    ["factor(x^2-2,x)", "(x-√2)·(x+√2)"],
    ["expand(1/(x^2-1))", "1/(2·(x-1))-1/(2·(x+1))"],
    ["getNum(1/x+1/y)", "x+y"],
    ["simplify({sin(x)^2+cos(x)^2,(x^2-1)/(x-1)})", "{1,x+1}"],
    ["simplify(((x+h)^2-x^2)/h)", "h+2·x"],
    ["simplify((n+2)!/n!)", "(n+1)·(n+2)"],
    ["gcd(x^2-1,x^2-2x+1)", "x-1"],
    ["gcd(12x^2,18x)", "6·x"],
    ["gcd(4x^2-1,2x+1)", "2·x+1"],
    ["polyGcd(12x^2,18x)", "x"],
    ["lcm(x-1,x+1)", "(x-1)·(x+1)"],
    ["lcm(12x^2,18x)", "36·x^2"],
    ["lcm(6-6x,4x+4)", "12·(x-1)·(x+1)"],
    ["gcd(12,18)", "6"],
    ["polyQuotient(x^3-1,x-1)", "x^2+x+1"],
    ["polyRemainder(x^3,x-2)", "8"],
    ["polyCoeffs(3x^2-x,x)", "{3,-1,0}"],
    ["polyDegree((x+1)^5)", "5"],
    ["polyRoots({1,-3,2})", "{1,2}"],
    ["cPolyRoots(x^2+4,x)", "{-2·i,2·i}"],
    ["solve(x^2=4)", "x=-2 or x=2"],
    ["cSolve(x^2+1=0,x)", "x=-i or x=i"],
    ["zeros(2,3)", "[[0,0,0][0,0,0]]"],
    ["zeros(x^2-1)", "{-1,1}"],
    ["nSolve(cos(x)=x,x=1)", "x=0.739085"],
    ["nSolve(sin(x),x,2,5)", "x=3.14159"],
    ["nSolve(x^3=0,x=1)", "x=0."],
    ["nSolve(√(19-x^2),x=5)", "x=4.3589"],
    ["nSolve(√(x+1)=√(x),x=-5)", "No solution found"],
    ["nSolve(8E-8*x/(x+2E-11)=8E-8,x=0.03)", "No solution found"],
    ["nSolve((sin(x)-1)^2=0,x=1)", "x=1.5708"],
    ["nSolve(x^2=9,x,-3,5)", "x=-3."],
    ["nSolve(abs(x-5)=x-5,x,-9,9)", "x=5."],
    ["nSolve(x^2=4,x)|x<0", "x=-2."],
    ["nSolve(e^(i*x)=-1,x=9)", "x=9.42478"],
    ["nSolve(x^3=x,x)|x≠0 and x>-1", "x=1."],
    ["nSolve(ln(x)=ln(2x+3),x)", "No solution found"],
    ["nSolve(0.1x+0.2x=0.3x,x=4)", "x=4."],
    ["nSolve(e^(x-800)=0,x)", "No solution found"],
    ["nSolve(normCdf(-∞,x)=1,x=1)", "No solution found"],
    ["nSolve(normCdf(-∞,x)=0.5,x=1)", "x=0."],
    ["gamma(1/2)·gamma(5)", "24·√π"],
    ["x<1 xor true", "not (x<1)"],
    ["piecewise(1,x<0,2,true,3,x>9)", "piecewise(1,x<0,2)"],
    ["left(1+1=3)", "2"],
  ]);
});

test("calculus", () => {
  // An index named i or e hides the constant of that name: sum(ln(e),e,1,3) is ln(1)+ln(2)+ln(3),
  // whose first term vanishes. A turning point counts even where the function is unbounded, so
  // fMax(x^3-3x,x) is x=-1, while x^3 has none to offer. The fourth argument of limit picks the
  // side, which is why 1/x has the limit ∞ there.
  expectAnswers([
    ["d(x^3,x,2)", "6·x"],
    ["d(x^3,x=2)", "12"],
    ["integral(e^(x^2),x)", "∫(e^(x^2),x)"],
    ["integral(x^2,x,0,3)", "9"],
    ["integral(1/(x^2+0.25),x)", "2.·tan⁻¹(2.·x)"],
    ["nInt(x^2,x,0,3)", "9."],
    ["nDeriv(x^2,x=3)", "6."],
    ["nDeriv(1/x,x,0)", "Domain error"],
    ["limit(sin(x)/x,x,0)", "1"],
    ["limit(1/x,x,0,1)", "∞"],
    ["taylor(e^x,x,2)", "x^2/2+x+1"],
    ["sum(k,k,1,10)", "55"],
    ["sum(i^2,i,1,3)", "14"],
    ["sum(i^2/ln(i),i,2,n)", "Σ(i^2/ln(i),i,2,n)"],
    ["seq(sum(i^2,i,1,i),i,1,3)", "{1,5,14}"],
    ["sum(ln(e),e,1,3)", "ln(2)+ln(3)"],
    ["integral(i^2,i)", "i^3/3"],
    ["product({2,3,7})", "42"],
    ["seq(k,k,0,1,1/2)", "{0,1/2,1}"],
    ["seq(k,k,1,2,0)", "Argument error"],
    ["fMin(x^2-2x,x)", "x=1"],
    ["fMin(-x^2,x)", "No solution found"],
    ["fMax(x^3-3x,x)", "x=-1"],
    ["fMin(x^3,x)", "No solution found"],
    ["fMax(x*(p-x),x)", "x=p/2"],
    ["fMin(a*x^2,x)", "fmin(a·x^2,x)"],
    ["arcLen(x,x,0,1)", "√2"],
    ["arcLen(√(4-x^2),x,-2,2)", "2·π"],
    ["arcLen(x^3/3+1/(4x),x,1,2)", "59/24"],
    ["arcLen(cosh(x),x,0,1)", "sinh(1)"],
    ["tangentLine(x^2,x,1)", "2·x-1"],
    ["normalLine(x^2,x=0)", "x=0"],
    ["impDif(x^2+y^2=25,x,y)", "-x/y"],
    ["d(abs(x+i)^2,x)", "2·x"],
    ["integral(abs(x+i)^2,x,0,1)", "4/3"],
  ]);
  // The point behind the bar has to move into the call. Putting 2 for x everywhere would leave
  // d(foo(2),2), which has no variable left to differentiate by.
  expect(answer("d(foo(x),x)|x=2", { undefinedCalls: true })).toBe("d(foo(x),x=2)");
});

test("a curve has a slope only where both sides agree", () => {
  // The slope of x*abs(x) is 2·abs(x), which is 0 at 0 from both sides, but its second derivative
  // jumps there from -2 to 2. A point without a value has no slope either: (x^2-1)/(x-1)
  // simplifies to x+1, yet stays undefined at 1.
  expectAnswers([
    ["d(abs(x),x=0)", "undef"],
    ["d(abs(x),x=-3)", "-1"],
    ["d(abs(x),x)|x=0", "undef"],
    ["d(x*abs(x),x=0)", "0"],
    ["d(x*abs(x),x=0,2)", "undef"],
    ["d(when(x<1,x^2,3),x=1)", "undef"],
    ["d(when(x<1,x^2,2x-1),x=1)", "2"],
    ["d((x^2-1)/(x-1),x=1)", "undef"],
    ["d(x/x,x=0)", "undef"],
    ["d(ln(x),x=-1)", "Non-real result"],
    ["d(when(x=0,0,x^2*sin(1/x)),x=0)", "0"],
    ["d(floor(x),x=2)", "undef"],
    ["d(mod(x,3),x=4)", "1"],
    ["d(max(x,2),x)", "piecewise(1,x>2,0,x<2)"],
    ["d(max(x,2),x=2)", "undef"],
    // 3!·(1 + 1/2 + 1/3 − γ)
    ["d(x!,x=3)", "7.53671"],
    ["tangentLine(abs(x),x,0)", "undef"],
  ]);
});

test("extrema between bounds may lie at an end", () => {
  // x*(10-2x) peaks at 5/2, so with x≤2 it is still rising and the end wins. An open end such as
  // 1<x is never reached and gives no answer. Between 10 and 20 the only peak of sin(x) is 9·π/2 ≈
  // 14.14.
  expectAnswers([
    ["fMin(x^2,x)|1≤x≤2", "x=1"],
    ["fMax(x*(10-2x),x)|0≤x≤2", "x=2"],
    ["fMax(x*(10-2x),x)|0≤x≤5", "x=5/2"],
    ["fMin(x^3-3x,x)|-3≤x≤3", "x=-3"],
    ["fMax(sin(x),x)|10≤x≤20", "x=9·π/2"],
    ["fMin(x^2,x)|1<x≤2", "No solution found"],
    ["fMin(1/x,x)|-1≤x≤1", "No solution found"],
    ["fMin(x^2,x)|a≤x≤b", "fmin(x^2,x)"],
  ]);
});

test("the edge of a function's own domain is an extremum unless the function goes beyond it elsewhere", () => {
  // x-2*√(x) is 0 at its edge and about -0.46 at 3, so with x≤3 the edge is the maximum; without
  // that bound the function later grows past 0. (x-1)/√(x-1) has no value at 1 itself, so that
  // edge can't count.
  expectAnswers([
    ["fMin(√(x-1)+3,x)", "x=1"],
    ["fMax(x-2*√(x),x)|x≤3", "x=0"],
    ["fMax(x-2*√(x),x)|x≥0", "No solution found"],
    ["fMax(x*√(x+3),x)", "No solution found"],
    ["fMin(√(x)+1/(x-3),x)", "x=5.12817"],
    ["fMin(when(x<0,-x,√(x)+1),x)", "No solution found"],
    ["fMax(√(x)*(x-3)^2,x)", "x=3/5"],
    ["fMin((x-1)/√(x-1),x)", "No solution found"],
  ]);
});

test("a corner is an extremum, too", () => {
  // At 2 the slope of abs(x-2)+x/2 changes from -1/2 to 3/2. The slope of x^(1/3) is infinite at
  // 0, but the function rises on both sides, so a missing derivative alone proves nothing.
  expectAnswers([
    ["fMin(x^(2/3),x)|x≥-1 and x≤8", "x=0"],
    ["fMin(abs(x-2)+x/2,x)", "x=2"],
    ["fMax(x^(1/3),x)", "No solution found"],
  ]);
});

test("decimals where whole numbers are meant", () => {
  // A decimal with a whole value is accepted as a whole number, and gcd and lcm then answer with a
  // decimal. Lists are paired item by item: gcd(12,8) is 4 and gcd(18,27) is 9.
  expectAnswers([
    ["remain(7.5,2)", "1.5"],
    ["gcd(12.,18)", "6."],
    ["lcm(4.,6)", "12."],
    ["isPrime(7.)", "true"],
    ["ifactor(12.)", "2^2·3"],
    ["gcd({12,18},{8,27})", "{4,9}"],
    ["approx(gamma(1/3))", "2.67894"],
    ["eig([[2.,0],[0,2]])", "{2.,2.}"],
    ["approx(log(8,0))", "undef"],
  ]);
});

test("complex results lie on the principal branch", () => {
  // The imaginary part of a logarithm must lie in (-π, π]: 3 stays, and 7 becomes 7-2·π ≈ 0.717.
  // For log(10^(5*i)) the angle 5·ln(10) ≈ 11.513 loses 4·π, and the rest divided by ln(10) is
  // -0.457505.
  const cases = [
    ["ln(e^(7*i))", "i·(7-2·π)"],
    ["ln(e^(3*i))", "3·i"],
    ["approx(imag(log(10^(5*i))))", "-0.457505"],
    ["atan(2i)", "(π+i·ln(3))/2"],
    ["approx(asinh(1+i))", "1.06128+0.666239·i"],
    ["approx(acosh(1/2))", "1.0472·i"],
    ["approx(atan(1+i))", "1.01722+0.402359·i"],
  ] as const;
  for (const [line, shown] of cases) expect(answer(line, { complex: "rect" }), line).toBe(shown);
  // A principal cube root has an angle of at most π/3 in size, so it can't be -2. The default
  // options suffice, because cSolve switches to complex reading by itself.
  expect(answer("cSolve(x^(1/3)=-2,x)")).toBe("false");
});

test("matrices, lists and statistics", () => {
  // The first row of the rank case is x+1 times the second, so the rank is 1 although no entry is
  // a plain number alike. The sample deviation divides by n-1: the squares of {1,2,3,4} sum to 5,
  // and √(5/3) is √15/3. One value alone would divide by 0 and is refused.
  expectAnswers([
    ["det([[a,b],[c,d]])", "a·d-b·c"],
    ["rank([[x+1,x^2-1],[1,x-1]])", "1"],
    ["identity(31)", "Argument error"],
    ["eye(2,3)", "[[1,0,0][0,1,0]]"],
    ["linspace(0,1,5)", "[[0,1/4,1/2,3/4,1]]"],
    ["[1:2:7]", "[[1,3,5,7]]"],
    ["size({1,2,3})", "[[1,3]]"],
    ["eig([[2,0,0],[0,3,0],[0,0,2]])", "{2,2,3}"],
    ["eig([[0,-1],[1,0]])", "Non-real result"],
    ["cross([1;0;0],[0;1;0])", "[[0][0][1]]"],
    ["augment([1,2;3,4],[1;2;3])", "Dimension error"],
    ["max([1,5;3,2])", "5"],
    ["sortD({3,1,2})", "{3,2,1}"],
    ["sortA({x,1})", "Argument error"],
    ["cumulativeSum({1,2,3})", "{1,3,6}"],
    ["median({4,1,3,2})", "5/2"],
    ["median({a,b,c})", "Argument error"],
    ["stDevSamp({1,2,3,4})", "√15/3"],
    ["varPop([1,3])", "1"],
    ["varSamp({5})", "Argument error"],
  ]);
  // The same rotation is refused in the table above, where the settings are real.
  expect(answer("eig([[0,-1],[1,0]])", { complex: "rect" })).toBe("{-i,i}");
});

test("probability and strings", () => {
  // Both bounds are included: binomCdf(10,0.5,4,6) is (210+252+210)/1024. String positions count
  // from 1, and inString reports the place in the whole string even when the search starts later,
  // hence 6.
  expectAnswers([
    ["normCdf(-∞,0)", "0.5"],
    ["normCdf(-1.959964,1.959964)", "0.95"],
    ["invNorm(0.975)", "1.95996"],
    ["binomCdf(10,0.5,4,6)", "0.65625"],
    ["poissCdf(2,0,1)", "0.406006"],
    ["poissCdf(2,3,∞)", "0.323324"],
    ["binomCdf(10,0.5,-∞,∞)", "1."],
    ["geomCdf(0.5,1,3)", "0.875"],
    ["normPdf(0,0,-1)", "Domain error"],
    ['dim("déjà")', "4"],
    ['mid("abcdef",2,3)&char(65)', '"bcdA"'],
    ['inString("abcabc","c",4)', "6"],
    ['expr("1+2")+ord("A")', "68"],
    ['ord("")', "Argument error"],
    ['right("hello",2)', '"lo"'],
    ["string(x/2)", '"x/2"'],
    ["sin(x,y)", "Too many arguments"],
    ["mean(1,2,3)", "Too many arguments"],
    ["integral(x^2,x,3)", "Too few arguments"],
    ["log()", "Too few arguments"],
  ]);
});
