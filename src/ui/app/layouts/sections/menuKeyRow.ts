import { CELL_ASPECT } from "../../../../keypad/index.ts";
import type { ModelPack } from "../../../../packs/pack.ts";
import type { LayoutRect, Size } from "../../../display/index.ts";
import type { KeypadSection } from "./keypadSections.ts";

/** Displays name so many keys below them in their last line. */
const menuKeyCount = 6;
const farthestBelow = 80;

/** Where the row of menu keys stands in its tile: under the labels that the display shows, if it is right above. */
export function menuKeyArea(
  section: KeypadSection,
  tile: LayoutRect,
  lcd: LayoutRect,
  inset: number,
  largestHeight: number,
): LayoutRect | undefined {
  if (section.id !== "function" || section.keys.length !== menuKeyCount) return undefined;
  const distance = tile.y - (lcd.y + lcd.h);
  const left = Math.max(tile.x + inset, lcd.x);
  const right = Math.min(tile.x + tile.w - inset, lcd.x + lcd.w);
  if (distance < 0 || distance > farthestBelow || right - left < 0.9 * lcd.w) return undefined;
  const h = Math.min(largestHeight, tile.h - 2 * inset);
  return { x: left - tile.x, y: (tile.h - h) / 2, w: right - left, h };
}

/** The pack of one row of keys, as wide as the area: a keypad alone would keep its keys' usual shape. */
export function stretchedRow(pack: ModelPack, { w, h }: Size): ModelPack {
  return {
    ...pack,
    rows: pack.rows.map((row) => {
      const stretch = Math.max(1, w / row.length / (h * CELL_ASPECT));
      return row.map((key) => ({ ...key, w: stretch }));
    }),
  };
}
