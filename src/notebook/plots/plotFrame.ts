/*
 * Converts between the numbers of a view and the pixels of one drawing. X and Y carry a point into
 * the area inside the margins, and xAt undoes X.
 */
import type { PlotView } from "./plotSpec.ts";
import type { SvgSize } from "./svgText.ts";

/** Between the plot area and the edge of the drawing. */
export const MARGIN = 8;

export interface PlotFrame extends SvgSize {
  readonly view: PlotView;
  readonly right: number;
  readonly bottom: number;
  readonly X: (x: number) => number;
  readonly Y: (y: number) => number;
  /** The x of a pixel column. */
  readonly xAt: (pixel: number) => number;
}

export function plotFrame(view: PlotView, W: number, H: number): PlotFrame {
  const { x0, x1, y0, y1 } = view;
  const width = W - 2 * MARGIN;
  const height = H - 2 * MARGIN;
  return {
    view,
    W,
    H,
    right: W - MARGIN,
    bottom: H - MARGIN,
    // In a drawing 640 wide that shows 0 to 10, X(5) is 8 + 0.5 * 624 = 320.
    X: (x) => MARGIN + ((x - x0) / (x1 - x0)) * width,
    // Pixels count downwards, so y0 lands on H - MARGIN and y1 on MARGIN.
    Y: (y) => H - MARGIN - ((y - y0) / (y1 - y0)) * height,
    xAt: (pixel) => x0 + ((pixel - MARGIN) / width) * (x1 - x0),
  };
}
