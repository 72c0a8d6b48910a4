import { clamp } from "../../../../base/clamp.ts";
import { keypadGeometry } from "../../../../keypad/index.ts";
import type { KeyDef, ModelPack } from "../../../../packs/pack.ts";
import { gapKeys } from "./gapKeys.ts";
import type { KeypadSection } from "./keypadSections.ts";

const mostColumns = 16;

/** Whether a model's keys have legends above and below their caps. */
export interface LegendBands {
  readonly top: boolean;
  readonly bottom: boolean;
}

export function legendBands(pack: ModelPack): LegendBands {
  const { topBand, bottomBand } = keypadGeometry(pack);
  return { top: topBand, bottom: bottomBand };
}

/** The height in pixels at which a key of such a model looks right. */
export function referenceUnit({ top, bottom }: LegendBands): number {
  if (!top) return 72;
  return bottom ? 96 : 84;
}

export function largestCellHeight(bands: LegendBands): number {
  return Math.round(referenceUnit(bands) * 1.15);
}

/** Without a wish a flow section has all its keys in one row. */
function columnsOf({ keys }: KeypadSection, columns = keys.length): number {
  return clamp(Math.round(columns), 1, keys.length);
}

function flowRows(keys: readonly KeyDef[], perRow: number): KeyDef[][] {
  const cells = keys.map(({ w, h, ...key }): KeyDef => key);
  const rows = Array.from({ length: Math.ceil(cells.length / perRow) }, (_, row) =>
    cells.slice(row * perRow, (row + 1) * perRow),
  );
  const last = rows.at(-1);
  if (last && last.length < perRow) {
    const isMenu = last.every((key) => key.style === "menu");
    last.push(gapKeys()(perRow - last.length, isMenu ? "menu" : undefined));
  }
  return rows;
}

function dpadRows(keys: readonly KeyDef[]): KeyDef[][] {
  const gap = gapKeys();
  const arrow = (id: string) => keys.find((key) => key.id === id) ?? (keys[0] as KeyDef);
  return [
    [gap(1), arrow("up"), gap(1)],
    [arrow("left"), gap(1), arrow("right")],
    [gap(1), arrow("down"), gap(1)],
  ];
}

/** The section's keys as rows of a keypad; `columns` counts only for a flow section. */
export function sectionRows(section: KeypadSection, columns?: number): readonly (readonly KeyDef[])[] {
  switch (section.kind) {
    case "grid":
      return section.grid;
    case "dpad":
      return dpadRows(section.keys);
    case "flow":
      return flowRows(section.keys, columnsOf(section, columns));
  }
}

/** The pack that a keypad draws when it shows only this section. */
export function sectionPack(pack: ModelPack, section: KeypadSection, columns?: number): ModelPack {
  const dpad = section.kind === "dpad" ? pack.dpad : undefined;
  return { ...pack, rows: sectionRows(section, columns), dpad };
}

/** The section's size in key cells. */
export function sectionGeometry(
  pack: ModelPack,
  section: KeypadSection,
  columns?: number,
): { readonly cols: number; readonly height: number } {
  switch (section.kind) {
    case "dpad":
      return { cols: 3, height: 3 };
    case "flow": {
      const cols = columnsOf(section, columns);
      return { cols, height: Math.ceil(section.keys.length / cols) };
    }
    case "grid": {
      const { cols, height } = keypadGeometry(sectionPack(pack, section), false, 1);
      return { cols, height };
    }
  }
}

/** The column counts worth trying: more columns only where they save a row. */
export function flowColumnChoices(section: KeypadSection): readonly number[] {
  const count = section.keys.length;
  const rowsAt = (columns: number) => Math.ceil(count / columns);
  return Array.from({ length: Math.min(count, mostColumns) }, (_, index) => index + 1).filter(
    (columns) => columns === 1 || rowsAt(columns) !== rowsAt(columns - 1),
  );
}
