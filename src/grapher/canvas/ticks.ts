import { clamp } from "../../base/clamp.ts";
import { formatCoord, formatGraphNumber, powerOfTen } from "../describe/index.ts";

const PIXELS_PER_TICK = 90;
const MOST_TICKS = 2000;

const leadingOf = (step: number) => Math.round(step / 10 ** Math.floor(Math.log10(step) + 1e-12));

/** The distance of the numbers on an axis: 1, 2 or 5 times a power of ten, about 90 pixels. */
export function tickStep(span: number, pixels: number): number {
  const rough = (span / pixels) * PIXELS_PER_TICK;
  const power = 10 ** Math.floor(Math.log10(rough));
  const leading = rough / power;
  return power * (leading < 1.5 ? 1 : leading < 3.5 ? 2 : leading < 7.5 ? 5 : 10);
}

export function minorStep(step: number): number {
  return step / (leadingOf(step) === 2 ? 4 : 5);
}

/** The whole numbers k for which k times the step lies in the range. */
export function tickIndices(lo: number, hi: number, step: number): number[] {
  if (!(step > 0) || !Number.isFinite(lo) || !Number.isFinite(hi)) return [];
  const indices: number[] = [];
  for (let k = Math.ceil(lo / step); k * step <= hi && indices.length < MOST_TICKS; k++) indices.push(k + 0);
  return indices;
}

/** 3×10⁶, or 10⁶ alone. */
function scientificLabel(value: number): string {
  const exponent = Math.floor(Math.log10(Math.abs(value)) + 1e-12);
  const mantissa = Number((value / 10 ** exponent).toPrecision(6));
  if (Math.abs(mantissa) === 1) return `${mantissa < 0 ? "−" : ""}${powerOfTen(exponent)}`;
  return `${String(mantissa).replace("-", "−")}×${powerOfTen(exponent)}`;
}

/** The number at a tick, with the digits that tell it from its neighbours. */
export function tickLabel(step: number, index: number): string {
  const value = index * step;
  if (value === 0 || !Number.isFinite(value)) return formatCoord(value);
  const size = Math.abs(value);
  const place = Math.floor(Math.log10(step) + 1e-12);
  const digits = clamp(Math.floor(Math.log10(size) + 1e-12) - place + 1, 1, 17);
  const clean = Number(value.toPrecision(12));
  if (size >= 1e6 && digits <= 6) return scientificLabel(clean);
  const isPlain = size >= 1e-4 ? size < 1e6 && place >= -10 && digits <= 12 : digits <= 4;
  if (isPlain) return formatCoord(clean, 10);
  const rounded = Number(value.toPrecision(digits));
  if (size < 1e-4 || size >= 1e15) return formatGraphNumber(rounded, digits);
  const fixed = rounded.toFixed(Math.max(0, -place));
  return (fixed.includes(".") ? fixed.replace(/\.?0+$/, "") : fixed).replace("-", "−");
}
