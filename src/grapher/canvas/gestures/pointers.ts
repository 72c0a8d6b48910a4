import { dragTargetAt } from "../dragTargets.ts";
import type { GraphSurface } from "../graphSurface.ts";
import { hitCurve } from "../hitCurve.ts";
import { poiLabel } from "../pointsOfInterest.ts";
import type { ScreenPoint } from "../view.ts";
import { dragPoint } from "./dragPoint.ts";
import type { Gesture } from "./gesture.ts";
import { pan } from "./pan.ts";
import { pinch } from "./pinch.ts";
import { tracePointer } from "./tracePointer.ts";

const POI_REACH = 14;
const CURVE_REACH = { touch: 20, other: 12 };

/** What a press begins depends on what lies under it. */
function gestureAt(surface: GraphSurface, at: ScreenPoint, isTouch: boolean): Gesture {
  const { projection, events, selected } = surface;
  const target = dragTargetAt(surface.dragTargets, at, projection);
  if (target) return dragPoint(surface, target);
  const poi =
    selected === null
      ? undefined
      : surface.drawnPoisOf(selected).find((point) => projection.distance(point, at) <= POI_REACH);
  if (poi) {
    surface.choosePoi(poi);
    events.announce(poiLabel(poi));
    // The paper can be taken hold of here too.
    return pan(surface, at, () => {});
  }
  const reach = isTouch ? CURVE_REACH.touch : CURVE_REACH.other;
  const hit = hitCurve(surface.drawings, at, reach, projection);
  if (hit) {
    events.onSelect(hit.id);
    return tracePointer(surface, hit, at, isTouch);
  }
  return pan(surface, at, () => {
    events.onSelect(null);
    surface.traceAt(null);
  });
}

/** Turns presses on the canvas into gestures. Answers the function that ends this. */
export function followPointers(surface: GraphSurface): () => void {
  const { canvas } = surface;
  const pressed = new Map<number, ScreenPoint>();
  let gesture: Gesture | null = null;

  const placeOf = ({ clientX, clientY }: PointerEvent): ScreenPoint => {
    const { left, top } = canvas.getBoundingClientRect();
    return { X: clientX - left, Y: clientY - top };
  };
  const fingers = () => [...pressed.values()];

  const onDown = (event: PointerEvent) => {
    // Two fingers say it all; a third one rests on the screen.
    if ((event.pointerType === "mouse" && event.button !== 0) || pressed.size === 2) return;
    canvas.setPointerCapture(event.pointerId);
    const [first] = fingers();
    const at = placeOf(event);
    if (first) gesture?.end(first, false);
    pressed.set(event.pointerId, at);
    gesture = first ? pinch(surface, fingers) : gestureAt(surface, at, event.pointerType === "touch");
  };
  const onMove = (event: PointerEvent) => {
    if (!pressed.has(event.pointerId)) return;
    const at = placeOf(event);
    pressed.set(event.pointerId, at);
    gesture?.move(at);
  };
  const onUp = (event: PointerEvent) => {
    const last = pressed.get(event.pointerId);
    if (!last) return;
    pressed.delete(event.pointerId);
    const isLifted = event.type === "pointerup";
    // A pointer that the browser takes away may come without its place, and a dragged point would jump to a corner.
    gesture?.end(isLifted ? placeOf(event) : last, isLifted);
    const [left] = fingers();
    // The finger that stays goes on moving the paper.
    gesture = left ? pan(surface, left) : null;
    if (!left) surface.isMoving = false;
  };
  const onContextMenu = (event: Event) => event.preventDefault();

  canvas.addEventListener("pointerdown", onDown);
  canvas.addEventListener("pointermove", onMove);
  canvas.addEventListener("pointerup", onUp);
  canvas.addEventListener("pointercancel", onUp);
  canvas.addEventListener("contextmenu", onContextMenu);
  return () => {
    canvas.removeEventListener("pointerdown", onDown);
    canvas.removeEventListener("pointermove", onMove);
    canvas.removeEventListener("pointerup", onUp);
    canvas.removeEventListener("pointercancel", onUp);
    canvas.removeEventListener("contextmenu", onContextMenu);
  };
}
