import type { Screen } from "../../../machines/screen.ts";
import { superscriptNumber } from "../../../numeric/typed/raisedDigits.ts";
import { entryLine } from "./display.ts";
import type { Notice } from "./notices.ts";

/** What to tell about the number at the end of a typed line, which is right for the calculator and wrong for the person. */
export function misreadNumber(typed: string, screen: Screen | null): Notice | undefined {
  // Nobody writes the last 0 of 1.500 for a decimal.
  if (/(?<![\d.,])[1-9]\d{0,2}\.\d\d0$/.test(typed)) return "point";
  // In a function, as on Y1=3x2, an exponent has been typed like any digit.
  const [, factor, exponent] = /(?<![\d.])(?!0x)([\d.]+) ?x ?(\d+)$/i.exec(typed) ?? [];
  if (!exponent || !entryLine(screen)?.includes("=")) return undefined;
  return { meant: `${factor}x${superscriptNumber(exponent)}` };
}

/** The 0b of 0b101, which programmers write for a number in another base. It would be a product with 0. */
export const basePrefix = (typed: string): string | undefined =>
  /(?<![\p{L}\d.])(0[bho])[\da-f]$/iu.exec(typed)?.[1];
