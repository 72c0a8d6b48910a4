import type { CurvePoint } from "../../numeric/index.ts";
import type { RealFunction } from "../analysis/index.ts";

/** How far a piece of the line may pass the curve, in pixels. */
const TOLERANCE = 0.033;
const DEEPEST = 4;

type Point = readonly [x: number, y: number];

/** Whether b lies farther beside the way from a to c than so many pixels. */
function isBent(a: Point, b: Point, c: Point, [width, height]: Point, distance: number): boolean {
  const [toBX, toBY] = [(b[0] - a[0]) / width, (b[1] - a[1]) / height];
  const [toCX, toCY] = [(c[0] - a[0]) / width, (c[1] - a[1]) / height];
  // Squared, as a root for each sample would take half of the time.
  return (toBX * toCY - toBY * toCX) ** 2 > distance ** 2 * (toCX ** 2 + toCY ** 2);
}

/** The samples of f with more of them where the curve turns from one to the next, as at the top of a narrow wave. */
export function roundBends(f: RealFunction, piece: readonly CurvePoint[], pixel: Point): CurvePoint[] {
  const rounded: CurvePoint[] = [];
  const add = (from: Point, to: CurvePoint, depth: number) => {
    const x = (from[0] + to[0]) / 2;
    const middle: CurvePoint = [x, depth < DEEPEST ? f(x) : Number.NaN];
    if (isBent(from, middle, to, pixel, TOLERANCE)) {
      add(from, middle, depth + 1);
      add(middle, to, depth + 1);
    } else rounded.push(to);
  };
  let turned = false;
  piece.forEach((point, index) => {
    const [before, after] = [piece[index - 1], piece[index + 1]];
    // Between equal steps, a curve is four times as far from the line over two of them.
    const turns = before && after ? isBent(before, point, after, pixel, 4 * TOLERANCE) : false;
    if (before && (turns || turned)) add(before, point, 0);
    else rounded.push(point);
    turned = turns;
  });
  return rounded;
}
