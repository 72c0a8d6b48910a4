import { clamp } from "../../base/clamp.ts";
import type { GraphScreenData, ScreenLine } from "../../machines/screen.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";
import { drawText, GLYPH_ADVANCE, glyphCells } from "./glyphs.ts";

const lineHeight = 9;

function textWidth(text: string, scale: number): number {
  return glyphCells(text).length * GLYPH_ADVANCE * scale;
}

/** Where the labels of the menu keys stand: each above its key, as much of it as fits there. */
export function menuKeyCells(keys: readonly string[], width: number, scale = 1) {
  return keys.flatMap((label, place) => {
    if (label === "") return [];
    const edge = (index: number) => Math.round((index * width) / keys.length);
    const left = edge(place) + scale;
    const room = edge(place + 1) - scale - left;
    const characters = label.match(/.\p{M}*/gu) ?? [];
    const text = characters.slice(0, Math.floor(room / (GLYPH_ADVANCE * scale))).join("");
    // The last column of a character is blank.
    const textLeft = left + Math.round((room - textWidth(text, scale) + scale) / 2);
    return [{ text, left, width: room, textLeft }];
  });
}

/** The top and bottom lines of a smooth graph; `scale` is the size of a font dot in device pixels. */
export function drawOverlayLines(
  context: CanvasRenderingContext2D,
  { top = [], bottom = [] }: GraphScreenData,
  lcd: LcdPalette,
  width: number,
  height: number,
  scale: number,
): void {
  const margin = 2 * scale;
  const drawMenuKeys = (keys: readonly string[], y: number) => {
    const longest = Math.max(1, ...keys.map((label) => label.length));
    const fitting = Math.floor(width / keys.length / (longest * GLYPH_ADVANCE + 2));
    const dot = clamp(fitting, 1, scale);
    for (const cell of menuKeyCells(keys, width, dot)) {
      context.fillStyle = lcd.ink;
      context.fillRect(cell.left, y - scale, cell.width, lineHeight * scale);
      const middle = y + Math.round((7 * (scale - dot)) / 2);
      drawText(context, cell.text, cell.textLeft, middle, dot, lcd.bg);
    }
  };
  const draw = (line: ScreenLine, y: number) => {
    if (line.keys) {
      drawMenuKeys(line.keys, y);
      return;
    }
    // A line that is too long gets smaller dots, but no unreadable ones.
    const fitting = Math.floor((width - 2 * margin) / textWidth(line.text, 1));
    const dot = clamp(fitting, Math.ceil(scale / 2), scale);
    const lineWidth = textWidth(line.text, dot);
    const free = width - lineWidth;
    // Half a pixel would blur every dot of a centred line.
    const x =
      line.align === "right" ? free - margin : line.align === "center" ? Math.round(free / 2) : margin;
    drawBackdrop(context, lcd, x - scale, y - scale, lineWidth + scale, 10 * scale);
    drawText(
      context,
      line.text,
      x,
      y + Math.round((7 * (scale - dot)) / 2),
      dot,
      line.dim ? lcd.dim : lcd.ink,
    );
  };
  top.forEach((line, index) => {
    draw(line, margin + lineHeight * index * scale);
  });
  bottom.forEach((line, index) => {
    draw(line, height - margin - (bottom.length - index) * lineHeight * scale + scale);
  });
}

function drawBackdrop(
  context: CanvasRenderingContext2D,
  lcd: LcdPalette,
  x: number,
  y: number,
  width: number,
  height: number,
): void {
  context.globalAlpha = 0.86;
  context.fillStyle = lcd.bg;
  context.fillRect(x, y, width, height);
  context.globalAlpha = 1;
}

interface Box {
  readonly width: number;
  readonly height: number;
}

/** The free corner around the cursor that holds the label, else the nearest place inside the canvas. */
function placeLabel(
  cursor: { readonly x: number; readonly y: number },
  label: Box,
  room: { readonly width: number; readonly top: number; readonly bottom: number },
  offset: number,
  scale: number,
): { x: number; y: number } {
  const right = cursor.x + offset;
  const left = cursor.x - offset - label.width;
  const above = cursor.y - offset - label.height;
  const below = cursor.y + offset;
  const corners = [
    { x: right, y: above },
    { x: left, y: above },
    { x: right, y: below },
    { x: left, y: below },
  ];
  const free = corners.find(
    ({ x, y }) =>
      x - scale >= 0 &&
      x + label.width + scale <= room.width &&
      y - scale >= room.top &&
      y + label.height <= room.bottom,
  );
  if (free) return free;
  return {
    x: clamp(right, scale, room.width - label.width - scale),
    y: above >= room.top ? above : Math.min(room.bottom - label.height, below),
  };
}

/** The label beside the cursor, clear of the cursor's arms and of the top and bottom lines. */
export function drawCursorLabel(
  context: CanvasRenderingContext2D,
  text: string,
  cursor: { readonly x: number; readonly y: number; readonly arm: number },
  { top = [], bottom = [] }: GraphScreenData,
  lcd: LcdPalette,
  canvas: Box,
  scale: number,
): void {
  const label = { width: textWidth(text, scale), height: lineHeight * scale };
  const taken = (lines: number) => (lines > 0 ? (3 + lines * lineHeight) * scale : scale);
  const room = {
    width: canvas.width,
    top: taken(top.length),
    bottom: canvas.height - taken(bottom.length),
  };
  const place = placeLabel(cursor, label, room, cursor.arm + 2 * scale, scale);
  const x = Math.round(place.x);
  const y = Math.round(place.y);
  drawBackdrop(context, lcd, x - scale, y - scale, label.width + 2 * scale, label.height + scale);
  drawText(context, text, x, y, scale, lcd.ink);
}
