import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from "react";
import { usePrinting } from "../../ui/controls/usePrinting.ts";
import { prefersReducedMotion } from "../../ui/display/index.ts";
import { type TabletopTilt, useFoldHeight, useTabletopTilt } from "./tabletop.ts";
import { Viewport, type ViewportStyle } from "./Viewport.ts";

export interface UsedViewport {
  /** For the element that the picture fills. */
  readonly area: RefObject<HTMLDivElement | null>;
  /** Null without WebGL, and before the first effect. */
  readonly viewport: RefObject<Viewport | null>;
  readonly hasFailed: boolean;
  /** Another number when the page's colours have changed. */
  readonly theme: number;
  /** Paper is white in every theme. */
  readonly isOnPaper: boolean;
  readonly tilt: TabletopTilt;
}

/** Calls back when the page may have other colours. Answers how to call it off. */
function watchTheme(onChange: () => void): () => void {
  const observer = new MutationObserver(onChange);
  observer.observe(document.documentElement, { attributeFilter: ["class", "data-theme", "style"] });
  const darkness = matchMedia("(prefers-color-scheme: dark)");
  darkness.addEventListener("change", onChange);
  return () => {
    observer.disconnect();
    darkness.removeEventListener("change", onChange);
  };
}

/** A viewport for as long as the component is on the page; it follows the hinge of a folded device. Content is for an effect after this one. */
export function useViewport(style: ViewportStyle): UsedViewport {
  const area = useRef<HTMLDivElement>(null);
  const viewport = useRef<Viewport | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const [theme, setTheme] = useState(0);
  const { current: firstStyle } = useRef(style);
  useLayoutEffect(() => {
    const { turnSpeed } = firstStyle;
    try {
      viewport.current = new Viewport(area.current!, {
        ...firstStyle,
        turnSpeed: prefersReducedMotion() ? 0 : turnSpeed,
      });
    } catch {
      setFailed(true);
    }
    return () => {
      viewport.current?.dispose();
      viewport.current = null;
    };
  }, [firstStyle]);
  useEffect(() => watchTheme(() => setTheme((count) => count + 1)), []);
  const isOnPaper = usePrinting();
  useEffect(() => viewport.current?.setPrinting(isOnPaper), [isOnPaper]);
  const tilt = useTabletopTilt(viewport);
  useFoldHeight(area, tilt.active);
  return { area, viewport, hasFailed, theme, isOnPaper, tilt };
}
