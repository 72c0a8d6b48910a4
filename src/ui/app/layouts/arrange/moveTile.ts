import { clamp } from "../../../../base/clamp.ts";
import type { LayoutRect } from "../../../display/index.ts";
import {
  type ArrangeGrid,
  cellsOverlap,
  type GridCell,
  type GridSize,
  hasOverlap,
  isInBounds,
} from "./arrangeGrid.ts";

/** Whether a tile can still be used in that cell. */
export type FitsCell = (id: string, cell: GridCell) => boolean;

export type DragMode = "move" | "resize";

const everythingFits: FitsCell = () => true;

/** Where a pushed tile may go, in order of preference: moved with its size kept, then shrunk. */
function pushedPlaces(
  id: string,
  pushed: GridCell,
  pusher: GridCell,
  grid: GridSize,
  fits: FitsCell,
): GridCell[] {
  const right = pusher.c + pusher.w;
  const below = pusher.r + pusher.h;
  const left = Math.max(0, pusher.c - pushed.w);
  const above = Math.max(0, pusher.r - pushed.h);
  const distance = (cell: GridCell) => Math.abs(cell.c - pushed.c) + Math.abs(cell.r - pushed.r);
  const moved = [
    { ...pushed, c: right },
    { ...pushed, c: pusher.c - pushed.w },
    { ...pushed, r: below },
    { ...pushed, r: pusher.r - pushed.h },
  ]
    .filter((cell) => isInBounds(cell, grid))
    .sort((a, b) => distance(a) - distance(b));
  const shrunk = [
    { ...pushed, c: right, w: Math.min(pushed.w, grid.cols - right) },
    { ...pushed, c: left, w: pusher.c - left },
    { ...pushed, r: below, h: Math.min(pushed.h, grid.rows - below) },
    { ...pushed, r: above, h: pusher.r - above },
  ]
    .filter((cell) => isInBounds(cell, grid) && fits(id, cell))
    .sort((a, b) => b.w * b.h - a.w * a.h);
  return [...moved, ...shrunk];
}

/** Puts the tile on its target and lets it push what lies there, which may push in turn; no tile twice. */
export function pushTiles(
  grid: ArrangeGrid,
  id: string,
  target: GridCell,
  fits: FitsCell = everythingFits,
): ArrangeGrid | null {
  const tiles: Record<string, GridCell> = { ...grid.tiles, [id]: target };
  const placed = [id];
  // The list grows while it is worked through.
  for (const pusherId of placed) {
    const pusher = tiles[pusherId];
    for (const [otherId, other] of Object.entries(tiles)) {
      if (!pusher || otherId === pusherId || !cellsOverlap(pusher, other)) continue;
      if (placed.includes(otherId)) return null;
      const place = pushedPlaces(otherId, other, pusher, grid, fits).find((cell) =>
        placed.every((settled) => !tiles[settled] || !cellsOverlap(cell, tiles[settled])),
      );
      if (!place) return null;
      tiles[otherId] = place;
      placed.push(otherId);
    }
  }
  const result = { ...grid, tiles };
  return hasOverlap(result) ? null : result;
}

function swapTiles(grid: ArrangeGrid, id: string, target: GridCell, fits: FitsCell): ArrangeGrid | null {
  const from = grid.tiles[id];
  const hit = Object.entries(grid.tiles).filter(
    ([other, cell]) => other !== id && cellsOverlap(cell, target),
  );
  const [neighbour] = hit;
  if (!from || !neighbour || hit.length > 1) return null;
  const [otherId, other] = neighbour;
  for (const place of [{ ...other, c: from.c, r: from.r }, from]) {
    if (!isInBounds(place, grid) || !fits(otherId, place)) continue;
    const swapped = { ...grid, tiles: { ...grid.tiles, [id]: target, [otherId]: place } };
    if (!hasOverlap(swapped)) return swapped;
  }
  return null;
}

/** Moves or resizes a tile, pushing its neighbours away or swapping with one; null when that is impossible. */
export function moveTile(
  grid: ArrangeGrid,
  id: string,
  target: GridCell,
  fits: FitsCell = everythingFits,
): ArrangeGrid | null {
  if (!isInBounds(target, grid) || !fits(id, target)) return null;
  return pushTiles(grid, id, target, fits) ?? swapTiles(grid, id, target, fits);
}

export interface TileStep {
  readonly dc?: number;
  readonly dr?: number;
  readonly dw?: number;
  readonly dh?: number;
}

export function nudgeTile(
  grid: ArrangeGrid,
  id: string,
  { dc = 0, dr = 0, dw = 0, dh = 0 }: TileStep,
  fits?: FitsCell,
): ArrangeGrid | null {
  const cell = grid.tiles[id];
  if (!cell) return null;
  return moveTile(grid, id, { c: cell.c + dc, r: cell.r + dr, w: cell.w + dw, h: cell.h + dh }, fits);
}

/** The cell that a dragged tile aims at; past the grid's edge the drag stops there. */
export function dragTarget(
  cell: GridCell,
  mode: DragMode,
  dx: number,
  dy: number,
  { cols, rows }: GridSize,
  area: LayoutRect,
): GridCell {
  const { c, r, w, h } = cell;
  const dc = Math.round((dx * cols) / area.w);
  const dr = Math.round((dy * rows) / area.h);
  return mode === "move"
    ? { ...cell, c: clamp(c + dc, 0, cols - w), r: clamp(r + dr, 0, rows - h) }
    : { ...cell, w: clamp(w + dc, 1, cols - c), h: clamp(h + dr, 1, rows - r) };
}
