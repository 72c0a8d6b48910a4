import { clamp } from "../../base/clamp.ts";
import { radiansPer } from "../radiansPer.ts";
import type { RealFunction } from "./safeEval.ts";
import { type CurvePoint, SegmentBuilder } from "./segmentBuilder.ts";

export interface SampleWindow {
  readonly xmin: number;
  readonly xmax: number;
  readonly ymin: number;
  readonly ymax: number;
}

export interface SampleOptions {
  /** The deepest level of interval halving. */
  readonly maxDepth?: number;
  /** The window's height in pixels. */
  readonly pixelH?: number;
  /** Evaluations inside one column before it falls back to uniform steps. */
  readonly columnBudget?: number;
  /** Bisection steps toward the edge of a domain; 0 leaves edges where the samples end. */
  readonly edgeDepth?: number;
}

/** Where the extra probe sits inside an interval: off the middle, so that it doesn't meet every symmetry. */
export const PROBE_FRACTION = 0.381966;

const WINDOWS_BEYOND = 1e4;
const MOST_PARAMETER_STEPS = 100000;

function builderFor(window: SampleWindow | undefined): SegmentBuilder {
  if (!window) return new SegmentBuilder(Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY);
  const margin = WINDOWS_BEYOND * (window.ymax - window.ymin);
  return new SegmentBuilder(window.ymin - margin, window.ymax + margin);
}

/** y = f(x) as polylines, finer where the curve bends, broken at poles, jumps and the edges of its domain. */
export function sampleFunction(
  f: RealFunction,
  window: SampleWindow,
  columns: number,
  options: SampleOptions = {},
): CurvePoint[][] {
  return new FunctionSampler(f, window, columns, options).run();
}

class FunctionSampler {
  readonly #f: RealFunction;
  readonly #window: SampleWindow;
  readonly #columns: number;
  readonly #columnWidth: number;
  readonly #maxDepth: number;
  readonly #columnBudget: number;
  readonly #edgeDepth: number;
  readonly #uniformSteps: number;
  /** Three quarters of a pixel. */
  readonly #threshold: number;
  readonly #builder: SegmentBuilder;
  #evaluations = 0;

  constructor(f: RealFunction, window: SampleWindow, columns: number, options: SampleOptions) {
    this.#f = f;
    this.#window = window;
    this.#columns = Math.max(1, Math.round(columns));
    this.#columnWidth = (window.xmax - window.xmin) / this.#columns;
    this.#maxDepth = options.maxDepth ?? 10;
    this.#columnBudget = options.columnBudget ?? Number.POSITIVE_INFINITY;
    this.#edgeDepth = options.edgeDepth ?? 0;
    this.#uniformSteps = Math.ceil(Math.min(this.#columnBudget, 1e6) / 2);
    const pixelH = options.pixelH ?? Math.max(1, Math.round(this.#columns * 0.66));
    this.#threshold = (0.75 * (window.ymax - window.ymin)) / pixelH;
    this.#builder = builderFor(window);
  }

  run(): CurvePoint[][] {
    const { xmin, xmax } = this.#window;
    let x = xmin;
    let y = this.#f(x);
    if (Number.isFinite(y)) this.#builder.emit(x, y);
    for (let i = 1; i <= this.#columns; i++) {
      const nextX = i === this.#columns ? xmax : xmin + i * this.#columnWidth;
      const nextY = this.#f(nextX);
      this.#evaluations = 0;
      this.#refine(x, y, nextX, nextY, 0);
      x = nextX;
      y = nextY;
    }
    return this.#builder.done();
  }

  #counted(x: number): number {
    this.#evaluations++;
    return this.#f(x);
  }

  /** The left point has been drawn already; draws what lies between and the right point. */
  #refine(x1: number, y1: number, x2: number, y2: number, depth: number): void {
    const { ymin, ymax } = this.#window;
    const finite1 = Number.isFinite(y1);
    const finite2 = Number.isFinite(y2);
    if (!finite1 && !finite2) this.#builder.brk();
    else if (this.#evaluations >= this.#columnBudget) this.#walkUniformly(x1, y1, x2, y2);
    else if (!finite1 || !finite2) {
      if (depth < this.#maxDepth) this.#halve(x1, y1, x2, y2, depth);
      else this.#drawStep(x1, y1, x2, y2);
    } else if (depth >= 2 && ((y1 > ymax && y2 > ymax) || (y1 < ymin && y2 < ymin)))
      this.#builder.emit(x2, y2);
    else if (Math.abs(y2 - y1) <= this.#threshold) this.#drawSmallStep(x1, y1, x2, y2, depth);
    else if (depth < this.#maxDepth) this.#halve(x1, y1, x2, y2, depth);
    else {
      if (this.#jumps(x1, y1, x2, y2)) this.#builder.brk();
      this.#builder.emit(x2, y2);
    }
  }

  #halve(x1: number, y1: number, x2: number, y2: number, depth: number): void {
    const middle = (x1 + x2) / 2;
    const value = this.#counted(middle);
    this.#refine(x1, y1, middle, value, depth + 1);
    this.#refine(middle, value, x2, y2, depth + 1);
  }

  /** A level step may hide a narrow peak or a pole; the probe looks for it. */
  #drawSmallStep(x1: number, y1: number, x2: number, y2: number, depth: number): void {
    if (depth < this.#maxDepth) {
      const probeX = x1 + PROBE_FRACTION * (x2 - x1);
      const probeY = this.#counted(probeX);
      const lineY = y1 + PROBE_FRACTION * (y2 - y1);
      const overshoots = (end: number) =>
        Math.sign(probeY) === Math.sign(end) && Math.abs(probeY) > 1.5 * Math.abs(end);
      const acrossPole = y1 * y2 < 0 && (overshoots(y1) || overshoots(y2));
      if (Number.isFinite(probeY) && (Math.abs(probeY - lineY) > this.#threshold || acrossPole)) {
        this.#refine(x1, y1, probeX, probeY, depth + 1);
        this.#refine(probeX, probeY, x2, y2, depth + 1);
        return;
      }
    }
    this.#builder.emit(x2, y2);
  }

  /** At the deepest level a large step is a jump unless the curve passes clearly between its ends. */
  #jumps(x1: number, y1: number, x2: number, y2: number): boolean {
    const step = Math.abs(y2 - y1);
    if (step <= 4 * this.#threshold) return false;
    const middle = this.#counted((x1 + x2) / 2);
    const margin = 0.02 * step;
    return !(middle > Math.min(y1, y2) + margin && middle < Math.max(y1, y2) - margin);
  }

  #walkUniformly(x1: number, y1: number, x2: number, y2: number): void {
    const share = (x2 - x1) / this.#columnWidth;
    const steps = clamp(Math.ceil(share * this.#uniformSteps), 1, this.#uniformSteps);
    let x = x1;
    let y = y1;
    for (let i = 1; i <= steps; i++) {
      const nextX = i === steps ? x2 : x1 + ((x2 - x1) * i) / steps;
      const nextY = i === steps ? y2 : this.#f(nextX);
      // Also a column whose budget is spent must not bridge a pole with a vertical line.
      if (Number.isFinite(y) && Number.isFinite(nextY) && this.#jumps(x, y, nextX, nextY))
        this.#builder.brk();
      this.#drawStep(x, y, nextX, nextY);
      x = nextX;
      y = nextY;
    }
  }

  #drawStep(x1: number, y1: number, x2: number, y2: number): void {
    const finite1 = Number.isFinite(y1);
    const finite2 = Number.isFinite(y2);
    if (finite1 && !finite2) this.#drawEdge(x1, y1, x2);
    if (!finite1 || !finite2) this.#builder.brk();
    if (!finite1 && finite2) this.#drawEdge(x2, y2, x1);
    if (finite2) this.#builder.emit(x2, y2);
  }

  /** Walks from the defined point toward the undefined one, and draws the last defined point when it shows. */
  #drawEdge(definedX: number, definedY: number, undefinedX: number): void {
    const { ymin, ymax } = this.#window;
    const inWindow = (y: number) => y >= ymin && y <= ymax;
    if (this.#edgeDepth === 0 || !inWindow(definedY)) return;
    let x = definedX;
    let y = definedY;
    let beyond = undefinedX;
    for (let i = 0; i < this.#edgeDepth && inWindow(y); i++) {
      const middle = (x + beyond) / 2;
      if (middle === x || middle === beyond) break;
      const value = this.#f(middle);
      if (Number.isFinite(value)) {
        x = middle;
        y = value;
      } else beyond = middle;
    }
    if (Math.abs(y - definedY) > this.#threshold) this.#builder.emit(x, y);
  }
}

/** (x(t), y(t)) at a fixed step, and at tmax. */
export function sampleParametric(
  xOf: RealFunction,
  yOf: RealFunction,
  tmin: number,
  tmax: number,
  step: number,
  window?: SampleWindow,
): CurvePoint[][] {
  const length = tmax - tmin;
  if (!(step > 0) || !(length >= 0) || length === Number.POSITIVE_INFINITY) return [];
  const wanted = Math.floor(length / step + 1e-9);
  const count = Math.min(MOST_PARAMETER_STEPS, wanted);
  // A step too fine for the limit grows; with the typed one the curve would end early.
  const used = wanted > count ? length / count : step;
  const builder = builderFor(window);
  const draw = (t: number) => {
    const x = xOf(t);
    const y = yOf(t);
    if (Number.isFinite(x) && Number.isFinite(y)) builder.emit(x, y);
    else builder.brk();
  };
  for (let i = 0; i <= count; i++) draw(tmin + i * used);
  if (tmax !== tmin + count * used) draw(tmax);
  return builder.done();
}

/** r(θ) as a curve in the plane. */
export function samplePolar(
  r: RealFunction,
  thetaMin: number,
  thetaMax: number,
  step: number,
  angle: keyof typeof radiansPer = "RAD",
  window?: SampleWindow,
): CurvePoint[][] {
  const factor = radiansPer[angle];
  return sampleParametric(
    (theta) => r(theta) * Math.cos(theta * factor),
    (theta) => r(theta) * Math.sin(theta * factor),
    thetaMin,
    thetaMax,
    step,
    window,
  );
}
