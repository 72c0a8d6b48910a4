/*
 * Lays focusable handles over an SVG drawing and turns pointer and key events into calls to the
 * owner. It moves nothing itself: the owner gets a point in drawing units or a key, and passes new
 * `handles` back. A press starts a drag, moves count only while it lasts, and release or cancel
 * ends it.
 */
import { type KeyboardEvent, type PointerEvent, type ReactNode, useRef } from "react";
import type { Tone } from "./LabFigure.tsx";
import "./charts.css";
import "./dragPicture.css";

/** A point of the drawing, in its own units. */
export interface PicturePoint {
  readonly x: number;
  readonly y: number;
}

/** What can be dragged, and turned by keys as well. */
export interface PictureHandle extends PicturePoint {
  readonly id: string;
  readonly label: string;
  readonly tone: Tone;
  readonly min: number;
  readonly max: number;
  readonly value: number;
  /** The value as it is spoken. */
  readonly text: string;
  /** Whether the key was one of its own. */
  readonly onKey: (key: string, isShifted: boolean) => boolean;
}

export interface DragPictureProps {
  readonly label: string;
  readonly width: number;
  readonly height: number;
  readonly children: ReactNode;
  readonly handles: readonly PictureHandle[];
  readonly onPress: (point: PicturePoint) => void;
  readonly onDrag: (point: PicturePoint) => void;
  /** A finger that moves up or down scrolls the page. */
  readonly isSideways?: boolean;
}

/** A drawing whose handles follow the hand from wherever it is pressed. */
export function DragPicture(props: DragPictureProps) {
  const { label, width, height, children, handles, onPress, onDrag, isSideways } = props;
  // A ref, because the next move has to see the change at once and nothing drawn depends on it.
  const isDragging = useRef(false);
  // The drawing is scaled to its box, so pixels are converted: in a box 680 pixels wide, 100
  // pixels from the left are x = 50 of a width of 340.
  const pointOf = ({ clientX, clientY, currentTarget }: PointerEvent): PicturePoint => {
    const box = currentTarget.getBoundingClientRect();
    return {
      x: ((clientX - box.left) / box.width) * width,
      y: ((clientY - box.top) / box.height) * height,
    };
  };
  const press = (event: PointerEvent) => {
    // Further fingers and other mouse buttons don't start a drag, nor does a picture without
    // handles.
    if (!event.isPrimary || event.button !== 0 || handles.length === 0) return;
    isDragging.current = true;
    // With the capture, moves and the release still arrive here after the pointer has left the
    // picture; otherwise a drag could stay on after the button is up.
    event.currentTarget.setPointerCapture(event.pointerId);
    onPress(pointOf(event));
  };
  const release = () => {
    isDragging.current = false;
  };
  const pressKey = (event: KeyboardEvent, { onKey }: PictureHandle) => {
    // Combinations with these keys stay with the browser; Shift is passed on to the handle.
    if (event.ctrlKey || event.metaKey || event.altKey) return;
    // Only a handled key loses its default, so arrows don't scroll the page while Tab still moves
    // the focus.
    if (onKey(event.key, event.shiftKey)) event.preventDefault();
  };
  return (
    <div
      className={isSideways ? "drag-picture is-sideways" : "drag-picture"}
      dir="ltr"
      onPointerDown={press}
      onPointerMove={(event) => isDragging.current && onDrag(pointOf(event))}
      onPointerUp={release}
      onPointerCancel={release}
    >
      <svg className="lab-plot" viewBox={`0 0 ${width} ${height}`} role="img" aria-label={label}>
        {children}
      </svg>
      {handles.map((handle) => (
        <span
          key={handle.id}
          className={`drag-handle tk-tone${handle.tone}`}
          style={{ left: `${(100 * handle.x) / width}%`, top: `${(100 * handle.y) / height}%` }}
          role="slider"
          tabIndex={0}
          aria-label={handle.label}
          aria-valuemin={handle.min}
          aria-valuemax={handle.max}
          aria-valuenow={handle.value}
          aria-valuetext={handle.text}
          onKeyDown={(event) => pressKey(event, handle)}
        />
      ))}
    </div>
  );
}
