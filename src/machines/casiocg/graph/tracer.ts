import { clamp } from "../../../base/clamp.ts";
import { DecNum, radiansPer } from "../../../numeric/index.ts";
import type { GraphCursor, ScreenLine } from "../../screen.ts";
import type { GraphScreen } from "./graphScreen.ts";
import type { PlotFunction } from "./plot.ts";
import { type SlotType, slotTypes } from "./slots.ts";
import { placeBetween, round12, tidyPlace, X_DOTS, Y_DOTS } from "./window.ts";

export interface CurvePlace {
  readonly x: DecNum | undefined;
  readonly y: DecNum | undefined;
  readonly lines: readonly ScreenLine[];
}

const wholeSteps = (from: number, to: number, step: number): number => Math.floor((to - from) / step + 1e-9);

/** The point that walks along a curve. */
export class Tracer {
  private readonly screen: GraphScreen;
  /** The dot column for y of x, the dot row for x of y, else the number of steps. */
  private k = 0;
  private typed: DecNum | undefined;

  constructor(screen: GraphScreen) {
    this.screen = screen;
  }

  private get selected(): PlotFunction | undefined {
    return this.screen.selected;
  }

  /** Begins in the middle of the window, or at the start of a curve in T or θ. */
  start(): void {
    const middles: Readonly<Record<SlotType, number>> = { Y: X_DOTS / 2, X: Y_DOTS / 2, r: 0, Parm: 0 };
    this.k = this.selected ? middles[this.selected.type] : 0;
    this.typed = undefined;
    this.storePoint();
  }

  /** Goes to a typed place. */
  goTo(value: DecNum): void {
    this.typed = value;
    this.storePoint();
  }

  forgetTyped(): void {
    this.typed = undefined;
  }

  /** The value of the curve's variable where the point stands. */
  get parameter(): DecNum {
    const { xmin, xmax, ymin, ymax, tmin, tpitch } = this.screen.machine.g.win;
    if (this.typed) return this.typed;
    switch (this.selected?.type) {
      case "Y":
        return placeBetween(xmin, xmax, this.k, X_DOTS);
      case "X":
        return placeBetween(ymin, ymax, this.k, Y_DOTS);
      default: {
        const step = new DecNum(tpitch);
        return tidyPlace(step.times(this.k).plus(tmin), step);
      }
    }
  }

  /** A typed place as a number of steps, to go on from there. */
  private settleTyped(type: SlotType): void {
    if (!this.typed) return;
    const { xmin, xmax, ymin, ymax, tmin, tpitch } = this.screen.machine.g.win;
    const t = this.typed.toNumber();
    if (type === "Y") this.k = Math.round(((t - xmin) / (xmax - xmin)) * X_DOTS);
    else if (type === "X") this.k = Math.round(((t - ymin) / (ymax - ymin)) * Y_DOTS);
    else this.k = Math.round((t - tmin) / tpitch);
    this.typed = undefined;
  }

  step(step: number): void {
    const { selected } = this;
    if (!selected) return;
    this.settleTyped(selected.type);
    this.k += step;
    if (selected.type === "Y") this.followCurve();
    else this.stayOnCurve();
    this.storePoint();
  }

  private stayOnCurve(): void {
    const { tmin, tmax, tpitch } = this.screen.machine.g.win;
    const steps = wholeSteps(tmin, tmax, tpitch);
    const last: Readonly<Record<SlotType, number>> = { Y: X_DOTS, X: Y_DOTS, r: steps, Parm: steps };
    if (this.selected) this.k = clamp(this.k, 0, last[this.selected.type]);
  }

  /** Moves the window along when the point leaves it, by half its width each time. */
  private followCurve(): void {
    const half = X_DOTS / 2;
    // A typed place may lie several windows away.
    const shifts = this.k < 0 ? Math.floor(this.k / half) : Math.max(0, Math.ceil((this.k - X_DOTS) / half));
    if (shifts === 0) return;
    const { g } = this.screen.machine;
    const { xmin, xmax } = g.win;
    const distance = (shifts * (xmax - xmin)) / 2;
    g.moveWindow({ xmin: round12(xmin + distance), xmax: round12(xmax + distance) });
    this.k -= shifts * half;
    this.screen.refresh();
  }

  /** To the next or previous function. */
  cycle(step: number, onlyY = false): void {
    this.screen.cycle(step, onlyY);
    this.typed = undefined;
    this.stayOnCurve();
    this.storePoint();
  }

  get place(): CurvePlace | undefined {
    return this.selected && this.placeAt(this.selected, this.parameter);
  }

  private placeAt({ type, exact, second }: PlotFunction, t: DecNum): CurvePlace {
    const { machine } = this.screen;
    const shown = (value: DecNum | undefined): string => (value ? machine.numD(value) : "");
    const line = (first: string, a: DecNum | undefined, then: string, b: DecNum | undefined): ScreenLine => ({
      text: `${first}=${shown(a)}  ${then}=${shown(b)}`,
    });
    const value = exact(t);
    switch (type) {
      case "Y":
        return { x: t, y: value, lines: [line("X", t, "Y", value)] };
      case "X":
        return { x: value, y: t, lines: [line("X", value, "Y", t)] };
      case "Parm": {
        const y = second!.exact(t);
        return { x: value, y, lines: [{ text: `T=${shown(t)}` }, line("X", value, "Y", y)] };
      }
      case "r": {
        const angle = t.toNumber() * radiansPer[machine.set.angle];
        const part = (share: number) => value && new DecNum((value.toNumber() * share).toPrecision(13));
        return { x: part(Math.cos(angle)), y: part(Math.sin(angle)), lines: [line("θ", t, "r", value)] };
      }
    }
  }

  /** The traced point stays in the variables X and Y. */
  private storePoint(): void {
    const place = this.place;
    if (place) this.screen.storePoint(place.x, place.y);
  }

  get cursor(): GraphCursor | undefined {
    const place = this.place;
    return place && this.screen.cursorAt(place.x, place.y);
  }

  /** The name of the variable, for a value being typed. */
  get variable(): string {
    return this.selected ? slotTypes[this.selected.type].variable : "X";
  }
}
