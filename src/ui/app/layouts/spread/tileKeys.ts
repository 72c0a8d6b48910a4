import { type KeypadGeometry, keypadGeometry } from "../../../../keypad/index.ts";
import type { ModelPack } from "../../../../packs/pack.ts";
import type { KeypadSection } from "../sections/keypadSections.ts";
import { insideTile, lowestCap, smallestLabel } from "../sections/sectionFit.ts";
import { sectionPack } from "../sections/sectionRows.ts";
import type { SpreadTile } from "./blocks.ts";

/** Measures what a tile's keypad would show. Nothing for a tile without a keypad. */
type Measure = (tile: SpreadTile) => number | undefined;

export interface TileKeys {
  readonly lowestCap: Measure;
  readonly smallestLabel: Measure;
  /** The same as the lowest cap, for the disc of arrow keys too. */
  readonly lowestKey: Measure;
}

export function tileKeys(pack: ModelPack, sections: readonly KeypadSection[], inset: number): TileKeys {
  const geometries = new Map<string, KeypadGeometry>();
  const sectionOf = ({ id }: SpreadTile) => sections.find((section) => section.id === id);
  const inKeypad =
    (find: typeof lowestCap): Measure =>
    (tile) => {
      const section = sectionOf(tile);
      if (!section || section.kind === "dpad") return undefined;
      const name = `${tile.id} ${tile.cols}`;
      const geometry =
        geometries.get(name) ?? keypadGeometry(sectionPack(pack, section, tile.cols), false, 1);
      geometries.set(name, geometry);
      const { w, h } = insideTile(tile.rect, inset);
      return find(geometry, w, h);
    };
  const lowestInKeypad = inKeypad(lowestCap);
  return {
    lowestCap: lowestInKeypad,
    smallestLabel: inKeypad(smallestLabel),
    lowestKey: (tile) => {
      if (sectionOf(tile)?.kind !== "dpad") return lowestInKeypad(tile);
      const { w, h } = insideTile(tile.rect, inset);
      // An arrow takes a third of the disc, less its rim and the room around it.
      return Math.min(w, h) / 3.5;
    },
  };
}
