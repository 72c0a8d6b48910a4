/*
 * Maps key presses on a focused canvas area to turns and zooms of its viewport, which is looked up
 * at each press because it can be null.
 */
import type { KeyboardEvent, RefObject } from "react";
import type { Viewport } from "./Viewport.ts";

/**
 * 10° for each key press.
 */
const angle = Math.PI / 18;

export const zoomIn = 0.8;
/**
 * The inverse of zoomIn: 0.8 · 1.25 = 1.
 */
export const zoomOut = 1.25;

const actions: Readonly<Record<string, (viewport: Viewport) => void>> = {
  ArrowLeft: (viewport) => viewport.turn(-angle, 0),
  ArrowRight: (viewport) => viewport.turn(angle, 0),
  ArrowUp: (viewport) => viewport.turn(0, -angle),
  ArrowDown: (viewport) => viewport.turn(0, angle),
  "+": (viewport) => viewport.zoom(zoomIn),
  "=": (viewport) => viewport.zoom(zoomIn),
  "-": (viewport) => viewport.zoom(zoomOut),
};

/** Properties of a viewer's canvas area: the keyboard turns and zooms the picture as a hand does. */
export const viewerKeys = (viewport: RefObject<Viewport | null>) => ({
  tabIndex: 0,
  onKeyDown: (event: KeyboardEvent) => {
    const act = Object.hasOwn(actions, event.key) ? actions[event.key] : undefined;
    // Returning before preventDefault leaves other keys, and browser shortcuts such as Ctrl with
    // +, to the browser.
    if (!act || !viewport.current || event.ctrlKey || event.metaKey || event.altKey) return;
    event.preventDefault();
    act(viewport.current);
  },
});
