import { clipSegment } from "../../challenge/clipSegment.ts";
import type { Polyline } from "../../geometry/index.ts";
import type { Sheet } from "./sheet.ts";

/** Pixels, four times what the drawn path may be beside the line. */
const TOLERANCE = 0.132;
/** Beside the canvas, in pixels: wider than the thickest line. */
const MARGIN = 40;

/** Draws stretches one after the other, as far as the canvas can show them. */
class Pen {
  readonly #context: CanvasRenderingContext2D;
  readonly #right: number;
  readonly #bottom: number;
  #isDown = false;

  constructor({ context, projection: { size } }: Sheet) {
    this.#context = context;
    [this.#right, this.#bottom] = [size.W + MARGIN, size.H + MARGIN];
  }

  lift(): void {
    this.#isDown = false;
  }

  #shows(X: number, Y: number): boolean {
    return X >= -MARGIN && X <= this.#right && Y >= -MARGIN && Y <= this.#bottom;
  }

  draw(X1: number, Y1: number, X2: number, Y2: number): void {
    if (this.#shows(X1, Y1) && this.#shows(X2, Y2)) {
      if (!this.#isDown) this.#context.moveTo(X1, Y1);
      this.#context.lineTo(X2, Y2);
      this.#isDown = true;
      return;
    }
    // A pole is millions of pixels high; dashing all of it would take the browser half a second.
    const seen = clipSegment(X1, Y1, X2, Y2, -MARGIN, -MARGIN, this.#right, this.#bottom);
    if (seen) {
      if (!this.#isDown) this.#context.moveTo(seen[0], seen[1]);
      this.#context.lineTo(seen[2], seen[3]);
    }
    this.#isDown = seen !== undefined && this.#shows(X2, Y2);
  }
}

/**
 * Begins a path along the lines. Points on the way between others are left out: a curve has one for every column of
 * pixels, and handing them to the canvas would take longer than all the rest of a frame.
 */
export function tracePath(sheet: Sheet, lines: readonly Polyline[]): void {
  const { context, projection } = sheet;
  const { toX, toY } = projection;
  const pen = new Pen(sheet);
  context.lineJoin = "round";
  context.lineCap = "round";
  context.beginPath();
  for (const line of lines) {
    if (line.length === 0) continue;
    let [fromX, fromY] = [toX(line[0]![0]), toY(line[0]![1])];
    let [lastX, lastY] = [fromX, fromY];
    pen.lift();
    for (let index = 1; index < line.length; index++) {
      const point = line[index]!;
      const [X, Y] = [toX(point[0]), toY(point[1])];
      const [alongX, alongY] = [lastX - fromX, lastY - fromY];
      const [stepX, stepY] = [X - lastX, Y - lastY];
      // Twice the area between the last point and the way past it. A bend grows with its length, so this bounds both.
      const bend = Math.abs(alongX * stepY - alongY * stepX);
      const isTurning = alongX * stepX + alongY * stepY < 0;
      if (isTurning || bend > TOLERANCE * (Math.abs(stepX) + Math.abs(stepY))) {
        pen.draw(fromX, fromY, lastX, lastY);
        [fromX, fromY] = [lastX, lastY];
      }
      [lastX, lastY] = [X, Y];
    }
    pen.draw(fromX, fromY, lastX, lastY);
  }
}
