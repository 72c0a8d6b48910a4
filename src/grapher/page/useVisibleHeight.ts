import { useEffect, useState } from "react";

/** A shorter difference is a browser's bar that slides away. */
const KEYBOARD = 80;

/** The height that the system's keyboard leaves free; undefined without one. */
export function useVisibleHeight(): number | undefined {
  const [height, setHeight] = useState<number>();
  useEffect(() => {
    const { visualViewport } = window;
    if (!visualViewport) return;
    const measure = () => {
      const { height: seen, offsetTop, scale } = visualViewport;
      // A page that is only enlarged has no keyboard over it.
      const isCovered = scale === 1 && window.innerHeight - seen > KEYBOARD;
      setHeight(isCovered ? Math.round(seen + offsetTop) : undefined);
    };
    measure();
    visualViewport.addEventListener("resize", measure);
    visualViewport.addEventListener("scroll", measure);
    return () => {
      visualViewport.removeEventListener("resize", measure);
      visualViewport.removeEventListener("scroll", measure);
    };
  }, []);
  return height;
}
