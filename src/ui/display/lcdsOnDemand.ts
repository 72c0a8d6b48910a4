import type { ScreenSpec } from "../../packs/pack.ts";
import { componentOnDemand, type Part } from "../page/index.ts";

/** Shows the empty display until its drawing code is there. */
const Blank = () => null;

// The default model's first picture is a text in dots. What draws other screens follows.

export const GraphLcd = componentOnDemand(async () => (await import("./GraphLcd.tsx")).GraphLcd, Blank);
export const GraphDrawing = componentOnDemand(
  async () => (await import("./GraphDrawing.tsx")).GraphDrawing,
  Blank,
);
export const NaturalLcd = componentOnDemand(async () => (await import("./NaturalLcd.tsx")).NaturalLcd, Blank);
export const SegmentLcd = componentOnDemand(async () => (await import("./SegmentLcd.tsx")).SegmentLcd, Blank);
export const TableLcd = componentOnDemand(async () => (await import("./TableLcd.tsx")).TableLcd, Blank);

type Fetched = Pick<Part<unknown>, "fetch">;

/** What draws the first picture of a model with such a display. */
export const firstLcds: Readonly<Record<ScreenSpec["kind"], Fetched | null>> = {
  pixel: null,
  natural: NaturalLcd,
  segment: SegmentLcd,
};

/** Screens that a key may bring on any model. */
export const laterLcds: readonly Fetched[] = [GraphLcd, GraphDrawing, TableLcd];
