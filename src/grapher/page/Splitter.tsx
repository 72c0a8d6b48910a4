/*
 * Turns dragging and arrow keys into a new share of the height for the canvas. The share itself
 * belongs to the parent: it comes in as split, and each change goes out through onSplit, already
 * clamped. Only the start of a running drag is kept here.
 */
import { type KeyboardEvent, type PointerEvent, useRef } from "react";
import { clamp } from "../../base/clamp.ts";
import { translate } from "../../ui/services/texts.ts";

const SMALLEST = 0.2;
const LARGEST = 0.8;
const STEP = 0.05;
/** The height of the area around it, where that is unknown. */
const USUAL_HEIGHT = 600;

/**
 * Keeps both parts visible: 0.95 becomes 0.8 and 0.1 becomes 0.2.
 */
export const clampSplit = (split: number): number => clamp(split, SMALLEST, LARGEST);

interface SplitterProps {
  /** The canvas's share of the height. */
  readonly split: number;
  readonly onSplit: (split: number) => void;
}

/** The bar between the canvas and the list below it. */
export function Splitter({ split, onSplit }: SplitterProps) {
  // Where the drag began; null between drags, so that mere hovering changes nothing. Measuring
  // from the start means that overshooting a limit and coming back leaves no offset.
  const drag = useRef<{ readonly y: number; readonly split: number } | null>(null);
  const onPointerDown = (event: PointerEvent<HTMLDivElement>) => {
    // Moves keep arriving here even when the pointer leaves the narrow bar.
    event.currentTarget.setPointerCapture(event.pointerId);
    drag.current = { y: event.clientY, split };
  };
  const onPointerMove = ({ clientY, currentTarget }: PointerEvent<HTMLDivElement>) => {
    if (!drag.current) return;
    // A height of 0 also falls back, which avoids dividing by zero. From 0.5, 60 pixels down in
    // 600 give 0.6.
    const height = currentTarget.parentElement?.clientHeight || USUAL_HEIGHT;
    onSplit(clampSplit(drag.current.split + (clientY - drag.current.y) / height));
  };
  const onKeyDown = (event: KeyboardEvent) => {
    const step = event.key === "ArrowUp" ? -STEP : event.key === "ArrowDown" ? STEP : 0;
    if (step === 0) return;
    // Stops the arrow from scrolling as well; other keys have returned before this and keep their
    // effect.
    event.preventDefault();
    onSplit(clampSplit(split + step));
  };
  const endDrag = () => {
    drag.current = null;
  };
  return (
    // biome-ignore lint/a11y/useSemanticElements: a rule can't be moved.
    <div
      className="gc-splitter"
      role="separator"
      tabIndex={0}
      aria-orientation="horizontal"
      aria-label={translate("grapher.resize")}
      aria-valuenow={Math.round(split * 100)}
      aria-valuemin={100 * SMALLEST}
      aria-valuemax={100 * LARGEST}
      onPointerDown={onPointerDown}
      onPointerMove={onPointerMove}
      onPointerUp={endDrag}
      onPointerCancel={endDrag}
      onKeyDown={onKeyDown}
    />
  );
}
