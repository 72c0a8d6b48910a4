import { clamp } from "../../base/clamp.ts";
import { DEC_ZERO, DecNum } from "../../numeric/index.ts";
import type { NumberEntry } from "./numberEntry.ts";

export interface DisplayMode {
  readonly mode: "fix" | "sci" | "eng";
  /** Decimals in FIX and SCI, digits after the first in ENG: 0 to 9. */
  readonly n: number;
}

export interface DisplayText {
  readonly text: string;
  /** The number that the text shows: what RND keeps. */
  readonly shown: DecNum;
}

export const DISPLAY_CELLS = 11;
/** Beside the sign and the three cells of an exponent. */
const MANTISSA_CELLS = 7;
const MOST_DIGITS = 10;

/** The cells that a text takes: a point or comma stands in the cell of the character before it. */
export function displayWidth(text: string): number {
  return text.replace(/([^.,])[.,]/g, "$1").length;
}

export function padToWidth(text: string, width: number): string {
  return text + " ".repeat(Math.max(0, width - displayWidth(text)));
}

export function groupDigits(digits: string): string {
  return digits.replace(/\B(?=(\d{3})+$)/g, ",");
}

function exponentField(exponent: number): string {
  return `${exponent < 0 ? "-" : " "}${String(Math.abs(exponent)).padStart(2, "0")}`;
}

const signCell = (negative: boolean): string => (negative ? "-" : " ");

function scientificText(value: DecNum, n: number, engineering: boolean): DisplayText {
  const digits = Math.min(n + 1, MANTISSA_CELLS);
  if (value.isZero()) {
    const mantissa = padToWidth(`0.${"0".repeat(digits - 1)}`, MANTISSA_CELLS);
    return { text: ` ${mantissa}${exponentField(0)}`, shown: DEC_ZERO };
  }
  const size = value.abs();
  const rounded = size.toSignificantDigits(digits);
  // The largest numbers would round up to an exponent that has no place on the display.
  const shown = rounded.e > 99 ? size.toSignificantDigits(digits, DecNum.ROUND_DOWN) : rounded;
  const exponent = engineering ? 3 * Math.floor(shown.e / 3) : shown.e;
  const decimals = Math.max(0, digits - (shown.e - exponent + 1));
  const mantissa = shown.div(DecNum.pow(10, exponent)).toFixed(decimals) + (decimals === 0 ? "." : "");
  const field = exponentField(clamp(exponent, -99, 99));
  return {
    text: `${signCell(value.isNeg())}${padToWidth(mantissa, MANTISSA_CELLS)}${field}`,
    shown: value.isNeg() ? shown.neg() : shown,
  };
}

/** With as many of the decimals as ten digits leave room for; nothing when the number needs an exponent. */
function fixedText(size: DecNum, decimals: number): string | undefined {
  const wholeDigits = Math.max(0, size.e) + 1;
  if (wholeDigits > MOST_DIGITS) return undefined;
  const text = size.toFixed(Math.min(decimals, MOST_DIGITS - wholeDigits));
  // 9.999 may round up to one digit more before the point.
  return text.split(".")[0]!.length > wholeDigits ? fixedText(new DecNum(text), decimals) : text;
}

export function formatHpDisplay(value: DecNum, { mode, n }: DisplayMode): DisplayText {
  const decimals = clamp(n, 0, 9);
  if (mode !== "fix") return scientificText(value, decimals, mode === "eng");
  const text = fixedText(value.abs(), decimals);
  const shown = new DecNum(text ?? 0);
  if (text === undefined || (shown.isZero() && !value.isZero())) {
    return scientificText(value, decimals, false);
  }
  const [whole = "", fraction = ""] = text.split(".");
  return {
    text: `${signCell(value.isNeg())}${groupDigits(whole)}.${fraction}`,
    shown: value.isNeg() ? shown.neg() : shown,
  };
}

/** The number being typed. */
export function entryLineText({ mant, neg, eex, exp, expNeg }: NumberEntry): string {
  const [whole = "", fraction] = (mant || "0").split(".");
  let mantissa = groupDigits(whole) + (fraction === undefined ? "" : `.${fraction}`);
  if (!eex) return signCell(neg) + mantissa;
  while (displayWidth(mantissa) > MANTISSA_CELLS) mantissa = mantissa.slice(0, -1);
  return `${signCell(neg)}${padToWidth(mantissa, MANTISSA_CELLS)}${signCell(expNeg)}${exp.padStart(2, "0")}`;
}

/** All ten digits of the value, without its point. */
export function mantissaText(value: DecNum): string {
  return ` ${value
    .abs()
    .toExponential(MOST_DIGITS - 1)
    .slice(0, MOST_DIGITS + 1)
    .replace(".", "")}`;
}
