/*
 * Samples a parametric curve at even steps of t and halves each step until its ends lie close
 * together on the screen. Points go to one builder strictly in the order of t, and the pen is
 * lifted where the curve is undefined or jumps. All steps draw on one shared allowance of
 * refinements. The finished pieces are simplified for the view.
 */
import { clamp } from "../../base/clamp.ts";
import { type CurvePoint, SegmentBuilder } from "../../numeric/index.ts";
import type { RealFunction } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import type { CanvasSize, Polyline } from "./itemGeometry.ts";
import { simplifyLine } from "./simplifyLine.ts";

const STEPS = 400;
/**
 * A step halved everywhere down to depth 12 takes 8,191 calls, so about seven such steps use this
 * up.
 */
const MOST_REFINEMENTS = 60_000;
const DEEPEST = 12;
const DEEPEST_AT_EDGE = 14;
/** Distances in pixels: close enough to join, and too far to be anything but a jump. */
const NEAR = 1.5;
const JUMP = 40;
const VIEWS_BEYOND = 1000;

class ParametricSampler {
  readonly #fx: RealFunction;
  readonly #fy: RealFunction;
  readonly #view: ViewRect;
  readonly #pixelsX: number;
  readonly #pixelsY: number;
  /** The larger side of the view. */
  readonly #span: number;
  readonly #builder: SegmentBuilder;
  #refinements = MOST_REFINEMENTS;

  constructor(fx: RealFunction, fy: RealFunction, view: ViewRect, { W, H }: CanvasSize) {
    this.#fx = fx;
    this.#fy = fy;
    this.#view = view;
    const [width, height] = [view.x1 - view.x0, view.y1 - view.y0];
    this.#pixelsX = W / width;
    this.#pixelsY = H / height;
    this.#span = Math.max(width, height);
    const beyond = VIEWS_BEYOND * this.#span;
    this.#builder = new SegmentBuilder(view.y0 - beyond, view.y1 + beyond);
  }

  run(start: number, end: number): Polyline[] {
    let t = start;
    let point = this.#at(t);
    this.#add(point);
    for (let step = 1; step <= STEPS; step++) {
      // The last step takes the end itself, as the sum could miss it by rounding.
      const nextT = step === STEPS ? end : start + ((end - start) * step) / STEPS;
      const next = this.#at(nextT);
      this.#refine(t, point, nextT, next, 0);
      [t, point] = [nextT, next];
    }
    return this.#builder.done();
  }

  #at(t: number): CurvePoint | undefined {
    const [x, y] = [this.#fx(t), this.#fy(t)];
    return Number.isFinite(x) && Number.isFinite(y) ? [x, y] : undefined;
  }

  /** A point that doesn't exist lifts the pen. */
  #add(point: CurvePoint | undefined): void {
    if (!point) {
      this.#builder.brk();
      return;
    }
    const beyond = VIEWS_BEYOND * this.#span;
    // Only x is clamped here, as the builder got the limits for y: in a view from -10 to 10 that
    // is wider than high, x = 1e300 becomes 20,010.
    this.#builder.emit(clamp(point[0], this.#view.x0 - beyond, this.#view.x1 + beyond), point[1]);
  }

  /** Both points lie far beyond the same edge of the view. */
  #isFarOut([ax, ay]: CurvePoint, [bx, by]: CurvePoint): boolean {
    const { x0, x1, y0, y1 } = this.#view;
    const span = this.#span;
    return (
      (ay > y1 + span && by > y1 + span) ||
      (ay < y0 - span && by < y0 - span) ||
      (ax > x1 + span && bx > x1 + span) ||
      (ax < x0 - span && bx < x0 - span)
    );
  }

  #refine(
    t0: number,
    from: CurvePoint | undefined,
    t1: number,
    to: CurvePoint | undefined,
    depth: number,
  ): void {
    // Once the allowance is spent, the remaining steps still add their ends, so the curve goes on
    // coarsely instead of stopping. Each call adds only what follows its first point, which the
    // call before has added.
    if (this.#refinements-- <= 0 || (!from && !to)) this.#add(to);
    else if (!from || !to) {
      // Halving closes in on the edge of the domain: after 14 halvings, the gap is 1/16,384 of a
      // step.
      if (depth < DEEPEST_AT_EDGE) this.#halve(t0, from, t1, to, depth);
      else this.#breakBefore(to);
    } else {
      const distance = Math.hypot((to[0] - from[0]) * this.#pixelsX, (to[1] - from[1]) * this.#pixelsY);
      // Two far points may have a visible stretch between them, so they count only once the step
      // is cut into eighths.
      if (distance <= NEAR || (depth >= 3 && this.#isFarOut(from, to))) this.#add(to);
      else if (depth < DEEPEST) this.#halve(t0, from, t1, to, depth);
      else if (distance > JUMP) this.#breakBefore(to);
      else this.#add(to);
    }
  }

  #breakBefore(point: CurvePoint | undefined): void {
    this.#builder.brk();
    this.#add(point);
  }

  #halve(
    t0: number,
    from: CurvePoint | undefined,
    t1: number,
    to: CurvePoint | undefined,
    depth: number,
  ): void {
    const middle = (t0 + t1) / 2;
    const point = this.#at(middle);
    // The first half must be finished before the second, since the builder receives points in
    // drawing order.
    this.#refine(t0, from, middle, point, depth + 1);
    this.#refine(middle, point, t1, to, depth + 1);
  }
}

/** The way of the point (fx(t), fy(t)) from start to end. */
export function sampleParametricCurve(
  fx: RealFunction,
  fy: RealFunction,
  start: number,
  end: number,
  view: ViewRect,
  size: CanvasSize,
): Polyline[] {
  // NaN, infinite, empty and reversed ranges all give no lines.
  const isRange = Number.isFinite(start) && Number.isFinite(end) && end > start;
  if (!isRange) return [];
  const lines = new ParametricSampler(fx, fy, view, size).run(start, end);
  return lines.map((line) => simplifyLine(line, view, size));
}
