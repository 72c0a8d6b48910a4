import { fitAspect, type Size, screenAspect } from "../../ui/display/index.ts";
import type { PresenterState } from "./presenterBus.ts";

export interface PresenterLayout {
  readonly header: number;
  readonly keyStrip: number;
  readonly screen: Size;
}

interface PresenterParts {
  /** On one half of a dual-screen device, not on a page of its own. */
  readonly isEmbedded: boolean;
  readonly hasSide: boolean;
  readonly hasLog: boolean;
}

function widthShare({ isEmbedded, hasSide, hasLog }: PresenterParts): number {
  if (hasSide) return 0.5;
  if (hasLog) return isEmbedded ? 0.62 : 0.68;
  return 0.92;
}

/** The sizes in pixels of what stands one below the other; the screen is as large as the rest allows. */
export function presenterLayout(
  { w, h }: Size,
  parts: PresenterParts,
  state: Pick<PresenterState, "screenSpec" | "family">,
): PresenterLayout {
  const { isEmbedded } = parts;
  const keyStrip = isEmbedded ? Math.round(0.04 * h) : Math.max(70, 0.14 * h);
  const header = isEmbedded ? Math.max(34, Math.round(0.09 * h)) : Math.max(36, 0.06 * h);
  // Only RPN models have a stack that needs room.
  const shape = screenAspect(state.screenSpec, { stackView: state.family === "hp" });
  const screen = fitAspect(w * widthShare(parts), h - keyStrip - header - 0.06 * h, shape);
  return { header, keyStrip, screen };
}
