import type { PaperColors } from "../colors.ts";
import type { Projection } from "../view.ts";

/** What every layer draws on. */
export interface Sheet {
  readonly context: CanvasRenderingContext2D;
  readonly projection: Projection;
  readonly colors: PaperColors;
  readonly isDark: boolean;
}

export const FONT = 'system-ui, -apple-system, "Segoe UI", Roboto, "Noto Sans", sans-serif';

/** There is room for larger letters. */
export const isLarge = ({ projection: { size } }: Sheet): boolean => size.W >= 600 && size.H >= 500;

export function drawDisc({ context }: Sheet, X: number, Y: number, radius: number, color: string): void {
  context.fillStyle = color;
  context.beginPath();
  context.arc(X, Y, radius, 0, 2 * Math.PI);
  context.fill();
}
