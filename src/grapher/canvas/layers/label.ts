import { FONT, isLarge, type Sheet } from "./sheet.ts";

/** A text beside a point of the canvas, turned to where there is room for it. */
export function drawLabel(
  sheet: Sheet,
  text: string,
  place: { readonly X: number; readonly Y: number },
  color: string,
  isBoxed: boolean,
): void {
  const { context, projection, colors } = sheet;
  const { W, H } = projection.size;
  context.font = `600 ${isLarge(sheet) ? 15 : 13}px ${FONT}`;
  context.textAlign = "left";
  context.textBaseline = "alphabetic";
  context.lineJoin = "round";
  const { width } = context.measureText(text);
  // On a phone a long text may fit on neither side.
  const left = place.X + 10 + width > W - 8 ? Math.max(8, place.X - 10 - width) : place.X + 10;
  const above = place.Y - 12 < 12 ? place.Y + 22 : place.Y - 12;
  const baseline = above > H - 4 ? H - 6 : above;
  if (isBoxed) {
    context.beginPath();
    context.roundRect(left - 5, baseline - 15, width + 10, 21, 6);
    context.globalAlpha = 0.92;
    context.fillStyle = colors.background;
    context.fill();
    context.globalAlpha = 1;
    context.strokeStyle = color;
    context.lineWidth = 1;
    context.stroke();
  } else {
    context.strokeStyle = colors.background;
    context.lineWidth = 3;
    context.strokeText(text, left, baseline);
  }
  context.fillStyle = color;
  context.fillText(text, left, baseline);
}
