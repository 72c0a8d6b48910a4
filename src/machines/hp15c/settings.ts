import type { DisplayMode } from "../rpn/display.ts";

export const START_DISPLAY: DisplayMode = { mode: "fix", n: 4 };

/** The flags that are more than a program's memory. */
export const COMPLEX_FLAG = 8;
export const OVERFLOW_FLAG = 9;
export const noFlags: readonly boolean[] = Array<boolean>(10).fill(false);
