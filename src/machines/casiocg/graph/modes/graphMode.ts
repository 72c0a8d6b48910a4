import type { GraphScreenData } from "../../../screen.ts";

export type GraphOverlay = Partial<Pick<GraphScreenData, "cursor" | "shade" | "top" | "bottom">>;

/** What a graph is used for at the moment. */
export interface GraphMode {
  key(action: string): void;
  /** What stands on the display besides the graph. */
  overlay(): GraphOverlay;
}
