/*
 * Paints a whole picture onto a sheet in one pass, where whatever is painted later covers what
 * came before. The order is paper, grid, targets, lines, tables, tick labels, points of interest
 * and finally the labels of the chosen point and the trace. Lines and targets come from stored
 * drawings looked up by id, and an item without a drawing yet is left out.
 */
import { leftToRight } from "../../ui/services/direction.ts";
import type { ItemAnalysis } from "../analysis/index.ts";
import type { GraphSettings } from "../document/graphDocument.ts";
import type { GraphPoint } from "../evaluate/index.ts";
import type { GraphPoi } from "../points/index.ts";
import { shownColor } from "./colors.ts";
import type { Drawings } from "./drawings.ts";
import { drawLine, drawTable, drawTarget } from "./layers/curves.ts";
import { drawGrid, drawTickLabels } from "./layers/grid.ts";
import { drawLabel } from "./layers/label.ts";
import { drawDisc, type Sheet } from "./layers/sheet.ts";
import { poiLabel, pointText } from "./pointsOfInterest.ts";
import type { VisibleItems } from "./visibleItems.ts";

/** The point of a line that a person follows with the pointer or the arrow keys. */
export interface Trace {
  readonly id: string;
  readonly x: number;
  /**
   * Not finite where the function has no value. The trace goes on, but nothing is painted for it.
   */
  readonly y: number;
  /** Which of the line's functions of x, or `ALONG_LINE`. */
  readonly fi: number;
  readonly poi?: GraphPoi;
}

/** Everything that can be seen on the canvas. */
export interface Picture {
  readonly settings: GraphSettings;
  readonly visible: VisibleItems;
  readonly drawings: Drawings;
  readonly selected: string | null;
  readonly targets: readonly ItemAnalysis[];
  readonly targetDrawings: Drawings;
  /** For each target, the line that matches it. */
  readonly matched: readonly (string | null)[];
  readonly pois: readonly GraphPoi[];
  readonly chosenPoi: GraphPoi | null;
  readonly trace: Trace | null;
}

const TRACE_COLOR = "#2d70b3";

/**
 * Keeps the coordinates reading left to right inside a label whose words may run the other way.
 */
const wholePoint = (point: GraphPoint) => leftToRight(pointText(point));

function drawTrace(sheet: Sheet, trace: Trace, { visible }: Picture): void {
  const { projection, colors, isDark } = sheet;
  const place = { X: projection.toX(trace.x), Y: projection.toY(trace.y) };
  if (!Number.isFinite(place.X) || !Number.isFinite(place.Y)) return;
  // The traced line may no longer be visible; its mark then takes the fallback colour.
  const line = visible.lines.find(({ item }) => item.id === trace.id);
  const color = shownColor(line?.item.color ?? TRACE_COLOR, isDark);
  // The wider disc in the paper's colour leaves a rim of 8 - 6 = 2 around the mark, which sets it
  // off from the curve beneath.
  drawDisc(sheet, place.X, place.Y, 8, colors.background);
  drawDisc(sheet, place.X, place.Y, 6, color);
  drawLabel(sheet, trace.poi ? poiLabel(trace.poi, wholePoint) : pointText(trace), place, color, true);
}

/** Paints one picture, from the paper up. */
export function drawGraph(sheet: Sheet, picture: Picture): void {
  const { context, projection, colors } = sheet;
  const { settings, visible, drawings, selected } = picture;
  context.fillStyle = colors.background;
  context.fillRect(0, 0, projection.size.W, projection.size.H);
  drawGrid(sheet, settings);
  picture.targets.forEach(({ id }, index) => {
    const drawing = picture.targetDrawings.of(id);
    // An id or null becomes a plain yes or no: which line matches makes no difference to the
    // painting.
    if (drawing) drawTarget(sheet, drawing, Boolean(picture.matched[index]));
  });
  for (const line of visible.lines) {
    const drawing = drawings.of(line.item.id);
    if (drawing) drawLine(sheet, line, drawing, line.item.id === selected);
  }
  for (const table of visible.tables) drawTable(sheet, table);
  // The numbers come after the curves, so that no curve runs over them. They are wanted with
  // either the axes or the grid.
  if (settings.axes || settings.grid) drawTickLabels(sheet);
  for (const poi of picture.pois) {
    const [X, Y] = [projection.toX(poi.x), projection.toY(poi.y)];
    drawDisc(sheet, X, Y, 5.5, colors.background);
    drawDisc(sheet, X, Y, 4, colors.quiet);
  }
  const { chosenPoi, trace } = picture;
  if (chosenPoi) {
    const place = { X: projection.toX(chosenPoi.x), Y: projection.toY(chosenPoi.y) };
    drawLabel(sheet, poiLabel(chosenPoi, wholePoint), place, colors.quiet, true);
  }
  // Comes last, so the followed point stays readable where it meets another label.
  if (trace) drawTrace(sheet, trace, picture);
}
