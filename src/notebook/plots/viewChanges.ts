import type { PlotView } from "./plotSpec.ts";

/** A place in a plot as shares of its width and height, from the top left corner. */
export interface ViewPoint {
  readonly x: number;
  readonly y: number;
}

/** Doubles tell no smaller steps apart, and no larger ones can be divided. */
function isDrawable({ x0, x1, y0, y1 }: PlotView): boolean {
  return [
    [x0, x1],
    [y0, y1],
  ].every(
    ([lo = 0, hi = 0]) =>
      hi - lo > 1e-10 * Math.max(Math.abs(lo), Math.abs(hi)) && hi - lo < 1e150 && hi - lo > 1e-150,
  );
}

/** The view seen `factor` times as large about a point that keeps its place; the same one when that can't be drawn. */
export function zoomView(view: PlotView, about: ViewPoint, factor: number): PlotView {
  const { x0, x1, y0, y1 } = view;
  const x = x0 + (x1 - x0) * about.x;
  const y = y1 - (y1 - y0) * about.y;
  const scale = (bound: number, fixed: number) => fixed - (fixed - bound) * factor;
  const next = { x0: scale(x0, x), x1: scale(x1, x), y0: scale(y0, y), y1: scale(y1, y) };
  return isDrawable(next) ? next : view;
}

/** The view after the picture has been dragged by shares of its size. */
export function panView(view: PlotView, right: number, down: number): PlotView {
  const { x0, x1, y0, y1 } = view;
  const [dx, dy] = [-right * (x1 - x0), down * (y1 - y0)];
  return { x0: x0 + dx, x1: x1 + dx, y0: y0 + dy, y1: y1 + dy };
}
