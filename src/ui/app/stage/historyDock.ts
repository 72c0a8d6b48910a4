import { keypadAspect, keypadGeometry } from "../../../keypad/index.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import { hasHistoryRoom, historyBesideFrom, type LayoutKind, type Size } from "../../display/index.ts";

/** Whether the stage can keep the history in sight together with the whole calculator. */
export function canDockHistory(
  kind: LayoutKind,
  layout: "device" | "spread",
  stage: Size,
  pack: ModelPack | null,
): boolean {
  if (kind !== "wide") return false;
  if (layout === "spread" || !pack) return stage.w >= historyBesideFrom;
  return hasHistoryRoom(stage.w, stage.h, keypadAspect(keypadGeometry(pack)));
}
