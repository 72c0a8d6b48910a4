import { FONT_5X7 } from "./font5x7.ts";

/** One column of a text: a character and the marks drawn over it. */
export interface GlyphCell {
  readonly ch: string;
  readonly overline?: boolean;
  readonly hat?: boolean;
}

/** The columns that a character takes, the blank one behind it included. */
export const GLYPH_ADVANCE = 6;

export const MISSING_GLYPH: readonly number[] = [0x1f, 0x11, 0x11, 0x11, 0x11, 0x11, 0x1f, 0x00];

const combiningMarks: Readonly<Record<string, "overline" | "hat">> = {
  "\u0304": "overline",
  "\u0305": "overline",
  "\u0302": "hat",
};

/** Combining marks join the character before them instead of taking a column. */
export function glyphCells(text: string): GlyphCell[] {
  const cells: GlyphCell[] = [];
  for (const ch of text) {
    const mark = combiningMarks[ch];
    const last = cells.at(-1);
    if (!mark) cells.push({ ch });
    else if (last) cells[cells.length - 1] = { ...last, [mark]: true };
  }
  return cells;
}

export function hasGlyph(ch: string): boolean {
  return Object.hasOwn(FONT_5X7, ch);
}

/** Two rows above a letter. */
const accents: Readonly<Record<string, readonly number[]>> = {
  "\u0300": [0x08, 0x04],
  "\u0301": [0x02, 0x04],
  "\u0302": [0x04, 0x0a],
  "\u0303": [0x0d, 0x00],
  "\u0306": [0x0a, 0x04],
  "\u0307": [0x04, 0x00],
  "\u0308": [0x0a, 0x00],
  "\u0309": [0x06, 0x02],
  "\u030a": [0x0c, 0x0c],
  "\u030c": [0x0a, 0x04],
  "\u031b": [0x01, 0x02],
};
/** A cedilla, and the dot below. */
const MARKS_BELOW = "\u0327\u0323";

/** A letter such as é, drawn as its parts. */
function accentedRows(ch: string): readonly number[] | undefined {
  const [letter = "", mark = ""] = ch.normalize("NFD");
  const rows = FONT_5X7[letter];
  if (mark && rows && MARKS_BELOW.includes(mark)) return [...rows, 0x04];
  // A capital loses two of its rows to the accent.
  const body = /[A-Z]/.test(letter) ? rows?.filter((_, row) => row !== 2 && row !== 5) : rows?.slice(2);
  return body && accents[mark] && [...accents[mark], ...body];
}

export function glyphRows(ch: string): readonly number[] {
  return (hasGlyph(ch) ? FONT_5X7[ch] : accentedRows(ch)) ?? MISSING_GLYPH;
}

export type Plot = (x: number, y: number) => void;

export function drawGlyph(cell: GlyphCell, x: number, y: number, plot: Plot): void {
  glyphRows(cell.ch).forEach((dots, row) => {
    for (let column = 0; column < 5; column += 1) {
      if (dots & (0x10 >> column)) plot(x + column, y + row);
    }
  });
  if (cell.overline) for (let column = 0; column < 5; column += 1) plot(x + column, y);
  if (cell.hat) {
    plot(x + 2, y);
    plot(x + 1, y + 1);
    plot(x + 3, y + 1);
  }
}

/** Each dot becomes a square of `scale` device pixels. */
export function drawText(
  context: CanvasRenderingContext2D,
  text: string,
  x: number,
  y: number,
  scale: number,
  color: string,
): void {
  context.beginPath();
  glyphCells(text).forEach((cell, index) => {
    drawGlyph(cell, index * GLYPH_ADVANCE, 0, (column, row) =>
      context.rect(x + column * scale, y + row * scale, scale, scale),
    );
  });
  context.fillStyle = color;
  context.fill();
}
