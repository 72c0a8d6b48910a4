import type { TextScreen } from "../screen.ts";

/** Functions that people type by name where there is an entry, and the keys that choose them. */
export const typedNames: TextScreen["names"] = {
  "sinh(": ["hyp", "1"],
  "cosh(": ["hyp", "2"],
  "tanh(": ["hyp", "3"],
};
