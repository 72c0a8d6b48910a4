import { type ArrangeGrid, cellsOverlap, type GridCell, hasOverlap, isInBounds } from "./arrangeGrid.ts";
import type { FitsCell } from "./moveTile.ts";

type Side = "above" | "below" | "left" | "right";

const growths = [1, 2, 3].flatMap((cells) =>
  (["above", "below", "left", "right"] as const).map((side) => ({ side, cells })),
);

function grow({ c, r, w, h }: GridCell, side: Side, cells: number): GridCell {
  switch (side) {
    case "above":
      return { c, r: r - cells, w, h: h + cells };
    case "below":
      return { c, r, w, h: h + cells };
    case "left":
      return { c: c - cells, r, w: w + cells, h };
    case "right":
      return { c, r, w: w + cells, h };
  }
}

/** What is left of a neighbour on that side of the grown tile. */
function cutBack({ c, r, w, h }: GridCell, grown: GridCell, side: Side): GridCell {
  const right = grown.c + grown.w;
  const bottom = grown.r + grown.h;
  switch (side) {
    case "above":
      return { c, r, w, h: grown.r - r };
    case "below":
      return { c, r: bottom, w, h: r + h - bottom };
    case "left":
      return { c, r, w: grown.c - c, h };
    case "right":
      return { c: right, r, w: c + w - right, h };
  }
}

/** The whole neighbour, moved on until the grown tile no longer covers it. */
function slide(neighbour: GridCell, grown: GridCell, side: Side): GridCell {
  const { w, h } = neighbour;
  switch (side) {
    case "above":
      return { ...neighbour, r: grown.r - h };
    case "below":
      return { ...neighbour, r: grown.r + grown.h };
    case "left":
      return { ...neighbour, c: grown.c - w };
    case "right":
      return { ...neighbour, c: grown.c + grown.w };
  }
}

/**
 * Lets every tile on one side of `id` give way, by shrinking or, where it can't, by sliding against the next.
 * Answers what that costs: the shares of their areas that tiles lose, infinite when there is no room.
 */
function giveWay(
  tiles: Record<string, GridCell>,
  id: string,
  side: Side,
  grid: ArrangeGrid,
  fits: FitsCell,
): number {
  let loss = 0;
  for (const other of Object.keys(tiles)) {
    const [grown, neighbour] = [tiles[id], tiles[other]];
    if (other === id || !grown || !neighbour || !cellsOverlap(neighbour, grown)) continue;
    const rest = cutBack(neighbour, grown, side);
    if (isInBounds(rest, grid) && fits(other, rest)) {
      tiles[other] = rest;
      loss += 1 - (rest.w * rest.h) / (neighbour.w * neighbour.h);
      continue;
    }
    const moved = slide(neighbour, grown, side);
    if (!isInBounds(moved, grid)) return Number.POSITIVE_INFINITY;
    tiles[other] = moved;
    loss += giveWay(tiles, other, side, grid, fits);
  }
  return loss;
}

function enlargeTile(grid: ArrangeGrid, id: string, fits: FitsCell): ArrangeGrid {
  const cell = grid.tiles[id];
  if (!cell || fits(id, cell)) return grid;
  let best = { grid, loss: Number.POSITIVE_INFINITY };
  for (const { side, cells } of growths) {
    const grown = grow(cell, side, cells);
    if (!isInBounds(grown, grid) || !fits(id, grown)) continue;
    const tiles = { ...grid.tiles, [id]: grown };
    const loss = giveWay(tiles, id, side, grid, fits);
    const enlarged = { ...grid, tiles };
    if (loss < best.loss && !hasOverlap(enlarged)) best = { grid: enlarged, loss };
  }
  return best.grid;
}

/**
 * Cells are coarse: a tile that rounding has made too small for its keys takes room from the neighbours that
 * miss it least.
 */
export function enlargeTiles(grid: ArrangeGrid, fits: FitsCell): ArrangeGrid {
  return Object.keys(grid.tiles).reduce((enlarged, id) => enlargeTile(enlarged, id, fits), grid);
}
