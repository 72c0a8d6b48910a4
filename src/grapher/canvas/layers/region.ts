import { clamp } from "../../../base/clamp.ts";
import type { ViewRect } from "../../document/graphDocument.ts";
import type { RegionMask, RegionShade } from "../../geometry/index.ts";
import type { Sheet } from "./sheet.ts";

const pictures = new WeakMap<RegionMask, Map<string, HTMLCanvasElement>>();

/** The mask as a small picture. Made once, since a moving region only changes its place. */
function pictureOf(mask: RegionMask, color: string): HTMLCanvasElement | undefined {
  const known = pictures.get(mask) ?? new Map<string, HTMLCanvasElement>();
  pictures.set(mask, known);
  const found = known.get(color);
  if (found) return found;
  const picture = document.createElement("canvas");
  [picture.width, picture.height] = [mask.cols, mask.rows];
  const context = picture.getContext("2d");
  if (!context) return undefined;
  context.fillStyle = color;
  context.fillRect(0, 0, mask.cols, mask.rows);
  const image = context.getImageData(0, 0, mask.cols, mask.rows);
  mask.data.forEach((isInside, index) => {
    image.data[4 * index + 3] = isInside ? 255 : 0;
  });
  context.putImageData(image, 0, 0);
  known.set(color, picture);
  return picture;
}

/** A region cell by cell, at its place on the paper even when the view has moved on. */
export function drawRegionMask(
  { context, projection: { toX, toY } }: Sheet,
  mask: RegionMask,
  madeFor: ViewRect,
  color: string,
  alpha: number,
): void {
  const picture = mask.cols > 0 && mask.rows > 0 ? pictureOf(mask, color) : undefined;
  if (!picture) return;
  const [left, top] = [toX(madeFor.x0), toY(madeFor.y1)];
  context.globalAlpha = alpha;
  context.imageSmoothingEnabled = true;
  context.drawImage(picture, left, top, toX(madeFor.x1) - left, toY(madeFor.y0) - top);
  context.globalAlpha = 1;
}

const BEYOND = 5;
/** Farther out, places only have to keep the direction in which the curve leaves the canvas. */
const FAR = 1e6;

/** A region between a curve and an edge of the canvas. */
export function drawShade(
  { context, projection: { toX, toY, size } }: Sheet,
  { axis, side, segs }: RegionShade,
  color: string,
  alpha: number,
): void {
  const { W, H } = size;
  context.fillStyle = color;
  context.globalAlpha = alpha;
  for (const line of segs) {
    if (line.length < 2) continue;
    const places = line.map(([x, y]): [number, number] => [
      clamp(toX(x), -FAR, FAR),
      clamp(toY(y), -FAR, FAR),
    ]);
    const edge = axis === "y" ? (side > 0 ? -BEYOND : H + BEYOND) : side > 0 ? W + BEYOND : -BEYOND;
    const toEdge = ([X, Y]: [number, number]): [number, number] => (axis === "y" ? [X, edge] : [edge, Y]);
    context.beginPath();
    context.moveTo(...toEdge(places[0]!));
    for (const place of places) context.lineTo(...place);
    context.lineTo(...toEdge(places.at(-1)!));
    context.fill();
  }
  context.globalAlpha = 1;
}
