/*
 * Checks how typed form entries become the graph of a class setup. Most tests build a form from
 * `withGraph`, pass it through `setupOfForm` and compare the graph or its window. Others ask
 * `typedFunctions` and `refusedBounds`, which give the form its notes while somebody types.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { GraphExampleId } from "../examples/graphExample.ts";
import { graphExamples } from "../examples/graphExamples.ts";
import {
  emptySetupForm,
  refusedBounds,
  type SetupForm,
  setupOfForm,
  typedFunctions,
  withBound,
  withExample,
  withMode,
} from "./setupForm.ts";

// One test replaces `navigator`; without this its German language would reach the tests after it.
afterEach(() => vi.unstubAllGlobals());

const withGraph: SetupForm = { ...emptySetupForm, hasGraph: true };
const picked = (id: GraphExampleId) => withExample(withGraph, graphExamples.find((one) => one.id === id)!);
const windowOf = (form: SetupForm) => setupOfForm(form).graph?.window;

test("an example brings its scales and the whole of its curve", () => {
  // 18.8496 is 6π to four decimals, three turns of the spiral.
  expect(setupOfForm(picked("par-spiral")).graph).toEqual({
    mode: "par",
    fns: [{ expr: "0.3Tcos(T);0.3Tsin(T)" }],
    window: {
      xmin: -10.6,
      xmax: 10.6,
      ymin: -7,
      ymax: 7,
      xscl: 1,
      yscl: 1,
      tmin: 0,
      tmax: 18.8496,
      tstep: 0.1,
    },
    angle: "RAD",
  });
});

test("a curve of the teacher's own goes once around in the chosen unit", () => {
  // No example is picked, so the range comes from the angle unit: 360 degrees in steps of 3 make
  // 120 steps.
  const circle: SetupForm = { ...withGraph, mode: "par", fns: ["4cos(T);4sin(T)"], angle: "DEG" };
  expect(windowOf(circle)).toMatchObject({ tmin: 0, tmax: 360, tstep: 3 });
  expect(windowOf({ ...circle, mode: "pol", angle: "RAD" })).toMatchObject({
    thetamin: 0,
    thetamax: 2 * Math.PI,
  });
  // `toEqual` also shows that a function graph gets no parameter range.
  expect(windowOf(withGraph)).toEqual({ xmin: -10, xmax: 10, xscl: 1, ymin: -10, ymax: 10, yscl: 1 });
});

test("the marks on an axis fit the window that is typed", () => {
  // Both y bounds change and the x bounds don't, so `xscl` keeps the example's 1.5708, about π/2.
  // The new height is 300 + 40 = 340, which gets marks 100 apart.
  const wide = withBound(withBound(picked("start-sin"), "ymin", "-40"), "ymax", "300");
  expect(windowOf(wide)).toMatchObject({ xscl: 1.5708, yscl: 100 });
});

test("only what makes a graph goes into the link", () => {
  // The x bounds are the wrong way round and `ymax` is empty, so neither axis has a usable pair.
  const bounds = { xmin: "5", xmax: "1", ymin: "-1,5", ymax: "" };
  expect(windowOf({ ...withGraph, bounds })).toEqual({});
  expect(windowOf({ ...withGraph, bounds: { ...bounds, ymax: "2" } })).toEqual({
    ymin: -1.5,
    ymax: 2,
    yscl: 1,
  });
  // An empty bound drops its axis from the window but isn't refused; a reversed pair marks both
  // its fields.
  expect(refusedBounds({ ...withGraph, bounds })).toEqual(["xmin", "xmax"]);
  expect(
    refusedBounds({ ...withGraph, bounds: { xmin: "0", xmax: "10,000", ymin: "", ymax: "1e9" } }),
  ).toEqual(["xmax", "ymax"]);
  for (const change of [{ fns: ["", " "] }, { model: "ti30" }, { hasGraph: false }]) {
    expect(setupOfForm({ ...withGraph, ...change })).not.toHaveProperty("graph");
  }
});

test.each([
  ["func", "x^2-9", "X^2-9"],
  ["func", " y = 2x+tan(x)", "2X+tan(X)"],
  ["func", "f(x)=xexp(x)+max(1,2)", "Xexp(X)+max(1,2)"],
  ["func", "0,5x+1,25", "0.5X+1.25"],
  ["func", "nDeriv(X^3,X,X)", "nDeriv(X^3,X,X)"],
  ["func", "x^2/12 000", "X^2/12000"],
  ["func", "（𝑥+٣）²⋅½", "(X+3)²*(1/2)"],
  ["func", "h(t)=SIN(T)\u00a0–\u00a0|t|", "sin(X)-abs(X)"],
  ["par", "x=cos(t); y=0,5sin(t)", "cos(T);0.5sin(T)"],
  ["pol", "r=4sin(2theta)", "4sin(2θ)"],
] as const)("in %s mode, %s goes into the link as %s", (mode, typed, expr) => {
  // German writes decimals with a comma, so "0,5x" becomes "0.5X", while the comma in "max(1,2)"
  // still separates arguments. The stub has to come before the form is read.
  vi.stubGlobal("navigator", { language: "de" });
  // `withMode` swaps the functions, so the typed one has to be set after it.
  const form = { ...withMode(withGraph, mode), fns: [typed] };
  expect(setupOfForm(form).graph?.fns).toEqual([{ expr }]);
  expect(typedFunctions(form)[0]?.isDrawn).toBe(true);
});

test("names that only some models know stay whole", () => {
  expect(typedFunctions({ ...withGraph, fns: ["2cot(x)"] })[0]?.expr).toBe("2cot(X)");
});

test("what no calculator would draw is known while it is typed", () => {
  const fns = ["2x+", "sin x", "a*x^2", "x=2", "x(x-(4))+3=0", "x^2+y^2=9", "x2+3x", "", "x"];
  const isDrawn = typedFunctions({ ...withGraph, fns }).map((typed) => typed?.isDrawn);
  // The empty row gives undefined and keeps its place, so results and rows still match by index.
  expect(isDrawn).toEqual([false, false, false, false, false, false, false, undefined, true]);
});

test("each kind of graph keeps its own functions", () => {
  const polar = withMode(withGraph, "pol");
  expect(polar.fns).toEqual([""]);
  // Going back to `func` brings its starting function again, and a further switch finds the θ that
  // was typed for `pol`.
  const back = withMode({ ...polar, fns: ["θ"] }, "func");
  expect([back.fns, withMode(back, "pol").fns]).toEqual([["X^2-4"], ["θ"]]);
});
