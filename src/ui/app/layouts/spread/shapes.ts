/*
 * Builds whole layouts of display and key sections for a given key height. A shape turns the
 * sections into blocks, checks their sizes against the area and gives up with null where something
 * doesn't fit; only then are the blocks placed as tiles. Throughout, undefined stands for a
 * section that the model lacks and null for one that finds no room, so null must be handled before
 * the two are filtered out together. Letter keys take their strip at the bottom first, and the
 * shape sees only the area that remains.
 */
import { clamp } from "../../../../base/clamp.ts";
import { CELL_ASPECT, comfortableCap } from "../../../../keypad/index.ts";
import type { SectionId } from "../../../../packs/pack.ts";
import type { LayoutRect } from "../../../display/index.ts";
import { sectionGeometry } from "../sections/sectionRows.ts";
import {
  type Block,
  controlNavBlock,
  flowBlock,
  narrowFlowBlock,
  naturalBlock,
  type SpreadRoom,
  type SpreadTile,
} from "./blocks.ts";

export type SpreadVariant = "left" | "compact" | "top" | "stack";

export interface ShapedLayout {
  readonly variant: SpreadVariant;
  readonly tiles: readonly SpreadTile[];
  /** The part of the height that the keys leave empty. */
  readonly spareShare: number;
}

/** Lays a room out with keys of the given height; null where they don't fit. */
export type Shape = (room: SpreadRoom, unit: number) => ShapedLayout | null;

/**
 * Factors of the number pad's natural width, narrowest first, so that the display keeps as much
 * width as possible.
 */
const columnWidths = [1, 1.15, 1.3];
const controlColumns = [2, 3, 4, 5, 6, 7, 8];
const widestRowStretch = 1.5;
const rounding = 0.5;

/**
 * Drops null as well as undefined, so callers return early on null; otherwise a section without
 * room would silently vanish from the layout.
 */
function isBlock(block: Block | null | undefined): block is Block {
  return block !== null && block !== undefined;
}

/**
 * The order of the sizes is the order of preference: the first that works is taken, without
 * comparing it to the rest.
 */
function firstBlock(sizes: readonly number[], make: (size: number) => Block | null): Block | null {
  for (const size of sizes) {
    const block = make(size);
    if (block) return block;
  }
  return null;
}

/** The height of blocks below one another, each with a gap to what it adjoins. */
function heightWithGaps(blocks: readonly Block[], gap: number): number {
  // Heights of 100 and 80 with a gap of 10 give 200. A caller that needs the height of the stack
  // alone takes one gap off again.
  return blocks.reduce((sum, block) => sum + block.h + gap, 0);
}

function placeBelow(blocks: readonly Block[], { x, y, w }: Omit<LayoutRect, "h">, gap: number): SpreadTile[] {
  let top = y;
  return blocks.flatMap((block) => {
    const tiles = block.place({ x, y: top, w, h: block.h });
    top += block.h + gap;
    return tiles;
  });
}

/** Gives blocks some height that is to spare, until their keys have the full size. */
function growKeys(room: SpreadRoom, blocks: readonly Block[], unit: number, spare: number): readonly Block[] {
  const { metrics, fullUnit } = room;
  // The padding doesn't grow with the keys. A block 260 high with padding of 10 wishes for 240 ×
  // 0.4 = 96 more when the unit is 60 and the full unit 84.
  const wishes = blocks.map(({ h }) => (h - 2 * metrics.TP) * (fullUnit / unit - 1));
  const wished = wishes.reduce((sum, wish) => sum + wish, 0);
  // When the wishes exceed what is to spare, all get the same fraction of theirs. A negative spare
  // height, or keys that already have full size, leaves the blocks as they are.
  const share = wished > 0 ? clamp(spare / wished, 0, 1) : 0;
  return blocks.map((block, index) => ({ ...block, h: block.h + share * wishes[index]! }));
}

/** Where some keys are low, moves height between flow blocks of this width until the keys of all are equally high. */
function evenKeys(room: SpreadRoom, blocks: readonly Block[], width: number): readonly Block[] {
  if (blocks.length < 2) return blocks;
  let even = blocks;
  // Each round comes nearer: gaps and legends grow with the keys.
  for (let round = 0; round < 3; round++) {
    // The blocks are placed at the origin only to be measured. Each must yield a single tile of a
    // section in the room, as flow blocks do.
    const rows = even.map(({ place, h }) => {
      const tile = place({ x: 0, y: 0, w: width, h })[0]!;
      const { height: count } = sectionGeometry(room.pack, room.sections[tile.id as SectionId]!, tile.cols);
      return { count, key: room.lowestKey(tile) ?? 0 };
    });
    if (rows.every(({ key }) => key >= comfortableCap)) return even;
    const total = rows.reduce((sum, { count }) => sum + count, 0);
    const mean = rows.reduce((sum, { count, key }) => sum + count * key, 0) / total;
    // The mean is weighted by rows, so the changes add up to zero and the total height stays. Two
    // rows with keys of 30 and one row with 42 have a mean of 34: the first block gains 8, the
    // second loses 8.
    even = even.map((block, index) => {
      const { count, key } = rows[index]!;
      return { ...block, h: block.h + count * (mean - key) };
    });
  }
  return even;
}

/** Puts the letter keys, when they are open and fit, under everything that `shape` builds. */
function aboveLetters(shape: Shape): Shape {
  return (room, unit) => {
    const { area, metrics, sections } = room;
    const letters =
      sections.letters && flowBlock(room, sections.letters, area.w, Math.max(36, Math.round(0.8 * unit)));
    // Letter keys that don't fit are left out rather than making the whole layout fail.
    if (!letters) return shape(room, unit);
    const height = area.h - letters.h - metrics.G;
    const layout = shape({ ...room, area: { ...area, h: height } }, unit);
    if (!layout) return null;
    const below = letters.place({ ...area, y: area.y + height + metrics.G, h: letters.h });
    return { ...layout, tiles: [...layout.tiles, ...below] };
  };
}

interface LeftOptions {
  readonly functionInColumn: boolean;
  readonly mathInColumn: boolean;
  /** Room for the arrow keys beside the control keys, where the stage is too low for one below the other. */
  readonly isWide?: boolean;
}

/** The display beside a column of keys that ends with the number pad. */
export function displayLeft({ functionInColumn, mathInColumn, isWide }: LeftOptions): Shape {
  return aboveLetters((room, unit) => {
    const { area, sections, metrics, pack } = room;
    const { G, TP } = metrics;
    if (!sections.numpad) return null;
    const pad = naturalBlock(room, sections.numpad, unit);
    const control = firstBlock(isWide ? columnWidths.slice(-1) : columnWidths, (factor) =>
      controlNavBlock(room, pad.w * factor, unit),
    );
    if (!control) return null;
    const columnWidth = control.w;
    const displayWidth = area.w - columnWidth - G;
    const makeFlow = (id: "function" | "sci", inColumn: boolean) => {
      const section = sections[id];
      return section && flowBlock(room, section, inColumn ? columnWidth : displayWidth, unit);
    };
    const functionKeys = makeFlow("function", functionInColumn);
    const mathKeys = makeFlow("sci", mathInColumn);
    if (functionKeys === null || mathKeys === null) return null;

    // Without control and arrow keys the block has no height, but in the column it would still
    // cost a gap.
    const controlPart = control.h > 0 ? control : undefined;
    const column = [functionInColumn && functionKeys, controlPart, mathInColumn && mathKeys, pad].filter(
      (block) => block !== false && isBlock(block),
    );
    const columnHeight = heightWithGaps(column, G) - G;
    if (columnHeight > area.h + rounding) return null;
    const fixedBelow = [!functionInColumn && functionKeys, !mathInColumn && mathKeys].filter(
      (block) => block !== false && isBlock(block),
    );
    // What remains once the display has all the height it can use. This may be negative, and then
    // the keys don't grow.
    const unusedHeight = area.h - heightWithGaps(fixedBelow, G) - room.tallestDisplay(displayWidth);
    const below = evenKeys(room, growKeys(room, fixedBelow, unit, unusedHeight), displayWidth);
    const displayHeight = area.h - heightWithGaps(below, G);
    if (displayWidth < 240 || displayHeight < 140) return null;

    let spare = Math.max(0, area.h - columnHeight);
    // Each call takes from the same spare height, so the pad is served before the control keys.
    // With 50 to spare, a pad that lacks 40 gets it all, and a control block of 100, which could
    // take 25, gets the last 10.
    const grow = (most: number) => {
      const growth = clamp(most, 0, spare);
      spare -= growth;
      return growth;
    };
    const { height: padRows } = sectionGeometry(pack, sections.numpad);
    const fullPadHeight = padRows * room.fullUnit + 2 * TP;
    const grownPad = { ...pad, h: pad.h + grow(fullPadHeight - pad.h) };
    const grownControl = { ...control, h: control.h + grow(control.h / 4) };

    const x = area.x + displayWidth + G;
    // Blocks are recognised by identity, so the column must still hold the original `pad` and
    // `control`, not the grown copies. The pad is left out because it is placed from the bottom
    // edge, with any unused height above it.
    const abovePad = column
      .filter((block) => block !== pad)
      .map((block) => (block === control ? grownControl : block));
    return {
      variant: functionInColumn && mathInColumn ? "compact" : "left",
      tiles: [
        { id: "display", rect: { x: area.x, y: area.y, w: displayWidth, h: displayHeight } },
        ...placeBelow(below, { x: area.x, y: area.y + displayHeight + G, w: displayWidth }, G),
        ...placeBelow(abovePad, { x, y: area.y, w: columnWidth }, G),
        ...grownPad.place({ x, y: area.y + area.h - grownPad.h, w: columnWidth, h: grownPad.h }),
      ],
      spareShare: spare / area.h,
    };
  });
}

/** The display above a row of keys. */
export function displayOnTop({ controlBeside }: { readonly controlBeside: boolean }): Shape {
  return aboveLetters((room, unit) => {
    const { area, sections, metrics } = room;
    const { G, TP } = metrics;
    if (!sections.numpad) return null;
    const pad = naturalBlock(room, sections.numpad, unit);
    const rowHeight = pad.h;
    // The number pad sets the height of the row, and the math keys take the fewest columns that
    // stay within it.
    const mathKeys = sections.sci && narrowFlowBlock(room, sections.sci, rowHeight, unit);
    const functionKeys = sections.function && flowBlock(room, sections.function, area.w, unit);
    if (mathKeys === null || functionKeys === null) return null;

    const functionRow = functionKeys ? [functionKeys] : [];
    const displayHeight = area.h - rowHeight - G - heightWithGaps(functionRow, G);
    // Beside the display the control keys may be as high as the display; otherwise they stand in
    // the row and must not exceed the pad.
    const tallestControl = controlBeside ? displayHeight : rowHeight;
    const control =
      sections.control || sections.nav
        ? firstBlock(controlColumns, (columns) => {
            const block = controlNavBlock(room, columns * unit * CELL_ASPECT + 2 * TP, unit);
            return block && block.h <= tallestControl + rounding ? block : null;
          })
        : undefined;
    if (control === null) return null;

    const row = [controlBeside ? undefined : control, mathKeys, pad].filter(isBlock);
    const gaps = G * (row.length - 1);
    const widths = row.reduce((sum, block) => sum + block.w, 0);
    if (widths + gaps > area.w + rounding) return null;
    const displayWidth = area.w - (controlBeside && control ? control.w + G : 0);
    if (displayWidth < 240 || displayHeight < 120) return null;

    // Blocks of 600 with gaps of 20 in an area of 1220 could double, but stop at 1.5 times, which
    // is 900. The remaining 300 is split evenly, so the row starts 150 from the left.
    const stretch = Math.min(widestRowStretch, (area.w - gaps) / widths);
    const rowTop = area.y + area.h - rowHeight;
    let x = area.x + (area.w - gaps - widths * stretch) / 2;
    const rowTiles = row.flatMap((block) => {
      const w = block.w * stretch;
      const tiles = block.place({ x, y: rowTop, w, h: rowHeight });
      x += w + G;
      return tiles;
    });
    const beside = { x: area.x + displayWidth + G, y: area.y, w: control?.w ?? 0, h: displayHeight };
    return {
      variant: "top",
      tiles: [
        { id: "display", rect: { x: area.x, y: area.y, w: displayWidth, h: displayHeight } },
        ...(controlBeside && control ? control.place(beside) : []),
        ...placeBelow(functionRow, { x: area.x, y: area.y + displayHeight + G, w: area.w }, G),
        ...rowTiles,
      ],
      spareShare: 0,
    };
  });
}

/** Everything below the display in rows of the full width. */
export const stackedRows: Shape = aboveLetters((room, unit) => {
  const { area, sections, metrics } = room;
  const { G } = metrics;
  if (!sections.numpad) return null;
  const natural = naturalBlock(room, sections.numpad, unit);
  const padWidth = Math.min(area.w, 1.25 * natural.w);
  const controlWidth = area.w - padWidth - G;
  const control = controlWidth > 2 * unit ? controlNavBlock(room, controlWidth, unit) : null;
  // Null is acceptable only when there are no control or arrow keys to lose, for instance when the
  // space beside the pad is too narrow to try.
  if (!control && (sections.control || sections.nav)) return null;
  const functionKeys = sections.function && flowBlock(room, sections.function, area.w, unit);
  const mathKeys = sections.sci && flowBlock(room, sections.sci, area.w, unit);
  if (functionKeys === null || mathKeys === null) return null;

  const rows = [functionKeys, mathKeys].filter(isBlock);
  // The control keys and the pad share one row, and the higher of them sets its height for both.
  const bottomHeight = Math.max(natural.h, control?.h ?? 0);
  const displayHeight = area.h - bottomHeight - G - heightWithGaps(rows, G);
  if (displayHeight < 100) return null;
  const bottom = { y: area.y + area.h - bottomHeight, h: bottomHeight };
  return {
    variant: "stack",
    tiles: [
      { id: "display", rect: { ...area, h: displayHeight } },
      ...placeBelow(rows, { x: area.x, y: area.y + displayHeight + G, w: area.w }, G),
      ...(control?.place({ x: area.x, w: controlWidth, ...bottom }) ?? []),
      ...natural.place({ x: area.x + area.w - padWidth, w: padWidth, ...bottom }),
    ],
    spareShare: 0,
  };
});
