/** The x range that shows what lies between two limits, whichever is the larger, with a margin in proportion. */
export function windowAround(a: number, b: number, margin: number) {
  const room = a === b ? 1 : margin * Math.abs(b - a);
  return { x0: Math.min(a, b) - room, x1: Math.max(a, b) + room };
}
