/*
 * Checks the examples as data, as thumbnails, on loaded calculator models and through the search.
 * The central test plots each playable example twice, once loaded directly and once typed key by
 * key, and expects equal curves. The counts in the expectations belong to the table of examples
 * and change with it.
 */
import { expect, test } from "vitest";
import { loadModel } from "../../machines/loader.ts";
import { exprToKeys } from "./exprToKeys.ts";
import { findExamples } from "./findExamples.ts";
import { graphExampleCategories, graphExamples } from "./graphExamples.ts";
import { sampleSpecCurves } from "./sampleSpecCurves.ts";
import { showMeMethod, showMeModel } from "./showMe.ts";

async function machineOf(id: string) {
  // `curves` reads the screen anew at each call. A screen that isn't a graph gives an empty list,
  // which fails the comparison for an example with functions.
  const { machine } = await loadModel(id);
  const curves = () => {
    const screen = machine.screen();
    return screen.kind === "graph" ? screen.curves.map(({ segments }) => segments) : [];
  };
  return { machine, curves };
}

test("the gallery is complete", () => {
  expect([graphExamples.length, graphExampleCategories.length]).toEqual([95, 16]);
  expect(new Set(graphExamples.map(({ id }) => id)).size).toBe(95);
});

const isDrawn = (segments: readonly unknown[]) => segments.length > 0;

test("the thumbnails draw every function", () => {
  for (const { id, spec } of graphExamples) {
    const drawn = sampleSpecCurves(spec).map(({ segs }) => isDrawn(segs));
    expect(drawn, id).toEqual(spec.fns.map(() => true));
  }
});

test.each(["ti84", "casiocg", "nspire"])("%s draws every example", async (model) => {
  // One machine goes through all examples, so curves left over from the one before would show up
  // as a wrong count.
  const { machine, curves } = await machineOf(model);
  for (const { id, spec } of graphExamples) {
    machine.loadGraph?.(spec);
    expect(curves().map(isDrawn), id).toEqual(spec.fns.map(() => true));
  }
});

test.each([
  ["ti84", 72],
  ["casiocg", 63],
] as const)("the keys that %s is shown with draw the same graphs", async (model, offered) => {
  const { machine, curves } = await machineOf(model);
  const methods = graphExamples.flatMap((example) => {
    const method = showMeMethod(model, example.spec);
    return method ? [{ ...example, method }] : [];
  });
  // Examples without a method are dropped above, so this count is what notices when one stops
  // being typable.
  expect(methods).toHaveLength(offered);
  for (const { id, spec, method } of methods) {
    machine.loadGraph?.(spec);
    const expected = curves();
    // Keeps the mode and window but removes the functions, so the curves compared below have to
    // come from the typed keys.
    machine.loadGraph?.({ ...spec, fns: [] });
    for (const key of method.steps.flatMap(({ keys = [] }) => keys)) machine.press(key);
    // Plotting goes on in slices after the last key. The limit of 1000 ends the loop for a machine
    // that stays busy, and the comparison then decides.
    for (let slice = 0; machine.screen().ind.busy && slice < 1000; slice++) machine.tick?.();
    expect(curves(), id).toEqual(expected);
  }
});

// On casiocg the parentheses of an exponent become a box: `X^(1/3)` types no parenthesis, and
// "right" leaves the box. Undefined stands for null from `exprToKeys`: "abs(" has no entry for
// that model, and `X^(2` never closes. A minus at the start of an operand is "neg", not "sub".
test.each([
  ["casiocg", "X^(1/3)", "xt pow 1 div 3 right"],
  ["casiocg", "e^(-X/5)sin(3X)", "shift ln neg xt div 5 right sin 3 xt rparen"],
  ["casiocg", "abs(X)", undefined],
  ["casiocg", "X^(2", undefined],
  ["ti84", "(X<0)(-X)", "lparen xt 2nd math 5 0 rparen lparen neg xt rparen"],
] as const)("on %s %s is typed as %s", (model, expr, keys) => {
  expect(exprToKeys(model, expr)?.join(" ")).toBe(keys);
});

test("an example is shown on the model in use if that can type it", () => {
  expect(["casiocg", "hp15c", "ti84"].map(showMeModel)).toEqual(["casiocg", "ti84", "ti84"]);
});

// An empty search keeps to the given category, so "start" gives 10 examples, while a blank one
// with "all" gives the whole table. Any other search ignores the category, which is why "start"
// can find statistics. A question must find the same as its bare subject.
test("a search looks at words, tags and expressions of every category", () => {
  const found = (search: string) => findExamples("start", search).map(({ id }) => id);
  expect(found(" Bell ")).toContain("stat-normal");
  expect(found("normalpdf")).toEqual(["stat-normal", "stat-sd", "stat-shift", "stat-t"]);
  expect([found("").length, findExamples("all", " ").length, found("zzz").length]).toEqual([10, 95, 0]);
  expect(found("how do I draw a bell curve")).toEqual(found("bell curve"));
});
