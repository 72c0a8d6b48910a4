import { clamp } from "../../base/clamp.ts";
import type { RealFunction } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";

export interface AudioSample {
  readonly x: number;
  readonly y: number;
  /** The tone in hertz; null is silence. */
  readonly hz: number | null;
  /** From −1, left, to 1, right. */
  readonly pan: number;
  /** The curve crosses zero here. */
  readonly tick: boolean;
}

const LOWEST = 220;
const OCTAVES = 2;
/** How far beyond the edge, as a share of the height, a curve still sounds. */
const BEYOND = 0.02;

/** Whether a change of sign is a zero: towards a pole, the values grow instead. */
function isZeroCrossing(f: RealFunction, a: number, fa: number, b: number, fb: number): boolean {
  if (fb === 0) return true;
  let [left, atLeft, right, atRight] = [a, fa, b, fb];
  for (let step = 0; step < 60; step++) {
    const middle = (left + right) / 2;
    if (middle === left || middle === right) break;
    const value = f(middle);
    if (!Number.isFinite(value)) return false;
    if (value === 0) return true;
    if (value > 0 === atLeft > 0) [left, atLeft] = [middle, value];
    else [right, atRight] = [middle, value];
  }
  const nearest = Math.min(Math.abs(atLeft), Math.abs(atRight));
  return nearest <= 0.001 * Math.min(Math.abs(fa), Math.abs(fb));
}

/** The graph of f from left to right as tones: higher on the graph is higher in pitch. */
export function sampleForAudio(f: RealFunction, { x0, x1, y0, y1 }: ViewRect, n = 120): AudioSample[] {
  const samples: AudioSample[] = [];
  for (let k = 0; k <= n; k++) {
    const x = x0 + ((x1 - x0) * k) / n;
    const y = f(x);
    const height = (y - y0) / (y1 - y0);
    const isHeard = height >= -BEYOND && height <= 1 + BEYOND;
    const last = samples.at(-1);
    const mayCross = last !== undefined && last.y !== 0 && last.y * y <= 0 && Number.isFinite(last.y * y);
    samples.push({
      x,
      y,
      hz: isHeard ? LOWEST * 2 ** (OCTAVES * clamp(height, 0, 1)) : null,
      pan: clamp((2 * k) / n - 1, -1, 1),
      tick: mayCross && isZeroCrossing(f, last.x, last.y, x, y),
    });
  }
  return samples;
}
