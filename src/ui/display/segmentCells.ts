import type { ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import { hasGlyph } from "./glyphs.ts";
import { SEGMENT_CHARS, segmentMask } from "./segments.ts";

/** One character of a segment display with the point and comma that follow it. */
export interface SegmentCell {
  readonly ch: string;
  /** The lit segments, one bit each. */
  readonly m: number;
  readonly dp: boolean;
  readonly comma: boolean;
  readonly overline: boolean;
  /** Drawn as 5 × 7 dots, since segments cannot form it. */
  readonly dot: boolean;
}

const blank: SegmentCell = { ch: " ", m: 0, dp: false, comma: false, overline: false, dot: false };

const isMacron = (ch: string) => ch === "\u0304" || ch === "\u0305";

function cellOf(ch: string): SegmentCell {
  const letters = SEGMENT_CHARS[ch];
  if (letters === undefined && hasGlyph(ch)) return { ...blank, ch, dot: true };
  return { ...blank, ch, m: segmentMask(letters ?? SEGMENT_CHARS[ch.toUpperCase()] ?? "ad") };
}

function readCells(text: string): SegmentCell[] {
  const cells: SegmentCell[] = [];
  const mark = (change: Partial<SegmentCell>) => {
    cells[cells.length - 1] = { ...cells.at(-1)!, ...change };
  };
  for (const ch of text) {
    const last = cells.at(-1);
    if (ch === "." || ch === ",") {
      if (!last || last.dp || last.comma) cells.push(blank);
      mark(ch === "." ? { dp: true } : { dp: true, comma: true });
    } else if (isMacron(ch)) {
      if (last) mark({ overline: true });
    } else {
      cells.push(cellOf(ch));
    }
  }
  return cells;
}

const isNumberCharacter = (ch: string) => /^[0-9E\-−]$/.test(ch);

/** A word that segments cannot form or overline as a whole is drawn in dots, not half and half. */
function unifyWord(word: readonly SegmentCell[]): readonly SegmentCell[] {
  const isNumber = word.every(({ ch }) => isNumberCharacter(ch));
  const needsDots = word.some(({ ch, dot, overline }) => dot || (overline && !/^[0-9]$/.test(ch)));
  if (isNumber || !needsDots) return word;
  return word.map((cell) => (hasGlyph(cell.ch) ? { ...cell, dot: true, m: 0 } : cell));
}

function unifyWords(cells: readonly SegmentCell[]): SegmentCell[] {
  const unified: SegmentCell[] = [];
  let word: SegmentCell[] = [];
  for (const cell of cells) {
    if (cell.ch !== " " && cell.ch !== "=") {
      word.push(cell);
      continue;
    }
    unified.push(...unifyWord(word), cell);
    word = [];
  }
  return [...unified, ...unifyWord(word)];
}

/** Exactly `count` cells: a long text is cut, a short one filled up with blanks. */
export function segmentCells(
  text: string,
  count: number,
  align: ScreenLine["align"] = "left",
): SegmentCell[] {
  const cells = unifyWords(readCells(text));
  const missing = count - cells.length;
  if (missing < 0) return align === "right" ? cells.slice(-missing) : cells.slice(0, count);
  const before = align === "right" ? missing : align === "center" ? Math.floor(missing / 2) : 0;
  return [...Array(before).fill(blank), ...cells, ...Array(missing - before).fill(blank)];
}

/** The small words under the number. An algebraic model names its own shift layer in `extra`. */
export function segmentAnnunciators(ind: ScreenIndicators, algebraic: boolean): string[] {
  const words = [
    ...(ind.shift && !algebraic ? ["f"] : []),
    ...(ind.alpha && !algebraic ? ["g"] : []),
    ...(ind.angle && ind.angle !== "DEG" ? [ind.angle] : []),
    ...(ind.busy ? ["running"] : []),
  ];
  return [...new Set([...words, ...(ind.extra ?? [])])];
}
