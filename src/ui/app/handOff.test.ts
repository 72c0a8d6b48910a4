/*
 * Checks handOffStep, the pure decision behind useHandOff, without rendering anything.
 */
import { expect, test } from "vitest";
import { handOffStep } from "./handOff.ts";

test("only the wanted model's own machine gets what was handed over", () => {
  const handOff = { model: "ti84", give: () => true };
  // Each row holds the wanted model, the calculator's state and the expected step. An error of the
  // previous hp15c still means waiting; only an error of ti84 itself drops the hand-off.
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
