/*
 * Draws the curves of a graph spec on a small canvas, with axes but no labels. The component only
 * renders the canvas element; an effect then paints it, and paints it again when the spec object
 * or the zoom changes. All drawing uses a fixed area of 132 by 88 units, which the scale of the
 * context maps to real pixels.
 */
import { memo, useEffect, useRef } from "react";
import { clamp } from "../../base/clamp.ts";
import type { GraphSpec } from "../../machines/contract.ts";
import { sampleSpecCurves } from "./sampleSpecCurves.ts";
import { standardWindow } from "./specText.ts";

const width = 132;
const height = 88;

function drawThumb(canvas: HTMLCanvasElement, spec: GraphSpec, zoom: number): void {
  // The screen's pixel ratio counts as 2 at most. At zoom 2 on a screen of ratio 3 the factor is
  // 4, and the bitmap is 528 by 352. Setting the canvas size also resets its transform, so the
  // scale below doesn't pile up over repeated drawing.
  const ratio = zoom * clamp(window.devicePixelRatio || 1, 1, 2);
  canvas.width = width * ratio;
  canvas.height = height * ratio;
  const context = canvas.getContext("2d");
  if (!context) return;
  context.scale(ratio, ratio);
  context.fillStyle = "#0f1a14";
  context.fillRect(0, 0, width, height);

  // Bounds that the spec leaves out come from the standard window.
  const { xmin, xmax, ymin, ymax } = { ...standardWindow, ...spec.window };
  const toX = (x: number) => ((x - xmin) / (xmax - xmin)) * width;
  // Canvas y grows downwards, hence the subtraction: from -10 to 10, y = 10 lands at 0 and y = -10
  // at 88.
  const toY = (y: number) => height - ((y - ymin) / (ymax - ymin)) * height;

  context.beginPath();
  // An axis on the very edge of the window, or outside it, is not drawn.
  if (ymin < 0 && ymax > 0) {
    context.moveTo(0, toY(0));
    context.lineTo(width, toY(0));
  }
  if (xmin < 0 && xmax > 0) {
    context.moveTo(toX(0), 0);
    context.lineTo(toX(0), height);
  }
  context.strokeStyle = "rgb(255 255 255 / 0.28)";
  context.stroke();

  context.lineWidth = 1.6;
  context.lineJoin = "round";
  context.lineCap = "round";
  for (const { color, segs } of sampleSpecCurves(spec, width)) {
    context.strokeStyle = color;
    context.beginPath();
    for (const points of segs) {
      // A single point makes no line.
      if (points.length < 2) continue;
      points.forEach(([x, y], place) => {
        if (place === 0) context.moveTo(toX(x), toY(y));
        else context.lineTo(toX(x), toY(y));
      });
    }
    context.stroke();
  }
}

export interface GraphThumbProps {
  readonly spec: GraphSpec;
  /** How many times the size of a card's picture it is shown at. */
  readonly zoom?: number;
}

/** A small picture of a graph, for those who see it; its title and description say the same. */
export const GraphThumb = memo(function GraphThumb({ spec, zoom = 1 }: GraphThumbProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  useEffect(() => {
    if (canvas.current) drawThumb(canvas.current, spec, zoom);
  }, [spec, zoom]);
  // biome-ignore lint/a11y/noAriaHiddenOnFocusable: nothing in this canvas takes the focus
  return <canvas ref={canvas} className="graph-thumb" aria-hidden="true" />;
});
