/*
 * Checks how graph documents turn into expressions, skip reasons and key presses for the ti84,
 * going from typed lines through analyzeDocument to planHandheld. Small helpers build the document
 * and pick out the part of the plan that a test compares. One test also runs two emulated
 * machines, one loaded from the spec and one typed key by key, and expects the same screen on
 * both.
 */
import { expect, test } from "vitest";
import { create } from "../../machines/ti84/index.ts";
import { analyzeDocument } from "../analysis/index.ts";
import { DEFAULT_GRAPH_VIEW } from "../document/graphDocument.ts";
import { newExprItem, newGraphDoc } from "../document/items.ts";
import { planHandheld } from "./index.ts";

/**
 * Ids are positions from 0, so "3 unsupported" speaks of the fourth line.
 */
function plan(lines: readonly string[], { view = DEFAULT_GRAPH_VIEW, deg = false } = {}) {
  const items = lines.map((text, index) => newExprItem(text, [], { id: String(index) }));
  const doc = { ...newGraphDoc(items), view, settings: { deg, grid: true, axes: true } };
  return planHandheld(doc, analyzeDocument(doc));
}

const sent = (...lines: readonly string[]) => plan(lines).spec?.fns.map(({ expr }) => expr);

// The spec has plain minus signs where toHandheldSyntax writes ~. The * in 2^(X+1)*-X has to stay,
// as a sign can't begin an implicit factor.
test.each([
  ["y = 2x - 1", "2X-1"],
  ["y = -x + 5", "-X+5"],
  ["y = 0.5x^2", ".5X²"],
  ["y = (x + 1)^2/(2x)", "(X+1)²/(2X)"],
  ["y = x*2 - (x - 1)", "X*2-(X-1)"],
  ["y = 2^(x + 1) (-x)", "2^(X+1)*-X"],
  ["y = 2*10^x + 3*10^-3 x", "2*10^X+3*10^(-3)X"],
  ["y = (1.6E-19)^2 x + 6E23", "(1.6*10^(-19))²X+6*10^23"],
  ["y = e^x + e", "e^(X)+e"],
  ["y = sec(x) + 3arctan x", "1/cos(X)+3tan⁻¹(X)"],
  ["y = log_2(x)", "log(X)/log(2)"],
  ["y = τ √x", "2π√(X)"],
  ["r = 2sin(3θ)", "2sin(3θ)"],
  ["(3cos t, 2sin t) {0 ≤ t ≤ 3}", "3cos(T);2sin(T)"],
])("%s is sent as %s", (line, expr) => {
  expect(sent(line)).toEqual([expr]);
});

// The slider a sends nothing itself, so five lines give four expressions.
test("functions are written out, and sliders sent as numbers", () => {
  expect(sent("f(x) = x^3 - 3x", "y = f(x - 1)", "a = -1.5", "y = a x", "s(t) = 5t²")).toEqual([
    "X^3-3X",
    "(X-1)^3-3(X-1)",
    "-1.5X",
    "5X²",
  ]);
});

test("lines that the handheld can't draw are named with the reason", () => {
  const reasons = (...lines: string[]) => plan(lines).skipped.map(({ id, reason }) => `${id} ${reason}`);
  expect(reasons("y = [1, 2] x", "x = y^2", "y > x", "y = x!", "a = 2", "2 + 3", "", "y = (")).toEqual([
    "0 unsupported",
    "1 notGraph",
    "2 notGraph",
    "3 unsupported",
  ]);
  expect(reasons("y = x", "r = 2")).toEqual(["1 mode"]);
  expect(reasons(...new Array<string>(11).fill("y = x"))).toEqual(["10 limit"]);
  expect(reasons("(t, t) {0 < t < 1}", "(t, t) {0 < t < 2}")).toEqual(["1 range"]);
  // Each name repeats the one before ten times. Written out, c takes 309 nodes and d 3109, which
  // is past MOST_NODES.
  const ten = (name: string) => new Array<string>(10).fill(`${name}(x)`).join(" + ");
  const growing = [
    "a(x) = x",
    `b(x) = ${ten("a")}`,
    `c(x) = ${ten("b")}`,
    `d(x) = ${ten("c")}`,
    `y = ${ten("d")}`,
  ];
  expect(reasons(...growing)).toEqual(["3 unsupported", "4 unsupported"]);
});

test("the walkthrough draws the same graph on the calculator", () => {
  const { spec, steps } = plan(["r = 2sin(3θ)"], {
    deg: true,
    view: { x0: 100.2, x1: 100.4, y0: -1, y1: 1 },
  });
  // 360 degrees in 96 steps make 3.75.
  expect(spec!.window).toMatchObject({
    xmin: 100.2,
    xmax: 100.4,
    xscl: 0.01,
    thetamax: 360,
    thetastep: 3.75,
  });
  const [typed, loaded] = [create(), create()];
  loaded.loadGraph!(spec!);
  for (const key of steps.flatMap(({ keys }) => keys)) typed.press(key);
  for (const machine of [typed, loaded]) {
    // The cap ends the wait for a machine that stays busy.
    for (let slice = 0; machine.screen().ind.busy && slice < 1000; slice++) machine.tick?.();
    expect(machine.screen()).toMatchObject({ kind: "graph", window: { xmin: 100.2, xmax: 100.4, ymax: 1 } });
    machine.press("window");
  }
  expect(typed.screen()).toEqual(loaded.screen());
});

test("a view whose numbers can't be typed is still sent", () => {
  const { spec, steps } = plan(["y = x"], { view: { x0: 0, x1: 1e-8, y0: 0, y1: 1e-8 } });
  expect(spec!.window!.xmax).toBe(1e-8);
  // The first "fn" step only opens the editor. The window step is missing because 1e-8 would need
  // an exponent.
  expect(steps.map(({ kind }) => kind)).toEqual(["fn", "fn", "graph"]);
});
