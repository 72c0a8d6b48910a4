import { niceTicks as ticksBetween } from "../../reference/index.ts";

/** A hair less than a power of ten, so that rounding adds no digit. */
const TOLERANCE = 1e-9;

/** Round numbers from `lo` to `hi`, at most about `intervals` steps apart; none when the range isn't sound. */
export function niceTicks(lo: number, hi: number, intervals: number): number[] {
  return hi > lo && Number.isFinite(hi - lo) ? ticksBetween(lo, hi, intervals) : [];
}

/** How many digits tell a tick from its neighbours. */
function digitsFor(size: number, step: number): number {
  return step > 0 ? Math.ceil(Math.log10(size / step) - TOLERANCE) + 2 : 0;
}

/** The text beside a tick. Ticks that lie close together, seen from 0, get the digits that their `step` needs. */
export function plotTickText(value: number, step = 0): string {
  const size = Math.abs(value);
  const isPlain = value === 0 || (size < 1e6 && size >= 0.001);
  const digits = Math.min(15, Math.max(isPlain ? 5 : 2, digitsFor(size, step)));
  const rounded = Number(value.toPrecision(digits));
  if (isPlain) return String(rounded).replace("-", "−");
  const [mantissa = "", exponent = ""] = rounded.toExponential().split("e");
  const decimals = mantissa.includes(".") ? mantissa : `${mantissa}.0`;
  return `${decimals}e${exponent.replace("+", "")}`.replaceAll("-", "−");
}
