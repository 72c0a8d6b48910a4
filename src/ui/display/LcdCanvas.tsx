import type { Ref } from "react";

/** The one canvas of a display. The spoken copy of the screen stands beside it. */
export function LcdCanvas({ ref }: { ref: Ref<HTMLCanvasElement> }) {
  // biome-ignore lint/a11y/noAriaHiddenOnFocusable: nothing in this canvas takes the focus
  return <canvas ref={ref} className="lcd-canvas" aria-hidden="true" />;
}
