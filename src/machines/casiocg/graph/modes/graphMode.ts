import type { GraphScreenData } from "../../../screen.ts";
import type { TypedValue } from "../typedValue.ts";

export type GraphOverlay = Partial<Pick<GraphScreenData, "cursor" | "shade" | "top" | "bottom">>;

/** What a graph is used for at the moment. */
export interface GraphMode {
  /** The number that can be typed. */
  readonly typed?: TypedValue;
  key(action: string): void;
  /** What stands on the display besides the graph. */
  overlay(): GraphOverlay;
}
