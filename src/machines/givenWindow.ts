/*
 * Lays the finite bounds of a graph's window over a model's own window and returns the result as a
 * new object, under the model's field names.
 */
import type { GraphSpecWindow } from "./contract.ts";

const names = {
  xmin: "xmin",
  xmax: "xmax",
  xscl: "xscl",
  ymin: "ymin",
  ymax: "ymax",
  yscl: "yscl",
  tmin: "tmin",
  tmax: "tmax",
  tstep: "tstep",
  thetamin: "thmin",
  thetamax: "thmax",
  thetastep: "thstep",
} as const satisfies Readonly<Record<keyof GraphSpecWindow, string>>;

type Numbers = Readonly<Record<(typeof names)[keyof GraphSpecWindow], number>>;

/** A model's window with the bounds that a graph gives. */
export function withGivenBounds<Window extends Numbers>(own: Window, given: GraphSpecWindow = {}): Window {
  // Absent, NaN and infinite bounds leave the model's value; zero counts as given.
  const bounds = (Object.keys(names) as (keyof GraphSpecWindow)[]).filter((name) =>
    Number.isFinite(given[name]),
  );
  return { ...own, ...Object.fromEntries(bounds.map((name) => [names[name], given[name]])) };
}
