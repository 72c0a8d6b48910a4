import type { LayoutRect } from "../../display/index.ts";

/** The style that puts an element there. */
export const placed = ({ x, y, w, h }: LayoutRect) => ({ left: x, top: y, width: w, height: h });
