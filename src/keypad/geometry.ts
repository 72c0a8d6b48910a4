import { isGap, type KeyDef, type ModelPack } from "../packs/pack.ts";

/** Width over height of one key cell. */
export const CELL_ASPECT = 1.28;

const menuRowHeight = 0.82;
const widestCellRatio = CELL_ASPECT * 1.6;
const narrowestCellRatio = CELL_ASPECT / 1.75;
/** How much nearer to the box's shape a folded keypad must come before it is worth the fold. */
const foldPreference = 0.25;
const rounding = 0.000001;

export interface RawKey {
  readonly key: KeyDef;
  /** Row index. */
  readonly r: number;
  readonly x: number;
  readonly w: number;
  readonly h: number;
}

/** In cell units: a cell's width and a normal row's height. */
export interface CellRect {
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
}

export interface PlacedKey extends CellRect {
  readonly key: KeyDef;
}

/** A row of the keypad. It takes no room for legends that none of its keys has. */
export interface KeypadRow {
  readonly y: number;
  readonly h: number;
  readonly hasAbove: boolean;
  readonly hasBelow: boolean;
}

export interface KeypadGeometry {
  /** In row order, left to right. */
  readonly keys: readonly PlacedKey[];
  /** The room of the four arrow keys, which are then not among `keys`. */
  readonly dpad?: CellRect;
  /** From the top. */
  readonly rows: readonly KeypadRow[];
  readonly cols: number;
  readonly height: number;
  /** Some key has a legend above it. */
  readonly topBand: boolean;
  readonly bottomBand: boolean;
}

export interface CellSize {
  readonly cellW: number;
  readonly cellH: number;
  /** Offsets that centre the grid in its box. */
  readonly ox: number;
  readonly oy: number;
}

interface Span {
  readonly from: number;
  readonly to: number;
}

function skipReserved(cursor: number, reserved: readonly Span[]): number {
  let x = cursor;
  let span = reserved.find((candidate) => x >= candidate.from && x < candidate.to);
  while (span) {
    x = span.to;
    span = reserved.find((candidate) => x >= candidate.from && x < candidate.to);
  }
  return x;
}

/** Puts the keys of each row side by side, past the cells that taller keys of earlier rows still fill. */
export function placeKeyRows(rows: ModelPack["rows"]): { raw: RawKey[]; totals: number[] } {
  const raw: RawKey[] = [];
  const reserved: Span[][] = rows.map(() => []);
  const totals = rows.map((row, r) => {
    const taken = reserved[r] ?? [];
    let x = 0;
    for (const key of row) {
      x = skipReserved(x, taken);
      const w = key.w ?? 1;
      const h = Math.max(1, Math.round(key.h ?? 1));
      if (!isGap(key)) raw.push({ key, r, x, w, h });
      for (const later of reserved.slice(r + 1, r + h)) later.push({ from: x, to: x + w });
      x += w;
    }
    return Math.max(0, skipReserved(x, taken), ...taken.map((span) => span.to));
  });
  return { raw, totals };
}

function boundingRect(rects: readonly CellRect[]): CellRect {
  const x = Math.min(...rects.map((rect) => rect.x));
  const y = Math.min(...rects.map((rect) => rect.y));
  const right = Math.max(...rects.map((rect) => rect.x + rect.w));
  const bottom = Math.max(...rects.map((rect) => rect.y + rect.h));
  return { x, y, w: right - x, h: bottom - y };
}

/** The legends above belong to the row where a key begins, the one below to the row where it ends. */
function legendRows(
  keys: readonly PlacedKey[],
  heights: readonly number[],
  family: ModelPack["family"],
): KeypadRow[] {
  const isAlphaBelow = family === "hp";
  let top = 0;
  return heights.map((h) => {
    const y = top;
    top += h;
    const isHere = (edge: number, other: number) => Math.abs(edge - other) < rounding;
    return {
      y,
      h,
      hasAbove: keys.some(
        (rect) => isHere(rect.y, y) && Boolean(rect.key.shift || (!isAlphaBelow && rect.key.alpha)),
      ),
      hasBelow:
        isAlphaBelow && keys.some((rect) => isHere(rect.y + rect.h, y + h) && Boolean(rect.key.alpha)),
    };
  });
}

/** Sets the right half of a wide keypad below its left half; unchanged when something stands across the middle. */
function foldGeometry(geometry: KeypadGeometry, family: ModelPack["family"]): KeypadGeometry {
  const { keys, dpad, rows, cols, height } = geometry;
  const middle = cols / 2;
  const crosses = (rect: CellRect) => rect.x < middle - rounding && rect.x + rect.w > middle + rounding;
  if (cols < 8 || cols % 2 !== 0 || keys.some(crosses) || (dpad && crosses(dpad))) return geometry;
  const fold = <Rect extends CellRect>(rect: Rect): Rect =>
    rect.x >= middle - rounding ? { ...rect, x: rect.x - middle, y: rect.y + height } : rect;
  const folded = keys.map(fold);
  const heights = [...rows, ...rows].map((row) => row.h);
  return {
    ...geometry,
    keys: folded,
    dpad: dpad && fold(dpad),
    rows: legendRows(folded, heights, family),
    cols: middle,
    height: height * 2,
  };
}

export function keypadGeometry(pack: ModelPack, fold = false, menuRow = menuRowHeight): KeypadGeometry {
  const { raw, totals } = placeKeyRows(pack.rows);
  const cols = Math.max(1, ...totals);
  const rowHeights = pack.rows.map((row) =>
    row.length > 0 && row.every((key) => key.style === "menu") ? menuRow : 1,
  );
  const heightOf = (from: number, to: number) =>
    rowHeights.slice(from, to).reduce((sum, rowHeight) => sum + rowHeight, 0);

  const placed = raw.map(({ key, r, x, w, h }): PlacedKey => {
    const total = totals[r] ?? 0;
    const stretch = total > 0 ? cols / total : 1;
    return { key, x: x * stretch, y: heightOf(0, r), w: w * stretch, h: heightOf(r, r + h) };
  });
  const arrowIds = pack.dpad ? Object.values(pack.dpad) : [];
  const arrows = placed.filter((rect) => arrowIds.includes(rect.key.id));
  const hasDpad = arrows.length === 4;
  const legends = raw.map((entry) => entry.key);
  const hasAlpha = legends.some((key) => key.alpha);
  const keys = hasDpad ? placed.filter((rect) => !arrows.includes(rect)) : placed;
  const geometry: KeypadGeometry = {
    keys,
    dpad: hasDpad ? boundingRect(arrows) : undefined,
    rows: legendRows(keys, rowHeights, pack.family),
    cols,
    height: heightOf(0, rowHeights.length),
    topBand: legends.some((key) => key.shift) || (pack.family !== "hp" && hasAlpha),
    bottomBand: pack.family === "hp" && hasAlpha,
  };
  return fold ? foldGeometry(geometry, pack.family) : geometry;
}

/** Width over height of the whole keypad when its cells have their natural shape. */
export function keypadAspect(geometry: KeypadGeometry): number {
  return (geometry.cols * CELL_ASPECT) / geometry.height;
}

/** The flat or the folded keypad, whichever suits a box of that width-to-height ratio. */
export function chooseKeypadGeometry(pack: ModelPack, targetAspect: number): KeypadGeometry {
  const flat = keypadGeometry(pack);
  if (flat.cols < 8) return flat;
  const folded = keypadGeometry(pack, true);
  if (folded.cols === flat.cols) return flat;
  const distance = (geometry: KeypadGeometry) => Math.abs(Math.log(keypadAspect(geometry) / targetAspect));
  return distance(folded) + foldPreference < distance(flat) ? folded : flat;
}

export function cellSize(
  geometry: Pick<KeypadGeometry, "cols" | "height">,
  width: number,
  height: number,
  largestCellHeight?: number,
): CellSize {
  let cellW = width / geometry.cols;
  let cellH = height / geometry.height;
  const ratio = cellW / cellH;
  if (ratio > widestCellRatio) cellW = cellH * widestCellRatio;
  if (ratio < narrowestCellRatio) cellH = cellW / narrowestCellRatio;
  if (largestCellHeight !== undefined && cellH > largestCellHeight) {
    cellH = largestCellHeight;
    cellW = Math.min(cellW, cellH * widestCellRatio);
  }
  return {
    cellW,
    cellH,
    ox: (width - cellW * geometry.cols) / 2,
    oy: (height - cellH * geometry.height) / 2,
  };
}
