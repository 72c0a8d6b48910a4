import { rpnPack } from "./pack.ts";

export type NumberFormat = "FIX" | "SCI" | "ENG";

const CELLS = rpnPack.screen.cols;
const MOST_DECIMALS = 6;
/** The cells that a mantissa keeps beside a two-digit exponent. */
const MANTISSA_CELLS = CELLS - 4;

/** Points and commas stand in the cell of the digit before them. */
function cellsOf(text: string): number {
  return text.replace(/[.,]/g, "").length;
}

function grouped(digits: string): string {
  return digits.replace(/\B(?=(\d{3})+$)/g, ",");
}

/** With as many of the decimals as the display has room for: a cut number would be a wrong one. */
function fitted(decimals: number, write: (decimals: number) => string): string {
  const text = write(decimals);
  return decimals > 0 && cellsOf(text) > CELLS ? fitted(decimals - 1, write) : text;
}

function exponentText(exponent: string): string {
  const digits = exponent.replace(/^[+-]/, "");
  return ` ${exponent.startsWith("-") ? "-" : " "}${digits.padStart(2, "0")}`;
}

/** " 1,234.5000", " 1.23  04" */
export function numberText(value: number, format: NumberFormat, decimals: number): string {
  const sign = value < 0 ? "-" : " ";
  const size = Math.abs(value);
  const isFixed =
    format === "FIX" && (size === 0 || (Math.round(size) < 1e10 && size >= Number(`1e-${decimals}`)));
  if (isFixed) {
    return fitted(decimals, (count) => {
      const [whole = "", fraction = ""] = size.toFixed(count).split(".");
      return `${sign}${grouped(whole)}.${fraction}`;
    });
  }
  return fitted(Math.min(decimals, MOST_DECIMALS), (count) => {
    const [mantissa, exponent = ""] = size.toExponential(count).split("e");
    return `${sign}${mantissa}${exponentText(exponent)}`;
  });
}

/** The number being keyed in, such as "-12.5e-3". */
export function entryText(entry: string): string {
  const [number = "", exponent] = entry.split("e");
  const [whole = "", fraction] = number.replace("-", "").split(".");
  const point = fraction === undefined ? "" : `.${fraction}`;
  const mantissa = `${number.startsWith("-") ? "-" : " "}${grouped(whole)}${point}`;
  if (exponent === undefined) return mantissa;
  const [shown = ""] = new RegExp(`^(?:[^.,][.,]?){0,${MANTISSA_CELLS}}`).exec(mantissa) ?? [];
  return `${shown}${" ".repeat(MANTISSA_CELLS - cellsOf(shown))}${exponentText(exponent)}`;
}

/** Whether an exponent finds room behind the digits before the point. */
export function hasRoomForExponent(entry: string): boolean {
  return (/\d+/.exec(entry)?.[0].length ?? 0) < MANTISSA_CELLS;
}
