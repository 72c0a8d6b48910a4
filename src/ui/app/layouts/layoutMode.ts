import { isDuoLayout, type LayoutKind } from "../../display/index.ts";
import type { LayoutMode } from "../settings.ts";

/** The kind of screen that a layout choice and the arrangements are remembered for. */
export type FormFactor =
  "phone-portrait" | "phone-landscape" | "tablet-portrait" | "tablet-landscape" | "desktop";

export function formFactor(kind: LayoutKind, coarsePointer: boolean): FormFactor {
  switch (kind) {
    case "phone-landscape":
    case "tablet-portrait":
      return kind;
    case "wide":
      return coarsePointer ? "tablet-landscape" : "desktop";
    default:
      return "phone-portrait";
  }
}

/** `width` and `height` are the whole window's, also where a part of it shows something else. */
export function resolveLayoutMode(
  setting: LayoutMode,
  kind: LayoutKind,
  width: number,
  height: number,
): "device" | "spread" {
  if (isDuoLayout(kind)) return "device";
  if (setting !== "auto") return setting;
  return kind === "wide" && width >= 1024 && width > height ? "spread" : "device";
}
