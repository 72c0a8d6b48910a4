/** How far two computed values lie apart, without what rounding alone makes of it; `height` is what they came from. */
export function differenceOf(a: number, b: number, height = 0): number {
  const difference = Math.abs(a - b);
  return difference < 1e-12 * Math.max(Math.abs(a), Math.abs(b), Math.abs(height)) ? 0 : difference;
}
