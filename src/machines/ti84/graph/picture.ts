import type { GraphCurve, GraphPoint } from "../../screen.ts";
import type { Ti84Machine } from "../machine.ts";
import { statPlotCurves, statPlotTraces, type TraceList } from "../statistics/statPlots.ts";
import { compileGraphFunctions, type GraphFunction, type RealFunction } from "./compile.ts";
import { sampleGraphFunction, withinEvaluationTime } from "./sampling.ts";
import { checkWindow } from "./window.ts";

/** What a graph shows until it is drawn anew. */
export interface GraphPicture {
  readonly fns: readonly GraphFunction[];
  /** Stat plots first, then one curve for each function. */
  readonly curves: readonly GraphCurve[];
  readonly points: readonly GraphPoint[];
  /** The stat plots' points that TRACE visits. */
  readonly traces: readonly TraceList[];
}

export const emptyPicture: GraphPicture = { fns: [], curves: [], points: [], traces: [] };

function functionCurve(machine: Ti84Machine, fn: GraphFunction): GraphCurve {
  const { id, color, style } = fn;
  const segments = sampleGraphFunction(machine, fn);
  return style === "line" ? { id, color, segments } : { id, color, style, segments };
}

/** One slice of drawing; the page answers keys and shows the curves so far between two slices. */
const SLICE_MS = 30;

/** Remembers a function's values. Once the slice is over, it has no new ones. */
function slicedFunction(f: RealFunction, hasTime: () => boolean): RealFunction {
  const known = new Map<number, number>();
  return (x) => {
    const before = known.get(x);
    if (before !== undefined) return before;
    if (!hasTime()) return Number.NaN;
    const y = f(x);
    known.set(x, y);
    return y;
  };
}

/**
 * Draws the functions and stat plots that are on, slice by slice. A slice samples the current curve from its
 * beginning, which costs little where the values are known, so that slow functions need no sampler of their own.
 * Throws when a function, or the window, is unsound.
 */
export class PictureDrawing {
  picture: GraphPicture;
  private readonly machine: Ti84Machine;
  private readonly plotCurves: readonly GraphCurve[];
  private finished: readonly GraphCurve[] = [];
  private waiting: readonly GraphFunction[];
  private sliceEnd = 0;
  private isOver = false;
  /** Points that this slice has asked for. */
  private computed = 0;

  constructor(machine: Ti84Machine) {
    this.machine = machine;
    checkWindow(machine.win);
    const fns = withinEvaluationTime(() => compileGraphFunctions(machine));
    const { curves, points } = statPlotCurves(machine);
    this.plotCurves = curves;
    this.picture = { fns, curves, points, traces: statPlotTraces(machine) };
    const hasTime = (): boolean => {
      this.isOver ||= this.computed > 0 && Date.now() > this.sliceEnd;
      this.computed++;
      return !this.isOver;
    };
    this.waiting = fns.map((fn) => ({
      ...fn,
      f: slicedFunction(fn.f, hasTime),
      ...(fn.g && { g: slicedFunction(fn.g, hasTime) }),
    }));
  }

  get isDone(): boolean {
    return this.waiting.length === 0;
  }

  /** Leaves the curves as they are. */
  stop(): void {
    this.waiting = [];
  }

  /** Goes on drawing; at least one new point is computed. */
  draw(milliseconds = SLICE_MS): void {
    this.isOver = false;
    this.computed = 0;
    this.sliceEnd = Date.now() + milliseconds;
    try {
      withinEvaluationTime(() => this.drawWaiting());
    } catch (error) {
      this.stop();
      throw error;
    }
  }

  private drawWaiting(): void {
    let begun: GraphCurve | undefined;
    while (!this.isOver) {
      const [fn, ...others] = this.waiting;
      if (!fn) break;
      const curve = functionCurve(this.machine, fn);
      if (this.isOver) {
        begun = curve;
      } else {
        this.finished = [...this.finished, curve];
        this.waiting = others;
      }
    }
    this.picture = {
      ...this.picture,
      curves: [...this.plotCurves, ...this.finished, ...(begun ? [begun] : [])],
    };
  }
}

/** The whole picture at once. */
export function drawPicture(machine: Ti84Machine): GraphPicture {
  const drawing = new PictureDrawing(machine);
  drawing.draw(Number.POSITIVE_INFINITY);
  return drawing.picture;
}
