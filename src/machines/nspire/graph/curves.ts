/*
 * Samples compiled functions into polylines and gives each curve the name and colour of its
 * function, picking the sampler by graph type.
 */
import { sampleFunction, sampleParametric, samplePolar } from "../../../numeric/index.ts";
import type { AngleUnit, GraphCurve, Polyline } from "../../screen.ts";
import type { CompiledFunction } from "./compile.ts";
import { functionName, type GraphMode } from "./functions.ts";
import type { GraphWindow } from "./window.ts";

/** The display's pixels. */
export const DISPLAY = { width: 318, height: 212 } as const;

/**
 * Looked up by the function's number in the list, not by its place among the drawn ones: f3 has i
 * = 2 and stays green when f2 is switched off.
 */
const colors = "blue red green purple orange black magenta brown teal".split(" ");

function segments(
  mode: GraphMode,
  { f, g }: CompiledFunction,
  win: GraphWindow,
  angle: AngleUnit,
): readonly Polyline[] {
  switch (mode) {
    case "func":
      return sampleFunction(f, win, DISPLAY.width, { showsDots: true });
    case "par":
      // A parametric curve needs both halves, so one without g gives no segments.
      return g ? sampleParametric(f, g, win.tmin, win.tmax, win.tstep, win) : [];
    case "pol":
      return samplePolar(f, win.thmin, win.thmax, win.thstep, angle, win);
  }
}

export function drawCurves(
  mode: GraphMode,
  fns: readonly CompiledFunction[],
  win: GraphWindow,
  angle: AngleUnit,
): readonly GraphCurve[] {
  return fns.map((fn) => ({
    id: functionName(mode, fn.i),
    color: colors[fn.i] ?? "black",
    segments: segments(mode, fn, win, angle),
  }));
}
