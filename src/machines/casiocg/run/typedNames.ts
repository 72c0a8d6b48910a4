import type { TextScreen } from "../../screen.ts";

/** The soft keys of OPTN that choose it. */
const softKeys: Readonly<Record<string, string>> = {
  "!": "f6 f1 f1",
  nPr: "f6 f1 f2",
  nCr: "f6 f1 f3",
  abs: "f6 f2 f1",
  "gcd(": "f6 f2 f6 f1",
  "lcm(": "f6 f2 f6 f2",
  "sinh(": "f5 f1",
  "cosh(": "f5 f2",
  "tanh(": "f5 f3",
};

/** What people type by name in Run-Matrix, and the keys for it. At their end the soft keys are the first ones again. */
export const typedNames: TextScreen["names"] = Object.fromEntries(
  Object.entries(softKeys).map(([name, keys]) => [name, ["optn", ...keys.split(" "), "exit", "exit"]]),
);
