/*
 * Draws a graph screen on a canvas in two stages. The plot itself, from the grid up to the marked
 * points, is painted by `drawPlot`, either directly or through a `PlotLayer` that is handed the
 * same function. The cursor and the overlay lines then go on top. A `Plane` made from the canvas
 * size and the graph window carries the mapping to pixels through the drawing steps. These share
 * the state of one context, so a step that changes transparency, dashes or line ends has to put
 * them back.
 */
import type { GraphCurve, GraphPoint, GraphScreenData } from "../../machines/screen.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";
import { curveColor, shadePolygons, tickValues } from "./graphGeometry.ts";
import { drawCursorLabel, drawOverlayLines } from "./graphText.ts";
import type { DrawPlot, PlotLayer } from "./plotLayer.ts";
import { addPolyline } from "./polylinePath.ts";

/** One drawing of a graph: the canvas, and where graph units fall on it. */
interface Plane {
  readonly context: CanvasRenderingContext2D;
  readonly screen: GraphScreenData;
  readonly lcd: LcdPalette;
  readonly width: number;
  readonly height: number;
  /** The unit of every line width, so that a graph looks the same at any size. */
  readonly unit: number;
  readonly x: (value: number) => number;
  readonly y: (value: number) => number;
}

/** The middle of a pixel, where a line of one pixel stays sharp. */
function crisp(position: number): number {
  // 12.3 becomes 12.5, so a line of width 1 fills the pixel from 12 to 13 instead of half covering
  // two.
  return Math.round(position) + 0.5;
}

/** Strokes everything that `path` adds as one path. */
function stroke(context: CanvasRenderingContext2D, color: string, width: number, path: () => void): void {
  // Without a new path, the lines of earlier steps would be stroked again in this color.
  context.beginPath();
  path();
  context.strokeStyle = color;
  context.lineWidth = width;
  context.stroke();
}

function line(context: CanvasRenderingContext2D, x1: number, y1: number, x2: number, y2: number): void {
  context.moveTo(x1, y1);
  context.lineTo(x2, y2);
}

/**
 * Only adds to the current path. The move to the start of the arc keeps `arc` from linking this
 * disc to the one before, so all dots of a curve can be filled at once.
 */
function disc(context: CanvasRenderingContext2D, x: number, y: number, radius: number): void {
  context.moveTo(x + radius, y);
  context.arc(x, y, radius, 0, 2 * Math.PI);
}

function ticks({ screen: { window } }: Plane) {
  return {
    x: tickValues(window.xmin, window.xmax, window.xscl),
    y: tickValues(window.ymin, window.ymax, window.yscl),
  };
}

function drawGrid(plane: Plane): void {
  const { context, lcd, width, height, unit } = plane;
  const { x: columns, y: rows } = ticks(plane);
  // At unit 1 the factor alone would give 0.6 pixels, so the width is held at 1 or more.
  stroke(context, lcd.grid, Math.max(1, 0.6 * unit), () => {
    for (const value of columns) line(context, crisp(plane.x(value)), 0, crisp(plane.x(value)), height);
    for (const value of rows) line(context, 0, crisp(plane.y(value)), width, crisp(plane.y(value)));
  });
}

function drawShading(plane: Plane): void {
  const { context, lcd, screen, unit } = plane;
  for (const { points, color } of shadePolygons(screen)) {
    context.beginPath();
    // The first `lineTo` of an empty path acts as a `moveTo`, so no point needs special treatment.
    for (const [x, y] of points) context.lineTo(plane.x(x), plane.y(y));
    context.closePath();
    context.fillStyle = lcd.shade;
    context.fill();
    context.globalAlpha = 0.35;
    stroke(context, curveColor(lcd, color), unit, () => {
      // Faint upright lines join y = 0 to the second point and to the last but one. A polygon must
      // have at least two points for this.
      for (const [x, y] of [points[1]!, points.at(-2)!]) {
        line(context, plane.x(x), plane.y(0), plane.x(x), plane.y(y));
      }
    });
    // Transparency outlives the path, so it would also fade the next polygon and all that is drawn
    // later.
    context.globalAlpha = 1;
  }
}

function drawAxes(plane: Plane): void {
  const { context, lcd, width, height, unit } = plane;
  const { x: columns, y: rows } = ticks(plane);
  const half = Math.max(3, 3.2 * unit);
  const xAxis = plane.y(0);
  const yAxis = plane.x(0);
  stroke(context, lcd.axis, Math.max(1, 0.9 * unit), () => {
    // An axis outside the window is left out together with its ticks. With y from 1 to 5 on a
    // height of 200, y = 0 would fall on 250.
    if (xAxis >= 0 && xAxis <= height) {
      const y = crisp(xAxis);
      line(context, 0, y, width, y);
      for (const value of columns)
        line(context, crisp(plane.x(value)), y - half, crisp(plane.x(value)), y + half);
    }
    if (yAxis >= 0 && yAxis <= width) {
      const x = crisp(yAxis);
      line(context, x, 0, x, height);
      for (const value of rows)
        line(context, x - half, crisp(plane.y(value)), x + half, crisp(plane.y(value)));
    }
  });
}

function drawCurve(plane: Plane, { segments, style, color }: GraphCurve): void {
  const { context, lcd, unit } = plane;
  if (style === "dot") {
    context.beginPath();
    for (const [x, y] of segments.flat()) disc(context, plane.x(x), plane.y(y), 1.3 * unit);
    context.fillStyle = curveColor(lcd, color);
    context.fill();
    return;
  }
  // Round joins keep steep turns of a curve from growing spikes.
  context.lineJoin = "round";
  context.lineCap = "round";
  stroke(context, curveColor(lcd, color), (style === "thick" ? 2.6 : 1.7) * unit, () => {
    for (const segment of segments) addPolyline(context, segment, plane.x, plane.y);
  });
  // Back to the canvas defaults, on which the square corners of a box mark depend.
  context.lineJoin = "miter";
  context.lineCap = "butt";
}

function drawPoint(plane: Plane, point: GraphPoint): void {
  const { context, lcd, unit } = plane;
  const x = plane.x(point.x);
  const y = plane.y(point.y);
  const half = 2.6 * unit;
  if (point.mark === "box") {
    stroke(context, lcd.ink, 1.1 * unit, () => context.rect(x - half, y - half, 2 * half, 2 * half));
  } else if (point.mark === "plus") {
    stroke(context, lcd.ink, 1.1 * unit, () => {
      line(context, x - half, y, x + half, y);
      line(context, x, y - half, x, y + half);
    });
  } else {
    // A point with any other mark, or none, becomes a filled disc.
    context.beginPath();
    disc(context, x, y, 1.8 * unit);
    context.fillStyle = lcd.ink;
    context.fill();
  }
}

function drawCursor(plane: Plane, textScale: number): void {
  const { context, lcd, screen, width, height, unit } = plane;
  const { cursor } = screen;
  // Coordinates that are not finite have no place on the canvas, so the label is left out as well.
  if (!cursor || !Number.isFinite(cursor.x) || !Number.isFinite(cursor.y)) return;
  const x = plane.x(cursor.x);
  const y = plane.y(cursor.y);
  const arm = 5 * unit;

  context.globalAlpha = 0.28;
  context.setLineDash([3 * unit, 3 * unit]);
  stroke(context, lcd.ink, unit, () => {
    line(context, x, 0, x, height);
    line(context, 0, y, width, y);
  });
  // The arms of the cross below have to be solid and opaque.
  context.setLineDash([]);
  context.globalAlpha = 1;

  stroke(context, lcd.ink, 1.4 * unit, () => {
    for (const [dx, dy] of [
      [-1, 0],
      [1, 0],
      [0, -1],
      [0, 1],
    ] as const) {
      // At unit 1 an arm runs from 1.75 to 5 pixels off the centre, which leaves a gap around the
      // disc of radius 1.1.
      line(context, x + 0.35 * arm * dx, y + 0.35 * arm * dy, x + arm * dx, y + arm * dy);
    }
  });
  context.beginPath();
  disc(context, x, y, 0.22 * arm);
  context.fillStyle = lcd.ink;
  context.fill();

  if (cursor.label) {
    drawCursorLabel(context, cursor.label, { x, y, arm }, screen, lcd, { width, height }, textScale);
  }
}

function planeOf(context: CanvasRenderingContext2D, screen: GraphScreenData, lcd: LcdPalette): Plane {
  const { width, height } = context.canvas;
  const { xmin, xmax, ymin, ymax } = screen.window;
  return {
    context,
    screen,
    lcd,
    width,
    height,
    unit: Math.max(1, height / 200),
    x: (value) => ((value - xmin) / (xmax - xmin)) * width,
    // Canvas rows count downwards, hence the subtraction. With y from −10 to 10 on a height of
    // 200, the value 5 falls on 200 − 150 = 50. As with x, the two limits must differ.
    y: (value) => height - ((value - ymin) / (ymax - ymin)) * height,
  };
}

/**
 * A clip can only be narrowed, never widened, so `restore` is what ends it. It also undoes any
 * styles that `draw` has set.
 */
function clipped(context: CanvasRenderingContext2D, draw: () => void): void {
  const { width, height } = context.canvas;
  context.save();
  context.beginPath();
  context.rect(0, 0, width, height);
  context.clip();
  draw();
  context.restore();
}

const drawPlot: DrawPlot = (context, screen, lcd) => {
  const plane = planeOf(context, screen, lcd);
  context.clearRect(0, 0, plane.width, plane.height);
  // The order decides what covers what: curves lie over the axes and shading, and points over the
  // curves.
  clipped(context, () => {
    if (screen.grid) drawGrid(plane);
    drawShading(plane);
    if (screen.axes) drawAxes(plane);
    for (const curve of screen.curves) drawCurve(plane, curve);
    for (const point of screen.points ?? []) drawPoint(plane, point);
  });
};

/** Draws with smooth lines over the whole canvas; `textScale` is the size of a font dot in device pixels. */
export function drawSmoothGraph(
  context: CanvasRenderingContext2D,
  screen: GraphScreenData,
  lcd: LcdPalette,
  textScale: number,
  layer?: PlotLayer,
): void {
  if (layer) layer.paint(context, screen, lcd, drawPlot);
  else drawPlot(context, screen, lcd);
  // `drawPlot` builds its own plane from whichever context it is given, so this one serves only
  // what goes on top.
  const plane = planeOf(context, screen, lcd);
  clipped(context, () => drawCursor(plane, textScale));
  drawOverlayLines(context, screen, lcd, plane.width, plane.height, textScale);
}
