import type { TextScreen } from "../screen.ts";

const number = ["math", "right"] as const;
const probability = ["math", "left", "left"] as const;

/** Functions that people type by name in a formula, and the keys that choose them. */
export const functionNames: NonNullable<TextScreen["names"]> = {
  "abs(": [...number, "1"],
  "round(": [...number, "2"],
  "int(": [...number, "5"],
  "min(": [...number, "6"],
  "max(": [...number, "7"],
  "lcm(": [...number, "8"],
  "gcd(": [...number, "9"],
  "remainder(": [...number, "0"],
  rand: [...probability, "1"],
  nPr: [...probability, "2"],
  nCr: [...probability, "3"],
  "randInt(": [...probability, "5"],
};
