import { heightAt, type Interval, mix, type SampleGrid } from "./sampleGrid.ts";

export type ContourSegment = readonly [x1: number, y1: number, x2: number, y2: number];

/** The levels strictly between two heights that divide them into `count` equal steps. */
export function contourLevels(low: number, high: number, count = 10): number[] {
  return Array.from({ length: count - 1 }, (_, level) => mix(low, high, (level + 1) / count));
}

/** Where the surface crosses a level between two nodes, on the floor; null when both lie on one side. */
function crossing(grid: SampleGrid, from: number, to: number, level: number): Interval | null {
  const [zFrom, zTo] = [heightAt(grid, from), heightAt(grid, to)];
  if (zFrom < level === zTo < level) return null;
  const share = (level - zFrom) / (zTo - zFrom);
  const along = (axis: number) => mix(grid.pos[3 * from + axis]!, grid.pos[3 * to + axis]!, share);
  return [along(0), along(1)];
}

/** The pieces of a contour line, cell by cell. */
export function contourSegments(grid: SampleGrid, level: number): ContourSegment[] {
  const segments: ContourSegment[] = [];
  const { nu, nv } = grid;
  for (let row = 0; row < nv - 1; row++)
    for (let a = row * nu; a < (row + 1) * nu - 1; a++) {
      const corners = [a, a + 1, a + nu + 1, a + nu];
      if (!corners.every((node) => Number.isFinite(heightAt(grid, node)))) continue;
      const crossings = corners.flatMap((node, edge) => {
        const point = crossing(grid, node, corners[(edge + 1) % 4]!, level);
        return point ? [point] : [];
      });
      for (let pair = 0; pair < crossings.length; pair += 2)
        segments.push([...crossings[pair]!, ...crossings[pair + 1]!]);
    }
  return segments;
}
