/*
 * Lowers the zoom of its content step by step until the box no longer overflows or the smallest
 * zoom is reached. It measures before the browser paints, and again when the content or the box's
 * size changes.
 */
import { type ReactNode, useLayoutEffect, useRef } from "react";

const smallestZoom = 0.8;
const zoomStep = 0.025;

/** Makes its content smaller, within limits, until it fits the height. */
export function AutoShrink({ children }: { readonly children: ReactNode }) {
  const container = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const box = container.current;
    const inner = content.current;
    if (!box || !inner) return;
    const fitHeight = () => {
      let zoom = 1;
      // Starting from full size lets the content grow back when there is room again.
      inner.style.zoom = "1";
      while (zoom > smallestZoom && box.scrollHeight > box.clientHeight + 1) {
        zoom = Math.max(smallestZoom, zoom - zoomStep);
        inner.style.zoom = String(zoom);
      }
    };
    fitHeight();
    const contentWatch = new MutationObserver(fitHeight);
    // Attributes aren't observed, so the zoom set above doesn't call this again.
    contentWatch.observe(inner, { childList: true, subtree: true, characterData: true });
    const sizeWatch = new ResizeObserver(fitHeight);
    sizeWatch.observe(box);
    return () => {
      contentWatch.disconnect();
      sizeWatch.disconnect();
    };
  }, []);

  return (
    <div ref={container} className="auto-shrink">
      <div ref={content}>{children}</div>
    </div>
  );
}
