/*
 * Draws a segment display as one SVG: a row of cells for the number, three rows of half scale
 * above it in the stack view, and small words at the bottom. A text becomes cells, a cell becomes
 * outlines, and the outlines of a row are joined into a few paths, the lit ones painted over the
 * unlit ones. Positions are in units of the drawing, which the `viewBox` fits into the given width
 * and height. Rows and their unlit background are memoized, so a new number leaves unchanged rows
 * alone.
 */
import { memo } from "react";
import type { ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";
import { drawGlyph } from "./glyphs.ts";
import { type SegmentCell, segmentAnnunciators, segmentCells } from "./segmentCells.ts";
import { SEG_PITCH, segmentHeight, segmentWidth } from "./segmentSize.ts";
import { type Corner, POINT_X, SEGMENTS } from "./segments.ts";

const font = 'ui-rounded, "SF Pro Rounded", system-ui, "Segoe UI", Roboto, Arial, sans-serif';

/** A closed outline: where it begins in its cell, and the way round from there. */
interface Outline {
  readonly x: number;
  readonly y: number;
  /**
   * Relative commands only, so that `pathOf` can move an outline to another cell by changing
   * nothing but its start.
   */
  readonly way: string;
}

/**
 * Keeps the path data short: 0.30000000000000004 becomes 0.3.
 */
const rounded = (value: number) => Number(value.toFixed(3));

/**
 * Turns absolute corners into steps from one to the next: (1, 2), (4, 2), (3, 3) begin at 1, 2 and
 * go "l3 0l-1 1z". The order of `SEGMENTS` must stay, as an outline's index is its bit in a cell's
 * mask.
 */
const segmentOutlines = SEGMENTS.map(({ corners }): Outline => {
  const [[x, y], ...others] = corners as [Corner, ...Corner[]];
  let last: Corner = [x, y];
  const steps = others.map((corner) => {
    const step = `l${rounded(corner[0] - last[0])} ${rounded(corner[1] - last[1])}`;
    last = corner;
    return step;
  });
  return { x, y, way: `${steps.join("")}z` };
});

/**
 * Two half circles from the leftmost place, which puts the centre at `POINT_X`, 16.7.
 */
const point: Outline = { x: POINT_X - 1.3, y: 16.7, way: "a1.3 1.3 0 1 0 2.6 0a1.3 1.3 0 1 0 -2.6 0z" };
/**
 * The one outline that stays open: it is stroked with `tailStroke`, not filled, and so needs a
 * path of its own.
 */
const commaTail: Outline = { x: POINT_X + 0.5, y: 17.4, way: "q0.2 1.9 -1.3 3" };
const dotWay =
  "h0.8a0.3 0.3 0 0 1 0.3 0.3v1.35a0.3 0.3 0 0 1 -0.3 0.3h-0.8a0.3 0.3 0 0 1 -0.3 -0.3v-1.35a0.3 0.3 0 0 1 0.3 -0.3z";

/**
 * Dots are 1.4 wide and 1.95 high, so steps of 1.65 and 2.3 leave narrow gaps. Column 2, row 3
 * begins at 3.8, 8.75. `drawGlyph` has to call back before it returns, as the list is handed on at
 * once.
 */
function dotOutlines(cell: SegmentCell): Outline[] {
  const dots: Outline[] = [];
  drawGlyph(cell, 0, 0, (column, row) => {
    dots.push({ x: 0.5 + 1.65 * column, y: 1.85 + 2.3 * row, way: dotWay });
  });
  return dots;
}

/**
 * Bit 0, the first entry of `SEGMENTS`.
 */
const topSegment = 1;

function litOutlines(cell: SegmentCell): readonly Outline[] {
  // The overline is added to the mask: 0b0110 becomes 0b0111 and lights the entries 0, 1 and 2.
  // Cells with dots don't use the mask. A decimal point can join either form, while the comma's
  // tail is left to the stroked path.
  const lit = cell.m | (cell.overline ? topSegment : 0);
  const character = cell.dot ? dotOutlines(cell) : segmentOutlines.filter((_, bit) => lit & (1 << bit));
  return cell.dp ? [...character, point] : character;
}

/** One path through all cells: a display of a hundred elements would take twice as long to draw. */
function pathOf<Cell>(cells: readonly Cell[], outlinesOf: (cell: Cell) => readonly Outline[]): string {
  // The index of a cell alone decides its place, so blank cells must stay in the list. An outline
  // at x = 3 in cell 2 starts at 4.2 plus twice the pitch. Without any outlines the path is empty
  // and draws nothing.
  return cells
    .flatMap((cell, index) =>
      outlinesOf(cell).map(({ x, y, way }) => `M${rounded(x + index * SEG_PITCH + 1.2)} ${rounded(y)}${way}`),
    )
    .join("");
}

/**
 * Both are strings, which `memo` compares by value: another number with the same pattern of cells
 * doesn't build these long paths again.
 */
interface UnlitCellsProps {
  /** One letter for each cell: "d" where dots are drawn in place of segments. */
  readonly kinds: string;
  readonly color: string;
}

const tailStroke = { fill: "none", strokeWidth: 0.75, strokeLinecap: "round" } as const;

/** What shows faintly behind the number: the same for almost every one. */
const UnlitCells = memo(function UnlitCells({ kinds, color }: UnlitCellsProps) {
  const cells = [...kinds];
  return (
    <>
      <path
        d={pathOf(cells, (kind) => (kind === "d" ? [point] : [...segmentOutlines, point]))}
        fill={color}
      />
      <path d={pathOf(cells, () => [commaTail])} stroke={color} {...tailStroke} />
    </>
  );
});

export interface SegmentRowProps {
  readonly text: string;
  readonly cols: number;
  readonly x: number;
  readonly y: number;
  readonly scale: number;
  readonly lcd: LcdPalette;
  readonly align?: ScreenLine["align"];
}

/**
 * `memo` compares `lcd` by identity, so a palette made anew would redraw each row. The skew is
 * applied before scale and shift and leaves the top edge in place, so `x` and `y` still mean the
 * upper left corner.
 */
export const SegmentRow = memo(function SegmentRow(props: SegmentRowProps) {
  const { text, cols, x, y, scale, lcd, align } = props;
  const cells = segmentCells(text, cols, align);
  return (
    <g transform={`translate(${x} ${y}) scale(${scale}) skewX(-5)`}>
      <UnlitCells kinds={cells.map(({ dot }) => (dot ? "d" : "s")).join("")} color={lcd.segOff} />
      <path d={pathOf(cells, litOutlines)} fill={lcd.ink} />
      <path d={pathOf(cells, ({ comma }) => (comma ? [commaTail] : []))} stroke={lcd.ink} {...tailStroke} />
    </g>
  );
});

/**
 * An estimate in units of the drawing, as nothing is measured here: "RAD" counts as 3 × 3.45 =
 * 10.35.
 */
function characterWidth(ch: string): number {
  if (/[A-Z0-9]/.test(ch)) return 3.45;
  return /[↑↓✱]/.test(ch) ? 3.6 : 2.8;
}

/** Words in a row under the number, squeezed together when they would run out of the display. */
function Annunciators({ words, width, y, ink }: { words: string[]; width: number; y: number; ink: string }) {
  // Unsqueezed starts: "RAD" goes from 8 to 18.35, and after a gap of 4.2 the next word begins at
  // 22.55.
  const starts: number[] = [];
  let end = 8;
  for (const word of words) {
    const start = starts.length === 0 ? 8 : end + 4.2;
    starts.push(start);
    end = start + [...word].reduce((sum, ch) => sum + characterWidth(ch), 0);
  }
  // Brings the end to 4 units before the right edge. With a width of 92 and an end of 108 the
  // factor is 80 / 100 = 0.8: a start of 58 moves to 48, and the letters shrink only to 0.9 of
  // their size.
  const squeeze = end > width - 4 ? (width - 12) / (end - 8) : 1;
  return words.map((word, index) => (
    <text
      key={word}
      x={8 + (starts[index]! - 8) * squeeze}
      y={y}
      fontFamily={font}
      fontWeight={700}
      fontSize={4.6 * Math.min(1, squeeze + 0.1)}
      fill={ink}
    >
      {word}
    </text>
  ));
}

function RegisterLetter({ letter, y, color }: { letter: string; y: number; color: string }) {
  return (
    <text x={2.5} y={y} fontFamily={font} fontWeight={700} fontSize={6} fill={color}>
      {letter}
    </text>
  );
}

export interface SegmentLcdProps {
  /** The text of the X display. */
  readonly main: string;
  readonly align?: ScreenLine["align"];
  /**
   * Affects nothing but the choice of the small words.
   */
  readonly algebraic?: boolean;
  /** X first. */
  readonly stack?: readonly ScreenLine[];
  readonly ind: ScreenIndicators;
  readonly cols: number;
  readonly lcd: LcdPalette;
  readonly width: number;
  readonly height: number;
  /**
   * Without a `stack` this has no effect.
   */
  readonly stackView: boolean;
}

/** Coloured by attributes alone: saved pictures take this drawing without any style sheet. */
export function SegmentLcd(props: SegmentLcdProps) {
  const { main, align, algebraic = false, stack, ind, cols, lcd, width, height, stackView } = props;
  // The X row shows `main` in both layouts and never reads `stack[0]`, so it can hold a text that
  // isn't on the stack. When stacked, it starts at 9 and is scaled to end 2 units before the right
  // edge.
  const stacked = stackView && stack !== undefined;
  const drawnWidth = segmentWidth(cols);
  const drawnHeight = segmentHeight(stacked);
  return (
    <svg
      className="seg-svg"
      xmlns="http://www.w3.org/2000/svg"
      width={width}
      height={height}
      viewBox={`0 0 ${drawnWidth} ${drawnHeight}`}
      aria-hidden="true"
    >
      {stacked &&
        ["T", "Z", "Y"].map((letter, row) => {
          // The rows begin at 2, 13.5 and 25. T, Z and Y come from the entries 3, 2 and 1, since X
          // is first; a missing level still gets its letter and unlit cells.
          const top = 2 + 11.5 * row;
          return (
            <g key={letter}>
              <RegisterLetter letter={letter} y={top + 7.6} color={lcd.dim} />
              <SegmentRow
                text={stack[3 - row]?.text ?? ""}
                cols={cols}
                x={10}
                y={top}
                scale={0.5}
                lcd={lcd}
              />
            </g>
          );
        })}
      {stacked && <RegisterLetter letter="X" y={48.5} color={lcd.dim} />}
      <SegmentRow
        text={main}
        cols={cols}
        x={stacked ? 9 : 2}
        y={stacked ? 36.5 : 2}
        scale={stacked ? (drawnWidth - 11) / (cols * SEG_PITCH) : 1}
        lcd={lcd}
        align={align}
      />
      <Annunciators
        words={segmentAnnunciators(ind, algebraic)}
        width={drawnWidth}
        y={drawnHeight - 2.2}
        ink={lcd.ink}
      />
    </svg>
  );
}
