import type { PlaneFunction } from "../../analysis/index.ts";
import type { Cell } from "./cell.ts";
import { crossedEdges, type Edge } from "./marchingSquares.ts";
import type { Segment } from "./stitchSegments.ts";

const BISECTIONS = 10;
const SEARCH_STEPS = 44;
const GOLDEN = (Math.sqrt(5) - 1) / 2;
/** Part of the value a pixel away that counts as 0. */
const NOTHING = 1e-6;
/** Pixels to either side in which |F| must have its least value. */
const REACH = 1.5;

/** The size of a pixel in graph units. */
export interface PixelSize {
  readonly x: number;
  readonly y: number;
}

function bisect(f: (share: number) => number, start: number): number | undefined {
  let [a, b] = [0, 1];
  for (let step = 0; step < BISECTIONS; step++) {
    const middle = (a + b) / 2;
    const value = f(middle);
    if (!Number.isFinite(value)) return undefined;
    if (value > 0 === start > 0) a = middle;
    else b = middle;
  }
  return (a + b) / 2;
}

/** Whether |f| falls to 0 within the reach around 0, and not only to a low value. */
function fallsToZero(f: (offset: number) => number, pixel: number): boolean {
  let [a, b] = [-REACH * pixel, REACH * pixel];
  const size = (offset: number) => Math.abs(f(offset));
  let [left, right] = [b - GOLDEN * (b - a), a + GOLDEN * (b - a)];
  let [atLeft, atRight] = [size(left), size(right)];
  const asGoodAsZero = NOTHING * Math.min(size(-pixel), size(pixel));
  for (let step = 0; step < SEARCH_STEPS && Math.min(atLeft, atRight) > asGoodAsZero; step++) {
    if (atLeft < atRight) {
      [b, right, atRight] = [right, left, atLeft];
      left = b - GOLDEN * (b - a);
      atLeft = size(left);
    } else {
      [a, left, atLeft] = [left, right, atRight];
      right = a + GOLDEN * (b - a);
      atRight = size(right);
    }
  }
  return Math.min(atLeft, atRight) <= asGoodAsZero;
}

/** The curve on which F is 0 without changing its sign, as a square is: there, a slope of F changes its sign. */
export function touchingSegments(F: PlaneFunction, cell: Cell, pixel: PixelSize): Segment[] {
  const [dx, dy] = [pixel.x / 64, pixel.y / 64];
  const slopeX = (x: number, y: number) => (F(x + dx, y) - F(x - dx, y)) / (2 * dx);
  const slopeY = (x: number, y: number) => (F(x, y + dy) - F(x, y - dy)) / (2 * dy);
  const { x0, y0, x1, y1 } = cell;
  const along = (slope: PlaneFunction, axis: 0 | 1): Segment[] => {
    const corners = [slope(x0, y0), slope(x1, y0), slope(x1, y1), slope(x0, y1)] as const;
    const pointOn = ({ from, to, start, end }: Edge) => {
      const pointAt = (share: number) =>
        [from[0] + share * (to[0] - from[0]), from[1] + share * (to[1] - from[1])] as const;
      const share = start === 0 ? 0 : end === 0 ? 1 : bisect((part) => slope(...pointAt(part)), start);
      return share === undefined ? undefined : pointAt(share);
    };
    const centre = () => slope((x0 + x1) / 2, (y0 + y1) / 2);
    return crossedEdges(cell, corners, centre).flatMap((pair) => {
      const [from, to] = pair.map(pointOn);
      if (!from || !to) return [];
      const extent = [Math.abs(to[0] - from[0]) / (x1 - x0), Math.abs(to[1] - from[1]) / (y1 - y0)] as const;
      if (extent[1 - axis]! < 0.6 * extent[axis]!) return [];
      const [x, y] = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
      const value = F(x, y);
      const distance = Math.abs(value) / Math.hypot(slopeX(x, y) * pixel.x, slopeY(x, y) * pixel.y);
      if (value !== 0 && !(distance <= 0.5)) return [];
      const across = axis === 0 ? (by: number) => F(x + by, y) : (by: number) => F(x, y + by);
      return fallsToZero(across, axis === 0 ? pixel.x : pixel.y) ? [[from, to] as const] : [];
    });
  };
  // A slanted line shows in both slopes, and would be drawn there and back again.
  const upright = along(slopeX, 0);
  return upright.length > 0 ? upright : along(slopeY, 1);
}
