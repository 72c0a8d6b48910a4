import { clamp } from "../../base/clamp.ts";
import { superscriptNumber } from "../../numeric/index.ts";
import { type GraphValue, isList, isPoint } from "../evaluate/index.ts";

const withMinus = (text: string) => text.replace("-", "−");

/** 10 to a power, with the exponent in small digits. */
export const powerOfTen = (exponent: number): string => `10${superscriptNumber(String(exponent))}`;

/** A number as the graph page shows it. */
export function formatGraphNumber(v: number, significant = 10): string {
  if (Number.isNaN(v)) return "undefined";
  if (!Number.isFinite(v)) return v > 0 ? "∞" : "−∞";
  if (v === 0) return "0";
  if (Math.abs(v) < 1e10 && Math.abs(v) >= 1e-6) return withMinus(String(Number(v.toPrecision(significant))));
  const [mantissa, exponent] = v.toExponential(Math.max(0, significant - 1)).split("e");
  return `${withMinus(String(Number(mantissa)))}×${powerOfTen(Number(exponent))}`;
}

/** A coordinate, with only as many decimals as a point on the screen has. */
export function formatCoord(v: number, decimals = 4): string {
  const size = Math.abs(v);
  if (!Number.isFinite(v)) return formatGraphNumber(v);
  if (v !== 0 && (size >= 1e7 || size < 1e-4)) return formatGraphNumber(v, 4);
  return withMinus(String(Number(v.toFixed(decimals))));
}

/** A number, a point or the beginning of a list. */
export function formatValue(value: GraphValue, most = 20): string {
  if (isList(value)) {
    const entries = value.slice(0, most).map((entry) => formatValue(entry));
    return `[${entries.join(", ")}${value.length > most ? ", …" : ""}]`;
  }
  if (isPoint(value)) return `(${formatGraphNumber(value.x)}, ${formatGraphNumber(value.y)})`;
  return formatGraphNumber(value);
}

/** How many decimals the shortest text of a number has. */
function decimalsOf(value: number): number {
  const [digits = "", exponent = "0"] = String(value).split("e");
  return Math.max(0, (digits.split(".")[1]?.length ?? 0) - Number(exponent));
}

function decimalsOfStep(step: number): number {
  const leading = -Math.floor(Math.log10(step) + 1e-9);
  const short = Number(step.toPrecision(3));
  return Math.abs(short - step) <= 1e-9 * step ? Math.max(leading, decimalsOf(short)) : leading;
}

/** The value with the decimals that a slider's steps have when they begin at `min`. */
export function roundToStep(v: number, step: number, min = 0): number {
  if (!(step > 0)) return Number(v.toPrecision(6));
  return Number(v.toFixed(clamp(Math.max(decimalsOfStep(step), decimalsOf(min)), 0, 20)));
}

/** A number as it can be typed into a line. */
export function plainNumber(v: number): string {
  const text = String(v);
  const [mantissa, exponent] = text.split("e");
  if (exponent === undefined) return text;
  return Number(exponent) > 0
    ? `${mantissa}*10^${Number(exponent)}`
    : v.toFixed(Math.min(100, decimalsOf(v)));
}

export function formatSliderBound(v: number, step: number, min = 0): string {
  const rounded = roundToStep(v, step, min);
  return step > 0 ? withMinus(plainNumber(rounded)) : formatGraphNumber(rounded);
}

/** What is written behind the "=" of a slider's line: a single number, since a product has no slider. */
export function formatSliderNumber(v: number, step: number, min = 0): string {
  return plainNumber(roundToStep(v, step, min)).replace("*10^", "ᴇ");
}

/** A dragged coordinate in short decimals that are finer than a pixel. */
export function snapToPixel(v: number, unitsPerPixel: number): number {
  if (!(unitsPerPixel > 0)) return v;
  const step = 10 ** Math.floor(Math.log10(unitsPerPixel));
  return Number((Math.round(v / step) * step).toPrecision(12));
}

/** An angle such as 3π/4, when it is a twelfth of π or several. */
export function formatPiMultiple(v: number, usePi = true): string {
  const twelfths = Math.round((v * 12) / Math.PI);
  const isMultiple = Math.abs((v * 12) / Math.PI - twelfths) < 1e-9 && Math.abs(twelfths) <= 12_000;
  if (!usePi || v === 0 || !isMultiple || twelfths === 0) return formatGraphNumber(Number(v.toPrecision(10)));
  const below = [1, 2, 3, 4, 6, 12].find((parts) => (twelfths * parts) % 12 === 0)!;
  const above = Math.abs((twelfths * below) / 12);
  return `${v < 0 ? "−" : ""}${above === 1 ? "" : above}π${below === 1 ? "" : `/${below}`}`;
}
