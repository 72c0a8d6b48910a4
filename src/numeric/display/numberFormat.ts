import { clamp } from "../../base/clamp.ts";
import type { DecInput } from "../decimal.ts";
import { DecNum } from "../decimal.ts";
import type { AngleUnit } from "../language/environment.ts";
import { radToUnit } from "../language/trigonometry.ts";
import type { CalcValue, ComplexValue, MatrixRows, NumericValue, ValueHint } from "../values.ts";
import { argDec, modulusDec, rationalize, round14, toDec } from "../values.ts";

export interface FractionFormat {
  readonly maxDen: number;
  /** Show 7/4 as a mixed number. */
  readonly mixed: boolean;
  readonly bar: string;
  readonly mixedSep: string;
}

/** How one calculator writes its values; machines lay their mode settings over one of the presets. */
export interface NumberFormat {
  readonly mode: "normal" | "sci" | "eng";
  /** `float`, or the number of decimals. */
  readonly fix: "float" | number;
  readonly digits: number;
  /** The exponent behind a letter, or as "×10^". */
  readonly expStyle: "E" | "x10";
  readonly expChar: string;
  readonly neg: string;
  readonly leadingZero: boolean;
  /** In `normal` mode, smaller magnitudes are shown in scientific notation. */
  readonly sciBelow: number;
  readonly frac: FractionFormat;
  readonly listOpen: string;
  readonly listClose: string;
  readonly listSep: string;
  readonly imagUnit: string;
  /** r e^(θi), or r∠θ. */
  readonly polar: "exp" | "angle";
  readonly angle: AngleUnit;
}

export const TI_FORMAT: NumberFormat = {
  mode: "normal",
  fix: "float",
  digits: 10,
  expStyle: "E",
  expChar: "E",
  neg: "-",
  leadingZero: false,
  sciBelow: 0.001,
  frac: { maxDen: 9999, mixed: false, bar: "/", mixedSep: " " },
  listOpen: "{",
  listClose: "}",
  listSep: " ",
  imagUnit: "i",
  polar: "exp",
  angle: "RAD",
};

export const CASIO_FORMAT: NumberFormat = {
  ...TI_FORMAT,
  expStyle: "x10",
  leadingZero: true,
  sciBelow: 0.01,
  frac: { maxDen: 9999, mixed: false, bar: "⌟", mixedSep: "⌟" },
  listSep: ",",
  polar: "angle",
};

export interface NumberParts {
  readonly neg: boolean;
  readonly mant: string;
  readonly exp?: number | undefined;
}

/** ±(whole + num/den), with num smaller than den. */
export interface FractionParts {
  readonly neg: boolean;
  readonly whole: DecNum;
  readonly num: DecNum;
  readonly den: DecNum;
}

const STORED_DIGITS = 14;
const TEN = new DecNum(10);

function completed(format: Partial<NumberFormat> | undefined): NumberFormat {
  return format ? { ...TI_FORMAT, ...format } : TI_FORMAT;
}

function fixedPlaces({ fix }: NumberFormat): number | undefined {
  return fix === "float" ? undefined : clamp(Math.trunc(fix), 0, 9);
}

function withLeadingZeroRule(mantissa: string, { leadingZero }: NumberFormat): string {
  return !leadingZero && mantissa.startsWith("0.") ? mantissa.slice(1) : mantissa;
}

type Unsigned = Omit<NumberParts, "neg">;

function scientificParts(size: DecNum, format: NumberFormat): Unsigned {
  const { digits } = format;
  const places = fixedPlaces(format);
  const step = format.mode === "eng" ? 3 : 1;
  const kept = places === undefined || step === 3 ? digits : Math.min(digits, places + 1);
  const rounded = size.toSignificantDigits(kept);
  let exponent = Math.floor(rounded.e / step) * step;
  const mantissa = () => rounded.div(TEN.pow(exponent));
  if (places === undefined) return { mant: mantissa().toSignificantDigits(digits).toFixed(), exp: exponent };
  // Rounding to the fixed decimals can reach the next power: 999.99 is 1.0 thousand.
  if (
    mantissa()
      .toDecimalPlaces(places)
      .gte(10 ** step)
  )
    exponent += step;
  return { mant: mantissa().toFixed(places), exp: exponent };
}

function zeroParts(format: NumberFormat): Unsigned {
  const places = fixedPlaces(format);
  const mantissa = places ? `0.${"0".repeat(places)}` : "0";
  return format.mode === "normal"
    ? { mant: withLeadingZeroRule(mantissa, format) }
    : { mant: mantissa, exp: 0 };
}

function plainParts(size: DecNum, format: NumberFormat): Unsigned {
  const { digits, sciBelow } = format;
  const rounded = size.toSignificantDigits(digits);
  if (rounded.e >= digits || size.lt(sciBelow)) return scientificParts(size, format);
  const places = fixedPlaces(format);
  if (places === undefined) {
    const shown = size.toDecimalPlaces(rounded.e >= 0 ? digits - 1 - rounded.e : digits);
    return shown.isZero()
      ? scientificParts(size, format)
      : { mant: withLeadingZeroRule(shown.toFixed(), format) };
  }
  // A result that fills its 14 digits has no known digits behind them; zeros there would be invented.
  const known = size.sd() >= STORED_DIGITS ? Math.max(0, STORED_DIGITS - 1 - size.e) : places;
  const fixed = size.toFixed(Math.min(places, known));
  if (new DecNum(fixed).e >= digits) return scientificParts(size, format);
  return { mant: withLeadingZeroRule(fixed, format) };
}

function decomposeNumber(x: DecNum, format?: Partial<NumberFormat>): NumberParts {
  const full = completed(format);
  if (x.isZero()) return { neg: false, ...zeroParts(full) };
  const parts = full.mode === "normal" ? plainParts(x.abs(), full) : scientificParts(x.abs(), full);
  return { neg: x.isNeg(), ...parts };
}

function exponentText(exponent: number, { neg }: NumberFormat): string {
  return exponent < 0 ? `${neg}${-exponent}` : `${exponent}`;
}

export function formatNumber(x: DecInput, format?: Partial<NumberFormat>): string {
  const full = completed(format);
  const { neg, mant, exp } = decomposeNumber(toDec(x), full);
  const number = neg ? full.neg + mant : mant;
  if (exp === undefined) return number;
  return `${number}${full.expStyle === "E" ? full.expChar : "×10^"}${exponentText(exp, full)}`;
}

/** The fraction that a number stands for, or nothing when there is none within the format's denominator. */
function fractionParts(x: DecNum, format?: Partial<NumberFormat>): FractionParts | undefined {
  const fraction = rationalize(x, completed(format).frac.maxDen);
  if (!fraction) return undefined;
  const [numerator, den] = fraction;
  const size = numerator.abs();
  return { neg: numerator.isNeg(), whole: size.divToInt(den), num: size.mod(den), den };
}

function formatFraction(x: DecNum, format?: Partial<NumberFormat>): string | undefined {
  const full = completed(format);
  const parts = fractionParts(x, full);
  if (!parts) return undefined;
  const { whole, num, den } = parts;
  const sign = parts.neg ? full.neg : "";
  const mostCharacters = full.digits + 3;
  if (den.eq(1)) return whole.e < mostCharacters ? sign + whole.toFixed() : undefined;
  const [numerator, denominator] = [whole.times(den).plus(num).toFixed(), den.toFixed()];
  if (numerator.length + denominator.length + 1 > mostCharacters) return undefined;
  const { mixed, mixedSep, bar } = full.frac;
  if (mixed && !whole.isZero())
    return `${sign}${whole.toFixed()}${mixedSep}${num.toFixed()}${bar}${denominator}`;
  return `${sign}${numerator}${bar}${denominator}`;
}

/** Degrees, minutes and seconds: 12°30'45". */
function formatDms(x: DecNum, format?: Partial<NumberFormat>): string {
  const full = completed(format);
  const size = x.abs();
  let degrees = size.floor();
  const allMinutes = size.minus(degrees).times(60);
  let minutes = allMinutes.floor();
  const places = Math.max(0, full.digits - degrees.toFixed().length - 4);
  let seconds = allMinutes.minus(minutes).times(60).toDecimalPlaces(places);
  if (seconds.gte(60)) [seconds, minutes] = [seconds.minus(60), minutes.plus(1)];
  if (minutes.gte(60)) [minutes, degrees] = [minutes.minus(60), degrees.plus(1)];
  return `${x.isNeg() ? full.neg : ""}${degrees.toFixed()}°${minutes.toFixed()}'${seconds.toFixed()}"`;
}

function formatPart(x: DecNum, format: NumberFormat, hint: ValueHint | undefined): string {
  return (hint === "frac" ? formatFraction(x, format) : undefined) ?? formatNumber(x, format);
}

function formatPolar({ re, im }: ComplexValue, format: NumberFormat): string {
  const radius = formatNumber(round14(modulusDec([re, im])), format);
  const angle = formatNumber(round14(radToUnit(argDec([re, im]), format.angle)), format);
  return format.polar === "angle" ? `${radius}∠${angle}` : `${radius}e^(${angle}${format.imagUnit})`;
}

export function formatComplex(
  value: NumericValue,
  format?: Partial<NumberFormat>,
  hint = value.hint,
): string {
  const full = completed(format);
  if (value.k === "real") return hint === "dms" ? formatDms(value.v, full) : formatPart(value.v, full, hint);
  if (hint === "polar") return formatPolar(value, full);
  const { re, im } = value;
  const size = im.abs();
  const imaginary = (size.eq(1) ? "" : formatPart(size, full, hint)) + full.imagUnit;
  if (re.isZero()) return im.isNeg() ? full.neg + imaginary : imaginary;
  return `${formatPart(re, full, hint)}${im.isNeg() ? "-" : "+"}${imaginary}`;
}

/** The lines of a matrix: columns aligned on the right, each row in brackets. */
export function matrixLines(texts: readonly (readonly string[])[]): string[] {
  const widths = (texts[0] ?? []).map((_, column) => Math.max(...texts.map((row) => row[column]!.length)));
  return texts.map((row, index) => {
    const entries = row.map((text, column) => text.padStart(widths[column]!)).join(" ");
    return `${index === 0 ? "[[" : " ["}${entries}${index === texts.length - 1 ? "]]" : "]"}`;
  });
}

export function formatMatrixLines(
  rows: MatrixRows,
  format?: Partial<NumberFormat>,
  hint?: ValueHint,
): string[] {
  const full = completed(format);
  return matrixLines(rows.map((row) => row.map((entry) => formatPart(entry, full, hint))));
}

export function formatValue(value: CalcValue, format?: Partial<NumberFormat>): string {
  const full = completed(format);
  switch (value.k) {
    case "real":
    case "cplx":
      return formatComplex(value, full);
    case "list": {
      const items = value.v.map((item) => formatComplex(item, full, value.hint ?? item.hint));
      return full.listOpen + items.join(full.listSep) + full.listClose;
    }
    case "mat":
      return formatMatrixLines(value.v, full, value.hint).join("\n");
    case "str":
      return value.v;
    case "done":
      return "Done";
  }
}
