import { memo } from "react";
import type { ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";
import { drawGlyph } from "./glyphs.ts";
import { type SegmentCell, segmentAnnunciators, segmentCells } from "./segmentCells.ts";
import { SEG_PITCH, segmentHeight, segmentWidth } from "./segmentSize.ts";
import { POINT_X, SEGMENTS } from "./segments.ts";

const font = 'ui-rounded, "SF Pro Rounded", system-ui, "Segoe UI", Roboto, Arial, sans-serif';

const outlines = SEGMENTS.map(
  ({ corners }) =>
    `M${corners.map((corner) => corner.map((value) => value.toFixed(2)).join(" ")).join("L")}Z`,
);

const topSegment = 1;
/** Lies under the lit segments, too: so it is the same for every character. */
const allOutlines = outlines.join("");

function outlineOf(mask: number): string {
  return outlines.filter((_, bit) => mask & (1 << bit)).join("");
}

function DotCharacter({ cell, ink }: { cell: SegmentCell; ink: string }) {
  const dots = new Set<string>();
  drawGlyph(cell, 0, 0, (column, row) => dots.add(`${column} ${row}`));
  return [...dots].map((dot) => {
    const [column, row] = dot.split(" ").map(Number) as [number, number];
    return (
      <rect
        key={dot}
        x={0.2 + 1.65 * column}
        y={1.85 + 2.3 * row}
        width={1.4}
        height={1.95}
        rx={0.3}
        fill={ink}
      />
    );
  });
}

interface CellProps {
  readonly cell: SegmentCell;
  readonly lcd: LcdPalette;
}

/** Most keys change one cell or two; the others are not drawn again. */
const isSameCell = (last: CellProps, next: CellProps) =>
  last.lcd === next.lcd &&
  (Object.keys(next.cell) as (keyof SegmentCell)[]).every((name) => last.cell[name] === next.cell[name]);

const Character = memo(function Character({ cell, lcd }: CellProps) {
  if (cell.dot) return <DotCharacter cell={cell} ink={lcd.ink} />;
  const lit = cell.m | (cell.overline ? topSegment : 0);
  return (
    <>
      <path d={allOutlines} fill={lcd.segOff} />
      <path d={outlineOf(lit)} fill={lcd.ink} />
    </>
  );
}, isSameCell);

const PointAndComma = memo(function PointAndComma({ cell, lcd }: CellProps) {
  return (
    <>
      <circle cx={POINT_X} cy={16.7} r={1.3} fill={cell.dp ? lcd.ink : lcd.segOff} />
      <path
        d={`M${POINT_X + 0.5} 17.4q0.2 1.9 -1.3 3`}
        fill="none"
        stroke={cell.comma ? lcd.ink : lcd.segOff}
        strokeWidth={0.75}
        strokeLinecap="round"
      />
    </>
  );
}, isSameCell);

export interface SegmentRowProps {
  readonly text: string;
  readonly cols: number;
  readonly x: number;
  readonly y: number;
  readonly scale: number;
  readonly lcd: LcdPalette;
  readonly align?: ScreenLine["align"];
}

export const SegmentRow = memo(function SegmentRow(props: SegmentRowProps) {
  const { text, cols, x, y, scale, lcd, align } = props;
  const cells = segmentCells(text, cols, align);
  return (
    <g transform={`translate(${x} ${y}) scale(${scale}) skewX(-5)`}>
      {[Character, PointAndComma].map((Part) =>
        cells.map((cell, index) => (
          <g key={index} transform={`translate(${(index * SEG_PITCH + 1.2).toFixed(1)} 0)`}>
            <Part cell={cell} lcd={lcd} />
          </g>
        )),
      )}
    </g>
  );
});

function characterWidth(ch: string): number {
  if (/[A-Z0-9]/.test(ch)) return 3.45;
  return /[↑↓✱]/.test(ch) ? 3.6 : 2.8;
}

/** Words in a row under the number, squeezed together when they would run out of the display. */
function Annunciators({ words, width, y, ink }: { words: string[]; width: number; y: number; ink: string }) {
  const starts: number[] = [];
  let end = 8;
  for (const word of words) {
    const start = starts.length === 0 ? 8 : end + 4.2;
    starts.push(start);
    end = start + [...word].reduce((sum, ch) => sum + characterWidth(ch), 0);
  }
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
  readonly algebraic?: boolean;
  /** X first. */
  readonly stack?: readonly ScreenLine[];
  readonly ind: ScreenIndicators;
  readonly cols: number;
  readonly lcd: LcdPalette;
  readonly width: number;
  readonly height: number;
  readonly stackView: boolean;
}

/** Coloured by attributes alone: saved pictures take this drawing without any style sheet. */
export function SegmentLcd(props: SegmentLcdProps) {
  const { main, align, algebraic = false, stack, ind, cols, lcd, width, height, stackView } = props;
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
