const ITEMS_IN_ROW = 6;

/** Items as the six menu keys show them, a row at a time. */
export function inRows<Item>(items: readonly Item[]): (readonly Item[])[] {
  const count = Math.max(1, Math.ceil(items.length / ITEMS_IN_ROW));
  return Array.from({ length: count }, (_, row) => items.slice(row * ITEMS_IN_ROW, (row + 1) * ITEMS_IN_ROW));
}

/** Rows wrap around in both directions. */
export function shownRow<Item>(rows: readonly (readonly Item[])[], row: number): readonly Item[] {
  const count = rows.length;
  return rows[((row % count) + count) % count] ?? [];
}
