import type { ScreenIndicators } from "../../machines/screen.ts";
import { modelKeyInfo } from "../../packs/modelKeyInfo.ts";

/** What ends a running program, or a number or command that is still being typed. A new calculator needs none of it. */
const interruptKeys: Readonly<Record<string, readonly string[] | undefined>> = {
  ti84: ["on"],
  hp12c: ["on"],
  hp15c: ["on"],
  hp42s: ["exit"],
  hp48: ["on", "on"],
};

/** In program mode every key would be written into the person's program. */
const leaveProgramKeys: Readonly<Record<string, readonly string[] | undefined>> = {
  hp12c: ["f", "rs"],
  hp15c: ["g", "rs"],
  hp42s: ["shift", "rs"],
};

/** Makes a calculator that somebody is using take the start keys as a new one does. */
export function clearTheWay(
  model: string,
  press: (key: string) => void,
  indicators: () => ScreenIndicators,
): void {
  if (indicators().shift) {
    // Pressed again, a prefix key takes back what it has armed.
    const prefixes = Object.entries(modelKeyInfo[model]?.prefixes ?? {});
    const shift = prefixes.find(([, { layer }]) => layer === "shift");
    if (shift) press(shift[0]);
  }
  interruptKeys[model]?.forEach(press);
  if (indicators().extra?.includes("PRGM")) leaveProgramKeys[model]?.forEach(press);
}
