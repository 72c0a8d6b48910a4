/*
 * Labels the keys for infixKeystrokes in a family where roots, absolute values, exp and general
 * exponents are templates that the cursor leaves with ▶.
 */
import type { InfixKeys } from "./infix.ts";

export const naturalKeys: InfixKeys = {
  pi: "SHIFT π",
  functions: {
    sqrt: "√",
    sin: "sin",
    cos: "cos",
    tan: "tan",
    asin: "SHIFT sin",
    acos: "SHIFT cos",
    atan: "SHIFT tan",
    ln: "ln",
    log: "log",
    abs: "SHIFT hyp  [Abs]",
    exp: "SHIFT ln",
  },
  powers: { "2": "x²", "3": "SHIFT x²  [x³]" },
  end: "=",
  templates: { functions: ["sqrt", "abs", "exp"], leave: "▶" },
};
