/*
 * Lets the keyboard move the paper, zoom and follow a curve, with results announced as text. While
 * a trace runs, its own commands are asked first, and a key they leave undefined falls through to
 * the general ones. A command that answers true keeps the browser from acting on the key. The
 * trace itself lives on the surface, so each key press starts from where the last one left it.
 */
import { translate } from "../../../ui/services/texts.ts";
import { formatCoord, snapToPixel } from "../../describe/index.ts";
import type { GraphPoint } from "../../evaluate/index.ts";
import type { Trace } from "../drawGraph.ts";
import type { GraphSurface } from "../graphSurface.ts";
import { nextPoi, poiLabel } from "../pointsOfInterest.ts";
import { moveView } from "../view.ts";
import { functionsOfX } from "../visibleItems.ts";

/** False leaves the key to the browser. */
type Command = (surface: GraphSurface, isFar: boolean) => boolean;

const FIRST_FUNCTION = 0;

const spoken = ({ x, y }: GraphPoint) =>
  Number.isFinite(y) ? `x ${formatCoord(x)}, y ${formatCoord(y)}` : translate("grapher.undefined");

const pan =
  (right: number, up: number): Command =>
  (surface, isFar) => {
    // Shares of the visible width or height, so a step looks equally long at any zoom.
    const share = isFar ? 0.25 : 0.05;
    surface.choose(moveView(surface.view, right * share, up * share));
    return true;
  };

const zoom =
  (factor: number): Command =>
  (surface) => {
    surface.choose(surface.zoom(factor));
    return true;
  };

/**
 * Starts in the middle of the view, on the selected line's first function of x. Pressed during a
 * trace, it starts over there. With no line selected the key is left to the browser.
 */
const startTrace: Command = (surface) => {
  const { events, view } = surface;
  const line = surface.lineOf(surface.selected);
  if (!line) {
    events.announce(translate("grapher.a11y.selectFirst"));
    return false;
  }
  const f = functionsOfX(line.analysis)[FIRST_FUNCTION];
  if (!f) {
    events.announce(translate("grapher.a11y.traceFx"));
    return true;
  }
  const x = (view.x0 + view.x1) / 2;
  const trace = { id: line.item.id, fi: FIRST_FUNCTION, x, y: f(x) };
  surface.traceAt(trace);
  events.announce(`${translate("grapher.a11y.traceOn")} ${spoken(trace)}`);
  return true;
};

const commands: Readonly<Record<string, Command>> = {
  ArrowLeft: pan(-1, 0),
  ArrowRight: pan(1, 0),
  ArrowUp: pan(0, 1),
  ArrowDown: pan(0, -1),
  "+": zoom(0.8),
  "=": zoom(0.8),
  "-": zoom(1.25),
  _: zoom(1.25),
  Enter: startTrace,
  t: startTrace,
  T: startTrace,
};

/** Undefined where the key has its usual meaning. */
type TraceCommand = (surface: GraphSurface, trace: Trace, isFar: boolean) => true | undefined;

const follow =
  (direction: 1 | -1): TraceCommand =>
  (surface, { id, fi, x }, isFar) => {
    const line = surface.lineOf(id);
    const f = line && functionsOfX(line.analysis)[fi];
    // A trace without such a function, for instance along a parametric line, gives the arrow back
    // to panning.
    if (!f) return undefined;
    const { unitsPerPixel } = surface.projection;
    // Steps are measured in pixels: at 0.02 units a pixel, 2 pixels are 0.04 and 20 are 0.4. Where
    // y is undefined the trace still moves on, so it can cross a gap.
    const next = snapToPixel(x + direction * (isFar ? 20 : 2) * unitsPerPixel, unitsPerPixel);
    const trace = { id, fi, x: next, y: f(next) };
    surface.traceAt(trace);
    surface.events.announce(spoken(trace));
    return true;
  };

const jump =
  (direction: 1 | -1): TraceCommand =>
  (surface, trace) => {
    const poi = nextPoi(surface.poisOf(trace.id), trace, direction);
    // Takes y from the point of interest instead of computing it again. With none left the trace
    // stays put, and the key still counts as handled.
    if (poi) surface.traceAt({ id: trace.id, fi: trace.fi, x: poi.x, y: poi.y, poi });
    surface.events.announce(poi ? poiLabel(poi) : translate("grapher.a11y.noPoi"));
    return true;
  };

const traceCommands: Readonly<Record<string, TraceCommand>> = {
  ArrowLeft: follow(-1),
  ArrowRight: follow(1),
  PageDown: jump(1),
  n: jump(1),
  PageUp: jump(-1),
  N: jump(-1),
  Escape: (surface) => {
    surface.traceAt(null);
    surface.events.announce(translate("grapher.a11y.traceOff"));
    return true;
  },
};

/** Everything that a pointer can do, by keys. Answers the function that ends this. */
export function followKeys(surface: GraphSurface): () => void {
  const onKeyDown = (event: KeyboardEvent) => {
    // Ctrl and the plus sign enlarge the whole page.
    if (event.ctrlKey || event.metaKey || event.altKey) return;
    const { trace } = surface;
    const isHandled =
      (trace && traceCommands[event.key]?.(surface, trace, event.shiftKey)) ??
      commands[event.key]?.(surface, event.shiftKey);
    if (isHandled) event.preventDefault();
  };
  surface.canvas.addEventListener("keydown", onKeyDown);
  return () => surface.canvas.removeEventListener("keydown", onKeyDown);
}
