import { type RefObject, useLayoutEffect, useState, useSyncExternalStore } from "react";

export interface Size {
  readonly w: number;
  readonly h: number;
}

/** The element's size in CSS pixels, known before the first paint; zero until it is measured. */
export function useElementSize(ref: RefObject<HTMLElement | null>): Size {
  const [size, setSize] = useState<Size>({ w: 0, h: 0 });
  const [element, setElement] = useState<HTMLElement | null>(null);

  // The element may appear, go or be replaced in any render of its owner.
  useLayoutEffect(() => setElement(ref.current));

  useLayoutEffect(() => {
    if (!element) return;
    const measure = () => {
      // Layout pixels, so that a sheet that is still zooming in measures its final size.
      const next = { w: element.offsetWidth, h: element.offsetHeight };
      setSize((last) => (Math.abs(next.w - last.w) < 0.5 && Math.abs(next.h - last.h) < 0.5 ? last : next));
    };
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    return () => observer.disconnect();
  }, [element]);

  return size;
}

function subscribeToResize(listener: () => void): () => void {
  window.addEventListener("resize", listener);
  return () => window.removeEventListener("resize", listener);
}

export function useViewportSize(): Size {
  const w = useSyncExternalStore(subscribeToResize, () => window.innerWidth);
  const h = useSyncExternalStore(subscribeToResize, () => window.innerHeight);
  return { w, h };
}
