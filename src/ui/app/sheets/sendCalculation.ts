import { clearTheWay } from "../../../help/index.ts";
import type { AngleUnit, Screen } from "../../../machines/screen.ts";
import { modelKeyInfo } from "../../../packs/modelKeyInfo.ts";
import { inAngleUnit } from "../../../reference/index.ts";
import type { Calculator } from "../host/useCalculator.ts";

const angleUnits: readonly AngleUnit[] = ["DEG", "RAD", "GRAD"];

function angleUnitOf(screen: Screen | null): AngleUnit | undefined {
  if (screen?.kind !== "text") return screen?.ind.angle;
  // The stack-language model says it in its first line alone.
  return screen.ind.angle ?? angleUnits.find((unit) => screen.lines[0]?.text.startsWith(`${unit} `));
}

/**
 * Types a calculation of the library, whatever the calculator was doing; its trigonometry is written in the angle
 * unit. False when the machine takes no text.
 */
export function sendCalculation(
  {
    modelId,
    machine,
    live,
    press,
    input,
  }: Pick<Calculator, "modelId" | "machine" | "live" | "press" | "input">,
  expression: string,
  written: AngleUnit,
): boolean {
  if (!machine?.input) return false;
  // Its command line takes several objects, and may hold a program that is half written.
  if (modelId !== "hp48") {
    clearTheWay(modelId, press, () => live.current().screen?.ind ?? {});
    for (const key of modelKeyInfo[modelId]?.start ?? []) press(key);
  }
  return input(inAngleUnit(expression, written, angleUnitOf(live.current().screen) ?? written));
}
