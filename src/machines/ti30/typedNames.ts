import type { TextScreen } from "../screen.ts";

/** Functions that people type by name on the home screen, and the keys that choose them. */
export const typedNames: TextScreen["names"] = {
  nPr: ["prb", "1"],
  nCr: ["prb", "2"],
  "lcm(": ["math", "2"],
  "gcd(": ["math", "3"],
  "round(": ["math", "right", "2"],
  "sinh(": ["2nd", "pi", "1"],
  "cosh(": ["2nd", "pi", "2"],
  "tanh(": ["2nd", "pi", "3"],
};
