/*
 * Turns pointer events on tiles into a drag with a mode and an offset in pixels. One state value
 * serves all tiles: a press creates it, moves replace its offset, and release or cancel clears it.
 * Callers see the drag only once it has moved, so a plain click neither displaces a tile nor
 * reaches the drop callback.
 */
import { type PointerEvent, useState } from "react";
import type { LayoutRect } from "../../../display/index.ts";
import type { DragMode } from "./moveTile.ts";

/** A press that stays within this distance is a click. */
const clickDistance = 4;
const smallestDraggedTile = 40;

export interface TileDrag {
  readonly id: string;
  readonly mode: DragMode;
  readonly pointerId: number;
  readonly startX: number;
  readonly startY: number;
  readonly dx: number;
  readonly dy: number;
  readonly hasMoved: boolean;
}

/** Where a dragged tile is drawn. */
export function draggedRect(rect: LayoutRect, { mode, dx, dy }: TileDrag): LayoutRect {
  if (mode === "move") return { ...rect, x: rect.x + dx, y: rect.y + dy };
  // Resizing keeps the top left corner: a tile 100 pixels wide, dragged by -80, is drawn 40 wide
  // instead of 20.
  return {
    ...rect,
    w: Math.max(smallestDraggedTile, rect.w + dx),
    h: Math.max(smallestDraggedTile, rect.h + dy),
  };
}

/** Follows one pointer from its press on a tile; `onDrop` gets a drag that was more than a click. */
export function useTileDrag(onDrop: (drag: TileDrag) => void) {
  const [drag, setDrag] = useState<TileDrag | null>(null);
  const isOwn = (event: PointerEvent) => drag?.pointerId === event.pointerId;
  return {
    drag: drag?.hasMoved ? drag : null,
    handlersFor: (id: string) => ({
      onPointerDown: (event: PointerEvent<HTMLElement>) => {
        if (event.button !== 0 || drag) return;
        event.preventDefault();
        event.stopPropagation();
        const tile = event.currentTarget;
        try {
          tile.setPointerCapture(event.pointerId);
        } catch {
          // The pointer has gone already; its end will still be seen.
        }
        tile.focus({ preventScroll: true });
        // Presses on the handle bubble up to the tile, so the event's target tells resizing from
        // moving.
        const isHandle = event.target instanceof Element && event.target.closest(".arrange-handle") !== null;
        setDrag({
          id,
          mode: isHandle ? "resize" : "move",
          pointerId: event.pointerId,
          startX: event.clientX,
          startY: event.clientY,
          dx: 0,
          dy: 0,
          hasMoved: false,
        });
      },
      onPointerMove: (event: PointerEvent) => {
        if (!drag || !isOwn(event)) return;
        const dx = event.clientX - drag.startX;
        const dy = event.clientY - drag.startY;
        // Once true, this stays true, so a drag back to its start is still no click. Both axes are
        // added up: 2 and 2 make 4, a click, but 3 and 2 make 5, a drag.
        setDrag({ ...drag, dx, dy, hasMoved: drag.hasMoved || Math.abs(dx) + Math.abs(dy) > clickDistance });
      },
      onPointerUp: (event: PointerEvent) => {
        if (!drag || !isOwn(event)) return;
        setDrag(null);
        if (drag.hasMoved) onDrop(drag);
      },
      onPointerCancel: (event: PointerEvent) => {
        if (isOwn(event)) setDrag(null);
      },
    }),
  };
}
