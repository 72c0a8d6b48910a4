export type Interval = readonly [low: number, high: number];

/** May throw, or give what isn't finite, where it has no value. */
export type SurfaceFunction = (u: number, v: number) => number;

/** A surface at the nodes of a regular grid. */
export interface SampleGrid {
  /** Nodes along u, or x. */
  readonly nu: number;
  /** Nodes along v, or y. */
  readonly nv: number;
  /** x, y and z of each node, row by row, u running fastest. All three are NaN where there is no value. */
  readonly pos: Float64Array;
  readonly finite: number;
  readonly gaps: number;
  /** Infinity and −Infinity without any value. */
  readonly zMin: number;
  readonly zMax: number;
}

export const mix = (from: number, to: number, share: number): number => from + (to - from) * share;

const usualSteps = 48;

export function sampleParamSurface(
  [fx, fy, fz]: readonly [SurfaceFunction, SurfaceFunction, SurfaceFunction],
  [uLow, uHigh]: Interval,
  [vLow, vHigh]: Interval,
  uSteps = usualSteps,
  vSteps = usualSteps,
): SampleGrid {
  const [nu, nv] = [uSteps + 1, vSteps + 1];
  const pos = new Float64Array(3 * nu * nv).fill(Number.NaN);
  let finite = 0;
  let zMin = Number.POSITIVE_INFINITY;
  let zMax = Number.NEGATIVE_INFINITY;
  for (let node = 0; node < nu * nv; node++) {
    const u = mix(uLow, uHigh, (node % nu) / uSteps);
    const v = mix(vLow, vHigh, Math.floor(node / nu) / vSteps);
    const point = valueOrGap(() => [fx(u, v), fy(u, v), fz(u, v)]);
    if (!point) continue;
    pos.set(point, 3 * node);
    finite++;
    zMin = Math.min(zMin, point[2]);
    zMax = Math.max(zMax, point[2]);
  }
  return { nu, nv, pos, finite, gaps: nu * nv - finite, zMin, zMax };
}

export type Point = readonly [x: number, y: number, z: number];

/** Null where a coordinate has no value. */
export function valueOrGap(compute: () => Point): Point | null {
  try {
    const point = compute();
    return point.every(Number.isFinite) ? point : null;
  } catch {
    return null;
  }
}

/** The surface z = f(x, y). */
export function sampleSurface(f: SurfaceFunction, x: Interval, y: Interval, steps = usualSteps): SampleGrid {
  return sampleParamSurface([(u) => u, (_, v) => v, f], x, y, steps, steps);
}

export const heightAt = (grid: SampleGrid, node: number): number => grid.pos[3 * node + 2]!;

/** Whether a node has a value, inside the window if there is one. */
export function isShownNode(grid: SampleGrid, node: number, window?: Interval): boolean {
  const z = heightAt(grid, node);
  return Number.isFinite(z) && (!window || (z >= window[0] && z <= window[1]));
}

/** The heights to show: a few extreme ones, as beside a pole, don't flatten all others. */
export function robustZRange(grid: SampleGrid): Interval {
  if (grid.finite === 0) return [-1, 1];
  const heights = grid.pos.filter((z, place) => place % 3 === 2 && Number.isFinite(z)).sort();
  const quantile = (share: number) => heights[Math.round(share * (heights.length - 1))]!;
  const [q2, q98] = [quantile(0.02), quantile(0.98)];
  const span = Math.max(q98 - q2, 1e-9);
  const [low, high] =
    grid.zMax - grid.zMin > 6 * span ? [q2 - span / 4, q98 + span / 4] : [grid.zMin, grid.zMax];
  return high - low < 1e-9 ? [low - 1, high + 1] : [low, high];
}

/** Node numbers, three a triangle. What lies outside the window leaves a hole, not a stretched triangle. */
export function gridTriangles(grid: SampleGrid, window?: Interval): number[] {
  const triangles: number[] = [];
  const add = (...corners: readonly [number, number, number]) => {
    if (corners.every((node) => isShownNode(grid, node, window))) triangles.push(...corners);
  };
  const { nu, nv } = grid;
  for (let row = 0; row < nv - 1; row++)
    for (let a = row * nu; a < (row + 1) * nu - 1; a++) {
      add(a, a + 1, a + nu + 1);
      add(a, a + nu + 1, a + nu);
    }
  return triangles;
}

export interface Bounds {
  readonly min: Point;
  readonly max: Point;
}

/** The box around points; null without any. */
export function pointBounds(points: Iterable<Point>): Bounds | null {
  let bounds: Bounds | null = null;
  for (const point of points) {
    const { min, max }: Bounds = bounds ?? { min: point, max: point };
    const outermost = (pick: typeof Math.min, corner: Point): Point => [
      pick(corner[0], point[0]),
      pick(corner[1], point[1]),
      pick(corner[2], point[2]),
    ];
    bounds = { min: outermost(Math.min, min), max: outermost(Math.max, max) };
  }
  return bounds;
}

function* shownPoints(grid: SampleGrid): Generator<Point> {
  const { pos, nu, nv } = grid;
  for (let node = 0; node < nu * nv; node++)
    if (isShownNode(grid, node)) yield [pos[3 * node]!, pos[3 * node + 1]!, pos[3 * node + 2]!];
}

export const gridBounds = (grid: SampleGrid): Bounds | null => pointBounds(shownPoints(grid));
