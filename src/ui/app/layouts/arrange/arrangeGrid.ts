import { clamp } from "../../../../base/clamp.ts";
import type { LayoutRect } from "../../../display/index.ts";
import type { TileId } from "../spread/blocks.ts";

/** Whole columns and rows, counted from 0. */
export interface GridCell {
  readonly c: number;
  readonly r: number;
  readonly w: number;
  readonly h: number;
}

/** A stage divided among its tiles by hand. The order of the tiles decides ties. */
export interface ArrangeGrid {
  /** The format's version. */
  readonly v: 1;
  readonly cols: number;
  readonly rows: number;
  readonly tiles: Readonly<Record<string, GridCell>>;
}

export interface GridSize {
  readonly cols: number;
  readonly rows: number;
}

const columns = 24;
const repairPasses = 50;

/** Rows are chosen so that cells are close to square. */
export function gridSize(width: number, height: number): GridSize {
  return { cols: columns, rows: clamp(Math.round((columns * height) / Math.max(1, width)), 8, 48) };
}

/** The pixels that the grid divides: half a gap more than the tiles on every side. */
export function gridArea(width: number, height: number, P: number, G: number): LayoutRect {
  return { x: P - G / 2, y: P - G / 2, w: width - 2 * P + G, h: height - 2 * P + G };
}

export function cellRect({ c, r, w, h }: GridCell, grid: GridSize, area: LayoutRect, G: number): LayoutRect {
  const cellW = area.w / grid.cols;
  const cellH = area.h / grid.rows;
  return {
    x: Math.round(area.x + c * cellW + G / 2),
    y: Math.round(area.y + r * cellH + G / 2),
    w: Math.round(w * cellW - G),
    h: Math.round(h * cellH - G),
  };
}

export function isInBounds({ c, r, w, h }: GridCell, { cols, rows }: GridSize): boolean {
  return c >= 0 && r >= 0 && w >= 1 && h >= 1 && c + w <= cols && r + h <= rows;
}

function sharedColumns(a: GridCell, b: GridCell): number {
  return Math.min(a.c + a.w, b.c + b.w) - Math.max(a.c, b.c);
}

function sharedRows(a: GridCell, b: GridCell): number {
  return Math.min(a.r + a.h, b.r + b.h) - Math.max(a.r, b.r);
}

export function cellsOverlap(a: GridCell, b: GridCell): boolean {
  return sharedColumns(a, b) > 0 && sharedRows(a, b) > 0;
}

export function hasOverlap({ tiles }: ArrangeGrid): boolean {
  const cells = Object.values(tiles);
  return cells.some((cell, index) => cells.slice(index + 1).some((other) => cellsOverlap(cell, other)));
}

/**
 * One step that separates two tiles along one axis. The leading tile gives way by shrinking. When it can't,
 * the other one moves on, or, at the grid's edge, the leading one moves back: no tile ever leaves the grid.
 */
function separate(
  leading: GridCell,
  other: GridCell,
  across: "columns" | "rows",
  grid: GridSize,
): readonly [GridCell, GridCell] {
  const [start, size, end] =
    across === "columns" ? (["c", "w", grid.cols] as const) : (["r", "h", grid.rows] as const);
  if (leading[size] > 1) return [{ ...leading, [size]: leading[size] - 1 }, other];
  const moved = { ...other, [start]: other[start] + 1, [size]: Math.max(1, other[size] - 1) };
  if (moved[start] + moved[size] <= end) return [leading, moved];
  return [{ ...leading, [start]: Math.max(0, leading[start] - 1) }, other];
}

/** Removes overlaps as far as a fixed number of passes allows, each changing a pair by one cell. */
export function repairOverlaps(grid: ArrangeGrid): ArrangeGrid {
  const tiles: Record<string, GridCell> = { ...grid.tiles };
  const ids = Object.keys(tiles);
  const pairs = ids.flatMap((first, index) => ids.slice(index + 1).map((second) => [first, second] as const));
  for (let pass = 0; pass < repairPasses && hasOverlap({ ...grid, tiles }); pass++) {
    for (const [first, second] of pairs) {
      const a = tiles[first];
      const b = tiles[second];
      if (!a || !b || !cellsOverlap(a, b)) continue;
      const across = sharedColumns(a, b) <= sharedRows(a, b) ? "columns" : "rows";
      const firstLeads = a.c < b.c || (a.c === b.c && a.r < b.r);
      if (firstLeads) [tiles[first], tiles[second]] = separate(a, b, across, grid);
      else [tiles[second], tiles[first]] = separate(b, a, across, grid);
    }
  }
  return { ...grid, tiles };
}

/** The arrangement that comes closest to tiles placed in pixels. */
export function snapArrangement(
  tiles: readonly { readonly id: TileId; readonly rect: LayoutRect }[],
  width: number,
  height: number,
  P: number,
  G: number,
): ArrangeGrid {
  const size = gridSize(width, height);
  const area = gridArea(width, height, P, G);
  const cellW = area.w / size.cols;
  const cellH = area.h / size.rows;
  const snap = ({ x, y, w, h }: LayoutRect): GridCell => {
    const left = x - G / 2 - area.x;
    const top = y - G / 2 - area.y;
    const c = clamp(Math.round(left / cellW), 0, size.cols - 1);
    const r = clamp(Math.round(top / cellH), 0, size.rows - 1);
    return {
      c,
      r,
      w: clamp(Math.round((left + w + G) / cellW) - c, 1, size.cols - c),
      h: clamp(Math.round((top + h + G) / cellH) - r, 1, size.rows - r),
    };
  };
  const cells = Object.fromEntries(tiles.map((tile) => [tile.id, snap(tile.rect)]));
  return repairOverlaps({ v: 1, ...size, tiles: cells });
}

/** The same arrangement on a grid of another size. */
export function rescaleArrangement(grid: ArrangeGrid, cols: number, rows: number): ArrangeGrid {
  if (grid.cols === cols && grid.rows === rows) return grid;
  const scaled = (start: number, size: number, from: number, to: number) => {
    const first = Math.round((start * to) / from);
    const last = Math.round(((start + size) * to) / from);
    const kept = clamp(first, 0, to - 1);
    return [kept, clamp(last - first, 1, to - kept)] as const;
  };
  const rescale = (cell: GridCell): GridCell => {
    const [c, w] = scaled(cell.c, cell.w, grid.cols, cols);
    const [r, h] = scaled(cell.r, cell.h, grid.rows, rows);
    return { c, r, w, h };
  };
  const tiles = Object.fromEntries(Object.entries(grid.tiles).map(([id, cell]) => [id, rescale(cell)]));
  return repairOverlaps({ v: 1, cols, rows, tiles });
}

/** The first free place of that size, row by row. */
export function findFreeCell(grid: ArrangeGrid, w: number, h: number): GridCell | null {
  const taken = Object.values(grid.tiles);
  for (let r = 0; r + h <= grid.rows; r++) {
    for (let c = 0; c + w <= grid.cols; c++) {
      const cell = { c, r, w, h };
      if (!taken.some((other) => cellsOverlap(cell, other))) return cell;
    }
  }
  return null;
}
