import type { ScreenLine } from "../../screen.ts";
import type { ViewHost } from "./viewHost.ts";

/** Lines to read, longer than the display if need be. */
export interface InfoView {
  readonly kind: "info";
  lines: readonly ScreenLine[];
  /** The first line shown. */
  top: number;
  /** Sees every action first; true when it handled it. */
  readonly onKey?: ((action: string) => boolean) | undefined;
}

export function infoAction(host: ViewHost, view: InfoView, action: string): void {
  if (view.onKey?.(action)) return;
  if (action === "up") view.top = Math.max(0, view.top - 1);
  else if (action === "down") view.top = Math.min(view.top + 1, Math.max(0, view.lines.length - host.rows));
  else if (action === "enter" || host.isBack(action)) host.pop();
}

export const infoLines = ({ lines, top }: InfoView, rows: number): readonly ScreenLine[] =>
  lines.slice(top, top + rows);
