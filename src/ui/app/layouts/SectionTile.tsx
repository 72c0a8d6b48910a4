/*
 * Draws one keypad section inside the rectangle it is given. The column count is settled first,
 * because it decides both whether the section is a single row and how its pack is built. A single
 * row may get an area of its own from menuKeyArea, worked out with the LCD's place; otherwise the
 * keys fill the tile inside its padding. The resulting pack and size go to PageKeypad.
 */
import { useMemo } from "react";
import type { ModelPack } from "../../../packs/pack.ts";
import type { LayoutRect } from "../../display/index.ts";
import { translate } from "../../services/translation.ts";
import { PageKeypad } from "../keys/PageKeypad.tsx";
import { placed } from "../stage/placed.ts";
import type { KeypadSection } from "./sections/keypadSections.ts";
import { menuKeyArea, stretchedRow } from "./sections/menuKeyRow.ts";
import { bestFlowColumns, insideTile } from "./sections/sectionFit.ts";
import { type LegendBands, largestCellHeight, sectionPack } from "./sections/sectionRows.ts";

export interface SectionTileProps {
  readonly pack: ModelPack;
  readonly section: KeypadSection;
  readonly rect: LayoutRect;
  /** The place of the LCD on the stage. */
  readonly lcd: LayoutRect;
  /** From the tile's edge to its keys. */
  readonly TP: number;
  readonly bands: LegendBands;
  /** The columns of a flow section; without them the tile finds the best. */
  readonly cols?: number;
  readonly inert?: boolean;
}

/** One group of keys on a tile of its own. */
export function SectionTile(props: SectionTileProps) {
  const { pack, section, rect, lcd, TP, bands, cols, inert } = props;
  const inside = insideTile(rect, TP);
  const cellMax = largestCellHeight(bands);
  // Only a flow section has a column count; for another kind this stays undefined, which can't
  // equal the number of keys, so such a section isn't treated as a row.
  const columns = useMemo(
    () =>
      section.kind === "flow"
        ? (cols ?? bestFlowColumns(pack, section, { w: inside.w, h: inside.h }))
        : undefined,
    [pack, section, cols, inside.w, inside.h],
  );
  const row = columns === section.keys.length ? menuKeyArea(section, rect, lcd, TP, cellMax) : undefined;
  const { x, y, w, h } = row ?? { x: TP, y: TP, ...inside };
  const isRow = row !== undefined;
  // The memo depends on w and h as numbers, because the object they are taken from can be a new
  // one in each render.
  const keys = useMemo(() => {
    const plain = sectionPack(pack, section, columns);
    return isRow ? stretchedRow(plain, { w, h }) : plain;
  }, [pack, section, columns, isRow, w, h]);
  const label = translate(`section.${section.id}`);
  const options = useMemo(() => ({ id: section.id, label, cellMax }), [section.id, label, cellMax]);
  return (
    <div className="key-tile" inert={inert} style={{ ...placed(rect), padding: `${y}px 0 0 ${x}px` }}>
      <PageKeypad pack={keys} width={w} height={h} section={options} />
    </div>
  );
}
