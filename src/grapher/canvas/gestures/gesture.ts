import type { ScreenPoint } from "../view.ts";

/** What the pressed pointers do at this moment. */
export interface Gesture {
  readonly move: (at: ScreenPoint) => void;
  /** Not lifted: a second finger has changed the gesture, or the browser has taken the pointer away. */
  readonly end: (at: ScreenPoint, isLifted: boolean) => void;
}
