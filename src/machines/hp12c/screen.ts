/*
 * Sets the starting display to two fixed decimals and turns the settings into indicator words, in
 * a fixed order and without those switched off.
 */
import type { DisplayMode } from "../rpn/display.ts";
import type { ScreenIndicators } from "../screen.ts";
import type { Hp12c } from "./machine.ts";

export const START_DISPLAY: DisplayMode = { mode: "fix", n: 2 };

export function indicatorsOf({ begin, dmy, compound, prgm }: Hp12c): ScreenIndicators {
  const words: readonly (string | false)[] = [
    begin && "BEGIN",
    dmy && "D.MY",
    compound && "C",
    prgm && "PRGM",
  ];
  return { extra: words.filter((word) => word !== false) };
}
