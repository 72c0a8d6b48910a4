import { clamp } from "../../../../base/clamp.ts";
import { CELL_ASPECT } from "../../../../keypad/index.ts";
import type { ModelPack, SectionId } from "../../../../packs/pack.ts";
import type { LayoutRect, Size } from "../../../display/index.ts";
import type { KeypadSection } from "../sections/keypadSections.ts";
import { flowColumnChoices, sectionGeometry } from "../sections/sectionRows.ts";
import type { SpreadMetrics } from "./spreadMetrics.ts";

export type TileId = "display" | "history" | SectionId;

export interface SpreadTile {
  readonly id: TileId;
  /** Relative to the stage. */
  readonly rect: LayoutRect;
  /** The column count of a flow section. */
  readonly cols?: number;
}

/** What the shapes of a layout are built in. */
export interface SpreadRoom {
  readonly pack: ModelPack;
  readonly sections: Partial<Readonly<Record<SectionId, KeypadSection>>>;
  readonly metrics: SpreadMetrics;
  /** The stage less its margins and the docked history. */
  readonly area: LayoutRect;
  /** The key height at which the model looks right. */
  readonly fullUnit: number;
  /** The greatest height that a display tile of this width can use. */
  readonly tallestDisplay: (width: number) => number;
  /** The height of the lowest key in a tile; nothing for a tile without keys. */
  readonly lowestKey: (tile: SpreadTile) => number | undefined;
}

/** One or two sections that are placed together; at least as large as told. */
export interface Block extends Size {
  readonly place: (rect: LayoutRect) => readonly SpreadTile[];
}

function sectionBlock(id: SectionId, size: Size, cols?: number): Block {
  return { ...size, place: (rect) => [{ id, rect, cols }] };
}

function flowHeight({ pack, metrics }: SpreadRoom, section: KeypadSection, cols: number, unit: number) {
  return sectionGeometry(pack, section, cols).height * unit + 2 * metrics.TP;
}

/** The keys in as few and as even rows as a width allows. */
export function flowBlock(
  room: SpreadRoom,
  section: KeypadSection,
  width: number,
  unit: number,
): Block | null {
  const inner = width - 2 * room.metrics.TP;
  if (inner < 0.92 * unit) return null;
  const count = section.keys.length;
  const perRow = clamp(Math.floor(inner / (1.08 * unit)), 1, count);
  const cols = Math.ceil(count / Math.ceil(count / perRow));
  return sectionBlock(section.id, { w: width, h: flowHeight(room, section, cols, unit) }, cols);
}

export function narrowFlowBlock(
  room: SpreadRoom,
  section: KeypadSection,
  height: number,
  unit: number,
): Block | null {
  const cols = flowColumnChoices(section).find(
    (choice) => flowHeight(room, section, choice, unit) <= height + 0.5,
  );
  if (cols === undefined) return null;
  const size = {
    w: cols * unit * CELL_ASPECT + 2 * room.metrics.TP,
    h: flowHeight(room, section, cols, unit),
  };
  return sectionBlock(section.id, size, cols);
}

/** The size of a number pad or a disc of arrows with keys of this height. */
export function naturalSectionSize(room: SpreadRoom, section: KeypadSection, unit: number): Size {
  const inset = 2 * room.metrics.TP;
  if (section.kind === "dpad") {
    const side = Math.round(2.5 * unit) + inset;
    return { w: side, h: side };
  }
  const { cols, height } = sectionGeometry(room.pack, section);
  return { w: cols * unit * CELL_ASPECT + inset, h: height * unit + inset };
}

export function naturalBlock(room: SpreadRoom, section: KeypadSection, unit: number): Block {
  return sectionBlock(section.id, naturalSectionSize(room, section, unit));
}

function sideBySide(width: number, control: Block, nav: Block, gap: number): Block {
  return {
    w: width,
    h: Math.max(control.h, nav.h),
    place: ({ x, y, w, h }) => [
      ...control.place({ x, y, w: w - nav.w - gap, h }),
      ...nav.place({ x: x + w - nav.w, y, w: nav.w, h }),
    ],
  };
}

function stacked(width: number, parts: readonly Block[], gap: number): Block {
  const height = parts.reduce((sum, part) => sum + part.h, gap * (parts.length - 1));
  return {
    w: width,
    h: height,
    place: ({ x, y, w, h }) => {
      const extra = Math.max(0, h - height) / parts.length;
      let top = y;
      return parts.flatMap((part) => {
        const tiles = part.place({ x, y: top, w, h: part.h + extra });
        top += part.h + extra + gap;
        return tiles;
      });
    },
  };
}

/** The control keys with the arrow keys beside or below them, whichever is lower; empty without either. */
export function controlNavBlock(room: SpreadRoom, width: number, unit: number): Block | null {
  const { control, nav } = room.sections;
  const { G, TP } = room.metrics;
  if (!control && !nav) return { w: width, h: 0, place: () => [] };

  const navBlock =
    nav?.kind === "flow"
      ? narrowFlowBlock(room, nav, 2 * unit + 2 * TP, unit)
      : nav && naturalBlock(room, nav, unit);
  if (navBlock === null) return null;

  const beside = navBlock ? width - navBlock.w - G : 0;
  const narrowControl =
    control && beside >= unit * CELL_ASPECT + 2 * TP ? flowBlock(room, control, beside, unit) : null;
  const side = narrowControl && navBlock ? sideBySide(width, narrowControl, navBlock, G) : null;

  const wideControl = control && flowBlock(room, control, width, unit);
  const isStackable = wideControl !== null && (!navBlock || navBlock.w <= width + 0.5);
  const parts = [wideControl, navBlock].filter((part) => part !== undefined && part !== null);
  const stack = isStackable ? stacked(width, parts, G) : null;

  return side && stack && stack.h >= side.h - 1 ? side : (stack ?? side);
}
