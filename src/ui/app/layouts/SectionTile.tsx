import { useMemo } from "react";
import { Keypad, type KeypadProps } from "../../../keypad/index.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import type { LayoutRect } from "../../display/index.ts";
import { translate } from "../../services/translation.ts";
import { placed } from "../stage/placed.ts";
import type { KeypadSection } from "./sections/keypadSections.ts";
import { bestFlowColumns, insideTile } from "./sections/sectionFit.ts";
import { type LegendBands, largestCellHeight, sectionPack } from "./sections/sectionRows.ts";

export interface SectionTileProps
  extends Pick<KeypadProps, "onPress" | "layer" | "flash" | "haptics" | "rootProps"> {
  readonly pack: ModelPack;
  readonly section: KeypadSection;
  readonly rect: LayoutRect;
  /** From the tile's edge to its keys. */
  readonly TP: number;
  readonly bands: LegendBands;
  /** The columns of a flow section; without them the tile finds the best. */
  readonly cols?: number;
  readonly inert?: boolean;
}

/** One group of keys on a tile of its own. */
export function SectionTile(props: SectionTileProps) {
  const { pack, section, rect, TP, bands, cols, inert, ...feed } = props;
  const { w, h } = insideTile(rect, TP);
  const columns = useMemo(
    () => (section.kind === "flow" ? (cols ?? bestFlowColumns(pack, section, { w, h })) : undefined),
    [pack, section, cols, w, h],
  );
  const keys = useMemo(() => sectionPack(pack, section, columns), [pack, section, columns]);
  const label = translate(`section.${section.id}`);
  const options = useMemo(
    () => ({ id: section.id, label, bands, cellMax: largestCellHeight(bands) }),
    [section.id, label, bands],
  );
  return (
    <div className="key-tile" inert={inert} style={{ ...placed(rect), padding: TP }}>
      <Keypad pack={keys} width={w} height={h} section={options} {...feed} />
    </div>
  );
}
