import { useEffect } from "react";
import { useStableCallback } from "../stable.ts";

type Actions = Readonly<Record<string, (() => void) | undefined>>;

/** What Ctrl or Cmd with a key does on a page, wherever the focus is, unless a sheet is open. */
export function useShortcuts(actionsFor: (event: KeyboardEvent) => Actions, isSheetOpen: boolean): void {
  const onKeyDown = useStableCallback((event: KeyboardEvent) => {
    if (isSheetOpen || event.altKey || !(event.ctrlKey || event.metaKey)) return;
    const action = actionsFor(event)[event.key.toLowerCase()];
    if (!action) return;
    event.preventDefault();
    action();
  });
  useEffect(() => {
    window.addEventListener("keydown", onKeyDown);
    return () => window.removeEventListener("keydown", onKeyDown);
  }, [onKeyDown]);
}
