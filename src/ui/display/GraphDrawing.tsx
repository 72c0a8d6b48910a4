import type { ReactNode } from "react";
import type { Screen } from "../../machines/screen.ts";
import { GRAPH_DRAW_MS, useGraphDrawing } from "./graphDrawing.ts";

export interface GraphDrawingProps {
  readonly screen: Screen;
  readonly model: string;
  readonly animated: boolean;
  readonly children: (shown: Screen) => ReactNode;
}

/** Draws graphs as the model does, curve by curve. It knows the last one, which isn't drawn anew. */
export function GraphDrawing({ screen, model, animated, children }: GraphDrawingProps) {
  return children(useGraphDrawing(screen, animated ? (GRAPH_DRAW_MS[model] ?? 0) : 0).screen);
}
