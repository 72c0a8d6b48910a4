import type { Inequality, PlaneDifference, PlaneFunction, RegionCondition } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import { traceImplicit } from "./implicit/traceImplicit.ts";
import type { CanvasSize, GeomCurve, RegionMask } from "./itemGeometry.ts";

const CELL = 3;
const SAMPLES = 32;
/** Both sides agree when they differ by no more than this share of the larger one. */
const ROUNDING = 1e-12;
/** Cells along the side of a block that is tried as a whole. */
const BLOCK = 4;

const holds: Readonly<Record<Inequality, (value: number) => boolean>> = {
  "<": (value) => value < 0,
  ">": (value) => value > 0,
  "≤": (value) => value <= 0,
  "≥": (value) => value >= 0,
};

/**
 * Whether both sides are the same everywhere in the view, as in x² + y² = r². What is left between them is
 * rounding, and would be drawn as thousands of specks.
 */
export function isIdentity({ F, size }: PlaneDifference, { x0, x1, y0, y1 }: ViewRect): boolean {
  let [difference, largest] = [0, 0];
  for (let i = 0; i <= SAMPLES; i++) {
    for (let j = 0; j <= SAMPLES; j++) {
      const [x, y] = [x0 + ((x1 - x0) * i) / SAMPLES, y0 + ((y1 - y0) * j) / SAMPLES];
      const value = Math.abs(F(x, y));
      if (!Number.isFinite(value)) continue;
      difference = Math.max(difference, value);
      largest = Math.max(largest, size(x, y));
    }
  }
  return largest > 0 && difference <= ROUNDING * largest;
}

/** Clears the cells of the mask in which the condition doesn't hold. */
function clearOutside(
  { data, cols, rows }: RegionMask,
  valueAt: (col: number, row: number) => number,
  isTrue: (value: number) => boolean,
): void {
  const blockCols = Math.ceil(cols / BLOCK);
  const edge = (block: number, cells: number) => Math.min(block * BLOCK, cells - 1);
  const edgeValues = (row: number) =>
    Float64Array.from({ length: blockCols + 1 }, (_, block) => valueAt(edge(block, cols), edge(row, rows)));
  let upper = edgeValues(0);
  for (let blockRow = 0; blockRow * BLOCK < rows; blockRow++) {
    const lower = edgeValues(blockRow + 1);
    const top = blockRow * BLOCK;
    const bottom = Math.min(top + BLOCK, rows);
    for (let block = 0; block < blockCols; block++) {
      const left = block * BLOCK;
      const right = Math.min(left + BLOCK, cols);
      const samples = [upper[block]!, upper[block + 1]!, lower[block]!, lower[block + 1]!];
      samples.push(valueAt((left + right) >> 1, (top + bottom) >> 1));
      const [least, most] = [Math.min(...samples), Math.max(...samples)];
      // Far from 0 at all five places, the block lies on one side of the border.
      const isClear = Math.min(Math.abs(least), Math.abs(most)) > most - least;
      for (let row = top; row < bottom; row++) {
        for (let col = left; col < right; col++) {
          if (!isTrue(isClear ? least : valueAt(col, row))) data[row * cols + col] = 0;
        }
      }
    }
    upper = lower;
  }
}

const zero: PlaneFunction = () => 0;

/** The conditions in a view, where rounding decides nothing between the sides of an identity. */
const settled = (conditions: readonly RegionCondition[], view: ViewRect): readonly RegionCondition[] =>
  conditions.map((condition) => (isIdentity(condition, view) ? { ...condition, F: zero } : condition));

const isTrue = (op: Inequality, value: number): boolean => Number.isFinite(value) && holds[op](value);

/** Tells which places of a view lie in the region. */
export function regionTest(
  conditions: readonly RegionCondition[],
  view: ViewRect,
): (x: number, y: number) => boolean {
  const conds = settled(conditions, view);
  return (x, y) => conds.every(({ F, op }) => isTrue(op, F(x, y)));
}

/** The region cell by cell, with the conditions tested at the centres of the cells. */
function fillMask(
  conditions: readonly RegionCondition[],
  { x0, x1, y0, y1 }: ViewRect,
  { W, H }: CanvasSize,
  cell = CELL,
): RegionMask {
  const [cols, rows] = [Math.max(1, Math.ceil(W / cell)), Math.max(1, Math.ceil(H / cell))];
  const mask: RegionMask = { data: new Uint8Array(cols * rows).fill(1), cols, rows };
  const [width, height] = [(x1 - x0) / cols, (y1 - y0) / rows];
  for (const { F, op } of conditions) {
    const valueAt = (col: number, row: number) => F(x0 + (col + 0.5) * width, y1 - (row + 0.5) * height);
    clearOutside(mask, valueAt, (value) => isTrue(op, value));
  }
  return mask;
}

/** A region with the borders of all its conditions, each as far as the others hold. */
export function buildRegion(
  conditions: readonly RegionCondition[],
  view: ViewRect,
  size: CanvasSize,
  regionCell?: number,
  budget?: number,
): { readonly mask: RegionMask; readonly curves: readonly GeomCurve[] } {
  const conds = settled(conditions, view);
  const curves = conds.flatMap((condition): GeomCurve[] => {
    if (condition.F === zero) return [];
    const others = conds.filter((other) => other !== condition);
    const keep = (x: number, y: number) =>
      others.every(({ F, op }) => {
        const value = F(x, y);
        return holds[op](value) || Math.abs(value) < 1e-9;
      });
    const segs = traceImplicit(condition.F, view, size, { budget, ...(others.length > 0 && { keep }) });
    return [{ segs, dashed: condition.op === "<" || condition.op === ">" }];
  });
  return { mask: fillMask(conds, view, size, regionCell), curves };
}
