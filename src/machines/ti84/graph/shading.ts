/*
 * Hatches the area between two functions with straight lines in window coordinates. It first finds
 * the shaded band of each pixel column, clipped to the window and the given limits. Vertical lines
 * are these bands themselves; level and slanted lines are followed across the columns and cut
 * where they leave the bands.
 */
import type { Point, Polyline } from "../../screen.ts";
import { Ti84Error } from "../errors.ts";
import type { RealFunction } from "./compile.ts";
import { COLUMN_STEPS, columnWidth, type GraphWindow, ROW_STEPS, rowHeight } from "./window.ts";

export interface ShadeSettings {
  readonly left: number;
  readonly right: number;
  /** 1 vertical, 2 horizontal, 3 falling, 4 rising lines. */
  readonly pattern: number;
  /** Every how many pixels a line is drawn, 1 to 8. */
  readonly resolution: number;
}

/** What is shaded of one column. */
interface Band {
  readonly bottom: number;
  readonly top: number;
}

/** By pattern: how many rows a line climbs from column to column, and the rows at which lines start. */
const slantedPatterns = new Map([
  [2, { climb: 0, first: 0, last: ROW_STEPS + 1 }],
  [3, { climb: -1, first: 0, last: COLUMN_STEPS + ROW_STEPS + 2 }],
  [4, { climb: 1, first: -COLUMN_STEPS - 1, last: ROW_STEPS + 1 }],
]);

/** The hatching of the area between two functions. */
export function shadeLines(
  window: GraphWindow,
  lower: RealFunction,
  upper: RealFunction,
  { left, right, pattern, resolution }: ShadeSettings,
): Polyline[] {
  // Pattern 1 has no entry, so undefined means vertical lines or a wrong pattern; the check below
  // tells them apart.
  const slanted = slantedPatterns.get(pattern);
  const isResolution = Number.isInteger(resolution) && resolution >= 1 && resolution <= 8;
  if ((pattern !== 1 && !slanted) || !isResolution) throw new Ti84Error("DOMAIN");

  const width = columnWidth(window);
  const columnX = (column: number): number => window.xmin + column * width;
  const rowY = (row: number): number => window.ymin + row * rowHeight(window);
  const bands = Array.from({ length: COLUMN_STEPS + 1 }, (_, column): Band | undefined => {
    const x = columnX(column);
    // Half a column of tolerance makes a limit between two columns count for the nearer one: with
    // a width of 0.2, left=1.09 still takes x=1.
    if (x < left - width / 2 || x > right + width / 2) return undefined;
    const bottom = Math.max(lower(x), window.ymin);
    const top = Math.min(upper(x), window.ymax);
    // NaN from either function passes through max and min and leaves the column out, while an
    // infinite upper value has become ymax.
    return Number.isFinite(bottom) && Number.isFinite(top) && bottom < top ? { bottom, top } : undefined;
  });

  if (!slanted) {
    return bands.flatMap((band, column): Polyline[] => {
      if (!band || column % resolution !== 0) return [];
      const x = columnX(column);
      return [
        [
          [x, band.bottom],
          [x, band.top],
        ],
      ];
    });
  }

  const lines: Polyline[] = [];
  // A start is the line's row at column 0 and may lie outside the window: with climb 1, start ⁻5
  // reaches row 0 at column 5.
  for (let start = slanted.first; start <= slanted.last; start += resolution) {
    let run: { readonly from: Point; to: Point } | undefined;
    const endRun = (): void => {
      if (run) lines.push([run.from, run.to]);
      run = undefined;
    };
    bands.forEach((band, column) => {
      const y = rowY(start + slanted.climb * column);
      // Leaving the band ends the run, so one start can give several lines.
      if (!band || y < band.bottom || y > band.top) {
        endRun();
        return;
      }
      const point: Point = [columnX(column), y];
      if (run) run.to = point;
      else run = { from: point, to: point };
    });
    // A run that reaches the last column is still open here and would otherwise be lost.
    endRun();
  }
  return lines;
}
