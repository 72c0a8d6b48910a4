import type { GraphSurface } from "../graphSurface.ts";
import { moveView, type ScreenPoint } from "../view.ts";
import type { Gesture } from "./gesture.ts";

/** Below this a press is a tap. */
const THRESHOLD = 4;

/** The paper follows the pointer. Without `onTap` it does so at once. */
export function pan(surface: GraphSurface, start: ScreenPoint, onTap?: () => void): Gesture {
  const startView = surface.view;
  let hasMoved = onTap === undefined;
  return {
    move(at) {
      const [X, Y] = [at.X - start.X, at.Y - start.Y];
      if (!hasMoved && Math.hypot(X, Y) < THRESHOLD) return;
      hasMoved = true;
      surface.isMoving = true;
      const { W, H } = surface.size;
      surface.moveTo(moveView(startView, -X / W, Y / H));
    },
    end(_at, isLifted) {
      if (hasMoved) surface.choose(surface.view);
      else if (isLifted) onTap?.();
    },
  };
}
