import type { GeomCurve } from "../../geometry/index.ts";
import { shownColor } from "../colors.ts";
import type { Drawing } from "../drawings.ts";
import { pointText } from "../pointsOfInterest.ts";
import type { VisibleLine, VisibleTable } from "../visibleItems.ts";
import { drawLabel } from "./label.ts";
import { drawRegionMask, drawShade } from "./region.ts";
import { drawDisc, type Sheet } from "./sheet.ts";
import { tracePath } from "./tracePath.ts";

export const USUAL_WIDTH = 2.5;

const DASHED = [9, 7];
const DOTTED = [1, 6];
const MARGIN = 10;

function strokeCurve(
  sheet: Sheet,
  curve: GeomCurve,
  { item }: VisibleLine,
  color: string,
  isSelected: boolean,
) {
  const { context } = sheet;
  const width = item.width ?? USUAL_WIDTH;
  tracePath(sheet, curve.segs);
  context.strokeStyle = color;
  if (isSelected) {
    context.globalAlpha = 0.18;
    context.lineWidth = width + 7;
    context.stroke();
    context.globalAlpha = 1;
  }
  context.setLineDash(
    curve.dashed || item.style === "dashed" ? DASHED : item.style === "dotted" ? DOTTED : [],
  );
  context.lineWidth = width;
  context.stroke();
  context.setLineDash([]);
}

function drawMarks(sheet: Sheet, { geometry }: Drawing, width: number, color: string): void {
  const { context, projection, colors } = sheet;
  for (const mark of geometry.marks ?? []) {
    if (!projection.shows(mark, MARGIN)) continue;
    drawDisc(
      sheet,
      projection.toX(mark.x),
      projection.toY(mark.y),
      Math.max(3.5, 1.5 * width),
      mark.open ? colors.background : color,
    );
    if (!mark.open) continue;
    context.strokeStyle = color;
    context.lineWidth = Math.max(1.5, 0.8 * width);
    context.stroke();
  }
}

/** A line of the list: its region, its curves, the ends of its jumps and its points. */
export function drawLine(sheet: Sheet, line: VisibleLine, drawing: Drawing, isSelected: boolean): void {
  const { projection } = sheet;
  const { item, analysis } = line;
  const { geometry, view } = drawing;
  const color = shownColor(item.color, sheet.isDark);
  if (geometry.mask) drawRegionMask(sheet, geometry.mask, view, color, 0.25);
  if (geometry.shade) drawShade(sheet, geometry.shade, color, 0.25);
  for (const curve of geometry.curves) strokeCurve(sheet, curve, line, color, isSelected);
  drawMarks(sheet, drawing, item.width ?? USUAL_WIDTH, color);
  for (const point of geometry.points) {
    if (!projection.shows(point, MARGIN)) continue;
    const place = { X: projection.toX(point.x), Y: projection.toY(point.y) };
    if (analysis.drag) {
      sheet.context.globalAlpha = 0.22;
      drawDisc(sheet, place.X, place.Y, 13, color);
      sheet.context.globalAlpha = 1;
    }
    drawDisc(sheet, place.X, place.Y, analysis.drag ? 6 : 4.5, color);
    if (item.label) drawLabel(sheet, pointText(point), place, color, false);
  }
}

export function drawTable(sheet: Sheet, { item, analysis }: VisibleTable): void {
  const { context, projection } = sheet;
  for (const { col, points } of analysis.table ?? []) {
    const column = item.cols[col];
    if (!column || column.hidden) continue;
    const color = shownColor(column.color, sheet.isDark);
    if (column.lines && points.length > 1) {
      tracePath(sheet, [points.map(({ x, y }) => [x, y] as const)]);
      context.strokeStyle = color;
      context.lineWidth = USUAL_WIDTH;
      context.stroke();
    }
    for (const point of points) {
      if (projection.shows(point, MARGIN)) {
        drawDisc(sheet, projection.toX(point.x), projection.toY(point.y), 4.5, color);
      }
    }
  }
}

/** The outline that a challenge asks for. */
export function drawTarget(sheet: Sheet, { geometry, view }: Drawing, isMatched: boolean): void {
  const { context, projection, isDark } = sheet;
  const matched = "#388c46";
  const paper = isDark ? "#ffffff" : "#000000";
  if (geometry.mask) drawRegionMask(sheet, geometry.mask, view, isMatched ? matched : paper, 0.12);
  if (geometry.shade) drawShade(sheet, geometry.shade, isMatched ? matched : "#888888", 0.12);
  context.setLineDash([2, 10]);
  context.lineWidth = 6;
  for (const { segs } of geometry.curves) {
    tracePath(sheet, segs);
    context.strokeStyle = isMatched
      ? "rgba(56,140,70,0.55)"
      : isDark
        ? "rgba(255,255,255,0.35)"
        : "rgba(0,0,0,0.3)";
    context.stroke();
  }
  context.setLineDash([]);
  for (const { x, y } of geometry.points) {
    drawDisc(
      sheet,
      projection.toX(x),
      projection.toY(y),
      7,
      isDark ? "rgba(255,255,255,0.45)" : "rgba(0,0,0,0.4)",
    );
  }
}
