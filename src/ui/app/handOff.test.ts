import { expect, test } from "vitest";
import { graphOfHandOff, handOffStep } from "./handOff.ts";

test("only the wanted model's own machine gets what was handed over", () => {
  const handOff = { model: "ti84", give: () => true };
  const steps = [
    ["ti84", { modelId: "hp15c", status: "ready" }, "wait"],
    ["ti84", { modelId: "ti84", status: "loading" }, "wait"],
    ["ti84", { modelId: "hp15c", status: "error" }, "wait"],
    ["ti84", { modelId: "ti84", status: "ready" }, "give"],
    ["ti84", { modelId: "ti84", status: "error" }, "drop"],
    ["ba2", { modelId: "ti84", status: "ready" }, "drop"],
  ] as const;
  for (const [wanted, calculator, step] of steps) expect(handOffStep(handOff, wanted, calculator)).toBe(step);
});

test("a graph is taken for ten minutes, and only a sound one for the Classic Graphing 84", () => {
  const spec = { mode: "func", fns: [{ expr: "X²" }] };
  const left = { at: 1000, model: "ti84", spec };
  expect(graphOfHandOff(left, 601_000)).toBe(spec);
  const useless = [
    null,
    "text",
    { ...left, model: "casiocg" },
    { ...left, at: "1000" },
    { ...left, spec: {} },
  ];
  expect(graphOfHandOff(left, 601_001)).toBeNull();
  for (const other of useless) expect(graphOfHandOff(other, 2000)).toBeNull();
});
