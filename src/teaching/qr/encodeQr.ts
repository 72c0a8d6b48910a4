import { modeOfText, type QrMode, qrDataCodewords } from "./dataCodewords.ts";
import { qrInterleave } from "./errorCorrection.ts";
import { MASK_COUNT, QrGrid } from "./qrGrid.ts";
import { LAST_VERSION } from "./versionTables.ts";

export interface QrMatrix {
  /** 1 to 40: how large the code is. */
  readonly version: number;
  /** Modules per side. */
  readonly size: number;
  readonly mask: number;
  /** Rows from top to bottom, true for a dark module. */
  readonly modules: readonly (readonly boolean[])[];
}

export interface QrOptions {
  readonly mode?: QrMode;
  readonly minVersion?: number;
  readonly mask?: number;
}

function drawGrid(version: number, codewords: readonly number[], mask: number): QrGrid {
  const grid = new QrGrid(version);
  grid.drawFunctionPatterns();
  grid.drawCodewords(codewords);
  grid.applyMask(mask);
  grid.drawFormat(mask);
  return grid;
}

function drawReadableGrid(version: number, codewords: readonly number[]): { grid: QrGrid; mask: number } {
  const candidates = Array.from({ length: MASK_COUNT }, (_, mask) => {
    const grid = drawGrid(version, codewords, mask);
    return { grid, mask, penalty: grid.penalty() };
  });
  return candidates.reduce((best, next) => (next.penalty < best.penalty ? next : best));
}

export function fitsQrCode(text: string): boolean {
  return qrDataCodewords(text, LAST_VERSION, modeOfText(text)) !== null;
}

/**
 * The text as a QR code that survives damage to 15 % of it (level M). Throws the range error "qr-too-long" for a
 * text that no code can hold.
 */
export function encodeQr(text: string, options: QrOptions = {}): QrMatrix {
  const { mode = modeOfText(text), minVersion = 1 } = options;
  for (let version = Math.max(1, minVersion); version <= LAST_VERSION; version++) {
    const data = qrDataCodewords(text, version, mode);
    if (!data) continue;
    const codewords = qrInterleave(data, version);
    const { grid, mask } =
      options.mask === undefined
        ? drawReadableGrid(version, codewords)
        : { grid: drawGrid(version, codewords, options.mask), mask: options.mask };
    return { version, size: grid.size, mask, modules: grid.mod };
  }
  throw new RangeError("qr-too-long");
}

/** The light border that scanners need. */
export const QUIET_ZONE = 4;

/** The dark modules as an SVG path, one rectangle for each run in a row. */
export function qrSvgPath({ modules }: QrMatrix, border = QUIET_ZONE): string {
  return modules
    .flatMap((row, y) =>
      row.map((dark, x) => {
        if (!dark || row[x - 1]) return "";
        const end = row.indexOf(false, x);
        const length = (end < 0 ? row.length : end) - x;
        return `M${x + border} ${y + border}h${length}v1h-${length}z`;
      }),
    )
    .join("");
}
