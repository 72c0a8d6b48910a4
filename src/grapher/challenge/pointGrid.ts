/** On the comparison raster, in pixels. */
export type RasterPoint = readonly [x: number, y: number];

const CELL = 4;
const COLUMN = 100_003;
const NEAR = 2.5;

/** Finds out quickly whether any of many points lies near a place. */
export class PointGrid {
  readonly #cells = new Map<number, RasterPoint[]>();

  constructor(points: readonly RasterPoint[]) {
    for (const point of points) {
      const key = Math.floor(point[0] / CELL) * COLUMN + Math.floor(point[1] / CELL);
      const cell = this.#cells.get(key);
      if (cell) cell.push(point);
      else this.#cells.set(key, [point]);
    }
  }

  hasNear([x, y]: RasterPoint): boolean {
    const [column, row] = [Math.floor(x / CELL), Math.floor(y / CELL)];
    for (let i = column - 1; i <= column + 1; i++) {
      for (let j = row - 1; j <= row + 1; j++) {
        const cell = this.#cells.get(i * COLUMN + j);
        if (cell?.some(([px, py]) => (px - x) ** 2 + (py - y) ** 2 <= NEAR ** 2)) return true;
      }
    }
    return false;
  }

  /** How many of the points have one of these near them, as a share of 1. */
  shareNear(points: readonly RasterPoint[]): number {
    return points.filter((point) => this.hasNear(point)).length / points.length;
  }
}
