import { type DecNum, toDec } from "../../numeric/index.ts";

export const FLOATING = 9;
const COLUMNS = 16;
export const SHOWN_DIGITS = 10;
const MANTISSA_DIGITS = 8;

/** Groups the integer digits of a plain number and puts in the chosen separators. */
function separated(digits: string, eu: boolean): string {
  const [whole = "", decimals] = digits.split(".");
  const [group, point] = eu ? [".", ","] : [",", "."];
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, group);
  return decimals === undefined ? grouped : grouped + point + decimals;
}

/** For other programs: many would take 1,234 for a little more than one. */
export const withoutThousandsMarks = (text: string, eu: boolean): string =>
  text.replaceAll(eu ? "." : ",", "");

const integerDigits = (magnitude: DecNum): number => Math.max(1, magnitude.e + 1);

/** Up to ten digits without trailing zeros, or nothing when they cannot show the number. */
function floatingDigits(magnitude: DecNum): string | undefined {
  const shown = magnitude.toSignificantDigits(SHOWN_DIGITS);
  if (shown.e >= SHOWN_DIGITS) return undefined;
  const rounded = magnitude.toDecimalPlaces(SHOWN_DIGITS - integerDigits(shown));
  return rounded.isZero() ? undefined : rounded.toFixed();
}

/** The chosen number of decimals, or as many as fit beside the integer digits. */
function fixedDigits(magnitude: DecNum, dec: number): string | undefined {
  const whole = integerDigits(magnitude.toDecimalPlaces(dec));
  if (whole > SHOWN_DIGITS) return undefined;
  const decimals = Math.min(dec, SHOWN_DIGITS - whole);
  // With fewer decimals 999,999,999.96 rounds up to one digit more, which leaves room for even fewer.
  const carries = integerDigits(magnitude.toDecimalPlaces(decimals)) > whole;
  return carries ? fixedDigits(magnitude, decimals) : magnitude.toFixed(decimals);
}

/** `dec` 9 is the floating display. */
export function formatBa2Value(value: DecNum, dec: number, eu: boolean): string {
  if (value.isZero()) return dec === FLOATING ? "0" : separated(value.toFixed(dec), eu);
  const magnitude = value.abs();
  const digits = dec === FLOATING ? floatingDigits(magnitude) : fixedDigits(magnitude, dec);
  const text = digits === undefined ? formatBa2Scientific(magnitude, dec, eu) : separated(digits, eu);
  const showsZero = digits !== undefined && !/[1-9]/.test(digits);
  return value.isNeg() && !showsZero ? `-${text}` : text;
}

function formatBa2Scientific(magnitude: DecNum, dec: number, eu: boolean): string {
  const mantissa = (exponent: number): DecNum => {
    const exact = magnitude.div(toDec(10).pow(exponent));
    return dec === FLOATING
      ? exact.toSignificantDigits(MANTISSA_DIGITS)
      : exact.toDecimalPlaces(Math.min(dec, MANTISSA_DIGITS - 1));
  };
  // 9.999 rounds to 10.0, which belongs to the next exponent.
  const exponent = mantissa(magnitude.e).gte(10) ? magnitude.e + 1 : magnitude.e;
  const rounded = mantissa(exponent);
  const digits = dec === FLOATING ? rounded.toFixed() : rounded.toFixed(Math.min(dec, MANTISSA_DIGITS - 1));
  return `${separated(digits, eu)}E${exponent}`;
}

/** A number being typed, with its decimals exactly as typed. */
export function formatEntry(neg: boolean, typed: string, eu: boolean): string {
  const digits = typed === "" || typed.startsWith(".") ? `0${typed}` : typed;
  return (neg ? "-" : "") + separated(digits, eu);
}

/** Points and commas sit on the digit before them, accents on their letter. */
const columnsOf = (text: string): number => text.replace(/[.,\p{M}]/gu, "").length;

/**
 * The label on the left, the value on the right. A value too long for its own columns takes the blanks of
 * the label's: the display drops what doesn't fit, and −1,234,567,890 would lose its last digit.
 */
export function layoutLine(label: string | undefined, eq: boolean, text: string): string {
  const name = (label ?? "") + (eq ? "=" : "");
  return name + " ".repeat(Math.max(0, COLUMNS - columnsOf(name) - columnsOf(text))) + text;
}

/** The line of a value. Beside a label, -1.4551915E-11 is a column too long: its mantissa ends a digit earlier. */
export function valueLine(
  label: string | undefined,
  eq: boolean,
  value: DecNum,
  dec: number,
  eu: boolean,
): string {
  const line = layoutLine(label, eq, formatBa2Value(value, dec, eu));
  const excess = columnsOf(line) - COLUMNS;
  if (excess <= 0) return line;
  const shorter = formatBa2Scientific(value.abs(), MANTISSA_DIGITS - 1 - excess, eu);
  return layoutLine(label, eq, (value.isNeg() ? "-" : "") + shorter);
}
