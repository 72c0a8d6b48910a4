/*
 * Checks the grid arithmetic, the moving of tiles and the test for stored arrangements with plain
 * data, without rendering anything. Small grids with few tiles keep the expected cells easy to
 * work out by hand. The pixel cases use a margin of 20 and a gap of 16.
 */
import { expect, test } from "vitest";
import {
  type ArrangeGrid,
  cellRect,
  findFreeCell,
  type GridCell,
  gridArea,
  gridSize,
  hasOverlap,
  isInBounds,
  repairOverlaps,
  rescaleArrangement,
  snapArrangement,
} from "./arrangeGrid.ts";
import { dragTarget, moveTile, nudgeTile } from "./moveTile.ts";
import { isValidArrangement } from "./savedArrangements.ts";

const cell = (c: number, r: number, w: number, h: number): GridCell => ({ c, r, w, h });

function gridOf(cols: number, rows: number, tiles: Record<string, GridCell>): ArrangeGrid {
  return { v: 1, cols, rows, tiles };
}

test("cells are close to square, within limits", () => {
  // 24 columns on 1000 pixels give 14.4 rows for a height of 600, rounded to 14. The next two
  // would be 160 and 3.6 rows and stop at the limits.
  expect(gridSize(1000, 600)).toEqual({ cols: 24, rows: 14 });
  expect(gridSize(300, 2000).rows).toBe(48);
  expect(gridSize(2000, 300).rows).toBe(8);
});

test("a tile snaps to the nearest cells and is drawn back from them", () => {
  const tile = { id: "display", rect: { x: 20, y: 20, w: 400, h: 300 } } as const;
  const grid = snapArrangement([tile], 1000, 600, 20, 16);
  // The area is 976 by 576 pixels, so a cell is about 40.7 by 41.1. With the gap added, 416 and
  // 316 pixels make 10.2 and 7.7 cells, rounded to 10 and 8.
  expect(grid.tiles.display).toEqual(cell(0, 0, 10, 8));
  expect(cellRect(cell(0, 0, 10, 8), grid, gridArea(1000, 600, 20, 16), 16)).toEqual({
    x: 20,
    y: 20,
    w: 391,
    h: 313,
  });
});

test("a tile pushes its neighbour while there is room, then swaps with it", () => {
  const roomy = gridOf(6, 2, { a: cell(0, 0, 2, 2), b: cell(2, 0, 2, 2) });
  // Columns 4 and 5 are free, so b moves over; in the grid of four columns below it can only take
  // the place that a leaves.
  expect(moveTile(roomy, "a", cell(2, 0, 2, 2))?.tiles).toEqual({ a: cell(2, 0, 2, 2), b: cell(4, 0, 2, 2) });
  const full = gridOf(4, 2, roomy.tiles);
  expect(moveTile(full, "a", cell(2, 0, 2, 2))?.tiles).toEqual({ a: cell(2, 0, 2, 2), b: cell(0, 0, 2, 2) });
});

test("a growing tile shrinks its neighbour only as far as that stays usable", () => {
  const grid = gridOf(6, 2, { a: cell(0, 0, 3, 2), b: cell(3, 0, 3, 2) });
  const fits = (_: string, { w }: GridCell) => w >= 2;
  const grown = nudgeTile(grid, "a", { dw: 1 }, fits);
  expect(grown?.tiles).toEqual({ a: cell(0, 0, 4, 2), b: cell(4, 0, 2, 2) });
  // One more column would leave b with a width of 1, which fits rejects.
  expect(nudgeTile(grown ?? grid, "a", { dw: 1 }, fits)).toBeNull();
});

test("a move that would push the moved tile back is refused", () => {
  const grid = gridOf(4, 1, { a: cell(0, 0, 2, 1), b: cell(2, 0, 2, 1) });
  const isFullSize = (id: string, { w }: GridCell) => w === grid.tiles[id]?.w;
  // Both tiles must keep their width of 2, and with a at column 1 no two free columns remain side
  // by side for b.
  expect(moveTile(grid, "a", cell(1, 0, 2, 1), isFullSize)).toBeNull();
  // Refused without any size test, because columns 3 and 4 would reach past a grid of four.
  expect(moveTile(grid, "a", cell(3, 0, 2, 1))).toBeNull();
});

test("a drag past the edge stops at the edge", () => {
  const grid = { cols: 10, rows: 10 };
  const area = { x: 0, y: 0, w: 100, h: 100 };
  // A cell is 10 pixels, so 900 is far outside: the column stops at 10 - 3 = 7 and the row at 0.
  // Resizing keeps the corner, so the width ends at 8 and the height at 1.
  expect(dragTarget(cell(2, 2, 3, 3), "move", 900, -900, grid, area)).toEqual(cell(7, 0, 3, 3));
  expect(dragTarget(cell(2, 2, 3, 3), "resize", 900, -900, grid, area)).toEqual(cell(2, 2, 8, 1));
});

test("repairing overlaps never moves a tile out of the grid", () => {
  // In the first two cases equal tiles, one cell thick, lie on the last column or row. They can
  // neither shrink nor move on, so one has to move back.
  const overlapping: Record<string, GridCell>[] = [
    { a: cell(3, 0, 1, 4), b: cell(3, 0, 1, 4) },
    { a: cell(0, 3, 4, 1), b: cell(0, 3, 4, 1) },
    { a: cell(1, 1, 3, 3), b: cell(3, 3, 1, 1), c: cell(2, 0, 2, 2) },
  ];
  for (const cells of overlapping) {
    const repaired = repairOverlaps(gridOf(4, 4, cells));
    expect(Object.values(repaired.tiles).every((tile) => isInBounds(tile, repaired))).toBe(true);
    expect(hasOverlap(repaired)).toBe(false);
  }
});

test("an arrangement keeps its proportions on a lower stage", () => {
  const grid = gridOf(24, 16, { display: cell(0, 0, 24, 8), numpad: cell(12, 8, 12, 8) });
  // Rows shrink by 12/16, so the display's 8 become 6 and the numpad starts at 6. Both edges are
  // scaled, which keeps the tiles touching.
  expect(rescaleArrangement(grid, 24, 12).tiles).toEqual({
    display: cell(0, 0, 24, 6),
    numpad: cell(12, 6, 12, 6),
  });
  // The only gap is the lower left quarter, 12 by 8 cells; a width of 13 finds no place.
  expect(findFreeCell(grid, 12, 8)).toEqual(cell(0, 8, 12, 8));
  expect(findFreeCell(grid, 13, 8)).toBeNull();
});

test("only sound stored arrangements are used", () => {
  const good = gridOf(24, 14, { display: cell(0, 0, 12, 14), numpad: cell(12, 0, 12, 14) });
  expect(isValidArrangement(good)).toBe(true);
  // Each entry breaks one rule: for instance, a tile at column 20 with a width of 5 passes the 24
  // columns, and the last two tiles share column 1.
  for (const bad of [
    null,
    "text",
    { ...good, v: 2 },
    { ...good, cols: 0 },
    { ...good, tiles: null },
    { ...good, tiles: { display: null } },
    { ...good, tiles: { display: cell(20, 0, 5, 1) } },
    { ...good, tiles: { display: { ...cell(0, 0, 1, 1), w: "1" } } },
    { ...good, tiles: { display: cell(0, 0, 2, 1), sci: cell(1, 0, 2, 1) } },
  ]) {
    // The second argument names the entry in the failure message, since all of them run through
    // the same line.
    expect(isValidArrangement(bad), JSON.stringify(bad)).toBe(false);
  }
});
