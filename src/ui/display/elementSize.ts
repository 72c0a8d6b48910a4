import { type RefObject, useLayoutEffect, useState } from "react";
import { viewportSize } from "../services/viewportSize.ts";

export interface Size {
  readonly w: number;
  readonly h: number;
}

/** Layout pixels, so that a sheet that is still zooming in measures its final size. */
const elementSize = ({ offsetWidth: w, offsetHeight: h }: HTMLElement): Size => ({ w, h });

/** The last record where it still holds, so that nothing is drawn anew for it. */
const keepSize = (next: Size) => (last: Size) => (next.w === last.w && next.h === last.h ? last : next);

/** The element's size in CSS pixels, known before the first paint; zero until it is measured. */
export function useElementSize(ref: RefObject<HTMLElement | null>): Size {
  const [size, setSize] = useState<Size>({ w: 0, h: 0 });
  const [element, setElement] = useState<HTMLElement | null>(null);

  // The element may appear, go or be replaced in any render of its owner.
  useLayoutEffect(() => setElement(ref.current));

  useLayoutEffect(() => {
    if (!element) return;
    const measure = () => setSize(keepSize(elementSize(element)));
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    return () => observer.disconnect();
  }, [element]);

  return size;
}

/** Read only when it changes: to tell its size, the window first lays out what the last key has changed. */
export function useViewportSize(): Size {
  const [size, setSize] = useState(viewportSize);
  useLayoutEffect(() => {
    const measure = () => setSize(keepSize(viewportSize()));
    measure();
    window.addEventListener("resize", measure);
    return () => window.removeEventListener("resize", measure);
  }, []);
  return size;
}
