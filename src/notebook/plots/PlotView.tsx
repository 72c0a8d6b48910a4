/*
 * Shows a plot as SVG text and lets the reader move and zoom it with fingers, mouse, wheel or
 * buttons. Each of these inputs becomes a step from the last view to the next, and the drawing is
 * made again from the resulting view. Positions are shares of the picture from 0 to 1, so they
 * don't depend on its size on the screen. The pointers that are down live in a ref, because they
 * matter to the next event and not to the rendering.
 */
import { type PointerEvent, useEffect, useMemo, useRef, useState } from "react";
import { useElementSize } from "../../ui/display/index.ts";
import { ResetIcon, ZoomInIcon, ZoomOutIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { PlotView as PlotRect, PlotSpec } from "./plotSpec.ts";
import { plotToSvg, plotViewSize } from "./plotToSvg.ts";
import { panView, type ViewPoint, zoomView } from "./viewChanges.ts";

/**
 * A factor below 1 zooms in. Zooming out uses 1 / 0.7, about 1.43, so one press of each button
 * cancels the other.
 */
const STEP = 0.7;
const zoomBy = (factor: number) => (view: PlotRect) => zoomView(view, { x: 0.5, y: 0.5 }, factor);
/** Until the column has been measured. */
const USUAL_WIDTH = 640;

interface Gesture {
  readonly centre: ViewPoint;
  /** Between the first two fingers, 0 for one. */
  readonly distance: number;
}

/**
 * Null without a pointer. The centre is the mean of all pointers, but the distance takes the first
 * two. A map keeps the place of a key that is set again, so these stay the same two fingers from
 * one move to the next.
 */
function gestureOf(pointers: ReadonlyMap<number, ViewPoint>): Gesture | null {
  const points = [...pointers.values()];
  const [first, second] = points;
  if (!first) return null;
  const mean = (axis: "x" | "y") => points.reduce((sum, point) => sum + point[axis], 0) / points.length;
  const distance = second ? Math.hypot(first.x - second.x, first.y - second.y) : 0;
  return { centre: { x: mean("x"), y: mean("y") }, distance };
}

export interface PlotViewProps {
  readonly plot: PlotSpec;
  /** The cell's id. */
  readonly id: string;
}

/** A 2D plot that can be moved and zoomed. */
export function PlotView({ plot, id }: PlotViewProps) {
  const drawing = useRef<HTMLDivElement>(null);
  const { w } = useElementSize(drawing);
  const { W, H } = plotViewSize(w || USUAL_WIDTH);
  // The plot is kept beside the view to tell whether the view still belongs to the plot at hand.
  const [shown, setShown] = useState({ plot, view: plot.view });
  // A new run brings a new plot, which begins with its own view.
  const view = shown.plot === plot ? shown.view : plot.view;
  // Several moves may come before the next picture.
  const change = (step: (view: PlotRect) => PlotRect) =>
    setShown((last) => ({ plot, view: step(last.plot === plot ? last.view : plot.view) }));
  // Ids inside an SVG count for the whole page, so the cell's id keeps those of several plots
  // apart.
  const svg = useMemo(() => plotToSvg(plot, view, { W, H, idPrefix: `nb-${id}` }), [plot, view, W, H, id]);

  const pointers = useRef(new Map<number, ViewPoint>());
  /** As shares of the picture, from its top left corner. A legend below the plot isn't part of it. */
  const placeOf = ({
    clientX,
    clientY,
  }: {
    readonly clientX: number;
    readonly clientY: number;
  }): ViewPoint => {
    const { left, top, width } = drawing.current!.getBoundingClientRect();
    // The height follows from the shown width and the ratio H / W. With W 640, H 400 and a shown
    // width of 320, the picture is 200 high, and a point 50 below its top gets y = 0.25.
    return { x: (clientX - left) / width, y: (clientY - top) / ((width * H) / W) };
  };
  const onWheel = useStableCallback((event: WheelEvent) => {
    // A plain wheel keeps scrolling the page. Browsers also report a pinch on a trackpad as a
    // wheel event with ctrlKey set.
    if (!event.ctrlKey && !event.metaKey) return;
    event.preventDefault();
    const about = placeOf(event);
    // The exponential makes opposite turns cancel: a deltaY of 100 gives about 2.72, one of -100
    // about 0.37, and their product is 1.
    change((last) => zoomView(last, about, Math.exp(0.01 * event.deltaY)));
  });
  useEffect(() => {
    // React listens to the wheel passively, and the browser would zoom the page.
    const element = drawing.current;
    element?.addEventListener("wheel", onWheel, { passive: false });
    return () => element?.removeEventListener("wheel", onWheel);
  }, [onWheel]);

  const onPointerDown = (event: PointerEvent<HTMLDivElement>) => {
    // Moves keep arriving here when the pointer leaves the drawing, and so does its release.
    event.currentTarget.setPointerCapture(event.pointerId);
    pointers.current.set(event.pointerId, placeOf(event));
  };
  const onPointerMove = (event: PointerEvent<HTMLDivElement>) => {
    // Has to be taken before the new place is stored, or both gestures would be equal and nothing
    // would move.
    const before = gestureOf(pointers.current);
    // A mouse that merely hovers was never put down, so it has no entry and is ignored.
    if (!before || !pointers.current.has(event.pointerId)) return;
    pointers.current.set(event.pointerId, placeOf(event));
    const now = gestureOf(pointers.current)!;
    // Both distances must be above 0, since one is divided by the other.
    const isPinch = before.distance > 0 && now.distance > 0;
    change((last) => {
      // Follows the centre first and then zooms about its new place, so that what lies between the
      // fingers stays there. Fingers that go from 0.2 to 0.4 apart give the factor 0.5, which
      // zooms in.
      const moved = panView(last, now.centre.x - before.centre.x, now.centre.y - before.centre.y);
      return isPinch ? zoomView(moved, now.centre, before.distance / now.distance) : moved;
    });
  };
  const onPointerEnd = (event: PointerEvent<HTMLDivElement>) => {
    // The next move takes both its gestures from the pointers that are left, so lifting one of two
    // fingers doesn't make the plot jump.
    pointers.current.delete(event.pointerId);
  };

  const tools = [
    { label: translate("nb.zoomIn"), Icon: ZoomInIcon, run: () => change(zoomBy(STEP)) },
    { label: translate("nb.zoomOut"), Icon: ZoomOutIcon, run: () => change(zoomBy(1 / STEP)) },
    ...(view === plot.view
      ? []
      : [{ label: translate("nb.resetView"), Icon: ResetIcon, run: () => change(() => plot.view) }]),
  ];
  return (
    <div className="nb-plot">
      <div
        ref={drawing}
        className="nb-plot-drawing"
        onPointerDown={onPointerDown}
        onPointerMove={onPointerMove}
        onPointerUp={onPointerEnd}
        onPointerCancel={onPointerEnd}
        // biome-ignore lint/security/noDangerouslySetInnerHtml: the plots escape every text that they draw
        dangerouslySetInnerHTML={{ __html: svg }}
      />
      <div className="nb-plot-tools">
        {tools.map(({ label, Icon, run }) => (
          <button key={label} type="button" aria-label={label} title={label} onClick={run}>
            <Icon size={16} />
          </button>
        ))}
      </div>
    </div>
  );
}
