import type { GraphSettings } from "../../document/graphDocument.ts";
import { minorStep, tickIndices, tickLabel, tickStep } from "../ticks.ts";
import { FONT, isLarge, type Sheet } from "./sheet.ts";

const MOST_MEASURED = 200;
const EDGE = { x: 12, y: 10 };

type Direction = "x" | "y";

interface Axis {
  readonly lo: number;
  readonly hi: number;
  readonly pixels: number;
  readonly toPixel: (value: number) => number;
}

function axisOf({ projection: { view, size, toX, toY } }: Sheet, direction: Direction): Axis {
  return direction === "x"
    ? { lo: view.x0, hi: view.x1, pixels: size.W, toPixel: toX }
    : { lo: view.y0, hi: view.y1, pixels: size.H, toPixel: toY };
}

const stepOf = ({ lo, hi, pixels }: Axis) => tickStep(hi - lo, pixels);

function drawLines(sheet: Sheet, color: string, change: (step: number) => number): void {
  const { context, projection } = sheet;
  const { W, H } = projection.size;
  context.strokeStyle = color;
  context.lineWidth = 1;
  context.beginPath();
  for (const direction of ["x", "y"] as const) {
    const axis = axisOf(sheet, direction);
    const step = change(stepOf(axis));
    for (const index of tickIndices(axis.lo, axis.hi, step)) {
      const place = Math.round(axis.toPixel(index * step)) + 0.5;
      context.moveTo(direction === "x" ? place : 0, direction === "x" ? 0 : place);
      context.lineTo(direction === "x" ? place : W, direction === "x" ? H : place);
    }
  }
  context.stroke();
}

function drawAxes({ context, projection, colors }: Sheet): void {
  const { W, H } = projection.size;
  const [X, Y] = [Math.round(projection.toX(0)) + 0.5, Math.round(projection.toY(0)) + 0.5];
  context.strokeStyle = colors.axis;
  context.lineWidth = 1.5;
  context.beginPath();
  if (Y >= 0 && Y <= H) {
    context.moveTo(0, Y);
    context.lineTo(W, Y);
  }
  if (X >= 0 && X <= W) {
    context.moveTo(X, 0);
    context.lineTo(X, H);
  }
  context.stroke();
}

export function drawGrid(sheet: Sheet, { grid, axes }: GraphSettings): void {
  if (grid) {
    drawLines(sheet, sheet.colors.grid, minorStep);
    drawLines(sheet, sheet.colors.majorGrid, (step) => step);
  }
  if (axes) drawAxes(sheet);
}

interface Tick {
  readonly index: number;
  readonly place: number;
  readonly text: string;
}

function ticksOf(axis: Axis): Tick[] {
  const step = stepOf(axis);
  return tickIndices(axis.lo, axis.hi, step).map((index) => ({
    index,
    place: axis.toPixel(index * step),
    text: tickLabel(step, index),
  }));
}

/** The numbers along the axes. They stay at an edge when their axis is out of sight. */
export function drawTickLabels(sheet: Sheet): void {
  const { context, projection, colors } = sheet;
  const { W, H } = projection.size;
  context.font = `${isLarge(sheet) ? 14 : 12}px ${FONT}`;
  context.lineJoin = "round";
  const write = (text: string, X: number, Y: number) => {
    context.strokeStyle = colors.background;
    context.lineWidth = 4;
    context.strokeText(text, X, Y);
    context.fillStyle = colors.label;
    context.fillText(text, X, Y);
  };
  const widest = (ticks: readonly Tick[]) =>
    Math.max(0, ...ticks.slice(0, MOST_MEASURED).map(({ text }) => context.measureText(text).width));
  const [axisX, axisY] = [projection.toX(0), projection.toY(0)];

  const xAxis = axisOf(sheet, "x");
  const xTicks = ticksOf(xAxis);
  const distance = (stepOf(xAxis) / (xAxis.hi - xAxis.lo)) * W;
  const width = widest(xTicks);
  const every = width + 10 <= distance ? 1 : width + 10 <= 2 * distance ? 2 : 5;
  // A number that the edge cuts reads as another one.
  const edge = Math.max(EDGE.x, width / 2);
  context.textAlign = "center";
  context.textBaseline = "top";
  const top = Math.min(Math.max(axisY + 4, 2), H - 16);
  for (const { index, place, text } of xTicks) {
    if (index !== 0 && index % every === 0 && place >= edge && place <= W - edge) write(text, place, top);
  }

  const yTicks = ticksOf(axisOf(sheet, "y"));
  context.textAlign = "right";
  context.textBaseline = "middle";
  const right = Math.min(Math.max(axisX - 5, widest(yTicks) + 4, 30), W - 4);
  for (const { index, place, text } of yTicks) {
    if (index !== 0 && place >= EDGE.y && place <= H - EDGE.y) write(text, right, place);
  }

  if (axisX >= 0 && axisX <= W && axisY >= 0 && axisY <= H) {
    context.textBaseline = "top";
    write("0", axisX - 5, axisY + 4);
  }
}
