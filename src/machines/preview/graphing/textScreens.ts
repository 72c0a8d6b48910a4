/*
 * Builds the lines of the function, window, mode and error screens. Nothing here changes the
 * state: the lines are made anew from it, or from the fixed list of functions, on each call.
 */
import type { ScreenLine } from "../../screen.ts";
import { shownFunctions } from "./content.ts";
import { roundedText } from "./numberText.ts";
import { type GraphingState, windowOf } from "./state.ts";

export function functionLines(): ScreenLine[] {
  return [
    { text: " Plot1  Plot2  Plot3", inverse: true },
    ...shownFunctions.map(({ id, text }) => ({ text: `■\\${id}=${text}` })),
    ...[4, 5, 6, 7].map((number) => ({ text: ` \\Y${number}=`, dim: true })),
  ];
}

export function windowLines(state: GraphingState): ScreenLine[] {
  const { name, xmin, xmax, xscl, ymin, ymax, yscl } = windowOf(state);
  // The order of these keys is the order of the lines on the screen.
  const sizes = { Xmin: xmin, Xmax: xmax, Xscl: xscl, Ymin: ymin, Ymax: ymax, Yscl: yscl };
  return [
    { text: `WINDOW  (${name})`, inverse: true },
    ...Object.entries(sizes).map(([label, size]) => ({ text: ` ${label}=${roundedText(size, 4)}` })),
    { text: " Xres=1" },
  ];
}

/**
 * Number(deg) is 0 or 1, the index of the unit in force, which gets the arrow. modeSel is only the
 * selected line, shown inverse, so the two can differ.
 */
export function modeLines({ modeSel, deg }: GraphingState): ScreenLine[] {
  return [
    { text: "MODE", inverse: true },
    { text: "ANGLE", dim: true },
    ...["RADIAN", "DEGREE"].map((name, index) => ({
      text: `  ${name}${index === Number(deg) ? "  ◄" : ""}`,
      inverse: index === modeSel,
    })),
    { text: "" },
    { text: "▲▼ select   enter apply", dim: true },
  ];
}

export function errorLines({ err }: GraphingState): ScreenLine[] {
  return [
    { text: `ERROR: ${err}`, inverse: true },
    { text: "" },
    { text: "1:Quit" },
    { text: "2:Goto" },
    { text: "" },
    { text: "press any key", dim: true },
  ];
}
