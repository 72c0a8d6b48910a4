import { clamp } from "../../base/clamp.ts";
import { mix } from "./sampleGrid.ts";

/** Red, green and blue from 0 to 1, as they are written in a style sheet. */
export type Rgb = readonly [red: number, green: number, blue: number];

/** From low to high, evenly spaced. */
const stops: readonly Rgb[] = [
  [0.23, 0.15, 0.55],
  [0.17, 0.4, 0.7],
  [0.12, 0.6, 0.62],
  [0.35, 0.76, 0.4],
  [0.93, 0.86, 0.24],
];

/** The colour of a height, given as its share of the whole range. */
export function colormap(share: number): Rgb {
  const place = (stops.length - 1) * (Number.isFinite(share) ? clamp(share, 0, 1) : 0);
  const first = Math.min(Math.floor(place), stops.length - 2);
  const [from, to] = [stops[first]!, stops[first + 1]!];
  const channel = (index: 0 | 1 | 2) => mix(from[index], to[index], place - first);
  return [channel(0), channel(1), channel(2)];
}

/** "#2b66b2". */
export const cssColor = (color: Rgb): string =>
  `#${color
    .map((channel) =>
      Math.round(255 * channel)
        .toString(16)
        .padStart(2, "0"),
    )
    .join("")}`;
