/** The first row shown, so that the selected one stays in sight: at the bottom once the list scrolls. */
function firstVisible(selected: number, count: number, room: number): number {
  return Math.max(0, Math.min(selected - room + 1, count - room));
}

/** The rows in sight, each with its number in the whole list. */
export function visibleRows<Row>(
  rows: readonly Row[],
  selected: number,
  room: number,
): { readonly first: number; readonly shown: readonly Row[] } {
  const first = firstVisible(selected, rows.length, room);
  return { first, shown: rows.slice(first, first + room) };
}
