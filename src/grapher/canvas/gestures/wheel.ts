import { clamp } from "../../../base/clamp.ts";
import type { GraphSurface } from "../graphSurface.ts";

const REST = 220;

/** How far one step of the wheel zooms. Browsers report a pinch on a touchpad as a wheel with Ctrl. */
function factorOf({ deltaY, deltaMode, ctrlKey }: WheelEvent): number {
  const rate = deltaMode === WheelEvent.DOM_DELTA_LINE ? 0.05 : ctrlKey ? 0.01 : 0.002;
  return Math.exp(clamp(deltaY * rate, -0.5, 0.5));
}

/** Zooms about the pointer. Answers the function that ends this. */
export function followWheel(surface: GraphSurface): () => void {
  const { canvas } = surface;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const onWheel = (event: WheelEvent) => {
    event.preventDefault();
    const { left, top } = canvas.getBoundingClientRect();
    const { fromX, fromY } = surface.projection;
    surface.isMoving = true;
    surface.moveTo(surface.zoom(factorOf(event), fromX(event.clientX - left), fromY(event.clientY - top)));
    clearTimeout(timer);
    timer = setTimeout(() => {
      surface.isMoving = false;
      surface.choose(surface.view);
    }, REST);
  };
  canvas.addEventListener("wheel", onWheel, { passive: false });
  return () => {
    clearTimeout(timer);
    canvas.removeEventListener("wheel", onWheel);
  };
}
