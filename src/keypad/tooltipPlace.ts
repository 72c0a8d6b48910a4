import { clamp } from "../base/clamp.ts";

const windowMargin = 8;
const keyDistance = 10;

export interface TooltipPlace {
  readonly left: number;
  readonly top: number;
  /** There was no room above the key. */
  readonly below: boolean;
}

/** Centres a tooltip above its key, inside the window. */
export function placeTooltip(
  key: Pick<DOMRectReadOnly, "left" | "top" | "bottom" | "width">,
  tip: { readonly width: number; readonly height: number },
  windowWidth: number,
): TooltipPlace {
  const centred = key.left + key.width / 2 - tip.width / 2;
  const left = clamp(centred, windowMargin, windowWidth - tip.width - windowMargin);
  const above = key.top - tip.height - keyDistance;
  const below = above < windowMargin;
  return { left, top: below ? key.bottom + keyDistance : above, below };
}
