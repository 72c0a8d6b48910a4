/*
 * Labels the keys for infixKeystrokes in a family without templates: parentheses are closed as
 * written, and only the exponent 2 has its own key.
 */
import type { InfixKeys } from "./infix.ts";

export const classicKeys: InfixKeys = {
  pi: "2nd [π]",
  functions: {
    sqrt: "2nd [√]",
    sin: "SIN",
    cos: "COS",
    tan: "TAN",
    asin: "2nd [SIN⁻¹]",
    acos: "2nd [COS⁻¹]",
    atan: "2nd [TAN⁻¹]",
    ln: "LN",
    log: "LOG",
    abs: "MATH ▸ NUM ▸ abs(",
    exp: "2nd [eˣ]",
  },
  powers: { "2": "x²" },
  end: "ENTER",
};
