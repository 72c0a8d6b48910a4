import { clamp } from "../../base/clamp.ts";
import type { SliderRange } from "./graphDocument.ts";

/** The seconds of one sweep from end to end. */
const SWEEP = 4;

export type SliderDirection = 1 | -1;

export interface SliderPosition {
  /** The exact position to go on from. */
  readonly p: number;
  readonly dir: SliderDirection;
  /** The value to show: the position on the slider's steps. */
  readonly v: number;
}

function snap(position: number, { min, max, step }: SliderRange): number {
  if (step <= 0) return position;
  const value = Math.round((position - min) / step) * step + min;
  return Math.max(min, value > max + 1e-12 * step ? value - step : value);
}

/** One frame of a playing slider, which turns round at each end. */
export function stepSlider(
  position: number,
  direction: SliderDirection,
  range: SliderRange,
  seconds: number,
): SliderPosition {
  const { min, max } = range;
  const moved = position + (direction * (max - min) * seconds) / SWEEP;
  const p = clamp(moved, min, max);
  const dir = moved >= max ? -1 : moved <= min ? 1 : direction;
  return { p, dir, v: snap(p, range) };
}
