/*
 * Turns a function into SVG path data by sampling it at even steps across the view and joining
 * neighbouring samples with straight lines.
 */
import { clamp } from "../../base/clamp.ts";
import { plotFrame } from "./plotFrame.ts";
import type { PlotFunction, PlotView } from "./plotSpec.ts";
import { sample } from "./ranges.ts";
import { coordinate } from "./svgText.ts";

/** The path data of a curve, broken where it leaves the picture far behind and where it jumps across it. */
export function samplePath(f: PlotFunction, view: PlotView, W: number, H: number): string {
  const { X, Y } = plotFrame(view, W, H);
  const { x0, x1, y0, y1 } = view;
  const span = y1 - y0;
  const middle = y0 + span / 2;
  // A width of 640 gives 960 steps, about three samples for every two pixels.
  const steps = clamp(Math.round(1.5 * W), 120, 1400);
  let path = "";
  let last: number | undefined;
  for (let k = 0; k <= steps; k++) {
    const x = x0 + ((x1 - x0) * k) / steps;
    const y = sample(f, x);
    // Written as a negation so that NaN, which fails both comparisons, also breaks the curve.
    if (!(y > y0 - 3 * span && y < y1 + 3 * span)) {
      last = undefined;
      continue;
    }
    // Two neighbours far apart on opposite sides of the middle are taken for a pole, as with the
    // tangent, and not joined.
    const isJump =
      last !== undefined &&
      Math.abs(y - last) > 2 * span &&
      Math.sign(y - middle) !== Math.sign(last - middle);
    path += `${last === undefined || isJump ? "M" : "L"}${coordinate(X(x))} ${coordinate(Y(y))}`;
    last = y;
  }
  return path;
}
