/*
 * Defines the visible ranges and steps of a graph, their defaults, and how those defaults follow a
 * change of angle unit.
 */
import type { AngleUnit } from "../../screen.ts";
import { fullTurn } from "../settings.ts";

export interface GraphWindow {
  readonly xmin: number;
  readonly xmax: number;
  readonly ymin: number;
  readonly ymax: number;
  readonly xscl: number;
  readonly yscl: number;
  readonly tmin: number;
  readonly tmax: number;
  readonly tstep: number;
  readonly thmin: number;
  readonly thmax: number;
  readonly thstep: number;
}

/**
 * On the 318 by 212 display, 20 units across and 13.34 down are both about 0.063 a pixel, so a
 * circle looks round.
 */
export const standardView = { xmin: -10, xmax: 10, ymin: -6.67, ymax: 6.67, xscl: 1, yscl: 1 } as const;

/** The ranges of t and θ take the curve round once. */
export function defaultWindow(angle: AngleUnit): GraphWindow {
  const turn = fullTurn[angle];
  const step = turn / 48;
  return { ...standardView, tmin: 0, tmax: turn, tstep: step, thmin: 0, thmax: turn, thstep: step };
}

const ranges = [
  ["tmin", "tmax", "tstep"],
  ["thmin", "thmax", "thstep"],
] as const;

/** Ranges of one turn stay one turn when the angle unit changes. */
export function inOtherUnit(window: GraphWindow, from: AngleUnit, to: AngleUnit): GraphWindow {
  const [before, after] = [defaultWindow(from), defaultWindow(to)];
  // A range is converted only if all three of its numbers are still the old unit's defaults. With
  // a changed tmax, t stays as it was while θ can still follow.
  const kept = ranges.filter((names) => names.every((name) => window[name] === before[name])).flat();
  return { ...window, ...Object.fromEntries(kept.map((name) => [name, after[name]])) };
}
