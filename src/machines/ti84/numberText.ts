import {
  type CalcValue,
  DecNum,
  formatNumber,
  formatValue,
  listValue,
  type NumberFormat,
  type NumericValue,
  type RealValue,
  withHint,
} from "../../numeric/index.ts";
import type { ModeSettings } from "./state.ts";
import { cellCount } from "./tokens.ts";

const MAX_DENOMINATOR = 9999;

/** How numbers look under the MODE settings. */
export function numberFormat(mode: ModeSettings, digits: number): Partial<NumberFormat> {
  return {
    mode: mode.disp,
    fix: mode.fix,
    digits,
    expStyle: "E",
    expChar: "E",
    neg: "⁻",
    leadingZero: false,
    sciBelow: 0.001,
    frac: { maxDen: MAX_DENOMINATOR, mixed: mode.fracType === "Un/d", bar: "/", mixedSep: "⌟" },
    listOpen: "{",
    listClose: "}",
    listSep: " ",
    imagUnit: "i",
    polar: "exp",
    angle: mode.angle,
  };
}

/** Drops the sign of numbers that a display rounds to zero: {⁻0 ⁻1} reads {0 ⁻1}. */
export const stripNegativeZero = (text: string): string =>
  text.replace(/(?<![\p{L}\p{N}.)}\]])⁻(?=[0.]*0[0.]*(?![0-9.E]))/gu, "");

/** The decimal of a double's 15 significant digits, which hides the binary rounding of 0.1+0.2. */
export const decimalOf = (x: number): DecNum => new DecNum(x.toPrecision(15));

/** The fraction that equals x in 12 digits, with a denominator of at most four digits; else x itself. */
function approxFraction(x: DecNum): DecNum {
  if (x.isInteger()) return x;
  const target = x.toSignificantDigits(12);
  let remainder = x.abs();
  let [numerator, previousNumerator] = [new DecNum(1), new DecNum(0)];
  let [denominator, previousDenominator] = [new DecNum(0), new DecNum(1)];
  for (let term = 0; term < 40; term++) {
    const whole = remainder.floor();
    [numerator, previousNumerator] = [whole.times(numerator).plus(previousNumerator), numerator];
    [denominator, previousDenominator] = [whole.times(denominator).plus(previousDenominator), denominator];
    if (denominator.gt(MAX_DENOMINATOR)) return x;
    const quotient = (x.isNeg() ? numerator.neg() : numerator).div(denominator);
    if (quotient.toSignificantDigits(12).eq(target)) return quotient;
    const rest = remainder.minus(whole);
    if (rest.isZero()) return x;
    remainder = new DecNum(1).div(rest);
  }
  return x;
}

const asFraction = (value: RealValue): RealValue => ({ ...value, v: approxFraction(value.v) });

/** The value with the display that the modes ask for, where it doesn't ask for one itself. */
function hintedValue(value: CalcValue, mode: ModeSettings): CalcValue {
  const polar = mode.complex === "re^θi";
  switch (value.k) {
    case "cplx":
      return polar && !value.hint ? withHint(value, "polar") : value;
    case "real": {
      const hint = value.hint ?? (mode.answers === "frac" ? "frac" : undefined);
      return hint === "frac" ? asFraction(withHint(value, hint)) : value;
    }
    case "list": {
      const hint = value.hint ?? (mode.answers === "frac" ? "frac" : undefined);
      const items = value.v.map((item): NumericValue => {
        if (item.k === "real") return hint === "frac" || item.hint === "frac" ? asFraction(item) : item;
        return polar && !hint && !item.hint ? withHint(item, "polar") : item;
      });
      return withHint(listValue(items), hint);
    }
    default:
      return value;
  }
}

/** The display lines of a value under the MODE settings. */
export const valueLines = (value: CalcValue, mode: ModeSettings): string[] =>
  formatValue(hintedValue(value, mode), numberFormat(mode, 10)).split("\n").map(stripNegativeZero);

export function numberText(value: number | DecNum, mode: ModeSettings, digits: number): string {
  const x = typeof value === "number" ? (Number.isFinite(value) ? decimalOf(value) : undefined) : value;
  return x?.isFinite() ? stripNegativeZero(formatNumber(x, numberFormat(mode, digits))) : "";
}

/**
 * A number in at most `width` cells. Decimals go first; the exponent and the digits before the point stay,
 * in exponent form where they have no room otherwise.
 */
export function fittedNumber(value: number | DecNum, mode: ModeSettings, width: number): string {
  let text = numberText(value, mode, 10);
  if (cellCount(text) <= width) return text;
  const floating: ModeSettings = { ...mode, fix: "float" };
  for (const attempt of [floating, { ...floating, disp: "sci" } as const]) {
    for (let digits = 10; digits >= 1; digits--) {
      text = numberText(value, attempt, digits);
      if (cellCount(text) <= width) return text;
    }
  }
  return text;
}

/** A number as it would be typed: .5, ⁻2, 1.5ᴇ12. */
export function editableNumber(value: number | DecNum): string {
  const x = typeof value === "number" ? new DecNum(value.toPrecision(14)) : value.toSignificantDigits(14);
  const magnitude = x.abs();
  const exponent = magnitude.e;
  const isLong = !magnitude.isZero() && (exponent >= 10 || exponent < -5);
  const [mantissa = "", power = ""] = isLong ? magnitude.toExponential().split("e") : [magnitude.toFixed()];
  const exponentText = isLong ? `ᴇ${power.replace("+", "").replace("-", "⁻")}` : "";
  const text = mantissa.replace(/^0\./, ".") + exponentText;
  return x.isNeg() && !x.isZero() ? `⁻${text}` : text;
}
