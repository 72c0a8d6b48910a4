import { clamp } from "../../base/clamp.ts";
import { radiansPer } from "../radiansPer.ts";
import { followToEnd } from "./curveEnd.ts";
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
  /**
   * Shows functions that have a value only at whole numbers, such as (−2)^x: a column begins at the whole number in
   * it, and a single point becomes a line so short that it is drawn as a dot.
   */
  readonly showsDots?: boolean;
}

/** Where the extra probe sits inside an interval: off the middle, so that it doesn't meet every symmetry. */
export const PROBE_FRACTION = 0.381966;

const WINDOWS_BEYOND = 1e4;
const MOST_PARAMETER_STEPS = 100000;
/** Columns begin at multiples of a power of two, which is at most this share of their width. */
const GRID_SHARE = 1 / 64;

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
  readonly #grid: number;
  readonly #maxDepth: number;
  readonly #columnBudget: number;
  readonly #edgeDepth: number;
  readonly #showsDots: boolean;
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
    this.#grid = 2 ** Math.floor(Math.log2(this.#columnWidth * GRID_SHARE));
    this.#maxDepth = options.maxDepth ?? 10;
    this.#columnBudget = options.columnBudget ?? Number.POSITIVE_INFINITY;
    this.#edgeDepth = options.edgeDepth ?? 0;
    this.#showsDots = options.showsDots ?? false;
    this.#uniformSteps = Math.ceil(Math.min(this.#columnBudget, 1e6) / 2);
    const pixelH = options.pixelH ?? Math.max(1, Math.round(this.#columns * 0.66));
    this.#threshold = (0.75 * (window.ymax - window.ymin)) / pixelH;
    this.#builder = builderFor(window);
  }

  run(): CurvePoint[][] {
    let x = this.#columnStart(0);
    let y = this.#f(x);
    if (Number.isFinite(y)) this.#builder.emit(x, y);
    for (let i = 1; i <= this.#columns; i++) {
      const nextX = this.#columnStart(i);
      const nextY = this.#f(nextX);
      this.#evaluations = 0;
      this.#refine(x, y, nextX, nextY, 0);
      x = nextX;
      y = nextY;
    }
    const pieces = this.#builder.done();
    return this.#showsDots
      ? pieces.map((piece) => (piece.length === 1 ? this.#dotAt(piece[0]!) : piece))
      : pieces;
  }

  #dotAt([x, y]: CurvePoint): CurvePoint[] {
    const half = this.#columnWidth / 8;
    return [
      [x - half, y],
      [x + half, y],
    ];
  }

  /** Where a column begins; after the last one, where the window ends. */
  #columnStart(index: number): number {
    const { xmin, xmax } = this.#window;
    if (index === 0) return this.#onGrid(xmin, Math.ceil);
    if (index === this.#columns) return this.#onGrid(xmax, Math.floor);
    const x = xmin + index * this.#columnWidth;
    if (this.#showsDots) {
      const whole = Math.round(x);
      if (Math.round((whole - xmin) / this.#columnWidth) === index) return whole;
    }
    return this.#onGrid(x, Math.round);
  }

  /**
   * On the grid, a sample meets a whole number exactly or not at all. Beside it by a rounding error, (x²−4)/(x−2) has
   * any value, and (−2)^x a real one now and then.
   */
  #onGrid(x: number, round: (place: number) => number): number {
    const place = x / this.#grid;
    // Far enough out, the doubles themselves are the grid.
    return Math.abs(place) < Number.MAX_SAFE_INTEGER ? round(place) * this.#grid : x;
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
      // Also without a value there: of x^x, only whole x have one left of 0, and they are no line.
      if (!(Math.abs(probeY - lineY) <= this.#threshold) || acrossPole) {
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
    const start: CurvePoint = [definedX, definedY];
    const [x, y] = followToEnd(this.#f, start, undefinedX, this.#threshold, inWindow, this.#edgeDepth);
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
