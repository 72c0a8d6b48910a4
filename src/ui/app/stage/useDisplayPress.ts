/*
 * Calls back with the place of a long press or a right click on the display. The listeners sit on
 * the bezel around the given element, and isOnDisplay lets through only what begins inside the
 * display. One timer is shared by all handlers: a press starts it, and moving away, lifting the
 * finger or a context menu stops it.
 */
import { type RefObject, useEffect } from "react";
import { useStableCallback } from "../../stable.ts";

const longPressTime = 550;
/** In pixels: a resting finger trembles. */
const farthestDrift = 10;

/** A long press or a right click on the display beside an element of its frame. */
export function useDisplayPress(
  neighbour: RefObject<HTMLElement | null>,
  onPress: (x: number, y: number) => void,
): void {
  const open = useStableCallback(onPress);
  useEffect(() => {
    const bezel = neighbour.current?.closest<HTMLElement>(".bezel");
    if (!bezel) return;
    const watching = new AbortController();
    const { signal } = watching;
    const isOnDisplay = ({ target }: Event) => target instanceof Element && target.closest(".lcd") !== null;
    let start = { x: 0, y: 0 };
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = () => clearTimeout(timer);

    const onDown = (event: PointerEvent) => {
      stop();
      // A mouse has the right click instead, so holding its button down starts no timer.
      if (event.pointerType === "mouse" || !isOnDisplay(event)) return;
      start = { x: event.clientX, y: event.clientY };
      timer = setTimeout(() => open(start.x, start.y), longPressTime);
    };
    const onMove = ({ clientX, clientY }: PointerEvent) => {
      if (Math.hypot(clientX - start.x, clientY - start.y) > farthestDrift) stop();
    };
    const onMenu = (event: MouseEvent) => {
      if (!isOnDisplay(event)) return;
      event.preventDefault();
      // Some browsers raise a context menu for a long touch too; with the timer still running, the
      // press would open twice.
      stop();
      open(event.clientX, event.clientY);
    };
    bezel.addEventListener("pointerdown", onDown, { signal });
    bezel.addEventListener("pointermove", onMove, { signal });
    // Listens on the window, because the finger may be lifted outside the bezel.
    for (const type of ["pointerup", "pointercancel"]) window.addEventListener(type, stop, { signal });
    bezel.addEventListener("contextmenu", onMenu, { signal });
    return () => {
      stop();
      watching.abort();
    };
  }, [neighbour, open]);
}
