import { useEffect } from "react";
import { useStableCallback } from "../../ui/stable.ts";

export interface Shortcuts {
  readonly runAll: () => void;
  readonly save: () => void;
  /** Missing when there is nothing to undo. */
  readonly undo: (() => void) | undefined;
}

/** A field has an undo of its own. */
const isTextField = (element: Element | null): boolean =>
  element instanceof HTMLTextAreaElement || element instanceof HTMLInputElement;

/** Ctrl or Cmd with Enter, S and Z, wherever the focus is, unless a sheet is open. */
export function useShortcuts({ runAll, save, undo }: Shortcuts, isSheetOpen: boolean): void {
  const onKeyDown = useStableCallback((event: KeyboardEvent) => {
    if (isSheetOpen || event.altKey || !(event.ctrlKey || event.metaKey)) return;
    const canUndo = !event.shiftKey && !isTextField(document.activeElement);
    const actions: Readonly<Record<string, (() => void) | undefined>> = {
      enter: runAll,
      s: save,
      z: canUndo ? undo : undefined,
    };
    const action = actions[event.key.toLowerCase()];
    if (!action) return;
    event.preventDefault();
    action();
  });
  useEffect(() => {
    window.addEventListener("keydown", onKeyDown);
    return () => window.removeEventListener("keydown", onKeyDown);
  }, [onKeyDown]);
}
