import { useEffect } from "react";
import { useStableCallback } from "../stable.ts";

type Actions = Readonly<Record<string, (() => void) | undefined>>;

/** Whether someone is in a field with a text, which has an undo of its own. */
export const isInTextField = (): boolean =>
  document.activeElement?.matches("textarea, input:not([type=checkbox], [type=radio], [type=range])") ??
  false;

/** What Ctrl or Cmd with a key does on a page, wherever the focus is. They rest while a sheet or a notice hides the work that they change. */
export function useShortcuts(actionsFor: (event: KeyboardEvent) => Actions, isResting: boolean): void {
  const onKeyDown = useStableCallback((event: KeyboardEvent) => {
    if (event.altKey || !(event.ctrlKey || event.metaKey)) return;
    const key = event.key.toLowerCase();
    // Outside of text fields, the browser would change the one that was left last.
    if (/^[zy]$/.test(key) && !isInTextField()) event.preventDefault();
    const action = isResting ? undefined : actionsFor(event)[key];
    if (!action) return;
    event.preventDefault();
    action();
  });
  useEffect(() => {
    window.addEventListener("keydown", onKeyDown);
    return () => window.removeEventListener("keydown", onKeyDown);
  }, [onKeyDown]);
}
