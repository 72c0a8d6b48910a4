import { type RefObject, useEffect, useRef } from "react";

/** For the main part of a page: it takes the focus when the page opens, unless something in it has done so. */
export function useOpeningFocus(): RefObject<HTMLElement | null> {
  const main = useRef<HTMLElement>(null);
  useEffect(() => {
    if (!main.current?.contains(document.activeElement)) main.current?.focus({ preventScroll: true });
  }, []);
  return main;
}
