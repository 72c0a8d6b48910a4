/*
 * Moves and scales the view with two fingers. Each move compares their middle and distance with
 * those of the move before, applies the difference to the surface's present view and remembers the
 * new values.
 */
import type { GraphSurface } from "../graphSurface.ts";
import { moveView, Projection, type ScreenPoint, scaleView } from "../view.ts";
import type { Gesture } from "./gesture.ts";

const middleOf = ([a, b]: readonly ScreenPoint[]): ScreenPoint =>
  a && b ? { X: (a.X + b.X) / 2, Y: (a.Y + b.Y) / 2 } : { X: 0, Y: 0 };
const distanceOf = ([a, b]: readonly ScreenPoint[]) => (a && b ? Math.hypot(a.X - b.X, a.Y - b.Y) : 0);

/** The paper stays under both fingers. `fingers` tells where they are now. */
export function pinch(surface: GraphSurface, fingers: () => readonly ScreenPoint[]): Gesture {
  let [centre, distance] = [middleOf(fingers()), distanceOf(fingers())];
  surface.traceAt(null);
  surface.isMoving = true;
  return {
    move() {
      const [to, apart] = [middleOf(fingers()), distanceOf(fingers())];
      const { W, H } = surface.size;
      const moved = moveView(surface.view, (centre.X - to.X) / W, (to.Y - centre.Y) / H);
      // The view is shifted first, so the zoom's fixed point has to be read from the shifted one.
      const { fromX, fromY } = new Projection(moved, surface.size);
      // Fingers going from 100 to 200 pixels apart give 0.5. A distance of zero leaves the scale
      // alone.
      const factor = distance > 0 && apart > 0 ? distance / apart : 1;
      surface.moveTo(scaleView(moved, factor, fromX(to.X), fromY(to.Y)));
      [centre, distance] = [to, apart];
    },
    end() {
      surface.choose(surface.view);
    },
  };
}
