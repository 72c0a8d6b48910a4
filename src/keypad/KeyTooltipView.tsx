/*
 * Shows the tooltip of a key in two passes, because its place depends on its own size. It is first
 * rendered far outside the window and measured there, then rendered again at the place worked out
 * from the key's rectangle. A model and key without a hint show nothing.
 */
import { useLayoutEffect, useRef, useState } from "react";
import { Keycap } from "./Keycap.tsx";
import { KeyHintLayers } from "./KeyHintLayers.tsx";
import { keyHint } from "./keyHints.ts";
import { placeTooltip, type TooltipPlace } from "./tooltipPlace.ts";
import "./keyHint.css";

export interface KeyTip {
  readonly id: string;
  /** The key's rectangle in the window. */
  readonly rect: DOMRectReadOnly;
}

export interface KeyTooltipViewProps {
  readonly tip: KeyTip | null | undefined;
  readonly model: string;
}

const outOfSight: TooltipPlace = { left: -9999, top: -9999, below: false };

/** Tells what the key under the pointer does on each layer. */
export function KeyTooltipView({ tip, model }: KeyTooltipViewProps) {
  const box = useRef<HTMLDivElement>(null);
  // The place is kept with its tip, so that one measured for an earlier key is never used for the
  // next.
  const [placed, setPlaced] = useState<{ tip: KeyTip; place: TooltipPlace }>();
  // A layout effect runs before the browser paints, so the first pass isn't seen.
  useLayoutEffect(() => {
    if (!tip || !box.current) return;
    const { width, height } = box.current.getBoundingClientRect();
    setPlaced({ tip, place: placeTooltip(tip.rect, { width, height }, window.innerWidth) });
  }, [tip]);

  const hint = tip ? keyHint(model, tip.id) : undefined;
  if (!hint) return null;
  const { left, top, below } = placed?.tip === tip && placed ? placed.place : outOfSight;
  return (
    <div
      ref={box}
      role="tooltip"
      className={`key-tip${below ? " below" : ""}`}
      style={{ left, top }}
      lang="en"
      dir="ltr"
    >
      <Keycap cap={hint} model={model} />
      <KeyHintLayers hint={hint} />
    </div>
  );
}

export default KeyTooltipView;
