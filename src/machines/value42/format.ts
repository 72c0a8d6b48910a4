import { type AngleUnit, DecNum, noteDouble } from "../../numeric/index.ts";
import { v42Parts } from "./polar.ts";
import { type Complex42, type Value42, v42Round } from "./value.ts";

export interface Value42Display {
  readonly mode: "fix" | "sci" | "eng" | "all";
  /** Decimals, or digits after the first one. */
  readonly n: number;
}

const SHOWN_DIGITS = 12;
const MOST_DECIMALS = SHOWN_DIGITS - 1;

/** The largest step of `step` powers of ten that is not above the exponent. */
const steppedExponent = (exponent: number, step: number): number => Math.floor(exponent / step) * step;

const groupThousands = (whole: string): string => whole.replace(/\B(?=(\d{3})+$)/g, ",");

/** A mantissa always has a point: without one, "123E3" would read as a number being typed. */
const withPoint = (mantissa: string): string => (mantissa.includes(".") ? mantissa : `${mantissa}.`);

function exponentialText(size: DecNum, digits: number, step: 1 | 3): string {
  const kept = Math.min(digits, MOST_DECIMALS);
  if (size.isZero()) return `0.${"0".repeat(kept)}E0`;
  const rounded = size.toSignificantDigits(kept + 1);
  const exponent = steppedExponent(rounded.e, step);
  const decimals = Math.max(0, kept - (rounded.e - exponent));
  return `${withPoint(rounded.div(`1e${exponent}`).toFixed(decimals))}E${exponent}`;
}

function allDigitsText(size: DecNum): string {
  const rounded = size.toSignificantDigits(SHOWN_DIGITS);
  if (!rounded.isZero() && (rounded.e >= SHOWN_DIGITS || rounded.e < -MOST_DECIMALS)) {
    return `${withPoint(rounded.div(`1e${rounded.e}`).toFixed())}E${rounded.e}`;
  }
  const [whole = "", fraction] = rounded.toFixed().split(".");
  return groupThousands(whole) + (fraction === undefined ? "" : `.${fraction}`);
}

function fixedText(size: DecNum, decimals: number): string {
  if (size.isZero()) return `0.${"0".repeat(decimals)}`;
  const wholeDigits = (x: DecNum) => Math.max(1, x.e + 1);
  const placesFor = (x: DecNum) => Math.max(0, Math.min(decimals, SHOWN_DIGITS - wholeDigits(x)));
  // Rounding may make the whole part one digit longer, which costs a decimal.
  const rounded = size.toDecimalPlaces(placesFor(size));
  if (rounded.isZero() || wholeDigits(rounded) > SHOWN_DIGITS) return exponentialText(size, decimals, 1);
  const [whole = "", fraction = ""] = rounded.toFixed(placesFor(rounded)).split(".");
  return `${groupThousands(whole)}.${fraction}`;
}

function sizeText(size: DecNum, { mode, n }: Value42Display): string {
  switch (mode) {
    case "sci":
      return exponentialText(size, n, 1);
    case "eng":
      return exponentialText(size, n, 3);
    case "all":
      return allDigitsText(size);
    default:
      return fixedText(size, n);
  }
}

export function v42FormatNumber(x: DecNum, disp: Value42Display): string {
  return `${x.isNeg() ? "-" : ""}${sizeText(x.abs(), disp)}`;
}

/** Writes one of the two parts of a complex number. */
type PartText = (part: DecNum) => string;

export function v42ComplexText(z: Complex42, polar: boolean, angle: AngleUnit, partText: PartText): string {
  const [first, second] = v42Parts(z, polar, angle);
  if (polar) return `${partText(first)} ∠${partText(second)}`;
  return `${partText(first)} ${second.isNeg() ? "-i" : "i"}${partText(second.abs())}`;
}

/**
 * A complex number in so many characters. Where it is too long it loses digits: a cut one could hide a power of ten.
 * `numberText` writes one number, `write` both parts.
 */
export function v42FittingText(
  length: number,
  disp: Value42Display,
  numberText: (part: DecNum, disp: Value42Display) => string,
  write: (partText: PartText) => string,
): string {
  const whole = write((part) => numberText(part, disp));
  if (whole.length <= length) return whole;
  const hasExponents = disp.mode === "sci" || disp.mode === "eng";
  for (let digits = SHOWN_DIGITS - 1; digits > 0; digits--) {
    const scientific = { mode: hasExponents ? disp.mode : "sci", n: digits - 1 } as const;
    const plain = (part: DecNum) =>
      hasExponents || part.e >= digits
        ? numberText(part, scientific)
        : numberText(part.toSignificantDigits(digits), { mode: "all", n: 0 });
    const text = [plain, (part: DecNum) => numberText(part, scientific)]
      .map(write)
      .find((shorter) => shorter.length <= length);
    if (text !== undefined) return text;
  }
  return whole;
}

export function v42Format(a: Value42, disp: Value42Display, polar: boolean, angle: AngleUnit): string {
  switch (a.t) {
    case "r":
      return v42FormatNumber(a.v, disp);
    case "s":
      return `"${a.s}"`;
    case "m":
      return `[ ${a.r}×${a.c} Matrix ]`;
    case "c":
      return v42ComplexText(a, polar, angle, (part) => v42FormatNumber(part, disp));
  }
}

/** The number with the digits that the display shows. */
export function v42RoundDisplay(x: DecNum, disp: Value42Display): DecNum {
  noteDouble();
  return v42Round(
    new DecNum(
      v42FormatNumber(x, disp)
        .replaceAll(",", "")
        .replace(/\.(?=E|$)/, ""),
    ),
  );
}
