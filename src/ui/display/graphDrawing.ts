import { useEffect, useMemo, useState } from "react";
import type { GraphCurve, GraphScreenData, Point, Polyline, Screen } from "../../machines/screen.ts";

/** The time that each model takes for one curve, in milliseconds; other models draw at once. */
export const GRAPH_DRAW_MS: Readonly<Record<string, number>> = { ti84: 1400, casiocg: 900, nspire: 600 };

/** Two graphs of the same signature are the same graph; a moved cursor doesn't change it. */
export function graphSignature({ window, axes, grid, curves, points }: GraphScreenData): string {
  return JSON.stringify([
    [window.xmin, window.xmax, window.ymin, window.ymax, axes, grid],
    curves.map(({ id, color, style, segments }) => [
      id,
      color,
      style,
      segments.length,
      segments.reduce((count, segment) => count + segment.length, 0),
      // A function without any real value has no segments.
      segments[0]?.[0],
      segments.at(-1)?.at(-1),
    ]),
    points?.length,
  ]);
}

function partialSegment(segment: Polyline, pieces: number): Polyline {
  const whole = Math.floor(pieces);
  const drawn = segment.slice(0, whole + 1);
  const from = segment[whole];
  const to = segment[whole + 1];
  const share = pieces - whole;
  if (!from || !to || share === 0) return drawn;
  const last: Point = [from[0] + share * (to[0] - from[0]), from[1] + share * (to[1] - from[1])];
  return [...drawn, last];
}

/** The first part of a curve, measured in its line pieces. */
function partialCurve(curve: GraphCurve, share: number): GraphCurve {
  const piecesOf = (segment: Polyline) => Math.max(0, segment.length - 1);
  let left = share * curve.segments.reduce((count, segment) => count + piecesOf(segment), 0);
  const segments: Polyline[] = [];
  for (const segment of curve.segments) {
    if (left >= piecesOf(segment)) {
      segments.push(segment);
      left -= piecesOf(segment);
      continue;
    }
    const part = partialSegment(segment, left);
    if (part.length >= 2) segments.push(part);
    break;
  }
  return { ...curve, segments };
}

/** The screen while its curves are being drawn: `drawn` counts the finished ones and the share of the next. */
export function partialGraph(screen: GraphScreenData, drawn: number): GraphScreenData {
  if (drawn >= screen.curves.length) return screen;
  const finished = Math.floor(drawn);
  const share = drawn - finished;
  const curves = screen.curves.slice(0, finished);
  if (share > 0) curves.push(partialCurve(screen.curves[finished]!, share));
  return {
    ...screen,
    curves,
    cursor: undefined,
    shade: undefined,
    bottom: undefined,
    ind: { ...screen.ind, busy: true },
  };
}

interface Progress {
  readonly signature: string | null;
  readonly drawn: number;
}

const complete = Number.POSITIVE_INFINITY;

/** A new graph begins at its first curve; everything that isn't animated counts as drawn. */
function nextProgress(last: Progress, signature: string | null, animated: boolean): Progress {
  if (signature !== null && signature !== last.signature)
    return { signature, drawn: animated ? 0 : complete };
  if (!animated && last.drawn !== complete) return { ...last, drawn: complete };
  return last;
}

/**
 * Replays how a real calculator draws its graph, curve by curve, `msPerCurve` each (0 shows it at once).
 * A machine that is still busy draws its own picture, which passes through as it is.
 */
export function useGraphDrawing<S extends Screen | null | undefined>(
  screen: S,
  msPerCurve: number,
): { screen: S; drawing: boolean } {
  const given: Screen | null | undefined = screen;
  const graph = given?.kind === "graph" ? given : null;
  const signature = useMemo(() => graph && graphSignature(graph), [graph]);
  const animated = graph !== null && msPerCurve > 0 && graph.curves.length > 0 && !graph.ind.busy;

  // Settled while rendering, so that a new graph never flashes up complete before its first curve.
  const [last, setLast] = useState<Progress>({ signature: null, drawn: complete });
  const progress = nextProgress(last, signature, animated);
  if (progress !== last) setLast(progress);
  const drawing = animated && progress.drawn < graph.curves.length;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new graph starts a clock of its own
  useEffect(() => {
    if (!drawing) return;
    let frame = 0;
    let before = performance.now();
    const advance = (now: number) => {
      const elapsed = Math.max(0, now - before);
      before = now;
      setLast((current) => ({ ...current, drawn: current.drawn + elapsed / msPerCurve }));
      frame = requestAnimationFrame(advance);
    };
    frame = requestAnimationFrame(advance);
    return () => cancelAnimationFrame(frame);
  }, [drawing, signature, msPerCurve]);

  const shown = useMemo(
    () => (graph && drawing ? partialGraph(graph, progress.drawn) : screen),
    [graph, drawing, progress.drawn, screen],
  );
  return { screen: shown as S, drawing };
}
