import {
  CELL_ASPECT,
  type CellSize,
  capMetrics,
  cellSize,
  comfortableCap,
  type KeypadGeometry,
  keyBox,
  keypadMetrics,
} from "../../../../keypad/index.ts";
import type { ModelPack } from "../../../../packs/pack.ts";
import type { Size } from "../../../display/index.ts";
import type { KeypadSection } from "./keypadSections.ts";
import { flowColumnChoices, largestCellHeight, legendBands, sectionGeometry } from "./sectionRows.ts";

/** The smallest key that a finger finds, less what rounding may take. */
const smallestKey = comfortableCap - 0.01;

const smallestTiles: Readonly<Record<string, Size | undefined>> = {
  display: { w: 220, h: 130 },
  history: { w: 220, h: 160 },
};

/** The part of a tile that its keys may fill. */
export function insideTile({ w, h }: Size, inset: number): Size {
  return { w: Math.max(0, w - 2 * inset), h: Math.max(0, h - 2 * inset) };
}

/** The height of the lowest cap in a keypad of this size. */
export function lowestCap(geometry: KeypadGeometry, width: number, height: number): number {
  const metrics = keypadMetrics(geometry, width, height);
  const rooms = geometry.keys.map((placed) => keyBox(placed, metrics));
  return Math.min(...rooms.map((room) => room.height - room.above - room.below - metrics.gap));
}

/** The size of the smallest label on the keys of a keypad of this size. */
export function smallestLabel(geometry: KeypadGeometry, width: number, height: number): number {
  const metrics = keypadMetrics(geometry, width, height);
  const fonts = geometry.keys.map(
    (placed) => capMetrics(placed.key, keyBox(placed, metrics), metrics, false).labelFont,
  );
  return Math.min(...fonts);
}

function cellsIn(pack: ModelPack, section: KeypadSection, box: Size, columns: number | undefined): CellSize {
  const largest = largestCellHeight(legendBands(pack));
  return cellSize(sectionGeometry(pack, section, columns), box.w, box.h, largest);
}

/** The column count that gives the largest keys, with a slight preference for keys of the usual shape. */
export function bestFlowColumns(pack: ModelPack, section: KeypadSection, inner: Size): number {
  let best = { columns: 1, quality: Number.NEGATIVE_INFINITY };
  for (const columns of flowColumnChoices(section)) {
    const { cellW, cellH } = cellsIn(pack, section, inner, columns);
    const oddness = Math.abs(Math.log(cellW / cellH / CELL_ASPECT));
    const quality = Math.min(cellH, cellW / CELL_ASPECT) - 2 * oddness;
    if (quality > best.quality) best = { columns, quality };
  }
  return best.columns;
}

/** The size in pixels of the keys that a tile of this size would show. */
export function sectionKeyUnit(
  pack: ModelPack,
  section: KeypadSection,
  tile: Size,
  inset: number,
  columns?: number,
): number {
  const inner = insideTile(tile, inset);
  if (inner.w === 0 || inner.h === 0) return 0;
  const chosen = section.kind === "flow" ? (columns ?? bestFlowColumns(pack, section, inner)) : columns;
  const { cellW, cellH } = cellsIn(pack, section, inner, chosen);
  const unit = Math.min(cellW, cellH);
  // The arrows of a disc reach into the empty corners.
  return section.kind === "dpad" ? (unit * 3) / 2.5 : unit;
}

/** Whether a tile of this size can still be used. */
export function sectionFits(
  pack: ModelPack,
  sections: readonly KeypadSection[],
  id: string,
  width: number,
  height: number,
  inset: number,
): boolean {
  const smallest = smallestTiles[id];
  if (smallest) return width >= smallest.w && height >= smallest.h;
  const section = sections.find((candidate) => candidate.id === id);
  if (!section) return true;
  const tile = { w: width, h: height };
  if (section.kind !== "flow") return sectionKeyUnit(pack, section, tile, inset) >= smallestKey;
  const inner = insideTile(tile, inset);
  if (inner.w === 0 || inner.h === 0) return false;
  return flowColumnChoices(section).some((columns) => {
    const { cellW, cellH } = cellSize(sectionGeometry(pack, section, columns), inner.w, inner.h);
    return cellW >= smallestKey && cellH >= smallestKey;
  });
}
