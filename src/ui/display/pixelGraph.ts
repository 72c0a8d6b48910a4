/*
 * Draws a graph on a canvas that has one pixel for each dot. Graph units become columns and rows
 * through a plane, which also fills the dots of one colour as a single path. The plot is painted
 * bottom up, from grid and shading over axes and curves to marked points, and a layer may supply
 * it as a kept picture. Cursor and lines of text come afterwards on each call, so they can change
 * while the plot below stays the same.
 */
import type { GraphCurve, GraphPoint, GraphScreenData, ScreenLine } from "../../machines/screen.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";
import { drawGlyph, GLYPH_ADVANCE, glyphCells, type Plot } from "./glyphs.ts";
import { curveColor, shadePolygons, tickValues } from "./graphGeometry.ts";
import { menuKeyCells } from "./graphText.ts";
import type { DrawPlot, PlotLayer } from "./plotLayer.ts";

/** One drawing of a graph dot by dot: a canvas with a pixel for each dot, and where graph units fall on it. */
interface Plane {
  readonly screen: GraphScreenData;
  readonly lcd: LcdPalette;
  readonly width: number;
  readonly height: number;
  readonly x: (value: number) => number;
  readonly y: (value: number) => number;
  /** Fills every dot that `draw` plots inside the raster as one path. */
  readonly dots: (color: string, draw: (plot: Plot) => void) => void;
}

/**
 * Caps plotLine at 4001 dots, whatever the distance between its ends.
 */
const maxLineSteps = 4000;

function drawGrid({ dots, lcd, x, y }: Plane, columns: readonly number[], rows: readonly number[]): void {
  dots(lcd.axis, (plot) => {
    for (const column of columns) for (const row of rows) plot(x(column), y(row));
  });
}

/** A half-tone between the curve and the x axis. */
function drawShading({ screen, lcd, x, y, height, dots }: Plane): void {
  const axis = y(0);
  for (const { points, color } of shadePolygons(screen)) {
    dots(curveColor(lcd, color), (plot) => {
      // Each point shades just its own column; the first and last of the polygon shade none.
      for (const point of points.slice(1, -1)) {
        const column = x(point[0]);
        const row = y(point[1]);
        // A steep curve lies billions of rows away; only those of the raster are walked.
        const first = Math.max(0, Math.min(row, axis));
        // With 9 rows, the axis at 4 and a point at row 1e9, rows 4 to 8 are walked. When both lie
        // beyond the same edge, first exceeds last and nothing is drawn.
        const last = Math.min(height - 1, Math.max(row, axis));
        for (let r = first; r <= last; r += 1) if ((column + r) % 2 === 0) plot(column, r);
      }
    });
  }
}

function drawAxes(plane: Plane, columns: readonly number[], rows: readonly number[]): void {
  const { lcd, x, y, width, height, dots } = plane;
  const axisColumn = x(0);
  const axisRow = y(0);
  dots(lcd.ink, (plot) => {
    // An axis outside the raster takes its ticks with it: they aren't moved to the edge.
    if (axisRow >= 0 && axisRow < height) {
      for (let column = 0; column < width; column += 1) plot(column, axisRow);
      for (const value of columns) for (const side of [-1, 1]) plot(x(value), axisRow + side);
    }
    if (axisColumn >= 0 && axisColumn < width) {
      for (let row = 0; row < height; row += 1) plot(axisColumn, row);
      for (const value of rows) for (const side of [-1, 1]) plot(axisColumn + side, y(value));
    }
  });
}

/** Bresenham's line from one dot to the next. */
function plotLine(plot: Plot, x0: number, y0: number, x1: number, y1: number): void {
  const dx = Math.abs(x1 - x0);
  const dy = -Math.abs(y1 - y0);
  const stepX = x0 < x1 ? 1 : -1;
  const stepY = y0 < y1 ? 1 : -1;
  let error = dx + dy;
  let x = x0;
  let y = y0;
  for (let step = 0; step <= maxLineSteps; step += 1) {
    plot(x, y);
    if (x === x1 && y === y1) return;
    // Both tests need the error from before the step, so that x and y can move together. From (0,
    // 0) to (2, 1) the error starts at 1: the first step goes to (1, 1), the second to (2, 1).
    const doubled = 2 * error;
    if (doubled >= dy) {
      error += dy;
      x += stepX;
    }
    if (doubled <= dx) {
      error += dx;
      y += stepY;
    }
  }
}

function drawCurve({ lcd, x, y, width, height, dots }: Plane, { color, style, segments }: GraphCurve): void {
  dots(curveColor(lcd, color), (plot) => {
    const pen: Plot =
      style === "thick"
        ? (column, row) => {
            plot(column, row);
            plot(column + 1, row);
            plot(column, row + 1);
          }
        : plot;
    for (const segment of segments) {
      segment.forEach((point, index) => {
        const column = x(point[0]);
        const row = y(point[1]);
        const before = segment[index - 1];
        // A first point is set alone, so a segment of one point still shows. The dot style does
        // this for every point and ignores the pen.
        if (!before || style === "dot") {
          plot(column, row);
          return;
        }
        const lastColumn = x(before[0]);
        const lastRow = y(before[1]);
        // A jump over several screens is an asymptote, not a part of the curve.
        if (Math.abs(column - lastColumn) <= 4 * width && Math.abs(row - lastRow) <= 4 * height) {
          plotLine(pen, lastColumn, lastRow, column, row);
        }
      });
    }
  });
}

const ring = [
  [-1, -1],
  [0, -1],
  [1, -1],
  [-1, 0],
  [1, 0],
  [-1, 1],
  [0, 1],
  [1, 1],
] as const;
const cross = [
  [0, 0],
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
] as const;
const block = [
  [0, 0],
  [1, 0],
  [0, 1],
  [1, 1],
] as const;
/**
 * The middle is left out, so the dot under the cursor stays visible.
 */
const cursorArms = [
  [-2, 0],
  [-1, 0],
  [1, 0],
  [2, 0],
  [0, -2],
  [0, -1],
  [0, 1],
  [0, 2],
] as const;

function drawPoints({ screen: { points = [] }, lcd, x, y, dots }: Plane): void {
  const shapeOf = ({ mark }: GraphPoint) => (mark === "box" ? ring : mark === "plus" ? cross : block);
  dots(lcd.ink, (plot) => {
    for (const point of points) for (const [dx, dy] of shapeOf(point)) plot(x(point.x) + dx, y(point.y) + dy);
  });
}

function drawCursor({ screen: { cursor }, lcd, x, y, dots }: Plane): void {
  if (!cursor || !Number.isFinite(cursor.x) || !Number.isFinite(cursor.y)) return;
  dots(lcd.ink, (plot) => {
    for (const [dx, dy] of cursorArms) plot(x(cursor.x) + dx, y(cursor.y) + dy);
  });
}

function drawLines(context: CanvasRenderingContext2D, { screen, lcd, width, height, dots }: Plane): void {
  const write = (text: string, x: number, y: number, color: string) => {
    dots(color, (plot) => {
      glyphCells(text).forEach((cell, index) => {
        drawGlyph(cell, x + index * GLYPH_ADVANCE, y, plot);
      });
    });
  };
  const draw = (line: ScreenLine, y: number) => {
    if (line.keys) {
      for (const cell of menuKeyCells(line.keys, width)) {
        // Writing the label leaves fillStyle at the background colour, so ink must be set again
        // for each key.
        context.fillStyle = lcd.ink;
        context.fillRect(cell.left, y - 1, cell.width, 9);
        write(cell.text, cell.textLeft, y, lcd.bg);
      }
      return;
    }
    const cells = glyphCells(line.text);
    const lineWidth = cells.length * GLYPH_ADVANCE;
    const free = width - lineWidth;
    // With 90 dots free, text starts at 89 on the right, at 45 in the centre and at 1 on the left.
    // Text wider than the screen makes free negative, and the plane drops the dots that fall
    // outside.
    const x = line.align === "right" ? free - 1 : line.align === "center" ? Math.floor(free / 2) : 1;
    context.fillStyle = lcd.bg;
    context.fillRect(x - 1, y - 1, lineWidth + 1, 9);
    write(line.text, x, y, line.dim ? lcd.dim : lcd.ink);
  };
  const { top = [], bottom = [] } = screen;
  top.forEach((line, index) => {
    draw(line, 1 + 9 * index);
  });
  bottom.forEach((line, index) => {
    // On 165 rows two lines start at 147 and 156, so their boxes end at row 163 and the last row
    // stays uncovered.
    draw(line, height - (bottom.length - index) * 9);
  });
}

function planeOf(context: CanvasRenderingContext2D, screen: GraphScreenData, lcd: LcdPalette): Plane {
  const { width, height } = context.canvas;
  const { xmin, xmax, ymin, ymax } = screen.window;
  return {
    screen,
    lcd,
    width,
    height,
    // Both edges of the window land on dots: with 9 columns from -4 to 4, -4 gives column 0, 1
    // gives 5 and 4 gives 8. Rows count downwards, so y subtracts from the last row.
    x: (value) => Math.round(((value - xmin) / (xmax - xmin)) * (width - 1)),
    y: (value) => Math.round(height - 1 - ((value - ymin) / (ymax - ymin)) * (height - 1)),
    dots(color, draw) {
      context.beginPath();
      draw((x, y) => {
        // Callers rely on this test and plot past the edges; NaN fails it too.
        if (x >= 0 && x < width && y >= 0 && y < height) context.rect(x, y, 1, 1);
      });
      context.fillStyle = color;
      context.fill();
    },
  };
}

const drawPlot: DrawPlot = (context, screen, lcd) => {
  const plane = planeOf(context, screen, lcd);
  const { xmin, xmax, ymin, ymax, xscl, yscl } = screen.window;
  const columns = tickValues(xmin, xmax, xscl);
  const rows = tickValues(ymin, ymax, yscl);
  context.clearRect(0, 0, plane.width, plane.height);
  if (screen.grid) drawGrid(plane, columns, rows);
  drawShading(plane);
  if (screen.axes) drawAxes(plane, columns, rows);
  for (const curve of screen.curves) drawCurve(plane, curve);
  drawPoints(plane);
};

/** Draws as the handheld does, one pixel of the canvas for each dot of its screen. */
export function drawPixelGraph(
  context: CanvasRenderingContext2D,
  screen: GraphScreenData,
  lcd: LcdPalette,
  layer?: PlotLayer,
): void {
  if (layer) layer.paint(context, screen, lcd, drawPlot);
  else drawPlot(context, screen, lcd);
  // The plot may have been drawn on the layer's own canvas, so cursor and text need a plane bound
  // to this context.
  const plane = planeOf(context, screen, lcd);
  drawCursor(plane);
  drawLines(context, plane);
}
