/*
 * Checks which hint a line gets, through the real analysis rather than made-up results. Each text
 * becomes an item of a small document, the analysis of the first one goes to lineHint, and the
 * hint is flattened to a string that the tables can compare. An empty string means that no hint is
 * shown, and those rows matter as much: they keep correct or ambiguous lines from being
 * "corrected".
 */
import { expect, test, vi } from "vitest";
import { analyzeDocument } from "../analysis/index.ts";
import { newExprItem } from "../document/items.ts";
import { userFunctionSignatures } from "../language/index.ts";
import { lineHint } from "./lineHint.ts";

/** The hint for the first line. */
function hintFor(...texts: readonly string[]): string {
  // Passing false keeps lineHint from falling back to usesDecimalComma(), its default for this
  // argument.
  return hintWhere(false, ...texts);
}

/**
 * Joins the short key and the values of the hint: grapher.hint.meant with the line y=x^2 becomes
 * "meant y=x^2", and a hint without values is its key alone.
 */
function hintWhere(hasDecimalCommas: boolean, ...texts: readonly string[]): string {
  // The index serves as the id, so "0" below is the line under test.
  const items = texts.map((text, index) => newExprItem(text, [], { id: String(index) }));
  const { byId } = analyzeDocument({ items, settings: { deg: false, grid: true, axes: true } });
  // Function names come from all the lines, the tested one included.
  const userFns = new Set(userFunctionSignatures(texts).keys());
  const hint = lineHint(texts[0]!, byId.get("0")!, userFns, hasDecimalCommas);
  return hint ? [hint.key.replace("grapher.hint.", ""), ...Object.values(hint.vars ?? {})].join(" ") : "";
}

// Similar lines stand together to show where a reading tips over. In y2=4-x2 the 2 behind x is a
// lost exponent, so the one behind y is taken for one too: y^2=4-x^2. In y2=x-3 nothing else is
// raised, so y2 counts as a calculator's name for y.
test.each([
  ["y=0,5x", "decimal"],
  ["y=sin(0,5x)", "decimal"],
  ["S=(0,5,2)", "decimal"],
  ["y=f(1,2)+k", ""],
  ["y=(x-1,5)^2", "decimal"],
  ["(x-1,5)^2+(y-2)^2=4", "decimal"],
  ["y=x^2{0,5<x<2}", "decimal"],
  ["y_1~0,5x_1+b", "decimal"],
  ["y=(1,5)", ""],
  ["ρ=2cosθ", "meant r=2cosθ"],
  ["ρ=m/V", ""],
  ["ص=٢س+١", "meant y=2x+1"],
  ["د(س)=س²", "meant f(x)=x²"],
  ["ص=٣جتا(س)+لو س", "meant y=3cos(x)+log x"],
  ["y=0,5x+*2", ""],
  ["y=1,50,000(1+0.05)^x", "meant y=150000(1+0.05)^x"],
  ["y=sen(x)", "trig"],
  ["y=2tg(x)", "trig"],
  ["(t g, t)", ""],
  ["x^2+y^2=r^2", "radius"],
  ["r=2", ""],
  ["f(x)=a(x-d)^2+e", "euler"],
  ["e=2", "euler"],
  ["y=a*e^x", ""],
  ["y=e x", ""],
  ["f(u)=u+e", ""],
  ["S(2|-1)", "point S=(2, -1)"],
  ["S(2,5;-1)", "point S=(2.5, -1)"],
  ["S(2,-1)", "point S=(2, -1)"],
  ["P_1=(2|-1)", "point P_1=(2, -1)"],
  ["(2 ; -1)", "point (2, -1)"],
  ["S(2|f(2))", "point S=(2, f(2))"],
  ["y=max(x;2)", "meant y=max(x,2)"],
  ["[x,x^2;1,x]", ""],
  ["y=|x|+(|x-1|)k", ""],
  ["y=x2+3x", "meant y=x^2+3x"],
  ["s(t)=(t+1)2-t2", "meant s(t)=(t+1)^2-t^2"],
  ["x2+y2=25", "meant x^2+y^2=25"],
  ["y2=4-x2", "meant y^2=4-x^2"],
  ["r2=4cos(2θ)", "meant r^2=4cos(2θ)"],
  ["y2=x-3", "meant y=x-3"],
  ["y1=x2", "meant y=x^2"],
  ["x2=5", "meant x_2=5"],
  ["y-y1=m(x-x1)", "meant y-y_1=m(x-x_1)"],
  ["y=a0+a1x", "meant y=a_0+a_{1}x"],
  ["y1~m x1+b", "meant y_1~m x_1+b"],
  ["f1(x)=2x", "meant f_1(x)=2x"],
  ["3x10^8", "meant 3*10^8"],
  ["y=1 1/2 x+3", "meant y=(1+1/2) x+3"],
  ["y=x^2 3/4", ""],
  ["1.6 × 10−19", "meant 1.6 × 10^−19"],
  ["2. y=x2", "meant y=x^2"],
  ["log10(x)", "meant log_10(x)"],
  ["y=lg(x)", "meant y=log(x)"],
  ["y=cossec(x)", "meant y=csc(x)"],
  ["y=cosec^2(x)", "meant y=csc^2(x)"],
  ["y=100e-6x", ""],
  ["C=100e-6", "meant C=100E-6"],
  ["6.02e23", "meant 6.02E23"],
  ["y=2e3x", ""],
  ["y=x-2[x]", "meant y=x-2floor(x)"],
  ["y=[x/2]+1", "meant y=floor(x/2)+1"],
  ["y=2[x+1]-3", ""],
  ["y=[x,2x]", ""],
  ["y=[k x for k=[1...3]]", ""],
  ["L[x>2]", ""],
  ["y=cos2(x)+sin2(x)", "meant y=cos^2(x)+sin^2(x)"],
  ["y=tan-1(x/2)", "meant y=tan^-1(x/2)"],
  ["y=3sin2(x-1)", ""],
  ["Y1=2X+1", "meant y=2x+1"],
  ["XY", ""],
  ["y=2x+1 (0≤x≤5)", "meant y=2x+1 {0≤x≤5}"],
  ["y=(x<0)2+(x≥0)3x", ""],
  ["y=(x<0)2x+3(x≥0)", ""],
  ["y=x/(x>0)", ""],
  ["total(L>3)", ""],
  ["y=(1/2)3x", ""],
  ["L[1,2]", ""],
  [String.raw`2\cdot3^x`, ""],
  ["(y2-y1)/(x2-x1)", ""],
  ["m=(y2-y1)/(x2-x1)", ""],
  ["MC=2X+3", "meant M_C(x)=2x+3"],
  ["cost(x)=5x2", "meant c_ost(x)=5x^2"],
  ["distance(t)=60t", "meant d_istance(t)=60t"],
  ["speed=5t", "meant s_peed(t)=5t"],
  ["KE=5", "meant K_E=5"],
  ["MC=0,5x2+3", "decimal"],
  ["cost(x)={x<3:2,3x}", "meant c_ost(x)={x<3:2,3x}"],
  ["cost=5x2", "meant c_ost(x)=5x^2"],
  ["Qd=100-2p", "meant Q_d(p)=100-2p"],
  ["PV=n*R*T", ""],
  ["Epot=m*g*h", "meant E_pot=m*g*h"],
  ["MC=2y", ""],
  ["ab=x", ""],
  ["abx=5", ""],
  ["tg(x)=1", "trig"],
  ["SIN(x)=1", "meant sin(x)=1"],
  ["ksin(x)=1", ""],
  ["floor(x)=a", ""],
])("the hint for %s is %j", (text, hint) => {
  expect(hintFor(text)).toBe(hint);
});

// A definition in another line changes the reading: F(1,2) is a call and no point once F is a
// function, and af(x) is a times f(x) once f is one.
test("letters that have a value, and functions with two inputs, are what they are", () => {
  expect(hintFor("f(x)=a(x-1)+e", "a=1")).toBe("euler");
  expect(hintFor("F(1,2)+k", "F(a,b)=a+b")).toBe("");
  expect(hintFor("af(x)=3", "f(x)=2x")).toBe("");
});

// Where f is defined elsewhere, f(x)=0 asks for an intersection and is turned round to 0=f(x).
// Turning f(x)=k round would define k, so it becomes 0=f(x)-k. The other lines are parted by a
// semicolon and a space.
test.each([
  ["f(x)=0", "f(x)=x^2-4x+3", "meant 0=f(x)"],
  ["g(t) = 2", "g(t)=t^2", "meant 2=g(x)"],
  ["f(x)=x^2", "f(x)=0", ""],
  ["f(x)=3", "f(x)=4", ""],
  ["f(x)=k", "f(x)=x^2", "meant 0=f(x)-k"],
  ["f(t)=g(t)", "f(t)=t^2; g(t)=2t", "meant 0=f(x)-g(x)"],
  ["FG=m*g", "m=2; g=9.81", "meant F_G=m*g"],
  ["AC(q)=TC(q)/q", "T_C(q)=100+5q", "meant A_C(q)=T_C(q)/q"],
])("the hint for %s above %s is %j", (line, others, hint) => {
  expect(hintFor(line, ...others.split("; "))).toBe(hint);
});

// A comma in a call may part inputs or decimals. In round(2,5x) it is taken for a decimal, while
// max(1,5) and log(8, 2) stay as they are even where decimals have commas.
test.each([
  ["-log(3,2*10^-4)", true, "decimal"],
  ["y=round(2,5x)", true, "decimal"],
  ["y=round(x/3,2)", true, ""],
  ["y=1.250,50*1,015^x", true, "meant y=1250.50*1.015^x"],
  ["y=1.250.000x+0.125", true, "meant y=1250000x+0.125"],
  ["log(8, 2)", true, ""],
  ["max(1,5)", true, ""],
  ["log(8,2)", false, ""],
])("the hint for %s, where decimals have commas: %s, is %j", (text, hasDecimalCommas, hint) => {
  expect(hintWhere(hasDecimalCommas, text)).toBe(hint);
});

test("2.500 may be meant as a thousand and more where points part thousands", () => {
  // The language is stubbed because the meaning of 2.500 depends on it. Of the three, only 2.500
  // is unclear; 2.512 and 0.500 get no hint.
  vi.stubGlobal("navigator", { language: "vi" });
  const hints = ["y=2.500x", "y=2.512x", "y=0.500x"].map((line) => hintFor(line));
  // Put back before the assertion, so that a failed one doesn't leave the stub to later tests.
  vi.unstubAllGlobals();
  expect(hints).toEqual(["decimal", "", ""]);
});
