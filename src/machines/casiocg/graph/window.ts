import { DecNum, raiseCalcError } from "../../../numeric/index.ts";
import type { AngleUnit, ScreenWindow } from "../../screen.ts";

/** The plot area in dots. */
export const X_DOTS = 378;
export const Y_DOTS = 186;

/** The View Window. The scales are the distances between ticks; `t` stands for the T or θ of a curve. */
export interface CgWindow extends ScreenWindow {
  readonly tmin: number;
  readonly tmax: number;
  readonly tpitch: number;
}

const halfTurns: Readonly<Record<AngleUnit, number>> = { RAD: Math.PI, DEG: 180, GRAD: 200 };

/** One turn of the angle unit, in a hundred steps. */
export function fullTurn(angle: AngleUnit): Pick<CgWindow, "tmin" | "tmax" | "tpitch"> {
  const turn = 2 * halfTurns[angle];
  return { tmin: 0, tmax: turn, tpitch: turn / 100 };
}

const around = (x: number, xscl: number, y: number, yscl: number): ScreenWindow => ({
  xmin: -x,
  xmax: x,
  xscl,
  ymin: -y,
  ymax: y,
  yscl,
});

export const windowPresets: Readonly<Record<string, (angle: AngleUnit) => CgWindow>> = {
  INITIAL: (angle) => ({ ...around(6.3, 1, 3.1, 1), ...fullTurn(angle) }),
  TRIG: (angle) => ({ ...around(3 * halfTurns[angle], halfTurns[angle] / 2, 1.6, 0.5), ...fullTurn(angle) }),
  STANDRD: (angle) => ({ ...around(10, 1, 10, 1), ...fullTurn(angle) }),
};

export const initialWindow = windowPresets.INITIAL!("RAD");

/** A bound without the last digits of a computation. */
export const round12 = (x: number): number => Number(x.toPrecision(12));

export function checkWindow({ xmin, xmax, ymin, ymax, tmin, tmax, tpitch }: CgWindow): void {
  const isSound =
    [xmin, xmax, ymin, ymax].every(Number.isFinite) &&
    xmin < xmax &&
    ymin < ymax &&
    tpitch > 0 &&
    tmin < tmax;
  if (!isSound) raiseCalcError("Range");
}

/** A place between two bounds, in decimals: a dot at 0 is exactly 0. */
export function placeBetween(from: number, to: number, place: number, count: number): DecNum {
  const [start, end] = [new DecNum(from), new DecNum(to)];
  return tidyPlace(start.plus(end.minus(start).times(place).div(count)), end.minus(start).div(count));
}

/** A place that computations put next to 0 is 0. */
export function tidyPlace(place: DecNum, step: DecNum): DecNum {
  return place.abs().lt(step.abs().times(1e-9)) ? new DecNum(0) : place.toSignificantDigits(13);
}
