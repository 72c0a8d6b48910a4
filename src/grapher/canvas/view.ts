import { clamp } from "../../base/clamp.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import type { CanvasSize } from "../geometry/index.ts";

/** On the canvas, in CSS pixels from its upper left corner. */
export interface ScreenPoint {
  readonly X: number;
  readonly Y: number;
}

const WIDEST = 1e12;

const widthOf = ({ x0, x1 }: ViewRect) => x1 - x0;
const heightOf = ({ y0, y1 }: ViewRect) => y1 - y0;

/** Below this the numbers of neighbouring pixels can't be told apart. */
export function minSpan({ x0, x1, y0, y1 }: ViewRect): number {
  return Math.max(1e-9, 1e-11 * Math.max(...[x0, x1, y0, y1].map(Math.abs)));
}

/** The smallest view around the same middle that shows all of this one, with equal units on both axes. */
export function fitView(view: ViewRect, { W, H }: CanvasSize): ViewRect {
  if (W <= 0 || H <= 0) return view;
  const scale = Math.max(widthOf(view) / W, heightOf(view) / H, minSpan(view) / Math.min(W, H));
  const [x, y] = [(view.x0 + view.x1) / 2, (view.y0 + view.y1) / 2];
  const [right, up] = [(scale * W) / 2, (scale * H) / 2];
  return { x0: x - right, x1: x + right, y0: y - up, y1: y + up };
}

/** Moves the view over the paper, by shares of its width and height. */
export function moveView(view: ViewRect, right: number, up: number): ViewRect {
  const [dx, dy] = [right * widthOf(view), up * heightOf(view)];
  return { x0: view.x0 + dx, x1: view.x1 + dx, y0: view.y0 + dy, y1: view.y1 + dy };
}

/** Shows `factor` times as much, with the point staying where it is. The view itself where that goes too far. */
export function scaleView(view: ViewRect, factor: number, x: number, y: number): ViewRect {
  const scaled = {
    x0: x - (x - view.x0) * factor,
    x1: x + (view.x1 - x) * factor,
    y0: y - (y - view.y0) * factor,
    y1: y + (view.y1 - y) * factor,
  };
  const sides = [widthOf(scaled), heightOf(scaled)];
  // The way back stays open: a turned phone may already show more than that.
  const isTooFar = factor < 1 ? Math.min(...sides) < minSpan(scaled) : Math.max(...sides) > WIDEST;
  return isTooFar ? view : scaled;
}

/** Between graph units and the pixels of a canvas. */
export class Projection {
  readonly view: ViewRect;
  readonly size: CanvasSize;
  readonly unitsPerPixel: number;

  constructor(view: ViewRect, size: CanvasSize) {
    this.view = view;
    this.size = size;
    this.unitsPerPixel = widthOf(view) / Math.max(1, size.W);
  }

  readonly toX = (x: number): number => ((x - this.view.x0) / widthOf(this.view)) * this.size.W;
  readonly toY = (y: number): number =>
    this.size.H - ((y - this.view.y0) / heightOf(this.view)) * this.size.H;
  readonly fromX = (X: number): number => this.view.x0 + (X / this.size.W) * widthOf(this.view);
  readonly fromY = (Y: number): number => this.view.y1 - (Y / this.size.H) * heightOf(this.view);

  /** How far apart a graph point and a place on the canvas are, in pixels. */
  distance(point: { readonly x: number; readonly y: number }, at: ScreenPoint): number {
    return Math.hypot(this.toX(point.x) - at.X, this.toY(point.y) - at.Y);
  }

  /** Whether a graph point is on the canvas, or no more than `margin` pixels beside it. */
  shows(point: { readonly x: number; readonly y: number }, margin = 0): boolean {
    const [X, Y] = [this.toX(point.x), this.toY(point.y)];
    return clamp(X, -margin, this.size.W + margin) === X && clamp(Y, -margin, this.size.H + margin) === Y;
  }
}
