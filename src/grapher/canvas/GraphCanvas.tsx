/*
 * Puts a canvas element on the page and keeps one GraphSurface working on it for each `shown`
 * view. A layout effect makes the surface and attaches the pointer, wheel and key gestures. A
 * second one hands it the current props after each render, so React never draws the graph itself.
 * The parent reaches the surface through the handle, whose functions look it up when they are
 * called.
 */
import { memo, type Ref, useImperativeHandle, useLayoutEffect, useRef } from "react";
import { translate, useLanguage } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import type { CanvasSize } from "../geometry/index.ts";
import { followKeys } from "./gestures/keys.ts";
import { followPointers } from "./gestures/pointers.ts";
import { followWheel } from "./gestures/wheel.ts";
import { GraphSurface, type SurfaceEvents, type SurfaceInputs } from "./graphSurface.ts";
import type { ShownView } from "./shownView.ts";
import "./canvas.css";

/** What the page's buttons do with the canvas. */
export interface CanvasHandle {
  /** Zooms about the middle. */
  readonly zoom: (factor: number) => void;
  readonly home: () => void;
  /** Shows all of a view that was opened. */
  readonly fit: (view: ViewRect) => void;
  readonly focus: () => void;
  readonly size: () => CanvasSize;
  readonly picture: () => Promise<Blob | null>;
}

export interface GraphCanvasProps extends SurfaceInputs, SurfaceEvents {
  readonly shown: ShownView;
  readonly handle: Ref<CanvasHandle>;
}

export const GraphCanvas = memo(function GraphCanvas({ shown, handle, ...props }: GraphCanvasProps) {
  useLanguage();
  const canvas = useRef<HTMLCanvasElement>(null);
  const surface = useRef<GraphSurface>(null);
  // Rebuilt at each render, but a surface gets the object of the first one, so a plain prop placed
  // here would go stale.
  const events: SurfaceEvents = {
    onViewChosen: useStableCallback(props.onViewChosen),
    onSelect: useStableCallback(props.onSelect),
    onSlider: useStableCallback(props.onSlider),
    onTableCell: useStableCallback(props.onTableCell),
    onTrace: useStableCallback(props.onTrace),
    announce: useStableCallback(props.announce),
  };
  const first = useRef({ inputs: props, events });

  // Has to stand before the effect that calls `show`: effects run in order, so a surface made from
  // the first render's inputs gets the present ones in the same commit. The gestures are stopped
  // before the surface they act on is closed.
  useLayoutEffect(() => {
    if (!canvas.current) return;
    const made = new GraphSurface(canvas.current, shown, first.current.inputs, first.current.events);
    surface.current = made;
    const stops = [followPointers(made), followWheel(made), followKeys(made)];
    return () => {
      for (const stop of stops) stop();
      made.close();
      surface.current = null;
    };
  }, [shown]);

  useLayoutEffect(() => surface.current?.show(props));

  // Without a dependency list the handle is renewed at each render. Before a surface exists its
  // actions do nothing and the size is 0 by 0.
  useImperativeHandle(handle, () => ({
    zoom: (factor) => {
      const { current } = surface;
      if (current) current.choose(current.zoom(factor));
    },
    home: () => surface.current?.goHome(),
    fit: (view) => surface.current?.fit(view),
    focus: () => canvas.current?.focus(),
    size: () => surface.current?.size ?? { W: 0, H: 0 },
    picture: () =>
      new Promise((resolve) => {
        // toBlob also answers null when no image can be made, so callers have one failure to
        // handle.
        if (canvas.current) canvas.current.toBlob(resolve, "image/png");
        else resolve(null);
      }),
  }));

  return (
    <div className="gc-canvas-host">
      {/* biome-ignore lint/a11y/noInteractiveElementToNoninteractiveRole: it takes keys of its own */}
      <canvas
        ref={canvas}
        className="gc-canvas"
        tabIndex={0}
        role="application"
        aria-label={translate("grapher.canvasLabel")}
        aria-roledescription={translate("grapher.a11y.canvasRole")}
      />
    </div>
  );
});
