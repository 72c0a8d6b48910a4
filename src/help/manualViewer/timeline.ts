/*
 * Works out where a timeline's ticks, gap and arrows stand, without drawing anything. Periods are
 * first turned into places on the axis, then places into coordinates, so a long loan takes no more
 * room than a short one.
 */
import type { TimelineDiagram, TimelineFlow } from "../records.ts";

const left = 40;
const width = 536;
/** More periods than these are drawn with a gap. */
const mostTicks = 12;
const flowLength = 58;
/** Between arrows at the same period. */
const flowDistance = 14;

export const axisHeight = 120;

export interface PlacedFlow {
  readonly flow: TimelineFlow;
  readonly x: number;
  readonly tip: number;
}

export interface TimelineLayout {
  readonly ticks: readonly { readonly period: number; readonly x: number }[];
  /** Where the left-out periods would stand. */
  readonly gap?: number;
  readonly flows: readonly PlacedFlow[];
}

function shownPeriods(last: number): number[] {
  if (last <= mostTicks) return Array.from({ length: last + 1 }, (_, period) => period);
  return [0, 1, 2, 3, last - 2, last - 1, last];
}

export function layOutTimeline({ periods, flows }: TimelineDiagram): TimelineLayout {
  // At least one period, since a single tick would make xOf divide by zero.
  const shown = shownPeriods(Math.max(1, periods));
  const xOf = (place: number) => left + (place / (shown.length - 1)) * width;
  // Left-out periods share the place 3.5, halfway between the fourth and fifth ticks. Flows at 10
  // and 15 of 30 periods therefore count as beside each other.
  const placeOf = (period: number) => (shown.includes(period) ? shown.indexOf(period) : 3.5);
  // A missing out equals false.
  const isBeside = (flow: TimelineFlow, other: TimelineFlow) =>
    placeOf(flow.at) === placeOf(other.at) && Boolean(flow.out) === Boolean(other.out);
  return {
    ticks: shown.map((period, place) => ({ period, x: xOf(place) })),
    gap: periods > mostTicks ? xOf(3.5) : undefined,
    flows: flows.map((flow, index) => ({
      flow,
      x:
        xOf(placeOf(flow.at)) +
        flowDistance * flows.slice(0, index).filter((other) => isBeside(flow, other)).length,
      tip: axisHeight + (flow.out ? flowLength : -flowLength),
    })),
  };
}
