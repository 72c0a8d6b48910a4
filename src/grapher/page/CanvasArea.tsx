/*
 * Lays the corner buttons and a readout of the traced point over the graph. The zoom and home
 * buttons act on the canvas directly through its handle, while listening and describing are
 * switched by the caller, which passes their state back in. The traced point is kept here, so
 * following a curve needs no state in the parent.
 */
import { type CSSProperties, memo, useState } from "react";
import { IconButton } from "../../ui/controls/pageBar.tsx";
import {
  GraphDescribeIcon,
  GraphHomeIcon,
  GraphMinusIcon,
  GraphPlusIcon,
  GraphSpeakerIcon,
} from "../../ui/icons/index.ts";
import { translate, useLanguage } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import { type CanvasHandle, GraphCanvas, type GraphCanvasProps } from "../canvas/GraphCanvas.tsx";
import { pointText } from "../canvas/pointsOfInterest.ts";
import type { GraphPoint } from "../evaluate/index.ts";

/**
 * The factor for zooming in. Zooming out passes its reciprocal, 1 / 0.7 ≈ 1.43, so the two factors
 * cancel each other out.
 */
const ZOOM = 0.7;

interface CanvasAreaProps extends Omit<GraphCanvasProps, "onTrace" | "handle"> {
  /**
   * Handed to the graph as its handle. While it holds null, the zoom and home buttons do nothing.
   */
  readonly canvas: { current: CanvasHandle | null };
  readonly isListening: boolean;
  readonly onListen: () => void;
  readonly isDescribed: boolean;
  readonly onDescribe: () => void;
  readonly style?: CSSProperties;
}

/** The graph with the buttons in its corner. */
export const CanvasArea = memo(function CanvasArea(props: CanvasAreaProps) {
  useLanguage();
  // What is named here stays out of the graph's own props; the rest is passed on unchanged, so a
  // new prop of this component alone must be taken out here too.
  const { canvas, isListening, onListen, isDescribed, onDescribe, style, ...graph } = props;
  const [traced, setTraced] = useState<GraphPoint | null>(null);
  const onTrace = useStableCallback(setTraced);
  return (
    <div className="gc-stage" style={style}>
      <GraphCanvas {...graph} handle={canvas} onTrace={onTrace} />
      {traced && (
        <output className="gc-readout" dir="ltr" aria-hidden="true">
          {pointText(traced)}
        </output>
      )}
      <fieldset className="gc-corner">
        <legend className="visually-hidden">{translate("grapher.zoom")}</legend>
        <IconButton label={translate("grapher.zoomIn")} onClick={() => canvas.current?.zoom(ZOOM)}>
          <GraphPlusIcon />
        </IconButton>
        <IconButton label={translate("grapher.zoomOut")} onClick={() => canvas.current?.zoom(1 / ZOOM)}>
          <GraphMinusIcon />
        </IconButton>
        <IconButton label={translate("grapher.home")} onClick={() => canvas.current?.home()}>
          <GraphHomeIcon />
        </IconButton>
        <IconButton label={translate("grapher.a11y.listen")} pressed={isListening} onClick={onListen}>
          <GraphSpeakerIcon />
        </IconButton>
        <IconButton label={translate("grapher.a11y.describe")} pressed={isDescribed} onClick={onDescribe}>
          <GraphDescribeIcon />
        </IconButton>
      </fieldset>
    </div>
  );
});
