import { clamp } from "../../base/clamp.ts";
import type { Size } from "../../ui/display/index.ts";

export interface Box {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/** Between the card and what it explains. */
const gap = 12;
/** Between the card and the window's edges. */
const margin = 8;

const inside = (place: number, size: number, room: number): number =>
  clamp(place, margin, room - margin - size);

/** Below its target, above it where there is no room, beside its middle where there is none either. */
export function placeCard(
  target: Box,
  card: Size,
  window: Size,
): { readonly left: number; readonly top: number } {
  const left = inside(target.left + (target.width - card.w) / 2, card.w, window.w);
  const below = target.top + target.height + gap;
  if (below + card.h <= window.h - margin) return { left, top: below };
  const above = target.top - gap - card.h;
  if (above >= margin) return { left, top: above };
  return { left, top: inside(target.top + (target.height - card.h) / 2, card.h, window.h) };
}
