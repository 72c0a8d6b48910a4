import type { LabFunction } from "../../widgets/index.ts";

const steps = 2000;
const halvings = 60;
const sameCrossing = 1e-6;

/** The sign change of d between two places, as narrow as doubles allow. */
function narrowed(d: LabFunction, from: number, to: number): [left: number, right: number] {
  let [left, right] = [from, to];
  for (let turn = 0; turn < halvings; turn++) {
    const middle = (left + right) / 2;
    if (d(left) * d(middle) <= 0) right = middle;
    else left = middle;
  }
  return [left, right];
}

/** Where two curves meet, from left to right. */
export function findCrossings(f: LabFunction, g: LabFunction, lo = -10, hi = 10): number[] {
  const d = (x: number) => f(x) - g(x);
  const crossings: number[] = [];
  let [before, heightBefore] = [lo, d(lo)];
  for (let step = 1; step <= steps; step++) {
    const x = lo + ((hi - lo) * step) / steps;
    const height = d(x);
    const meets = Number.isFinite(height) && (heightBefore === 0 || heightBefore * height < 0);
    if (meets) {
      const [left, right] = narrowed(d, before, x);
      const middle = (left + right) / 2;
      // Toward a crossing the curves come closer; toward a pole between them they part.
      const isPole = !(Math.abs(d(left)) <= Math.max(Math.abs(heightBefore), Math.abs(height)));
      const isNew = !(Math.abs(middle - (crossings.at(-1) ?? Number.NaN)) <= sameCrossing);
      if (!isPole && isNew) crossings.push(Math.abs(middle) < 1e-12 ? 0 : middle);
    }
    [before, heightBefore] = [x, height];
  }
  return crossings;
}
