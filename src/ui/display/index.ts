export { prefersReducedMotion } from "./cursorBlink.ts";
export { DemoPointer } from "./DemoPointer.tsx";
export { Display, type DisplayOptions, type DisplayProps } from "./Display.tsx";
export {
  type AspectLimits,
  computeLayout,
  type DeviceLayout,
  dockedHistoryWidth,
  fitAspect,
  hasHistoryRoom,
  historyBesideFrom,
  isCompactLayout,
  isDuoLayout,
  type LayoutKind,
  type LayoutRect,
  layoutKindBySize,
  pickLayoutKind,
} from "./deviceLayout.ts";
export { displayShape } from "./displayShape.ts";
export { type Size, useElementSize, useViewportSize } from "./elementSize.ts";
export { GRAPH_DRAW_MS, useGraphDrawing } from "./graphDrawing.ts";
export { firstLcds, GraphDrawing, laterLcds } from "./lcdsOnDemand.ts";
export { rpnLines, screenAspect, screenReaderLines } from "./screenText.ts";
export { screenSummary } from "./spoken/screenSummary.ts";
