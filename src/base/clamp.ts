/** The value, or the limit that it lies beyond. Where the limits cross, the smallest wins. */
export function clamp(value: number, smallest: number, largest: number): number {
  return Math.max(smallest, Math.min(largest, value));
}
