/*
 * Records what is drawn on a canvas as strokes of points and repaints the whole canvas from that
 * list. The strokes live in a ref, so a new point redraws without a React render; only switching
 * between pen and eraser needs one. A press appends a stroke, moves extend the last one, and its
 * end copies the list to the module's variable, from which the next mount starts.
 */
import { type PointerEvent, useEffect, useRef, useState } from "react";
import { translate } from "../../../services/texts.ts";
import { drawStrokes, pointPressure, type Stroke, type StrokePoint } from "./drawStrokes.ts";

/** Kept while the page lives, so that turning the device doesn't wipe the drawing. */
let keptStrokes: readonly Stroke[] = [];

function useInk(canvas: React.RefObject<HTMLCanvasElement | null>) {
  const strokes = useRef(keptStrokes);
  const redraw = useRef(() => {
    if (canvas.current) drawStrokes(canvas.current, strokes.current);
  });
  useEffect(() => {
    const draw = redraw.current;
    // The observer also reports once when it starts observing, which draws the kept strokes after
    // a mount.
    const sizeWatch = new ResizeObserver(draw);
    if (canvas.current) sizeWatch.observe(canvas.current);
    // The ink has the text's colour, which changes with the appearance.
    const lookWatch = new MutationObserver(draw);
    lookWatch.observe(document.documentElement, { attributeFilter: ["data-theme", "data-skin"] });
    const darkness = matchMedia("(prefers-color-scheme: dark)");
    darkness.addEventListener("change", draw);
    return () => {
      // Going away in the middle of a stroke keeps the points drawn so far.
      keptStrokes = strokes.current;
      sizeWatch.disconnect();
      lookWatch.disconnect();
      darkness.removeEventListener("change", draw);
    };
  }, [canvas]);
  return {
    change: (update: (strokes: readonly Stroke[]) => readonly Stroke[]) => {
      // An update has to answer a new array, because the kept list may be this same object.
      strokes.current = update(strokes.current);
      redraw.current();
    },
    keep: () => {
      keptStrokes = strokes.current;
    },
  };
}

/** A sheet of paper for working by hand. */
export function Scratchpad() {
  const canvas = useRef<HTMLCanvasElement>(null);
  const ink = useInk(canvas);
  const [isErasing, setErasing] = useState(false);
  // The pointer that is drawing, null between strokes. Others are ignored meanwhile, so a second
  // touch can't mix its points into the stroke.
  const drawing = useRef<number | null>(null);

  const pointOf = (event: PointerEvent<HTMLCanvasElement>): StrokePoint => {
    const { left, top } = event.currentTarget.getBoundingClientRect();
    return [event.clientX - left, event.clientY - top, pointPressure(event.nativeEvent)];
  };
  const onPointerDown = (event: PointerEvent<HTMLCanvasElement>) => {
    if (event.button !== 0 || drawing.current !== null) return;
    event.preventDefault();
    try {
      event.currentTarget.setPointerCapture(event.pointerId);
    } catch {
      // The pointer has gone already: this is a single point.
    }
    drawing.current = event.pointerId;
    // Erasing is a stroke of its own: repainting replays the list in order, so it removes only ink
    // that was laid down before it.
    const stroke = { erase: isErasing, pts: [pointOf(event)] };
    ink.change((strokes) => [...strokes, stroke]);
  };
  const onPointerMove = (event: PointerEvent<HTMLCanvasElement>) => {
    if (drawing.current !== event.pointerId) return;
    const point = pointOf(event);
    // After a clear in mid-stroke there is no last stroke, and moves add nothing until the next
    // press.
    ink.change((strokes) => {
      const last = strokes.at(-1);
      return last ? [...strokes.slice(0, -1), { ...last, pts: [...last.pts, point] }] : strokes;
    });
  };
  const endStroke = (event: PointerEvent) => {
    if (drawing.current !== event.pointerId) return;
    drawing.current = null;
    ink.keep();
  };
  const clear = () => {
    ink.change(() => []);
    ink.keep();
  };

  return (
    <section className="scratchpad" aria-label={translate("duo.scratchpad")}>
      <div className="scratchpad-bar">
        <h2>{translate("duo.scratchpad")}</h2>
        <button type="button" aria-pressed={!isErasing} onClick={() => setErasing(false)}>
          {translate("duo.pen")}
        </button>
        <button type="button" aria-pressed={isErasing} onClick={() => setErasing(true)}>
          {translate("duo.eraser")}
        </button>
        <button type="button" onClick={clear}>
          {translate("duo.clear")}
        </button>
      </div>
      <canvas
        ref={canvas}
        role="img"
        aria-label={translate("duo.scratchpadLabel")}
        onPointerDown={onPointerDown}
        onPointerMove={onPointerMove}
        onPointerUp={endStroke}
        onPointerCancel={endStroke}
      />
    </section>
  );
}
