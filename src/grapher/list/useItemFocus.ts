import { type RefObject, useEffect } from "react";

/** The item's field takes the focus when the page gives it to the item. */
export function useItemFocus(field: RefObject<HTMLElement | null>, isFocused: boolean): void {
  useEffect(() => {
    const element = field.current;
    // The focus may already be in another field of the row.
    if (!isFocused || !element || element.closest("li")?.contains(document.activeElement)) return;
    element.focus({ preventScroll: true });
    element.scrollIntoView({ block: "nearest" });
  }, [field, isFocused]);
}
