import { type DecNum, decimalBase } from "../../numeric/index.ts";

export interface FloatFormat {
  readonly mode: "float" | "fix" | "sci";
  /** Significant digits in `float` and `sci`, decimals in `fix`; with Infinity all that the number has. */
  readonly digits: number;
}

export const defaultFloatFormat: FloatFormat = { mode: "float", digits: 6 };

/** For what is stored or typed again: the text reads back as the same number. */
export const allDigits: FloatFormat = { mode: "float", digits: Number.POSITIVE_INFINITY };

let current = defaultFloatFormat;

/** Every float that is printed during the callback has this format. */
export function withFloatFormat<T>(format: FloatFormat, callback: () => T): T {
  const before = current;
  current = format;
  try {
    return callback();
  } finally {
    current = before;
  }
}

const MOST_DIGITS = 14;
const LONGEST_FIXED = 12;
const SMALLEST_PLAIN = -3;

const withPoint = (text: string): string => (text.includes(".") ? text : `${text}.`);
const trimZeros = (text: string): string => withPoint(text).replace(/0+$/, "");

/** As the number is written, 2.675 lies halfway to 2.68; its double lies a little below. */
const written = (size: number): DecNum => new decimalBase(size);

function scientific(size: number, digits?: number): string {
  const text = digits === undefined ? size.toExponential() : written(size).toExponential(digits - 1);
  const [mantissa = "", exponent = "0"] = text.split("e");
  return `${trimZeros(mantissa)}E${Number(exponent)}`;
}

/** The decimal exponent of the leading digit; a logarithm would miss it at some powers of ten. */
function leadingExponent(size: number): number {
  return Number(size.toExponential().split("e")[1]);
}

/** The shortest text that reads back as the same number. */
function wholeText(size: number): string {
  const exponent = leadingExponent(size);
  return exponent >= LONGEST_FIXED || exponent < SMALLEST_PLAIN ? scientific(size) : withPoint(String(size));
}

function formatSize(size: number, { mode, digits }: FloatFormat): string {
  if (digits === Number.POSITIVE_INFINITY) return wholeText(size);
  const significant = Math.min(MOST_DIGITS, Math.max(1, Math.trunc(digits)));
  const exponent = leadingExponent(size);
  if (mode === "sci") return scientific(size, significant);
  if (mode === "fix") {
    const isTiny = size < 10 ** -digits && exponent < SMALLEST_PLAIN;
    if (exponent >= LONGEST_FIXED || isTiny) return scientific(size, significant);
    return withPoint(written(size).toFixed(Math.min(100, Math.max(0, digits))));
  }
  if (exponent >= significant || exponent < SMALLEST_PLAIN) return scientific(size, significant);
  const text = written(size).toPrecision(significant);
  return text.includes("e") ? scientific(size, significant) : trimZeros(text);
}

export function formatFloat(x: number, format: FloatFormat = current): string {
  if (Number.isNaN(x)) return "undef";
  if (!Number.isFinite(x)) return x > 0 ? "∞" : "-∞";
  if (x === 0) return "0.";
  return (x < 0 ? "-" : "") + formatSize(Math.abs(x), format);
}
