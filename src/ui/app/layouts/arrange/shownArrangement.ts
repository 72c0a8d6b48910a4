import { type ArrangeGrid, findFreeCell, type GridCell } from "./arrangeGrid.ts";

/**
 * The arrangement for exactly these tiles: others are left out, and a tile that the arrangement doesn't
 * know gets the first free place of a moderate size. Null when there is none.
 */
export function arrangementFor(ids: readonly string[], arrangement: ArrangeGrid): ArrangeGrid | null {
  const { cols, rows } = arrangement;
  const known = Object.entries(arrangement.tiles).filter(([id]) => ids.includes(id));
  let shown: ArrangeGrid = { ...arrangement, tiles: Object.fromEntries(known) };
  for (const id of ids) {
    if (shown.tiles[id]) continue;
    const cell: GridCell | null = findFreeCell(
      shown,
      Math.max(2, Math.round(cols / 6)),
      Math.max(2, Math.round(rows / 5)),
    );
    if (!cell) return null;
    shown = { ...shown, tiles: { ...shown.tiles, [id]: cell } };
  }
  return shown;
}
