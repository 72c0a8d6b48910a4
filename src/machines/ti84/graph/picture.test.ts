/*
 * Tests the way from a typed equation to its curves: lists, series, time limits, a command's own
 * graph and drawing in slices. Equations go into Y1 of a new machine, which is then drawn at once
 * by drawPicture or in slices after a key press.
 */
import { expect, test } from "vitest";
import { withTimeBudget } from "../../../numeric/index.ts";
import "../features.ts";
import { finishWork } from "../../playing.ts";
import { Ti84Machine } from "../machine.ts";
import { tokenizeEntry } from "../tokens.ts";
import { drawPicture } from "./picture.ts";
import { applyZoom } from "./zoom.ts";

function machineWith(equation: string): Ti84Machine {
  const machine = new Ti84Machine();
  machine.changeSlot("Y1", { toks: tokenizeEntry(equation) });
  return machine;
}

// At X=3 the first list is {1·3+2, 2·3+2}: max gives the single number 2, although its argument is
// a list.
test.each([
  ["{1,2}X+max({2,1})", [5, 8]],
  ["sin({1,2}πX/6)", [1, 0]],
  ["seq(KX,K,1,2)", [3, 6]],
])("the members of %s are curves of their own", (equation, valuesAtThree) => {
  const { fns } = drawPicture(machineWith(equation));
  expect(fns.map(({ id }) => id)).toEqual(["Y1", "Y1:2"]);
  // Rounding removes what floating point leaves of sin(π), and adding 0 turns ⁻0 into 0, which
  // toEqual tells apart.
  expect(fns.map(({ f }) => Number(f(3).toFixed(9)) + 0)).toEqual(valuesAtThree);
});

test.each([
  ["sum(seq(sin((2K−1)X)/(2K−1),K,1,200))", 0.785],
  ["Σ(Σ(JX,J,1,K),K,1,3)+K", 17],
  ["prod(seq(X−K,K,1,5))", 0],
  ["sum(seq(K,K,1,abs(X)+1.5))", 3],
  ["prod(seq(KX,K,5,1,⁻2))", 15],
])("the series %s is drawn before the time is up", (equation, valueAtOne) => {
  const machine = machineWith(equation);
  // Only a K outside the series may read this 7: at X=1 the second case is 1+3+6 from its sums,
  // plus 7.
  machine.setVar("K", 7);
  const [fn] = drawPicture(machine).fns;
  expect(fn?.f(1)).toBeCloseTo(valueAtOne, 2);
});

test("ZoomFit doesn't magnify what rounding leaves of a constant", () => {
  const machine = machineWith("sin(X)²+cos(X)²");
  applyZoom(machine, "fit");
  expect(machine.win).toMatchObject({ ymin: 0, ymax: 2 });
});

test("a graph that would take hours ends with an error", () => {
  // A single point needs 900·900 sines, so the whole picture can't be done in 50 ms.
  const machine = machineWith("sum(seq(sum(seq(sin(JKX),J,1,900)),K,1,900))");
  expect(() => withTimeBudget(50, () => drawPicture(machine))).toThrow("ITERATIONS");
});

test("a command's own graph brings its window and leaves ZPrevious alone", () => {
  const machine = new Ti84Machine();
  const curves = [{ id: "normal", color: "blue", segments: [] }];
  machine.show("graph", "static", { window: { xmin: -3, xmax: 3 }, curves, bottom: ["Area=.5"] });
  expect(machine.screen()).toMatchObject({
    window: { xmin: -3, xmax: 3, ymin: -10 },
    curves,
    bottom: [{ text: "Area=.5" }],
  });
  expect(machine.zoomPrev).toBeNull();
  machine.press("right");
  expect(machine.screen()).not.toHaveProperty("cursor");
  machine.press("graph");
  expect(machine.screen()).toMatchObject({ curves: [] });
});

test("a slow graph is drawn in slices, and ON stops it", () => {
  const machine = machineWith("median(seq(KX,K,1,abs(int(X))+50))");
  machine.press("graph");
  expect(machine.screen().ind.busy).toBe(true);
  machine.press("on");
  const stopped = machine.screen();
  finishWork(machine);
  // Work left over after ON must not change the curves; only the indicators may differ.
  expect(machine.screen()).toEqual({ ...stopped, ind: machine.ind() });
  // Drawing anew in slices must end with the same curves as drawing at once.
  machine.press("graph");
  finishWork(machine);
  expect(machine.screen()).toMatchObject({ curves: drawPicture(machine).curves });
});
