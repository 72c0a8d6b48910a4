/*
 * Listens on the window for key presses and hands the matching ones to the page's own actions.
 */
import { useEffect } from "react";
import { useStableCallback } from "../../ui/stable.ts";

export interface Shortcuts {
  readonly undo: () => void;
  readonly redo: () => void;
  readonly save: () => void;
}

/** Ctrl or Cmd with Z, Y and S, wherever the focus is, unless a sheet is open. */
export function useShortcuts({ undo, redo, save }: Shortcuts, isSheetOpen: boolean): void {
  const onKeyDown = useStableCallback((event: KeyboardEvent) => {
    if (isSheetOpen || event.altKey || !(event.ctrlKey || event.metaKey)) return;
    const actions: Readonly<Record<string, () => void>> = {
      z: event.shiftKey ? redo : undo,
      y: redo,
      s: save,
    };
    // Shift makes the key "Z", so only the lower case finds redo under `z`.
    const action = actions[event.key.toLowerCase()];
    if (!action) return;
    // Only now, so that every other combination keeps what the browser does with it.
    event.preventDefault();
    action();
  });
  useEffect(() => {
    window.addEventListener("keydown", onKeyDown);
    return () => window.removeEventListener("keydown", onKeyDown);
  }, [onKeyDown]);
}
