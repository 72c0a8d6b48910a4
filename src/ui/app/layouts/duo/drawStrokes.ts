/** A place in CSS pixels of the canvas, and how hard the pen was pressed there. */
export type StrokePoint = readonly [x: number, y: number, pressure: number];

export interface Stroke {
  /** Removes ink instead of leaving some. */
  readonly erase: boolean;
  readonly pts: readonly StrokePoint[];
}

const eraserWidth = 22;
const fingerPressure = 0.45;

export function pointPressure({ pointerType, pressure }: PointerEvent): number {
  return pointerType === "pen" ? pressure || 0.5 : fingerPressure;
}

function drawStroke(context: CanvasRenderingContext2D, { erase, pts }: Stroke): void {
  context.globalCompositeOperation = erase ? "destination-out" : "source-over";
  pts.forEach(([x, y, pressure], index) => {
    const [fromX, fromY] = pts[index - 1] ?? [x, y];
    if (index === 0 && pts.length > 1) return;
    context.lineWidth = erase ? eraserWidth : 1.2 + 2.6 * pressure;
    context.beginPath();
    context.moveTo(fromX, fromY);
    // A line of no length isn't drawn, but a decimal point is a single touch.
    context.lineTo(x + (pts.length === 1 ? 0.01 : 0), y);
    context.stroke();
  });
}

/** Fits the canvas's pixels to its displayed size and draws everything again, in its text colour. */
export function drawStrokes(canvas: HTMLCanvasElement, strokes: readonly Stroke[]): void {
  const context = canvas.getContext("2d");
  if (!context) return;
  const scale = window.devicePixelRatio || 1;
  const width = Math.max(1, Math.round(canvas.clientWidth * scale));
  const height = Math.max(1, Math.round(canvas.clientHeight * scale));
  if (canvas.width !== width) canvas.width = width;
  if (canvas.height !== height) canvas.height = height;
  context.setTransform(1, 0, 0, 1, 0, 0);
  context.clearRect(0, 0, width, height);
  context.scale(scale, scale);
  context.strokeStyle = getComputedStyle(canvas).color;
  context.lineCap = "round";
  context.lineJoin = "round";
  for (const stroke of strokes) drawStroke(context, stroke);
}
