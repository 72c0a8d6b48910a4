import { clamp } from "../../../base/clamp.ts";
import { addDec, DEC_ZERO, DecNum, divDec, mulDec, subDec } from "../../../numeric/index.ts";
import type { Ti84Machine } from "../machine.ts";
import { decimalOf } from "../numberText.ts";
import type { TraceList, TracePoint } from "../statistics/statPlots.ts";
import type { GraphFunction } from "./compile.ts";
import type { GraphPicture } from "./picture.ts";
import { type GraphPosition, positionAt } from "./position.ts";
import { COLUMN_STEPS } from "./window.ts";

/** Steps that decimals can't hold exactly must not keep the cursor from the window's last column. */
const EDGE_TOLERANCE = "1e-12";
const CENTER_COLUMN = 132;
/** A quarter of the window. */
const PAN_COLUMNS = 66;

export type Direction = -1 | 1;

/** The cursor of TRACE and CALC, which moves along a function or from point to point of a stat plot. */
export class TraceCursor {
  /** x, t or θ by graph mode. */
  x: DecNum = DEC_ZERO;
  /** Index of the current function. */
  fi = 0;
  /** Index of the traced stat plot, −1 on a function. */
  tp = -1;
  /** Index of the point in the plot's list. */
  tk = 0;
  private readonly machine: Ti84Machine;
  private readonly picture: () => GraphPicture;
  private readonly redraw: () => void;

  constructor(machine: Ti84Machine, picture: () => GraphPicture, redraw: () => void) {
    this.machine = machine;
    this.picture = picture;
    this.redraw = redraw;
  }

  get fn(): GraphFunction | undefined {
    return this.picture().fns[this.fi];
  }

  get plot(): TraceList | undefined {
    return this.picture().traces[this.tp];
  }

  get plotPoint(): TracePoint | undefined {
    return this.plot?.pts[this.tk];
  }

  /** The current point of the current function. */
  position(): GraphPosition | undefined {
    return this.fn && positionAt(this.machine, this.fn, this.x);
  }

  /** To the middle of the window, or to the first parameter. */
  center(): void {
    const { mode, win } = this.machine;
    if (mode.graph === "par") this.x = decimalOf(win.tmin);
    else if (mode.graph === "pol") this.x = decimalOf(win.thmin);
    else this.x = addDec(decimalOf(win.xmin), mulDec(this.columnStep(), new DecNum(CENTER_COLUMN)));
  }

  /** Tracing begins on the first stat plot when one is on. */
  start(): void {
    this.tp = this.picture().traces.length > 0 ? 0 : -1;
    this.tk = 0;
    this.center();
    this.publish();
  }

  /** After a new drawing: a plot or function that is gone can't be the current one. */
  keepOnPicture(): void {
    const { fns, traces } = this.picture();
    const plot = traces[this.tp];
    if (plot) this.tk = Math.min(this.tk, Math.max(0, plot.pts.length - 1));
    else this.tp = -1;
    if (this.fi >= fns.length) this.fi = 0;
  }

  moveTo(x: DecNum): void {
    this.x = x;
    this.publish();
  }

  step(direction: Direction): void {
    if (this.plot) this.tk = clamp(this.tk + direction, 0, this.plot.pts.length - 1);
    else if (this.machine.mode.graph === "func") this.stepColumn(direction);
    else this.stepParameter(direction);
    this.publish();
  }

  private stepParameter(direction: Direction): void {
    const { mode, win } = this.machine;
    const [low, high, step] =
      mode.graph === "pol" ? [win.thmin, win.thmax, win.thstep] : [win.tmin, win.tmax, win.tstep];
    const next = addDec(this.x, mulDec(decimalOf(step), new DecNum(direction)));
    const isInside =
      next.gte(decimalOf(low).minus(EDGE_TOLERANCE)) && next.lte(decimalOf(high).plus(EDGE_TOLERANCE));
    if (isInside) this.x = next;
  }

  private stepColumn(direction: Direction): void {
    const { win } = this.machine;
    const step = mulDec(this.columnStep(), new DecNum(direction));
    this.x = addDec(this.x, step);
    const isBeyond =
      this.x.gt(decimalOf(win.xmax).plus(EDGE_TOLERANCE)) ||
      this.x.lt(decimalOf(win.xmin).minus(EDGE_TOLERANCE));
    if (isBeyond) this.shiftWindow(mulDec(step, new DecNum(PAN_COLUMNS)));
  }

  private columnStep(): DecNum {
    const { xmin, xmax } = this.machine.win;
    return divDec(subDec(decimalOf(xmax), decimalOf(xmin)), new DecNum(COLUMN_STEPS));
  }

  private shiftWindow(distance: DecNum): void {
    const { xmin, xmax } = this.machine.win;
    this.showRange(addDec(decimalOf(xmin), distance), addDec(decimalOf(xmax), distance));
  }

  /** Puts the cursor into the middle of the window. */
  recenter(): void {
    const { xmin, xmax } = this.machine.win;
    const half = divDec(subDec(decimalOf(xmax), decimalOf(xmin)), new DecNum(2));
    this.showRange(subDec(this.x, half), addDec(this.x, half));
  }

  private showRange(xmin: DecNum, xmax: DecNum): void {
    this.machine.win = { ...this.machine.win, xmin: xmin.toNumber(), xmax: xmax.toNumber() };
    this.machine.gver++;
    this.redraw();
  }

  /** To the previous or next curve, going round; plots, where they take part, stand before the functions. */
  cycle(direction: Direction, withPlots: boolean): void {
    const { fns, traces } = this.picture();
    const plotCount = withPlots ? traces.length : 0;
    const count = plotCount + fns.length;
    if (count === 0) return;
    const current = this.plot ? this.tp : plotCount + this.fi;
    const next = (current + direction + count) % count;
    if (next < plotCount) {
      if (next !== this.tp) this.tk = 0;
      this.tp = next;
    } else {
      this.leavePlot();
      this.fi = next - plotCount;
    }
    this.publish();
  }

  /** A function is met at the plot point's x, if the window shows it. */
  private leavePlot(): void {
    const { mode, win } = this.machine;
    const x = this.plotPoint?.x;
    if (mode.graph === "func" && x !== undefined && x >= win.xmin && x <= win.xmax) {
      this.x = new DecNum(x.toPrecision(14));
    }
    this.tp = -1;
  }

  /** Keeps the position in the variables X, Y, T and θ, where entries find it. */
  publish(): void {
    const { machine, plotPoint } = this;
    if (plotPoint) {
      machine.setVar("X", plotPoint.x);
      machine.setVar("Y", plotPoint.y);
      return;
    }
    machine.setVar(machine.xtToken(), this.x);
    const position = this.position();
    if (machine.mode.graph !== "func" && position?.x) machine.setVar("X", position.x);
    if (position?.y) machine.setVar("Y", position.y);
  }
}
