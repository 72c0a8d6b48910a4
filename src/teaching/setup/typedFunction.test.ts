/*
 * Follows typed functions the whole way to the screen: `setupOfForm` makes the graph, each model's
 * machine loads it, and the points of its curves are compared with a plain JavaScript function.
 * The rewritten text itself isn't checked, so its spelling may change as long as the curves stay
 * right.
 */
import { expect, test } from "vitest";
import { loadModel } from "../../machines/loader.ts";
import { setupGraphModels } from "./classSetup.ts";
import { emptySetupForm, setupOfForm } from "./setupForm.ts";

/**
 * `log` is the natural logarithm here, as in JavaScript; `lg` in the table means `log10`.
 */
const { abs, atan, E, exp, log, log10, PI, sin, sqrt, tan } = Math;

/**
 * Loaded once, and shared by all cases.
 */
const machines = await Promise.all(
  setupGraphModels.map(async (id) => ({ id, machine: (await loadModel(id)).machine })),
);

/** Functions as teachers write them, with what they mean. */
test.each<[typed: string, meant: (x: number) => number]>([
  ["1/2x^2", (x) => x ** 2 / 2],
  ["f(x) = 3/4x(x-4)", (x) => (3 / 4) * x * (x - 4)],
  ["1 1/2 x + 3", (x) => 1.5 * x + 3],
  ["6/(2x)", (x) => 3 / x],
  ["e^-x^2", (x) => exp(-(x ** 2))],
  ["1/√(2pi)e^(-x²/2)", (x) => exp(-(x ** 2) / 2) / sqrt(2 * PI)],
  ["xe^-x", (x) => x * exp(-x)],
  ["x/exp(x)", (x) => x / exp(x)],
  ["exp(x)^2", (x) => exp(x) ** 2],
  ["2^sin(x)", (x) => 2 ** sin(x)],
  ["2^x^2-3", (x) => 2 ** (x ** 2) - 3],
  ["(x+1)^-2", (x) => (x + 1) ** -2],
  ["sin(2pix)", (x) => sin(2 * PI * x)],
  ["2sin²(x)", (x) => 2 * sin(x) ** 2],
  ["x^2sin(1/x)", (x) => x ** 2 * sin(1 / x)],
  ["2ex", (x) => 2 * E * x],
  ["2e - 3x", (x) => 2 * E - 3 * x],
  ["1e-2x^2", (x) => x ** 2 / 100],
  ["x⁴/4-2x³", (x) => x ** 4 / 4 - 2 * x ** 3],
  ["x*-2", (x) => -2 * x],
  ["||x|-2|", (x) => abs(abs(x) - 2)],
  ["xln|x|", (x) => x * log(abs(x))],
  ["lg(x)", log10],
  ["sen²(x)-xtg(x/9)+arctg(x)", (x) => sin(x) ** 2 - x * tan(x / 9) + atan(x)],
  ["xmax(x,1)", (x) => x * Math.max(x, 1)],
  ["x^2(abs(x)<2)", (x) => (abs(x) < 2 ? x ** 2 : 0)],
  ["x>=2", (x) => Number(x >= 2)],
  ["(0<x<2)x", (x) => (x > 0 && x < 2 ? x : 0)],
  ["s(t)=5t^2", (t) => 5 * t ** 2],
  ["p(x)=x^3-x", (x) => x ** 3 - x],
])("every model draws %s as it is meant", (typed, meant) => {
  // The empty form brings function mode and radians, which the sines below rely on.
  const { graph } = setupOfForm({ ...emptySetupForm, hasGraph: true, fns: [typed] });
  for (const { id, machine } of machines) {
    if (graph) machine.loadGraph?.(graph);
    const screen = machine.screen();
    // Any other screen gives no points, and then the count below fails.
    const points = screen.kind === "graph" ? screen.curves.flatMap(({ segments }) => segments.flat()) : [];
    // Near a pole the values grow so large that six decimals would ask too much. NaN fails this
    // comparison too.
    const shown = points.filter(([, y]) => abs(y) <= 10);
    // Without a least number of points, a model that draws nothing would pass the loop below.
    expect(shown.length, id).toBeGreaterThan(10);
    for (const [x, y] of shown) expect(y, `${id} at ${x}`).toBeCloseTo(meant(x), 6);
  }
});
