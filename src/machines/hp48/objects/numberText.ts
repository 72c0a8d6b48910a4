/*
 * Writes real numbers as text: standard form is made here, the other modes by the shared
 * formatter, whose commas are removed.
 */
import type { DecNum } from "../../../numeric/index.ts";
import { v42FormatNumber } from "../../value42/index.ts";

export interface RplFormat {
  readonly mode: "std" | "fix" | "sci" | "eng";
  /** Decimals, or digits after the first one. */
  readonly n: number;
}

const SHOWN_DIGITS = 12;

function standardText(size: DecNum): string {
  const rounded = size.toSignificantDigits(SHOWN_DIGITS);
  if (rounded.isZero()) return "0";
  // Rounding comes first, so 999999999999.9 has already become 1E12 and is written "1.E12". By the
  // limit on decimals, 1E-12 gives ".000000000001" but 1.5E-12 stays "1.5E-12".
  if (rounded.e < SHOWN_DIGITS && rounded.decimalPlaces() <= SHOWN_DIGITS) {
    return rounded.toFixed().replace(/^0\./, ".");
  }
  const [first, rest = ""] = rounded.toExponential().replace(/e.*/, "").split(".");
  return `${first}.${rest}E${rounded.e}`;
}

export function formatRplNumber(x: DecNum, { mode, n }: RplFormat): string {
  if (mode !== "std") return v42FormatNumber(x, { mode, n }).replaceAll(",", "");
  return (x.isNeg() ? "-" : "") + standardText(x.abs());
}
