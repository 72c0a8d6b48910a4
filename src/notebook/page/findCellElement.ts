/**
 * Finds a cell's element, or null; escaping keeps quotes in an id from breaking the selector.
 */
export function findCellElement(id: string | undefined): HTMLElement | null {
  return id === undefined ? null : document.querySelector(`[data-cell="${CSS.escape(id)}"]`);
}
