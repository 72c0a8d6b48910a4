/*
 * Turns the lines and indicators of a screen into a raster of dots held in one byte array.
 * TextPicture owns a plane, whose pens and fills write into that array, and remembers how the
 * status and each line last looked. On every call of show it compares the new looks with the
 * remembered ones, clears the band of rows that differs, draws into it and reports it. Clearing
 * has to come first, because glyphs set only their own dots.
 */
import type { ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import type { ScreenSpec } from "../../packs/pack.ts";
import { drawGlyph, GLYPH_ADVANCE, type GlyphCell, glyphCells, type Plot } from "./glyphs.ts";

/** The dots of a display row by row: 0 off, 1 ink, 2 dim ink. */
export interface TextRaster {
  readonly w: number;
  readonly h: number;
  readonly px: Uint8Array;
}

/** Dot rows from the first up to, but not including, the last. */
export interface Band {
  readonly from: number;
  readonly to: number;
}

/** The dot rows above the first line: status text, badges and the separator. */
export const STATUS_ROWS = 12;

const OFF = 0;
const INK = 1;
const DIM = 2;

const leftMargin = 2;
const lineHeight = 9;
/**
 * Must stay below STATUS_ROWS - 1, the end of the area that is cleared with the status.
 */
const separatorRow = 10;

const angleWords = { DEG: "DEGREE", RAD: "RADIAN", GRAD: "GRAD" } as const;

/**
 * Puts the extra words before the angle mode: "FIX" with RAD gives "FIX RADIAN". Missing parts
 * leave no stray blanks.
 */
export function statusText(ind: ScreenIndicators): string {
  return [...(ind.extra ?? []), ...(ind.angle ? [angleWords[ind.angle]] : [])].join(" ");
}

interface Plane {
  readonly raster: TextRaster;
  readonly cols: number;
  pen(value: number): Plot;
  fill(x: number, y: number, w: number, h: number, value: number): void;
}

function blankPlane(spec: ScreenSpec, aspect: number): Plane {
  const w = spec.cols * GLYPH_ADVANCE + 3;
  // The height is the larger of what the lines need and what the aspect asks for, so a wide canvas
  // never cuts off lines.
  const h = Math.max(STATUS_ROWS + spec.rows * lineHeight + 1, Math.round(w / aspect));
  const px = new Uint8Array(w * h);
  const pen =
    (value: number): Plot =>
    (x, y) => {
      // Dots outside the raster are dropped. Without the check on x, a dot past the right edge
      // would land at the start of the next row.
      if (x >= 0 && x < w && y >= 0 && y < h) px[y * w + x] = value;
    };
  return {
    raster: { w, h, px },
    cols: spec.cols,
    pen,
    fill(left, top, width, height, value) {
      const plot = pen(value);
      for (let y = top; y < top + height; y += 1) {
        for (let x = left; x < left + width; x += 1) plot(x, y);
      }
    },
  };
}

function columnX(column: number): number {
  return leftMargin + column * GLYPH_ADVANCE;
}

function drawStatus(plane: Plane, ind: ScreenIndicators): void {
  const { cols, raster } = plane;
  const badges = [...(ind.alpha ? ["A"] : []), ...(ind.shift ? ["↑"] : [])];
  // Badges take one column each and a blank one before them: with 8 columns and two badges, 5 are
  // left for the text.
  const room = badges.length === 0 ? cols : cols - badges.length - 1;
  glyphCells(statusText(ind))
    .slice(0, room)
    .forEach((cell, column) => {
      drawGlyph(cell, columnX(column), 1, plane.pen(DIM));
    });
  badges.forEach((ch, index) => {
    const x = columnX(cols - badges.length + index);
    // The ink box is one dot wider than the character on both sides, and the character is then cut
    // out of it with the OFF pen.
    plane.fill(x - 1, 0, 7, 9, INK);
    drawGlyph({ ch }, x, 1, plane.pen(OFF));
  });
  // The busy dash moves left when there are badges, far enough to clear two of them.
  if (ind.busy) plane.fill(raster.w - (badges.length > 0 ? 20 : 6), 4, 4, 1, INK);
  for (let x = 0; x < raster.w; x += 2) plane.pen(DIM)(x, separatorRow);
}

function drawLine(plane: Plane, line: ScreenLine, y: number, cursorOn: boolean): void {
  const { cols, raster } = plane;
  const all = glyphCells(line.text);
  // Cuts by cells and not by code units, so a character keeps its combining marks.
  const cells = line.align === "right" ? all.slice(-cols) : all.slice(0, cols);
  const free = cols - cells.length;
  const start = line.align === "right" ? free : line.align === "center" ? Math.floor(free / 2) : 0;
  // Fills the whole band from the row above the characters. The text is then drawn with OFF, so
  // inverse takes precedence over dim.
  if (line.inverse) plane.fill(0, y - 1, raster.w, lineHeight, INK);
  const pen = plane.pen(line.inverse ? OFF : line.dim ? DIM : INK);
  cells.forEach((cell, index) => {
    drawGlyph(cell, columnX(start + index), y, pen);
  });
  if (line.cursorCol === undefined || !cursorOn) return;
  // The cursor column counts columns of the display, not characters of the text. Subtracting the
  // start finds the cell below it: centred "12" on 4 columns starts at 1, so column 1 covers the
  // "1". Outside the text there is no cell, and the block stays plain.
  const column = Math.min(line.cursorCol, cols - 1);
  drawCursor(plane, line, columnX(column), y, cells[column - start]);
}

function drawCursor(
  plane: Plane,
  line: ScreenLine,
  x: number,
  y: number,
  under: GlyphCell | undefined,
): void {
  if (line.cursorKind === "insert") {
    plane.fill(x, y + 7, 5, 1, INK);
    return;
  }
  plane.fill(x, y, 5, 7, INK);
  const shown = line.cursorKind === "2nd" ? { ch: "↑" } : line.cursorKind === "alpha" ? { ch: "A" } : under;
  if (!shown) return;
  const erase = plane.pen(OFF);
  drawGlyph(shown, x, y, (column, row) => {
    // The block is seven rows high. Erasing below it would remove the descender that the line has
    // already drawn there.
    if (row < y + 7) erase(column, row);
  });
}

function lineBand({ raster }: Plane, spec: ScreenSpec, index: number): Band {
  // Spare height is shared out among the lines: 99 rows with 8 lines give a pitch of floor(86 / 8)
  // = 10. The pitch is at least the line height, so bands never overlap and one line can be
  // cleared without harming its neighbours.
  const pitch = Math.max(lineHeight, Math.floor((raster.h - STATUS_ROWS - 1) / spec.rows));
  // An inverse line is filled from one row above its characters.
  const from = STATUS_ROWS + index * pitch + Math.floor((pitch - lineHeight) / 2) - 1;
  return { from, to: from + lineHeight };
}

/** Everything that a line's dots depend on. */
function lookOf({ text, align, inverse, dim, cursorCol, cursorKind }: ScreenLine, cursorOn: boolean): string {
  // The text comes last because it alone may hold blanks; in front it could blur the border
  // between two fields.
  return [align, inverse, dim, cursorOn && cursorCol, cursorKind, text].join(" ");
}

/** Turns one text after another into dots for a canvas of `aspect`, drawing only the lines that have changed. */
export class TextPicture {
  private readonly plane: Plane;
  private readonly spec: ScreenSpec;
  private readonly aspect: number;
  /**
   * Even a status without any indicator joins to three blanks, which differs from this start
   * value, so the first show draws the separator.
   */
  private status = "";
  private readonly lines: string[] = [];

  constructor(spec: ScreenSpec, aspect: number) {
    this.spec = spec;
    this.aspect = aspect;
    this.plane = blankPlane(spec, aspect);
  }

  get raster(): TextRaster {
    // This is the live raster: later calls of show change its dots in place.
    return this.plane.raster;
  }

  fits(spec: ScreenSpec, aspect: number): boolean {
    // Compares the spec by identity, so an equal copy does not fit.
    return spec === this.spec && aspect === this.aspect;
  }

  /** Answers the rows that have changed. */
  show(lines: readonly ScreenLine[], ind: ScreenIndicators, cursorOn: boolean): Band[] {
    const changed: Band[] = [];
    const status = [statusText(ind), ind.alpha, ind.shift, ind.busy].join(" ");
    if (status !== this.status) {
      this.status = status;
      // Row 11, the last of the status rows, is left alone because the band of the first line can
      // begin there.
      changed.push(this.clear({ from: 0, to: STATUS_ROWS - 1 }));
      drawStatus(this.plane, ind);
    }
    for (let index = 0; index < this.spec.rows; index += 1) {
      const line = lines[index];
      // A missing line has the empty look, while an existing line with no text still has blanks
      // between its fields. A line that disappears is therefore cleared, and one that was never
      // there is skipped.
      const look = line ? lookOf(line, cursorOn) : "";
      if (look === (this.lines[index] ?? "")) continue;
      this.lines[index] = look;
      const band = this.clear(lineBand(this.plane, this.spec, index));
      // The band starts one row above the characters, hence the + 1.
      if (line) drawLine(this.plane, line, band.from + 1, cursorOn);
      changed.push(band);
    }
    return changed;
  }

  private clear(band: Band): Band {
    const { w, px } = this.raster;
    px.fill(OFF, band.from * w, band.to * w);
    return band;
  }
}
